/*
 * Fits one shared image around the focused widget or scroll view, once per frame. FramePass asks
 * Focus for the stop, and Place measures its visible part and sizes the image that On supplies.
 * Run it after scrolling and movement, or the mark trails its widget.
 */
namespace Engine.Ui;

/// <summary>Shows where the focus is. It lies over all else on the widget's canvas, so that no mask and no neighbour cuts it.</summary>
internal static class FocusMark
{
    private static Image? s_mark;

    /// <summary>When everything has moved for this frame.</summary>
    public static void FramePass()
    {
        Component? stop = Focus.Stop;
        // Place comes last because it moves the mark, and may create it; a failed test before it
        // leaves the image untouched, only disabled.
        bool isShown = stop != null && stop.IsActiveAndEnabled && stop != InputField.Focused && Place(stop);
        if (s_mark != null) s_mark.Enabled = isShown;
    }

    private static bool Place(Component stop)
    {
        if (FocusArea.Of(stop) is not { } style || Canvas.FindAbove(stop.Transform)?.RootCanvas is not { } canvas) return false;
        Canvas.LayOutNow();
        Rect area = FocusSearch.AreaOf(stop);
        // Nested lists each trim the area, so a half-scrolled row gets a mark around its visible
        // half.
        for (ScrollView? view = ScrollView.Around(stop.Transform); view is not null; view = ScrollView.Around(view.Transform))
            area = Rect.Intersect(area, ScreenPoint.AreaOf(view.View));
        if (area.Width <= 0 || area.Height <= 0) return false;

        Image mark = On(canvas);
        if (mark.Sprite != style.Mark) mark.Sprite = style.Mark;
        Vector2 low = ScreenPoint.ToLocal(canvas.RectTransform, area.Position, canvas.PointerCamera);
        Vector2 high = ScreenPoint.ToLocal(canvas.RectTransform, area.Position + area.Size, canvas.PointerCamera);
        mark.RectTransform.AnchoredPosition = (low + high) / 2 - canvas.RectTransform.Rect.Center;
        // The margin counts on both sides: 14 makes a 100 wide area 128.
        mark.RectTransform.SizeDelta = high - low + new Vector2(style.Margin * 2);
        return true;
    }

    private static Image On(Canvas canvas)
    {
        if (s_mark == null)
        {
            // Being drawn on top, it would catch the widget's touches if it were a touch target.
            s_mark = new SceneObject(nameof(FocusMark), typeof(RectTransform), typeof(Image)).GetComponent<Image>()!;
            (s_mark.Type, s_mark.IsTouchTarget) = (ImageType.Sliced, false);
        }
        Transform mark = s_mark.Transform;
        if (mark.Parent != canvas.Transform) mark.SetParent(canvas.Transform, keepWorldPlacement: false);
        // Siblings added later would otherwise cover it.
        if (mark.SiblingIndex != canvas.Transform.ChildCount - 1) mark.SetAsLastSibling();
        return s_mark;
    }
}
