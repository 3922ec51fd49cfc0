using System.Runtime.InteropServices;
using battle;
using datagram;
using Protocol;
using structure;

namespace Servers.Relay;

/// <summary>One battle on the relay. This part says where each message goes.</summary>
internal sealed partial class RelayRoom(
    string battleId, IReadOnlyList<int> players, BattleTerms terms, RelayOutlet outlet, TimeSpan opened)
{
    private readonly Peer[] _players = [.. players.Select(id => new Peer(id, opened))];
    private readonly List<Peer> _spectators = [];
    private readonly GameCourse _course = new(terms);
    private int _hostId = players[0];

    /// <summary>As a host has told it first; none while the battle goes on.</summary>
    private PshGameEnd? _end;
    private TimeSpan _endedAt;

    private Peer Host => Player(_hostId)!;
    private bool HaveAllSeenEnd => _end is not null && Array.TrueForAll(_players, static player => player.HasSeenEnd || !player.IsPresent);

    /// <inheritdoc cref="IBattleRooms.HasLoaded"/>
    public bool HasLoaded(int userId) => Player(userId) is { HasLoaded: true };

    /// <returns>false when it is refused</returns>
    public bool Take(in Arrival arrival, TimeSpan now)
    {
        if (!_keys.TryGetValue(arrival.SenderId, out int key) || arrival.Header.battleServerId != key) return false;
        Peer? player = Player(arrival.SenderId);
        if (arrival.Message is ReqJoinGame join) return player is not null && Join(player, join, arrival, now);
        if (arrival.Message is ReqJoinGameAudience) return player is null && Watch(arrival, now);
        if ((player ?? Spectator(arrival.SenderId)) is not { Address: not null } sender) return false;
        if (!arrival.Address.Equals(sender.Address))
        {
            // The network of a player may change, and his game does not notice. What is not newer may come from a former socket.
            if (arrival.Header.isGuarantee || arrival.Header.packetId <= sender.HighestPacketId) return false;
            sender.Address = arrival.Address;
        }
        if (sender.IsFlooding(arrival.Size, now)) return false;

        bool isNewest = Hear(sender, arrival, now);
        if (player is null) return TakeOfSpectator(sender, arrival, now);
        // Perhaps after a sleep, of which the relay knows already.
        player.HasLeft |= arrival.Message is PshPlayerTimeOut { reason: (int)PshPlayerTimeOut.TIMEOUT_REASON.LEFT };
        if (player == Host && player.State >= HeaderPlayerState.IN_BATTLE) _course.NoteStart(now);
        if (player.IsAway || !MaySay(player, arrival) || !IsCredible(arrival.Message, now)) return false;
        if (isNewest && _end is null && arrival.Header.localHostId != _hostId) player.IsHostNoticeDue = true;
        if (TakeItself(player, arrival.Message, isNewest, now)) return true;
        byte[] passed = Pass(player, arrival);
        if (isNewest && arrival.Message is MltSyncBattleScore) player.LastScores = passed;
        if (isNewest && arrival.Message is MltSyncLand) _lastLands = passed;
        Note(arrival, now);
        return true;
    }

    /// <returns>whether nothing later has come from there: only such a datagram may change who takes part</returns>
    private static bool Hear(Peer sender, in Arrival arrival, TimeSpan now)
    {
        // A client acknowledges on its socket's thread, also when its game hangs.
        if (arrival.Message is not NtfReceived) sender.LastHeard = now;
        if (arrival.Header.isGuarantee || arrival.Header.packetId <= sender.HighestPacketId) return false;
        sender.HighestPacketId = arrival.Header.packetId;
        sender.TakeState(arrival.Header.playerState);
        return true;
    }

    /// <summary>Notes what a message means for the room.</summary>
    /// <returns>true for one that is meant for the relay alone</returns>
    private bool TakeItself(Peer player, Record message, bool isNewest, TimeSpan now)
    {
        Note(player, message, isNewest);
        switch (message)
        {
            case PshPlayerTimeOut or PshHostTimeOut:
                if (isNewest && !player.HasSeenEnd) TimeOut(player);
                return true;
            case ReqAltPlayer request:
                if (Player(request.userId) is { } replaced && replaced != player) NoteTakeOver(replaced, isNewest);
                Say(new ResAltPlayer { userId = request.userId }, player);
                return true;
            case ReqChangeHostComplete change:
                player.IsHostNoticeDue = change.hostId != _hostId;
                Say(new ResChangeHostComplete(), player);
                return true;
            case ReqReceivedGameEnd:
                if (_end is not null) SeeEnd(player, now);
                Say(new ResReceivedGameEnd(), player);
                TellWhenAllHaveSeenEnd();
                return true;
            case PshGameEnd or PshSyncGame { syncGame.isEnded: true }:
                if (_end is null) NoteEnd(EndIn(message)!, now);
                SeeEnd(player, now);
                TellWhenAllHaveSeenEnd();
                return false;
            case ResPlayerReturn answer when Player(answer.userId) is { IsPresent: true } back:
                (back.IsReplaced, back.IsTakeOverDue) = (false, false);
                return false;
            default:
                return false;
        }
    }

    private bool TakeOfSpectator(Peer spectator, in Arrival arrival, TimeSpan now)
    {
        if (arrival.Header.userId != spectator.UserId) return false;
        if (_end is null && arrival.Header.localHostId != _hostId) Say(HostNotice(), spectator);
        // Nobody waits until a spectator has heard the end. One who still asks for anything has missed it.
        if (_end is not null && arrival.Message is (PshRequestSyncGame or ReqCheckRoomAlive))
        {
            RepeatStandings(spectator);
            Say(_end, spectator);
        }
        // Without the rule, which the host may no longer be there to tell, one cannot even load the battle.
        else if (_end is not null && arrival.Message is ReqGameRule)
            Say(new ResCheckRoomAlive { status = ResCheckRoomAlive.RoomAliveStatus.ROOM_FINISH }, spectator);
        else if (arrival.Message is ReqGameRule or PshRequestSyncGame or MltChat) Pass(spectator, arrival);
        else if (arrival.Message is ReqCheckRoomAlive)
        {
            ResCheckRoomAlive.RoomAliveStatus status = IsAbandoned(now) ? ResCheckRoomAlive.RoomAliveStatus.ROOM_LOST
                : Host.IsAway ? ResCheckRoomAlive.RoomAliveStatus.ROOM_TIMEOUT : ResCheckRoomAlive.RoomAliveStatus.ROOM_ALIVE;
            Say(new ResCheckRoomAlive { isAlive = true, status = status }, spectator);
        }
        else return arrival.Message is NtfReceived;        // nobody waits for a spectator's acknowledgement
        return true;
    }

    /// <summary>To all others, or to the one it names, who may be the sender: a host asks itself for its hero.</summary>
    /// <returns>what the others have got</returns>
    private byte[] Pass(Peer sender, in Arrival arrival)
    {
        byte[] bytes = outlet.Seal(arrival.Datagram);
        int toId = arrival.Header.toId;
        foreach (Peer player in _players)
        {
            if (toId == 0 ? player == sender : player.UserId != toId) continue;
            if (player.IsPresent) outlet.Pass(bytes, player.Address!);
            // Only the host is told who is away. The others would resend until they took their own connection for broken.
            else if (player.IsAway && arrival.Header.isGuarantee)
                outlet.Say(
                    new NtfReceived { packetId = arrival.Header.packetId },
                    battleId,
                    sender.UserId,
                    sender.Address!,
                    onBehalfOf: player.UserId);
        }
        foreach (Peer spectator in _spectators)
            if (toId == 0 ? spectator != sender : spectator.UserId == toId) outlet.Pass(bytes, spectator.Address!);
        return bytes;
    }

    /// <summary>The host repeats the end until it hears this, so a lost one is made up for.</summary>
    private void TellWhenAllHaveSeenEnd()
    {
        if (!HaveAllSeenEnd) return;
        foreach (Peer player in _players)
            if (player.IsPresent) Say(new PshAllReceivedGameEnd(), player);
    }

    private void Say(IMessage<Data> message, Peer peer) => outlet.Say(message, battleId, peer.UserId, peer.Address!);

    private Peer? Player(int userId) => Find(_players, userId);

    private Peer? Spectator(int userId) => Find(CollectionsMarshal.AsSpan(_spectators), userId);

    private static Peer? Find(ReadOnlySpan<Peer> peers, int userId)
    {
        foreach (Peer peer in peers)
            if (peer.UserId == userId) return peer;
        return null;
    }
}
