using System.Net;
using System.Net.Sockets;
using battle;
using datagram;
using Engine;
using Servers.Content;
using Vandrix;

namespace Servers.Relay;

/// <summary>
/// Passes datagrams between the clients of battles. It knows who takes part and who is the host, and no rule of the game.
/// </summary>
public sealed class BattleRelay : IBattleRooms, IDatagramReceiver, IDisposable
{
    private readonly Dictionary<string, RelayRoom> _rooms = [];
    private readonly PacketCodec _codec = new();
    private readonly Lock _lock = new();
    private readonly IDatagramSocket _socket;
    private readonly RelayOutlet _outlet;
    private TimeSpan _now;
    private bool _isDisposed;

    /// <exception cref="SocketException">the port is taken</exception>
    public BattleRelay(IDatagramTransport transport, IPEndPoint local)
    {
        lock (_lock)        // the first datagram may come before we are done
        {
            _socket = transport.Open(local, this);
            _outlet = new RelayOutlet(_socket, _codec);
        }
    }

    public int Port => _socket.Local.Port;

    /// <summary>Gets the recording of each battle that has ended.</summary>
    public ReplayServer? Replays { get; set; }

    /// <summary>Datagrams that were no messages under the network key.</summary>
    public int Unreadable { get; private set; }

    /// <summary>Datagrams that their sender had no right to, or that came too late to count.</summary>
    public int Refused { get; private set; }

    public void Open(string battleId, IReadOnlyList<int> players)
    {
        lock (_lock) _rooms[battleId] = new RelayRoom(battleId, players, _outlet, _now);
    }

    public BattleEnd? EndOf(string battleId)
    {
        lock (_lock) return _rooms.GetValueOrDefault(battleId)?.End;
    }

    public bool? HasLoaded(string battleId, int player)
    {
        lock (_lock) return _rooms.GetValueOrDefault(battleId)?.HasLoaded(player);
    }

    public void Admit(string battleId, IReadOnlyList<int> audience)
    {
        lock (_lock) _rooms.GetValueOrDefault(battleId)?.Audience.UnionWith(audience);
    }

    /// <summary>Notices silence and repeats what is not acknowledged.</summary>
    /// <param name="now">on a steady clock that began with the relay</param>
    public void Tick(TimeSpan now)
    {
        lock (_lock)
        {
            if (_isDisposed) return;
            _now = now;
            foreach ((string battleId, RelayRoom room) in _rooms)
            {
                if (room.IsDeserted(now)) _rooms.Remove(battleId);
                else room.Tick(now);
                if (room.TakeRecording(now) is { } recording) Replays?.Add(battleId, recording);
            }
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _isDisposed = true;
            _socket.Dispose();
            _codec.Dispose();
        }
    }

    void IDatagramReceiver.Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender)
    {
        lock (_lock)
        {
            if (_isDisposed) return;
            if (_codec.Decode<GameData>(datagram) is not { header: { } header, data: { } data }
                || data.GetMessages() is not [var only]
                || only.id != data.protocolId)
                Unreadable++;
            else if (!SoundDatagrams.Allow(_codec.Extent, header.packetId) || !Take(new Arrival(header, only.message, datagram, sender)))
                Refused++;
        }
    }

    /// <summary>Windows tells a socket that somebody it has sent to is gone. The others are still there.</summary>
    bool IDatagramReceiver.Fail(IDatagramSocket socket, SocketError problem) => true;

    private bool Take(in Arrival arrival)
    {
        string battleId = arrival.Header.battleId;
        if (arrival.Message is ReqPing ping)
        {
            _outlet.Say(new ResPing { index = ping.index, timer = ping.timer }, battleId, arrival.SenderId, arrival.Address);
            return true;
        }
        if (_rooms.TryGetValue(battleId, out RelayRoom? room)) return room.Take(arrival, _now);
        if (arrival.Message is ReqCheckRoomAlive)
            _outlet.Say(
                new ResCheckRoomAlive { status = ResCheckRoomAlive.RoomAliveStatus.ROOM_LOST },
                battleId,
                arrival.SenderId,
                arrival.Address);
        else if (arrival.Message is not PshGameLost) _outlet.Say(new PshGameLost(), battleId, arrival.SenderId, arrival.Address);
        return false;
    }
}
