namespace Vandrix;

/// <summary>The nearest surface of the stage in a gun's line of fire.</summary>
/// <param name="Distance">along that line; 0 when the line begins inside something</param>
public readonly record struct WallAhead(float Distance, Vector3 Point, Vector3 Normal)
{
    /// <summary>How far guns look.</summary>
    public const float Farthest = 500;

    /// <summary>How many surfaces a search should have room for.</summary>
    public const int MostHits = 50;

    /// <param name="barrel">the line runs ahead from a height above it</param>
    /// <param name="gun">what lies behind it does not count</param>
    public static WallAhead? Find(Transform barrel, Transform gun, float height, float radius, int layers, Span<RayHit> buffer)
    {
        Vector3 origin = barrel.TransformPoint(Vector3.UnitY * height), direction = barrel.Forward;
        int count = Physics.SphereCastAll(origin, radius, direction, buffer, Farthest, layers, TriggerHits.Ignore);
        WallAhead? nearest = null;
        foreach (RayHit hit in buffer[..count])
        {
            if (gun.InverseTransformPoint(hit.Point).Z < 0) continue;
            if (hit.Distance <= 0) return new WallAhead(0, origin, -gun.Forward);

            float distance = MathF.Max(0, Vector3.Dot(direction, hit.Point - origin));
            if (nearest is null || distance < nearest.Value.Distance) nearest = new WallAhead(distance, hit.Point, hit.Normal);
        }
        return nearest;
    }
}
