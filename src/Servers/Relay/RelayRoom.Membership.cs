using System.Security.Cryptography;
using battle;
using datagram;
using Protocol;
using structure;
using static battle.ResJoinGame.ResultType;

namespace Servers.Relay;

/// <summary>Who takes part, who is away and who is the host.</summary>
internal sealed partial class RelayRoom
{
    private const int MostSpectators = 100, MostBots = 16;

    // A player says something every second, but not while a stage loads; a spectator every five seconds.
    private static readonly TimeSpan s_playerSilence = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan s_longSilence = TimeSpan.FromSeconds(30);
    private static readonly TimeSpan s_roomSilence = TimeSpan.FromMinutes(5);

    private static readonly TimeSpan s_repetition = TimeSpan.FromSeconds(0.5);

    /// <summary>Of the players, and of the users who may watch.</summary>
    private readonly Dictionary<int, int> _keys = players.ToDictionary(static id => id, static _ => NewKey());

    private int[] _bots = [];
    private TimeSpan _nextNotices;

    /// <inheritdoc cref="IBattleRooms.Admit"/>
    public void Admit(IReadOnlyList<int> audience)
    {
        foreach (int userId in audience) _keys.TryAdd(userId, NewKey());
    }

    /// <inheritdoc cref="IBattleRooms.KeyOf"/>
    public int KeyOf(int userId) => _keys.GetValueOrDefault(userId);

    public bool IsDeserted(TimeSpan now) => Array.TrueForAll(_players, player => now - player.LastHeard > s_roomSilence);

    public void Tick(TimeSpan now)
    {
        _spectators.RemoveAll(spectator => now - spectator.LastHeard > s_longSilence);
        foreach (Peer player in _players)
        {
            bool isMissing = IsSilent(player, now) || (_course.IsStarted && player.Address is null);
            if (isMissing && !player.IsAway && !player.HasSeenEnd) TimeOut(player);
        }
        ChooseHost();
        EndIfForfeited(now);
        if (now < _nextNotices) return;
        _nextNotices = now + s_repetition;
        foreach (Peer player in _players) SendNotices(player, now);
    }

    /// <summary>Not 0, with which clients would not look at the relay's port.</summary>
    private static int NewKey() => RandomNumberGenerator.GetInt32(1, int.MaxValue);

    private static bool IsSilent(Peer player, TimeSpan now) =>
        now - player.LastHeard > (player.State == HeaderPlayerState.LOADING ? s_longSilence : s_playerSilence);

    private bool Join(Peer player, ReqJoinGame request, in Arrival arrival, TimeSpan now)
    {
        if (request.player is not { } record || record.userId != player.UserId) return false;

        // A recorded join must change nothing. A client that was started anew counts from 1 again, after a silence.
        bool isBehind = arrival.Header.packetId <= player.HighestPacketId;
        if (isBehind && now - player.LastHeard <= s_playerSilence) return false;

        bool isRepeated = arrival.Address.Equals(player.Address) && player.LastJoin?.Counter == record.packetId;
        ResJoinGame.ResultType result = isRepeated ? player.LastJoin!.Value.Result : ResultOfJoin(player, request, isBehind);
        if (result == ALREADY_START_BATTLE)
        {
            outlet.Say(new ResJoinGame { result = result }, battleId, player.UserId, arrival.Address);
            return true;
        }
        if (result == ALT_FIRST_LOGIN && !player.IsReplaced) TimeOut(player);
        if (isBehind) _recording?.NoteRestart(player.UserId);
        player.Address = arrival.Address;
        player.HighestPacketId = 0;
        player.IsAway = result == ALTERNATIVE;
        if (!player.IsAway) (player.GoneSince, player.HasLeft) = (null, false);
        player.LastJoin = (record.packetId, result);
        Hear(player, arrival, now);
        player.IsHostNoticeDue |= arrival.Header.localHostId != _hostId;
        if (_bots.Length == 0)
            _bots = [.. request.botPlayer.Select(static bot => bot.userId).Where(id => Player(id) is null).Take(MostBots)];
        Say(new ResJoinGame { result = result }, player);
        return true;
    }

    private ResJoinGame.ResultType ResultOfJoin(Peer player, ReqJoinGame request, bool isStartedAnew)
    {
        if (player.Address is null) return _course.IsStarted ? ALREADY_START_BATTLE : player.IsAway ? ALT_FIRST_LOGIN : SUCCESS;
        if (isStartedAnew) return ALT_FIRST_LOGIN;
        // Who has learnt of the time-out leaves the mark out: that acknowledges the notice.
        return player.IsAway && request.isReturnFromSuspend ? ALTERNATIVE : SUCCESS;
    }

    private bool Watch(in Arrival arrival, TimeSpan now)
    {
        Peer? spectator = Spectator(arrival.SenderId);
        if (spectator is null)
        {
            if (_spectators.Count >= MostSpectators) return false;
            _spectators.Add(spectator = new Peer(arrival.SenderId, now));
        }
        else if (arrival.Header.packetId <= spectator.HighestPacketId) return false;
        spectator.Address = arrival.Address;
        Hear(spectator, arrival, now);
        Say(new ResJoinGameAudience { result = (int)SUCCESS }, spectator);
        return true;
    }

    private void TimeOut(Peer player)
    {
        (player.IsAway, player.IsReplaced, player.IsTakeOverDue) = (true, true, true);
        player.GoneSince ??= player.LastHeard;
        ChooseHost();
        _nextNotices = TimeSpan.Zero;
    }

    /// <summary>
    /// A notice that was overtaken by the player's return makes the host take the hero again: then the player must return again.
    /// </summary>
    private void NoteTakeOver(Peer player, bool isNewest)
    {
        if (!player.IsReplaced && isNewest) TimeOut(player);
        player.IsTakeOverDue = false;
    }

    /// <summary>A host who is away stays the host while nobody else is there.</summary>
    private void ChooseHost()
    {
        if (_end is not null || !Host.IsAway) return;
        if (_players.Where(static player => player.IsPresent)
            .MinBy(static player => (player.State == HeaderPlayerState.LOADING, player.IsReplaced)) is not { } host)
            return;
        _hostId = host.UserId;
        foreach (Peer player in _players) player.IsHostNoticeDue = true;
        foreach (Peer spectator in _spectators) Say(HostNotice(), spectator);
        _nextNotices = TimeSpan.Zero;
    }

    private void SendNotices(Peer player, TimeSpan now)
    {
        if (NoticeFor(player, now) is { } notice)
        {
            if (notice == _end) RepeatStandings(player);
            Say(notice, player);
        }
        if (player.IsTakeOverDue && player != Host && Host.IsPresent && _end is null)
            Say(new PshPlayerTimeOut { userId = player.UserId }, Host);
    }

    private IMessage<Data>? NoticeFor(Peer player, TimeSpan now)
    {
        if (player.Address is null) return null;
        if (player.HasSeenEnd) return HaveAllSeenEnd ? null : new PshAllReceivedGameEnd();
        // The next sign of life brings it again.
        if (player.IsAway) return now - player.LastHeard <= s_playerSilence ? new PshTimeOut { hostId = _hostId } : null;
        if (_end is not null) return _end;
        // A player among computer players hears nobody else, and would take the connection for lost.
        return player.IsHostNoticeDue ? HostNotice() : new MltHeartbeat();
    }

    private PshChangeHost HostNotice()
    {
        var notice = new PshChangeHost { hostId = _hostId };
        notice.cpuUserIds.AddRange(
            _players.Where(player => player.IsReplaced && player.UserId != _hostId).Select(static player => player.UserId).Concat(_bots));
        return notice;
    }
}
