namespace Vandrix;

// Each step of a sequence works out one value. A new enumeration begins anew.
public static partial class YbInterpolate
{
    /// <summary>Where a node is now.</summary>
    public delegate Vector3 ToVector3<T>(T node);

    public static Vector3 Identity(Vector3 node) => node;
    public static Vector3 TransformDotPosition(Transform node) => node.Position;

    /// <summary>The time gone by, for one step a frame; the last value reaches the duration.</summary>
    public static IEnumerable<float> NewTimer(float duration)
    {
        if (duration <= 0) yield break;
        float elapsed = 0;
        for (; elapsed < duration; elapsed += Time.Delta) yield return elapsed;
        yield return elapsed;
    }

    /// <summary>Up to the end, which is included.</summary>
    public static IEnumerable<float> NewCounter(int start, int end, int step)
    {
        for (int i = start; i <= end; i += step) yield return i;
    }

    /// <summary>In so many seconds of game time.</summary>
    public static IEnumerator<Vector3> NewEase(Function ease, Vector3 start, Vector3 end, float duration) =>
        NewEase(ease, start, end, duration, NewTimer(duration));

    /// <param name="slices">points between both ends</param>
    public static IEnumerator<Vector3> NewEase(Function ease, Vector3 start, Vector3 end, int slices) =>
        NewEase(ease, start, end, slices + 1, NewCounter(0, slices + 1, 1));

    public static IEnumerator<Vector3> NewEase(Function ease, Vector3 start, Vector3 end, float total, IEnumerable<float> driver)
    {
        Vector3 distance = end - start;
        foreach (float elapsed in driver) yield return Ease(ease, start, distance, elapsed, total);
    }

    /// <summary>A point of the curve that the points control. They are written over.</summary>
    public static Vector3 Bezier(Function ease, Vector3[] points, float elapsedTime, float duration)
    {
        for (int level = points.Length - 1; level > 0; level--)
            for (int i = 0; i < level; i++)
                points[i] = Ease(ease, points[i], points[i + 1] - points[i], elapsedTime, duration);
        return points[0];
    }

    public static IEnumerable<Vector3> NewBezier(Function ease, Transform[] nodes, float duration) =>
        NewBezier(ease, nodes, TransformDotPosition, duration, NewTimer(duration));
    public static IEnumerable<Vector3> NewBezier(Function ease, Transform[] nodes, int slices) =>
        NewBezier(ease, nodes, TransformDotPosition, slices + 1, NewCounter(0, slices + 1, 1));
    public static IEnumerable<Vector3> NewBezier(Function ease, Vector3[] points, float duration) =>
        NewBezier(ease, points, Identity, duration, NewTimer(duration));
    public static IEnumerable<Vector3> NewBezier(Function ease, Vector3[] points, int slices) =>
        NewBezier(ease, points, Identity, slices + 1, NewCounter(0, slices + 1, 1));

    /// <summary>Follows nodes that move.</summary>
    public static IEnumerable<Vector3> NewBezier<T>(
        Function ease, IReadOnlyList<T> nodes, ToVector3<T> toVector3, float maxStep, IEnumerable<float> steps)
    {
        if (nodes.Count < 2) yield break;
        var points = new Vector3[nodes.Count];
        foreach (float step in steps)
        {
            for (int i = 0; i < points.Length; i++) points[i] = toVector3(nodes[i]);
            yield return Bezier(ease, points, step, maxStep);
        }
    }

    /// <summary>Between start and end; the points before and after bend the way.</summary>
    public static Vector3 CatmullRom(Vector3 previous, Vector3 start, Vector3 end, Vector3 next, float elapsedTime, float duration)
    {
        float p = elapsedTime / duration, p2 = p * p, p3 = p2 * p;
        return previous * (-0.5f * p3 + p2 - 0.5f * p)
            + start * (1.5f * p3 - 2.5f * p2 + 1)
            + end * (-1.5f * p3 + 2 * p2 + 0.5f * p)
            + next * (0.5f * p3 - 0.5f * p2);
    }

    public static IEnumerable<Vector3> NewCatmullRom(Transform[] nodes, int slices, bool loop) =>
        NewCatmullRom(nodes, TransformDotPosition, slices, loop);
    public static IEnumerable<Vector3> NewCatmullRom(Vector3[] points, int slices, bool loop) =>
        NewCatmullRom(points, Identity, slices, loop);

    /// <summary>Through all nodes, also while they move.</summary>
    /// <param name="slices">points between two nodes</param>
    /// <param name="loop">from the last node on to the first, without end</param>
    public static IEnumerable<Vector3> NewCatmullRom<T>(IReadOnlyList<T> nodes, ToVector3<T> toVector3, int slices, bool loop)
    {
        int count = nodes.Count;
        if (count < 2) yield break;
        yield return toVector3(nodes[0]);
        for (int current = 0; loop || current < count - 1; current = loop ? (current + 1) % count : current + 1)
        {
            int previous = Place(current - 1), end = Place(current + 1), next = Place(end + 1);
            for (int step = 1; step <= slices + 1; step++)
                yield return CatmullRom(
                    toVector3(nodes[previous]), toVector3(nodes[current]), toVector3(nodes[end]), toVector3(nodes[next]), step, slices + 1);
        }

        int Place(int index) => loop ? (index + count) % count : Math.Clamp(index, 0, count - 1);
    }
}
