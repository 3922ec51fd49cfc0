namespace Vandrix;

/// <summary>Sets down a whirl that draws enemies in.</summary>
public sealed class KyHeroActionAreaPullAttack : UnbuiltHeroAction
{
    public KyHeroActionAreaPullAttack(KySkillParamGrowth growth) => throw new NotSupportedException();
}
