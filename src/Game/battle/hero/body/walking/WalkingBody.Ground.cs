namespace Vandrix;

public abstract partial class WalkingBody
{
    /// <summary>The probe for ground starts so far above the feet.</summary>
    protected const float ProbeLift = 0.1f;
    protected const float ProbeAfterHeroAction = 0.3f;

    /// <summary>How far below the feet ground is found; it changes while the body is in the air.</summary>
    public float m_GroundCheckDistance = 1;

    [NotInTemplate] public bool m_IsGrounded = true;
    [NotInTemplate] public bool m_IsFrontGrounded;
    [NotInTemplate] public Vector3 m_GroundNormal = Vector3.UnitY;

    protected float m_OrigGroundCheckDistance;

    public int LAYER_MASK_BG { get; private set; }
    /// <summary>There is no ground ahead because a wall stands there.</summary>
    public bool IsCheckGroundedFrontWall { get; set; }

    /// <summary>Gravity draws the body along the ground on which it cannot stand.</summary>
    protected virtual bool IsSlidingOffSlope => false;
    /// <summary>A fall ends at the lowest height of the world.</summary>
    protected abstract bool StaysInWorld { get; }

    private Vector3 TravelVelocity => m_IsStashGroundSpeed ? m_StashGroundSpeed : Velocity;
    private float LookAheadRadius => 0.8f * Radius;
    private float LookAheadDistance => LookAheadRadius + Radius + 0.5f;

    public bool IsGround() => m_IsGrounded;
    public bool IsFrontGround() => m_IsFrontGrounded;
    public Vector3 GetGroundNormal() => m_GroundNormal;

    protected abstract void CheckGroundStatus(float dt);

    protected bool CastDown(out RayHit hit)
    {
        Vector3 start = Transform.Position + Vector3.UnitY * ProbeLift;
        return Physics.RayCast(start, -Vector3.UnitY, out hit, m_GroundCheckDistance + ProbeLift, LAYER_MASK_BG, TriggerHits.Ignore);
    }

    protected void LookAhead(float dt, float extraDepth, bool isFast = false)
    {
        m_IsFrontGrounded = IsGroundAhead(dt, extraDepth, isFast);
        Vector3 direction = TravelVelocity.Normalized();
        if (m_IsFrontGrounded || direction == Vector3.Zero) return;
        Vector3 middle = Transform.Position + Vector3.UnitY * (Height / 2);
        IsCheckGroundedFrontWall =
            Physics.SphereCast(middle, 0.95f * Radius, direction, out _, LookAheadDistance, LAYER_MASK_BG, TriggerHits.Ignore);
    }

    /// <param name="isFast">looks down from the body's own height, however steeply it moves</param>
    protected bool IsGroundAhead(float dt, float extraDepth, bool isFast)
    {
        Vector3 ahead = Transform.Position + TravelVelocity.Normalized() * LookAheadDistance + TravelVelocity * dt;
        if (isFast) ahead.Y = Transform.Position.Y;
        float length = Height + m_GroundCheckDistance + extraDepth;
        Vector3 start = ahead + Vector3.UnitY * Height;
        return Physics.SphereCast(start, LookAheadRadius, -Vector3.UnitY, out _, length, LAYER_MASK_BG, TriggerHits.Ignore);
    }
}
