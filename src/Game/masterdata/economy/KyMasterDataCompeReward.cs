/*
 * Holds the prizes for player-made competitions, hands them out by kind and adds up what a
 * selection costs. Static calls on the table pass to its list, which finds single rows through an
 * index by id and builds one filtered, sorted list per kind at the first request. A choice is a
 * prize id with a zero-based reward index, and the record turns that index into a reward and a
 * cost. The lists per kind are kept and shared, so the rows must be complete before the first
 * request.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>The prizes that players can choose for a competition of their own.</summary>
public sealed class KyMasterDataCompeReward : MasterTable<KyMasterDataCompeReward, KyMasterDataCompeRewardList>
{
    public static KyMasterDataCompeRewardRecord? GetRecordById(int aCompeRewardId) => Rows.GetRecordById(aCompeRewardId);
    /// <summary>
    /// Adds the cost of each choice separately, so a prize chosen twice counts twice. An unknown id
    /// adds 0, and so does an index without a cost: with cost01 at 300, choices 0 and 7 of that
    /// prize come to 300. Hidden prizes still count, because the lookup by id does not filter. A
    /// sum beyond the int range throws an OverflowException.
    /// </summary>
    public static int CostOf(IEnumerable<common.CompetitionReward> prizes) => Rows.CostOf(prizes);

    // The prizes of a kind, in the order of the screen.

    public static List<KyMasterDataCompeRewardRecord> GetBasicRecordList() => Rows.GetRecordList(MASTER_COMPE_ID.TYPE_BASIC);
    public static List<KyMasterDataCompeRewardRecord> GetTopRecordList() => Rows.GetRecordList(MASTER_COMPE_ID.TYPE_TOP);
    public static List<KyMasterDataCompeRewardRecord> GetRoleTopRecordList() => Rows.GetRecordList(MASTER_COMPE_ID.TYPE_ROLE_TOP);
    public static List<KyMasterDataCompeRewardRecord> GetPersonalRecordList() => Rows.GetRecordList(MASTER_COMPE_ID.TYPE_PERSONAL);
    public static List<KyMasterDataCompeRewardRecord> GetSpecialRecordList() => Rows.GetRecordList(MASTER_COMPE_ID.TYPE_SPECIAL);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_CompeReward";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataCompeRewardList : MasterList<KyMasterDataCompeRewardRecord>
{
    private readonly RowIndex<int, KyMasterDataCompeRewardRecord> m_byId = new(static row => row.id);
    /// <summary>
    /// Filled by GetRecordList, one entry for each kind asked for; a kind without prizes gets an
    /// empty list.
    /// </summary>
    private readonly Dictionary<MASTER_COMPE_ID, List<KyMasterDataCompeRewardRecord>> m_byType = [];

    public KyMasterDataCompeRewardRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);

    /// <summary>In paid gems, for a competition of a player's own.</summary>
    public int CostOf(IEnumerable<common.CompetitionReward> prizes) =>
        prizes.Sum(prize => GetRecordById(prize.id)?.GetCostByIndex(prize.rewardIndex) ?? 0);

    /// <summary>
    /// Gives every caller the same list object for a kind, so sorting or changing the result would
    /// alter what later callers see. Copy it first.
    /// </summary>
    public List<KyMasterDataCompeRewardRecord> GetRecordList(MASTER_COMPE_ID type)
    {
        if (m_byType.TryGetValue(type, out List<KyMasterDataCompeRewardRecord>? prizes)) return prizes;
        // Hidden rows drop out before sorting. OrderBy is stable, so prizes with the same order
        // keep their sequence from recordList.
        return m_byType[type] = [.. recordList.Where(row => row.type == (int)type && row.IsAvailable()).OrderBy(static row => row.order)];
    }
}

public sealed class KyMasterDataCompeRewardRecord : MasterRecord
{
    /// <summary>The most rewards that an organiser can choose from.</summary>
    public const int MostRewards = 10;

    [Id] public int id;

    /// <summary>The place among the prizes of its kind.</summary>
    public int order;

    [Names(typeof(MASTER_COMPE_ID), "TYPE_")] public int type;
    [Names(typeof(MASTER_COMPE_ID), "CONDITION_")] public int condition;
    [TextOf(TEXT_GROUP_INDEX.MAIN)] public int name;

    /// <summary>What they mean depends on the condition.</summary>
    public int param01, param02;

    /// <summary>Read by nobody.</summary>
    public int param03;

    /// <summary>Every competition has it.</summary>
    [Flag] public int fix_selection;

    /// <summary>No longer on offer.</summary>
    [Flag] public int hide;

    // What the organiser chooses from.
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward01;
    /// <summary>
    /// Belongs to reward01. The numbers in these names start at 1 but the index starts at 0, so
    /// index 0 means this pair.
    /// </summary>
    public int cost01;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward02;
    public int cost02;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward03;
    public int cost03;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward04;
    public int cost04;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward05;
    public int cost05;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward06;
    public int cost06;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward07;
    public int cost07;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward08;
    public int cost08;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward09;
    public int cost09;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward10;
    public int cost10;

    /// <summary>
    /// Zero and negative values of hide count as available; 1 or more takes the prize out of the
    /// lists by kind, though not out of the lookup by id.
    /// </summary>
    public bool IsAvailable() => hide < 1;
    public bool IsBasicPrize() => type == (int)MASTER_COMPE_ID.TYPE_BASIC;
    public bool IsTopPrize() => type == (int)MASTER_COMPE_ID.TYPE_TOP;
    public bool IsPersonalPrize() => type == (int)MASTER_COMPE_ID.TYPE_PERSONAL;
    public bool IsSpecialPrize() => type == (int)MASTER_COMPE_ID.TYPE_SPECIAL;
    public bool IsRoleTopPrize() => type == (int)MASTER_COMPE_ID.TYPE_ROLE_TOP;
    public bool IsConditionJoin() => condition == (int)MASTER_COMPE_ID.CONDITION_JOIN;
    public bool IsFixSelection() => fix_selection > 0;
    public string Name() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.MAIN, name);

    /// <summary>
    /// Index 3 gives reward04, for example. An index outside 0 to 9 gives 0 instead of throwing, so
    /// callers must treat 0 as no reward. The cases have to keep step with MostRewards.
    /// </summary>
    public int GetRewardIdByIndex(int aIndex) => aIndex switch
    {
        0 => reward01,
        1 => reward02,
        2 => reward03,
        3 => reward04,
        4 => reward05,
        5 => reward06,
        6 => reward07,
        7 => reward08,
        8 => reward09,
        9 => reward10,
        _ => 0,
    };

    /// <summary>Only the first five choices cost something.</summary>
    public int GetCostByIndex(int aIndex) => aIndex switch { 0 => cost01, 1 => cost02, 2 => cost03, 3 => cost04, 4 => cost05, _ => 0 };
}
