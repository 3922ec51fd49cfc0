namespace Vandrix;

/// <summary>Rushes at the first enemy ahead.</summary>
public sealed class KyHeroActionAreaBlitzTransport : UnbuiltHeroAction
{
    public KyHeroActionAreaBlitzTransport(KySkillParamGrowth growth) => throw new NotSupportedException();
}
