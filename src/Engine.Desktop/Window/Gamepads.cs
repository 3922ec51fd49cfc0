using SDL;
using static SDL.SDL3;
using static SDL.SDL_GamepadButtonLabel;
using static SDL.SDL_GamepadType;

namespace Engine.Desktop;

/// <summary>
/// Translates the gamepads' events. Only the pad in hand counts: another one takes its place by a button or a wide push, so that
/// one which lies on a table and trembles steers nobody.
/// </summary>
internal sealed unsafe class Gamepads
{
    /// <summary>Of an axis, from which on somebody must have pushed it.</summary>
    private const float WidePush = 0.5f;

    private readonly HashSet<Key> _held = [];
    private readonly HashSet<int> _tilted = [];
    private SDL_JoystickID _inHand;

    /// <summary>Of the event that is being translated.</summary>
    private long _at;

    public void Take(in SDL_Event e)
    {
        _at = EventTimes.Of(in e);
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED: SDL_OpenGamepad(e.gdevice.which); break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                if (e.gdevice.which == _inHand) LetGo();
                SDL_CloseGamepad(SDL_GetGamepadFromID(e.gdevice.which));
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN:
                PickUp(e.gbutton.which);
                Press(e.gbutton.button, isDown: true);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP when e.gbutton.which == _inHand:
                Press(e.gbutton.button, isDown: false);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION:
                Tilt(e.gaxis.which, e.gaxis.axis, Math.Clamp(e.gaxis.value / 32767f, -1, 1));
                break;
        }
    }

    private void Press(byte button, bool isDown)
    {
        Key key = Key.PadSouth + button;
        if (key > Key.PadRight) return;
        if (isDown) _held.Add(key);
        else _held.Remove(key);
        Input.Feed(new InputEvent(isDown ? InputKind.KeyDown : InputKind.KeyUp, Code: (int)key, At: _at));
    }

    private void Tilt(SDL_JoystickID pad, byte axis, float value)
    {
        if (pad != _inHand && MathF.Abs(value) < WidePush) return;
        PickUp(pad);
        _tilted.Add(axis);
        Input.Feed(new InputEvent(InputKind.PadAxis, X: value, Code: axis, At: _at));
    }

    private void PickUp(SDL_JoystickID pad)
    {
        if (pad == _inHand) return;
        LetGo();
        _inHand = pad;
        Bindings.Pad = Describe(SDL_GetGamepadFromID(pad));
    }

    /// <summary>Nothing stays pressed on a pad that is put away or has lost its connection.</summary>
    private void LetGo()
    {
        foreach (Key key in _held) Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)key, At: _at));
        foreach (int axis in _tilted) Input.Feed(new InputEvent(InputKind.PadAxis, Code: axis, At: _at));
        _held.Clear();
        _tilted.Clear();
        _inHand = 0;
    }

    private static PadModel Describe(SDL_Gamepad* pad)
    {
        if (pad == null) return PadModel.Usual;         // it has gone already
        var caps = new Dictionary<Key, string>();
        for (SDL_GamepadButton button = 0; button <= SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH; button++)
            if (CapOf(SDL_GetGamepadButtonLabel(pad, button)) is { } cap) caps[Key.PadSouth + (int)button] = cap;
        foreach ((Key key, string cap) in OthersOf(SDL_GetGamepadType(pad))) caps[key] = cap;
        bool hasTriggers = SDL_GamepadHasAxis(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER)
            && SDL_GamepadHasAxis(pad, SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER);
        return new PadModel(caps, hasTriggers);
    }

    private static string? CapOf(SDL_GamepadButtonLabel label) => label switch
    {
        SDL_GAMEPAD_BUTTON_LABEL_A => "A",
        SDL_GAMEPAD_BUTTON_LABEL_B => "B",
        SDL_GAMEPAD_BUTTON_LABEL_X => "X",
        SDL_GAMEPAD_BUTTON_LABEL_Y => "Y",
        SDL_GAMEPAD_BUTTON_LABEL_CROSS => "×",
        SDL_GAMEPAD_BUTTON_LABEL_CIRCLE => "○",
        SDL_GAMEPAD_BUTTON_LABEL_SQUARE => "□",
        SDL_GAMEPAD_BUTTON_LABEL_TRIANGLE => "△",
        _ => null,
    };

    /// <summary>What a family of pads calls the buttons of which a single pad tells nothing.</summary>
    private static (Key Key, string Cap)[] OthersOf(SDL_GamepadType type) => type switch
    {
        SDL_GAMEPAD_TYPE_PS3 or SDL_GAMEPAD_TYPE_PS4 or SDL_GAMEPAD_TYPE_PS5 =>
        [
            (Key.PadLeftShoulder, "L1"), (Key.PadRightShoulder, "R1"), (Key.PadLeftTrigger, "L2"), (Key.PadRightTrigger, "R2"),
            (Key.PadBack, type == SDL_GAMEPAD_TYPE_PS3 ? "Select" : type == SDL_GAMEPAD_TYPE_PS4 ? "Share" : "Create"),
            (Key.PadStart, type == SDL_GAMEPAD_TYPE_PS3 ? "Start" : "Options"),
        ],
        SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_PRO or SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_PAIR
            or SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_LEFT or SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_RIGHT =>
        [
            (Key.PadLeftShoulder, "L"), (Key.PadRightShoulder, "R"), (Key.PadLeftTrigger, "ZL"), (Key.PadRightTrigger, "ZR"),
            (Key.PadBack, "-"), (Key.PadStart, "+"),
        ],
        SDL_GAMEPAD_TYPE_XBOXONE => [(Key.PadBack, "View"), (Key.PadStart, "Menu")],
        _ => [],
    };
}
