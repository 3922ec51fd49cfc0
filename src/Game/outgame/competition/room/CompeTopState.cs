using common;
using Main.CacheData;
using message;

namespace Main.Competition;

/// <summary>
/// What is known of the competition whose room is open. The room's parts share it: answers replace it, and pushes keep it current.
/// </summary>
public sealed class CompeTopState
{
    public CompeWatchInfo WatchInfo = new();
    public ECompeTopResultEffect ResultEffec;

    private ResGetCompetitionInfo? _resCompeInfo;
    private CompetitionTeam m_myTeam;
    private CompeGuildInfoSet? m_compeGuildInfoSet;

    public CompetitionRoom? RoomInfo => _resCompeInfo?.room;
    public List<CompeBattleLog>? BattleLog => _resCompeInfo?.battleLogList;
    public List<CompeMission>? Mission => _resCompeInfo?.missionList;
    public int MyScore => _resCompeInfo?.playerScore?.score ?? 0;

    /// <summary>None while the player is no member.</summary>
    public CompetitionTeam MyTeam => m_myTeam;
    public CompeGuildInfo? BlueTeamGuild => m_compeGuildInfoSet?.BlueTeamGuild;
    public CompeGuildInfo? RedTeamGuild => m_compeGuildInfoSet?.RedTeamGuild;

    /// <summary>Setting it copies the members into the room's own list.</summary>
    public List<CompeMemberProfile>? Member
    {
        get => _resCompeInfo?.memberList;
        set
        {
            if (_resCompeInfo is null) return;
            Replace(_resCompeInfo.memberList, value);
            FindMyTeam();
        }
    }

    public List<ChatMessage>? Chat
    {
        get => _resCompeInfo?.recentChatList;
        set
        {
            if (_resCompeInfo is not null) Replace(_resCompeInfo.recentChatList, value);
        }
    }

    /// <param name="userStatus">as the screen knows it that the player came from; it goes before the server's</param>
    public void Init(ResGetCompetitionInfo resCompeInfo, CompeUserStatus userStatus)
    {
        _resCompeInfo = resCompeInfo;
        if (resCompeInfo.room is { } room)
        {
            room.regulationList = resCompeInfo.regulationList;
            room.userStatus = userStatus;
        }
        FindMyTeam();
        SetGuildInfo(resCompeInfo.blueTeamGuild, resCompeInfo.redTeamGuild);
    }

    /// <summary>The first two guilds that are told of a room stay its guilds.</summary>
    public void SetGuildInfo(CompeGuildInfo? blueTeamGuild, CompeGuildInfo? redTeamGuild)
    {
        m_compeGuildInfoSet = null;
        if (RoomInfo is not { } room) return;
        Dictionary<int, CompeGuildInfoSet> known = ObservableUserData.CompeGuildInfoSet;
        if (blueTeamGuild is not null && redTeamGuild is not null)
            known.TryAdd(room.roomId, new CompeGuildInfoSet(blueTeamGuild, redTeamGuild));
        m_compeGuildInfoSet = known.GetValueOrDefault(room.roomId);
    }

    public void AddMember(CompeMemberProfile? member)
    {
        if (member is null || Member is not { } members) return;
        members.RemoveAll(other => other.userId == member.userId);
        members.Add(member);
        FindMyTeam();
    }

    public void RemoveMember(int userId)
    {
        if (Member is not { } members) return;
        members.RemoveAll(member => member.userId == userId);
        FindMyTeam();
    }

    public bool IsGuildBattle() => IsValid() && BlueTeamGuild is not null && RedTeamGuild is not null;
    public bool IsValid() => _resCompeInfo is not null;

    public void Clear()
    {
        ResultEffec = ECompeTopResultEffect.Init;
        _resCompeInfo = null;
    }

    /// <summary>The new entries may be the list itself.</summary>
    private static void Replace<T>(List<T> list, List<T>? entries)
    {
        T[] copy = entries is null ? [] : [.. entries];
        list.Clear();
        list.AddRange(copy);
    }

    private void FindMyTeam() =>
        m_myTeam = Member?.Find(static member => ObservableUserData.User.IsMyself(member.userId))?.team ?? CompetitionTeam.TEAM_NONE;
}
