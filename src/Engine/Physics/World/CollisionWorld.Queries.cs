/*
 * Answers casts and overlaps against the world's tree, and finds the trigger pairs to report. Each
 * query builds a small visitor, passes it by reference to Tree.Visit with the area to search, and
 * reads the result from it or from the list it filled. Cast keeps one nearest hit, while CastAll
 * and Overlaps fill _hits and _found, sort them and return spans over these lists. Those lists are
 * reused, so a span must be read before the same kind of query runs again.
 */
using System.Runtime.InteropServices;

namespace Engine;

internal sealed partial class CollisionWorld
{
    /// <summary>
    /// Longer casts, infinite ones included, are cut to this, so that the swept area and the hit
    /// points stay finite.
    /// </summary>
    private const float Endless = 1e6f;
    /// <summary>
    /// Equal distances are settled by Id, since List.Sort does not keep the order of equals.
    /// </summary>
    private static readonly Comparison<CastHit> s_nearest = static (a, b) =>
        a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : a.Shape.Id.CompareTo(b.Shape.Id);
    private static readonly Comparison<CollisionShape> s_byId = static (a, b) => a.Id.CompareTo(b.Id);

    private readonly List<CastHit> _hits = [];
    private readonly List<CollisionShape> _found = [];

    /// <summary>The nearest hit. What the shape touches at the start is passed over.</summary>
    public bool Cast(ReadOnlySpan<Vector3> core, float round, Vector3 direction, float length, in CastQuery query, out CastHit hit)
    {
        hit = default;
        float unit = direction.Length();
        // Written as negations so that NaN is refused too. The direction gives only the way: with
        // direction (0, 0, 5) and length 2 the cast still goes 2 units.
        if (!(unit > 1e-12f) || !(length > 0)) return false;
        var caster = new Caster(core, round, direction / unit, MathF.Min(length, Endless), query, keepsInside: false);
        Tree.Visit(caster.Area, ref caster);
        hit = caster.Hit;
        return hit.Shape is not null;
    }

    /// <summary>The same against one shape alone, which need not be in the world.</summary>
    public static bool Cast(CollisionShape shape, ReadOnlySpan<Vector3> core, float round, Vector3 direction, float length, out CastHit hit)
    {
        hit = default;
        float unit = direction.Length();
        if (!(unit > 1e-12f) || !(length > 0) || !shape.HasForm) return false;
        // The default query has mask 0 and would see no layer, but Test does not ask it, so layer
        // and trigger flags play no part here.
        var caster = new Caster(core, round, direction / unit, MathF.Min(length, Endless), default, keepsInside: false);
        caster.Test(shape);
        hit = caster.Hit;
        return hit.Shape is not null;
    }

    /// <summary>
    /// Everything in the way, nearest first, one hit for each shape. What the cast shape touches at the start has distance 0,
    /// but a ray passes over what it starts inside of. Good until the next query.
    /// </summary>
    public ReadOnlySpan<CastHit> CastAll(ReadOnlySpan<Vector3> core, float round, Vector3 direction, float length, in CastQuery query)
    {
        _hits.Clear();
        float unit = direction.Length();
        // Length 0 is allowed here, unlike in Cast: a shape with a size can still report what it
        // touches at the start.
        if (!(unit > 1e-12f) || !(length >= 0)) return default;
        length = MathF.Min(length, Endless);
        bool isRay = core.Length == 1 && round == 0;
        var collector =
            new HitCollector { Hits = _hits, Length = length, Caster = new Caster(core, round, direction / unit, length, query, !isRay) };
        Tree.Visit(collector.Caster.Area, ref collector);
        _hits.Sort(s_nearest);
        return CollectionsMarshal.AsSpan(_hits);
    }

    /// <summary>What the shape overlaps, by age. Good until the next query.</summary>
    public ReadOnlySpan<CollisionShape> Overlaps(ReadOnlySpan<Vector3> core, float round, in CastQuery query)
    {
        _found.Clear();
        var overlap = new Overlap(core, round);
        var collector = new OverlapCollector { Found = _found, Query = query, Overlap = overlap };
        Tree.Visit(overlap.Area, ref collector);
        _found.Sort(s_byId);
        return CollectionsMarshal.AsSpan(_found);
    }

    /// <summary>Triggers need a body on one side at least: two unmoving shapes never report each other.</summary>
    private void FindTriggers()
    {
        foreach (CollisionBody body in _bodies)
            foreach (CollisionShape shape in body.Shapes)
            {
                // A mesh has no core to test with, so it never searches; the shape on the other
                // side finds it.
                if (shape.World is null || shape.Kind == ShapeKind.Mesh) continue;
                var finder = new TriggerFinder { World = this, Self = shape, Overlap = new Overlap(shape.Core, shape.Round) };
                Tree.Visit(new Sweep(shape.Box), ref finder);
            }
    }

    private ref struct HitCollector : IShapeVisitor
    {
        public List<CastHit> Hits;
        public float Length;
        public Caster Caster;

        public float Visit(CollisionShape shape, float limit)
        {
            // Best starts anew for each shape, and the limit is returned unshortened. Otherwise a
            // near shape would hide those behind it.
            Caster.Best = Length;
            Caster.Hit = default;
            Caster.Visit(shape, limit);
            if (Caster.Hit.Shape is not null) Hits.Add(Caster.Hit);
            return limit;
        }
    }

    private ref struct OverlapCollector : IShapeVisitor
    {
        public List<CollisionShape> Found;
        public CastQuery Query;
        public Overlap Overlap;

        public float Visit(CollisionShape shape, float limit)
        {
            if (Query.Sees(shape) && Overlap.Test(shape)) Found.Add(shape);
            return limit;
        }
    }

    private ref struct TriggerFinder : IShapeVisitor
    {
        public CollisionWorld World;
        public CollisionShape Self;
        public Overlap Overlap;

        public float Visit(CollisionShape other, float limit)
        {
            // One of the two must be a trigger, and the world must let them meet.
            if (other == Self || (!other.IsTrigger && !Self.IsTrigger) || !World.Meet(Self, other)) return limit;
            // Two shapes on bodies would find each other twice, so the lower Id reports: of 3 and
            // 7, the search of 7 skips 3. A mesh with Id 3 does not search, so then 7 reports the
            // pair.
            bool isFoundByOther = other.Body is not null && other.Id < Self.Id && other.Kind != ShapeKind.Mesh;
            // The boxes are compared first, as that costs far less than the exact test.
            if (!isFoundByOther && Self.Box.Overlaps(other.Box) && Overlap.Test(other)) World.Reports.AddTrigger(Self, other);
            return limit;
        }
    }
}
