using System.Net;
using Servers.Game;
using Servers.Relay;

namespace Servers.Tests.Clients;

/// <summary>All servers and several clients, joined in memory and stepped together frame by frame.</summary>
internal sealed class Party : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("party-").FullName;
    private readonly SteppedTime _time = new();
    private readonly MemoryServers _servers;
    private readonly List<Client> _clients = [];

    public Party()
    {
        Relay = new BattleRelay(Network, new IPEndPoint(IPAddress.Loopback, Addresses.Port));
        _servers = new MemoryServers(new GameServerSettings(Addresses, _folder), Relay, _time);
    }

    public static ServerAddresses Addresses { get; } = new("127.0.0.1", 1443);
    public MemoryNetwork Network { get; } = new();
    public BattleRelay Relay { get; }

    /// <summary>The addresses of all web requests.</summary>
    public List<string> Fetched { get; } = [];

    /// <summary>Those that get no frames: their machines sleep, or their programs were killed.</summary>
    public HashSet<Client> Frozen { get; } = [];

    /// <summary>Starts a client for each name and takes it as far as the home. The same name finds the same data folder.</summary>
    public Client[] Start(params string[] names)
    {
        PlainWires wires = Wires.To(_servers, Network), watched = wires with
        {
            Web = (method, url, body) =>
            {
                Fetched.Add(url);
                return wires.Web(method, url, body);
            },
        };
        Client[] clients = [.. names.Select(name => new Client(Path.Combine(_folder, name), watched))];
        _clients.AddRange(clients);
        foreach ((Client client, string name) in clients.Zip(names)) client.Do(name, static name => Seat.LogIn(name));
        Until(() => clients.All(static client => client.Ask(static () => Seat.IsHome && KyMasterDataAll.Instance.IsReady())), "all are logged in and have their content");
        return clients;
    }

    /// <summary>The first one becomes the host.</summary>
    public void Match(params Client[] clients)
    {
        foreach (Client client in clients)
        {
            client.Do(static () => Seat.SeekMatch());
            Step(3);
        }
        Until(() => clients.All(static client => client.Ask(static () => Seat.Match is { IsPlaying: true })), "all have joined the battle");
        foreach (Client client in clients) client.Do(static () => Seat.Match!.IsStarted = true);
    }

    public void Quit(Client client)
    {
        _clients.Remove(client);
        client.Dispose();
    }

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            foreach (Client client in _clients.Except(Frozen)) client.Do(static () => Seat.Step());
            Network.Advance(Stage.Frame);
            _time.Now += TimeSpan.FromSeconds(Stage.Frame);
            _servers.Game.Tick();
            Relay.Tick(TimeSpan.FromSeconds(Network.Seconds));
        }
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

    public void Dispose()
    {
        _clients.ForEach(static client => client.Dispose());
        _servers.Dispose();
        Relay.Dispose();
        Directory.Delete(_folder, true);
    }
}
