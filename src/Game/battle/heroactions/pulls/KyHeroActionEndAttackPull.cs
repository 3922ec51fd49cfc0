namespace Vandrix;

/// <summary>Strikes the nearest enemy and reels it in.</summary>
public sealed class KyHeroActionEndAttackPull : UnbuiltHeroAction
{
    public KyHeroActionEndAttackPull(float chargeTime, float attackDelayTime, float pullDelayTime, KySkillParamGrowth growth) =>
        throw new NotSupportedException();
}
