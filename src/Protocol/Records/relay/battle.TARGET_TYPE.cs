namespace battle;

/// <summary>The kinds of object that a target record names (<c>type</c>). A hero is named by its player's user id.</summary>
public enum TARGET_TYPE
{
    NONE = 0,
    PLAYER = 1,
    LAND = 2,
    RELAYPOINT = 3,
    RANGEOBJECT = 4,
    FALLFLOOR = 5,
    TITAN = 6,
    MOVABLEOBJECT = 7,
    JETMANAGER = 8,
}
