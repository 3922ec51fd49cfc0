namespace Servers.Tests.Clients;

/// <summary>
/// A monkey plays a whole game for long while <see cref="Mishaps"/> befall it: it is led to one place after the other, and plays there
/// without sense. After each a player with sense has to find home again, and everything that was saved.
/// </summary>
internal sealed class MonkeyLife : IDisposable
{
    private const string Name = "Anna";
    /// <summary>In frames: whoever was away from a battle may do nothing for 15 seconds.</summary>
    private const int Patience = 600;

    private const int ActionsAtOnce = 20, SecondsInPlace = 90, LongestLoad = 120, Remembered = 12;

    private static readonly string[] s_places =
    [
        "home", "rank match", "lounge", "stage maker", "minigames",
        "tap ButtonBattle", "tap ButtonHero", "tap ButtonCard", "tap ButtonGacha", "tap SNSMenu/Mission", "tap SNSMenu/Present",
        "tap SNSMenu/TimeLine", "tap SNSMenu/Community", "tap SNSMenu/Lounge", "tap SNSMenu/StageMaker", "tap Header/Menu",
        "tap ButtonBattle\ntap Contests/Competition", "tap SNSMenu/Community\ntap CommunityPanel/Guild",
    ];

    private readonly Party _party;
    private readonly Mishaps _mishaps;
    private readonly Random _random;
    private readonly Action<string> _onDefect;
    private readonly int _userId;
    private Client _client;
    private string _place = "home";

    /// <param name="onDefect">hears of everything that is not as it should be; the life goes on</param>
    public MonkeyLife(int seed, Action<string> onDefect)
    {
        (_random, _onDefect) = (new Random(seed), onDefect);
        _party = new Party(seed, hasVeterans: true) { ReusesCode = true };
        _mishaps = new Mishaps(_party, () => _client!, seed);
        _client = _party.Start(Name)[0];
        _userId = _client.UserId;
        _party.OnError = Report;
    }

    public int Defects { get; private set; }
    public int Places { get; private set; }

    /// <summary>Of game time.</summary>
    public void Play(double seconds)
    {
        double end = _party.Network.Seconds + seconds;
        while (_party.Network.Seconds < end)
        {
            _place = s_places[_random.Next(s_places.Length)];
            Places++;
            try
            {
                Lead();
                PlayHere();
                GoHome();
            }
            catch (Exception e) when (e is InvalidOperationException or TimeoutException)
            {
                Report(e.Message);
                Restart();
            }
        }
    }

    public void Dispose() => _party.Dispose();

    private void Lead()
    {
        switch (_place)
        {
            case "home": break;
            case "rank match":
                _party.Seek([_client], SecondsInPlace / 2);
                _party.UntilAll([_client], static () => WholeGame.IsFighting, "the battle has begun", LongestLoad);
                break;
            case "lounge": _party.EnterLounge(_client); break;
            case "stage maker": _party.EnterWorkshop(_client); break;
            case "minigames": _client.Do(static () => Main.MainUtility.OpenMinigame(0)); break;
            default: _party.Walk(_client, _place); break;
        }
    }

    private void PlayHere()
    {
        double end = _party.Network.Seconds + SecondsInPlace;
        while (_party.Network.Seconds < end && !_client.Ask(static () => Application.IsQuitting))
            _client.Do((_random.Next(), (Action)StepOthers), static play =>
                Seat.LetMonkeyPlay(play.Item1, ActionsAtOnce, static _ => false, play.Item2, Patience));
        _mishaps.Calm();
    }

    private void StepOthers()
    {
        _party.StepServers();
        _mishaps.Step();
    }

    private void GoHome()
    {
        if (_client.Ask(static () => Application.IsQuitting)) Restart();
        else _party.FindHome(_client);
        if (_client.UserId != _userId) throw new InvalidOperationException($"The player {_userId} has become {_client.UserId}.");
    }

    /// <summary>As if the program had been killed.</summary>
    private void Restart()
    {
        _mishaps.Calm();
        _party.Quit(_client);
        _client = _party.Add(Name);
        _client.Do(static () => WholeGame.Open());
        _party.FindHome(_client);
    }

    private void Report(string defect)
    {
        Defects++;
        _onDefect($"""
            After {_party.Network.Seconds:0} s, led to "{_place}": {defect}
            Mishaps before: {string.Join("; ", _mishaps.Past.TakeLast(Remembered))}
            """);
    }
}
