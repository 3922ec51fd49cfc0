/*
 * Works out the velocity of the tracking body for one physics step. CheckSurface looks at the
 * ground below and ahead, and Move uses its findings to steer on the ground or carry on through
 * the air, then takes out what runs into walls. Those walls come from _collisionStay, which
 * collects their normals in m_wallList. On the ground a navigation agent finds the path while the
 * body does the moving, so several steps warp or nudge the agent to keep it beside the body.
 */
namespace Vandrix;

// One step of the body: over the ground, through the air, along walls.
public sealed partial class KyBattleSkillTracking
{
    private const int m_layerMask = LayerFlag.DefaultAndStageCollider;
    private const float Epsilon = 1e-5f, LookAhead = 1.4f, HopSpeed = 4;

    /// <summary>It reaches its speed in a fifth of a second.</summary>
    private const float AccelerationRate = 5;

    /// <summary>The upward part of a surface's normal up to which it is a wall: steeper than 30 degrees.</summary>
    private const float WallSlope = 0.8660254f;

    /// <summary>How far the agent may be above or below the body, how far ahead, and from where on it is held back.</summary>
    private const float AgentHeightGap = 2, LostDrift = 3, HeldDrift = 0.5f;

    /// <summary>The cosine of a turn of about 120 degrees.</summary>
    private const float SharpTurn = -0.50000006f;

    private readonly List<Vector3> m_wallList = [];
    /// <summary>
    /// As of the last CheckSurface. Both front flags are false whenever the body is off the ground.
    /// </summary>
    private bool m_IsGrounded, m_IsFrontGrounded, m_IsCheckGroundedFrontWall;
    private Vector3 m_GroundNormal = Vector3.UnitY;

    public void _collisionStay(Collision aOther)
    {
        // Starts as flat ground, so a collision without contacts adds nothing. Normals with an
        // upward part of 1 and 0.2 give 0.2, a wall; 0.95 alone is floor. Each collision adds one
        // wall at most.
        Vector3 steepest = Vector3.UnitY;
        foreach (ContactPoint contact in aOther.Contacts)
            if (MathF.Abs(contact.Normal.Y) <= MathF.Abs(steepest.Y)) steepest = contact.Normal;
        if (MathF.Abs(steepest.Y) <= WallSlope) m_wallList.Add(steepest);
    }

    private static Vector3 Flat(Vector3 v) => v with { Y = 0 };

    private static bool HitsStage(Vector3 from, float radius, Vector3 direction, float length) =>
        Physics.SphereCast(from, radius, direction, out _, length, m_layerMask, TriggerHits.Ignore);

    private void CheckSurface(float dt)
    {
        Vector3 feet = BodyPosition, velocity = m_rigidbody.Velocity, heading = velocity.Normalized();
        // The ray starts 0.1 above the feet and is 0.2 long, so ground up to 0.1 below them still
        // counts.
        m_IsGrounded =
            Physics.RayCast(feet + Vector3.UnitY * 0.1f, -Vector3.UnitY, out RayHit ground, 0.2f, m_layerMask, TriggerHits.Ignore);
        m_GroundNormal = m_IsGrounded ? ground.Normal : Vector3.UnitY;
        // The sphere sinks from 1 above the feet to 0.5 below, and its radius adds 0.4: on a level
        // way a drop of 0.8 ahead is still ground, one of 1.2 is not.
        m_IsFrontGrounded = m_IsGrounded
            && HitsStage(feet + heading * LookAhead + velocity * dt + Vector3.UnitY, 0.4f, -Vector3.UnitY, 1.5f);
        // Asked only when no ground lies ahead, to tell a wall from a drop. At 0.5 up, with a
        // radius of 0.475, the sphere just clears a level floor.
        m_IsCheckGroundedFrontWall = m_IsGrounded && !m_IsFrontGrounded && heading != Vector3.Zero
            && HitsStage(feet + Vector3.UnitY * 0.5f, 0.475f, heading, LookAhead);
    }

    private void Move(float dt)
    {
        // The position told by the network moves along with the body, so the difference between
        // the two stays the same.
        m_remotePos += BodyPosition - m_prePos;
        m_prePos = BodyPosition;
        if (m_rigidbody.IsKinematic) return;

        // Added by hand because SetUp of the figure switches the body's own gravity off. A gravity
        // of 10 and a step of 0.02 s give 0.2 per step.
        Vector3 fall = Physics.Gravity * Time.FixedStep;
        if (!m_isTracking || m_stopTracking || m_target == null || m_target.IsInvisible() || m_target.Hp <= 0)
        {
            // Sideways speed is dropped at once; only the fall goes on.
            m_rigidbody.Velocity = Vector3.UnitY * m_rigidbody.Velocity.Y + fall;
            return;
        }
        Vector3 velocity = m_IsGrounded ? SteerOnGround(m_target.Transform.Position, dt) : MoveInAir() + fall;
        // At a drop with no wall before it the body hops off the edge instead of walking over it.
        if (m_IsGrounded && !m_IsFrontGrounded && !m_IsCheckGroundedFrontWall) velocity += Transform.Forward + Vector3.UnitY * HopSpeed;
        m_rigidbody.Velocity = SlideAlongWalls(velocity, dt);
    }

    private Vector3 SteerOnGround(Vector3 target, float dt)
    {
        Vector3 here = BodyPosition, velocity = m_rigidbody.Velocity;
        float acceleration = AccelerationRate * m_maxSpeed, speed = velocity.Length();
        Vector3 heading = speed > 0 ? velocity / speed : Transform.Forward;
        m_agent.Speed = m_maxSpeed;
        m_agent.StoppingDistance = m_StopDist;
        bool isOnOtherFloor = !IsAgentPlaced || MathF.Abs(m_agent.Transform.Position.Y - here.Y) > AgentHeightGap;
        // If there is no mesh near enough, the agent stays where it is; without a path the body
        // then heads straight for the target.
        if (isOnOtherFloor && NavMesh.SamplePosition(here, out Vector3 onMesh, AgentHeightGap, m_agent.AreaMask)) m_agent.Warp(onMesh);

        bool hasPath = m_agent.HasPath && m_agent.Path.Status != PathStatus.Invalid;
        Vector3 goal = hasPath ? m_agent.PathEndPosition : target;
        float distance = Vector3.Distance(here, goal) - m_StopDist;
        Vector3 aim = Flat(goal - here).Normalized();
        if (hasPath) aim = OntoGround(FollowAgent(aim, distance, speed * dt));

        // With a top speed of 6 the acceleration is 30, so at full speed the time is 0.2 and
        // braking begins 1.2 before the stopping distance. The braking itself takes 0.6, so there
        // is room to spare.
        float brakingTime = acceleration > 0 ? speed / acceleration : 0;
        if (distance >= speed * brakingTime && distance >= Epsilon)
        {
            TurnTowards(aim, dt);
            return Drive(velocity, heading, aim, acceleration * dt);
        }
        speed = MathF.Max(0, speed - acceleration * dt);
        // Once within the stopping distance it faces the target itself, not the end of the path.
        TurnTowards((distance > 0 ? goal : target) - here, dt);
        if (speed == 0) m_agent.Warp(here);
        return heading * speed;
    }

    /// <summary>Keeps the agent near the body.</summary>
    /// <returns>the way to go</returns>
    private Vector3 FollowAgent(Vector3 aim, float distance, float stride)
    {
        Vector3 here = BodyPosition, corner = m_agent.SteeringTarget, agent = m_agent.Transform.Position;
        // Far from the end the agent's own wish is followed, as it knows the path; close by, the
        // straight aim is kept.
        if (m_StopDist < distance - 1.5f * m_agent.Radius && m_agent.DesiredVelocity != Vector3.Zero)
            aim = Flat(m_agent.DesiredVelocity).Normalized();
        Vector3 drift = Flat(agent - here), segment = Flat(corner - agent).Normalized();
        // The drift counts less the more the aim and the agent's way differ.
        float along = Vector3.Dot(aim, segment), gap = drift.Length() * MathF.Abs(along);

        if (distance < m_StopDist) m_agent.Warp(here);
        else if (along < SharpTurn)
        {
            // On a sharp turn the agent is sent on along its way, and the body makes straight for
            // the corner.
            if (IsAgentPlaced) m_agent.Move(segment * (gap + MathF.Max(HeldDrift, stride)));
            return Flat(corner - here).Normalized();
        }
        else if (along < Epsilon) return aim;
        else if (gap > LostDrift && !m_agent.IsOnLink) m_agent.Warp(here);
        else if (gap > HeldDrift) m_agent.Move(drift.Normalized() * (-gap / 2));
        return aim;
    }

    private Vector3 OntoGround(Vector3 aim)
    {
        // Tilts the aim by the slope of the ground. On level ground the axis is zero and the aim
        // stays as it is.
        Vector3 axis = Vector3.Cross(Vector3.UnitY, m_GroundNormal).Normalized();
        return axis == Vector3.Zero ? aim : Vector3.Transform(aim, Maths.AngleAxis(Maths.Angle(Vector3.UnitY, m_GroundNormal), axis));
    }

    /// <param name="change">of the speed in this step; turning back it is larger</param>
    private Vector3 Drive(Vector3 velocity, Vector3 heading, Vector3 aim, float change)
    {
        float along = Vector3.Dot(heading, aim), speed = velocity.Length();
        // Straight back (-1) doubles the change, so turning round takes less time.
        if (along < 0) return velocity + aim * (change * (1 - along));
        velocity += aim * change;
        // Excess speed is worn off, not cut: with a top speed of 6, a speed of 8 and a change of
        // 0.5, the result is 7.5.
        if (speed > m_maxSpeed + Epsilon) return velocity.Normalized() * MathF.Max(m_maxSpeed, speed - change);
        return velocity.Length() > m_maxSpeed ? velocity.Normalized() * m_maxSpeed : velocity;
    }

    /// <summary>A body that hangs at a wall is pushed off it.</summary>
    private Vector3 MoveInAir()
    {
        if (IsAgentPlaced) m_agent.Warp(BodyPosition);
        Vector3 across = Flat(m_rigidbody.Velocity);
        // Below a sideways speed of 1 the walls decide: their normals add up to a push of length
        // 1, and without walls the body falls straight down.
        if (across.LengthSquared() < 1)
        {
            across = Vector3.Zero;
            foreach (Vector3 wall in m_wallList) across += wall;
            across = across.Normalized();
        }
        return across with { Y = m_rigidbody.Velocity.Y };
    }

    private Vector3 SlideAlongWalls(Vector3 move, float dt)
    {
        Vector3 against = Vector3.Zero, heading = move.Normalized();
        // Walls that the body moves along or away from do not hold it.
        foreach (Vector3 wall in m_wallList)
            if (Vector3.Dot(wall, heading) < -Epsilon) against += wall;
        if (against == Vector3.Zero) return move;
        // Takes out the part that goes into the wall: a move of (3, 0, 4) against a normal of (-1,
        // 0, 0) becomes (0, 0, 4).
        Vector3 normal = against.Normalized(), correction = -normal * Vector3.Dot(move, normal);
        // In the air a leaning wall may neither slow the fall nor lift the body.
        if (!m_IsGrounded) correction.Y = 0;
        if (IsAgentPlaced) m_agent.Move(correction * dt);
        return move + correction;
    }

    private void TurnTowards(Vector3 direction, float dt)
    {
        if (Flat(direction) == Vector3.Zero) return;
        Vector3 angles = Transform.EulerAngles;
        // The shorter way round: from 350 to 10 degrees is 20. With an m_rotSpeed of 180 and a
        // step of 0.02 s the body turns 3.6 of them.
        float left = Maths.DeltaAngle(angles.Y, MathF.Atan2(direction.X, direction.Z) * Maths.RadiansToDegrees);
        Transform.EulerAngles = angles with { Y = angles.Y + Math.Clamp(left, -m_rotSpeed * dt, m_rotSpeed * dt) };
    }
}
