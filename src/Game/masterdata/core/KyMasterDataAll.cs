namespace Vandrix;

/// <summary>The game's tuning values and switches: named rows of up to six numbers.</summary>
public sealed class KyMasterDataAll : MasterTable<KyMasterDataAll, KyMasterDataAllList>
{
    public const int CARD_RARITY_MIN = 1, CARD_RARITY_MAX = 9, CARD_LIMIT_BREAK_MAX = 5, CARD_LEVEL_MIN = 1;
    public const int CARD_LEVEL_MAX = 99, NUM_PARAMS = 6;

    private readonly int[] card_level_limit = new int[CARD_LIMIT_BREAK_MAX + 2];

    /// <summary>For each rarity the cards that each limit-break step takes.</summary>
    private readonly List<int>[] rarity_lb = [.. Enumerable.Range(0, CARD_RARITY_MAX).Select(static _ => new List<int>())];
    private readonly Dictionary<int, int> awake_count = [];
    private int m_LimitBreakMax;

    /// <summary>The cards that each step takes, whatever their rarity.</summary>
    public IReadOnlyDictionary<int, int> AwakeCount => awake_count;

    /// <summary>None when there is no such row.</summary>
    public static KyMasterDataAllRecord? GetById(string aId) => Rows.Find(aId);

    /// <summary>One of the rows that the table always has once it is loaded: those marked as needed.</summary>
    public static KyMasterDataAllRecord GetRequired(string id) =>
        GetById(id) ?? throw new InvalidOperationException($"The parameters have no row {id}.");

    /// <summary>Minutes until a time reward opens.</summary>
    public static int GetTimeRewardCostTime(structure.TimeReward.Type type)
    {
        int index = (int)type is > 0 and < NUM_PARAMS and var known ? known : 0;
        return (int)GetRequired(vdx_Param_All_ID.REWARD_DATA_OPEN_MINUTES).GetParamByIndex(index);
    }

    /// <summary>What it costs to open a time reward so many seconds early.</summary>
    public static int GetTimeRewardCost(int seconds) => GetTimeRewardCost(seconds, GetRequired(vdx_Param_All_ID.REWARD_DATA_OPEN_MONEY));

    /// <param name="money">the row with the prices</param>
    public static int GetTimeRewardCost(int seconds, KyMasterDataAllRecord money)
    {
        float minutes = seconds / 60f, first = money.param2 * 60;
        return (int)MathF.Ceiling(minutes <= first ? minutes * money.param1 : money.param1 * first + (minutes - first) * money.param3);
    }

    /// <summary>How many others a player with so many followers may follow.</summary>
    public int GetMaxFollowNum(int followerNum) =>
        GetMaxFollowNum(followerNum, GetRequired(vdx_Param_All_ID.ACCOUNT_FOLLOW_LIMIT), GetRequired(vdx_Param_All_ID.ACCOUNT_FOLLOW_UPGRADE));

    /// <param name="limits">the row with the numbers</param>
    /// <param name="steps">that with the followers that each of them takes</param>
    public static int GetMaxFollowNum(int followerNum, KyMasterDataAllRecord limits, KyMasterDataAllRecord steps)
    {
        int step = NUM_PARAMS - 1;
        while (step > 0 && followerNum < steps.GetParamByIndex(step)) step--;
        return (int)limits.GetParamByIndex(step);
    }

    /// <summary>How many more; below 0 when there are too many.</summary>
    public int CheckMaxFollowNum(int followNum, int followerNum) => GetMaxFollowNum(followerNum) - followNum;

    /// <summary>The followers that raise the limit of a player who has reached it; otherwise 0.</summary>
    public int GetNextRequiredFollowerNum(int followNum, int followerNum)
    {
        KyMasterDataAllRecord limits = GetRequired(vdx_Param_All_ID.ACCOUNT_FOLLOW_LIMIT);
        KyMasterDataAllRecord steps = GetRequired(vdx_Param_All_ID.ACCOUNT_FOLLOW_UPGRADE);
        int top = NUM_PARAMS - 1;
        if (followerNum >= steps.GetParamByIndex(top) || followNum >= limits.GetParamByIndex(top)) return 0;
        for (int step = top - 1; step >= 0; step--)
            if (followNum >= limits.GetParamByIndex(step)) return (int)steps.GetParamByIndex(step + 1);
        return 0;
    }

    public int GetLimitBreakMax() => m_LimitBreakMax;
    public int GetCardLevelMax() => card_level_limit[m_LimitBreakMax];
    public int GetCardLevelLimit(int limitBreak) => card_level_limit[limitBreak];
    public List<int> GetLimitBreakNumList(int rarity) => rarity_lb[rarity - 1];
    public int GetLimitBreakNum(int rarity, int limitBreak) => limitBreak == 0 ? 0 : rarity_lb[rarity - 1][limitBreak - 1];

    /// <summary>The limit-break step that so many cards are enough for.</summary>
    public int GetLimitBreak(int rarity, int cardNum)
    {
        List<int> needed = rarity_lb[rarity - 1];
        int step = 0;
        while (step < m_LimitBreakMax && step < needed.Count && cardNum >= needed[step]) step++;
        return step;
    }

    /// <summary>The lowest step that allows a card's level; 0 when none does.</summary>
    public int GetLimitBreakLevel(int rarity, int level) =>
        Array.FindIndex(card_level_limit, limit => limit >= level) is >= 0 and var step
            ? Math.Min(step, Math.Min(m_LimitBreakMax, CARD_LIMIT_BREAK_MAX))
            : 0;

    /// <summary>The cards that it takes to allow a level, the card itself included.</summary>
    public int GetCardCountByLevel(int rarity, int level) =>
        GetLimitBreakLevel(rarity, level) is > 0 and var step ? GetLimitBreakNum(rarity, step) : 1;

    public int CardCountByAwake(int awake) => awake_count.GetValueOrDefault(awake);
    public float GetPushBannerUIOffset(int configValue) =>
        configValue == 1 ? GetById(vdx_Param_All_ID.PUSH_BANNER_UI_OFFSET)?.param2 ?? 0 : 0;

    /// <summary>Only the effects that the decks need are loaded.</summary>
    public bool CanLoadSkillEffectNewSystem() => (int)GetRequired(vdx_Param_All_ID.BATTLE_LOAD_SKILL_EFFECT).param1 == 1;
    public bool CanShowSkillEffectLog() =>
        CanLoadSkillEffectNewSystem() && (int)GetRequired(vdx_Param_All_ID.BATTLE_LOAD_SKILL_EFFECT).param2 == 1;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_All";

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        if (!aIsSuccess) return;
        KyMasterDataAllRecord initial = GetRequired(vdx_Param_All_ID.CARD_LIMIT_UNLOCK_LEVEL_INITIAL);
        card_level_limit[0] = (int)initial.param1;
        m_LimitBreakMax = (int)initial.param2;
        awake_count.Clear();
        awake_count[0] = 0;
        for (int i = 0; i < NUM_PARAMS; i++)
        {
            card_level_limit[i + 1] = (int)GetRequired(vdx_Param_All_ID.CARD_LIMIT_UNLOCK_LEVEL).GetParamByIndex(i);
            awake_count[i + 1] = (int)GetRequired(vdx_Param_All_ID.CARD_LIMIT_UNLOCK_NUM).GetParamByIndex(i);
        }
        for (int rarity = CARD_RARITY_MIN; rarity <= CARD_RARITY_MAX; rarity++)
        {
            KyMasterDataAllRecord needed = GetRequired($"CARD_LIMIT_UNLOCK_NUM_R{rarity:00}");
            rarity_lb[rarity - 1] = [.. Enumerable.Range(0, CARD_LIMIT_BREAK_MAX).Select(step => (int)needed.GetParamByIndex(step))];
        }
    }

}

public sealed class KyMasterDataAllList : MasterList<KyMasterDataAllRecord>
{
    private readonly RowIndex<string, KyMasterDataAllRecord> m_byName = new(static row => row.name);

    public KyMasterDataAllRecord? Find(string name) => m_byName.Find(recordList, name);
}

public sealed class KyMasterDataAllRecord : MasterRecord
{
    [Id, Names(typeof(vdx_Param_All_ID))] public string name = "";

    /// <summary>What they mean stands beside each row in the source.</summary>
    public float param1, param2, param3, param4, param5, param6;

    /// <summary>The row as a list of choices, which ends before the first number below 1.</summary>
    public IEnumerable<int> GetChoices() =>
        Enumerable.Range(0, KyMasterDataAll.NUM_PARAMS)
            .Select(index => (int)GetParamByIndex(index))
            .TakeWhile(static choice => choice >= 1);

    public float GetParamByIndex(int aIndex)
    {
        switch (aIndex)
        {
            case 0: return param1;
            case 1: return param2;
            case 2: return param3;
            case 3: return param4;
            case 4: return param5;
            case 5: return param6;
            default:
                Log.Warning("invalid index.");
                return 0;
        }
    }
}
