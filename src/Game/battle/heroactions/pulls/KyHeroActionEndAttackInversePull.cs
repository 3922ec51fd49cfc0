namespace Vandrix;

/// <summary>Strikes the nearest enemy and hauls the hero there.</summary>
public sealed class KyHeroActionEndAttackInversePull : UnbuiltHeroAction
{
    public KyHeroActionEndAttackInversePull(float chargeTime, float attackDelayTime, float pullDelayTime, KySkillParamGrowth growth) =>
        throw new NotSupportedException();
}
