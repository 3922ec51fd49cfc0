namespace minigame;

/// <summary>The console's buttons. A button's id is the number of its bit.</summary>
[Flags]
public enum BTN_FLG : uint
{
    SELECT = 1,
    START = 2,
    A = 4,
    B = 8,
}
