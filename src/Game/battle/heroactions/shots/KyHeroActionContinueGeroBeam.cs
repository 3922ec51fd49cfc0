namespace Vandrix;

/// <summary>Holds a beam that drains the gauge.</summary>
public sealed class KyHeroActionContinueGeroBeam : UnbuiltHeroAction
{
    public KyHeroActionContinueGeroBeam(KySkillParamGrowth growth) => throw new NotSupportedException();
}
