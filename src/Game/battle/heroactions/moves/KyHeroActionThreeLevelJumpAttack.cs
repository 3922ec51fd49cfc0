namespace Vandrix;

/// <summary>Bounds ahead once, twice or three times.</summary>
public sealed class KyHeroActionThreeLevelJumpAttack : UnbuiltHeroAction
{
    public KyHeroActionThreeLevelJumpAttack(KySkillParamGrowth growth) => throw new NotSupportedException();
}
