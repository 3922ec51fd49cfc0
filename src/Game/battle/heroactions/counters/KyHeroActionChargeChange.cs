namespace Vandrix;

/// <summary>Strikes in one of three ways, by its charge.</summary>
public sealed class KyHeroActionChargeChange : UnbuiltHeroAction
{
    public KyHeroActionChargeChange(KySkillParamGrowth growth) => throw new NotSupportedException();
}
