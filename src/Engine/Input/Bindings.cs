namespace Engine;

/// <summary>The one table of what keys and gamepad mean. Whoever is steered by them asks here, not for single keys.</summary>
public static class Bindings
{
    /// <summary>A stick that is pushed less rests; one that is pushed more is pushed fully.</summary>
    private const float DeadZone = 0.15f, FullPush = 0.9f;

    private static readonly Dictionary<Command, Key[]> s_keys = new()
    {
        [Command.Back] = [Key.Escape, Key.PadEast],
        [Command.Submit] = [Key.Enter, Key.KeypadEnter, Key.Space, Key.PadSouth],
        [Command.Menu] = [Key.M, Key.PadStart],
        [Command.FocusUp] = [Key.Up, Key.W, Key.PadUp, Key.PadStickUp],
        [Command.FocusDown] = [Key.Down, Key.S, Key.PadDown, Key.PadStickDown],
        [Command.FocusLeft] = [Key.Left, Key.A, Key.PadLeft, Key.PadStickLeft],
        [Command.FocusRight] = [Key.Right, Key.D, Key.PadRight, Key.PadStickRight],
        [Command.FocusAround] = [Key.Tab, Key.PadRightShoulder, Key.PadLeftShoulder],
        [Command.Interface] = [Key.Tab, Key.PadBack],
        [Command.PageUp] = [Key.PageUp],
        [Command.PageDown] = [Key.PageDown],
        [Command.MoveAhead] = [Key.W, Key.Up],
        [Command.MoveBack] = [Key.S, Key.Down],
        [Command.MoveLeft] = [Key.A, Key.Left],
        [Command.MoveRight] = [Key.D, Key.Right],
        [Command.TurnLeft] = [Key.Q],
        [Command.TurnRight] = [Key.E],
        [Command.TiltUp] = [Key.I],
        [Command.TiltDown] = [Key.K],
        [Command.TurnRound] = [Key.C, Key.MouseMiddle, Key.PadLeftStick],
        [Command.Look] = [Key.MouseRight],
        [Command.Overview] = [Key.V, Key.PadUp],
        [Command.Dash] = [Key.Space, Key.PadSouth],
        [Command.Strike] = [Key.J, Key.PadWest],
        [Command.NextTarget] = [Key.Tab, Key.PadRight, Key.PadRightStick],
        [Command.Card1] = [Key.D1, Key.Keypad1, Key.PadLeftTrigger],
        [Command.Card2] = [Key.D2, Key.Keypad2, Key.PadLeftShoulder],
        [Command.Card3] = [Key.D3, Key.Keypad3, Key.PadRightShoulder],
        [Command.Card4] = [Key.D4, Key.Keypad4, Key.PadRightTrigger],
        [Command.Special] = [Key.F, Key.PadNorth],
        [Command.Equip] = [Key.LeftShift, Key.RightShift, Key.PadDown],
        [Command.CancelAim] = [Key.X, Key.Escape, Key.PadEast],
        [Command.AutoPlay] = [Key.P, Key.PadBack],
        [Command.Chat] = [Key.T, Key.PadLeft],
        [Command.WatchCamera] = [Key.V, Key.PadRightShoulder],
        [Command.WatchMap] = [Key.R, Key.PadLeftShoulder],
        [Command.WatchCards] = [Key.Tab, Key.PadUp],
        [Command.WatchSpeed] = [Key.P, Key.PadBack],
        [Command.WatchInterface] = [Key.H, Key.PadDown],
        [Command.ZoomIn] = [Key.X, Key.PadRightTrigger],
        [Command.ZoomOut] = [Key.Z, Key.PadLeftTrigger],
        [Command.BuildJump] = [Key.Space, Key.PadSouth],
        [Command.BuildDash] = [Key.LeftShift, Key.RightShift, Key.PadEast],
        [Command.BuildPut] = [Key.F, Key.PadWest],
        [Command.BuildTurn] = [Key.R, Key.PadNorth],
        [Command.BuildTool] = [Key.V, Key.PadUp],
        [Command.BuildUndo] = [Key.Z, Key.PadLeft],
        [Command.BuildRedo] = [Key.Y, Key.PadRight],
        [Command.BuildPieces] = [Key.Tab, Key.PadBack],
        [Command.BuildGround] = [Key.G, Key.PadDown],
        [Command.BuildCamera] = [Key.B, Key.PadRightStick],
        [Command.TypeShift] = [Key.PadLeftShoulder],
        [Command.TypeSigns] = [Key.PadRightShoulder],
        [Command.TypeSpace] = [Key.PadNorth],
        [Command.TypeErase] = [Key.PadWest],
        [Command.TypeDone] = [Key.PadStart],
        [Command.ConsoleA] = [Key.X, Key.PadSouth],
        [Command.ConsoleB] = [Key.Z, Key.PadEast],
        [Command.ConsoleStart] = [Key.C, Key.PadStart],
        [Command.ConsoleSelect] = [Key.V, Key.PadBack],
    };

    /// <summary>
    /// In place of those above while the console with the little games is played: it needs the pad's lower and right button.
    /// </summary>
    private static readonly Dictionary<Command, Key[]> s_whilePlaying = new()
    {
        [Command.Submit] = [Key.Enter, Key.KeypadEnter, Key.Space, Key.PadWest],
        [Command.Back] = [Key.Escape, Key.PadNorth],
    };

    /// <summary>In place of those above on a pad without triggers.</summary>
    private static readonly Dictionary<Command, Key[]> s_withoutTriggers = new()
    {
        [Command.Card1] = [Key.D1, Key.Keypad1, Key.PadLeft],
        [Command.Card4] = [Key.D4, Key.Keypad4, Key.PadRight],
        [Command.NextTarget] = [Key.Tab, Key.PadRightStick],
        [Command.Chat] = [Key.T, Key.PadLeftStick],
        [Command.TurnRound] = [Key.C, Key.MouseMiddle],
        [Command.ZoomIn] = [Key.X, Key.PadRight],
        [Command.ZoomOut] = [Key.Z, Key.PadLeft],
    };

    /// <summary>As they are written on a keyboard's caps. A key that is not listed is called by its name.</summary>
    private static readonly Dictionary<Key, string> s_caps = new()
    {
        [Key.D1] = "1",
        [Key.D2] = "2",
        [Key.D3] = "3",
        [Key.D4] = "4",
        [Key.Escape] = "Esc",
        [Key.LeftShift] = "Shift",
    };

    /// <summary>The one that was used last.</summary>
    public static PadModel Pad { get; set; } = PadModel.Usual;

    /// <summary>The console with the little games lies open, and a pad's buttons are the console's.</summary>
    public static bool IsConsolePlayed { get; set; }

    /// <summary>Where the player steers, by the left stick and the keys for moving: to the right and ahead, 0 to 1 long.</summary>
    public static Vector2 Stick
    {
        get
        {
            Vector2 pad = new(Input.GetAxis(PadAxis.LeftX), -Input.GetAxis(PadAxis.LeftY));
            Vector2 way = pad.Normalized() * Push(pad.Length());
            way += new Vector2(Between(Command.MoveLeft, Command.MoveRight), Between(Command.MoveBack, Command.MoveAhead));
            return way.Length() > 1 ? way.Normalized() : way;
        }
    }

    /// <summary>How the player looks round, by the right stick and the keys for turning: -1 to 1, to the right positive.</summary>
    public static float Turn
    {
        get
        {
            float pad = Input.GetAxis(PadAxis.RightX);
            return Math.Clamp(MathF.CopySign(Push(MathF.Abs(pad)), pad) + Between(Command.TurnLeft, Command.TurnRight), -1, 1);
        }
    }

    /// <summary>The same up and down, where a camera can look that way: upwards positive.</summary>
    public static float Tilt => Math.Clamp(Scroll + Between(Command.TiltDown, Command.TiltUp), -1, 1);

    /// <summary>How the right stick scrolls what is too long for the screen: up positive.</summary>
    public static float Scroll
    {
        get
        {
            float pad = -Input.GetAxis(PadAxis.RightY);
            return MathF.CopySign(Push(MathF.Abs(pad)), pad);
        }
    }

    /// <summary>What gives <see cref="Stick"/> and <see cref="Turn"/> on the device in use, as on a key's cap.</summary>
    public static string StickName => Input.Device == InputDevice.Gamepad ? "LS" : "WASD";
    public static string TurnName => Input.Device == InputDevice.Gamepad ? "RS" : "Q E";

    public static bool IsHeld(Command command) => Array.Exists(KeysOf(command), Input.IsHeld);

    /// <summary>One of its keys went down in this frame.</summary>
    public static bool WasPressed(Command command) => Array.Exists(KeysOf(command), Input.WasPressed);

    /// <summary>The same, and uses the press up: who asks later in this frame does not see it.</summary>
    public static bool Take(Command command)
    {
        if (!WasPressed(command)) return false;
        Array.ForEach(KeysOf(command), Input.TakePress);
        return true;
    }

    /// <summary>Of its first key on the gamepad while that is in use, else on the keyboard; "" when it has none there.</summary>
    public static string NameOf(Command command) =>
        KeyOf(command, Input.Device == InputDevice.Gamepad ? InputDevice.Gamepad : InputDevice.Keyboard) is { } key ? CapOf(key) : "";

    /// <summary>Its first one there.</summary>
    internal static Key? KeyOf(Command command, InputDevice device)
    {
        foreach (Key key in KeysOf(command))
            if (DeviceOf(key) == device) return key;
        return null;
    }

    private static Key[] KeysOf(Command command)
    {
        if (IsConsolePlayed && s_whilePlaying.TryGetValue(command, out Key[]? keys)) return keys;
        return !Pad.HasTriggers && s_withoutTriggers.TryGetValue(command, out keys) ? keys : s_keys[command];
    }

    private static string CapOf(Key key)
    {
        if (Pad.Caps.TryGetValue(key, out string? printed) || PadModel.Usual.Caps.TryGetValue(key, out printed)) return printed;
        if (!s_caps.TryGetValue(key, out string? cap)) s_caps[key] = cap = Enum.GetName(key)!;
        return cap;
    }

    internal static InputDevice DeviceOf(Key key) =>
        key is >= Key.PadSouth and < Key.MouseLeft ? InputDevice.Gamepad : InputDevice.Keyboard;

    private static float Between(Command low, Command high) => (IsHeld(high) ? 1 : 0) - (IsHeld(low) ? 1 : 0);
    private static float Push(float way) => Math.Clamp((way - DeadZone) / (FullPush - DeadZone), 0, 1);
}
