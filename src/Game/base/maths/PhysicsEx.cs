namespace Vandrix;

/// <summary>Velocities for what is thrown from one place to another. Where no arc leads there they are zero.</summary>
public static class PhysicsEx
{
    /// <param name="angleDegree">of the launch, above the horizontal</param>
    public static Vector3 GetBallisticVelocityByFixedAngle(Vector3 from, Vector3 to, float angleDegree, float gravity)
    {
        Vector3 d = to - from;
        float angle = angleDegree * 0.017453292f, way = WayOf(d), slope = MathF.Tan(angle);
        float speed = MathF.Sqrt((way + d.Y / slope) * gravity / MathF.Sin(2 * angle));
        return OrZero(new Vector3(d.X, way * slope, d.Z).Normalized() * speed);
    }

    /// <param name="maxHeight">of the arc above the start, as if the target lay on the same level</param>
    public static Vector3 GetBallisticVelocityByFixedHeight(Vector3 from, Vector3 to, float maxHeight, float gravity)
    {
        Vector3 d = to - from;
        float angle = MathF.Atan(4 * maxHeight / WayOf(d));
        float speed = MathF.Sqrt(2 * maxHeight * gravity) / MathF.Sin(angle);
        return Launch(d, speed, angle);
    }

    /// <param name="height">of the arc above the target; it is above the start in any case</param>
    public static Vector3 GetBallisticVelocityByFixedHeight3D(Vector3 from, Vector3 to, float height, float gravity)
    {
        Vector3 d = to - from;
        float h = height > -d.Y ? height : 0.1f - d.Y, up = 2 * gravity * (d.Y + h);
        float rise = MathF.Sqrt(up), time = (rise + MathF.Sqrt(2 * h * gravity)) / gravity;
        float way = WayOf(d), level = way / time;
        return Launch(d, MathF.Sqrt(up + level * level), MathF.Atan(time * rise / way));
    }

    private static float WayOf(Vector3 d) => new Vector2(d.X, d.Z).Length();

    private static Vector3 Launch(Vector3 d, float speed, float angle) =>
        OrZero(new Vector3(d.X, 0, d.Z).Normalized() * (speed * MathF.Cos(angle)) + Vector3.UnitY * (speed * MathF.Sin(angle)));

    private static Vector3 OrZero(Vector3 velocity) => float.IsFinite(velocity.LengthSquared()) ? velocity : Vector3.Zero;
}
