using System.Diagnostics.CodeAnalysis;
using Servers.Content;
using Servers.Game;
using Servers.Http;
using Servers.Relay;
using Servers.StageMaker;

namespace Servers;

/// <summary>
/// The same servers as <see cref="LocalServers"/> without sockets and threads, for tests. The relay and the clock are the caller's.
/// </summary>
public sealed class MemoryServers : IDisposable
{
    private readonly Dictionary<string, IHttpService> _web = [];
    private readonly Dictionary<string, ISocketService> _sockets = [];
    private readonly GameServerSettings _settings;
    private readonly ContentServer _content;
    private readonly IBattleRooms _rooms;
    private readonly LoungeRelay? _lounges;
    private readonly TimeProvider _time;

    /// <param name="bundleFolder">none: the one that belongs to this program</param>
    /// <param name="lounges">none: heroes do not see each other in lounges</param>
    public MemoryServers(
        GameServerSettings settings, IBattleRooms rooms, TimeProvider time, string? bundleFolder = null, LoungeRelay? lounges = null)
    {
        (_settings, _rooms, _time, _content, _lounges) = (settings, rooms, time, new ContentServer(bundleFolder), lounges);
        (Web, Sockets) = (new MemoryTransport(_web), new MemorySocketTransport(_sockets));
        Replays = new ReplayServer(settings.DataFolder);
        if (rooms is BattleRelay relay) relay.Replays = Replays;
        Start();
    }

    public ReplayServer Replays { get; }
    public MemoryTransport Web { get; }
    public MemorySocketTransport Sockets { get; }

    /// <summary>Another one after each <see cref="Start"/>. It waits for its ticks.</summary>
    public GameServer Game { get; private set; }

    /// <summary>Begins anew with what is stored.</summary>
    [MemberNotNull(nameof(Game))]
    public void Start()
    {
        Stop();
        Vandrix.ServerAddresses addresses = _settings.Addresses;
        _sockets[$"ws://{addresses}"] = Game = new GameServer(_settings, _content, _rooms, _time) { LoungeRelay = _lounges };
        _web[addresses.Web] = LocalServers.WebServices(Game, Replays, _content, _time);
        _web[$"http://{addresses.Host}:{addresses.StageMakerPort}"] = new StageMakerServer(addresses);
    }

    /// <summary>Connections break, and nobody answers any more.</summary>
    public void Stop()
    {
        _web.Clear();
        _sockets.Clear();
        Sockets.Cut();
        Game?.Dispose();
    }

    public void Dispose() => Stop();
}
