namespace Vandrix;

/// <summary>Turns a blow aside and rushes at the attacker.</summary>
public sealed class KyHeroActionReactCounter : UnbuiltHeroAction
{
    public KyHeroActionReactCounter(KySkillParamGrowth growth) => throw new NotSupportedException();
    public bool CanceledCamera => throw new NotSupportedException();
    public float CanceledCameraDuration => throw new NotSupportedException();
}
