using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The arenas of enjoy matches, each with rules of its own, and when they are open.</summary>
public sealed class KyMasterDataArenaEnjoyMatch : MasterTable<KyMasterDataArenaEnjoyMatch, KyMasterDataArenaEnjoyMatchList>
{
    /// <summary>The first arena that is open now for two, or else three, players a team.</summary>
    public KyMasterDataArenaEnjoyMatchRecord? CurrentArena(bool twoOn2)
    {
        DateTime now = ServerDateTime.Now();
        foreach (KyMasterDataArenaEnjoyMatchRecord row in Rows.recordList)
            if (IsFor2on2(row) == twoOn2 && row.IsOpen(now)) return row;
        return null;
    }

    public KyMasterDataArenaEnjoyMatchRecord? GetById(int id) => Rows.Find(id);

    public int GetTeamMembers(int id) => GetById(id) is { } arena && KyMasterDataArenaCustomRule.IsValid
        ? KyMasterDataArenaCustomRule.Instance.GetTeamMembers(arena.rule_list) : KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM;

    public bool Is2on2(int id) => GetById(id) is { } arena && IsFor2on2(arena);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Arena_Enjoy_Match";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);

    private static bool IsFor2on2(KyMasterDataArenaEnjoyMatchRecord arena) =>
        KyMasterDataArenaCustomRule.IsValid && KyMasterDataArenaCustomRule.Instance.Is2on2(arena.rule_list);
}

public sealed class KyMasterDataArenaEnjoyMatchList : MasterList<KyMasterDataArenaEnjoyMatchRecord>
{
    private readonly RowIndex<int, KyMasterDataArenaEnjoyMatchRecord> m_byId = new(static row => row.id);

    public KyMasterDataArenaEnjoyMatchRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataArenaEnjoyMatchRecord : MasterRecord
{
    /// <summary>Never 0, which means no arena.</summary>
    [Id, Names(typeof(MASTER_ARENA_ID), "ENJOY_")] public int id;

    /// <summary>The first and the last moment.</summary>
    [Date] public long start, end;

    /// <summary>In days, counted from the start on: how often the arena opens. 0: it is always open.</summary>
    public int every;

    /// <summary>In hours: how long it stays open each time.</summary>
    public int period;

    [TextOf(TEXT_GROUP_INDEX.ARENA)] public int title, info, banner_url;
    [RowOf(typeof(KyMasterDataArenaStageRecord))] public int stage_list;
    [RowOf(typeof(KyMasterDataArenaCustomRuleRecord))] public int rule_list;

    public string Title() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.ARENA, title);
    public string Info() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.ARENA, info);
    public string BannerUrl() => "BattleMenu/" + KyMasterDataText.GetText(TEXT_GROUP_INDEX.ARENA, banner_url);

    /// <summary>All ends belong to the time that the arena is open.</summary>
    public bool IsOpen(DateTime now)
    {
        if (now.Ticks < start || now.Ticks > end) return false;
        return every == 0 || (now.Ticks - start) % (every * TimeSpan.TicksPerDay) <= period * TimeSpan.TicksPerHour;
    }
}
