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
        [Command.MoveAhead] = [Key.Up, Key.W, Key.PadUp],
        [Command.MoveBack] = [Key.Down, Key.S, Key.PadDown],
        [Command.MoveLeft] = [Key.Left, Key.A, Key.PadLeft],
        [Command.MoveRight] = [Key.Right, Key.D, Key.PadRight],
        [Command.TurnLeft] = [Key.Q],
        [Command.TurnRight] = [Key.E],
        [Command.Dash] = [Key.Space, Key.PadSouth],
        [Command.Strike] = [Key.J, Key.PadWest],
        [Command.Card1] = [Key.D1, Key.Keypad1, Key.PadLeftTrigger],
        [Command.Card2] = [Key.D2, Key.Keypad2, Key.PadLeftShoulder],
        [Command.Card3] = [Key.D3, Key.Keypad3, Key.PadRightShoulder],
        [Command.Card4] = [Key.D4, Key.Keypad4, Key.PadRightTrigger],
    };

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

    public static bool IsHeld(Command command) => Array.Exists(s_keys[command], Input.IsHeld);

    /// <summary>One of its keys went down in this frame.</summary>
    public static bool WasPressed(Command command) => Array.Exists(s_keys[command], Input.WasPressed);

    /// <summary>The same, and uses the press up: who asks later in this frame does not see it.</summary>
    public static bool Take(Command command)
    {
        if (!WasPressed(command)) return false;
        Array.ForEach(s_keys[command], Input.TakePress);
        return true;
    }

    private static float Between(Command low, Command high) => (IsHeld(high) ? 1 : 0) - (IsHeld(low) ? 1 : 0);
    private static float Push(float way) => Math.Clamp((way - DeadZone) / (FullPush - DeadZone), 0, 1);
}
