namespace Vandrix;

/// <summary>Leaps and strikes where it lands.</summary>
public sealed class KyHeroActionEndJumpingAttack : UnbuiltHeroAction
{
    public KyHeroActionEndJumpingAttack(float chargeTime, float maxChargeTime, float angleOrHeight, float gravityOverride) =>
        throw new NotSupportedException();
}
