namespace Vandrix;

/// <summary>Sends out a strip that carries enemies off.</summary>
public sealed class KyHeroActionEndThrowTransport : UnbuiltHeroAction
{
    public KyHeroActionEndThrowTransport(KySkillParamGrowth growth) => throw new NotSupportedException();
}
