namespace Vandrix;

/// <summary>Shoots a ball that grows with the charge.</summary>
public sealed class KyHeroActionTwoLevelShot : UnbuiltHeroAction
{
    public KyHeroActionTwoLevelShot(KySkillParamGrowth growth) => throw new NotSupportedException();
}
