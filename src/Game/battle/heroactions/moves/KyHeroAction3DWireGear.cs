namespace Vandrix;

/// <summary>Glides and drops on an enemy.</summary>
public sealed class KyHeroAction3DWireGear : UnbuiltHeroAction
{
    public KyHeroAction3DWireGear(KySkillParamGrowth growth) => throw new NotSupportedException();
}
