namespace Vandrix;

/// <summary>Holds a row of figures ahead of the hero.</summary>
public sealed class KyHeroActionTrumpSoldier : UnbuiltHeroAction
{
    public KyHeroActionTrumpSoldier(KySkillParamGrowth growth, KyBattleHeroControl parentHeroControl) =>
        throw new NotSupportedException();
}
