namespace Vandrix;

/// <summary>Tells a flyer where to head next: straight for its destination, or climbing along the way that its agent walks.</summary>
public abstract class FreeFlySteering : Component
{
    private const string LandTag = "LandPoint";
    private const float CornerMargin = 0.01f;

    public SceneObject m_TemplateAgent = null!;

    /// <summary>How far above itself a climbing flyer aims, and the height in the world that it never aims above.</summary>
    public float m_UpMoveSpeed, m_UpMoveMaxHegiht = 25;

    /// <summary>So near to the destination it stops looking for a way.</summary>
    public float m_NearThreshold = 1.5f;
    public float m_HitRadius = 1, m_OffsetNavMeshStartPosY = -0.1f;

    private readonly RayHit[] m_HitWalls = new RayHit[32], m_HitRoofs = new RayHit[8];
    private FreeFlyNavAgent? m_Agent;
    private bool m_Stop = true;

    public Vector3 Destination { get; set; }
    public Vector3 NextPoint { get; private set; }
    public bool FoundDirectPath { get; private set; }
    public FreeFlyNavAgent? Agent => m_Agent;

    public void Warp(Vector3 position, Quaternion rotation)
    {
        if (m_Agent != null) m_Agent.Warp(position, rotation);
    }

    public void DestroyAgent()
    {
        if (m_Agent != null) Destroy(m_Agent.SceneObject);
    }

    protected override void StartStep() =>
        m_Agent = Copy(m_TemplateAgent, Transform.Position, Transform.Rotation, Transform.Parent).GetComponent<FreeFlyNavAgent>();

    protected override void FrameStep()
    {
        if (m_Agent == null) return;
        m_Agent.TargetPosition = Destination;
        Vector3 here = Transform.Position, way = Destination - here;
        if (way.LengthSquared() <= m_NearThreshold * m_NearThreshold)
        {
            m_Stop = true;
            m_Agent.NavMeshAgent.Enabled = false;
            return;
        }
        // An agent that was set down over water or on a roof tries again as the flyer moves on.
        if (m_Stop || !m_Agent.NavMeshAgent.IsOnMesh)
        {
            m_Stop = false;
            m_Agent.NavMeshAgent.Enabled = true;
            m_Agent.Warp(here + Vector3.UnitY * m_OffsetNavMeshStartPosY, Transform.Rotation);
        }
        int walls = Physics.SphereCastAll(here, m_HitRadius, way.Normalized(), m_HitWalls, way.Length(), LayerFlag.Default);
        FoundDirectPath = AreAllLands(m_HitWalls, walls);
        NextPoint = FoundDirectPath || !m_Agent.NavMeshAgent.HasPath ? Destination : Detour(here, m_Agent);
    }

    private static bool AreAllLands(RayHit[] hits, int count)
    {
        for (int i = 0; i < count; i++)
            if (hits[i].Collider.SceneObject.Tag != LandTag) return false;
        return true;
    }

    private Vector3 Detour(Vector3 here, FreeFlyNavAgent agent)
    {
        Vector3 walker = agent.Transform.Position;
        if (agent.IsNearTargetPosition()) return walker + Vector3.UnitY;

        Vector3 corner = agent.NavMeshAgent.SteeringTarget;
        Vector3 point = Flight.IsBlocked(here, Maths.MoveTowards(corner, here, CornerMargin)) ? walker : corner;
        Vector3 climb = point with { Y = here.Y + m_UpMoveSpeed };
        if (walker.Y < here.Y)
        {
            Vector3 way = climb - here;
            int roofs = Physics.RayCastAll(here, way.Normalized(), m_HitRoofs, way.Length(), LayerFlag.Default);
            if (!AreAllLands(m_HitRoofs, roofs)) return point + Vector3.UnitY;
        }
        return climb with { Y = MathF.Min(climb.Y, m_UpMoveMaxHegiht) };
    }
}
