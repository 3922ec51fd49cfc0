/*
 * Finds the first hit of a ray, or of a convex core with a rounding, along a straight way. Visit
 * filters a shape by the query and hands it to Test, which can also be called alone, unfiltered; a
 * mesh passes its triangles to the other Visit. Rays against boxes and triangles are solved
 * directly and go through Keep, the rest through Approach. Best and Hit carry the result from one
 * shape to the next, so a later hit must be nearer.
 */
namespace Engine;

/// <summary>Moves a shape forward by its distance to an obstacle until it touches it or is past.</summary>
internal ref struct Caster : IShapeVisitor, ITriangleVisitor
{
    private const float Near = 0.0005f;

    private readonly ReadOnlySpan<Vector3> _core;
    private readonly float _round;
    private readonly Vector3 _direction, _middle;
    private readonly bool _isRay, _keepsInside;
    private readonly CastQuery _query;
    private CollisionShape _other = null!;

    /// <param name="direction">of length 1</param>
    /// <param name="keepsInside">whether what the shape touches at the start counts, with distance 0, or is passed over</param>
    public Caster(ReadOnlySpan<Vector3> core, float round, Vector3 direction, float length, in CastQuery query, bool keepsInside)
    {
        _core = core;
        (_round, _direction, _query, _keepsInside) = (round, direction, query, keepsInside);
        _isRay = core.Length == 1 && round == 0;
        foreach (Vector3 p in core) _middle += p;
        _middle /= core.Length;
        Best = length;
        Area = new Sweep(AxisBox.Of(core, round), direction, length);
    }

    public Sweep Area { get; }

    /// <summary>The way to the nearest hit so far, else the whole length.</summary>
    public float Best { get; set; }
    public CastHit Hit { get; set; }

    public float Visit(CollisionShape shape, float limit)
    {
        if (_query.Sees(shape)) Test(shape);
        return MathF.Min(limit, Best);
    }

    public void Test(CollisionShape shape)
    {
        _other = shape;
        if (shape.Kind == ShapeKind.Mesh) shape.Mesh!.Visit(shape.Position, shape.Rotation, Area, ref this, Best);
        else if (_isRay && shape.Kind == ShapeKind.Box) Keep(Convex.RayToBox(_middle, _direction, shape, out Vector3 normal), normal);
        else Approach(shape.Core, shape.Round);
    }

    public float Visit(in Triangle t, float limit)
    {
        // A moving shape tries a triangle only while its middle is in front of it and, if touches
        // at the start are passed over, only when it moves against the normal.
        if (_isRay) Keep(Convex.RayToTriangle(_middle, _direction, t), t.Normal);
        else if ((_keepsInside || Vector3.Dot(_direction, t.Normal) < 0) && Vector3.Dot(_middle - t.A, t.Normal) > 0)
            Approach([t.A, t.B, t.C], 0);
        return MathF.Min(limit, Best);
    }

    private void Keep(float distance, Vector3 normal)
    {
        // A negative distance counts as a miss. An equal one is dropped too, so the first of two
        // equal hits stays, and one at exactly the full length does not count.
        if (distance < 0 || distance >= Best) return;
        Best = distance;
        Hit = new CastHit(_other, distance, _middle + _direction * distance, normal);
    }

    private void Approach(scoped ReadOnlySpan<Vector3> other, float otherRound)
    {
        // A copy moves, because the next shape or triangle must start from the same core.
        Span<Vector3> core = stackalloc Vector3[_core.Length];
        _core.CopyTo(core);
        float at = 0;
        Vector3 ahead = default;
        for (int k = 0; k < 48; k++)
        {
            float gap = Convex.Distance(core, other, out Vector3 on, out Vector3 to), left = gap - _round - otherRound;
            if (k == 0 && left <= 0)
            {
                if (!_keepsInside) return;
                Best = 0;
                Hit = new CastHit(_other, 0, gap > Convex.Touch ? to : on, -_direction);
                return;
            }

            // A step may end in the very touch of two cores, which has no way of its own.
            if (k == 0 || gap > Convex.Touch) ahead = (to - on) / gap;
            // At about zero or below, the shape slides past or moves away, and the division
            // further down would give a huge or backward step.
            float closing = Vector3.Dot(_direction, ahead);
            if (closing <= 1e-4f) return;
            if (left < Near)
            {
                Best = at;
                Hit = new CastHit(_other, at, to - ahead * otherRound, -ahead);
                return;
            }
            // Convex shapes cannot meet sooner than this, as the gap along ahead shrinks by
            // closing for each unit of way: 3 left at closing 0.5 gives a step of 6.
            float step = left / closing;
            at += step;
            if (at >= Best) return;
            for (int i = 0; i < core.Length; i++) core[i] += _direction * step;
        }
    }
}
