/*
 * Collects what physics reports around the body and turns it into corrections of its movement.
 * CollisionStayStep and TriggerStayStep fill the lists of walls, belts and jets between two fixed
 * steps. FixedUpdateMove then calls MoveJet, MoveWallSlide, MakeRoom and MoveBeltConveyor in that
 * order, and ClearContacts empties the lists once the step is over. The first three change a
 * velocity, while the belt adds to a distance, so the two kinds of result must be kept apart.
 */
namespace Vandrix;

// What the second body touches: walls, belts, jets and the room of heroes. A step reads what the step before has reported.
public sealed partial class KyBattleHeroVarideControl
{
    /// <summary>What is steeper than 30 degrees counts as a wall; one that is met at less than 60 degrees stands ahead.</summary>
    private const float WallNormalY = 0.8660254f, HeadOn = 0.49999997f;
    private const float InWallSeparation = -0.2f, KneeHeight = 0.5f;

    private readonly List<Vector3> m_wallList = [];
    private readonly List<KyBeltConveyor> m_beltConveyorList = [];
    private readonly List<JetParam> m_enterJetParamList = [];
    /// <summary>
    /// ClearContacts leaves both alone: MakeRoom spends the first, and the second must outlast its
    /// step, so that CarriedVelocity can hand it on as momentum in the step that finds no belt.
    /// </summary>
    private Vector3 m_dischargeVec, m_preBeltConveyorSpeed;
    private bool m_isOnBeltConveyor, m_isInWall;
    private float m_inWallTime;

    /// <summary>With what a belt has given a body that has just left it.</summary>
    private Vector3 CarriedVelocity => m_beltConveyorList.Count == 0 ? m_heroVaride.Speed + m_preBeltConveyorSpeed : m_heroVaride.Speed;

    public bool CheckWallHit()
    {
        foreach (Vector3 wall in m_wallList)
            if (Vector3.Dot(wall, -Transform.Forward) > HeadOn) return true;
        return false;
    }

    public bool GetWallNormal(out Vector3 n)
    {
        n = Vector3.Zero;
        foreach (Vector3 wall in m_wallList) n += wall;
        n = n.Normalized();
        return m_wallList.Count > 0;
    }

    protected override void CollisionStayStep(Collision collision)
    {
        // One collision gives at most one wall, the contact with the flattest normal. With normals
        // of Y 0.9, 0.5 and 0.1 the first is passed over as floor and the last is kept.
        Vector3? wall = null;
        float steepest = WallNormalY;
        foreach (ContactPoint contact in collision.Contacts)
        {
            // This stands before the wall test, so a deep contact with a floor counts too.
            m_isInWall |= contact.Separation < InWallSeparation;
            if (MathF.Abs(contact.Normal.Y) >= steepest) continue;

            steepest = MathF.Abs(contact.Normal.Y);
            wall = contact.Normal;
        }
        if (wall is not null) m_wallList.Add(wall.Value);
        AddBeltConveyorList(collision.SceneObject);
    }

    protected override void TriggerStayStep(Collider other)
    {
        SceneObject touched = other.SceneObject;
        if (touched.Layer == LAYER_ID_DEFAULT || touched.Layer == LAYER_ID_BULLETOBJ) AddBeltConveyorList(touched);
        if (touched.Layer != LayerId.BattleArea) return;

        if (touched.Tag.Contains("DischargeArea", StringComparison.Ordinal))
        {
            // At the very centre there is no direction away, so the area's own backward direction
            // decides.
            Vector3 away = Flat(Position - other.Bounds.Center).Normalized();
            m_dischargeVec += away == Vector3.Zero ? -other.Transform.Forward : away;
        }
        else if (touched.Tag.Contains("JetArea", StringComparison.Ordinal) && touched.TryGetComponent(out KyStageJet? jet))
        {
            if (!m_enterJetParamList.Contains(jet.m_jetParam)) m_enterJetParamList.Add(jet.m_jetParam);
        }
    }

    private void AddBeltConveyorList(SceneObject touched)
    {
        if (m_owner == null || touched.Tag != KyBeltConveyor.BeltTag || !touched.TryGetComponent(out KyBeltConveyor? belt)) return;
        // A belt may report both a collision and a trigger; listing it twice would double its
        // speed.
        if (m_beltConveyorList.Contains(belt) || !belt.IsTargetGroupId(m_owner.Hero.GroupId)) return;
        if (belt.m_priority < PULL_PRIORITY.SKILL || !m_heroVaride.IsMuteki(true)) m_beltConveyorList.Add(belt);
    }

    private void ClearContacts()
    {
        m_wallList.Clear();
        m_beltConveyorList.Clear();
        m_enterJetParamList.Clear();
        m_isInWall = false;
    }

    private void MoveJet(ref Vector3 move, float dt) => Jets.Lift(m_enterJetParamList, Position, ref move, dt);

    private void MoveWallSlide(ref Vector3 move, float dt)
    {
        Vector3 normal = Vector3.Zero;
        foreach (Vector3 wall in m_wallList)
            if (Vector3.Dot(wall, move) < 0) normal += wall;
        if (normal == Vector3.Zero) return;

        normal = normal.Normalized();
        // Takes out the part of the velocity that runs into the walls. With move (3, 0, 4) and
        // normal (-1, 0, 0) the dot product is -3, the correction (-3, 0, 0) and the result (0, 0,
        // 4).
        Vector3 correction = -normal * Vector3.Dot(move, normal);
        // In the air a slanted wall must not change the speed of the fall.
        if (!m_heroVaride.IsGround()) correction.Y = 0;
        move += correction;
        MoveAgent(correction * dt);
    }

    private void WatchWalls()
    {
        m_inWallTime = m_isInWall ? m_inWallTime + KyGameTimer.System.unscaledDeltaTime : 0;
        if (m_inWallTime < m_wallWarpTime) return;

        WarpBackOwnerJump(false);
        m_inWallTime = 0;
    }

    private void MakeRoom(ref Vector3 move, float dt)
    {
        // Overlapping areas settle the direction, not the strength, and opposite ones cancel out.
        Vector3 away = m_dischargeVec.Normalized() * m_dischargePower;
        m_dischargeVec = Vector3.Zero;
        if (away == Vector3.Zero) return;

        move += away * Time.Scale;
        MoveAgent(away * dt);
    }

    /// <summary>Only the hero's client decides that it rides a belt.</summary>
    private void MoveBeltConveyor(ref Vector3 slide)
    {
        m_preBeltConveyorSpeed = Vector3.Zero;
        if (IsLocalOwner) m_isOnBeltConveyor = !m_isDead && m_beltConveyorList.Count > 0;
        if (!m_isOnBeltConveyor || m_isDead) return;

        Vector3 speed = Vector3.Zero;
        foreach (KyBeltConveyor belt in m_beltConveyorList)
            if (belt != null) speed += belt.GetScrollVec(Position);

        Vector3 knee = Position + Vector3.UnitY * KneeHeight, direction = speed.Normalized();
        // Stops the body's edge at a wall. With radius 0.3, a step of 0.02 and speed 5 the ray is
        // 0.4 long; a hit at 0.35 leaves 0.05 of way, which is a speed of 2.5.
        float radius = m_heroVaride.Radius, reach = speed.Length() * Time.FixedStep + radius;
        if (Physics.RayCast(knee, direction, out RayHit wall, reach, LAYER_MASK_BG, TriggerHits.Ignore))
            speed = direction * (MathF.Max(0, wall.Distance - radius) / Time.FixedStep);
        m_preBeltConveyorSpeed = speed;
        slide += speed * Time.FixedStep;
    }
}
