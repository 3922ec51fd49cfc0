namespace Engine;

/// <summary>
/// The numbers of a left-handed world: x right, y up, z forward; yaw 0 looks along +z and grows clockwise seen from above.
/// </summary>
public static partial class Maths
{
    public const float DegreesToRadians = MathF.PI / 180, RadiansToDegrees = 180 / MathF.PI;

    /// <summary>A zero vector stays zero.</summary>
    public static Vector3 Normalized(this Vector3 v)
    {
        float length = v.Length();
        return length > 1e-5f ? v / length : Vector3.Zero;
    }

    public static Vector2 Normalized(this Vector2 v)
    {
        float length = v.Length();
        return length > 1e-5f ? v / length : Vector2.Zero;
    }

    /// <summary>In degrees: roll first, then pitch, then yaw.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y * DegreesToRadians, x * DegreesToRadians, z * DegreesToRadians);

    public static Quaternion Euler(Vector3 degrees) => Euler(degrees.X, degrees.Y, degrees.Z);

    /// <summary>In degrees: the pitch is 0 to 90 or 270 to 360, the others 0 to 360.</summary>
    public static Vector3 ToEuler(this Quaternion q)
    {
        Matrix4x4 m = Matrix4x4.CreateFromQuaternion(Quaternion.Normalize(q));
        float sinPitch = Math.Clamp(-m.M32, -1, 1), pitch = MathF.Asin(sinPitch);
        // Looking straight up or down, yaw and roll are one turn: it counts as yaw.
        (float yaw, float roll) = MathF.Abs(sinPitch) > 0.99999f
            ? (MathF.Atan2(-m.M13, m.M11), 0)
            : (MathF.Atan2(m.M31, m.M33), MathF.Atan2(m.M12, m.M22));
        return new Vector3(Circle(pitch), Circle(yaw), Circle(roll));
    }

    public static Quaternion AngleAxis(float degrees, Vector3 axis) =>
        axis == Vector3.Zero ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(axis.Normalized(), degrees * DegreesToRadians);

    /// <summary>The rotation whose +z points forward; the identity for a zero vector.</summary>
    public static Quaternion LookRotation(Vector3 forward, Vector3? up = null)
    {
        Vector3 z = forward.Normalized();
        if (z == Vector3.Zero) return Quaternion.Identity;
        Vector3 x = Vector3.Cross(up ?? Vector3.UnitY, z);
        if (x.LengthSquared() < 1e-8f) x = Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? -Vector3.UnitZ * MathF.Sign(z.Y) : Vector3.UnitY, z);
        x = x.Normalized();
        Vector3 y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        Vector3 a = from.Normalized(), b = to.Normalized();
        if (a == Vector3.Zero || b == Vector3.Zero) return Quaternion.Identity;
        float cosine = Vector3.Dot(a, b);
        if (cosine > -0.999999f)
        {
            Vector3 axis = Vector3.Cross(a, b);
            return Quaternion.Normalize(new Quaternion(axis, 1 + cosine));
        }
        Vector3 side = Vector3.Cross(a, MathF.Abs(a.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY).Normalized();
        return new Quaternion(side, 0);
    }

    public static float Angle(Quaternion a, Quaternion b)
    {
        float dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1);
        return dot > 0.999999f ? 0 : MathF.Acos(dot) * 2 * RadiansToDegrees;
    }

    /// <summary>0 to 180 degrees; 0 when one of them is zero.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        float lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * RadiansToDegrees;
    }

    /// <summary>-180 to 180 degrees, positive for a turn about the axis as a rotation turns.</summary>
    public static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) =>
        Angle(from, to) * (Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -1 : 1);

    /// <summary>Between directions on the shorter arc, with the length in between as well; t is held in 0..1.</summary>
    public static Vector3 Slerp(Vector3 a, Vector3 b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        float la = a.Length(), lb = b.Length();
        if (la < 1e-5f || lb < 1e-5f) return Vector3.Lerp(a, b, t);
        Quaternion turn = Quaternion.Slerp(Quaternion.Identity, FromTo(a, b), t);
        return Vector3.Transform(a / la, turn) * float.Lerp(la, lb, t);
    }

    public static Quaternion Slerp(Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, Math.Clamp(t, 0, 1));
    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => Vector3.Lerp(a, b, Math.Clamp(t, 0, 1));

    public static Vector3 RotateTowards(Vector3 from, Vector3 to, float maxRadians, float maxLength)
    {
        float la = from.Length(), lb = to.Length();
        if (la < 1e-5f || lb < 1e-5f) return MoveTowards(from, to, maxLength);
        float angle = Angle(from, to) * DegreesToRadians;
        float t = angle < 1e-6f ? 1 : Math.Clamp(maxRadians / angle, 0, 1);
        Vector3 direction = Vector3.Transform(from / la, Quaternion.Slerp(Quaternion.Identity, FromTo(from, to), t));
        return direction * MoveTowards(la, lb, maxLength);
    }

    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees)
    {
        float angle = Angle(from, to);
        return angle < 1e-5f ? to : Quaternion.Slerp(from, to, MathF.Min(1, maxDegrees / angle));
    }

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float maxDistance)
    {
        Vector3 way = to - from;
        float length = way.Length();
        return length <= maxDistance || length == 0 ? to : from + way / length * maxDistance;
    }

    public static float MoveTowards(float from, float to, float maxChange) =>
        MathF.Abs(to - from) <= maxChange ? to : from + MathF.Sign(to - from) * maxChange;

    /// <summary>Held in a..b.</summary>
    public static float Lerp(float a, float b, float t) => a + (b - a) * Math.Clamp(t, 0, 1);
    public static float InverseLerp(float a, float b, float value) => a == b ? 0 : Math.Clamp((value - a) / (b - a), 0, 1);

    /// <summary>The shortest way from one angle to another, -180 to 180 degrees.</summary>
    public static float DeltaAngle(float from, float to)
    {
        float delta = Repeat(to - from, 360);
        return delta > 180 ? delta - 360 : delta;
    }

    public static float LerpAngle(float a, float b, float t) => a + DeltaAngle(a, b) * Math.Clamp(t, 0, 1);
    public static float Repeat(float t, float length) => Math.Clamp(t - MathF.Floor(t / length) * length, 0, length);
    public static float PingPong(float t, float length) => length - MathF.Abs(Repeat(t, length * 2) - length);

    public static bool Approximately(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);

    /// <summary>Follows a moving value like a spring without overshoot.</summary>
    public static float SmoothDamp(float current, float target, ref float speed, float smoothTime, float dt,
        float maxSpeed = float.PositiveInfinity)
    {
        if (dt <= 0) return current;
        smoothTime = MathF.Max(0.0001f, smoothTime);
        float omega = 2 / smoothTime, x = omega * dt, decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        float maxChange = maxSpeed * smoothTime, change = Math.Clamp(current - target, -maxChange, maxChange), aim = current - change;
        float temporary = (speed + omega * change) * dt;
        speed = (speed - omega * temporary) * decay;
        float result = aim + (change + temporary) * decay;
        if (target - current > 0 != result > target) return result;
        speed = 0;
        return target;
    }

    private static float Circle(float radians)
    {
        float degrees = radians * RadiansToDegrees;
        if (degrees < 0) degrees += 360;
        return degrees >= 360 ? 0 : degrees;
    }
}
