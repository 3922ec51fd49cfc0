namespace Vandrix;

/// <summary>
/// Gets what the stick says in a frame: a direction in the world, whether the player dashes, and the direction's step or -1.
/// </summary>
public delegate void StickInputCallback(Vector3 direction, bool isDash, int rot);
