/*
 * Finds what a line of a hero's board pays out. The hero and line number go as one pair to the
 * list's index, and the row found names its reward only by id.
 */
namespace Vandrix;

/// <summary>What a full row or column of a hero's board earns.</summary>
public sealed class KyMasterDataSingleBoardReward : MasterTable<KyMasterDataSingleBoardReward, KyMasterDataSingleBoardRewardList>
{
    /// <param name="lineNo">0 to 3 for the rows, 4 to 7 for the columns</param>
    public KyMasterDataSingleBoardRewardRecord? GetRecordByKey(int heroId, int lineNo) => Rows.Find(heroId, lineNo);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Single_Board_Reward";
}

public sealed class KyMasterDataSingleBoardRewardList : MasterList<KyMasterDataSingleBoardRewardRecord>
{
    /// <summary>
    /// Both key parts are plain ints, so Find must build its pair in this order: hero, then line. A
    /// swap would still compile.
    /// </summary>
    private readonly RowIndex<(int, int), KyMasterDataSingleBoardRewardRecord> m_byKey = new(static row => (row.hero_id, row.line_no));

    public KyMasterDataSingleBoardRewardRecord? Find(int hero, int line) => m_byKey.Find(recordList, (hero, line));
}

public sealed class KyMasterDataSingleBoardRewardRecord : MasterRecord
{
    [Id, RowOf(typeof(KyMasterDataHeroRecord))] public int hero_id;
    /// <summary>
    /// Columns count on from the rows: 5 is NORMAL_COLUMN_2.
    /// </summary>
    [Id, Names(typeof(MASTER_SINGLE_ID), "NORMAL_")] public int line_no;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward_id;
}
