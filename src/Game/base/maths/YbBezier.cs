namespace Vandrix;

/// <summary>A cubic curve between two points, each with a handle.</summary>
public sealed class YbBezier
{
    public Vector3 p0;

    /// <summary>The first handle, seen from <see cref="p0"/>.</summary>
    public Vector3 p1;

    /// <summary>The second handle, seen from <see cref="p3"/>.</summary>
    public Vector3 p2;
    public Vector3 p3;

    // The points for which the factors were worked out.
    private Vector3 b0, b1, b2, b3;
    private Vector3 m_a, m_b, m_c;

    public YbBezier() { }

    public YbBezier(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) => SetPoint(p0, p1, p2, p3);

    public void SetPoint(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) => (this.p0, this.p1, this.p2, this.p3) = (p0, p1, p2, p3);

    /// <param name="t">0 at the first point, 1 at the last; the curve goes on beyond them</param>
    public Vector3 GetPointAtTime(float t)
    {
        CheckConstant();
        float t2 = t * t;
        return m_a * t2 * t + m_b * t2 + m_c * t + p0;
    }

    public void CheckConstant()
    {
        if (IsSame(p0, b0) && IsSame(p1, b1) && IsSame(p2, b2) && IsSame(p3, b3)) return;
        SetConstant();
        (b0, b1, b2, b3) = (p0, p1, p2, p3);
    }

    public void SetConstant()
    {
        m_c = 3 * ((p0 + p1) - p0);
        m_b = 3 * ((p3 + p2) - (p0 + p1)) - m_c;
        m_a = p3 - p0 - m_c - m_b;
    }

    private static bool IsSame(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 9.9999994e-11f;
}
