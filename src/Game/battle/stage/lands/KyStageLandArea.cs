/*
 * Ties a capsule trigger to its land and works out the trigger's scaled radius.
 */
namespace Vandrix;

/// <summary>Tells to which land a trigger belongs.</summary>
public sealed class KyStageLandArea : Component
{
    public KyStageLand? m_land;

    private CapsuleCollider? m_trigger;

    public KyStageLand? Land { get => m_land; set => m_land = value; }
    /// <summary>
    /// Takes the wider horizontal scale: radius 2 at scale (1, 5, 3) gives 6.
    /// </summary>
    public float Radius => m_trigger == null ? 0 : m_trigger.Radius * MathF.Max(Transform.LocalScale.X, Transform.LocalScale.Z);

    protected override void CreationStep() => m_trigger = GetComponent<CapsuleCollider>();
    protected override void StartStep() => m_trigger = GetComponent<CapsuleCollider>();
}
