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

    /// <summary>The focus goes from the screen to what lies around it, its foot and its header, and back.</summary>
    FocusAround,

    /// <summary>Where keys steer something else, the arrows go to the interface, and back.</summary>
    Interface,

    /// <summary>What does not fit on the screen is scrolled.</summary>
    PageUp, PageDown,
    MoveAhead, MoveBack, MoveLeft, MoveRight,
    TurnLeft, TurnRight, TurnRound, TiltUp, TiltDown,

    /// <summary>While it is held, the mouse turns the camera.</summary>
    Look,

    /// <summary>While it is held, the stage is seen from above.</summary>
    Overview,

    /// <summary>The hero's action, which for some is the dash.</summary>
    Dash,

    /// <summary>The hero stands, and so attacks.</summary>
    Strike,
    NextTarget,
    Card1, Card2, Card3, Card4, Special,

    /// <summary>With a card's key: it is equipped and not used. With the special's: the hero taunts.</summary>
    Equip,
    CancelAim,
    AutoPlay,

    /// <summary>Opens the stamps, a tab with each press.</summary>
    Chat,

    /// <summary>For those who watch a battle: the next camera, the large map, the players' cards, the speed, how much is shown.</summary>
    WatchCamera, WatchMap, WatchCards, WatchSpeed, WatchInterface,

    /// <summary>A stage on the table grows and shrinks.</summary>
    ZoomIn, ZoomOut,

    /// <summary>For who builds a stage: the piece in his hand is put or takes away, is turned, and gives way to another tool.</summary>
    BuildJump, BuildDash, BuildPut, BuildTurn, BuildTool,
    BuildUndo, BuildRedo,

    /// <summary>Opens all pieces, and the backgrounds; and the next way to look at the stage.</summary>
    BuildPieces, BuildGround, BuildCamera,

    /// <summary>Of the keyboard on the screen: capitals, signs, the space, the last character goes, the text is finished.</summary>
    TypeShift, TypeSigns, TypeSpace, TypeErase, TypeDone,

    /// <summary>The buttons of the console with the little games.</summary>
    ConsoleA, ConsoleB, ConsoleStart, ConsoleSelect,
}
