namespace Servers.Tests.Clients;

/// <summary>
/// What befalls a game, at random times and never for long: whatever joins it to its servers breaks, the machine sleeps, and the window
/// takes odd sizes.
/// </summary>
internal sealed class Mishaps
{
    private const double LongestPeace = 60, LongestTrouble = 20;
    private const int LongestSleep = 150, SmallestWindow = 240, LargestWindow = 1600;

    private static readonly packet.Result[] s_refusals =
    [
        packet.Result.ERROR_UNKOWN, packet.Result.ERROR_EXCEPTION, packet.Result.ERROR_EXCEPTION_DB, packet.Result.ERROR_MULTIPLE_REQUEST,
        packet.Result.ERROR_BAD_PARAMERTER, packet.Result.ERROR_LIMITOVER, packet.Result.ERROR_NOT_PERMISSION, packet.Result.ERROR_EXPIRED_TICKET,
    ];

    private readonly Party _party;
    private readonly Func<Client> _client;
    private readonly Random _random;
    private readonly (string Name, Action Begin, Action End)[] _all;
    private Action? _end;
    private double _next;

    /// <param name="client">the one whose game it is at the moment</param>
    public Mishaps(Party party, Func<Client> client, int seed)
    {
        (_party, _client, _random) = (party, client, new Random(seed));
        _all =
        [
            ("all connections are cut", party.Servers.Sockets.Cut, static () => { }),
            ("answers get lost", () => party.Servers.Sockets.LosesAnswers = true, () => party.Servers.Sockets.LosesAnswers = false),
            ("datagrams get lost", () => party.Network.Loss = 1, () => party.Network.Loss = 0),
            ("the network is bad", () => party.SpoilNetwork(0.3), () => party.SpoilNetwork(0)),
            ("nothing can be fetched", () => party.IsWebDown = true, () => party.IsWebDown = false),
            ("requests are refused", () => party.Refusal = s_refusals[_random.Next(s_refusals.Length)],
                () => party.Refusal = packet.Result.SUCCESS),
            ("the servers restart", party.Servers.Stop, party.Servers.Start),
            ("the machine sleeps", Sleep, static () => { }),
            ("the window has an odd size", () => Resize(NextSize(), NextSize()), () => Resize(Seat.Width, Seat.Height)),
            ("the window is minimised", () => client().Do(static () => Seat.Minimise()), static () => { }),
        ];
        Plan();
    }

    /// <summary>What has happened, with its second.</summary>
    public List<string> Past { get; } = [];

    /// <summary>Once a frame.</summary>
    public void Step()
    {
        if (_party.Network.Seconds < _next) return;
        if (_end is not null)
        {
            Calm();
            return;
        }
        (string name, Action begin, Action end) = _all[_random.Next(_all.Length)];
        Past.Add($"{_party.Network.Seconds:0} s: {name}");
        _end = end;
        _next = _party.Network.Seconds + _random.NextDouble() * LongestTrouble;
        begin();                // this may step the game, and come here again
    }

    /// <summary>All works again, for a while.</summary>
    public void Calm()
    {
        _end?.Invoke();
        if (_end is not null) Past.Add($"{_party.Network.Seconds:0} s: over");
        _end = null;
        Plan();
    }

    /// <summary>The servers run on. The game hears of it when it is over, as it does on a desktop.</summary>
    private void Sleep()
    {
        int seconds = _random.Next(LongestSleep);
        _party.Frozen.Add(_client());
        for (int frame = 0; frame < seconds * 30; frame++) _party.StepServers();
        _party.Frozen.Remove(_client());
        _client().Do((double)seconds, static slept => Seat.WakeUp(slept));
    }

    private int NextSize() => _random.Next(SmallestWindow, LargestWindow);
    private void Resize(int width, int height) => _client().Do((width, height), static size => Seat.Resize(size.width, size.height));

    private void Plan() => _next = _party.Network.Seconds + _random.NextDouble() * LongestPeace;
}
