/*
 * Stores a box as centre and size and derives its corners on demand; growing goes through the
 * corners and back by FromMinMax, which expects min not to exceed max on any axis. A default box
 * is a point at the origin, so growing from it always takes in the origin.
 */
namespace Engine;

/// <summary>An upright box in space, by its centre and full size.</summary>
public record struct Bounds(Vector3 Center, Vector3 Size)
{
    public readonly Vector3 Extents => Size / 2;
    public readonly Vector3 Min => Center - Size / 2;
    public readonly Vector3 Max => Center + Size / 2;

    public static Bounds FromMinMax(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);
    public readonly Bounds Encapsulate(Bounds other) => FromMinMax(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));
    public readonly Bounds Encapsulate(Vector3 point) => FromMinMax(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public readonly bool Contains(Vector3 p)
    {
        // Points on a face count as inside.
        Vector3 d = Vector3.Abs(p - Center);
        return d.X <= Size.X / 2 && d.Y <= Size.Y / 2 && d.Z <= Size.Z / 2;
    }

    /// <summary>The upright box around this one after a transformation.</summary>
    public readonly Bounds Transform(in Matrix4x4 m)
    {
        Vector3 e = Extents;
        // Absolute values add up each axis's reach whatever its sign: a quarter turn about y swaps
        // the x and z extents.
        var extents = new Vector3(
            MathF.Abs(m.M11) * e.X + MathF.Abs(m.M21) * e.Y + MathF.Abs(m.M31) * e.Z,
            MathF.Abs(m.M12) * e.X + MathF.Abs(m.M22) * e.Y + MathF.Abs(m.M32) * e.Z,
            MathF.Abs(m.M13) * e.X + MathF.Abs(m.M23) * e.Y + MathF.Abs(m.M33) * e.Z);
        return new Bounds(Vector3.Transform(Center, m), extents * 2);
    }
}
