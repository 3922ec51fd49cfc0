namespace Engine.Ui;

/// <summary>
/// Lets keyboard and gamepad do in menus what a finger does. The focus appears with the first of their keys and goes with the next
/// touch. It stays on what a finger could reach: it moves into a window that opens, and comes back when that closes.
/// </summary>
public static class Focus
{
    private const float RepeatDelay = 0.4f, RepeatInterval = 0.1f;

    private static readonly (Command Command, Vector2 Way)[] s_ways =
    [
        (Command.FocusUp, Vector2.UnitY), (Command.FocusDown, -Vector2.UnitY), (Command.FocusLeft, -Vector2.UnitX), (Command.FocusRight, Vector2.UnitX),
    ];

    /// <summary>Those that had the focus when something came to lie over them, the latest last.</summary>
    private static readonly List<Selectable> s_covered = [];
    private static Selectable? s_current;

    /// <summary>While the key for pressing is down.</summary>
    private static (Selectable Widget, PointerEvent Event)? s_press;
    private static Command? s_repeated;
    private static double s_repeatAt;
    private static bool s_isWanted;

    /// <summary>None while the player uses fingers or the mouse, and while nothing can be reached.</summary>
    public static Selectable? Current => s_current == null ? null : s_current;

    /// <summary>For a key that stands for a button: the focus goes there and presses it, if a finger could do so now.</summary>
    public static void Press(Button button)
    {
        if (!button.IsInteractable || !FocusSearch.IsOnTop(button, null)) return;
        EndPress(click: false);
        s_isWanted = true;
        Set(button);
        button.Click.Raise();
    }

    /// <summary>The same for one key of a series, such as a digit.</summary>
    /// <param name="last">what ends the series: the focus goes there as soon as it can be pressed</param>
    public static void Press(Button button, Button last)
    {
        Press(button);
        if (s_current != button) return;
        if (last.IsInteractable) Set(last);
        else Hide();
    }

    internal static void Hide()
    {
        EndPress(click: false);
        s_covered.Clear();
        (s_current, s_isWanted) = (null, false);
    }

    /// <summary>After open lists and edited texts have taken their keys.</summary>
    internal static void ReadInput()
    {
        Vector2 way = ReadWay();
        bool isSubmitted = Bindings.WasPressed(Command.Submit);
        s_isWanted |= way != Vector2.Zero || isSubmitted;
        if (!s_isWanted) return;
        Selectable? seen = Current;
        StayOnTop();
        // Keys act on what the player has seen marked: the first one only shows the focus.
        if (seen != null && seen == s_current && InputField.Focused == null)
        {
            if (isSubmitted) BeginPress(seen);
            else if (way != Vector2.Zero && s_press is null) Move(seen, way);
        }
        if (s_press is not null && !Bindings.IsHeld(Command.Submit)) EndPress(click: Application.HasFocus);
    }

    private static Vector2 ReadWay()
    {
        double now = Time.UnscaledNowExact;
        foreach ((Command command, Vector2 way) in s_ways)
        {
            if (Bindings.WasPressed(command)) (s_repeated, s_repeatAt) = (command, now + RepeatDelay);
            else if (command == s_repeated && now >= s_repeatAt && Bindings.IsHeld(command)) s_repeatAt = now + RepeatInterval;
            else continue;
            return way;
        }
        return Vector2.Zero;
    }

    private static void StayOnTop()
    {
        if (s_current != null && FocusSearch.IsOnTop(s_current, s_current)) return;
        EndPress(click: false);
        s_covered.RemoveAll(static widget => widget == null || !widget.IsActiveAndEnabled);
        if (s_current != null && s_current.IsActiveAndEnabled) s_covered.Add(s_current);
        int uncovered = s_covered.FindLastIndex(static widget => FocusSearch.IsOnTop(widget, widget));
        Set(uncovered >= 0 ? s_covered[uncovered] : FocusSearch.First());
        if (uncovered >= 0) s_covered.RemoveRange(uncovered, s_covered.Count - uncovered);
    }

    private static void Move(Selectable from, Vector2 way)
    {
        if (way.X != 0 && from.IsInteractable && from.Nudge((int)way.X)) return;
        if (FocusSearch.Next(from, way) is { } next) Set(next);
    }

    internal static void Set(Selectable? widget)
    {
        s_current = widget;
        if (widget == null) return;
        // Of a list the whole row, with what stands beside and above its buttons.
        var shown = (RectTransform)(widget.GetComponentInParent<ListViewItem>() is { } row ? row.Transform : widget.Transform);
        for (ScrollView? view = ScrollView.Around(shown); view is not null; view = ScrollView.Around(view.Transform)) view.Reveal(shown);
    }

    private static void BeginPress(Selectable widget)
    {
        Bindings.Take(Command.Submit);
        if (s_press is not null || widget is Slider) return;        // a press would set it to its middle
        Camera? camera = Canvas.FindAbove(widget.Transform)?.PointerCamera;
        var e = new PointerEvent(-1, ScreenPoint.AreaOf((RectTransform)widget.Transform).Center) { PressedObject = widget.SceneObject, Camera = camera };
        s_press = (widget, e);
        Handlers.Send<IPointerDown>(widget.SceneObject, e, static (h, e) => h.OnPointerDown(e));
    }

    private static void EndPress(bool click)
    {
        if (s_press is not var (widget, e)) return;
        s_press = null;
        if (widget == null) return;
        Handlers.Send<IPointerUp>(widget.SceneObject, e, static (h, e) => h.OnPointerUp(e));
        if (!click || e.PressedObject == null) return;
        if (widget is InputField field) field.Activate();
        else Handlers.Send<IPointerClick>(widget.SceneObject, e, static (h, e) => h.OnPointerClick(e));
    }
}
