namespace Vandrix;

public static class YbExtensionRectTransform
{
    /// <summary>The element's place on the screen, in pixels from the lower left corner.</summary>
    /// <param name="corners">room for four; gets the corners in the world</param>
    public static Rect GetScreenRect(this RectTransform rectTransform, Canvas canvas, Vector3[] corners)
    {
        rectTransform.GetWorldCorners(corners);
        Camera? camera = canvas.Space == CanvasSpace.Overlay ? null : canvas.WorldCamera;
        return Rect.FromCorners(ScreenPoint.FromWorld(corners[0], camera), ScreenPoint.FromWorld(corners[2], camera));
    }
}
