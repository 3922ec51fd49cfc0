namespace Engine.Ui;

/// <summary>
/// Finds the next stop of the focus by where things are on the screen, so that no template has to name neighbours. Stops are widgets,
/// and scroll views that show none: there the keys scroll.
/// </summary>
internal static class FocusSearch
{
    /// <summary>How much worse a step aside is than one along the way, and how little it counts that middles are not in line.</summary>
    private const float AsideWeight = 3, MiddleWeight = 0.05f;

    /// <summary>Of the smaller one: so far two neighbours may lie over each other.</summary>
    private const float MostOverlap = 0.6f;

    private static int StopCount => Selectable.Running.Count + ScrollView.Running.Count;

    /// <summary>
    /// The one that asks for it; else the uppermost at the left, those in a list before those around it. What lies around the screens
    /// comes last.
    /// </summary>
    /// <param name="only">looks nowhere else</param>
    public static Component? First(FocusArea? only = null)
    {
        Component? first = null;
        (bool, bool, bool, float, float) best = default;
        for (int i = 0; i < StopCount; i++)
        {
            Component stop = StopAt(i);
            if (!CanTake(stop) || FocusArea.Of(stop) is not { } home || (only is not null && home != only)) continue;
            bool isFirst = stop is Selectable { TakesFocusFirst: true };
            bool isInList = stop is ScrollView || ScrollView.Around(stop.Transform) is { Vertical: true };
            Rect area = AreaOf(stop);
            (bool, bool, bool, float, float) rank = (!home.ComesLast, isFirst, isInList, MathF.Round(area.MaxY), -area.X);
            if ((first is null || rank.CompareTo(best) > 0) && IsOnTop(stop, isFirst ? stop : null)) (first, best) = (stop, rank);
        }
        return first;
    }

    /// <summary>
    /// The neighbour in a direction. A scroll view is left only at its end; until then it scrolls, also where it has no widget.
    /// </summary>
    public static Component? Next(Component from, Vector2 way)
    {
        if (from is ScrollView own)
        {
            own.Arrive();
            if (Nearest(EdgeOf(own, way), from, way, own) is { } shown) return shown;
            if (own.GlideOn(way)) return null;
        }
        for (ScrollView? view = ScrollView.Around(from.Transform); view is not null; view = ScrollView.Around(view.Transform))
        {
            view.Arrive();
            if (Nearest(AreaOf(from), from, way, view) is { } inside) return inside;
            // A list may show something else by the same widget once it has moved.
            Rect start = AreaOf(from);
            Vector2 before = ScreenPoint.AreaOf(view.Content!).Position;
            if (!view.ScrollOn(way)) continue;
            Vector2 moved = ScreenPoint.AreaOf(view.Content!).Position - before;
            start = start with { X = start.X + moved.X, Y = start.Y + moved.Y };
            if (Nearest(start, from, way, view) is { } further) return further;
            return start.Overlaps(ScreenPoint.AreaOf(view.View)) || !CanTake(view) ? null : view;
        }
        return Nearest(AreaOf(from), from, way, null);
    }

    /// <summary>The neighbour without any scrolling.</summary>
    public static Component? Neighbour(Component from, Vector2 way)
    {
        for (ScrollView? view = ScrollView.Around(from.Transform); view is not null; view = ScrollView.Around(view.Transform))
            if (Nearest(AreaOf(from), from, way, view) is { } inside) return inside;
        return Nearest(AreaOf(from), from, way, null);
    }

    /// <summary>The one that lies nearest to a place, in whatever direction.</summary>
    public static Component? NearestTo(Rect place, FocusArea area)
    {
        Component? nearest = null;
        float best = float.MaxValue;
        for (int i = 0; i < StopCount; i++)
        {
            Component stop = StopAt(i);
            if (!CanTake(stop) || FocusArea.Of(stop) != area) continue;
            Rect there = AreaOf(stop);
            Vector2 between = Vector2.Abs(there.Center - place.Center);
            Vector2 gap = Vector2.Max(Vector2.Zero, between - (there.Size + place.Size) / 2);
            float distance = gap.Length() + between.Length() * MiddleWeight;
            if (distance < best && IsOnTop(stop, null)) (nearest, best) = (stop, distance);
        }
        return nearest;
    }

    /// <summary>The scroll view that keys scroll: the one around the focus, else the largest that can be touched.</summary>
    public static ScrollView? FindScrollable(Component? from)
    {
        ScrollView? around = from as ScrollView;
        if (around is null && from is not null) around = ScrollView.Around(from.Transform);
        for (; around is not null; around = ScrollView.Around(around.Transform))
            if (around.IsLongerThanView) return around;
        ScrollView? largest = null;
        float best = 0;
        foreach (ScrollView view in ScrollView.Running)
        {
            Vector2 size = ScreenPoint.AreaOf(view.View).Size;
            if (size.X * size.Y <= best || !view.IsLongerThanView || FocusArea.Of(view) is null || !IsOnTop(view, null)) continue;
            (largest, best) = (view, size.X * size.Y);
        }
        return largest;
    }

    /// <summary>Whether a finger on its middle would hit it.</summary>
    /// <param name="from">scroll views that hold this one as well may have to scroll first: it is enough that they can be touched</param>
    public static bool IsOnTop(Component stop, Component? from)
    {
        if (!stop.IsActiveAndEnabled) return false;
        Transform wanted = stop.Transform;
        Vector2 point = AreaOf(stop).Center;
        for (ScrollView? view = ScrollView.Around(wanted); view is not null; view = ScrollView.Around(view.Transform))
        {
            Rect seen = ScreenPoint.AreaOf(view.View);
            if (seen.Contains(point)) continue;
            if (from == null || view.IsPaged || !from.Transform.IsChildOf(view.Transform)) return false;
            (wanted, point) = (view.Transform, seen.Center);
        }
        if (!new Rect(0, 0, Application.Screen.Width, Application.Screen.Height).Contains(point)) return false;
        return HitTest.FindGraphic(point, out _) is { } hit && hit.Transform.IsChildOf(wanted);
    }

    /// <summary>A scroll view has left nothing of it to be seen, and is not on its way back to it.</summary>
    public static bool IsScrolledAway(Component stop)
    {
        Rect area = AreaOf(stop);
        for (ScrollView? view = ScrollView.Around(stop.Transform); view is not null; view = ScrollView.Around(view.Transform))
            if (!view.IsGliding && !area.Overlaps(ScreenPoint.AreaOf(view.View))) return true;
        return false;
    }

    public static Rect AreaOf(Component stop) => ScreenPoint.AreaOf(stop is ScrollView view ? view.View : (RectTransform)stop.Transform);

    private static Component? Nearest(Rect start, Component from, Vector2 way, ScrollView? within)
    {
        Component? nearest = null;
        float best = float.MaxValue;
        for (int i = 0; i < StopCount; i++)
        {
            Component stop = StopAt(i);
            if (!CanTake(stop) || (within is not null && (stop == within || !stop.Transform.IsChildOf(within.Transform)))) continue;
            float distance = Distance(start, AreaOf(stop), way);
            if (distance < best && IsOnTop(stop, from)) (nearest, best) = (stop, distance);
        }
        return nearest;
    }

    /// <summary>
    /// Endless for what does not lie that way. Sideways only what is on the same line counts: all else is reached up and down.
    /// </summary>
    private static float Distance(Rect from, Rect to, Vector2 way)
    {
        int axis = way.X != 0 ? 0 : 1;
        Vector2 between = to.Center - from.Center, gap = Vector2.Abs(between) - (from.Size + to.Size) / 2;
        bool isAhead = between[axis] * way[axis] > 0 && gap[axis] > -MathF.Min(from.Size[axis], to.Size[axis]) * MostOverlap;
        if (!isAhead || (axis == 0 && gap.Y >= 0)) return float.MaxValue;
        return MathF.Max(0, gap[axis]) + MathF.Max(0, gap[1 - axis]) * AsideWeight + MathF.Abs(between[1 - axis]) * MiddleWeight;
    }

    /// <summary>From where what a scroll view shows is entered.</summary>
    private static Rect EdgeOf(ScrollView view, Vector2 way)
    {
        Rect area = AreaOf(view);
        if (way.Y != 0) return new Rect(area.X, way.Y > 0 ? area.Y : area.MaxY, area.Width, 0);
        return new Rect(way.X > 0 ? area.X : area.MaxX, area.Y, 0, area.Height);
    }

    private static Component StopAt(int index) =>
        index < Selectable.Running.Count ? Selectable.Running[index] : ScrollView.Running[index - Selectable.Running.Count];

    private static bool CanTake(Component stop) => stop is ScrollView view
        ? view is { IsActiveAndEnabled: true, IsLongerThanView: true } && FocusArea.Of(view) is not null && !ShowsWidget(view)
        : stop is Selectable { TakesFocus: true, IsInteractable: true, Transform: RectTransform } && FocusArea.Of(stop) is not null;

    private static bool ShowsWidget(ScrollView view)
    {
        Rect seen = ScreenPoint.AreaOf(view.View);
        foreach (Selectable widget in Selectable.Running)
            if (widget.Transform.IsChildOf(view.Content!) && CanTake(widget) && seen.Contains(AreaOf(widget).Center)) return true;
        return false;
    }
}
