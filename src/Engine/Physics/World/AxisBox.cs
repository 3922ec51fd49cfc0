/*
 * Upright boxes for cheap comparisons, gathered from points, grown by a rounding, shifted, joined
 * or turned. Of starts from Empty, takes in each point with Add and grows the result last. Add
 * changes the box in place, while the other operations return a new one. Sides that just touch
 * count as overlapping, and as contained.
 */
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>An upright box by its corners: the form in which the trees compare boxes.</summary>
internal struct AxisBox(Vector3 min, Vector3 max)
{
    public Vector3 Min = min, Max = max;

    /// <summary>
    /// Inside out, Min above Max, so that the first Add sets both corners to its point.
    /// </summary>
    public static AxisBox Empty => new(new Vector3(float.MaxValue), new Vector3(float.MinValue));

    public readonly Vector3 Center => (Min + Max) * 0.5f;
    public readonly Vector3 Size => Max - Min;

    /// <summary>Half the surface: how likely a query meets the box.</summary>
    public readonly float Area
    {
        get
        {
            Vector3 d = Max - Min;
            return d.X * d.Y + d.Y * d.Z + d.Z * d.X;
        }
    }

    public static AxisBox Of(ReadOnlySpan<Vector3> points, float round)
    {
        AxisBox box = Empty;
        foreach (Vector3 p in points) box.Add(p);
        return box.Grow(round);
    }

    public void Add(Vector3 p)
    {
        Min = Vector3.Min(Min, p);
        Max = Vector3.Max(Max, p);
    }

    public readonly AxisBox Union(in AxisBox b) => new(Vector3.Min(Min, b.Min), Vector3.Max(Max, b.Max));
    public readonly AxisBox Grow(float by) => new(Min - new Vector3(by), Max + new Vector3(by));
    public readonly AxisBox Shift(Vector3 by) => new(Min + by, Max + by);
    public readonly bool Contains(in AxisBox b) => Vector3.Min(Min, b.Min) == Min && Vector3.Max(Max, b.Max) == Max;
    public readonly float DistanceSquared(Vector3 p) => Vector3.DistanceSquared(p, Vector3.Clamp(p, Min, Max));

    public readonly Bounds ToBounds() => Bounds.FromMinMax(Min, Max);

    /// <summary>The upright box around this one after a turn and a shift.</summary>
    public readonly AxisBox Turn(Quaternion rotation, Vector3 position)
    {
        Vector3 half = Size * 0.5f, center = Vector3.Transform(Center, rotation) + position;
        // Each half edge is turned by itself and the absolute parts are summed, which gives the
        // farthest corner on each axis without turning all eight: half sizes (1, 2, 3) after a
        // quarter turn about y reach (3, 2, 1).
        Vector3 reach = Vector3.Abs(Vector3.Transform(new Vector3(half.X, 0, 0), rotation))
            + Vector3.Abs(Vector3.Transform(new Vector3(0, half.Y, 0), rotation))
            + Vector3.Abs(Vector3.Transform(new Vector3(0, 0, half.Z), rotation));
        return new AxisBox(center - reach, center + reach);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly bool Overlaps(in AxisBox b) =>
        Min.X <= b.Max.X && Max.X >= b.Min.X && Min.Y <= b.Max.Y && Max.Y >= b.Min.Y && Min.Z <= b.Max.Z && Max.Z >= b.Min.Z;
}
