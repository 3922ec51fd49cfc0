/*
 * Answers what a ray or a swept form meets, and what a resting form touches. Each public query
 * reduces its form to core points and a radius: one point with 0 is a ray, one with a radius a
 * sphere, two a capsule, and eight corners with 0 a box. Nearest, All or Overlapping then brings
 * the collision world up to date, asks it, and turns the shapes it finds back into colliders.
 */
namespace Engine;

/// <summary>Whether a query sees triggers.</summary>
public enum TriggerHits { Include, Ignore }

public static partial class Physics
{
    /// <summary>All layers but "Ignore Raycast".</summary>
    public const int DefaultMask = ~4;

    // Directions need no length of 1. Queries for the nearest hit pass over what they start inside of. Those for all hits fill
    // the caller's buffer, nearest first, and give the number; sweeps report what they touch at the start with distance 0.

    public static bool RayCast(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity,
        int mask = DefaultMask, TriggerHits triggers = TriggerHits.Include) =>
        Nearest([origin], 0, direction, out hit, length, mask, triggers);

    /// <summary>
    /// With a radius of 0 this is the same query as RayCast.
    /// </summary>
    public static bool SphereCast(Vector3 origin, float radius, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity,
        int mask = DefaultMask, TriggerHits triggers = TriggerHits.Include) =>
        Nearest([origin], radius, direction, out hit, length, mask, triggers);

    /// <param name="end0">the middle of one round end</param>
    /// <param name="end1">the middle of the other</param>
    public static bool CapsuleCast(Vector3 end0, Vector3 end1, float radius, Vector3 direction, out RayHit hit,
        float length = float.PositiveInfinity, int mask = DefaultMask, TriggerHits triggers = TriggerHits.Include) =>
        Nearest([end0, end1], radius, direction, out hit, length, mask, triggers);

    public static bool BoxCast(Vector3 center, Vector3 halfSize, Quaternion rotation, Vector3 direction, out RayHit hit,
        float length = float.PositiveInfinity, int mask = DefaultMask, TriggerHits triggers = TriggerHits.Include)
    {
        // The corners live on the stack, so a box query makes no array; they are good only until
        // this method returns.
        Span<Vector3> corners = stackalloc Vector3[8];
        CollisionShape.CornersOfBox(center, halfSize, rotation, corners);
        return Nearest(corners, 0, direction, out hit, length, mask, triggers);
    }

    public static int RayCastAll(Vector3 origin, Vector3 direction, Span<RayHit> hits, float length = float.PositiveInfinity,
        int mask = DefaultMask, TriggerHits triggers = TriggerHits.Include) =>
        All([origin], 0, direction, hits, length, mask, triggers);

    public static int SphereCastAll(Vector3 origin, float radius, Vector3 direction, Span<RayHit> hits,
        float length = float.PositiveInfinity, int mask = DefaultMask, TriggerHits triggers = TriggerHits.Include) =>
        All([origin], radius, direction, hits, length, mask, triggers);

    public static int CapsuleCastAll(Vector3 end0, Vector3 end1, float radius, Vector3 direction, Span<RayHit> hits,
        float length = float.PositiveInfinity, int mask = DefaultMask, TriggerHits triggers = TriggerHits.Include) =>
        All([end0, end1], radius, direction, hits, length, mask, triggers);

    /// <summary>What touches the sphere, oldest first, as much as the buffer holds; the number of them.</summary>
    public static int OverlapSphere(Vector3 center, float radius, Span<Collider> found, int mask = DefaultMask,
        TriggerHits triggers = TriggerHits.Include) =>
        Overlapping([center], radius, found, mask, triggers);

    public static int OverlapCapsule(Vector3 end0, Vector3 end1, float radius, Span<Collider> found, int mask = DefaultMask,
        TriggerHits triggers = TriggerHits.Include) =>
        Overlapping([end0, end1], radius, found, mask, triggers);

    /// <summary>
    /// Builds its core just as BoxCast does, so both ask with the same form for the same numbers.
    /// </summary>
    public static int OverlapBox(Vector3 center, Vector3 halfSize, Quaternion rotation, Span<Collider> found, int mask = DefaultMask,
        TriggerHits triggers = TriggerHits.Include)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        CollisionShape.CornersOfBox(center, halfSize, rotation, corners);
        return Overlapping(corners, 0, found, mask, triggers);
    }

    /// <summary>
    /// The cast holds because each Collider makes its shape with itself as owner. Call it only for
    /// a real hit: an empty one has no shape to read the owner from.
    /// </summary>
    internal static RayHit ToHit(in CastHit hit) => new(hit.Point, hit.Normal, hit.Distance, (Collider)hit.Shape.Owner!);

    /// <summary>
    /// The bool tells whether there is a hit. On a miss the hit is default, its Collider null, and
    /// reading its SceneObject would throw.
    /// </summary>
    private static bool Nearest(
        ReadOnlySpan<Vector3> core, float radius, Vector3 direction, out RayHit hit, float length, int mask, TriggerHits triggers)
    {
        // Moved or changed bodies and colliders only wait in lists until now. Without this the
        // cast would meet them where they were at the last step or query.
        TakeChanges();
        bool isHit = World.Cast(core, radius, direction, length, new CastQuery(mask, triggers == TriggerHits.Include), out CastHit found);
        hit = isHit ? ToHit(found) : default;
        return isHit;
    }

    private static int All(
        ReadOnlySpan<Vector3> core, float radius, Vector3 direction, Span<RayHit> hits, float length, int mask, TriggerHits triggers)
    {
        TakeChanges();
        ReadOnlySpan<CastHit> found = World.CastAll(core, radius, direction, length, new CastQuery(mask, triggers == TriggerHits.Include));
        // A full buffer may hide further hits: with 5 found and room for 3, the first 3 are
        // written and 3 is returned. An empty buffer gives 0 even when something is in the way.
        int count = Math.Min(found.Length, hits.Length);
        for (int i = 0; i < count; i++) hits[i] = ToHit(found[i]);
        return count;
    }

    /// <summary>
    /// Only the first places, as many as the returned number, are written. Those behind them keep
    /// what the caller had there, so a buffer used again may still hold colliders of an earlier
    /// query.
    /// </summary>
    private static int Overlapping(ReadOnlySpan<Vector3> core, float radius, Span<Collider> result, int mask, TriggerHits triggers)
    {
        // Needed before the search for the same reason as in the casts: a collider enabled a
        // moment ago is not in the world until its change is taken.
        TakeChanges();
        ReadOnlySpan<CollisionShape> found = World.Overlaps(core, radius, new CastQuery(mask, triggers == TriggerHits.Include));
        int count = Math.Min(found.Length, result.Length);
        for (int i = 0; i < count; i++) result[i] = (Collider)found[i].Owner!;
        return count;
    }
}
