namespace Vandrix.ContentTool;

/// <summary>
/// Directions and curves for makers. Their space is a body's own: X to its left, Y up, Z ahead, so it mirrors the game's;
/// what they make is turned round when it is handed over.
/// </summary>
public static class Geometry
{
    public const float Degree = MathF.PI / 180;

    public static float Smooth(float from, float to, float x)
    {
        float t = Math.Clamp((x - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Length 1, however short the vector is; one without length becomes the fallback.</summary>
    public static Vector3 Unit(Vector3 v, Vector3 fallback) => v.LengthSquared() > 1e-20f ? v / v.Length() : fallback;
    public static Vector3 Unit(Vector3 v) => Unit(v, Vector3.UnitY);

    /// <summary>Yaw turns ahead to the left, pitch bows forward, roll leans to the right.</summary>
    public static Quaternion Turn(float yaw, float pitch = 0, float roll = 0) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw * Degree)
        * Quaternion.CreateFromAxisAngle(Vector3.UnitX, pitch * Degree) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, roll * Degree);

    /// <summary>A direction: yaw 0 ahead, 90 to the left; pitch 90 up.</summary>
    public static Vector3 Toward(float yaw, float pitch)
    {
        (float sinYaw, float cosYaw) = MathF.SinCos(yaw * Degree);
        (float sinPitch, float cosPitch) = MathF.SinCos(pitch * Degree);
        return new Vector3(sinYaw * cosPitch, sinPitch, cosYaw * cosPitch);
    }

    /// <summary>The rotation that carries one pair of directions onto another; the first of each pair exactly.</summary>
    public static Quaternion Align(Vector3 from, Vector3 fromSide, Vector3 to, Vector3 toSide) =>
        Quaternion.Normalize(Frame(to, toSide) * Quaternion.Conjugate(Frame(from, fromSide)));

    /// <summary>A smooth curve through values at equal distances; ends without a swing.</summary>
    public static Vector3 Curve(Vector3 before, Vector3 a, Vector3 b, Vector3 after, float t)
    {
        Vector3 m = (b - before) * 0.5f, n = (after - a) * 0.5f;
        float t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a + (t3 - 2 * t2 + t) * m + (3 * t2 - 2 * t3) * b + (t3 - t2) * n;
    }

    private static Quaternion Frame(Vector3 z, Vector3 side)
    {
        z = Unit(z);
        var y = Vector3.Cross(z, side);
        y = y.LengthSquared() < 1e-8f ? Unit(Vector3.Cross(z, MathF.Abs(z.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX)) : Unit(y);
        var x = Vector3.Cross(y, z);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }
}
