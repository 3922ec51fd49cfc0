namespace Vandrix;

/// <summary>The kinds of pieces that a connector holds together.</summary>
[Flags]
public enum ConnectableBit
{
    NONE = 0, GROUND = 1, WALL = 2, SLOPE = 8,

    // Decoration joins what ground joins.
    PASSING = GROUND,
    GROUND_SLOPE = GROUND | SLOPE, GROUND_PASSING_SLOPE = GROUND | PASSING | SLOPE, WALL_SLOPE = WALL | SLOPE,
}
