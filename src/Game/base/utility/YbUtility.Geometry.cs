using System.Globalization;

namespace Vandrix;

public static partial class YbUtility
{
    private const float ByteToFloat = 0.003921569f;

    /// <summary>The part of the screen, 0 to 1, that shows so wide and high a picture in the middle.</summary>
    public static Rect CalcAspectRect(float width, float height)
    {
        float r = (Application.Screen.Width / (float)Application.Screen.Height) / (width / height);
        return r < 1 ? new Rect(0, (1 - r) / 2, 1, r) : new Rect((1 - 1 / r) / 2, 0, 1 / r, 1);
    }

    /// <summary>The place that the other camera shows at the same point of the screen.</summary>
    public static Vector3 ConvertOtherCameraPosition(Vector3 position, Camera sourceCamera, Camera destinationCamera) =>
        destinationCamera.ScreenToWorldPoint(sourceCamera.WorldToScreenPoint(position));

    /// <summary>The same point of the camera's own part of the screen.</summary>
    public static Vector3 ConvertOtherCameraPositionView(Vector3 position, Camera sourceCamera, Camera destinationCamera) =>
        destinationCamera.ViewportToWorldPoint(sourceCamera.WorldToViewportPoint(position));

    /// <param name="isSegment">false: the line goes on beyond both points</param>
    public static Vector3 NearestPointOnLine(Vector3 p1, Vector3 p2, Vector3 p, bool isSegment)
    {
        Vector3 d = p2 - p1;
        float lengthSquared = d.LengthSquared();
        if (lengthSquared == 0) return p1;
        float t = Vector3.Dot(p - p1, d) / lengthSquared;
        if (isSegment && t < 0) return p1;
        return isSegment && t > 1 ? p2 : p1 + d * t;
    }

    public static float LineToPointDistance(Vector3 p1, Vector3 p2, Vector3 p, bool isSegment) =>
        (p - NearestPointOnLine(p1, p2, p, isSegment)).Length();

    /// <summary>From "RRGGBBAA"; transparent black for anything else.</summary>
    public static Color StringToRgba(string? text)
    {
        if (text is not { Length: 8 } || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return Color.Clear;
        return new Color((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
    }

    /// <summary>From 0xRRGGBBAA.</summary>
    public static Color HexToColor(uint value) =>
        new((value >> 24) * ByteToFloat, (value >> 16 & 255) * ByteToFloat, (value >> 8 & 255) * ByteToFloat, (value & 255) * ByteToFloat);

    public static Color IntToColor(int r, int g, int b) =>
        new(Math.Clamp(r, 0, 255) * ByteToFloat, Math.Clamp(g, 0, 255) * ByteToFloat, Math.Clamp(b, 0, 255) * ByteToFloat);
}
