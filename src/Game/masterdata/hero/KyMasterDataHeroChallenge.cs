/*
 * Finds a challenge's reward row by reward id: the table hands the id to its loaded list, which
 * asks an index over its rows.
 */
namespace Vandrix;

/// <summary>What hero challenges reward. Screens load it, but nothing reads it yet.</summary>
public sealed class KyMasterDataHeroChallenge : MasterTable<KyMasterDataHeroChallenge, KyMasterDataHeroChallengeList>
{
    /// <param name="aRewardId">not the challenge's id</param>
    public KyMasterDataHeroChallengeRecord? GetRecordById(int aRewardId) => Rows.FindByReward(aRewardId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero_Challenge";
}

public sealed class KyMasterDataHeroChallengeList : MasterList<KyMasterDataHeroChallengeRecord>
{
    /// <summary>
    /// Filled at the first look-up and again only when the row count changes; a reward_id altered
    /// in place stays under its old key.
    /// </summary>
    private readonly RowIndex<int, KyMasterDataHeroChallengeRecord> m_byReward = new(static row => row.reward_id);

    /// <summary>
    /// Null when no row has this reward, as in the empty list that serves before loading.
    /// </summary>
    public KyMasterDataHeroChallengeRecord? FindByReward(int id) => m_byReward.Find(recordList, id);
}

public sealed class KyMasterDataHeroChallengeRecord : MasterRecord
{
    [Id] public int id;
    /// <summary>
    /// Two rows may share one; look-ups then reach only the earlier.
    /// </summary>
    public int reward_id;
    public string reward_text_long = "", reward_text_short = "";
    public int reward_type;
    public float reward_value;
}
