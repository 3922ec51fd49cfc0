/*
 * Pairs a hero's table row with the life, defence and attack worked out for one level. The three
 * ratios are read from the row itself, so level does not change them, and they are 0 until a row
 * is set.
 */
namespace Vandrix;

/// <summary>A hero's factors at a battle level.</summary>
public sealed class KyHeroParamGrowth
{
    public KyMasterDataHeroRecord? HeroParamLink { get; private set; }
    public int Level { get; private set; }
    public float Life { get; private set; }
    public float Defence { get; private set; }
    public float Attack { get; private set; }
    public float AttackSpeedRatio => HeroParamLink?.at_speed_min ?? 0;
    public float AttackRangeRatio => HeroParamLink?.at_area_length_min ?? 0;
    public float SpeedRatio => HeroParamLink?.mv_speed_min ?? 0;

    /// <summary>
    /// Replaces row, level and grown values together.
    /// </summary>
    public void SetParamAndCalcGrowth(KyMasterDataHeroRecord aHeroParamLink, int aLevel)
    {
        var grown = KyMasterDataUtility.GetHeroParam(aHeroParamLink, aLevel);
        HeroParamLink = aHeroParamLink;
        Level = aLevel;
        Life = grown.Life;
        Defence = grown.Defence;
        Attack = grown.Attack;
    }
}
