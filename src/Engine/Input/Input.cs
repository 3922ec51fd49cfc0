namespace Engine;

/// <summary>
/// The frame's input. A finger changes its phase once a frame at most: a tap shorter than a frame begins in one frame
/// and ends in the next, so nobody who looks once a frame misses it.
/// </summary>
public static class Input
{
    /// <summary>An axis presses its button from the one on, and lets go below the other: a trembling thumb does not press again.</summary>
    private const float AxisDown = 0.6f, AxisUp = 0.4f;

    private static readonly (PadAxis Axis, float Sign, Key Key)[] s_axisKeys =
    [
        (PadAxis.LeftY, -1, Key.PadStickUp), (PadAxis.LeftY, 1, Key.PadStickDown),
        (PadAxis.LeftX, -1, Key.PadStickLeft), (PadAxis.LeftX, 1, Key.PadStickRight),
        (PadAxis.LeftTrigger, 1, Key.PadLeftTrigger), (PadAxis.RightTrigger, 1, Key.PadRightTrigger),
    ];

    private static readonly List<InputEvent> s_queue = [];
    private static readonly List<Touch> s_touches = [];
    private static readonly List<Key> s_pressed = [];
    private static readonly HashSet<int> s_held = [], s_released = [], s_changedFingers = [], s_waitingFingers = [];
    private static readonly float[] s_axes = new float[8];
    private static readonly Lock s_lock = new();

    public static int TouchCount => s_touches.Count;
    public static IReadOnlyList<Touch> Touches => s_touches;

    /// <summary>The one that was used last.</summary>
    public static InputDevice Device { get; private set; }

    /// <summary>Typed in this frame.</summary>
    public static string Text { get; private set; } = "";

    /// <summary>What an input method is still working on, with its cursor.</summary>
    public static string Composition { get; internal set; } = "";
    public static int CompositionCursor { get; private set; }

    /// <summary>Steps of the wheel in this frame, away from the hand positive, and the pointer's place.</summary>
    public static float Wheel { get; private set; }
    public static Vector2 PointerPosition { get; private set; }

    /// <summary>Its way in this frame, whether a button is down or not.</summary>
    public static Vector2 PointerDelta { get; private set; }

    /// <summary>A text is being edited: the keyboard's keys, but not those of a gamepad, read as released until the frame's end.</summary>
    internal static bool IsTyping { get; set; }

    public static bool IsHeld(Key key) => IsOpen(key) && s_held.Contains((int)key);

    /// <summary>The key went down in this frame.</summary>
    public static bool WasPressed(Key key) => IsOpen(key) && s_pressed.Contains(key);
    public static bool WasReleased(Key key) => IsOpen(key) && s_released.Contains((int)key);

    /// <summary>What went down in this frame, in its order, and twice what was tapped twice. Nothing while a text is edited.</summary>
    public static IReadOnlyList<Key> Presses => IsTyping ? [] : s_pressed;

    /// <summary>-1 to 1.</summary>
    public static float GetAxis(PadAxis axis) => s_axes[(int)axis];

    /// <summary>On any thread: from a window, a test, a script, or a key that plays a finger. Counts from the next frame on.</summary>
    public static void Feed(in InputEvent e)
    {
        lock (s_lock) s_queue.Add(e);
    }

    internal static void BeginFrame()
    {
        s_pressed.Clear();
        s_released.Clear();
        s_changedFingers.Clear();
        s_waitingFingers.Clear();
        Text = "";
        Wheel = 0;
        IsTyping = false;
        PointerDelta = default;
        s_touches.RemoveAll(static t => t.Phase is TouchPhase.Ended or TouchPhase.Canceled);
        for (int i = 0; i < s_touches.Count; i++) s_touches[i] = s_touches[i] with { Phase = TouchPhase.Stationary, Delta = default };
        lock (s_lock)
        {
            int kept = 0, due = 0;
            while (due < s_queue.Count && Time.HasPassed(s_queue[due].At)) due++;
            for (int i = 0; i < due; i++)
            {
                if (ConfirmsOthers(s_queue[i])) due = i;            // and all that is behind it waits as well
                else if (!Take(s_queue[i])) s_queue[kept++] = s_queue[i];
            }
            s_queue.RemoveRange(kept, due - kept);
        }
    }

    internal static void Reset()
    {
        lock (s_lock) s_queue.Clear();
        s_touches.Clear();
        s_held.Clear();
        s_pressed.Clear();
        s_released.Clear();
        Array.Clear(s_axes);
        Device = InputDevice.Keyboard;
        (Bindings.Pad, Bindings.IsConsolePlayed) = (PadModel.Usual, false);
        Text = "";
        Composition = "";
        Wheel = 0;
        IsTyping = false;
    }

    /// <summary>Who comes later in this frame does not see the key go down.</summary>
    internal static void TakePress(Key key) => s_pressed.RemoveAll(pressed => pressed == key);

    /// <summary>Enter is meant for what the keys before it have typed or chosen, and these are only being read in this frame.</summary>
    private static bool ConfirmsOthers(in InputEvent e) =>
        e.Kind == InputKind.KeyDown && (Key)e.Code is Key.Enter or Key.KeypadEnter && s_pressed.Count > 0;

    private static bool IsOpen(Key key) => !IsTyping || key >= Key.PadSouth;

    /// <summary>False: wait for the next frame.</summary>
    private static bool Take(in InputEvent e)
    {
        switch (e.Kind)
        {
            case InputKind.TouchDown or InputKind.TouchMove or InputKind.TouchUp:
                // Behind an event that waits, the finger's later ones wait as well.
                if (!s_waitingFingers.Contains(e.Id) && TakeTouch(e)) break;
                s_waitingFingers.Add(e.Id);
                return false;
            case InputKind.KeyDown: Press(e.Code); break;
            case InputKind.KeyUp: Release(e.Code); break;
            case InputKind.PadAxis: TakeAxis(e.Code & 7, e.X); break;
            case InputKind.Text: (Text, Composition) = (Text + e.Text, ""); break;
            case InputKind.Composition: (Composition, CompositionCursor) = (e.Text ?? "", (int)e.X); break;
            case InputKind.Wheel: Wheel += e.Y; break;
            case InputKind.Resize: Application.SetScreen((int)e.X, (int)e.Y); break;
            case InputKind.FocusGained: Application.SetFocus(true); break;
            case InputKind.FocusLost:
                foreach (int key in s_held) s_released.Add(key);
                s_held.Clear();
                Application.SetFocus(false);
                break;
            case InputKind.Quit: Application.Quit(); break;
            default: throw new InvalidOperationException($"Input event {e.Kind}.");
        }
        return true;
    }

    private static void Press(int key)
    {
        if (s_held.Add(key)) s_pressed.Add((Key)key);
        Device = Bindings.DeviceOf((Key)key);
    }

    private static void Release(int key)
    {
        if (s_held.Remove(key)) s_released.Add(key);
    }

    private static void TakeAxis(int code, float value)
    {
        s_axes[code] = value;
        foreach ((PadAxis axis, float sign, Key key) in s_axisKeys)
        {
            if ((int)axis != code) continue;
            if (value * sign >= AxisDown) Press((int)key);
            else if (value * sign < AxisUp) Release((int)key);
        }
    }

    private static bool TakeTouch(in InputEvent e)
    {
        int id = e.Id, at = s_touches.Count - 1;
        while (at >= 0 && s_touches[at].FingerId != id) at--;
        var position = new Vector2(e.X, Application.Screen.Height - e.Y);
        if (id == 0)
        {
            if (e.Kind == InputKind.TouchMove) PointerDelta += position - PointerPosition;
            PointerPosition = position;
        }
        if (e.Kind == InputKind.TouchMove)
        {
            if (at < 0) return true;                    // a mouse that moves without its button
            Touch t = s_touches[at];
            if (t.Phase == TouchPhase.Ended) return false;
            TouchPhase phase = t.Phase == TouchPhase.Began ? TouchPhase.Began : TouchPhase.Moved;
            s_touches[at] = t with { Position = position, Delta = t.Delta + position - t.Position, Phase = phase };
            return true;
        }
        if (!s_changedFingers.Add(id)) return false;
        if (e.Kind == InputKind.TouchDown && !s_held.Contains((int)Key.MouseLeft)) Device = InputDevice.Touch;
        if (e.Kind == InputKind.TouchDown && at < 0) s_touches.Add(new Touch(id, position, default, TouchPhase.Began));
        else if (e.Kind == InputKind.TouchUp && at >= 0)
            s_touches[at] = s_touches[at] with { Position = position, Phase = TouchPhase.Ended };
        return true;
    }
}
