namespace Engine;

/// <summary>What a player asks for with keyboard or gamepad. <see cref="Bindings"/> says which keys mean it.</summary>
public enum Command
{
    /// <summary>Closes what lies on top.</summary>
    Back,

    /// <summary>Presses the widget that has the focus.</summary>
    Submit,

    /// <summary>Opens the settings.</summary>
    Menu,
    FocusUp, FocusDown, FocusLeft, FocusRight,
    MoveAhead, MoveBack, MoveLeft, MoveRight,
    TurnLeft, TurnRight,
    Dash, Strike,
    Card1, Card2, Card3, Card4,
}
