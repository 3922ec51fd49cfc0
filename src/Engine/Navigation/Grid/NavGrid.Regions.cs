/*
 * Covers the free places of each tile with rectangles, the regions, and finds the openings through
 * which one walks from one to the next. Merge gives up a tile's old regions and grows new ones
 * with Grow, recording them in _regionOf. OpeningsOf looks along the four sides of a region on
 * first use and keeps the result until OpeningCount is set back to -1. It reads the regions
 * beyond, so stale tiles have to be merged before it is asked.
 */
namespace Engine;

internal sealed partial class NavGrid
{
    private readonly List<int>[] _tileRegions;
    private readonly Stack<int> _freeRegions = new();
    private readonly List<Opening> _foundOpenings = [];
    private Region[] _regions = new Region[1024];
    /// <summary>
    /// How many numbers were ever handed out, including those now waiting in _freeRegions.
    /// </summary>
    private int _regionCount;

    /// <summary>A rectangle of joined places in one layer and area.</summary>
    private struct Region
    {
        /// <summary>
        /// In cells: X0 and Z0 are inside, X1 and Z1 just past the end. First is the place at X0,
        /// Z0, from which the others are reached by their joins.
        /// </summary>
        public int X0, Z0, X1, Z1, First;
        public byte Area;

        /// <summary>The array outlives the region: the next one of its number uses it again.</summary>
        public Opening[]? Openings;

        /// <summary>-1: not looked up yet.</summary>
        public int OpeningCount;
    }

    /// <summary>Where one walks over to another region. Seen from inside, A is on the left.</summary>
    private readonly record struct Opening(int To, Vector3 A, Vector3 B);

    private bool IsFree(int place) => _isOpen[place] && _cuts[place] == 0;

    /// <summary>Merges the free places of a tile into rectangles.</summary>
    private void Merge(int tile)
    {
        foreach (int region in _tileRegions[tile])
        {
            // Clears all but the array; an OpeningCount of 0 leaves the unused number without
            // openings.
            _regions[region] = new Region { Openings = _regions[region].Openings };
            _freeRegions.Push(region);
        }
        _tileRegions[tile].Clear();
        int x0 = tile % _tilesAcross * TileSize, z0 = tile / _tilesAcross * TileSize;
        int x1 = Math.Min(x0 + TileSize, _width), z1 = Math.Min(z0 + TileSize, _depth);
        // Places are stored column after column along x, so one row of the tile is a single run.
        // At the right edge x1 indexes the first column of the next row, or the closing entry of
        // _columns.
        for (int z = z0; z < z1; z++) _regionOf.AsSpan(_columns[z * _width + x0].._columns[z * _width + x1]).Fill(-1);
        for (int z = z0; z < z1; z++)
            for (int x = x0; x < x1; x++)
                for (int i = _columns[z * _width + x]; i < _columns[z * _width + x + 1]; i++)
                {
                    if (_regionOf[i] >= 0 || !IsFree(i)) continue;
                    int region = _freeRegions.Count > 0 ? _freeRegions.Pop() : _regionCount++;
                    // Numbers grow by one at a time, so doubling once is enough.
                    if (region >= _regions.Length) Array.Resize(ref _regions, _regions.Length * 2);
                    _tileRegions[tile].Add(region);
                    _regions[region] = Grow(region, new Spot(i, x, z), x1, z1);
                }
    }

    /// <summary>As wide as it goes, then row by row.</summary>
    private Region Grow(int region, Spot first, int endX, int endZ)
    {
        byte area = _areas[first.Place];
        int width = 1, depth = 1;
        _regionOf[first.Place] = region;
        // Growth stops at the tile's edge, so that a change in one tile never breaks up a region
        // of another.
        for (Spot at = Next(first, 0); first.X + width < endX && CanTake(at, area); at = Next(at, 0), width++) _regionOf[at.Place] = region;
        for (Spot row = first; first.Z + depth < endZ; depth++)
        {
            Spot next = Next(row, 1);
            // Rows are taken whole or not at all: if the third place of the second row is blocked,
            // a width of 3 ends at depth 1, and the two places left over start another region.
            if (!IsWholeRow(row, next, width, area)) break;
            row = next;
            for (int k = 0; k < width; k++, next = k < width ? Next(next, 0) : next) _regionOf[next.Place] = region;
        }
        return new Region
        {
            X0 = first.X,
            Z0 = first.Z,
            X1 = first.X + width,
            Z1 = first.Z + depth,
            First = first.Place,
            Area = area,
            Openings = _regions[region].Openings,
            OpeningCount = -1,
        };
    }

    /// <summary>
    /// IsNone is tested first, because the place of an empty spot is no index.
    /// </summary>
    private bool CanTake(in Spot spot, byte area) =>
        !spot.IsNone && _regionOf[spot.Place] < 0 && IsFree(spot.Place) && _areas[spot.Place] == area;

    /// <summary>The row must be free, joined along itself and joined to the row before.</summary>
    private bool IsWholeRow(Spot before, Spot at, int width, byte area)
    {
        for (int k = 0; k < width; k++)
        {
            // Being free is not enough: with several layers, the place reached along the new row
            // may differ from the one joined to the row before.
            if (!CanTake(at, area) || Next(before, 1).Place != at.Place) return false;
            if (k + 1 < width) (before, at) = (Next(before, 0), Next(at, 0));
        }
        return true;
    }

    /// <summary>To the neighbours, found at the first use.</summary>
    private ReadOnlySpan<Opening> OpeningsOf(int region)
    {
        ref Region r = ref _regions[region];
        if (r.OpeningCount >= 0) return r.Openings.AsSpan(0, r.OpeningCount);
        _foundOpenings.Clear();
        int width = r.X1 - r.X0, depth = r.Z1 - r.Z0;
        var corner = new Spot(r.First, r.X0, r.Z0);
        Spot right = corner, far = corner;
        // Walking over the joins finds the corner in the right layer, which x and z alone would
        // not tell.
        for (int k = 1; k < width; k++) right = Next(right, 0);
        for (int k = 1; k < depth; k++) far = Next(far, 1);
        LookOver(corner, along: 0, direction: 3, width);
        LookOver(corner, along: 1, direction: 2, depth);
        LookOver(right, along: 1, direction: 0, depth);
        LookOver(far, along: 0, direction: 1, width);
        r.OpeningCount = _foundOpenings.Count;
        // Rounding up leaves room for later: 5 openings get an array of 8, which serves until more
        // than 8 are found.
        if (r.Openings is null || r.Openings.Length < r.OpeningCount)
            r.Openings = new Opening[System.Numerics.BitOperations.RoundUpToPowerOf2((uint)r.OpeningCount)];
        _foundOpenings.CopyTo(r.Openings);
        return r.Openings.AsSpan(0, r.OpeningCount);
    }

    /// <summary>Walks along one side of a region and notes each run of places with the same region beyond.</summary>
    private void LookOver(Spot at, int along, int direction, int length)
    {
        int to = -1;
        Vector3 start = default, end = default;
        // Stops stepping after the last place, whose neighbour is outside the region.
        for (int k = 0; k < length; k++, at = k < length ? Next(at, along) : at)
        {
            Spot beyond = Next(at, direction);
            int region = beyond.IsNone ? -1 : _regionOf[beyond.Place];
            // Regions 7, 7, none, 7 beyond the side give two openings to 7, one two cells wide and
            // one a single cell.
            if (region != to)
            {
                Close();
                to = region;
                start = Post(at, along, direction, isEnd: false);
            }
            end = Post(at, along, direction, isEnd: true);
        }
        Close();

        void Close()
        {
            // Sides are walked towards growing x or z, so the ends are swapped for directions 1
            // and 2 to keep A on the left. A run with nothing beyond is dropped.
            if (to >= 0) _foundOpenings.Add(direction is 0 or 3 ? new Opening(to, start, end) : new Opening(to, end, start));
        }
    }

    /// <summary>One end of a place's side.</summary>
    private Vector3 Post(in Spot at, int along, int direction, bool isEnd)
    {
        // Place (4, 2) looking in direction 0 has its side from corner (5, 2) to (5, 3). The
        // height is that of the place inside, not of the one beyond.
        int x = at.X + (direction == 0 || (isEnd && along == 0) ? 1 : 0), z = at.Z + (direction == 1 || (isEnd && along == 1) ? 1 : 0);
        return new Vector3(_origin.X + x * _cell, _heights[at.Place], _origin.Y + z * _cell);
    }
}
