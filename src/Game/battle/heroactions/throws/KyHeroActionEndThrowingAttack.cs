namespace Vandrix;

/// <summary>Lobs a missile the farther, the longer it is held.</summary>
public sealed class KyHeroActionEndThrowingAttack : UnbuiltHeroAction
{
    public KyHeroActionEndThrowingAttack(float attackRatio, float chargeTime, float maxChargeTime, float force) =>
        throw new NotSupportedException();
}
