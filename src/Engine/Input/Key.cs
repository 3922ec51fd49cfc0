namespace Engine;

/// <summary>Keys by their place on the keyboard (USB usage numbers); buttons of a gamepad from 1000 on, of a mouse from 2000 on.</summary>
public enum Key
{
    None = 0,
    A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D1 = 30, D2, D3, D4, D5, D6, D7, D8, D9, D0,
    Enter = 40, Escape, Backspace, Tab, Space, Minus, Equals,
    F1 = 58, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Insert = 73, Home, PageUp, Delete, End, PageDown, Right, Left, Down, Up,
    KeypadEnter = 88, Keypad1, Keypad2, Keypad3, Keypad4, Keypad5, Keypad6, Keypad7, Keypad8, Keypad9, Keypad0,
    LeftControl = 224, LeftShift, LeftAlt, LeftMeta, RightControl, RightShift, RightAlt, RightMeta,
    PadSouth = 1000, PadEast, PadWest, PadNorth, PadBack, PadGuide, PadStart, PadLeftStick, PadRightStick, PadLeftShoulder, PadRightShoulder,
    PadUp, PadDown, PadLeft, PadRight,

    // The left stick and the triggers count as buttons too, while they are pushed far.
    PadStickUp, PadStickDown, PadStickLeft, PadStickRight, PadLeftTrigger, PadRightTrigger,
    MouseLeft = 2001, MouseMiddle, MouseRight,
}

public enum PadAxis { LeftX, LeftY, RightX, RightY, LeftTrigger, RightTrigger }
