namespace Vandrix;

/// <summary>Marks whom the hero hits, and appears behind them.</summary>
public sealed class KyHeroActionTeleportAttackPursue : UnbuiltHeroAction
{
    public KyHeroActionTeleportAttackPursue(float chargeTime, float keepTime) => throw new NotSupportedException();
}
