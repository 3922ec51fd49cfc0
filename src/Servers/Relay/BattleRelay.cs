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
/// <exception cref="SocketException">the port is taken</exception>
public sealed class BattleRelay(IDatagramTransport transport, IPEndPoint local) : DatagramRelay(transport, local), IBattleRooms
{
    /// <summary>All recordings together. A match takes two to four megabytes.</summary>
    private const long MostRecordedBytes = 256 << 20;

    private readonly Dictionary<string, RelayRoom> _rooms = [];
    private TimeSpan _now;

    /// <summary>Gets the recording of each battle that has ended.</summary>
    public ReplayServer? Replays { get; set; }

    /// <summary>Made under the lock by whoever needs it first: a datagram can come before the constructor is done.</summary>
    private RelayOutlet Outlet => field ??= new RelayOutlet(Socket, Codec);

    public void Open(string battleId, IReadOnlyList<int> players, BattleTerms terms)
    {
        lock (Lock) _rooms[battleId] = new RelayRoom(battleId, players, terms, Outlet, _now);
    }

    public int KeyOf(string battleId, int userId)
    {
        lock (Lock) return _rooms.GetValueOrDefault(battleId)?.KeyOf(userId) ?? 0;
    }

    public BattleEnd? EndOf(string battleId)
    {
        lock (Lock) return _rooms.GetValueOrDefault(battleId)?.End;
    }

    public bool? HasLoaded(string battleId, int player)
    {
        lock (Lock) return _rooms.GetValueOrDefault(battleId)?.HasLoaded(player);
    }

    public bool IsAwaited(string battleId, int player)
    {
        lock (Lock) return _rooms.GetValueOrDefault(battleId)?.IsAwaited(player, _now) == true;
    }

    public void Admit(string battleId, IReadOnlyList<int> audience)
    {
        lock (Lock) _rooms.GetValueOrDefault(battleId)?.Admit(audience);
    }

    /// <summary>Notices silence and repeats what is not acknowledged.</summary>
    /// <param name="now">on a steady clock that began with the relay</param>
    public void Tick(TimeSpan now)
    {
        lock (Lock)
        {
            if (IsDisposed) return;
            _now = now;
            foreach ((string battleId, RelayRoom room) in _rooms)
            {
                if (room.IsDeserted(now)) _rooms.Remove(battleId);
                else room.Tick(now);
                if (room.TakeRecording(now) is { } recording) Replays?.Add(battleId, room.FirstPlayer, recording);
            }
            while (_rooms.Values.Sum(static room => (long)room.RecordedBytes) > MostRecordedBytes) DropRecording();
        }
    }

    /// <summary>The largest one of the player whose rooms take most: nobody else loses his replay to one who opens room after room.</summary>
    private void DropRecording() => _rooms.Values.GroupBy(static room => room.FirstPlayer)
        .MaxBy(static own => own.Sum(static room => (long)room.RecordedBytes))!
        .MaxBy(static room => room.RecordedBytes)!
        .StopRecording();

    private protected override bool? Take(ReadOnlySpan<byte> datagram, IPEndPoint sender)
    {
        if (Codec.Decode<GameData>(datagram) is not { header: { } header, data: { } data } read
            || data.GetMessages() is not [var only]
            || only.id != data.protocolId)
            return null;
        return SoundDatagrams.Allow(Codec.Extent, header.packetId) && Take(new Arrival(read, only.message, datagram.Length, sender));
    }

    private bool Take(in Arrival arrival)
    {
        string battleId = arrival.Header.battleId;
        if (arrival.Message is ReqPing ping)
        {
            Outlet.Say(new ResPing { index = ping.index, timer = ping.timer }, battleId, arrival.SenderId, arrival.Address);
            return true;
        }
        if (_rooms.TryGetValue(battleId, out RelayRoom? room)) return room.Take(arrival, _now);
        if (arrival.Message is ReqCheckRoomAlive)
            Outlet.Say(
                new ResCheckRoomAlive { status = ResCheckRoomAlive.RoomAliveStatus.ROOM_LOST },
                battleId,
                arrival.SenderId,
                arrival.Address);
        else if (arrival.Message is not PshGameLost) Outlet.Say(new PshGameLost(), battleId, arrival.SenderId, arrival.Address);
        return false;
    }
}
