namespace Engine.Ui;

/// <summary>Finds who gets a touch at a point of the screen.</summary>
internal static class HitTest
{
    private static readonly List<Graphic> s_graphics = [];
    private static readonly RayHit[] s_hits = new RayHit[32];

    /// <param name="all">gets everything under the point, if given</param>
    public static SceneObject? FindGraphic(Vector2 point, out Camera? camera, List<SceneObject>? all = null)
    {
        camera = null;
        Canvas.LayOutNow();                             // what was shown a moment ago has its place
        s_graphics.Clear();
        Canvas.FindHits(point, s_graphics);
        SceneObject? first = null;
        foreach (Graphic graphic in s_graphics)
        {
            Camera? seenBy = graphic.Canvas?.PointerCamera;
            if (!IsOpen(graphic, point, seenBy)) continue;
            if (first is null) (first, camera) = (graphic.SceneObject, seenBy);
            if (all is null) break;
            all.Add(graphic.SceneObject);
        }
        return first;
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
            if (Handlers.Find<IPointerClick>(hit) is null && Handlers.Find<IPointerDown>(hit) is null && Handlers.Find<IDrag>(hit) is null)
                continue;
            place = s_hits[i].Point;
            return hit;
        }
        return null;
    }

    /// <summary>There are raycasters above, all of them enabled, and every filter says yes.</summary>
    private static bool IsOpen(Graphic graphic, Vector2 point, Camera? camera)
    {
        bool isOpen = false;
        for (Transform? t = graphic.Transform; t is not null; t = t.Parent)
            for (int i = 0; i < t.SceneObject.ComponentCount; i++)
            {
                Component c = t.SceneObject.GetComponentAt(i);
                if (c is GraphicRaycaster)
                {
                    if (!c.Enabled) return false;
                    isOpen = true;
                }
                else if (c is IRaycastFilter filter && c.Enabled && !filter.IsRaycastLocationValid(point, camera)) return false;
            }
        return isOpen;
    }
}
