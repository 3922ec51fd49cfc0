using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Distances between convex shapes. A shape is a few points, its core, and a radius around them: a sphere is one point, a
/// capsule two, a triangle three, a box eight, a hull up to 32.
/// </summary>
internal static class Convex
{
    /// <summary>Nearer than this, two cores count as touching.</summary>
    public const float Touch = 1e-5f;

    /// <summary>Between two cores, with the closest points; 0 when they overlap.</summary>
    public static float Distance(ReadOnlySpan<Vector3> a, ReadOnlySpan<Vector3> b, out Vector3 onA, out Vector3 onB)
    {
        if (a.Length == 1 && b.Length == 3)
        {
            onA = a[0];
            onB = ClosestOnTriangle(onA, b[0], b[1], b[2]);
            return Vector3.Distance(onA, onB);
        }
        if (a.Length <= 2 && b.Length <= 2) return MathF.Sqrt(SegmentToSegment(a[0], a[^1], b[0], b[^1], out onA, out onB));
        if (a.Length == 2 && b.Length == 3) return SegmentToTriangle(a[0], a[1], b, out onA, out onB);
        return Search(a, b, out onA, out onB);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector3 Farthest(ReadOnlySpan<Vector3> core, Vector3 direction)
    {
        Vector3 best = core[0];
        float most = Vector3.Dot(best, direction);
        for (int i = 1; i < core.Length; i++)
        {
            float along = Vector3.Dot(core[i], direction);
            if (along > most) (most, best) = (along, core[i]);
        }
        return best;
    }

    public static Vector3 ClosestOnSegment(Vector3 p, Vector3 a, Vector3 b)
    {
        Vector3 ab = b - a;
        float length = ab.LengthSquared();
        return length < 1e-12f ? a : a + ab * Math.Clamp(Vector3.Dot(p - a, ab) / length, 0, 1);
    }

    public static Vector3 ClosestOnTriangle(Vector3 p, Vector3 a, Vector3 b, Vector3 c)
    {
        (float atB, float atC) = SharesOnTriangle(p, a, b, c);
        return a + (b - a) * atB + (c - a) * atC;
    }

    /// <summary>
    /// The point of a triangle nearest to p, by the shares of its second and third corner. Finds out over which corner, edge
    /// or face p lies, so that corners that do not count get a share of exactly 0.
    /// </summary>
    public static (float B, float C) SharesOnTriangle(Vector3 p, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 ab = b - a, ac = c - a, ap = p - a, bp = p - b, cp = p - c;
        float d1 = Vector3.Dot(ab, ap), d2 = Vector3.Dot(ac, ap);
        if (d1 <= 0 && d2 <= 0) return (0, 0);
        float d3 = Vector3.Dot(ab, bp), d4 = Vector3.Dot(ac, bp);
        if (d3 >= 0 && d4 <= d3) return (1, 0);
        float overC = d1 * d4 - d3 * d2;
        if (overC <= 0 && d1 >= 0 && d3 <= 0) return (d1 / (d1 - d3), 0);
        float d5 = Vector3.Dot(ab, cp), d6 = Vector3.Dot(ac, cp);
        if (d6 >= 0 && d5 <= d6) return (0, 1);
        float overB = d5 * d2 - d1 * d6;
        if (overB <= 0 && d2 >= 0 && d6 <= 0) return (0, d2 / (d2 - d6));
        float overA = d3 * d6 - d5 * d4;
        if (overA <= 0 && d4 - d3 >= 0 && d5 - d6 >= 0)
        {
            float t = (d4 - d3) / (d4 - d3 + d5 - d6);
            return (1 - t, t);
        }
        float sum = overA + overB + overC;
        return sum > 1e-30f ? (overB / sum, overC / sum) : (0, 0);
    }

    /// <summary>The squared distance.</summary>
    public static float SegmentToSegment(Vector3 p1, Vector3 q1, Vector3 p2, Vector3 q2, out Vector3 on1, out Vector3 on2)
    {
        Vector3 d1 = q1 - p1, d2 = q2 - p2, r = p1 - p2;
        float a = d1.LengthSquared(), b = Vector3.Dot(d1, d2), c = Vector3.Dot(d1, r), e = d2.LengthSquared(), f = Vector3.Dot(d2, r);
        float s = 0, t = 0;
        if (a < 1e-12f) t = e < 1e-12f ? 0 : Math.Clamp(f / e, 0, 1);
        else if (e < 1e-12f) s = Math.Clamp(-c / a, 0, 1);
        else
        {
            float spread = a * e - b * b;
            s = spread > 1e-9f * a * e ? Math.Clamp((b * f - c * e) / spread, 0, 1) : 0;
            t = (b * s + f) / e;
            if (t < 0) (s, t) = (Math.Clamp(-c / a, 0, 1), 0);
            else if (t > 1) (s, t) = (Math.Clamp((b - c) / a, 0, 1), 1);
        }
        on1 = p1 + d1 * s;
        on2 = p2 + d2 * t;
        return Vector3.DistanceSquared(on1, on2);
    }

    /// <summary>
    /// A point, or a segment along one of the box's axes, against a box: the exact and quick way for heroes on block stages.
    /// False when the segment lies askew.
    /// </summary>
    public static bool AlignedToBox(ReadOnlySpan<Vector3> core, CollisionShape box, out float distance, out Vector3 onCore, out Vector3 onBox)
    {
        const float Even = 1e-5f;
        Vector3 center = box.BoxCenter, half = box.Half, p = core[0] - center, q = core[^1] - center;
        bool isTurned = !box.Rotation.IsIdentity;
        if (isTurned)
        {
            Quaternion back = Quaternion.Conjugate(box.Rotation);
            (p, q) = (Vector3.Transform(p, back), Vector3.Transform(q, back));
        }
        Vector3 d = Vector3.Abs(q - p);
        int axis = d.X < Even && d.Z < Even ? 1 : d.Y < Even && d.Z < Even ? 0 : d.X < Even && d.Y < Even ? 2 : -1;
        (distance, onCore, onBox) = (0, default, default);
        if (axis < 0) return false;
        float low = MathF.Min(p[axis], q[axis]), high = MathF.Max(p[axis], q[axis]), h = half[axis];
        Vector3 a = p, b = Vector3.Clamp(p, -half, half);
        if (high < -h) (a[axis], b[axis]) = (high, -h);
        else if (low > h) (a[axis], b[axis]) = (low, h);
        else a[axis] = b[axis] = (MathF.Max(low, -h) + MathF.Min(high, h)) / 2;
        distance = Vector3.Distance(a, b);
        if (isTurned) (a, b) = (Vector3.Transform(a, box.Rotation), Vector3.Transform(b, box.Rotation));
        (onCore, onBox) = (a + center, b + center);
        return true;
    }

    /// <summary>The way of a ray to a box, or -1 when it misses or starts inside.</summary>
    public static float RayToBox(Vector3 origin, Vector3 direction, CollisionShape box, out Vector3 normal)
    {
        Quaternion back = Quaternion.Conjugate(box.Rotation);
        Vector3 o = Vector3.Transform(origin - box.BoxCenter, back), d = Vector3.Transform(direction, back), half = box.Half;
        float near = float.MinValue, far = float.MaxValue;
        int axis = 0;
        normal = default;
        for (int i = 0; i < 3; i++)
        {
            if (MathF.Abs(d[i]) < 1e-9f)
            {
                if (MathF.Abs(o[i]) > half[i]) return -1;
                continue;
            }
            float a = (-half[i] - o[i]) / d[i], b = (half[i] - o[i]) / d[i];
            if (a > b) (a, b) = (b, a);
            if (a > near) (near, axis) = (a, i);
            far = MathF.Min(far, b);
        }
        if (near < 0 || near > far) return -1;
        normal[axis] = d[axis] > 0 ? -1 : 1;
        normal = Vector3.Transform(normal, box.Rotation);
        return near;
    }

    /// <summary>The way of a ray to the front of a triangle, or -1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float RayToTriangle(Vector3 origin, Vector3 direction, in Triangle t)
    {
        const float Edge = -1e-6f;                      // rays must not slip through between two triangles
        float facing = Vector3.Dot(direction, t.Normal);
        if (facing >= 0) return -1;
        float distance = Vector3.Dot(t.A - origin, t.Normal) / facing;
        if (distance < 0) return -1;
        Vector3 p = origin + direction * distance;
        return Vector3.Dot(Vector3.Cross(t.B - t.A, p - t.A), t.Normal) >= Edge
            && Vector3.Dot(Vector3.Cross(t.C - t.B, p - t.B), t.Normal) >= Edge
            && Vector3.Dot(Vector3.Cross(t.A - t.C, p - t.C), t.Normal) >= Edge ? distance : -1;
    }

    private static float SegmentToTriangle(Vector3 p, Vector3 q, ReadOnlySpan<Vector3> t, out Vector3 onSegment, out Vector3 onTriangle)
    {
        Vector3 normal = Vector3.Cross(t[1] - t[0], t[2] - t[0]).Normalized();
        float overP = Vector3.Dot(p - t[0], normal), overQ = Vector3.Dot(q - t[0], normal);
        bool isCrossing = overP * overQ < 0;
        if (isCrossing)
        {
            Vector3 through = p + (q - p) * (overP / (overP - overQ));
            if (Vector3.DistanceSquared(ClosestOnTriangle(through, t[0], t[1], t[2]), through) < 1e-10f)
            {
                onSegment = onTriangle = through;
                return 0;
            }
        }
        (onSegment, onTriangle) = (p, ClosestOnTriangle(p, t[0], t[1], t[2]));
        float best = Vector3.DistanceSquared(p, onTriangle);
        Vector3 nearQ = ClosestOnTriangle(q, t[0], t[1], t[2]);
        float toQ = Vector3.DistanceSquared(q, nearQ);
        if (toQ < best) (best, onSegment, onTriangle) = (toQ, q, nearQ);
        // PERF: no edge is nearer than an end that lies over the face and lower than the other.
        if (!isCrossing && MathF.Min(overP * overP, overQ * overQ) >= best - 1e-9f) return MathF.Sqrt(best);
        for (int i = 0; i < 3; i++)
        {
            float toEdge = SegmentToSegment(p, q, t[i], t[i == 2 ? 0 : i + 1], out Vector3 a, out Vector3 b);
            if (toEdge < best) (best, onSegment, onTriangle) = (toEdge, a, b);
        }
        return MathF.Sqrt(best);
    }

    /// <summary>
    /// The general case: searches the difference of the two cores for its point nearest to the origin, with simplices of up
    /// to four corners.
    /// </summary>
    private static float Search(ReadOnlySpan<Vector3> a, ReadOnlySpan<Vector3> b, out Vector3 onA, out Vector3 onB)
    {
        var simplex = new Simplex(a[0], b[0]);
        Vector3 v = a[0] - b[0];
        bool isInside = false;
        for (int k = 0; k < 32; k++)
        {
            float length = v.LengthSquared();
            isInside = length < Touch * Touch;
            if (isInside) break;
            Vector3 pa = Farthest(a, -v), pb = Farthest(b, v), w = pa - pb;
            if (length - Vector3.Dot(v, w) <= 1e-5f * length || simplex.Has(w)) break;
            simplex.Add(pa, pb);
            isInside = !simplex.Reduce(out Vector3 next);
            if (isInside || next.LengthSquared() >= length) break;          // or single precision has no more to give
            v = next;
        }
        simplex.Points(out onA, out onB);
        return isInside ? 0 : Vector3.Distance(onA, onB);
    }
}
