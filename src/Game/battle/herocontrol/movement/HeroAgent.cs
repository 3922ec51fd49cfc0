using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>Walking without a stick: the agent finds the way, and the body follows it by its own gait.</summary>
public sealed class HeroAgent(KyBattleHeroControl control) : HeroTopic(control)
{
    private const float DestinationReach = 3, AgentHeightLimit = 2, DetourLength = 1.5f, WallReach = 1;

    /// <summary>How far the agent may be from the body, how far it leads, and how far beyond it the body aims.</summary>
    private const float AgentLeadLimit = 1.2f, AgentLeadTolerance = 0.5f, PursuitDistance = 0.8f;

    /// <summary>So near to the end of its way, or so far below it, a hero looks for a way down: so far ahead, and no deeper than that.</summary>
    private const float StrandedReach = 1, HighestStep = 1, StepOff = 1.5f, LongestStepOff = 6;

    private static readonly int s_jumps = 1 << NavMesh.AreaFromName("Jump");

    /// <summary>By how much the way down may lead off that to the goal, in degrees.</summary>
    private static readonly float[] s_turnsOff = [0, 45, -45, 90, -90, 135, -135, 180];

    private readonly NavPath m_wayDown = new();

    /// <summary>The one of those turns that is tried in this step.</summary>
    private int m_turnOff;

    private bool m_isSteppingOff;
    private bool m_agentMoveAvailable = true, m_AIGroundMoveStopping;

    /// <summary>The hero has arrived in this step.</summary>
    public bool IsArriving => m_AIGroundMoveStopping;

    public bool IsOnMesh => Agent.Enabled && (Agent.IsOnMesh || Agent.IsOnLink);

    private NavAgent Agent => Control.m_agent;
    private HeroCopy Copy => Control.Copy;
    private HeroWalk Walk => Control.Walk;

    /// <summary>
    /// Whether the hero walks by its agent: a computer player always, a copy while it goes for a target or back to its standing owner.
    /// </summary>
    public bool IsRemoteControlled()
    {
        if (Player is null || Control.IsEnableAI) return true;
        if (!KyBattleController.IsReplayOrSpectate() && Player.m_userType != EUserType.Other) return false;
        if (Control.IsInOrAfterHeroAction) return false;
        if (Copy.IsOwnerStanding) return Copy.IsAwayFromOwner;
        return Control.TargetObj != null && (Control.SkillTargetObj == null || Control.SkillTargetObj == Control.TargetObj);
    }

    /// <summary>A buff can keep the hero where it is.</summary>
    public void SetAvailable(bool isAvailable) => m_agentMoveAvailable = isAvailable;

    /// <summary>Shifts the agent along with its body.</summary>
    public void Move(Vector3 offset)
    {
        if (IsOnMesh) Agent.Move(offset);
    }

    public void SetDestination(Vector3 target)
    {
        if (!IsOnMesh) return;
        // Who has just come out of a warp cannot go back through it before leaving it.
        Agent.AreaMask = KyBattleController.IsInWarpArea(Hero) ? Agent.AreaMask & ~s_jumps : Agent.AreaMask | s_jumps;
        if (Copy.IsOwnerStanding) target = Copy.ExpectedPlace;
        if (NavMesh.SamplePosition(target, out Vector3 onMesh, DestinationReach, Agent.AreaMask))
            target = onMesh + Vector3.UnitY * 0.001f;
        Agent.SetDestination(target);
    }

    public void BeginStep() => m_AIGroundMoveStopping = false;

    /// <returns>whether the hero walks by its agent in this step</returns>
    public bool TakeOver()
    {
        bool usesAgent = IsRemoteControlled();
        if (usesAgent == Agent.Enabled) return usesAgent;
        Agent.Enabled = usesAgent;
        Agent.Warp(Position);
        return usesAgent;
    }

    public Vector3 UpdateAgentMoveGround(float dt)
    {
        if (Control.GetCurrentMove() is not { } record || Control.IsFrozenByDebuff || !m_agentMoveAvailable) return Vector3.Zero;
        Gait gait = TakeAgentGait(record);
        var (velocity, fall) = Walk.TakeGroundVelocity(dt);
        if (Control.CanMove) return WalkToDestination(gait, velocity, dt) + fall;
        Agent.Warp(Position);
        if (Control.TargetObj != null && !Hero.IsLandCapturing() && !Hero.IsDashStart()) Control.TurnTowards(Control.TargetPos - Position);
        return gait.Stop(velocity, dt) + fall;
    }

    private Vector3 WalkToDestination(Gait gait, Vector3 velocity, float dt)
    {
        EnsureAgentLocatedSameHeight();
        float stopDistance = StopDistance();
        Agent.StoppingDistance = Control.TargetObj is KyStageLand ? MathF.Max(stopDistance, Control.m_ignoreAgentDist) : stopDistance;

        Vector3 goal = Copy.IsOwnerStanding ? Copy.ExpectedPlace : Control.TargetPos;
        Vector3 way = (Agent.HasPath ? Agent.PathEndPosition : goal) - Position;
        float distance = MathF.Abs(way.Y) < 1 ? Flat(way).Length() : way.Length();
        float speed = Walk.GroundSpeed(velocity);
        Vector3 direction = Flat(way).Normalized();
        bool isDetour = Agent.HasPath && FollowPath(ref direction, distance, speed * dt);
        bool isAtItsEnd = distance <= StrandedReach || Agent.Transform.Position.Y - Position.Y > HighestStep;
        Vector3 down = default;
        m_isSteppingOff = !isDetour && (isAtItsEnd || m_isSteppingOff) && FindWayDown(goal, out down);
        if (m_isSteppingOff)
        {
            Control.TurnTowards(down);
            return gait.Drive(velocity, speed, down, dt);
        }
        if (!isDetour && distance - stopDistance <= gait.BrakingDistance(speed))
        {
            Control.TurnTowards(distance > stopDistance ? way : Control.TargetPos - Position);
            return Arrive(gait.Stop(velocity, dt));
        }
        Control.TurnTowards(direction);
        return gait.Drive(velocity, speed, Walk.AlongGround(direction), dt);
    }

    /// <summary>
    /// Leaps, pushes and cards put heroes on crates and roofs, from which no way leads on. They step off where one leads on below.
    /// </summary>
    private bool FindWayDown(Vector3 goal, out Vector3 direction)
    {
        direction = Vector3.Transform(Flat(goal - Position).Normalized(), Maths.Euler(0, s_turnsOff[m_turnOff], 0));
        if (Agent.IsOnMesh && Agent.Path.Status != PathStatus.Partial) m_turnOff = 0;
        else if (LeadsDown(direction, goal)) return true;
        else m_turnOff = (m_turnOff + 1) % s_turnsOff.Length;       // a step tries one, since each is a search
        return false;
    }

    private bool LeadsDown(Vector3 direction, Vector3 goal)
    {
        Vector3 knee = Position + KneeHeight;
        return !Control.HitsStage(knee, direction, out _, StepOff)
            && Control.HitsStage(knee + direction * StepOff, -Vector3.UnitY, out RayHit floor, KneeHeight.Y + LongestStepOff)
            && NavMesh.CalculatePath(floor.Point, goal, Agent.AreaMask, m_wayDown) && m_wayDown.Status == PathStatus.Complete;
    }

    /// <summary>A hero that runs wild corners and stops as sharply as it is fast.</summary>
    private Gait TakeAgentGait(KyMasterDataHeroMoveRecord move)
    {
        Gait gait = Walk.TakeGait(move);
        if (!Hero.IsBerserkDebuff || Control.Pushes.IsTransported) return gait;
        float haste = MathF.Max(1, Control.WithSpeedBuffs(1));
        return gait with { Acceleration = gait.Acceleration * haste, Brake = gait.Brake * haste * haste };
    }

    /// <summary>Who drops off a ledge can leave its agent in the air before it, on no mesh.</summary>
    private void EnsureAgentLocatedSameHeight()
    {
        if (IsOnMesh && MathF.Abs(Agent.Transform.Position.Y - Position.Y) <= AgentHeightLimit) return;
        if (NavMesh.SamplePosition(Position, out Vector3 onMesh, AgentHeightLimit, Agent.AreaMask)) Agent.Warp(onMesh);
    }

    private float StopDistance()
    {
        const float gap = 0.1f;
        if (Copy.IsOwnerStanding || (Agent.HasPath && Agent.Path.Status == PathStatus.Partial)) return gap;
        KyBattleObject? target = Control.TargetObj;
        if (target == null) return Hero.DischargeRadius;
        if (target is KyStageLand land)
        {
            if (land.GroupId == Hero.GroupId) return Hero.Radius + MathF.Min(land.AreaSize, Control.m_stopDistanceAtFriendLand);
            return (Hero.IsLandCapturing() ? Hero.DischargeRadius : Hero.Radius) + land.Radius + gap;
        }
        float touching = target.DischargeRadius + Hero.DischargeRadius + gap;
        return IsHero(target) ? MathF.Max(Control.m_stopDistanceAtHero, touching) : touching;
    }

    /// <summary>Takes the direction from the agent while the end is far or hidden, and keeps the agent with the body.</summary>
    /// <returns>whether something stands between the hero and a goal that seems near</returns>
    private bool FollowPath(ref Vector3 direction, float distance, float stride)
    {
        bool isFar = Agent.StoppingDistance < distance - 1.5f * Agent.Radius;
        bool isDetour = !isFar && IsWayBlocked(direction, distance);
        if (isDetour) Agent.StoppingDistance = 0;
        KeepAgentNear(distance, stride);

        // A body that ran beside its agent would catch on the corners that the agent clears: it makes for a point on the agent's way.
        Vector3 place = Agent.Transform.Position, desired = Flat(Agent.DesiredVelocity).Normalized();
        if (desired == Vector3.Zero) desired = Flat(Agent.SteeringTarget - place).Normalized();
        if (isFar || isDetour) direction = (Flat(place - Position) + desired * PursuitDistance).Normalized();
        return isDetour;
    }

    private bool IsWayBlocked(Vector3 direction, float distance)
    {
        if (Agent.Path.Corners.Length > 2
            && (Agent.RemainingDistance > distance + DetourLength || Control.HitsStage(Position + KneeHeight, direction, out _, WallReach)))
            return true;
        return Hero.IsBerserkDebuff && KyBattleController.ModifyBerserkMove && Control.HitsStage(Position, direction, out _, distance);
    }

    private void KeepAgentNear(float distance, float stride)
    {
        ReadOnlySpan<Vector3> corners = Agent.Path.Corners;
        Vector3 lead = Flat(corners[0] - Position), segment = Flat(corners[1] - corners[0]).Normalized();
        float along = Vector3.Dot(lead, segment);
        if (Agent.IsOnLink) return;
        bool isAstray = along < -AgentLeadTolerance || lead.Length() > AgentLeadLimit;
        if (isAstray || distance < Agent.StoppingDistance) CallBack();
        else if (along > AgentLeadTolerance) Move(-segment * (along / 2));
        else if (along < 0) Move(segment * MathF.Min(stride - along, Flat(corners[1] - corners[0]).Length()));
    }

    /// <summary>An agent beside a body that stands off the mesh shows it the way back.</summary>
    private void CallBack()
    {
        Vector3 place = Agent.Transform.Position;
        if (!Agent.Warp(Position)) Agent.Warp(place);
    }

    private Vector3 Arrive(Vector3 velocity)
    {
        if (velocity == Vector3.Zero && Vector3.DistanceSquared(Agent.Transform.Position, Position) > 1) CallBack();
        m_AIGroundMoveStopping = true;
        return velocity;
    }
}
