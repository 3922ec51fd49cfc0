namespace Vandrix;

public sealed partial class KyBattleHero
{
    /// <summary>A dash faster than this, in metres a second, holds on to ground that drops away below it.</summary>
    private const float HighSpeed = 10;
    private const float UsualLimitAngle = 40;

    public float m_GroundCheckDistanceMin = 0.01f;
    public float m_GroundCheckDistanceSpeedRateCoefficient = 0.5f;

    /// <summary>Below this vertical speed the body does not count as rising.</summary>
    public float PhysicsErrEpcilon = 0.01f;

    /// <summary>It stands on a slope that is too steep.</summary>
    [NotInTemplate] public bool m_IsWallGrounded;
    [NotInTemplate] public Action<KyBattleHero>? OnPreCheckGroundStatusHandler, OnPostCheckGroundStatusHandler;

    private Vector3 m_lastGroundPosition;
    private bool m_isModifyCheckDistanceFromHeroAction, m_isIgnoreModifyCheckDistanceOnRise;

    /// <summary>Floors that fall away are left out.</summary>
    public Vector3 LastGroundPosition => m_lastGroundPosition;

    protected override bool IsSlidingOffSlope => m_IsWallGrounded;

    /// <summary>Who cannot die now must not fall out of the world.</summary>
    protected override bool StaysInWorld => Hp >= 1 && IsMuteki(checkMutekiTimer: true) && !IsFallDeathDebuff;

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

    protected override void CheckGroundStatus(float dt)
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
        if (!ProbeGround()) m_IsGrounded = m_IsFrontGrounded = IsGroundAhead(dt, 0.9f, isFast: true);
        else if (m_IsGrounded) LookAhead(dt, 0.5f, isFast: true);
    }

    /// <returns>whether anything lies below, be it too steep</returns>
    private bool ProbeGround()
    {
        if (!CastDown(out RayHit hit)) return false;

        m_GroundNormal = hit.Normal;
        float limitAngle = KyBattleParam.IsValid ? KyBattleParam.Instance.GROUND_LIMIT_ANGLE : UsualLimitAngle;
        m_IsWallGrounded = hit.Normal.Y <= MathF.Cos(limitAngle * Maths.DegreesToRadians);
        if (m_IsWallGrounded) return true;

        m_IsGrounded = true;
        if (hit.SceneObject.Tag != "FallingFloor") m_lastGroundPosition = hit.Point;
        m_GroundCheckDistance = m_OrigGroundCheckDistance;
        return true;
    }
}
