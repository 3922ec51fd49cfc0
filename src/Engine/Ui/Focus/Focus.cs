namespace Engine.Ui;

/// <summary>
/// Lets keyboard and gamepad do in menus what a finger does. The focus appears with the first of their keys and goes with the next
/// touch. It stays on what a finger could reach: it begins inside a screen or window that opens, on the first thing to do there, and
/// is where it was when that closes.
/// </summary>
public static partial class Focus
{
    private const float RepeatDelay = 0.4f, RepeatInterval = 0.1f;

    private static readonly (Command Command, Vector2 Way)[] s_ways =
    [
        (Command.FocusUp, Vector2.UnitY), (Command.FocusDown, -Vector2.UnitY),
        (Command.FocusLeft, -Vector2.UnitX), (Command.FocusRight, Vector2.UnitX),
    ];

    /// <summary>A widget, or a scroll view that has none to show.</summary>
    private static Component? s_current;

    /// <summary>While the key for pressing is down.</summary>
    private static (Selectable Widget, PointerEvent Event)? s_press;
    private static Command? s_repeated;
    private static double s_repeatAt;
    private static bool s_isWanted;

    /// <summary>None while the player uses fingers or the mouse, while nothing can be reached, and while keys scroll.</summary>
    public static Selectable? Current => s_current == null ? null : s_current as Selectable;

    /// <summary>The same, or the scroll view that keys scroll.</summary>
    internal static Component? Stop => s_current == null ? null : s_current;

    /// <summary>A key for menus went down in this frame: who uses them wants to see what there is.</summary>
    public static bool IsAsked { get; private set; }

    /// <summary>Whether a finger could press it now.</summary>
    public static bool CanPress(Selectable widget) => widget.IsInteractable && FocusSearch.IsOnTop(widget, null);

    /// <summary>For a key that stands for a button: the focus goes there and presses it, if a finger could do so now.</summary>
    public static void Press(Button button)
    {
        if (!CanPress(button)) return;
        EndPress(click: false);
        s_isWanted = true;
        Choose(button);
        button.Click.Raise();
    }

    /// <summary>The same for one key of a series, such as a digit.</summary>
    /// <param name="last">what ends the series: the focus goes there as soon as it can be pressed</param>
    public static void Press(Button button, Button last)
    {
        Press(button);
        if (s_current != button) return;
        if (last.IsInteractable) Choose(last);
        else Hide();
    }

    internal static void Hide()
    {
        EndPress(click: false);
        ForgetScreens();
        s_current = null;
        s_open = null;
        s_isWanted = false;
        s_isChosen = false;
    }

    /// <summary>After open lists and edited texts have taken their keys.</summary>
    internal static void ReadInput()
    {
        Scroll();
        Vector2 way = ReadWay();
        bool isSubmitted = Bindings.WasPressed(Command.Submit), goesRound = Bindings.WasPressed(Command.FocusAround);
        IsAsked = way != Vector2.Zero || isSubmitted || goesRound;
        s_isWanted |= IsAsked;
        if (!s_isWanted) return;
        Component? seen = Stop;
        Follow();
        // Keys act on what the player has seen marked: the first one only shows the focus.
        if (seen != null && seen == s_current && (InputField.Focused == null || InputField.Keyboard is not null))
        {
            if (isSubmitted) BeginPress(seen);
            else if (s_press is null && goesRound && InputField.Keyboard is null) GoAround(seen);
            else if (s_press is null && way != Vector2.Zero) Move(seen, way);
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

    private static void Move(Component from, Vector2 way)
    {
        if (way.X != 0 && from is Selectable { IsInteractable: true } widget && widget.Nudge((int)way.X)) return;
        if (FocusSearch.Next(from, way) is { } next) Choose(next);
        else s_isChosen = true;
    }

    internal static void Set(Component? stop)
    {
        s_current = stop;
        if (stop == null) return;
        s_place = FocusSearch.AreaOf(stop);
        // Of a list the whole row, with what stands beside and above its buttons.
        var shown = (RectTransform)(stop is Selectable && stop.GetComponentInParent<ListViewItem>() is { } row
            ? row.Transform
            : stop.Transform);
        for (ScrollView? view = ScrollView.Around(shown); view is not null; view = ScrollView.Around(view.Transform)) view.Reveal(shown);
    }

    private static void BeginPress(Component stop)
    {
        Bindings.Take(Command.Submit);
        if (s_press is not null || stop is not Selectable widget || widget is Slider) return;        // a press would set it to its middle
        if (FirstLook.IsUnseen(widget.SceneObject)) return;
        s_isChosen = true;
        Camera? camera = Canvas.FindAbove(widget.Transform)?.PointerCamera;
        Vector2 middle = ScreenPoint.AreaOf((RectTransform)widget.Transform).Center;
        var e = new PointerEvent(-1, middle) { PressedObject = widget.SceneObject, Camera = camera };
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
