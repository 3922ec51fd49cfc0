namespace Vandrix;

/// <summary>
/// A charged throw at a circle that lies the farther ahead the longer the action is held. A player's hero lets go by itself at the end.
/// </summary>
public abstract class GrowingThrow(float chargeTime, float maxChargeTime) : ChargedHeroAction(chargeTime)
{
    /// <summary>How the ground is looked for: from how high at most, in which steps, and how deep.</summary>
    private const float PositiveStopHeightThreshold = 12, PositiveHeightCheckStep = 2, NegativeStopHeightThreshold = 10;

    /// <summary>The circle's radius, and how far ahead it lies.</summary>
    protected float range, currentDistanceToTarget;

    /// <summary>Whether the circle has come as far as the hero's target, if it has one.</summary>
    protected bool ReachesTarget =>
        heroControl.TargetObj == null || FlatDistance(Position, heroControl.TargetObj) < currentDistanceToTarget + range * 0.8f;

    /// <summary>Looks down from the lowest free place above the point.</summary>
    public static bool TryGetApplyPosition(Vector3 to, out Vector3 apply)
    {
        Collider inside = null!;
        for (float height = PositiveHeightCheckStep; height <= PositiveStopHeightThreshold; height += PositiveHeightCheckStep)
        {
            Vector3 probe = to + Vector3.UnitY * height;
            if (Physics.OverlapSphere(probe, 0.001f, new Span<Collider>(ref inside), LayerFlag.BG) > 0) continue;
            if (!Physics.RayCast(probe, -Vector3.UnitY, out RayHit hit, height + NegativeStopHeightThreshold, LayerFlag.BG)) continue;
            apply = hit.Point;
            return true;
        }
        apply = to;
        return false;
    }

    public override void Initialize()
    {
        base.Initialize();
        range = Growth.AreaRange;
    }

    protected static float FlatDistance(Vector3 from, KyBattleObject to) => ((to.Transform.Position - from) with { Y = 0 }).Length();

    protected override void StartInternal()
    {
        base.StartInternal();
        currentDistanceToTarget = Record.area_param2;
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        currentChargeTime += elapsedTime;
        if (currentChargeTime < chargeTime) return;
        UpdateDistanceToTarget(currentChargeTime);
        ShowCircleAhead(currentDistanceToTarget);
        if (currentChargeTime >= maxChargeTime) LetGo();
    }

    protected void UpdateDistanceToTarget(float localChargeTime) =>
        currentDistanceToTarget = DistanceAfter(localChargeTime, chargeTime, maxChargeTime);
}
