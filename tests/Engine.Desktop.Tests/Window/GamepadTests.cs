/*
 * Plugs virtual gamepads into SDL and checks what Bindings and Input make of them. PlugIn attaches
 * a pad and returns its id and handle, Press and Push change its state, and Happens carries that
 * state through SDL, the window and one frame of the stage. A change is therefore visible to the
 * assertions only after Happens, which the three helpers call themselves.
 */
using System.Text;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop.Tests.Window;

/// <summary>Pads that the system believes to be there.</summary>
public sealed unsafe class GamepadTests
{
    /// <summary>
    /// One bit stands for each button or axis: 15 buttons, and six axes of which the lowest four
    /// are the sticks and the other two the triggers.
    /// </summary>
    private const uint AllButtons = 0x7FFF, AllAxes = 0x3F, NoTriggers = 0xF;

    private Studio _studio = null!;

    [SetUp]
    public void Begin()
    {
        SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"u8);       // the test's window is never in front
        _studio = new Studio();
    }

    [TearDown]
    public void End() => _studio.Dispose();

    /// <summary>
    /// The pads differ in vendor and product number alone, yet the same south button has to be
    /// named A, × or B.
    /// </summary>
    [TestCase(0x045E, 0x028E, "A B LB LT")]
    [TestCase(0x054C, 0x09CC, "× ○ L1 L2")]
    [TestCase(0x057E, 0x2009, "B A L ZL")]
    public void Caps_show_what_is_printed_on_the_pad_in_hand(int vendor, int product, string caps)
    {
        (_, IntPtr pad) = PlugIn(vendor, product);
        Press(pad, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, true);
        string shown = string.Join(' ', new[] { Command.Submit, Command.Back, Command.Card2, Command.Card1 }.Select(Bindings.NameOf));
        Assert.That(shown, Is.EqualTo(caps));
    }

    [Test]
    public void A_pad_without_triggers_has_other_buttons_for_their_cards()
    {
        (_, IntPtr pad) = PlugIn(0x1234, 0x5678, NoTriggers);
        // With only four axes there is no trigger to pull, so the left of the cross has to mean
        // Card1, and then must not mean Chat as well.
        Press(pad, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT, true);
        Assert.That((Bindings.IsHeld(Command.Card1), Bindings.IsHeld(Command.Chat)), Is.EqualTo((true, false)));
    }

    [Test]
    public void A_second_pad_that_trembles_steers_nobody_and_one_that_goes_lets_go()
    {
        (SDL_JoystickID id, IntPtr first) = PlugIn(0x045E, 0x028E);
        (_, IntPtr second) = PlugIn(0x045E, 0x028E);
        // Both pads report the same axis; the small values of the second come later and still must
        // not replace 0.9.
        Push(first, 0.9f);
        Push(second, 0.05f);
        Push(second, -0.02f);
        Assert.That(Input.GetAxis(PadAxis.LeftX), Is.EqualTo(0.9f).Within(0.01f));

        Press(first, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST, true);
        // The first pad goes while its stick is tilted and a button is down, so both have to be
        // released without an event from the pad. The second still rests at -0.02, but the axis
        // reads exactly 0 until that pad is really pushed.
        SDL_DetachVirtualJoystick(id);
        Happens();
        Assert.That((Input.GetAxis(PadAxis.LeftX), Input.IsHeld(Key.PadWest)), Is.EqualTo((0f, false)));
        Push(second, -0.8f);
        Assert.That(Input.GetAxis(PadAxis.LeftX), Is.EqualTo(-0.8f).Within(0.01f), "the other one is taken up");
    }

    [Test]
    public void What_is_pressed_and_let_go_while_a_picture_is_drawn_is_not_lost()
    {
        using var watch = new PadWatch();                                   // there may be no pad when the game starts
        (_, IntPtr pad) = PlugIn(0x045E, 0x028E);
        // Nothing in this loop updates the joysticks or polls, so each wait ends only when the
        // event is queued by other means. Waiting for the press before letting go matters:
        // otherwise the button could be up again before anyone looked. A single poll then finds
        // both events in one frame.
        foreach (bool isDown in new[] { true, false })
        {
            SDL_SetJoystickVirtualButton((SDL_Joystick*)pad, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, isDown);
            SDL_EventType told = isDown ? SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN : SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP;
            Assert.That(SpinWait.SpinUntil(() => SDL_HasEvent((uint)told), TimeSpan.FromSeconds(10)), $"{told}");
        }
        _studio.Window.Poll();
        _studio.Stage.Step();
        Assert.That((Input.WasPressed(Key.PadSouth), Input.IsHeld(Key.PadSouth)), Is.EqualTo((true, false)));
    }

    private (SDL_JoystickID Id, IntPtr Pad) PlugIn(int vendor, int product, uint axes = AllAxes)
    {
        SDL_VirtualJoystickDesc description = default;
        // SDL tells the layout of the description by its size and refuses one it does not know.
        description.version = (uint)sizeof(SDL_VirtualJoystickDesc);
        description.type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD;
        (description.vendor_id, description.product_id) = ((ushort)vendor, (ushort)product);
        (description.naxes, description.axis_mask) = ((ushort)BitOperations.PopCount(axes), axes);
        (description.nbuttons, description.button_mask) = ((ushort)BitOperations.PopCount(AllButtons), AllButtons);
        // The description holds a bare pointer to the name, so the bytes need their closing zero
        // and must stay pinned while the pad is attached.
        fixed (byte* name = Encoding.UTF8.GetBytes("A pad\0"))
        {
            description.name = name;
            SDL_JoystickID id = SDL_AttachVirtualJoystick(&description);
            Assert.That((uint)id, Is.Not.Zero, SDL_GetError());
            var pad = (IntPtr)SDL_OpenJoystick(id);
            Happens();
            return (id, pad);
        }
    }

    private void Press(IntPtr pad, SDL_GamepadButton button, bool isDown)
    {
        SDL_SetJoystickVirtualButton((SDL_Joystick*)pad, (int)button, isDown);
        Happens();
    }

    private void Push(IntPtr pad, float tilt)
    {
        // Axis 0 is the left stick's horizontal one; a tilt from -1 to 1 becomes a short, 0.9 for
        // example 29490.
        SDL_SetJoystickVirtualAxis((SDL_Joystick*)pad, 0, (short)(tilt * short.MaxValue));
        Happens();
    }

    private void Happens()
    {
        // The order matters: SDL first turns the changed state into events, the poll then hands
        // them to the input, and the step makes the frame in which they count.
        SDL_UpdateJoysticks();
        _studio.Window.Poll();
        _studio.Stage.Step();
    }
}
