namespace Vandrix;

/// <summary>Slides ahead and strikes.</summary>
public sealed class KyHeroActionEndMoveAttack : UnbuiltHeroAction
{
    public KyHeroActionEndMoveAttack(
        KySkillParamGrowth growth, KySkillParamGrowth.Parameter actionParameter, KySkillParamGrowth.Parameter attackParamerer) =>
        throw new NotSupportedException();
}
