namespace Vandrix;

public sealed partial class KyBattleHero
{
    /// <summary>The probe for ground starts so far above the feet.</summary>
    private const float ProbeLift = 0.1f;
    private const float ProbeAfterHeroAction = 0.3f;

    /// <summary>A dash faster than this, in metres a second, holds on to ground that drops away below it.</summary>
    private const float HighSpeed = 10;
    private const float UsualLimitAngle = 40;

    /// <summary>How far below the feet ground is found; it changes while the hero is in the air.</summary>
    public float m_GroundCheckDistance = 1;
    public float m_GroundCheckDistanceMin = 0.01f;
    public float m_GroundCheckDistanceSpeedRateCoefficient = 0.5f;

    /// <summary>Below this vertical speed the body does not count as rising.</summary>
    public float PhysicsErrEpcilon = 0.01f;

    [NotInTemplate] public bool m_IsGrounded = true;
    [NotInTemplate] public bool m_IsFrontGrounded;

    /// <summary>It stands on a slope that is too steep.</summary>
    [NotInTemplate] public bool m_IsWallGrounded;
    [NotInTemplate] public Vector3 m_GroundNormal = Vector3.UnitY;
    [NotInTemplate] public Action<KyBattleHero>? OnPreCheckGroundStatusHandler, OnPostCheckGroundStatusHandler;

    private float m_OrigGroundCheckDistance;
    private Vector3 m_lastGroundPosition;
    private bool m_isModifyCheckDistanceFromHeroAction, m_isIgnoreModifyCheckDistanceOnRise;

    public int LAYER_MASK_BG { get; private set; }

    /// <summary>There is no ground ahead because a wall stands there.</summary>
    public bool IsCheckGroundedFrontWall { get; set; }

    /// <summary>Floors that fall away are left out.</summary>
    public Vector3 LastGroundPosition => m_lastGroundPosition;

    private Vector3 TravelVelocity => m_IsStashGroundSpeed ? m_StashGroundSpeed : Velocity;
    private float LookAheadRadius => 0.8f * Radius;
    private float LookAheadDistance => LookAheadRadius + Radius + 0.5f;

    public bool IsGround() => m_IsGrounded;
    public bool IsFrontGround() => m_IsFrontGrounded;
    public Vector3 GetGroundNormal() => m_GroundNormal;

    /// <summary>No ground is found until the next frame.</summary>
    public void DisableIsGround()
    {
        m_IsGrounded = m_IsWallGrounded = false;
        bool_air = true;
        m_GroundCheckDistance = -1;
    }

    public void SetIgnoreModifyCheckDistanceOnRise(bool isIgnoreModifyCheckDistanceOnRise) =>
        m_isIgnoreModifyCheckDistanceOnRise = isIgnoreModifyCheckDistanceOnRise;

    private void HandleAirborneMovement()
    {
        float rise = Velocity.Y, rate = m_OrigGroundCheckDistance;
        if (IsUpperDamage())
            rate = MathF.Min(MathF.Max(m_GroundCheckDistanceSpeedRateCoefficient * rise * rise, m_GroundCheckDistanceMin), rate);
        m_GroundCheckDistance = rise < PhysicsErrEpcilon ? rate * m_OrigGroundCheckDistance : m_GroundCheckDistanceMin;
    }

    /// <summary>A short probe lets the blow of an action lift the hero off the ground.</summary>
    private void UpdateProbeOfHeroAction()
    {
        bool isAfter = IsHeroActionAfter();
        if (isAfter || m_isModifyCheckDistanceFromHeroAction)
        {
            m_isModifyCheckDistanceFromHeroAction = isAfter && Velocity.Y > 0 && !m_isIgnoreModifyCheckDistanceOnRise;
            m_GroundCheckDistance = m_isModifyCheckDistanceFromHeroAction
                ? m_GroundCheckDistanceMin
                : MathF.Min(ProbeAfterHeroAction, m_OrigGroundCheckDistance);
        }
        if (!isAfter && !IsHeroAction()) m_isIgnoreModifyCheckDistanceOnRise = false;
    }

    private void CheckGroundStatus(float dt)
    {
        OnPreCheckGroundStatusHandler?.Invoke(this);
        m_IsGrounded = m_IsFrontGrounded = m_IsWallGrounded = IsCheckGroundedFrontWall = false;
        m_GroundNormal = Vector3.UnitY;
        if (m_GroundCheckDistance > float.Epsilon)
        {
            if (IsDashing() && Velocity.LengthSquared() > HighSpeed * HighSpeed) CheckGroundStatusWhenHighSpeed(dt);
            else CheckGroundStatusNormal(dt);
        }
        OnPostCheckGroundStatusHandler?.Invoke(this);
    }

    private void CheckGroundStatusNormal(float dt)
    {
        if (ProbeGround() && m_IsGrounded) LookAhead(dt, 0);
    }

    private void CheckGroundStatusWhenHighSpeed(float dt)
    {
        if (!ProbeGround()) m_IsGrounded = m_IsFrontGrounded = IsGroundAhead(dt, 0.9f);
        else if (m_IsGrounded) LookAhead(dt, 0.5f);
    }

    /// <returns>whether anything lies below, be it too steep</returns>
    private bool ProbeGround()
    {
        Vector3 start = Transform.Position + Vector3.UnitY * ProbeLift;
        float length = m_GroundCheckDistance + ProbeLift;
        if (!Physics.RayCast(start, -Vector3.UnitY, out RayHit hit, length, LAYER_MASK_BG, TriggerHits.Ignore)) return false;

        m_GroundNormal = hit.Normal;
        float limitAngle = KyBattleParam.IsValid ? KyBattleParam.Instance.GROUND_LIMIT_ANGLE : UsualLimitAngle;
        m_IsWallGrounded = hit.Normal.Y <= MathF.Cos(limitAngle * Maths.DegreesToRadians);
        if (m_IsWallGrounded) return true;

        m_IsGrounded = true;
        if (hit.SceneObject.Tag != "FallingFloor") m_lastGroundPosition = hit.Point;
        m_GroundCheckDistance = m_OrigGroundCheckDistance;
        return true;
    }

    private void LookAhead(float dt, float extraDepth)
    {
        m_IsFrontGrounded = IsGroundAhead(dt, extraDepth);
        Vector3 direction = TravelVelocity.Normalized();
        if (m_IsFrontGrounded || direction == Vector3.Zero) return;
        Vector3 middle = Transform.Position + Vector3.UnitY * (Height / 2);
        IsCheckGroundedFrontWall =
            Physics.SphereCast(middle, 0.95f * Radius, direction, out _, LookAheadDistance, LAYER_MASK_BG, TriggerHits.Ignore);
    }

    private bool IsGroundAhead(float dt, float extraDepth)
    {
        Vector3 ahead = Transform.Position + TravelVelocity.Normalized() * LookAheadDistance + TravelVelocity * dt;
        float length = Height + m_GroundCheckDistance + extraDepth;
        Vector3 start = ahead + Vector3.UnitY * Height;
        return Physics.SphereCast(start, LookAheadRadius, -Vector3.UnitY, out _, length, LAYER_MASK_BG, TriggerHits.Ignore);
    }
}
