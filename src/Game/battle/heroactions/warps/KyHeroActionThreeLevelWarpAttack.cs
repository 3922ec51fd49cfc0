namespace Vandrix;

/// <summary>Strikes at one of three distances and appears there.</summary>
public sealed class KyHeroActionThreeLevelWarpAttack : UnbuiltHeroAction
{
    public KyHeroActionThreeLevelWarpAttack(KySkillParamGrowth growth) => throw new NotSupportedException();
    public void SetForceCancelWarp() => throw new NotSupportedException();
}
