namespace Engine.Ui;

/// <summary>Finds what lies under a point of the screen, the topmost first: the drawing order backwards.</summary>
internal static class HitTest
{
    private static readonly List<Canvas> s_canvases = [];
    private static readonly RayHit[] s_hits = new RayHit[32];
    private static readonly Comparison<Canvas> s_order = static (a, b) =>
        a.IsOverlay != b.IsOverlay ? a.IsOverlay ? 1 : -1
        : DepthOf(a) is var da && DepthOf(b) is var db && da != db ? da.CompareTo(db)
        : a.SortingOrder != b.SortingOrder ? a.SortingOrder.CompareTo(b.SortingOrder) : a.InstanceId.CompareTo(b.InstanceId);

    private static Vector2 s_point;
    private static Camera? s_camera;
    private static List<SceneObject>? s_all;

    /// <param name="all">gets everything under the point, if given</param>
    public static SceneObject? FindGraphic(Vector2 point, out Camera? camera, List<SceneObject>? all = null)
    {
        Canvas.LayOutNow();                             // what was shown a moment ago has its place
        s_canvases.Clear();
        s_canvases.AddRange(Canvas.Roots);
        s_canvases.Sort(s_order);
        (s_point, s_all) = (point, all);
        camera = null;
        for (int i = s_canvases.Count - 1; i >= 0; i--)
        {
            Canvas canvas = s_canvases[i];
            s_camera = CameraOf(canvas);
            if (s_camera is null && !canvas.IsOverlay) continue;
            if (Walk(canvas.Transform, IsOpen(canvas.Transform.Parent)) is not { } found) continue;
            camera = s_camera;
            return found;
        }
        return null;
    }

    /// <summary>The nearest collider before the main camera that somebody handles clicks, presses or drags for.</summary>
    public static SceneObject? FindCollider(Vector2 point, out Camera? camera, out Vector3 place)
    {
        (camera, place) = (Camera.Main, default);
        if (camera is null) return null;
        (Vector3 origin, Vector3 direction) = camera.ScreenPointToRay(point);
        int count = Physics.RayCastAll(origin, direction, s_hits, camera.Far, Physics.DefaultMask & camera.CullingMask);
        for (int i = 0; i < count; i++)
        {
            SceneObject hit = s_hits[i].SceneObject;
            if (Handlers.Find<IPointerClick>(hit) is null && Handlers.Find<IPointerDown>(hit) is null && Handlers.Find<IDrag>(hit) is null) continue;
            place = s_hits[i].Point;
            return hit;
        }
        return null;
    }

    private static SceneObject? Walk(Transform t, bool isOpen)
    {
        SceneObject o = t.SceneObject;
        if (!o.ActiveSelf) return null;
        if (t is RectTransform rect)
        {
            if (rect.OwnCanvas is { Enabled: false } || rect.Group is { BlocksTouches: false }) return null;
            if (rect.Mask is not null && !ScreenPoint.Contains(rect, s_point, s_camera)) return null;
            for (int i = 0; i < o.ComponentCount; i++)
            {
                Component c = o.GetComponentAt(i);
                if (c is GraphicRaycaster)
                {
                    if (!c.Enabled) return null;
                    isOpen = true;
                }
                else if (c is IRaycastFilter filter && c.IsRunning && !filter.IsRaycastLocationValid(s_point, s_camera)) return null;
            }
        }
        for (int i = t.ChildCount - 1; i >= 0; i--)
            if (Walk(t.GetChild(i), isOpen) is { } below) return below;
        if (!isOpen || t is not RectTransform { Graphic: { IsTouchTarget: true } } shown || !ScreenPoint.Contains(shown, s_point, s_camera)) return null;
        s_all?.Add(o);
        return s_all is null ? o : null;
    }

    /// <summary>Whether there are raycasters above a canvas, and all of them enabled.</summary>
    private static bool IsOpen(Transform? above)
    {
        bool isOpen = false;
        for (Transform? t = above; t is not null; t = t.Parent)
        {
            if (t.SceneObject.GetComponent<GraphicRaycaster>() is not { } raycaster) continue;
            if (!raycaster.Enabled) return false;
            isOpen = true;
        }
        return isOpen;
    }

    private static Camera? CameraOf(Canvas canvas) => canvas.IsOverlay ? null : canvas.WorldCamera == null ? Camera.Main : canvas.WorldCamera;
    private static float DepthOf(Canvas canvas) => CameraOf(canvas)?.Depth ?? float.MinValue;
}
