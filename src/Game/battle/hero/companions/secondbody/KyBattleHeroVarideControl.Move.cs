/*
 * Moves the second body by one fixed step. FixedUpdateMove first asks StayWithOwner whether a
 * scene holds the body; if not, UpdateOwnMove yields a velocity, in the air or along the agent's
 * path, which the contact methods then correct. That velocity goes to SetMove, while belts and the
 * correction of a copy collect in a separate slide. The navigation agent is a second object that
 * must be moved along with the body, and m_remotePos is carried forward too, so that a copy knows
 * where it ought to be.
 */
namespace Vandrix;

// One fixed step of the second body: a velocity along its agent's path, and a slide that is added to its place.
public sealed partial class KyBattleHeroVarideControl
{
    private const float BackPushSeconds = 1.8f, AtRest = 0.00001f;
    /// <summary>A path that turns back by more than 120 degrees.</summary>
    private const float TurnsBack = -0.50000006f;
    /// <summary>An agent that is farther from the body is drawn back to it, or put there.</summary>
    private const float AgentLeadTolerance = 0.5f, AgentLeadLimit = 3;

    private float m_dischargeBackTime;

    protected override void FixedStep()
    {
        if (m_owner != null && m_owner.Hero.IsReady()) FixedUpdateMove(Time.FixedStep * m_heroVaride.localTimeScale);
        // Runs even when no move was made, or old contacts would pile up until the hero is ready.
        ClearContacts();
    }

    private void FixedUpdateMove(float dt)
    {
        if (m_dischargeBackTime > 0)
        {
            // For 1.8 seconds after the hero's special this replaces what the areas have reported,
            // and MakeRoom turns it into a push backwards, away from where she faces.
            m_dischargeBackTime -= dt;
            m_dischargeVec = -OwnerPlace.Forward;
            m_heroVaride.SetRotation(OwnerPlace.Rotation);
        }
        if (StayWithOwner()) return;

        Vector3 move = UpdateOwnMove(dt), slide = Vector3.Zero;
        AnchorLanding(move, dt);
        StepOffLedge(ref move);
        MoveJet(ref move, dt);
        MoveWallSlide(ref move, dt);
        if (IsLocalOwner) WatchWalls();
        MakeRoom(ref move, dt);
        MoveBeltConveyor(ref slide);
        m_heroVaride.SetMove(move);

        bool isCorrected = !IsLocalOwner && AdjustToRemotePos(move, ref slide, dt);
        if (!isCorrected && !m_isOnBeltConveyor) return;

        m_heroVaride.AddMove(ref slide);
        MoveAgent(slide);
        m_remotePos += slide;
    }

    /// <returns>whether one of its hero's scenes decides where it is</returns>
    private bool StayWithOwner()
    {
        // Rank matters here. The entrance keeps the body behind its hero in each step; for other
        // scenes UpdateMove places it in the frame, so nothing is done here.
        if (IsStartEvent) WarpBackOwner(false);
        else if (IsEvent) return true;
        else if (IsSkillEventEnd)
        {
            Warp(OwnerPlace.Position + OwnerPlace.TransformDirection(m_hsEndAdjustPos), false, false);
            m_dischargeBackTime = BackPushSeconds;
            return true;
        }
        else if (!IsVuvudiruSpecialKill) return false;
        else
        {
            // The lock is good for one step and has to be set again to hold longer.
            if (!isPositionLock) WarpEqualOwner();
            isPositionLock = false;
        }
        m_heroVaride.SetRotation(OwnerPlace.Rotation);
        return true;
    }

    private Vector3 UpdateOwnMove(float dt)
    {
        // A differing count means that the hero's client has warped the body. The copy jumps to
        // the received place, adopts the count so that it does so once, and stands still for this
        // step.
        if (!IsLocalOwner && m_remoteWarpCount != m_syncLocalWarpCount)
        {
            Warp(m_remotePos, false, false);
            m_syncLocalWarpCount = m_remoteWarpCount;
            return Vector3.Zero;
        }
        if (!m_heroVaride.IsGround()) return UpdateMoveAir(dt);
        // With a jump back pending it waits on the ground.
        return m_isWarpReservation ? Vector3.Zero : UpdateAgentMoveGround(dt);
    }

    /// <summary>The place where a copy ought to be does not fall through the floor.</summary>
    private void AnchorLanding(Vector3 move, float dt)
    {
        // UpdateMoveAir has already moved m_remotePos by this fall; if the floor lies within the
        // step, the point of impact replaces it.
        if (move.Y >= -AtRest || m_heroVaride.IsGround()) return;

        float way = move.Length() * dt;
        if (Physics.SphereCast(Position, m_heroVaride.Radius, move.Normalized(), out RayHit hit, way, LAYER_MASK_BG, TriggerHits.Ignore))
            m_remotePos = hit.Point;
    }

    private void StepOffLedge(ref Vector3 move)
    {
        // Standing still more than 1 above the hero, it is pushed forward at walking speed until
        // it drops down to her.
        bool isAboveOwner = Position.Y - OwnerPlace.Position.Y > 1 && m_heroVaride.IsGround();
        if (isAboveOwner && move.LengthSquared() <= AtRest && m_curMove is not null)
            move += Transform.Forward * (m_curMove.move_max * m_speedRate);
    }

    private Vector3 UpdateMoveAir(float dt)
    {
        if (IsAgentOnMesh) m_agent.Warp(Position);
        Vector3 velocity = CarriedVelocity;
        // A body that falls almost straight down could stay caught on an edge. It drifts away from
        // the wall, or backwards without one, and keeps its falling speed.
        if (Flat(velocity).LengthSquared() < 1)
            velocity = (GetWallNormal(out Vector3 normal) ? normal : -Transform.Forward) with { Y = velocity.Y };
        m_remotePos += velocity * dt;
        return velocity;
    }

    private Vector3 UpdateAgentMoveGround(float dt)
    {
        if (m_curMove is null || m_heroVaride.IsFreezeDebuff(false)) return Vector3.Zero;

        // A row of 4 with a speed rate of 1.2 gives 4.8, and with a dash rate of 1.5 it gives 7.2.
        m_agent.Speed = m_curMove.move_max * m_speedRate * (IsDashing ? m_dashRate : 1);
        var gait = new Gait(m_agent.Speed, m_curMove.move_acc, m_curMove.move_brake);
        Vector3 velocity = CarriedVelocity;
        m_remotePos += velocity * dt;
        if (CanMove) return WalkToTarget(gait, velocity, dt);

        m_agent.Warp(Position);
        if (m_targetObj != null && !m_heroVaride.IsLandCapturing()) TurnTowards(m_targetPos - Position);
        return gait.Stop(velocity, dt);
    }

    private Vector3 WalkToTarget(Gait gait, Vector3 velocity, float dt)
    {
        // Height differences below 1 do not count: 3 across and 0.6 up is a distance of 3, not
        // 3.06, so a small step does not keep it from stopping.
        Vector3 level = MathF.Abs(Position.Y - m_targetPos.Y) < 1 ? Position with { Y = m_targetPos.Y } : Position;
        m_target_dist = Vector3.Distance(m_targetPos, level);
        m_agent.StoppingDistance = m_targetObj == null ? m_heroVaride.DischargeRadius : MathF.Max(m_healDistance, m_stopDistanceAtHero);

        float speed = velocity.Length();
        Vector3 direction = Flat(m_targetPos - Position).Normalized();
        if (m_agent.HasPath && m_agent.Path.Status != PathStatus.Invalid) FollowPath(ref direction, level, speed * dt);
        direction = Vector3.Transform(direction, Maths.FromTo(Vector3.UnitY, m_heroVaride.GetGroundNormal()));

        // It drives on while the way left is at least the braking distance at its present speed,
        // and brakes from then on, so that it comes to rest near the stopping distance.
        float remaining = m_target_dist - m_agent.StoppingDistance;
        if (remaining >= MathF.Max(float.Epsilon, gait.BrakingDistance(speed)))
        {
            TurnTowards(direction);
            return gait.Drive(velocity, speed, direction, dt);
        }
        if (remaining > float.Epsilon || m_targetObj != null) TurnTowards(m_targetPos - Position);
        velocity = gait.Stop(velocity, dt);
        if (velocity == Vector3.Zero) m_agent.Warp(Position);
        return velocity;
    }

    /// <summary>Takes the direction from the agent while the hero is far, and keeps the agent with the body.</summary>
    private void FollowPath(ref Vector3 direction, Vector3 level, float stride)
    {
        bool isFar = m_target_dist - 1.5f * m_agent.Radius > m_agent.StoppingDistance;
        if (isFar && m_agent.DesiredVelocity != Vector3.Zero) direction = Flat(m_agent.DesiredVelocity).Normalized();

        Vector3 corner = m_agent.Path.Corners[1], lead = Flat(m_agent.Path.Corners[0] - level);
        Vector3 segment = Flat(corner - m_agent.Path.Corners[0]).Normalized();
        float along = Vector3.Dot(direction, segment), gap = lead.Length() * MathF.Abs(along);
        // In the stopping range the agent sits on the body. Otherwise the lead decides: above 3 it
        // is put back, above 0.5 drawn back by half. A lead of 2 at a cosine of 0.9 makes a gap of
        // 1.8 and a pull of 0.9.
        if (m_target_dist < m_agent.StoppingDistance) m_agent.Warp(Position);
        else if (along < TurnsBack)
        {
            // Pushes the agent past the turn, so that body and agent do not keep turning back to
            // each other.
            MoveAgent(segment * (gap + MathF.Max(AgentLeadTolerance, stride)));
            direction = Flat(corner - level).Normalized();
        }
        else if (along < float.Epsilon) return;
        else if (gap > AgentLeadLimit && !m_agent.IsOnLink) m_agent.Warp(level);
        else if (gap > AgentLeadTolerance) MoveAgent(-lead.Normalized() * (gap / 2));
    }

    private void TurnTowards(Vector3 direction) => m_heroVaride.MoveRotation(ref direction);

    private void MoveAgent(Vector3 offset)
    {
        if (IsAgentOnMesh) m_agent.Move(offset);
    }
}
