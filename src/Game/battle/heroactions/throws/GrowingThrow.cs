namespace Vandrix;

/// <summary>
/// A charged throw at a circle that lies the farther ahead the longer the action is held. A player's hero lets go by itself at the end.
/// </summary>
public abstract class GrowingThrow(float chargeTime, float maxChargeTime) : ChargedHeroAction(chargeTime)
{
    /// <summary>How the ground is looked for: from how high at most, in which steps, and how deep.</summary>
    private const float PositiveStopHeightThreshold = 12, PositiveHeightCheckStep = 2, NegativeStopHeightThreshold = 10;

    private const int LAYER_MASK_BG = LayerFlag.BG;

    /// <summary>The circle's radius, and how far ahead it lies.</summary>
    protected float range, currentDistanceToTarget;

    private float minDistance, maxDistance;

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
            if (Physics.OverlapSphere(probe, 0.001f, new Span<Collider>(ref inside), LAYER_MASK_BG) > 0) continue;
            if (!Physics.RayCast(probe, -Vector3.UnitY, out RayHit hit, height + NegativeStopHeightThreshold, LAYER_MASK_BG)) continue;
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
        minDistance = Record.area_param2;
        maxDistance = Record.area_param3;
    }

    protected static float FlatDistance(Vector3 from, KyBattleObject to) => ((to.Transform.Position - from) with { Y = 0 }).Length();

    protected override void StartInternal()
    {
        base.StartInternal();
        currentDistanceToTarget = minDistance;
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        currentChargeTime += elapsedTime;
        if (currentChargeTime < chargeTime) return;
        UpdateDistanceToTarget(currentChargeTime);
        if (IsManual) KyBattleGuiUtility.OpenSkillRangeCircleOwner(Record.id, range, new Vector3(0, currentDistanceToTarget, 0));
        if (currentChargeTime >= maxChargeTime && heroControl.IsLocalPlayer && !heroControl.IsEnableAI)
            heroControl.EndHeroAction(Position, Ahead(KyBattleHeroControl.HeroActionTargetPositionOffestLength), -1);
    }

    protected void UpdateDistanceToTarget(float localChargeTime)
    {
        float share = localChargeTime >= maxChargeTime ? 1 : Maths.InverseLerp(chargeTime, maxChargeTime, localChargeTime);
        currentDistanceToTarget = Maths.Lerp(minDistance, maxDistance, share);
    }

    protected Vector3 Ahead(float distance) => Position + Hero.Transform.Forward * distance;
}
