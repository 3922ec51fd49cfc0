namespace Vandrix;

/// <summary>Dashes the farther, the longer it is held.</summary>
public sealed class KyHeroActionChargeLengthChange : UnbuiltHeroAction
{
    public KyHeroActionChargeLengthChange(KySkillParamGrowth growth) => throw new NotSupportedException();
}
