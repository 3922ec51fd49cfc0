namespace Vandrix;

/// <summary>Shoots a stream while it is held.</summary>
public sealed class KyHeroActionContinueGatlingGun : UnbuiltHeroAction
{
    public KyHeroActionContinueGatlingGun(
        float damageInterval, float damageReductionMinDistance, float damageReductionMaxDistance, float damageReductionValue) =>
        throw new NotSupportedException();
}
