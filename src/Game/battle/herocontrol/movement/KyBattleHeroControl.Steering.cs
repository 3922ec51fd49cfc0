using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Velocity and facing by the stick, on the ground and in the air.
public partial class KyBattleHeroControl
{
    /// <summary>An action is aimed only by a stick that points further aside than this, in degrees.</summary>
    private const float AimDeadAngle = 10;

    /// <summary>The speed at which a falling hero comes off a wall, and the steepest overhang that still counts as one.</summary>
    private const float WallPushSpeed = 1.2f, CeilingNormalY = -0.9938887f;

    /// <summary>A hero that walks is drawn to ground that is further below it than the slack, by so much a step at most.</summary>
    private const float GroundSlack = 0.02f, LongestStepDown = 0.2f;

    private static Vector3 CameraForward =>
        Flat(Vector3.Transform(Vector3.UnitZ, KyBattleController.GetBattleCameraTargetRotation())).Normalized();

    private static float CameraYaw =>
        KyBattleController.GetBattleCameraTransform() is var camera && camera != null ? camera.EulerAngles.Y : 0;

    private bool HasMoveInput => IsInputMove || IsInputDash;
    private Vector3 StickDirection => InverseInput ? -MoveDir : MoveDir;

    private bool TurnsWithCamera =>
        m_curState is { rot_to_cam: true } && KyConfigParam.IsCameraAutoReset && KyBattleController.IsPlayerCameraOwner(this);

    private bool FacesCamera => TurnsWithCamera && IsManual && !m_hero.IsHeroAction();

    /// <summary>With what a belt has given a hero that has just left it.</summary>
    private Vector3 CarriedVelocity => Belts.IsTouching ? m_hero.Speed : m_hero.Speed + Belts.Speed;

    protected virtual Vector3 UpdateMoveGround(float dt)
    {
        if (m_curMove is null || IsFrozenByDebuff) return Vector3.Zero;
        Gait gait = TakeGait(m_curMove);
        if (IsPenetrateWall) gait = gait with { Brake = 0 };
        var (velocity, fall) = TakeGroundVelocity(dt);
        if (!CanMove || !HasMoveInput)
        {
            m_agent.Warp(Position);
            SetTargetYaw(StandingYaw());
            return gait.Stop(velocity, dt) + fall;
        }
        Vector3 direction = AlongGround(Steer(dt));
        bool followsDash = (IsInputDash && !IsEnableAI) || IsInOrAfterHeroAction;
        SetTargetYaw(RunningYaw(direction, followsDash));
        return gait.Drive(velocity, GroundSpeed(velocity), direction, dt) + fall;
    }

    /// <summary>A hero that flies keeps its course; one that only drops can be steered a little.</summary>
    protected virtual Vector3 UpdateMoveAir(float dt)
    {
        if (IsAgentOnMesh) m_agent.Warp(Position);
        Vector3 velocity = CarriedVelocity;
        if (Is(RR00) && m_hero.IsHeroActionAfterEnd()) velocity -= Flat(m_hero.Speed);
        if (Flat(velocity).LengthSquared() < 1) velocity = Drift();
        velocity.Y = m_hero.Speed.Y;
        m_remotePos += velocity * dt;
        return velocity;
    }

    protected virtual float BrakeOf(KyMasterDataHeroMoveRecord move) => move.move_brake;

    private Gait TakeGait(KyMasterDataHeroMoveRecord move)
    {
        m_agent.Speed = OwnSpeed(move.move_max);
        return new Gait(m_agent.Speed, move.move_acc, BrakeOf(move));
    }

    /// <summary>
    /// Parts the velocity into what runs along the ground, on which the gait works, and what falls towards it. A hero that walks
    /// does not take off at a crest.
    /// </summary>
    private (Vector3 Along, Vector3 Fall) TakeGroundVelocity(float dt)
    {
        Vector3 velocity = CarriedVelocity, normal = m_hero.GetGroundNormal();
        if (!IsOwnerStanding) m_remotePos += velocity * dt;
        float rise = Vector3.Dot(velocity, normal);
        return (velocity - normal * rise, normal * (CanMove ? MathF.Min(rise, -HeightOverGround() / Time.FixedStep) : rise));
    }

    /// <summary>Square to the ground, from the rounded foot of the body.</summary>
    private float HeightOverGround()
    {
        Vector3 foot = Position + Vector3.UnitY * m_hero.Radius;
        if (!HitsStage(foot, -Vector3.UnitY, out RayHit ground, m_hero.Radius + m_hero.m_GroundCheckDistance)) return 0;
        return Math.Clamp(ground.Distance * ground.Normal.Y - m_hero.Radius - GroundSlack, 0, LongestStepDown);
    }

    private float GroundSpeed(Vector3 velocity)
    {
        bool isPloughing = Is(GK00) && !Walls.IsTouchingFloor && m_hero.IsGround() && m_hero.IsHeroActionAfter();
        return isPloughing ? MathF.Max(0, velocity.Length() - 0.6f) : velocity.Length();
    }

    private Vector3 AlongGround(Vector3 direction) => Vector3.Transform(direction, Maths.FromTo(Vector3.UnitY, m_hero.GetGroundNormal()));

    /// <summary>The direction to run in. A dash does not follow the stick at once, but bends towards it.</summary>
    private Vector3 Steer(float dt)
    {
        if (IsEnableAI) return IsInputDash ? Transform.Forward : StickDirection;
        if (m_hero.IsDashing())
        {
            Vector3 heading = m_dashDir;
            BendDash(float.Epsilon, dt);
            return heading;
        }
        if (IsInOrAfterHeroAction) BendDash(AimDeadAngle, dt);
        return StickDirection;
    }

    private void BendDash(float deadAngle, float dt)
    {
        float angle = Maths.SignedAngle(m_dashDir, MoveDir, Vector3.UnitY);
        if (MathF.Abs(angle) <= deadAngle) return;
        float limit = HeroRecord.dash_rot_max * dt;
        float turn = Math.Clamp(KyGameUtility.CalcInterpolation(0, angle, HeroRecord.dash_rot_acc, dt), -limit, limit);
        m_dashDir = Vector3.Transform(m_dashDir, Maths.AngleAxis(InverseInput ? -turn : turn, Vector3.UnitY));
    }

    private float StandingYaw()
    {
        if (FacesCamera) return YawOf(CameraForward);
        Vector3 toTarget = Flat(TargetPos - Position);
        return TargetObj == null || m_hero.IsHeroAction() || toTarget == Vector3.Zero ? m_hero.RotY : YawOf(toTarget);
    }

    /// <summary>With the camera behind it, a hero that is pulled straight back walks backwards.</summary>
    private float RunningYaw(Vector3 direction, bool followsDash)
    {
        if (FacesCamera) return YawOf(CameraForward);
        if (!IsInputMove) return direction == Vector3.Zero ? m_hero.RotY : YawOf(direction);
        if (!IsManual) return m_hero.RotY;
        if (followsDash) return YawOf(m_dashDir);
        float yaw = YawOf(StickDirection);
        bool isBackwards = MathF.Abs(Maths.DeltaAngle(CameraYaw, yaw)) >= BattleParam.HERO_BACKWARD_MOVE_ANGLE;
        return isBackwards && KyConfigParam.IsCameraAutoReset ? yaw + 180 : yaw;
    }

    /// <summary>The short way round, unless the camera is on its way round the other side.</summary>
    private float Unwrapped(float yaw)
    {
        float turn = Maths.DeltaAngle(m_hero.RotY, yaw);
        float cameraTurn = TurnsWithCamera ? Maths.DeltaAngle(CameraYaw, YawOf(CameraForward)) : 0;
        if (MathF.Abs(cameraTurn) > 89 && (InverseInput ? -turn : turn) * cameraTurn < 0) turn -= MathF.CopySign(360, turn);
        return m_hero.RotY + turn;
    }

    private void SetTargetYaw(float yaw) => m_hero.MoveRotation(Unwrapped(yaw));

    private Vector3 Drift()
    {
        bool isHitWall = Walls.GetWallNormal(out Vector3 normal);
        if (isHitWall && normal.Y > CeilingNormalY) return normal * WallPushSpeed;
        bool isBracing = isTankHAAirPushMove && IsInputDash && HeroRecord.hero_type == (int)HERO_DEFENDER;
        if (IsInputMove && !isBracing) return MoveDir;
        return isMoveBackwardBeforeMoveAir(isHitWall) ? -Transform.Forward : Vector3.Zero;
    }

    private bool isMoveBackwardBeforeMoveAir(bool isHitWall) => !isHitWall && !(Is(DA00) && m_hero.IsSpecialAttaking());
}
