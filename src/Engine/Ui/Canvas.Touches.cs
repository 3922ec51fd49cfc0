/*
 * Collects what a touch meets by walking the root canvases from the highest down, and each one's
 * branch in the reverse of paint order.
 */
namespace Engine.Ui;

public sealed partial class Canvas
{
    /// <summary>
    /// Adds all touch targets that are seen under a point of the screen, the topmost first: overlays, then other canvases.
    /// </summary>
    public static void FindHits(Vector2 screenPoint, List<Graphic> hits)
    {
        IReadOnlyList<Canvas> roots = Roots;
        // The first pass takes the overlays; the second takes the rest, leaving out those for
        // which no camera is found.
        for (int pass = 0; pass < 2; pass++)
            for (int i = roots.Count - 1; i >= 0; i--)
                if (roots[i].IsOverlay == (pass == 0) && roots[i].PointerCamera is var camera && (pass == 0 || camera != null))
                    FindHits(roots[i].Transform, screenPoint, camera, hits);
    }

    private static void FindHits(Transform t, Vector2 point, Camera? camera, List<Graphic> hits)
    {
        if (!t.SceneObject.ActiveSelf) return;
        var rect = t as RectTransform;
        if (rect is { Group.BlocksTouches: false } or { OwnCanvas.Enabled: false }) return;
        // A point outside of a mask rules out only what lies below it. Children go before the
        // graphic here because they are painted over it.
        if (rect?.Mask is null || ScreenPoint.Contains(rect, point, camera))
            for (int i = t.ChildCount - 1; i >= 0; i--) FindHits(t.GetChild(i), point, camera, hits);
        if (rect?.Graphic is { IsTouchTarget: true } graphic && ScreenPoint.Contains(rect, point, camera)) hits.Add(graphic);
    }
}
