/*
 * Tests a core with a radius against one shape at a time, by core distance against the summed
 * radii, or for a mesh triangle by triangle through Visit.
 */
namespace Engine;

/// <summary>Whether one shape touches others.</summary>
internal ref struct Overlap : ITriangleVisitor
{
    private readonly ReadOnlySpan<Vector3> _core;
    private readonly float _round;
    private bool _isTouching;

    public Overlap(ReadOnlySpan<Vector3> core, float round)
    {
        _core = core;
        _round = round;
        Area = new Sweep(AxisBox.Of(core, round));
    }

    public Sweep Area { get; }

    public bool Test(CollisionShape other)
    {
        // Just touching counts: radii 0.5 and 0.3 meet up to a core distance of 0.8.
        if (other.Kind != ShapeKind.Mesh) return Convex.Distance(_core, other.Core, out _, out _) <= _round + other.Round;
        // A hit left from an earlier mesh would otherwise answer for this one.
        _isTouching = false;
        // By reference, so that Visit sets the flag read below and not one in a copy.
        other.Mesh!.Visit(other.Position, other.Rotation, Area, ref this, 0);
        return _isTouching;
    }

    public float Visit(in Triangle t, float limit)
    {
        _isTouching = _isTouching || Convex.Distance(_core, [t.A, t.B, t.C], out _, out _) <= _round;
        return _isTouching ? -1 : limit;                // one is enough
    }
}
