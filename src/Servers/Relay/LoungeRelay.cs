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
public sealed class LoungeRelay(IDatagramTransport transport, IPEndPoint local) : DatagramRelay(transport, local)
{
    private readonly Dictionary<string, LoungeRelayRoom> _rooms = [];
    private TimeSpan _now;
    private int _lastPacketId;

    /// <summary>From now on these players, and no others, hear each other. All others are told to join first.</summary>
    /// <param name="members">who has been there longest in front; none while only places are kept</param>
    public void Seat(long loungeId, IReadOnlyList<int> members)
    {
        lock (Lock)
        {
            string name = $"{loungeId}";
            if (!_rooms.TryGetValue(name, out LoungeRelayRoom? room)) _rooms[name] = room = new LoungeRelayRoom(Say, Pass);
            room.Seat(members, _now);
        }
    }

    /// <summary>Whoever still speaks there is told that the lounge is gone.</summary>
    public void Close(long loungeId)
    {
        lock (Lock) _rooms.Remove($"{loungeId}");
    }

    /// <summary>The guest whose game moves what lies about in the lounge; 0 for none.</summary>
    public int HostOf(long loungeId)
    {
        lock (Lock) return _rooms.GetValueOrDefault($"{loungeId}")?.HostId ?? 0;
    }

    /// <summary>The numbers of the last datagrams that have come from a guest: of the plain and of the guaranteed ones.</summary>
    public (int Plain, int Guaranteed) CountersOf(long loungeId, int userId)
    {
        lock (Lock)
            return _rooms.GetValueOrDefault($"{loungeId}")?.Find(userId) is { } guest ? (guest.PlainId, guest.GuaranteedId) : default;
    }

    /// <summary>
    /// The same as the guest's own game counts them: from numbers that nobody else is told, so that nobody can join in his name.
    /// </summary>
    public (int Plain, int Guaranteed) OwnCountersOf(long loungeId, int userId)
    {
        lock (Lock) return _rooms.GetValueOrDefault($"{loungeId}")?.Find(userId)?.OwnCounters ?? default;
    }

    /// <summary>Notices silence.</summary>
    /// <param name="now">on a steady clock that began with the relay</param>
    public void Tick(TimeSpan now)
    {
        lock (Lock)
        {
            if (IsDisposed) return;
            _now = now;
            foreach ((string name, LoungeRelayRoom room) in _rooms) room.Tick(name, now);
        }
    }

    private protected override bool? Take(ReadOnlySpan<byte> datagram, IPEndPoint sender)
    {
        if (Codec.Decode<LbyGame>(datagram) is not { header: { senderId: > 0 } header, data: { } data } read
            || data.GetMessages() is not [var only]
            || only.id != data.protocolId)
            return null;
        if (_rooms.TryGetValue(header.roomId, out LoungeRelayRoom? room)) return room.Take(read, only.message, datagram.Length, sender, _now);
        Say(new UdpGameLost(), header.roomId, sender);
        return false;
    }

    private void Pass(LbyGame datagram, IEnumerable<IPEndPoint> targets)
    {
        ReadOnlySpan<byte> bytes = Codec.Encode(datagram);
        foreach (IPEndPoint target in targets) Socket.Send(bytes, target);
    }

    private void Say(IMessage<LbyData> message, string room, IPEndPoint target)
    {
        var header = new Header { roomId = room, packetId = ++_lastPacketId };
        Socket.Send(Codec.Encode(new LbyGame { header = header, data = LbyData.Of(message) }), target);
    }
}
