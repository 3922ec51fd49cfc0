using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A moving box against a tree of boxes: a ray from its middle against every box grown by its half size. Without length it
/// is a plain overlap.
/// </summary>
internal readonly struct Sweep
{
    private readonly AxisBox _start;
    private readonly Vector3 _direction, _origin, _half, _inverse;

    public Sweep(in AxisBox start, Vector3 direction = default, float length = 0)
    {
        _start = start;
        _direction = direction;
        _origin = start.Center;
        _half = start.Size * 0.5f;
        Length = length;
        _inverse = new Vector3(Inverse(direction.X), Inverse(direction.Y), Inverse(direction.Z));
    }

    public float Length { get; }

    /// <summary>The same sweep in the space of something that lies turned in the world.</summary>
    public Sweep SeenFrom(Vector3 position, Quaternion rotation)
    {
        Quaternion back = Quaternion.Conjugate(rotation);
        return new Sweep(_start.Shift(-position).Turn(back, default), Vector3.Transform(_direction, back), Length);
    }

    /// <summary>The way until the moving box may first touch the other; infinite when that lies beyond the limit.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float Enter(in AxisBox b, float limit)
    {
        Vector3 a = (b.Min - _half - _origin) * _inverse, c = (b.Max + _half - _origin) * _inverse;
        Vector3 low = Vector3.Min(a, c), high = Vector3.Max(a, c);
        float near = MathF.Max(MathF.Max(low.X, low.Y), MathF.Max(low.Z, 0));
        float far = MathF.Min(MathF.Min(high.X, high.Y), MathF.Min(high.Z, limit));
        return near <= far ? near : float.PositiveInfinity;
    }

    /// <summary>An axis without movement gets a huge value: then the place alone decides.</summary>
    private static float Inverse(float d) => MathF.Abs(d) < 1e-12f ? (d < 0 ? -1e12f : 1e12f) : 1 / d;
}
