namespace Vandrix;

/// <summary>On which sides a piece of a stage has a neighbour of its kind.</summary>
[Flags]
public enum BlockConnectionStateBit
{
    FRONT = 1, LEFT = 2, BACK = 4, RIGHT = 8, TOP = 16, BOTTOM = 32,
    ALL = FRONT | LEFT | BACK | RIGHT | TOP | BOTTOM,
    FRONT_BACK = FRONT | BACK,
    LEFT_RIGHT = LEFT | RIGHT,
    FRONT_LEFT_BACK_RIGHT = FRONT_BACK | LEFT_RIGHT,

    /// <summary>Not known yet.</summary>
    DUMMY = 255,
}
