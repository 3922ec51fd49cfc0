/*
 * Mark queues the uppermost rectangle of an unbroken run of layouts and fitters, and Check queues
 * one whose place or size may have changed. Settle empties both queues in rounds: FindResized
 * turns checked rectangles whose size differs from their ArrangedSize into marks, then each marked
 * one is arranged from the top down, axis 0 before axis 1. Arranging may queue more, which the
 * next round takes up.
 */
namespace Engine.Ui;

/// <summary>
/// Settles the layouts once a frame. A change marks the layouts that lie above it without a gap; only these are measured
/// and arranged, and below them those whose size came out different.
/// </summary>
internal static class LayoutPass
{
    /// <summary>
    /// Layouts that keep changing each other would never come to rest; after ten rounds the
    /// remainder stays queued for the next call of Settle.
    /// </summary>
    private const int MostRounds = 10;
    private static readonly Comparison<RectTransform> s_topFirst = static (a, b) => DepthOf(a).CompareTo(DepthOf(b));
    /// <summary>
    /// Each queue has a spare list. The two are swapped before one is walked, so Mark and Check can
    /// add to a queue without disturbing the loop.
    /// </summary>
    private static List<RectTransform> s_dirty = [], s_settling = [], s_moved = [], s_checking = [];

    public static bool IsSettling { get; private set; }

    /// <summary>What the rectangle shows or wants has changed its size.</summary>
    public static void Mark(RectTransform rect)
    {
        RectTransform? top = null;
        // A label in a row in a column leads to the column; with a plain rectangle between row and
        // column, the climb ends at the row. The starting rectangle needs no layout itself, and a
        // free element is the last one looked at.
        for (RectTransform? r = rect; r is not null; r = r.Parent as RectTransform)
        {
            if (r.Layout is not null || r.Fitter is not null)
            {
                r.Layout?.Invalidate();
                top = r;
            }
            else if (r != rect) break;
            if (r.Element is { IsFree: true }) break;
        }
        // This test stands behind the climb, so that layouts on the way are invalidated even when
        // their top is already queued.
        if (top is null || top.IsLayoutMarked) return;
        top.IsLayoutMarked = true;
        s_dirty.Add(top);
    }

    /// <summary>The rectangle has moved or changed its size; which of them is looked up when layouts are settled.</summary>
    public static void Check(RectTransform rect)
    {
        if (rect.IsLayoutChecked) return;
        rect.IsLayoutChecked = true;
        s_moved.Add(rect);
    }

    public static void Settle()
    {
        if (IsSettling) return;
        IsSettling = true;
        try
        {
            for (int round = 0; round < MostRounds && s_dirty.Count + s_moved.Count > 0; round++) SettleOnce();
        }
        finally { IsSettling = false; }
    }

    /// <summary>The size that an object's content wants.</summary>
    public static float Preferred(RectTransform rect, int axis)
    {
        // A negative number means that the element sets nothing. The minimum is applied last and
        // so beats MaxWidth: with minimum 120, preferred 300 and most 100, the width is 120.
        float min = rect.Element?.Min(axis) ?? -1, preferred = rect.Element?.Preferred(axis) ?? -1;
        if (preferred < 0) preferred = MathF.Max(rect.Layout?.Measure(axis) ?? 0, rect.Graphic?.PreferredSize(axis) ?? 0);
        if (axis == 0 && rect.Element is { MaxWidth: >= 0 and var most }) preferred = MathF.Min(preferred, most);
        return MathF.Max(min, preferred);
    }

    private static void SettleOnce()
    {
        // Must come before the swap, so that the marks it makes are settled in this same round.
        FindResized();
        (s_settling, s_dirty) = (s_dirty, s_settling);
        if (s_settling.Count > 1) s_settling.Sort(s_topFirst);
        // Flags are cleared before anything is arranged; otherwise a mark made meanwhile would be
        // taken for one already queued and be lost.
        foreach (RectTransform rect in s_settling) rect.IsLayoutMarked = false;
        foreach (RectTransform rect in s_settling)
        {
            if (rect.IsDestroyed || !rect.IsRunning) continue;
            Arrange(rect, 0);
            Arrange(rect, 1);
        }
        s_settling.Clear();
    }

    private static void Arrange(RectTransform rect, int axis)
    {
        if (rect.Fitter is { } fitter && fitter.Fits(axis)) rect.SetSize(axis, Preferred(rect, axis));
        if (rect.Layout is { } layout && layout.NeedsArranging(axis))
        {
            layout.Arrange(axis);
            foreach (RectTransform child in layout.Children)
                if (child.Layout is not null || child.Fitter is not null) Arrange(child, axis);
        }
        // Only the axis just settled is recorded. FindResized compares this with the real size, so
        // a size that this pass gave and recorded causes no further mark.
        Vector2 arranged = rect.ArrangedSize;
        arranged[axis] = rect.Rect.Size[axis];
        rect.ArrangedSize = arranged;
    }

    private static void FindResized()
    {
        (s_checking, s_moved) = (s_moved, s_checking);
        foreach (RectTransform rect in s_checking)
        {
            rect.IsLayoutChecked = false;
            if (!rect.IsDestroyed && (rect.Layout is not null || rect.Fitter is not null) && rect.ArrangedSize != rect.Rect.Size)
                Mark(rect);
        }
        s_checking.Clear();
    }

    private static int DepthOf(Transform t)
    {
        int depth = 0;
        for (Transform? above = t.Parent; above is not null; above = above.Parent) depth++;
        return depth;
    }
}
