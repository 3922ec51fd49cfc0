using System.Net;
using Servers.Game;
using Servers.Relay;

namespace Servers.Tests.Clients;

/// <summary>
/// All servers and several clients, joined in memory and stepped together frame by frame. The benchmarks use it as well.
/// </summary>
internal sealed partial class Party : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("party-").FullName;
    private readonly List<Client> _clients = [], _ended = [];
    private readonly Random _seeds;
    private int _frame;

    /// <summary>What the servers have said over the channels, while that takes its time.</summary>
    private readonly List<(Client To, Action Arrive)> _onTheWay = [];

    /// <param name="seed">for the network's losses, and for what servers and clients leave to chance</param>
    /// <param name="stageId">where its matches are played</param>
    /// <param name="hasVeterans">new players have a rank and gems that open every screen</param>
    public Party(int seed = 1, int stageId = 1, bool hasVeterans = false)
    {
        _seeds = new Random(seed);
        Network = new MemoryNetwork(seed);
        Relay = new BattleRelay(Network, new IPEndPoint(IPAddress.Loopback, Addresses.Port));
        Settings = new GameServerSettings(Addresses, _folder) { Chance = new Random(seed), StageId = stageId, HasVeterans = hasVeterans };
        Lounges = new LoungeRelay(Network, new IPEndPoint(IPAddress.Loopback, Addresses.Port + 1));
        Servers = new MemoryServers(Settings, Relay, Clock, lounges: Lounges);
    }

    public static ServerAddresses Addresses { get; } = new("127.0.0.1", 1443);
    public MemoryNetwork Network { get; }
    public BattleRelay Relay { get; }
    public LoungeRelay Lounges { get; }
    public GameServerSettings Settings { get; }
    public MemoryServers Servers { get; }
    public SteppedTime Clock { get; } = new();

    /// <summary>The addresses of all web requests.</summary>
    public List<string> Fetched { get; } = [];

    /// <summary>Those that get no frames and no datagrams: their machines sleep, or their programs were killed.</summary>
    public HashSet<Client> Frozen { get; } = [];

    /// <summary>Those whose machines draw slowly: in how many frames there is one picture. They live through them when it is done.</summary>
    public Dictionary<Client, int> FramesOfPicture { get; } = [];

    /// <summary>Those whose datagrams get lost on both ways.</summary>
    public HashSet<Client> CutOff { get; } = [];

    /// <summary>Hears of each error that a client logs, and of each walk that fails.</summary>
    public Action<string> OnError { get; set; } = static error => throw new InvalidOperationException(error);

    /// <summary>
    /// For parties in which games begin hundreds of times: the next one takes over what a former one has left in memory. Else a game that
    /// begins again knows nothing of its former run but what was kept.
    /// </summary>
    public bool ReusesCode { get; init; }

    /// <summary>What the servers say over the channels comes with a game's next frame, all at once; else at the same moment.</summary>
    public bool AreServersFar { get; set; }

    /// <summary>Nothing can be fetched.</summary>
    public bool IsWebDown { get; set; }

    /// <summary>The game server answers every request with this code, and does nothing.</summary>
    public packet.Result Refusal { get; set; }

    /// <summary>A client with an empty world. The same name finds the same data folder.</summary>
    public Client Add(string name)
    {
        Client? client = null;
        PlainWires wires = Wires.To(Servers, Network), watched = wires with
        {
            Web = (method, url, body) =>
            {
                Fetched.Add(url);
                return IsWebDown ? (502, []) : wires.Web(method, url, body);
            },
            Socket = (url, received, closed) => wires.Socket(url, message => Deliver(client!, () => received(message)), closed) is var (send, end)
                ? (message =>
                {
                    if (Refuse(url, message) is { } refusal) received(refusal);
                    else send(message);
                }, end)
                : null,
            Datagrams = received =>
            {
                var (local, send, end) = wires.Datagrams((bytes, sender) =>
                {
                    if (!Frozen.Contains(client!) && !CutOff.Contains(client!)) received(bytes, sender);
                });
                return (local, (bytes, target) =>
                {
                    if (!CutOff.Contains(client!)) send(bytes, target);
                }, end);
            },
        };
        client = new Client(name, Path.Combine(_folder, name), watched, _seeds.Next());
        _clients.Add(client);
        return client;
    }

    /// <summary>On each of the two ways, to the relay and from it: a twentieth doubled and reordered, and 80 ms of delay.</summary>
    public void SpoilNetwork(double loss = 0.1) =>
        (Network.Loss, Network.Doubling, Network.Reordering, Network.Delay) = (loss, 0.05, 0.05, 0.08);

    public void Quit(Client client)
    {
        _clients.Remove(client);
        client.Dispose();
        if (ReusesCode) client.GiveBack();
        else _ended.Add(client);
    }

    /// <summary>One client's machine sleeps, and its program is told of it.</summary>
    public void Sleep(Client client, int seconds)
    {
        client.Do(static () => Application.SetPaused(true));
        Step();
        Frozen.Add(client);
        Step(30 * seconds);
        Frozen.Remove(client);
        client.Do(seconds, static seconds => Application.SetPaused(false, seconds));
    }

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            _frame++;
            foreach (Client client in _clients.Except(Frozen))
            {
                int lived = FramesOfPicture.GetValueOrDefault(client, 1);
                if (_frame % lived != 0) continue;
                foreach ((_, Action arrive) in _onTheWay.FindAll(message => message.To == client)) arrive();
                _onTheWay.RemoveAll(message => message.To == client);
                foreach (string error in client.Ask(lived, static frames => Seat.Step(frames))) OnError($"{client.Name}: {error}");
            }
            StepServers();
        }
    }

    private void Deliver(Client client, Action arrive)
    {
        if (AreServersFar) _onTheWay.Add((client, arrive));
        else arrive();
    }

    public void StepServers()
    {
        Network.Advance(Stage.Frame);
        Clock.Now += TimeSpan.FromSeconds(Stage.Frame);
        Servers.Game.Tick();
        Relay.Tick(TimeSpan.FromSeconds(Network.Seconds));
        Lounges.Tick(TimeSpan.FromSeconds(Network.Seconds));
    }

    /// <returns>the seconds that it took</returns>
    public double Until(Func<bool> condition, string what, int seconds = 20)
    {
        double start = Network.Seconds;
        while (!condition())
        {
            if (Network.Seconds - start > seconds) throw new TimeoutException($"After {seconds} s: {what}.");
            Step();
        }
        return Network.Seconds - start;
    }

    /// <summary>Until it has held once in each of the clients.</summary>
    /// <param name="condition">a static lambda</param>
    public double UntilAll(IEnumerable<Client> clients, Func<bool> condition, string what, int seconds = 20)
    {
        List<Client> waiting = [.. clients];
        try { return Until(HasHeldInAll, what, seconds); }
        catch (TimeoutException late)
        {
            throw new TimeoutException($"{late.Message} {waiting[0].Name} could tap:\n{waiting[0].Ask(static () => Seat.Pressable())}");
        }

        bool HasHeldInAll()
        {
            waiting.RemoveAll(client => client.Ask(condition));
            return waiting.Count == 0;
        }
    }

    /// <returns>none for a message that goes through</returns>
    private byte[]? Refuse(string url, byte[] message)
    {
        if (Refusal == packet.Result.SUCCESS || !url.EndsWith(GameServer.ChannelPath, StringComparison.Ordinal)) return null;
        using var codec = new PacketCodec();
        if (codec.Decode<packet.GamePacket>(message) is not { session.reqestId: > 0 and var id, rpc.reqHeartbeat: null }) return null;
        var session = new packet.Session { result = Refusal, reqestId = id, unixTimeStamp = (int)Clock.Now.ToUnixTimeSeconds() };
        return codec.Encode(new packet.GamePacket { session = session }).ToArray();
    }

    public void Dispose()
    {
        _clients.ForEach(static client => client.Dispose());
        foreach (Client client in _clients.Concat(_ended)) client.GiveBack();
        Servers.Dispose();
        Relay.Dispose();
        Lounges.Dispose();
        Directory.Delete(_folder, true);
    }
}
