/*
 * Pushes hand-made SDL events into the queue and checks what the game sees of them through Input
 * and Application. Mouse, Finger and Plain build the events; Happens queues them, lets the window
 * poll and runs one frame, so everything passed in one call falls into the same frame. SDL counts
 * from the top left and the game from the bottom left, so in the window of 64 by 64 a height y
 * becomes 64 - y. The remaining tests ask the window directly for addresses and the clipboard, or
 * watch a drag without any poll.
 */
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop.Tests.Window;

public sealed unsafe class WindowTests
{
    private static SDL_Event Mouse(SDL_EventType type, float x, float y, bool isDown = false)
    {
        SDL_Event e = default;
        e.type = (uint)type;
        // The event is a union, so the members written have to be those that belong to its type.
        if (type == SDL_EventType.SDL_EVENT_MOUSE_MOTION) (e.motion.x, e.motion.y) = (x, y);
        else (e.button.x, e.button.y, e.button.button, e.button.down) = (x, y, (byte)SDLButton.SDL_BUTTON_LEFT, isDown);
        return e;
    }

    /// <summary>
    /// Places are fractions of the window: 0.25, 0.25 becomes 16,48 in the game.
    /// </summary>
    private static SDL_Event Finger(SDL_EventType type, ulong id, float x, float y)
    {
        SDL_Event e = default;
        e.type = (uint)type;
        (e.tfinger.fingerID, e.tfinger.x, e.tfinger.y) = ((SDL_FingerID)id, x, y);
        return e;
    }

    private static SDL_Event Plain(SDL_EventType type)
    {
        SDL_Event e = default;
        e.type = (uint)type;
        return e;
    }

    /// <summary>
    /// Without events this runs an empty frame, which the tests need for a finger that has ended to
    /// leave the list.
    /// </summary>
    private static void Happens(Studio studio, params SDL_Event[] events)
    {
        foreach (SDL_Event e in events)
        {
            // The address of a loop variable cannot be taken, hence the copy; SDL copies the event
            // again into its queue.
            SDL_Event copy = e;
            SDL_PushEvent(&copy);
        }
        studio.Window.Poll();
        studio.Stage.Step();
    }

    private static string Touches =>
        string.Join(", ", Input.Touches.Select(static t => $"{t.FingerId} {t.Phase} {t.Position.X},{t.Position.Y}"));

    [Test]
    public void The_mouse_is_finger_0_and_with_control_finger_1_mirrors_it()
    {
        using var studio = new Studio();
        // Moving without a button sets the pointer but makes no touch.
        Happens(studio, Mouse(SDL_EventType.SDL_EVENT_MOUSE_MOTION, 5, 4));
        Assert.That((Touches, Input.PointerPosition), Is.EqualTo(("", new Vector2(5, 60))));
        Happens(studio, Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 10, 14, isDown: true));
        Assert.That(Touches, Is.EqualTo("0 Began 10,50"));
        Happens(studio, Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 10, 14));
        Happens(studio);

        SDL_SetModState(SDL_Keymod.SDL_KMOD_LCTRL);
        Happens(studio, Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 10, 14, isDown: true));
        // Control is let go before the mouse moves, so the second finger has to last until the
        // button is released. It lies opposite the first through the middle of the window: 64 - 20
        // is 44 and 64 - 50 is 14.
        SDL_SetModState(SDL_Keymod.SDL_KMOD_NONE);
        Happens(studio, Mouse(SDL_EventType.SDL_EVENT_MOUSE_MOTION, 20, 14));
        Assert.That(Touches, Is.EqualTo("0 Moved 20,50, 1 Moved 44,14"));
        Happens(studio, Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 20, 14));
        Happens(studio);
        Assert.That(Touches, Is.Empty);
    }

    [Test]
    public void Fingers_get_the_lowest_free_number()
    {
        using var studio = new Studio();
        Happens(studio, Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 7001, 0.25f, 0.25f),
            Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 7002, 0.5f, 0.5f));
        Assert.That(Touches, Is.EqualTo("0 Began 16,48, 1 Began 32,32"));
        // Letting go and the new touch come in separate frames, so number 0 is free again when
        // finger 7003 arrives. The list keeps the order of arrival, which puts number 1 first.
        Happens(studio, Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 7001, 0.25f, 0.25f));
        Happens(studio, Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 7003, 0.75f, 0.5f));
        Assert.That(Touches, Is.EqualTo("1 Stationary 32,32, 0 Began 48,32"));
    }

    [Test]
    public void Keys_gamepads_and_wheels_reach_the_game()
    {
        using var studio = new Studio();
        // The pad events come with no pad attached, so they test the translation of events alone.
        SDL_Event key = Plain(SDL_EventType.SDL_EVENT_KEY_DOWN), pad = Plain(SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN),
            axis = Plain(SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION), wheel = Plain(SDL_EventType.SDL_EVENT_MOUSE_WHEEL);
        key.key.scancode = SDL_Scancode.SDL_SCANCODE_W;
        pad.gbutton.button = (byte)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT;
        (axis.gaxis.axis, axis.gaxis.value) = ((byte)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY, short.MinValue);
        wheel.wheel.y = -2;
        Happens(studio, key, pad, axis, wheel);
        Assert.That((Input.WasPressed(Key.W), Input.IsHeld(Key.PadLeft), Input.GetAxis(PadAxis.RightY), Input.Wheel),
            Is.EqualTo((true, true, -1f, -2f)));
        // No key-up event is sent; losing the focus itself has to release the key.
        Happens(studio, Plain(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST));
        Assert.That((Input.IsHeld(Key.W), Application.HasFocus), Is.EqualTo((false, false)),
            "a key that is let go elsewhere does not stay down");
        Happens(studio, Plain(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED));
        Assert.That(Application.HasFocus, Is.True);
    }

    [TestCase("file:///etc/passwd")]
    [TestCase("javascript:alert(1)")]
    [TestCase("-h")]
    public void Only_addresses_of_the_web_go_to_the_browser(string address)
    {
        using var studio = new Studio();
        Assert.That(studio.Window.OpenAddress(address), Is.False);
    }

    [Test]
    public void The_clipboard_keeps_any_script()
    {
        using var studio = new Studio();
        studio.Window.Clipboard = "安嵐 日本語";
        Assert.That(studio.Window.Clipboard, Is.EqualTo("安嵐 日本語"));
    }

    /// <summary>What Windows tells while it does not return from asking for events.</summary>
    [TestCase(1, 1)]
    [TestCase(0, 0, Description = "a picture that was only covered")]
    public void Time_goes_on_while_the_window_is_dragged(int reason, int frames)
    {
        using var studio = new Studio();
        int shown = 0;
        using var watch = new DragWatch(() => shown++);
        SDL_Event wanted = Plain(SDL_EventType.SDL_EVENT_WINDOW_EXPOSED);
        wanted.window.data1 = reason;
        // SDL calls its event watchers inside the push, so the frame has been counted when the
        // call returns, with no poll in between.
        SDL_PushEvent(&wanted);
        Assert.That(shown, Is.EqualTo(frames));
    }
}
