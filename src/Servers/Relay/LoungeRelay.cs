using System.Net;
using System.Net.Sockets;
using Engine;
using lobbybattle;
using lobbydatagram;
using Protocol;
using Vandrix;

namespace Servers.Relay;

/// <summary>
/// Passes datagrams between the guests of lounges: how their heroes move and what they do. The game server tells it who is in a lounge.
/// </summary>
public sealed class LoungeRelay : IDatagramReceiver, IDisposable
{
    private readonly Dictionary<string, LoungeRelayRoom> _rooms = [];
    private readonly PacketCodec _codec = new();
    private readonly Lock _lock = new();
    private readonly IDatagramSocket _socket;
    private TimeSpan _now;
    private int _lastPacketId;
    private bool _isDisposed;

    /// <exception cref="SocketException">the port is taken</exception>
    public LoungeRelay(IDatagramTransport transport, IPEndPoint local)
    {
        lock (_lock) _socket = transport.Open(local, this);        // the first datagram may come before we are done
    }

    public int Port => _socket.Local.Port;

    /// <summary>Datagrams that were no messages under the network key.</summary>
    public int Unreadable { get; private set; }

    /// <summary>Datagrams that their sender had no right to, and those of a flood.</summary>
    public int Refused { get; private set; }

    /// <summary>From now on these players, and no others, hear each other. Without any the lounge is gone.</summary>
    /// <param name="members">who has been there longest in front</param>
    public void Seat(long loungeId, IReadOnlyList<int> members)
    {
        lock (_lock)
        {
            string name = $"{loungeId}";
            if (members.Count == 0) _rooms.Remove(name);
            else if (_rooms.TryGetValue(name, out LoungeRelayRoom? room)) room.Seat(members, _now);
            else (_rooms[name] = new LoungeRelayRoom(Say, Pass)).Seat(members, _now);
        }
    }

    /// <summary>The guest whose game moves what lies about in the lounge; 0 for none.</summary>
    public int HostOf(long loungeId)
    {
        lock (_lock) return _rooms.GetValueOrDefault($"{loungeId}")?.HostId ?? 0;
    }

    /// <summary>The numbers of the last datagrams that have come from a guest: of the plain and of the guaranteed ones.</summary>
    public (int Plain, int Guaranteed) CountersOf(long loungeId, int userId)
    {
        lock (_lock) return _rooms.GetValueOrDefault($"{loungeId}")?.Find(userId) is { } guest ? (guest.PlainId, guest.GuaranteedId) : default;
    }

    /// <summary>Notices silence.</summary>
    /// <param name="now">on a steady clock that began with the relay</param>
    public void Tick(TimeSpan now)
    {
        lock (_lock)
        {
            if (_isDisposed) return;
            _now = now;
            foreach ((string name, LoungeRelayRoom room) in _rooms) room.Tick(name, now);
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
            if (_codec.Decode<LbyGame>(datagram) is not { header: { senderId: > 0 } header, data: { } data }
                || data.GetMessages() is not [var only]
                || only.id != data.protocolId)
                Unreadable++;
            else if (!_rooms.TryGetValue(header.roomId, out LoungeRelayRoom? room))
            {
                Say(new UdpGameLost(), header.roomId, sender);
                Refused++;
            }
            else if (!room.Take(header, only.message, datagram, sender, _now)) Refused++;
        }
    }

    /// <summary>Windows tells a socket that somebody it has sent to is gone. The others are still there.</summary>
    bool IDatagramReceiver.Fail(IDatagramSocket socket, SocketError problem) => true;

    private void Pass(ReadOnlySpan<byte> datagram, IPEndPoint target) => _socket.Send(datagram, target);

    private void Say(IMessage<LbyData> message, string room, IPEndPoint target)
    {
        var header = new Header { roomId = room, packetId = ++_lastPacketId };
        _socket.Send(_codec.Encode(new LbyGame { header = header, data = LbyData.Of(message) }), target);
    }
}
