namespace Vandrix;

/// <summary>What a card adds to its deck at its level, as the screens show it.</summary>
public sealed class KyCardParamGrowth
{
    public KyCardParamGrowth(KyMasterDataCardRecord? card, int level)
    {
        if (card is null) return;
        float ratio = KyCardUtility.GetLevelGrowthRatioStatus(card, level);
        Life = KyGameUtility.CalcGrowthParamFloat(card.life_min, card.life_max, ratio);
        Deffence = KyGameUtility.CalcGrowthParamFloat(card.def_min, card.def_max, ratio);
        Attack = KyGameUtility.CalcGrowthParamFloat(card.at_min, card.at_max, ratio);
        SkillTime = KyGameUtility.CalcGrowthParamFloat(card.timer_skill_min, card.timer_skill_max, ratio);
    }

    public float Life { get; }
    public float Deffence { get; }
    public float Attack { get; }

    /// <summary>Seconds until it can be used again.</summary>
    public float SkillTime { get; }
}
