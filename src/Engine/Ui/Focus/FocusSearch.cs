namespace Engine.Ui;

/// <summary>Finds the widget for the focus by where things are on the screen, so that no template has to name neighbours.</summary>
internal static class FocusSearch
{
    /// <summary>How much worse a step aside is than one along the way, and how little it counts that middles are not in line.</summary>
    private const float AsideWeight = 3, MiddleWeight = 0.05f;

    /// <summary>The one that asks for it; else the uppermost at the left, those in a scroll view before those around it.</summary>
    public static Selectable? First()
    {
        Selectable? first = null;
        (bool, bool, float, float) best = default;
        for (int i = 0; i < Selectable.Running.Count; i++)
        {
            Selectable widget = Selectable.Running[i];
            if (!CanTake(widget)) continue;
            Rect area = AreaOf(widget);
            (bool, bool, float, float) rank = (widget.TakesFocusFirst, ScrollView.Around(widget.Transform) is not null, MathF.Round(area.MaxY), -area.X);
            if ((first is null || rank.CompareTo(best) > 0) && IsOnTop(widget, widget.TakesFocusFirst ? widget : null)) (first, best) = (widget, rank);
        }
        return first;
    }

    /// <summary>The neighbour in a direction. A scroll view is left only at its end; until then it scrolls, also where it has no widget.</summary>
    public static Selectable? Next(Selectable from, Vector2 way)
    {
        for (ScrollView? view = ScrollView.Around(from.Transform); view is not null; view = ScrollView.Around(view.Transform))
        {
            view.Arrive();
            if (Nearest(from, way, view) is { } inside) return inside;
            if (view.ScrollOn(way)) return Nearest(from, way, view);
        }
        return Nearest(from, way, null);
    }

    /// <summary>Whether a finger on its middle would hit it.</summary>
    /// <param name="from">scroll views that hold this one as well may have to scroll first: it is enough that they can be touched</param>
    public static bool IsOnTop(Selectable widget, Selectable? from)
    {
        if (!widget.IsActiveAndEnabled) return false;
        Transform wanted = widget.Transform;
        Vector2 point = AreaOf(widget).Center;
        for (ScrollView? view = ScrollView.Around(wanted); view is not null; view = ScrollView.Around(view.Transform))
        {
            Rect seen = ScreenPoint.AreaOf(view.View);
            if (seen.Contains(point)) continue;
            if (from == null || !from.Transform.IsChildOf(view.Transform)) return false;
            (wanted, point) = (view.Transform, seen.Center);
        }
        if (!new Rect(0, 0, Application.Screen.Width, Application.Screen.Height).Contains(point)) return false;
        return HitTest.FindGraphic(point, out _) is { } hit && hit.Transform.IsChildOf(wanted);
    }

    private static Selectable? Nearest(Selectable from, Vector2 way, ScrollView? within)
    {
        Rect start = AreaOf(from);
        Selectable? nearest = null;
        float best = float.MaxValue;
        for (int i = 0; i < Selectable.Running.Count; i++)
        {
            Selectable widget = Selectable.Running[i];
            if (widget == from || !CanTake(widget) || (within is not null && !widget.Transform.IsChildOf(within.Transform))) continue;
            float distance = Distance(start, AreaOf(widget), way);
            if (distance < best && IsOnTop(widget, from)) (nearest, best) = (widget, distance);
        }
        return nearest;
    }

    /// <summary>Endless for what does not lie that way. Sideways only what is on the same line counts: all else is reached up and down.</summary>
    private static float Distance(Rect from, Rect to, Vector2 way)
    {
        int axis = way.X != 0 ? 0 : 1;
        Vector2 between = to.Center - from.Center, gap = Vector2.Abs(between) - (from.Size + to.Size) / 2;
        bool isAhead = between[axis] * way[axis] > 0 && gap[axis] > -MathF.Min(from.Size[axis], to.Size[axis]) / 2;
        if (!isAhead || (axis == 0 && gap.Y >= 0)) return float.MaxValue;
        return MathF.Max(0, gap[axis]) + MathF.Max(0, gap[1 - axis]) * AsideWeight + MathF.Abs(between[1 - axis]) * MiddleWeight;
    }

    private static bool CanTake(Selectable widget) => widget is { TakesFocus: true, IsInteractable: true, Transform: RectTransform } && FocusArea.Of(widget) is not null;

    private static Rect AreaOf(Selectable widget) => ScreenPoint.AreaOf((RectTransform)widget.Transform);
}
