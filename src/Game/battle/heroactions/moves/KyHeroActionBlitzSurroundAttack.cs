namespace Vandrix;

/// <summary>Strikes all around with a charged blow.</summary>
public sealed class KyHeroActionBlitzSurroundAttack : UnbuiltHeroAction
{
    public KyHeroActionBlitzSurroundAttack(KySkillParamGrowth growth) => throw new NotSupportedException();
}
