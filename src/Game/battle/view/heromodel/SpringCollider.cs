namespace Vandrix;

/// <summary>A part of a body that the tips of spring bones stay out of.</summary>
public sealed class SpringCollider : Component
{
    public enum ColliderType { Sphere, BoxCollider, CapsuleCollider }

    /// <summary>A tip that is inside is searched for from so far outside.</summary>
    private const float FarOutside = 100;

    public ColliderType m_ColliderType;

    // Of a sphere; its offset is in the world's directions.
    public float radius = 0.5f;
    public Vector3 m_offset;

    public BoxCollider? m_BoxCollider;
    public CapsuleCollider? m_CapsuleCollider;

    /// <summary>Where a ball must be in order not to touch it.</summary>
    public Vector3 PushOut(Vector3 tip, float tipRadius) => m_ColliderType switch
    {
        ColliderType.Sphere => OutOfSphere(tip, tipRadius),
        ColliderType.BoxCollider when m_BoxCollider != null => OutOf(m_BoxCollider, tip, tipRadius),
        ColliderType.CapsuleCollider when m_CapsuleCollider != null => OutOf(m_CapsuleCollider, tip, tipRadius),
        _ => tip,
    };

    private Vector3 OutOfSphere(Vector3 tip, float tipRadius)
    {
        Vector3 middle = Transform.Position + m_offset;
        float least = tipRadius + radius;
        return Vector3.DistanceSquared(middle, tip) < least * least ? middle + (tip - middle).Normalized() * least : tip;
    }

    private Vector3 OutOf(Collider collider, Vector3 tip, float tipRadius)
    {
        Bounds bounds = collider.Bounds;
        if (Vector3.DistanceSquared(Vector3.Clamp(tip, bounds.Min, bounds.Max), tip) >= tipRadius * tipRadius) return tip;
        Vector3 middle = Transform.Position;
        Vector3 start = bounds.Contains(tip) ? tip + (tip - middle).Normalized() * FarOutside : tip;
        if (!collider.RayCast(start, (middle - start).Normalized(), out RayHit hit, 2 * FarOutside)) return tip;
        return hit.Point + (hit.Point - middle).Normalized() * tipRadius;
    }
}
