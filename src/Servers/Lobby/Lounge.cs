using common;
using lobbymessage;
using lobbypacket;
using Protocol;
using Servers.Relay;

namespace Servers.Lobby;

/// <summary>What a lounge is made with.</summary>
internal sealed record LoungePlan(ChatType Type, string Name, string Password, int AttrId, int StageId, int BgmId, int Capacity);

/// <summary>One lounge: who is in it, what they have said, and what they see of each other. Its members are told every change.</summary>
internal sealed partial class Lounge(long id, int number, LoungePlan plan, LobbyOutbox outbox, LoungeRelay? relay, TimeProvider time)
{
    private const int LongestTalk = 100;

    /// <summary>How long a host may be away, if others are there, before the next one leads them.</summary>
    private const int SecondsToLead = 30;

    private readonly List<Guest> _guests = [];
    private readonly List<ChatMessage> _talk = [];
    private readonly HashSet<int> _banned = [];
    private int _formerHostId;

    /// <summary>
    /// Since when guests have been here without their host, in seconds since 1970; none while he is here, or in a battle.
    /// </summary>
    private int? _unledSince;
    private readonly long _start = time.GetUtcNow().ToUnixTimeMilliseconds();

    public long Id => id;

    /// <summary>Counts up from 1 with each lounge that opens.</summary>
    public int Number => number;
    public LoungePlan Plan => plan;

    /// <summary>He leads the lounge, also when a friend is there before him. 0: the server itself.</summary>
    public int OpenerId { get; init => field = HostId = value; }
    public bool IsPublic => plan.Type == ChatType.CHAT_TYPE_PUBLIC;
    public string Password { get; private set; } = plan.Password;

    /// <summary>0 for a public lounge, and for one without an opener that nobody has entered yet.</summary>
    public int HostId { get; private set; }
    public IReadOnlyList<Guest> Guests => _guests;
    public IEnumerable<Guest> Present => _guests.Where(static guest => guest.IsPresent);

    /// <summary>Those for whom a place is kept count as well.</summary>
    public bool IsFull => _guests.Count >= plan.Capacity;

    /// <summary>
    /// What its guests have written to gather others. Who follows one needs no password, so it ends with its writer's place, and with the
    /// password that it stands for.
    /// </summary>
    public List<LoungeInvitation> Invitations { get; } = [];

    /// <summary>In seconds.</summary>
    public int Age => Now - (int)(_start / 1000);
    private int Now => (int)time.GetUtcNow().ToUnixTimeSeconds();

    public StageInfo StageInfo => new() { stageId = plan.StageId, bgmId = BgmId, startRoomUnixTime = _start };
    public int BgmId { get; private set; } = plan.BgmId;

    public Guest? Find(int userId) => _guests.Find(guest => guest.UserId == userId);
    public bool IsBanned(int userId) => _banned.Contains(userId);

    /// <summary>Keeps a place for a player who is about to come, or to come back.</summary>
    public void Reserve(LobbyPlayer player, int seconds)
    {
        Guest? before = Find(player.userId);
        if (before is { IsPresent: true }) return;
        player.statusInfo = StateOf(player.userId, LobbyPlayerStatus.LOBBY_PLAYER_STATUS_RESERVE);
        player.playerIndex = before?.Player.playerIndex ?? FreeIndex();
        if (before is not null) _guests.Remove(before);
        _guests.Add(new Guest(player) { KeptUntil = Now + seconds, LastHeard = Now });
    }

    /// <summary>The player is there. One who was there already is not announced again.</summary>
    /// <param name="isDeaf">whether he does not want to hear a speaker</param>
    public ResJoinChatRoom Join(Guest guest, Func<int, bool> isDeaf)
    {
        if (!guest.IsPresent)
        {
            Change(guest, LobbyPlayerStatus.LOBBY_PLAYER_STATUS_JOIN);
            guest.IsInBattle = false;
            TellRelay();
            if (HostId == 0 && !IsPublic) HostId = guest.UserId;
            Tell(new PshJoinPlayar { addPlayer = VdxSerializer.Copy(guest.Player) }, but: guest);
        }
        NoteCounters();
        var answer = new ResJoinChatRoom
        {
            stageInfo = StageInfo,
            hostUserId = HostId,
            roomName = plan.Name,
            password = Password,
            udpHostUserId = relay?.HostOf(id) ?? Present.First().UserId,
        };
        if (relay is not null) (answer.packetId, answer.guaranteePacketId) = relay.OwnCountersOf(id, guest.UserId);
        answer.memberList.AddRange(_guests.Where(static other => other.State.status != LobbyPlayerStatus.LOBBY_PLAYER_STATUS_RESERVE)
            .Select(static other => VdxSerializer.Copy(other.Player)));
        answer.recentChatList.AddRange(_talk.Where(line => !isDeaf(line.userId)));
        return answer;
    }

    /// <summary>The player goes for a while, and the place is kept.</summary>
    public void StepOut(Guest guest, int seconds, LobbyPlayerStatusReason reason)
    {
        if (!guest.IsPresent) return;
        LeaveGate(guest);
        (guest.KeptUntil, guest.Client) = (Now + seconds, null);
        guest.IsInBattle = reason == LobbyPlayerStatusReason.LOBBY_PLAYER_STATUS_REASON_MOVE_BATTLE;
        Announce(Change(guest, LobbyPlayerStatus.LOBBY_PLAYER_STATUS_TEMP_LEAVE, reason), but: guest);
        TellRelay();
    }

    /// <summary>The player goes for good. The host's part falls to the one who has been there longest.</summary>
    public void Leave(Guest guest, LobbyPlayerStatusReason reason = LobbyPlayerStatusReason.LOBBY_PLAYER_STATUS_REASON_NONE)
    {
        LeaveGate(guest);
        bool wasKnown = guest.State.status != LobbyPlayerStatus.LOBBY_PLAYER_STATUS_RESERVE;
        Remove(guest);
        if (wasKnown) Announce(Change(guest, LobbyPlayerStatus.LOBBY_PLAYER_STATUS_LEAVE, reason));
        if (HostId == guest.UserId) ChooseHost();
    }

    /// <summary>The player is sent away, and is told so. He cannot come back to this lounge.</summary>
    public void Kick(Guest guest)
    {
        LeaveGate(guest);
        _banned.Add(guest.UserId);
        Announce(Change(guest, LobbyPlayerStatus.LOBBY_PLAYER_STATUS_KICKED), but: Find(HostId));
        Remove(guest);
    }

    public void MakeHost(int userId)
    {
        _formerHostId = HostId;
        HostId = userId;
        TellSettings();
    }

    /// <summary>Who has just handed the lounge over tells of it, once.</summary>
    public bool TakeHandover(Guest guest)
    {
        if (_formerHostId != guest.UserId) return false;
        _formerHostId = 0;
        return true;
    }

    public void ChangePassword(string password)
    {
        Password = password;
        Invitations.Clear();
        TellSettings();
    }

    public void ChangeMusic(int bgmId)
    {
        BgmId = bgmId;
        TellSettings();
    }

    /// <summary>In the place of the writer's last one to the same people.</summary>
    public void Invite(LoungeInvitation invitation)
    {
        Invitations.RemoveAll(before => before.WriterId == invitation.WriterId && before.GuildId == invitation.GuildId);
        Invitations.Add(invitation);
    }

    /// <param name="isDeaf">whether a guest does not want to hear this speaker</param>
    public void Say(ChatMessage line, Func<int, bool> isDeaf)
    {
        _talk.Add(line);
        if (_talk.Count > LongestTalk) _talk.RemoveAt(0);
        var push = new PshSendChat();
        push.chatMessageList.Add(line);
        foreach (Guest guest in Present)
            if (!isDeaf(guest.UserId)) outbox.Tell(guest, push);
    }

    /// <summary>Lets go of those who have fallen silent, of places kept too long, and of gates at which nothing happens.</summary>
    public void Tick(int silence, int keptSeconds)
    {
        foreach (Guest guest in _guests.ToArray())
        {
            if (!guest.IsPresent && Now >= guest.KeptUntil) Leave(guest);
            else if (guest.IsPresent && Now - guest.LastHeard > silence)
                StepOut(guest, keptSeconds, LobbyPlayerStatusReason.LOBBY_PLAYER_STATUS_REASON_NONE);
        }
        ClearIdleGates(keptSeconds);
        LookForHost();
    }

    private void Remove(Guest guest)
    {
        _guests.Remove(guest);
        Invitations.RemoveAll(invitation => invitation.WriterId == guest.UserId);
        TellRelay();
    }

    private void ChooseHost() => MakeHost((Present.FirstOrDefault() ?? _guests.FirstOrDefault())?.UserId ?? 0);

    /// <summary>The place of a host who has vanished is kept, but others are not to be without one for so long.</summary>
    private void LookForHost()
    {
        bool isLed = HostId == 0 || Find(HostId) is { IsPresent: true } or { IsInBattle: true } || !Present.Any();
        if (isLed) _unledSince = null;
        else if (Now - (_unledSince ??= Now) >= SecondsToLead) ChooseHost();
    }

    private static LobbyPlayerStatusInfo StateOf(int userId, LobbyPlayerStatus status) => new() { userId = userId, status = status };

    private LobbyPlayerStatusInfo Change(Guest guest, LobbyPlayerStatus status, LobbyPlayerStatusReason reason = default)
    {
        guest.Player.statusInfo = StateOf(guest.UserId, status);
        guest.State.statusReason = reason;
        return guest.State;
    }

    private int FreeIndex()
    {
        int index = 1;
        while (_guests.Exists(guest => guest.Player.playerIndex == index)) index++;
        return index;
    }

    private void TellRelay() => relay?.Seat(id, [.. Present.Select(static guest => guest.UserId)]);

    /// <summary>The others go on hearing a guest from the last datagram on that has come.</summary>
    private void NoteCounters()
    {
        if (relay is null) return;
        foreach (Guest guest in Present)
            (guest.Player.packetId, guest.Player.guaranteePacketId) = relay.CountersOf(id, guest.UserId);
    }

    private void TellSettings() =>
        Tell(new PshUpdateRoomStatus { stageInfo = StageInfo, hostUserId = HostId, roomName = plan.Name, password = Password });

    private void Announce(LobbyPlayerStatusInfo state, Guest? but = null) => Announce([state], but);

    /// <param name="but">the one whose request has caused it: the answer tells him</param>
    private void Announce(IEnumerable<LobbyPlayerStatusInfo> states, Guest? but = null)
    {
        var push = new PshUpdatePlayerStatus();
        push.playerStatusInfoList.AddRange(states.Select(VdxSerializer.Copy));
        if (push.playerStatusInfoList.Count > 0) Tell(push, but);
    }

    private void Tell(IMessage<LbyRpc> push, Guest? but = null)
    {
        foreach (Guest guest in _guests)
            if (guest != but) outbox.Tell(guest, push);
    }
}
