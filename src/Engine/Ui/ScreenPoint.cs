namespace Engine.Ui;

/// <summary>Between points of the screen, in pixels from the lower left, and of the world or a rectangle in it.</summary>
public static class ScreenPoint
{
    /// <param name="camera">none for an overlay canvas, whose world units are pixels</param>
    public static Vector2 FromWorld(Vector3 world, Camera? camera)
    {
        if (camera == null) return new Vector2(world.X, world.Y);
        Vector3 point = camera.WorldToScreenPoint(world);
        return new Vector2(point.X, point.Y);
    }

    /// <summary>In the rectangle's local units, from its pivot.</summary>
    public static Vector2 ToLocal(RectTransform rect, Vector2 screen, Camera? camera)
    {
        Vector3 point = OnPlane(rect, screen, camera);
        Vector3 local = rect.InverseTransformPoint(point);
        return new Vector2(local.X, local.Y);
    }

    /// <summary>Where a rectangle on a canvas is seen, as long as it is not turned.</summary>
    public static Rect AreaOf(RectTransform rect)
    {
        Camera? camera = Canvas.FindAbove(rect)?.PointerCamera;
        Rect own = rect.Rect;
        Vector2 a = FromWorld(rect.TransformPoint(new Vector3(own.Position, 0)), camera);
        Vector2 b = FromWorld(rect.TransformPoint(new Vector3(own.Position + own.Size, 0)), camera);
        return Rect.FromCorners(Vector2.Min(a, b), Vector2.Max(a, b));
    }

    /// <summary>Never for a rectangle that is scaled to nothing.</summary>
    public static bool Contains(RectTransform rect, Vector2 screen, Camera? camera)
    {
        Matrix4x4 world = rect.LocalToWorld;
        var x = new Vector3(world.M11, world.M12, world.M13);
        var y = new Vector3(world.M21, world.M22, world.M23);
        return Vector3.Cross(x, y).LengthSquared() > 1e-20f && rect.Rect.Contains(ToLocal(rect, screen, camera));
    }

    /// <summary>Where the sight line through a point of the screen meets the rectangle's plane.</summary>
    private static Vector3 OnPlane(RectTransform rect, Vector2 screen, Camera? camera)
    {
        (Vector3 origin, Vector3 direction) = camera == null ? (new Vector3(screen, 0), Vector3.UnitZ) : camera.ScreenPointToRay(screen);
        Vector3 normal = rect.Forward;
        float slope = Vector3.Dot(normal, direction);
        return MathF.Abs(slope) < 1e-6f ? origin : origin + direction * (Vector3.Dot(normal, rect.Position - origin) / slope);
    }
}
