namespace Vandrix;

/// <summary>The player levels: from which experience on each of them lasts, and what it grants.</summary>
public sealed class KyMasterDataAccount : MasterTable<KyMasterDataAccount, KyMasterDataAccountList>
{
    /// <summary>A player's level, and how far it has come.</summary>
    public sealed class LevelData(int level, int acquiredExp, int requireExp)
    {
        public int level = level;

        /// <summary>Since the level began.</summary>
        public int acquiredExp = acquiredExp;

        /// <summary>From the beginning of the level to that of the next.</summary>
        public int requireExp = requireExp;
    }

    /// <summary>The highest level, once the table is loaded.</summary>
    public static int LEVEL_MAX = 99;

    public List<KyMasterDataAccountRecord> GetRecordList() => Rows.recordList;
    public KyMasterDataAccountRecord? GetRecordById(int aLevel) => Rows.Find(aLevel);

    /// <summary>The level that somebody with so much experience has.</summary>
    public KyMasterDataAccountRecord? GetRecordByExp(int aExp) => Rows.IndexOf(aExp) is >= 0 and var at ? Rows.recordList[at] : null;

    /// <summary>The highest level is always full.</summary>
    public LevelData GetLevelData(int exp)
    {
        List<KyMasterDataAccountRecord> rows = Rows.recordList;
        int at = Rows.IndexOf(exp);
        if (at < 0) return new LevelData(1, 0, 1);
        if (at < rows.Count - 1) return new LevelData(rows[at].level, exp - rows[at].exp, rows[at + 1].exp - rows[at].exp);
        int whole = Math.Max(1, rows[at].exp - (GetRecordById(rows[at].level - 1)?.exp ?? 0));
        return new LevelData(rows[at].level, whole, whole);
    }

    public int ChallengePanel(int exp) => GetRecordByExp(exp)?.panel ?? 0;
    public int TimeRewardSlot(structure.User user) =>
        (int)(KyMasterDataAll.GetById(vdx_Param_All_ID.ACCOUNT_INIT_PARAM01)?.param1 ?? 0) + (GetRecordByExp(user.exp)?.tm_slot ?? 0);
    public int DeckSlot(structure.User user) =>
        (int)(KyMasterDataAll.GetById(vdx_Param_All_ID.ACCOUNT_INIT_PARAM00)?.param6 ?? 0) + (GetRecordByExp(user.exp)?.deck_slot ?? 0);
    public int MaxFollowNum(structure.User user) => (GetRecordByExp(user.exp)?.tm_slot ?? 0) + 10;

    /// <summary>In per cent, without the sign.</summary>
    public string CardExpBonusText(structure.User user) => $"{((GetRecordByExp(user.exp)?.exp_ratio ?? 1) - 1) * 100:f0}";

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Account";

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        if (aIsSuccess) LEVEL_MAX = Rows.recordList.Select(static row => row.level).DefaultIfEmpty().Max();
    }
}

public sealed class KyMasterDataAccountList : MasterList<KyMasterDataAccountRecord>
{
    private readonly RowIndex<int, KyMasterDataAccountRecord> m_byLevel = new(static row => row.level);

    public KyMasterDataAccountRecord? Find(int level) => m_byLevel.Find(recordList, level);

    /// <summary>The last row that begins at so much experience or below; -1 when there are no rows.</summary>
    public int IndexOf(int exp)
    {
        int at = recordList.Count > 0 ? 0 : -1;
        while (at + 1 < recordList.Count && recordList[at + 1].exp <= exp) at++;
        return at;
    }
}

public sealed class KyMasterDataAccountRecord : MasterRecord
{
    [Id, Ascending] public int level;

    /// <summary>All experience that it takes to reach the level.</summary>
    [Ascending] public int exp;

    /// <summary>Challenge panels.</summary>
    public int panel;

    /// <summary>Further places for time rewards and for decks.</summary>
    public int tm_slot, deck_slot;

    /// <summary>Read by nobody.</summary>
    public int follow;

    /// <summary>Factor on the experience that cards gain.</summary>
    public float exp_ratio = 1;

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward_id_normal, reward_id_extra;
}
