namespace Engine;

/// <remarks>
/// Screen points are pixels from the lower left corner of the target, viewport points 0 to 1 in the camera's part of it;
/// their z is the distance along the view, negative behind the camera.
/// </remarks>
public sealed partial class Camera
{
    public Vector3 WorldToViewportPoint(Vector3 point)
    {
        CameraView view = View;
        float distance = Vector3.Transform(point, view.View).Z;
        Vector4 clip = Vector4.Transform(new Vector4(point, 1), view.ViewProjection);
        // A point beside the camera lies at infinity; it is kept finite.
        float w = MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W;
        return new Vector3(clip.X / w * 0.5f + 0.5f, clip.Y / w * 0.5f + 0.5f, distance);
    }

    public Vector3 ViewportToWorldPoint(Vector3 point)
    {
        CameraView view = View;
        float x = (point.X * 2 - 1) / view.Projection.M11, y = (point.Y * 2 - 1) / view.Projection.M22;
        if (!Orthographic) (x, y) = (x * point.Z, y * point.Z);
        return view.Position + view.Right * x + view.Up * y + view.Forward * point.Z;
    }

    public Vector3 WorldToScreenPoint(Vector3 point) => ViewportToScreenPoint(WorldToViewportPoint(point));
    public Vector3 ScreenToWorldPoint(Vector3 point) => ViewportToWorldPoint(ScreenToViewportPoint(point));

    public Vector3 ScreenToViewportPoint(Vector3 point)
    {
        (int x, int y, int width, int height) = PixelRect;
        return new Vector3((point.X - x) / width, (point.Y - y) / height, point.Z);
    }

    public Vector3 ViewportToScreenPoint(Vector3 point)
    {
        (int x, int y, int width, int height) = PixelRect;
        return new Vector3(point.X * width + x, point.Y * height + y, point.Z);
    }

    /// <summary>From the near plane away from the camera, through a pixel.</summary>
    public (Vector3 Origin, Vector3 Direction) ScreenPointToRay(Vector2 point)
    {
        Vector3 near = ScreenToWorldPoint(new Vector3(point, Near)), far = ScreenToWorldPoint(new Vector3(point, Near + 1));
        return (near, (far - near).Normalized());
    }
}
