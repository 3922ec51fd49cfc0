namespace Vandrix;

/// <summary>A cell of a player-made stage. It is one unit wide, and its middle has the same numbers in the world.</summary>
public record struct GridPos(int x, int y, int z)
{
    public static GridPos operator +(GridPos a, GridPos b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static GridPos operator -(GridPos a, GridPos b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
}
