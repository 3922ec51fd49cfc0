namespace Vandrix;

// Walking without a stick: the agent finds the way, and the body follows it by its own gait.
public partial class KyBattleHeroControl
{
    private const float DestinationReach = 3, AgentHeightLimit = 2, DetourLength = 1.5f;

    /// <summary>How far the agent may be from the body, how far it leads, and how far beyond it the body aims.</summary>
    private const float AgentLeadLimit = 1.2f, AgentLeadTolerance = 0.5f, PursuitDistance = 0.8f;

    /// <summary>So near to the end of its way a hero looks for a way down: so far ahead, and no deeper than that.</summary>
    private const float StrandedReach = 1, StepOff = 1.5f, LongestStepOff = 6;

    private static readonly int s_jumps = 1 << NavMesh.AreaFromName("Jump");

    /// <summary>
    /// Whether the hero walks by its agent: a computer player always, a copy while it goes for a target or back to its standing owner.
    /// </summary>
    public bool IsRemoteControlled()
    {
        if (m_battlePlayer is null || IsEnableAI) return true;
        if (!KyBattleController.IsReplayOrSpectate() && m_battlePlayer.m_userType != EUserType.Other) return false;
        if (IsInOrAfterHeroAction) return false;
        if (IsOwnerStanding) return Flat(m_remotePos - Position).LengthSquared() > OwnerReach * OwnerReach;
        return TargetObj != null && (SkillTargetObj == null || SkillTargetObj == TargetObj);
    }

    public void SetDestination(Vector3 target)
    {
        if (!IsAgentOnMesh) return;
        // Who has just come out of a warp cannot go back through it before leaving it.
        m_agent.AreaMask = KyBattleController.IsInWarpArea(m_hero) ? m_agent.AreaMask & ~s_jumps : m_agent.AreaMask | s_jumps;
        if (IsOwnerStanding) target = m_remotePos;
        if (NavMesh.SamplePosition(target, out Vector3 onMesh, DestinationReach, m_agent.AreaMask))
            target = onMesh + Vector3.UnitY * 0.001f;
        m_agent.SetDestination(target);
    }

    protected Vector3 UpdateAgentMoveGround(float dt)
    {
        if (m_curMove is null || IsFrozenByDebuff || !m_agentMoveAvailable) return Vector3.Zero;
        Gait gait = TakeAgentGait(m_curMove);
        var (velocity, fall) = TakeGroundVelocity(dt);
        if (CanMove) return WalkToDestination(gait, velocity, dt) + fall;
        m_agent.Warp(Position);
        if (TargetObj != null && !m_hero.IsLandCapturing() && !m_hero.IsDashStart()) TurnTowards(TargetPos - Position);
        return gait.Stop(velocity, dt) + fall;
    }

    private Vector3 WalkToDestination(Gait gait, Vector3 velocity, float dt)
    {
        EnsureAgentLocatedSameHeight();
        float stopDistance = StopDistance();
        m_agent.StoppingDistance = TargetObj is KyStageLand ? MathF.Max(stopDistance, m_ignoreAgentDist) : stopDistance;

        Vector3 goal = IsOwnerStanding ? m_remotePos : TargetPos;
        Vector3 way = (m_agent.HasPath ? m_agent.PathEndPosition : goal) - Position;
        float distance = MathF.Abs(way.Y) < 1 ? Flat(way).Length() : way.Length();
        float speed = GroundSpeed(velocity);
        Vector3 direction = Flat(way).Normalized();
        bool isDetour = m_agent.HasPath && FollowPath(ref direction, distance, speed * dt);
        if (!isDetour && distance <= StrandedReach && FindWayDown(goal, out Vector3 down))
        {
            TurnTowards(down);
            return gait.Drive(velocity, speed, down, dt);
        }
        if (!isDetour && distance - stopDistance <= gait.BrakingDistance(speed))
        {
            TurnTowards(distance > stopDistance ? way : TargetPos - Position);
            return Arrive(gait.Stop(velocity, dt));
        }
        TurnTowards(direction);
        return gait.Drive(velocity, speed, AlongGround(direction), dt);
    }

    /// <summary>
    /// Leaps, pushes and cards put heroes on crates and roofs, from which no way leads on. They step off where one leads on below.
    /// </summary>
    private bool FindWayDown(Vector3 goal, out Vector3 direction)
    {
        direction = Flat(goal - Position).Normalized();
        if (m_agent.IsOnMesh && m_agent.Path.Status != PathStatus.Partial) return false;
        Vector3 step = Position + direction * StepOff + KneeHeight;
        return HitsStage(step, -Vector3.UnitY, out RayHit floor, KneeHeight.Y + LongestStepOff)
            && NavMesh.CalculatePath(floor.Point, goal, m_agent.AreaMask, tempPath) && tempPath.Status == PathStatus.Complete;
    }

    /// <summary>A hero that runs wild corners and stops as sharply as it is fast.</summary>
    private Gait TakeAgentGait(KyMasterDataHeroMoveRecord move)
    {
        Gait gait = TakeGait(move);
        if (!m_hero.IsBerserkDebuff || Pushes.IsTransported) return gait;
        float haste = MathF.Max(1, WithSpeedBuffs(1));
        return gait with { Acceleration = gait.Acceleration * haste, Brake = gait.Brake * haste * haste };
    }

    /// <summary>Who drops off a ledge can leave its agent in the air before it, on no mesh.</summary>
    private void EnsureAgentLocatedSameHeight()
    {
        if (IsAgentOnMesh && MathF.Abs(m_agentTrans.Position.Y - Position.Y) <= AgentHeightLimit) return;
        if (NavMesh.SamplePosition(Position, out Vector3 onMesh, AgentHeightLimit, m_agent.AreaMask)) m_agent.Warp(onMesh);
    }

    private float StopDistance()
    {
        const float gap = 0.1f;
        if (IsOwnerStanding || (m_agent.HasPath && m_agent.Path.Status == PathStatus.Partial)) return gap;
        if (TargetObj == null) return m_hero.DischargeRadius;
        if (TargetObj is KyStageLand land)
        {
            if (land.GroupId == m_hero.GroupId) return m_hero.Radius + MathF.Min(land.AreaSize, m_stopDistanceAtFriendLand);
            return (m_hero.IsLandCapturing() ? m_hero.DischargeRadius : m_hero.Radius) + land.Radius + gap;
        }
        float touching = TargetObj.DischargeRadius + m_hero.DischargeRadius + gap;
        return IsHero(TargetObj) ? MathF.Max(m_stopDistanceAtHero, touching) : touching;
    }

    /// <summary>Takes the direction from the agent while the end is far or hidden, and keeps the agent with the body.</summary>
    /// <returns>whether something stands between the hero and a goal that seems near</returns>
    private bool FollowPath(ref Vector3 direction, float distance, float stride)
    {
        bool isFar = m_agent.StoppingDistance < distance - 1.5f * m_agent.Radius;
        bool isDetour = !isFar && IsWayBlocked(direction, distance);
        if (isDetour) m_agent.StoppingDistance = 0;
        KeepAgentNear(distance, stride);

        // A body that ran beside its agent would catch on the corners that the agent clears: it makes for a point on the agent's way.
        Vector3 desired = Flat(m_agent.DesiredVelocity).Normalized();
        if (desired == Vector3.Zero) desired = Flat(m_agent.SteeringTarget - m_agentTrans.Position).Normalized();
        if (isFar || isDetour) direction = (Flat(m_agentTrans.Position - Position) + desired * PursuitDistance).Normalized();
        return isDetour;
    }

    private bool IsWayBlocked(Vector3 direction, float distance)
    {
        if (m_agent.Path.Corners.Length > 2 && m_agent.RemainingDistance > distance + DetourLength) return true;
        return m_hero.IsBerserkDebuff && KyBattleController.ModifyBerserkMove && HitsStage(Position, direction, out _, distance);
    }

    private void KeepAgentNear(float distance, float stride)
    {
        ReadOnlySpan<Vector3> corners = m_agent.Path.Corners;
        Vector3 lead = Flat(corners[0] - Position), segment = Flat(corners[1] - corners[0]).Normalized();
        float along = Vector3.Dot(lead, segment);
        if (m_agent.IsOnLink) return;
        bool isAstray = along < -AgentLeadTolerance || lead.Length() > AgentLeadLimit;
        if (isAstray || distance < m_agent.StoppingDistance) m_agent.Warp(Position);
        else if (along > AgentLeadTolerance) MoveAgent(-segment * (along / 2));
        else if (along < 0) MoveAgent(segment * MathF.Min(stride - along, Flat(corners[1] - corners[0]).Length()));
    }

    private Vector3 Arrive(Vector3 velocity)
    {
        if (velocity == Vector3.Zero && Vector3.DistanceSquared(m_agentTrans.Position, Position) > 1) m_agent.Warp(Position);
        m_AIGroundMoveStopping = true;
        return velocity;
    }
}
