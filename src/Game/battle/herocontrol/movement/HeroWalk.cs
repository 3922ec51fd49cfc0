using System.Collections;
using static Vandrix.KyBattleHeroControl;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>Velocity and facing of a hero that moves by itself: by the stick, in the air, and when a buff takes it over.</summary>
public sealed class HeroWalk(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>An action is aimed only by a stick that points further aside than this, in degrees.</summary>
    private const float AimDeadAngle = 10;

    /// <summary>The speed at which a falling hero comes off a wall, and the steepest overhang that still counts as one.</summary>
    private const float WallPushSpeed = 1.2f, CeilingNormalY = -0.9938887f;

    /// <summary>A hero that walks is drawn to ground that is further below it than the slack, by so much a step at most.</summary>
    private const float GroundSlack = 0.02f, LongestStepDown = 0.2f;

    private const float BorrowedTurnRate = 5;

    /// <summary>In metres: how far before and behind an edge the ground is compared, and how far down it is looked for.</summary>
    private const float EdgeProbe = 0.1f, DeepestGround = 3;

    private Vector3 m_dashDir = Vector3.UnitZ;
    private bool isTankHAAirPushMove;

    private static Vector3 CameraForward =>
        Flat(Vector3.Transform(Vector3.UnitZ, KyBattleController.GetBattleCameraTargetRotation())).Normalized();

    /// <summary>Where a dash runs. It does not follow the stick at once, but bends towards it.</summary>
    public Vector3 DashDir => m_dashDir;

    private static float CameraYaw =>
        KyBattleController.GetBattleCameraTransform() is var camera && camera != null ? camera.EulerAngles.Y : 0;

    private HeroStick Stick => Control.Stick;
    private bool HasMoveInput => Stick.IsInputMove || Stick.IsInputDash;
    private Vector3 StickDirection => Stick.InverseInput ? -Stick.MoveDir : Stick.MoveDir;

    private bool TurnsWithCamera =>
        Control.State.Row is { rot_to_cam: true } && KyConfigParam.IsCameraAutoReset && KyBattleController.IsPlayerCameraOwner(Control);

    private bool FacesCamera => TurnsWithCamera && Control.IsManual && !Hero.IsHeroAction();

    /// <summary>With what a belt has given a hero that has just left it.</summary>
    private Vector3 CarriedVelocity => Control.Belts.IsTouching ? Hero.Speed : Hero.Speed + Control.Belts.Speed;

    public override void Start() =>
        isTankHAAirPushMove = KyMasterDataAll.GetById(vdx_Param_All_ID.TANK_HA_PUSH_INOUT_MODE)?.param1 >= 1;

    /// <summary>The owner of a copy has set off.</summary>
    public void SyncDashDirection(Vector3 direction) => m_dashDir = direction;

    /// <summary>The player's dash sets off where the camera looks.</summary>
    /// <param name="isBeginning">the copies are told of it</param>
    public void UpdateDashDirection(bool isBeginning)
    {
        if (!Control.IsLocalPlayer || !Stick.IsInputDash || Control.IsEnableAI) m_dashDir = Transform.Forward;
        else if (!Hero.IsDashing() && KyBattleController.IsPlayerCameraOwner(Control))
        {
            m_dashDir = CameraForward;
            if (isBeginning && Stick.HasDash) KyNetworkControllerHub.SendActionDashBegin(Control.UserId, Position, m_dashDir);
        }
    }

    public Vector3 UpdateMoveGround(float dt)
    {
        if (Control.GetCurrentMove() is not { } record || Control.IsFrozenByDebuff) return Vector3.Zero;
        Gait gait = TakeGait(record);
        if (Control.IsPenetrateWall) gait = gait with { Brake = 0 };
        var (velocity, fall) = TakeGroundVelocity(dt);
        if (!Control.CanMove || !HasMoveInput)
        {
            Control.m_agent.Warp(Position);
            SetTargetYaw(StandingYaw());
            return gait.Stop(velocity, dt) + fall;
        }
        Vector3 direction = AlongGround(Steer(dt));
        bool followsDash = (Stick.IsInputDash && !Control.IsEnableAI) || Control.IsInOrAfterHeroAction;
        SetTargetYaw(RunningYaw(direction, followsDash));
        return gait.Drive(velocity, GroundSpeed(velocity), direction, dt) + fall;
    }

    /// <summary>A hero that flies keeps its course; one that only drops can be steered a little.</summary>
    public Vector3 UpdateMoveAir(float dt)
    {
        if (Control.Agent.IsOnMesh) Control.m_agent.Warp(Position);
        Vector3 velocity = CarriedVelocity;
        if (Rule.DropsAfterAction && Hero.IsHeroActionAfterEnd()) velocity -= Flat(Hero.Speed);
        if (Flat(velocity).LengthSquared() < 1) velocity = Drift();
        velocity.Y = Hero.Speed.Y;
        Control.Copy.Advance(velocity * dt);
        return velocity;
    }

    /// <summary>The movement by a buff that takes it over.</summary>
    /// <returns>whether there is one in this step</returns>
    public bool UpdateMoveUnique(float dt, out Vector3 outMove, out bool isIgnoreSlide, out Vector3 outSlide)
    {
        outMove = Hero.Speed;
        outSlide = Vector3.Zero;
        isIgnoreSlide = false;
        bool isRunning = false;
        foreach (KyBattleObjectBuffDebuff buff in Hero.GetBuffDebuffList())
        {
            switch (buff.Effect)
            {
                case SKILL_BALLOON_FLY_DEAD:
                    Control.Copy.Advance(outMove * dt);
                    outMove.Y = MathF.Min(MathF.Max(0, buff.Param3 * dt + Hero.Speed.Y), buff.Param4);
                    isIgnoreSlide = true;
                    break;
                case SKILL_AIR_MOVEMENT:
                    isIgnoreSlide |= MoveByBorrowedRecord((int)buff.Param2, ref outMove, dt);
                    break;
                case SKILL_RUN_CHAIN_SAW when buff.IsEnable:
                    outSlide = RunAway(buff, dt);
                    isRunning = true;
                    break;
                case SKILL_RUN_CHAIN_SAW:
                    KyAudioManager.StopSe("se_game_skill_chainsaw_loop");
                    if (Hero.Speed.Y < 0.5f) Control.StartRoutine(EndRunAway());
                    break;
                case SKILL_FALL_DEATH_DEBUFF:
                    Hero.ResetMoveUp();
                    Hero.DisableIsGround();
                    break;
            }
        }
        return isIgnoreSlide || isRunning;
    }

    public Gait TakeGait(KyMasterDataHeroMoveRecord move)
    {
        Control.m_agent.Speed = Control.OwnSpeed(move.move_max);
        return new Gait(Control.m_agent.Speed, move.move_acc, Control.BrakeOf(move));
    }

    /// <summary>
    /// Parts the velocity into what runs along the ground, on which the gait works, and what falls towards it. A hero that walks
    /// does not take off at a crest.
    /// </summary>
    public (Vector3 Along, Vector3 Fall) TakeGroundVelocity(float dt)
    {
        Vector3 velocity = CarriedVelocity, normal = Hero.GetGroundNormal();
        if (!Control.Copy.IsOwnerStanding) Control.Copy.Advance(velocity * dt);
        float rise = Vector3.Dot(velocity, normal);
        return (velocity - normal * rise, normal * (Control.CanMove ? MathF.Min(rise, -HeightOverGround() / Time.FixedStep) : rise));
    }

    public float GroundSpeed(Vector3 velocity)
    {
        bool isPloughing = Rule.IsIn(Rule.Ploughs) && !Control.Walls.IsTouchingFloor && Hero.IsGround();
        return isPloughing ? MathF.Max(0, velocity.Length() - 0.6f) : velocity.Length();
    }

    public Vector3 AlongGround(Vector3 direction) => Vector3.Transform(direction, Maths.FromTo(Vector3.UnitY, Hero.GetGroundNormal()));

    /// <summary>Square to the ground, from the rounded foot of the body.</summary>
    private float HeightOverGround()
    {
        Vector3 foot = Position + Vector3.UnitY * Hero.Radius;
        if (!Control.HitsStage(foot, -Vector3.UnitY, out RayHit ground, Hero.Radius + Hero.m_GroundCheckDistance)) return 0;
        return Math.Clamp(ground.Distance * ground.Normal.Y - Hero.Radius - GroundSlack, 0, LongestStepDown);
    }

    /// <summary>The direction to run in.</summary>
    private Vector3 Steer(float dt)
    {
        if (Control.IsEnableAI) return Stick.IsInputDash ? Transform.Forward : StickDirection;
        if (Hero.IsDashing())
        {
            Vector3 heading = m_dashDir;
            BendDash(float.Epsilon, dt);
            return heading;
        }
        if (Control.IsInOrAfterHeroAction) BendDash(AimDeadAngle, dt);
        return StickDirection;
    }

    private void BendDash(float deadAngle, float dt)
    {
        float angle = Maths.SignedAngle(m_dashDir, Stick.MoveDir, Vector3.UnitY);
        if (MathF.Abs(angle) <= deadAngle) return;
        KyMasterDataHeroRecord hero = Control.HeroRecord;
        float limit = hero.dash_rot_max * dt;
        float turn = Math.Clamp(KyGameUtility.CalcInterpolation(0, angle, hero.dash_rot_acc, dt), -limit, limit);
        m_dashDir = Vector3.Transform(m_dashDir, Maths.AngleAxis(Stick.InverseInput ? -turn : turn, Vector3.UnitY));
    }

    private float StandingYaw()
    {
        if (FacesCamera) return YawOf(CameraForward);
        Vector3 toTarget = Flat(Control.TargetPos - Position);
        return Control.TargetObj == null || Hero.IsHeroAction() || toTarget == Vector3.Zero ? Hero.RotY : YawOf(toTarget);
    }

    /// <summary>With the camera behind it, a hero that is pulled straight back walks backwards.</summary>
    private float RunningYaw(Vector3 direction, bool followsDash)
    {
        if (FacesCamera) return YawOf(CameraForward);
        if (!Stick.IsInputMove) return direction == Vector3.Zero ? Hero.RotY : YawOf(direction);
        if (!Control.IsManual) return Hero.RotY;
        if (followsDash) return YawOf(m_dashDir);
        float yaw = YawOf(StickDirection);
        bool isBackwards = MathF.Abs(Maths.DeltaAngle(CameraYaw, yaw)) >= BattleParam.HERO_BACKWARD_MOVE_ANGLE;
        return isBackwards && KyConfigParam.IsCameraAutoReset ? yaw + 180 : yaw;
    }

    /// <summary>The short way round, unless the camera is on its way round the other side.</summary>
    private float Unwrapped(float yaw)
    {
        float turn = Maths.DeltaAngle(Hero.RotY, yaw);
        float cameraTurn = TurnsWithCamera ? Maths.DeltaAngle(CameraYaw, YawOf(CameraForward)) : 0;
        if (MathF.Abs(cameraTurn) > 89 && (Stick.InverseInput ? -turn : turn) * cameraTurn < 0) turn -= MathF.CopySign(360, turn);
        return Hero.RotY + turn;
    }

    private void SetTargetYaw(float yaw) => Hero.MoveRotation(Unwrapped(yaw));

    private Vector3 Drift()
    {
        bool isHitWall = Control.Walls.GetWallNormal(out Vector3 normal);
        if (isHitWall && normal.Y > CeilingNormalY) return normal * WallPushSpeed;
        bool isBracing = isTankHAAirPushMove && Stick.IsInputDash && Control.HeroRecord.hero_type == (int)HERO_DEFENDER;
        if (Stick.IsInputMove && !isBracing) return Stick.MoveDir;
        return isMoveBackwardBeforeMoveAir(isHitWall) ? -Transform.Forward : Vector3.Zero;
    }

    private bool isMoveBackwardBeforeMoveAir(bool isHitWall) => !isHitWall && !Rule.IsIn(Rule.Hovers);

    /// <summary>Steers a floating hero as if it ran on the ground.</summary>
    private bool MoveByBorrowedRecord(int moveId, ref Vector3 move, float dt)
    {
        Vector3 velocity = Flat(move);
        move -= velocity;
        if (Control.GetCurrentMove() is null || Control.IsFrozenByDebuff || Hero.IsStanDebuff || Control.IsEnableAI) return false;
        if (KyMasterDataHeroMove.GetById(moveId) is not { } record) return false;
        Gait gait = TakeGait(record);
        Control.Copy.Advance(velocity * dt);
        Vector3 direction = AlongGround(Flat(Stick.MoveDir));
        if (!HasMoveInput) Control.m_agent.Warp(Position);
        move += HasMoveInput ? Flat(gait.Drive(velocity, velocity.Length(), direction, dt)) : gait.Stop(velocity, dt);
        float yaw = Unwrapped(HasMoveInput ? RunningYaw(direction, followsDash: false) : StandingYaw());
        Hero.SetRotation(Maths.Lerp(Hero.RotY, yaw, BorrowedTurnRate * dt));
        return true;
    }

    /// <summary>The way of this step for a hero that runs straight on until it hits a wall.</summary>
    private Vector3 RunAway(KyBattleObjectBuffDebuff run, float dt)
    {
        Control.m_agent.Speed = run.Param2 * dt;
        Vector3 slide = Control.Belts.IsTouching ? Vector3.Zero : Control.Belts.Speed;
        Control.Copy.Advance(slide * dt);
        Vector3 direction = Vector3.Transform(Vector3.UnitZ, Maths.AngleAxis(run.Param, Vector3.UnitY));
        slide += AlongGround(direction) * (run.Param2 * dt);
        if (Stick.IsInputMove) SetTargetYaw(YawOf(Stick.MoveDir));
        else if (Control.IsManual && KyBattleController.IsPlayerCameraOwner(Control) && !Hero.IsHeroAction())
            SetTargetYaw(YawOf(CameraForward));

        float size = Control.GiantScaling is var giant && giant != null && giant.IsSuperHugeMode ? giant.Scale.X : 1;
        float reach = slide.Length() + (1 + Hero.Radius) * size / 2;
        if (!IsBarred(direction, reach)) return slide;
        Crash(run);
        return Vector3.Zero;
    }

    /// <summary>A terrace may end below the chest. One to which stairs lead is no wall.</summary>
    private bool IsBarred(Vector3 direction, float reach)
    {
        if (Control.HitsStage(Position + Vector3.UnitY, direction, out _, reach)) return true;
        if (!Control.HitsStage(Position + KneeHeight, direction, out RayHit edge, reach)) return false;
        Vector3 apart = direction * EdgeProbe;
        return GroundAt(edge.Point + apart) - GroundAt(edge.Point - apart) > KneeHeight.Y;
    }

    private float GroundAt(Vector3 knee)
    {
        bool isThere = Control.HitsStage(knee + KneeHeight, -Vector3.UnitY, out RayHit floor, DeepestGround);
        return isThere ? floor.Point.Y : knee.Y - DeepestGround;
    }

    private void Crash(KyBattleObjectBuffDebuff run)
    {
        run.IsEnable = false;
        Control.OverWritePush(Vector3.UnitY * run.Param3);
        Effect.RemoveTrackableEffect("rupoRunChainSaw02");
        KyBattleFactory.CreateEffect("fx_skill_chainsaw03", Position, Transform.Rotation, Vector3.One);
        KyAudioManager.PlaySe3D("se_game_skill_chainsaw_rise", Position);
    }

    private IEnumerator EndRunAway()
    {
        yield return null;
        Hero.RemoveBuffDebuff(SKILL_RUN_CHAIN_SAW);
    }
}
