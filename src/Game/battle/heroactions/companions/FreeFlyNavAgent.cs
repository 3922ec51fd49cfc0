namespace Vandrix;

/// <summary>Walks over the ground to below a flyer's destination, and so finds the flyer a way round walls.</summary>
public abstract class FreeFlyNavAgent : Component
{
    private const float DeepestGround = 30;

    public NavAgent m_NavMeshAgent = null!;
    public float m_NearDistanceThreshold = 1;

    public NavAgent NavMeshAgent => m_NavMeshAgent;
    public Vector3 TargetPosition { get; set; }

    public bool IsNearTargetPosition() =>
        m_NavMeshAgent.Enabled && m_NavMeshAgent.HasPath && m_NavMeshAgent.RemainingDistance <= m_NearDistanceThreshold;

    /// <summary>Puts it on the ground below a point.</summary>
    public void Warp(Vector3 position, Quaternion rotation)
    {
        m_NavMeshAgent.Warp(GroundBelow(position));
        Transform.Rotation = rotation;
    }

    protected override void CreationStep() => KyBattleUtility.ChangeNavMeshAgentTypeIfNeeded(m_NavMeshAgent);

    protected override void FrameStep()
    {
        if (m_NavMeshAgent.Enabled && m_NavMeshAgent.IsOnMesh) m_NavMeshAgent.SetDestination(GroundBelow(TargetPosition));
    }

    private static Vector3 GroundBelow(Vector3 point) =>
        Physics.RayCast(point, -Vector3.UnitY, out RayHit ground, DeepestGround, LayerFlag.DefaultAndStageCollider, TriggerHits.Ignore)
            ? ground.Point
            : point;
}
