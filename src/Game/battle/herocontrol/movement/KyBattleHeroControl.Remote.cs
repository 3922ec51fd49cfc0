using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// A copy moves by itself, and is drawn to where its owner says it is; when that is too far, it is put there.
public partial class KyBattleHeroControl
{
    private const float WarpGap = 12, WarpGapInWall = 5, RemoteTurnTime = 0.3f, RemoteTurnRate = 5, RemoteYawTolerance = 10;

    /// <summary>An owner that is slower than this stands. So near to it a copy no longer walks.</summary>
    private const float StandingSpeed = 0.1f, OwnerReach = 0.25f;

    /// <summary>
    /// A copy that comes no nearer to its standing owner for so many seconds, by so many metres a second, is held up: by a railing, or
    /// on a roof.
    /// </summary>
    private const float LongestStray = 1, StraySpeed = 0.05f;

    private float m_strayTime, m_strayDistance;

    /// <summary>The heroes whose specials carry them along.</summary>
    public bool IsSpecialSkillSyncPosEnable() => Is(GK00) || Is(LV00);

    /// <param name="remoteElapsedTime">below 0 when no speed came with the place</param>
    public virtual void SetRemotePos(Vector3 aPos, Vector3 aSpeed, float remoteElapsedTime)
    {
        if (!IsFinite(aPos) || !IsFinite(aSpeed) || !float.IsFinite(remoteElapsedTime)) return;
        if (!IsLocalPlayer) WarpIfFarFrom(aPos);
        m_remotePosOriginal = m_remotePos = aPos;
        m_remoteElapsedTime = remoteElapsedTime;
        m_remoteSpeed = aSpeed;
        if (remoteElapsedTime < 0 || IsLocalPlayer || IgnoreSpeedSync) return;
        bool takesRise = Is(KY00) && BattleParam.BATTLE_YUSYA_JUMPATTACK_FIX && m_hero.IsDashSkillJumping();
        m_hero.SetSpeed(ref aSpeed, isNotSetYSpeed: !takesRise);
    }

    public void SetRemoteRot(float aRotY)
    {
        if (!float.IsFinite(aRotY)) return;
        m_currentRemoteRotYSpeed = Maths.DeltaAngle(m_receivedRemoteRotY, aRotY) / RemoteTurnTime;
        m_remoteRotY = m_receivedRemoteRotY = aRotY;
    }

    public void ResetRemoteRotYDelta()
    {
        m_remoteRotY = m_receivedRemoteRotY = Transform.EulerAngles.Y;
        m_currentRemoteRotYSpeed = 0;
    }

    public void SetSyncCatchWall(bool aIsCatchWall) => m_syncCatchWall = aIsCatchWall;

    /// <summary>When only one of owner and copy has left the floor, the copy may be put right again.</summary>
    public void SyncUnderFloor(bool aIsUnderFloor)
    {
        if (aIsUnderFloor != IsUnderFloor) ignorePositionSyncWarp = false;
    }

    /// <summary>
    /// Who stands can aim at somebody all the same. A copy that set out for that target would be drawn back over and over.
    /// </summary>
    private bool IsOwnerStanding =>
        m_remoteElapsedTime >= 0 && Flat(m_remoteSpeed).LengthSquared() < StandingSpeed * StandingSpeed && !IsLocalPlayer;

    private bool IsCorrectionSuspended => ignorePositionSyncWarp && !KyBattleController.CheckEnteredWarpArea(m_hero);

    private void WarpIfFarFrom(Vector3 place)
    {
        Vector3 gap = place - Position;
        float rise = MathF.Abs(gap.Y);
        if (rise > m_hero.Height) ignorePositionSyncWarp = false;
        if (IsCorrectionSuspended) return;
        bool isExact = m_hero.IsGround() || (IsSpecialSkillSyncPosEnable() && m_hero.IsSpecialAttaking());
        if (Flat(gap).Length() > WarpGap || rise > m_hero.Height * (isExact ? 1 : 3)) JumpToOwner(place);
    }

    private void JumpToOwner(Vector3 place)
    {
        PlaceBodyAndAgent(place);
        m_hero.SetRotation(m_remoteRotY);
    }

    /// <summary>Keeps the place where the copy ought to be from running on through floors and walls.</summary>
    private void StopRemotePosAtStage(Vector3 start)
    {
        Vector3 way = m_remotePos - start;
        float radius = m_hero.Radius - 0.001f, height = m_hero.Height;
        Vector3 centre = start + Vector3.UnitY * (height / 2) - way * m_hero.Radius;
        float reach = way.Length() + m_hero.Radius;
        if (!Physics.SphereCast(centre, radius, way.Normalized(), out RayHit hit, reach, LAYER_MASK_BG, TriggerHits.Ignore))
            return;
        bool isFloor = hit.Normal.Y >= MathF.Cos(BattleParam.GROUND_LIMIT_ANGLE * Maths.DegreesToRadians);
        float aboveFeet = hit.Normal.Y < 0 ? height - m_hero.Radius : isFloor ? radius : height / 2;
        m_remotePos = hit.Point - Vector3.UnitY * aboveFeet;
    }

    private void FollowOwner(float dt, bool isInWall, ref Vector3 move, ref Vector3 slide)
    {
        m_isSyncPosSlide = false;
        if (IsLocalPlayer || ignorePositionSync || IsCorrectionSuspended) return;
        if (m_hero.IsHeroAction()) m_remoteRotY += m_currentRemoteRotYSpeed * dt;
        AdjustToRemotePos(dt, isInWall, ref move, ref slide);
    }

    private void AdjustToRemotePos(float dt, bool isInWall, ref Vector3 move, ref Vector3 slide)
    {
        if (IsWalledOffFromOwner())
        {
            JumpToOwner(m_remotePosOriginal);
            Vector3 speed = m_remoteSpeed;
            m_hero.SetSpeed(ref speed, isNotSetYSpeed: true);
            return;
        }
        if (IsAstray(dt))
        {
            JumpToOwner(m_remotePosOriginal);
            return;
        }
        Vector3 gap = m_remotePos - Position;
        float distance = Flat(gap).Length();
        if (distance > (isInWall ? WarpGapInWall : WarpGap) || (m_hero.IsGround() && MathF.Abs(gap.Y) > m_hero.Height + MathF.Abs(move.Y)))
        {
            JumpToOwner(m_remotePos);
            return;
        }
        if (distance > MathF.Max(0.01f, move.Length() * dt))
        {
            // The slide moves the goal along with the body, so its share is taken off beforehand.
            Vector3 share = Flat(gap) * MathF.Min(1, dt);
            slide += share;
            m_remotePos -= share;
            m_isSyncPosSlide = true;
        }
        TurnAsOwner(dt);
    }

    /// <summary>One of the two is caught at a wall that the other has passed.</summary>
    private bool IsWalledOffFromOwner()
    {
        if (IsCatchWall == m_syncCatchWall || !m_hero.IsGround()) return false;
        float share = KyBattleController.IsLobby() ? 0.5f : 1;
        Vector3 way = m_remotePosOriginal - Position, from = Position + Vector3.UnitY * (m_hero.Height / 2 * share);
        return way.Length() > 2 * share && HitsStage(from, way.Normalized(), out _, way.Length());
    }

    private bool IsAstray(float dt)
    {
        float distance = Vector3.Distance(m_remotePosOriginal, Position);
        bool isHeldUp = IsOwnerStanding && MathF.Abs(m_remoteSpeed.Y) < StandingSpeed
            && distance > OwnerReach && m_strayDistance - distance < StraySpeed * dt;
        m_strayDistance = distance;
        m_strayTime = isHeldUp ? m_strayTime + dt : 0;
        return m_strayTime > LongestStray;
    }

    private void TurnAsOwner(float dt)
    {
        bool hasTarget = TargetObj != null;
        if (!hasTarget || MathF.Abs(Maths.DeltaAngle(m_hero.TargetRotY, m_remoteRotY)) > RemoteYawTolerance)
            m_hero.MoveRotation(m_remoteRotY);
        if (hasTarget || MathF.Abs(m_hero.InterRotY) >= float.Epsilon) return;
        if (m_hero.IsSpecialAttaking() && Special.SkillParamLink is { reset_rotate_flg: true }) return;
        m_hero.SetRotation(Maths.LerpAngle(m_hero.RotY, m_remoteRotY, RemoteTurnRate * dt));
    }
}
