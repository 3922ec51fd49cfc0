namespace Vandrix;

/// <summary>The experience that each level of a card takes.</summary>
public sealed class KyMasterDataCardExp : MasterTable<KyMasterDataCardExp, KyMasterDataCardExpList>
{
    /// <summary>How far a card has grown, by experience and by copies.</summary>
    public sealed class LevelData
    {
        /// <summary>The limit-break step that the copies are enough for.</summary>
        public int limitBreak;

        /// <summary>The copies that the next step takes; 0 on the last one.</summary>
        public int requireCount;
        public int acquiredCount;

        /// <summary>0 for a card that the player does not have.</summary>
        public int level;

        /// <summary>
        /// From the beginning of the level to that of the next, and how much of it is there; both 0 where the card cannot grow.
        /// </summary>
        public int requireExp, acquiredExp;

        /// <summary>How far the card may grow on its step, and how far cards grow at all.</summary>
        public int limitLevel, maxLevel, maxLimitBreak;
    }

    public List<KyMasterDataCardExpRecord> GetRecordList() => Rows.recordList;

    /// <summary>Nothing is filled in for a card that this client does not know.</summary>
    public LevelData GetLevelInfoByExp(int cardId, int count, int exp, int currentLimitBreak)
    {
        var res = new LevelData();
        if (Card(cardId) is { } card) GetLevelInfoByExp(ref res, card, count, exp, currentLimitBreak);
        return res;
    }

    public void GetLevelInfoByExp(ref LevelData res, KyMasterDataCardRecord card, int count, int exp, int currentLimitBreak)
    {
        KyMasterDataAll all = KyMasterDataAll.Instance;
        int rarity = card.star_max;
        res.limitBreak = all.GetLimitBreak(rarity, count);
        res.acquiredCount = count;
        res.maxLimitBreak = all.GetLimitBreakMax();
        res.requireCount = currentLimitBreak >= res.maxLimitBreak ? 0 : all.GetLimitBreakNum(rarity, currentLimitBreak + 1);
        res.limitLevel = all.GetCardLevelLimit(currentLimitBreak);
        res.maxLevel = all.GetCardLevelMax();
        if (count == 0) return;

        List<KyMasterDataCardExpRecord> rows = Rows.recordList;
        for (int i = 1; i < rows.Count; i++)
        {
            int begin = rows[i - 1].Exp(rarity), end = rows[i].Exp(rarity);
            if (begin <= exp && exp < end)
            {
                (res.level, res.requireExp, res.acquiredExp) = (rows[i - 1].level, end - begin, exp - begin);
                return;
            }
            if (rows[i].level != res.limitLevel) continue;
            (res.level, res.requireExp, res.acquiredExp) = (res.limitLevel, 0, 0);
            return;
        }
    }

    /// <summary>Whatever the card's limit is.</summary>
    public int GetLevelByExp(int cardId, int exp)
    {
        List<KyMasterDataCardExpRecord> rows = Rows.recordList;
        if (rows.Count == 0 || Card(cardId) is not { } card) return 1;
        for (int i = 1; i < rows.Count; i++)
            if (rows[i - 1].Exp(card.star_max) <= exp && exp < rows[i].Exp(card.star_max)) return rows[i - 1].level;
        return rows[^1].level;
    }

    /// <summary>From nothing to the level.</summary>
    public int GetExpByLevel(int cardId, int level) =>
        IndexOf(level) is >= 0 and var at && Card(cardId) is { } card ? Rows.recordList[at].Exp(card.star_max) : 0;

    /// <summary>From the level before to this one.</summary>
    public int GetRequiredExpByLevel(int cardId, int level) =>
        IndexOf(level) is > 0 and var at && Card(cardId) is { } card
            ? Rows.recordList[at].Exp(card.star_max) - Rows.recordList[at - 1].Exp(card.star_max)
            : 0;

    public int GetLimitBreakLevel(int cardId, int level) =>
        Card(cardId) is { } card ? KyMasterDataAll.Instance.GetLimitBreakLevel(card.star_max, level) : 0;
    public int GetCardCountByLevel(int cardId, int level) =>
        Card(cardId) is { } card ? KyMasterDataAll.Instance.GetCardCountByLevel(card.star_max, level) : 1;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Card_Exp";

    /// <summary>The first level takes nothing, so it is not looked for.</summary>
    private static int IndexOf(int level) => level < 2 ? -1 : Rows.recordList.FindIndex(row => row.level == level);

    private static KyMasterDataCardRecord? Card(int id) => KyMasterDataCard.IsValid ? KyMasterDataCard.Instance.GetRecordById(id) : null;
}

public sealed class KyMasterDataCardExpList : MasterList<KyMasterDataCardExpRecord>;

public sealed class KyMasterDataCardExpRecord : MasterRecord
{
    [Id, Ascending] public int level;

    /// <summary>Read by nobody.</summary>
    public int star;

    /// <summary>All experience that it takes to reach the level, for each rarity.</summary>
    [Ascending] public int exp, exp02, exp03, exp04;

    /// <summary>The same for rarities that no card has.</summary>
    public int exp05, exp06, exp07, exp08, exp09;

    public int Exp(int rarity) => rarity switch
    {
        1 => exp,
        2 => exp02,
        3 => exp03,
        4 => exp04,
        5 => exp05,
        6 => exp06,
        7 => exp07,
        8 => exp08,
        9 => exp09,
        _ => int.MaxValue,
    };
}
