/*
 * Picks a story number by weight among the rows whose two conditions hold for the player's saved
 * flags. LotteryScenario filters the rows through IsLotteryTarget, sums the remaining weights and
 * walks the rows with one random number. GetScenarioNumberMinMax serves the asset cache, which
 * loads the stories from the lowest number to the highest.
 */
namespace Vandrix;

/// <summary>Draws the story that is played next, by what the player has seen.</summary>
public sealed class KyMasterDataLoveVandrixLotteryScenario
    : MasterTable<KyMasterDataLoveVandrixLotteryScenario, KyMasterDataLoveVandrixLotteryScenarioList>
{
    /// <summary>Played when no story fits.</summary>
    public int FAIL_SAFE_SCENARIO_NUMBER = 1;

    public int LotteryScenario(IList<string>? savedFlags)
    {
        List<KyMasterDataLoveVandrixLotteryScenarioRecord> candidates =
            Rows.recordList.FindAll(row => row.IsLotteryTarget(savedFlags ?? []));
        int total = candidates.Sum(static row => row.lottery_weight);
        // With weights 3 and 1 the total is 4: a draw of 0, 1 or 2 takes the first row, while 3
        // fails 3 < 3, is lowered to 0 and takes the second. A total of 0 skips the draw, and as 0
        // < 0 fails for rows of weight 0, the fallback is returned.
        int drawn = total > 0 ? Randoms.Range(0, total) : 0;
        foreach (KyMasterDataLoveVandrixLotteryScenarioRecord row in candidates)
        {
            if (drawn < row.lottery_weight) return row.scenario_number;
            drawn -= row.lottery_weight;
        }
        return FAIL_SAFE_SCENARIO_NUMBER;
    }

    /// <summary>Only for a table with rows.</summary>
    public void GetScenarioNumberMinMax(ref int min, ref int max)
    {
        min = Rows.recordList.Min(static row => row.scenario_number);
        max = Rows.recordList.Max(static row => row.scenario_number);
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_LoveVandrixLotteryScenario";
}

public sealed class KyMasterDataLoveVandrixLotteryScenarioList : MasterList<KyMasterDataLoveVandrixLotteryScenarioRecord>;

public sealed class KyMasterDataLoveVandrixLotteryScenarioRecord : MasterRecord
{
    private const string Conditions = "1 always, 2 unread, 3 read";

    public int scenario_number;

    /// <summary>Both conditions must hold. Their parameters are names of flags, parted by commas.</summary>
    [Names(Conditions)] public int lottery_type1;
    public string lottery_type1_param = "";
    [Names(Conditions)] public int lottery_type2;
    public string lottery_type2_param = "";
    public int lottery_weight;

    public bool IsLotteryTarget(IList<string> savedFlags) =>
        isLotteryTarget(lottery_type1, lottery_type1_param, savedFlags) && isLotteryTarget(lottery_type2, lottery_type2_param, savedFlags);

    /// <summary>
    /// Names are split at commas and not trimmed. For "a,b" with only a saved, unread fails because
    /// one name is known, and read fails because b is missing. An unlisted type is not met, which
    /// keeps its row out of the draw.
    /// </summary>
    public static bool isLotteryTarget(int lotteryType, string lotteryParam, IList<string> savedFlags) =>
        (MASTER_LOVEVANDRIX_ID)lotteryType switch
        {
            MASTER_LOVEVANDRIX_ID.LOTTERY_TYPE_NONE => true,
            MASTER_LOVEVANDRIX_ID.LOTTERY_TYPE_UNREAD => !Array.Exists(lotteryParam.Split(','), savedFlags.Contains),
            MASTER_LOVEVANDRIX_ID.LOTTERY_TYPE_ALREADY_READ => Array.TrueForAll(lotteryParam.Split(','), savedFlags.Contains),
            _ => false,
        };
}
