using System.Net;
using System.Net.Sockets;
using Engine;
using Engine.Testing;
using Servers.Content;
using Servers.Game;
using Servers.Http;
using Servers.Relay;
using Servers.StageMaker;
using Servers.Storage;
using Vandrix;
using Zt.Orv.Local;

namespace Servers;

/// <summary>
/// All servers that the game needs, for programs on this machine, or for others as well. They touch no file before the first request.
/// </summary>
public sealed class LocalServers : IDisposable
{
    /// <summary>How often we look for a free port whose neighbours are free, too.</summary>
    private const int Tries = 50;

    private static readonly TimeSpan s_tick = TimeSpan.FromMilliseconds(50), s_betweenCopies = TimeSpan.FromMinutes(5),
        s_betweenSettlings = TimeSpan.FromSeconds(5);

    private readonly HttpServer _main, _stageMaker;
    private readonly ReplayServer _replays;
    private readonly AccountsFile _accounts;
    private readonly CancellationTokenSource _end = new();

    /// <param name="bundleFolder">none: the one that belongs to this program</param>
    /// <param name="dataFolder">for the accounts; none: the game's</param>
    /// <param name="port">0 for any that is free</param>
    /// <param name="hasTutorial">new accounts begin with it</param>
    /// <param name="isStepped">battles run over <see cref="SteppedNetwork"/>, and their time passes in <see cref="Step"/> alone</param>
    /// <param name="clock">where the calendar begins that is stepped with the battles; none: the real one</param>
    /// <param name="hasVeterans">new accounts have a rank and gems that open every screen</param>
    /// <param name="isCrowded">new accounts find hundreds of others, with the longest names and the largest numbers</param>
    /// <param name="listen">
    /// an IPv4 address of this machine, by which others in its network reach the servers, too, or "any" for all; none: nobody else does
    /// </param>
    /// <exception cref="SocketException">the port, or the next one, is taken, or the address is not this machine's</exception>
    public LocalServers(string? bundleFolder = null, string? dataFolder = null, int port = 0, bool hasTutorial = false,
        bool isStepped = false, DateTimeOffset? clock = null, bool hasVeterans = false, bool isCrowded = false,
        IPAddress? listen = null)
    {
        SteppedNetwork = isStepped ? new MemoryNetwork() : null;
        IPAddress own = listen ?? IPAddress.Loopback;
        (_main, _stageMaker, Relay, Lounges) = TakePorts(own, port, SteppedNetwork ?? (IDatagramTransport)new UdpTransport());
        Addresses = new ServerAddresses((own.Equals(IPAddress.Any) ? IPAddress.Loopback : own).ToString(), _main.Port);
        TimeProvider time = SteppedNetwork is null ? TimeProvider.System : new NetworkTime(SteppedNetwork, clock);
        var content = new ContentServer(bundleFolder);
        var settings = new GameServerSettings(Addresses, dataFolder ?? Application.DataFolder)
        {
            HasTutorial = hasTutorial,
            HasVeterans = hasVeterans,
            IsCrowded = isCrowded,
            HoldsCups = true,
        };
        Game = new GameServer(settings, content, Relay, time) { LoungeRelay = Lounges };
        _accounts = new AccountsFile(settings.DataFile, Game.CloseFile);
        Relay.Replays = _replays = new ReplayServer(dataFolder ?? Application.DataFolder);
        _main.Start(WebServices(Game, _replays, content, time), Game);
        _stageMaker.Start(new StageMakerServer(Addresses));

        // Apart, so that no battle waits while the game server writes.
        long start = time.GetTimestamp();
        Repeat("Replays", _replays.Flush);
        if (isStepped) return;
        Repeat("Accounts' log", _accounts.Settle, s_betweenSettlings);
        Repeat("Accounts' copy", _accounts.MakeCopy, s_betweenCopies);
        Repeat("Game server", Game.Tick);
        Repeat("Relay", () => Relay.Tick(time.GetElapsedTime(start)));
        Repeat("Lounges", () => Lounges.Tick(time.GetElapsedTime(start)));
    }

    /// <summary>As a program on this machine reaches them.</summary>
    public ServerAddresses Addresses { get; }
    public GameServer Game { get; }

    /// <summary>For a player who cannot find back to his account.</summary>
    public IKeptAccounts Accounts => _accounts;
    public BattleRelay Relay { get; }
    public LoungeRelay Lounges { get; }

    /// <summary>None for servers on the real clock.</summary>
    public MemoryNetwork? SteppedNetwork { get; }

    /// <summary>With each frame of a game whose clock is stepped.</summary>
    public void Step(float seconds)
    {
        SteppedNetwork!.Advance(seconds);
        Game.Tick();
        Relay.Tick(TimeSpan.FromSeconds(SteppedNetwork.Seconds));
        Lounges.Tick(TimeSpan.FromSeconds(SteppedNetwork.Seconds));
    }

    /// <summary>Afterwards one file holds all accounts, and another one its copy.</summary>
    public void Dispose()
    {
        _end.Cancel();
        foreach (IDisposable part in (IDisposable[])[_main, _stageMaker, Game, Relay, Lounges, _replays]) part.Dispose();
        _accounts.MakeCopy();
    }

    /// <summary>All that answers at the game server's address.</summary>
    internal static SharedPort WebServices(GameServer game, ReplayServer replays, ContentServer content, TimeProvider time) => new(
        game,
        new BannerServer(content),
        new RatesServer(content, time),
        new PortraitServer(content),
        new BroadcastingServer(game),
        replays,
        content);

    private static (HttpServer, HttpServer, BattleRelay, LoungeRelay) TakePorts(IPAddress own, int port, IDatagramTransport datagrams)
    {
        for (int tried = 1; ; tried++)
        {
            HttpServer main = new(port, own);
            HttpServer? stageMaker = null;
            BattleRelay? battles = null;
            try
            {
                if (main.Port > ServerAddresses.HighestPort) throw new SocketException((int)SocketError.AddressNotAvailable);
                stageMaker = new HttpServer(main.Port + 1, own);
                battles = new BattleRelay(datagrams, new IPEndPoint(own, main.Port));
                return (main, stageMaker, battles, new LoungeRelay(datagrams, new IPEndPoint(own, main.Port + 1)));
            }
            catch (SocketException)
            {
                main.Dispose();
                stageMaker?.Dispose();
                battles?.Dispose();
                if (port != 0 || tried == Tries) throw;
            }
        }
    }

    /// <summary>On a thread of its own, which no crowd of requests holds up.</summary>
    /// <param name="every">none: with each tick</param>
    private void Repeat(string name, Action tick, TimeSpan? every = null)
    {
        void Run()
        {
            while (!_end.Token.WaitHandle.WaitOne(every ?? s_tick))
            {
                try { tick(); }
                catch (Exception e) { Log.Exception(e); }       // like a frame of the game: the next one comes all the same
            }
        }

        new Thread(Run) { Name = name, IsBackground = true }.Start();
    }
}
