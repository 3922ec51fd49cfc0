/*
 * Turns experience into a hero's level and adds up what a battle yields. Levels follow an
 * exponential curve of total experience, and gains are a sum of fixed amounts plus shares of that
 * sum.
 */
namespace Vandrix;

/// <summary>The experience that a battle gives a hero.</summary>
public static class KyBattleResultExp
{
    private const double GrowthPerLevel = 1.7, FirstStep = 10;

    public static long GetCurrentLevelNeedExpHero(int heroId, int level) =>
        level > 1 ? (long)Math.Min(Math.Pow(GrowthPerLevel, level) * FirstStep, long.MaxValue) : 0;

    /// <summary>
    /// Level 2 needs 28 (1.7² × 10, cut down) and level 3 needs 49, so 30 passes the first
    /// threshold but not the second.
    /// </summary>
    public static int GetLevelHero(int heroId, long exp)
    {
        int level = KyGameDefine.MIN_LEVEL;
        while (level < KyGameDefine.MAX_LEVEL && exp >= GetCurrentLevelNeedExpHero(heroId, level + 1)) level++;
        return level;
    }

    /// <summary>The whole gain. Each entry is given its part of it.</summary>
    public static long CalcGetExp(List<KyBattleResultExpDetail> details)
    {
        // Fixed amounts are summed first, so scales do not compound and list order is irrelevant:
        // 100 and 50 with a scale of 0.2 give 150 + 30 = 180.
        float added = details.Where(static detail => detail.Type == EBattleExpType.Add).Sum(static detail => detail.BaseValue);
        foreach (KyBattleResultExpDetail detail in details)
        {
            detail.CalcedValue = detail.Type switch
            {
                EBattleExpType.Add => detail.BaseValue,
                EBattleExpType.Scale => added * detail.BaseValue,
                _ => 0,
            };
        }
        return (long)details.Sum(static detail => detail.CalcedValue);
    }
}

/// <summary>One source of experience.</summary>
public sealed class KyBattleResultExpDetail
{
    public int Id;
    public EBattleExpType Type;
    public float BaseValue, CalcedValue;
}
