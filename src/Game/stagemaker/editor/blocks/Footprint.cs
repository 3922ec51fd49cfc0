namespace Vandrix;

/// <summary>
/// The cells that a piece fills when it is put somewhere and turned. A piece of an even width takes one more cell on one side, and that side
/// turns with it.
/// </summary>
public readonly struct Footprint
{
    private readonly GridPos _low, _high;

    /// <param name="dir">quarter turns, 0 to 3</param>
    public Footprint(KyMasterDataStageMakerItemRecord item, GridPos gpos, int dir)
    {
        Width = dir % 2 == 0 ? item.size_x : item.size_z;
        Depth = dir % 2 == 0 ? item.size_z : item.size_x;
        int x = gpos.x - Width / 2 + (Width % 2 == 0 && dir is 0 or 1 ? 1 : 0);
        int z = gpos.z - Depth / 2 + (Depth % 2 == 0 && dir is 0 or 3 ? 1 : 0);
        _low = new GridPos(x, gpos.y, z);
        _high = new GridPos(x + Width - 1, gpos.y + item.height - 1, z + Depth - 1);
    }

    /// <summary>Along x and along z.</summary>
    public int Width { get; }
    public int Depth { get; }

    /// <summary>From the lowest layer up, row by row.</summary>
    public IEnumerable<GridPos> Cells()
    {
        for (int y = _low.y; y <= _high.y; y++)
            for (int z = _low.z; z <= _high.z; z++)
                for (int x = _low.x; x <= _high.x; x++)
                    yield return new GridPos(x, y, z);
    }

    /// <summary>Whether nothing else of the piece could hide the cell from all sides.</summary>
    public bool IsOnSurface(GridPos cell) =>
        cell.x == _low.x || cell.x == _high.x || cell.y == _low.y || cell.y == _high.y || cell.z == _low.z || cell.z == _high.z;
}
