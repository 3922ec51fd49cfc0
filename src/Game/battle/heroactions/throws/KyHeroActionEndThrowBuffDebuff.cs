namespace Vandrix;

/// <summary>Throws an area that strengthens or weakens.</summary>
public sealed class KyHeroActionEndThrowBuffDebuff : UnbuiltHeroAction
{
    public KyHeroActionEndThrowBuffDebuff(KySkillParamGrowth growth) => throw new NotSupportedException();
}
