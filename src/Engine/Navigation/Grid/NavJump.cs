namespace Engine;

/// <summary>A jump, a drop or a ladder between two places of a grid.</summary>
internal sealed class NavJump
{
    public Vector3 Start { get; set; }
    public Vector3 End { get; set; }
    public bool BothWays { get; set; } = true;
    public int Area { get; set; }

    /// <inheritdoc cref="NavLink.Length"/>
    public float Length { get; set; } = -1;

    // Regions and their tiles, found by the grid.
    internal int From { get; set; } = -1;
    internal int To { get; set; } = -1;
    internal int FromTile { get; set; } = -1;
    internal int ToTile { get; set; } = -1;
}
