namespace Vandrix;

/// <summary>The widget that a marker follows.</summary>
internal sealed class TutorialTarget
{
    private readonly Vector3[] targetWorldCornerCache = new Vector3[4];
    private RectTransform? targetRectTransform;
    private Camera? targetRectUICamera;

    /// <summary>In pixels of the window; none without a widget.</summary>
    public Rect? Area
    {
        get
        {
            if (targetRectTransform == null) return null;
            targetRectTransform.GetWorldCorners(targetWorldCornerCache);
            Vector2 low = ScreenPoint.FromWorld(targetWorldCornerCache[0], targetRectUICamera);
            Vector2 size = ScreenPoint.FromWorld(targetWorldCornerCache[2], targetRectUICamera) - low;
            return new Rect(low.X, low.Y, size.X, size.Y);
        }
    }

    public void Set(RectTransform? rectTransform, bool isRectUICameraNull)
    {
        targetRectTransform = rectTransform;
        targetRectUICamera = rectTransform == null || isRectUICameraNull ? null : KyGameUtility.GetCanvasCamera(rectTransform.SceneObject);
    }

    /// <summary>Without a widget the marker stays where it is.</summary>
    public void Place(Transform marker)
    {
        if (Area is { } area) marker.Position = new Vector3(area.Center, 0);
    }
}
