/*
 * Keeps regions, jumps and islands in line with ground that changes during play. Carve and the
 * jump methods only record what is stale and raise Version; Refresh does the work later, so many
 * changes cost one update. It merges stale tiles first, then ties the jumps to the new region
 * numbers, and last labels the islands, which needs both. IsHopeless uses those labels to turn
 * down a search that cannot succeed.
 */
namespace Engine;

internal sealed partial class NavGrid
{
    private readonly HashSet<int> _staleTiles = [];
    private readonly List<NavJump> _jumps = [];
    /// <summary>
    /// Keyed by region number. Two-way jumps are listed under both ends, with IsBack set at the far
    /// one.
    /// </summary>
    private readonly Dictionary<int, List<(NavJump Jump, bool IsBack)>> _jumpsFrom = [];

    /// <summary>The islands from which one-way jumps lead to an island.</summary>
    private readonly Dictionary<int, HashSet<int>> _entered = [];
    private readonly HashSet<int> _seenIslands = [];
    /// <summary>
    /// Working stacks kept between calls to save allocations; each use must start with an empty
    /// one.
    /// </summary>
    private readonly Stack<int> _toLabel = new(), _toSee = new();
    private int[] _islandOf = [];
    /// <summary>
    /// The first flag asks for the jump lists to be rebuilt, the second for the islands to be
    /// labelled as well. Merged tiles raise only the first.
    /// </summary>
    private bool _areJumpsStale = true, _wantsIslands = true, _hasShortcuts;

    /// <summary>Whether it is known which regions reach each other.</summary>
    private bool AreIslandsKnown { get; set; }

    /// <summary>Cuts an upright box out of the ground, or gives it back for the same values.</summary>
    public void Carve(Vector3 center, Vector3 size, float yaw, bool isCut)
    {
        // The box grows by the walker's radius, because places stand for the walker's middle. The
        // reach is the half size of the upright bounds around the turned box: at a quarter turn
        // halfX and halfZ change roles.
        float sin = MathF.Sin(yaw), cos = MathF.Cos(yaw), halfX = size.X / 2 + _settings.Radius, halfZ = size.Z / 2 + _settings.Radius;
        float reachX = MathF.Abs(cos) * halfX + MathF.Abs(sin) * halfZ, reachZ = MathF.Abs(sin) * halfX + MathF.Abs(cos) * halfZ;
        int x0 = Math.Max(0, Column(center.X - reachX, _origin.X)), x1 = Math.Min(_width - 1, Column(center.X + reachX, _origin.X));
        int z0 = Math.Max(0, Column(center.Z - reachZ, _origin.Y)), z1 = Math.Min(_depth - 1, Column(center.Z + reachZ, _origin.Y));
        // For a box from 0 to 2 and a walker 2 high, heights between -2 and 2 are cut, both ends
        // excluded: the floor at 0 goes, the roof at 2 stays.
        float low = center.Y - size.Y / 2 - _settings.Height, high = center.Y + size.Y / 2;
        for (int z = z0; z <= z1; z++)
            for (int x = x0; x <= x1; x++)
            {
                float dx = _origin.X + (x + 0.5f) * _cell - center.X, dz = _origin.Y + (z + 0.5f) * _cell - center.Z;
                // Turns the offset into the box's own axes, to leave out cells that lie only in
                // the upright bounds.
                if (MathF.Abs(dx * cos - dz * sin) > halfX || MathF.Abs(dx * sin + dz * cos) > halfZ) continue;
                for (int i = _columns[z * _width + x]; i < _columns[z * _width + x + 1]; i++)
                {
                    if (_heights[i] >= high || _heights[i] <= low) continue;
                    // A count, not a flag: where two boxes overlap, the ground comes back only
                    // after both are lifted. Each cut must therefore be undone once, with the same
                    // values.
                    _cuts[i] = (byte)(_cuts[i] + (isCut ? 1 : -1));
                    _staleTiles.Add(TileOf(x, z));
                }
            }
        Version++;
    }

    public void Add(NavJump jump)
    {
        _jumps.Add(jump);
        RefreshJumps();
    }

    public void Remove(NavJump jump)
    {
        if (_jumps.Remove(jump)) RefreshJumps();
    }

    /// <summary>Looks up the ends of all jumps again, after they were moved or the ground was cut.</summary>
    public void RefreshJumps()
    {
        // -1 makes the next Refresh look up both ends.
        foreach (NavJump jump in _jumps) jump.FromTile = -1;
        _hasShortcuts = _jumps.Exists(static jump => jump.Length >= 0);
        _areJumpsStale = _wantsIslands = true;
        Version++;
    }

    /// <summary>Catches up with all changes since the last question.</summary>
    private void Refresh()
    {
        // Must come first: it replaces region numbers and marks the jumps stale, which the next
        // line tests.
        if (_staleTiles.Count > 0) MergeStaleTiles();
        if (!_areJumpsStale) return;
        _areJumpsStale = false;
        foreach (List<(NavJump, bool)> jumps in _jumpsFrom.Values) jumps.Clear();
        foreach (NavJump jump in _jumps)
        {
            // Jumps in untouched tiles keep their ends, since merging renumbers only the regions
            // of the merged tile.
            if (jump.FromTile < 0)
            {
                (jump.From, jump.FromTile) = RegionAt(jump.Start);
                (jump.To, jump.ToTile) = RegionAt(jump.End);
            }
            // A jump with an end off the ground stays in _jumps but leads nowhere for now.
            if (jump.From < 0 || jump.To < 0) continue;
            JumpsFrom(jump.From).Add((jump, false));
            if (jump.BothWays) JumpsFrom(jump.To).Add((jump, true));
        }
        if (!_wantsIslands) return;
        _wantsIslands = false;
        LabelIslands();
    }

    private void MergeStaleTiles()
    {
        foreach (int tile in _staleTiles)
        {
            Merge(tile);
            int x = tile % _tilesAcross, z = tile / _tilesAcross;
            for (int d = 0; d < 4; d++)
            {
                // The neighbours' openings lead to regions that are gone.
                int besideX = x + s_x[d], beside = (z + s_z[d]) * _tilesAcross + besideX;
                // besideX is checked by itself because the index would wrap: with 10 tiles across,
                // stepping in x from tile 19 gives 20, the start of the next row.
                if (besideX < 0 || besideX >= _tilesAcross || beside < 0 || beside >= _tileRegions.Length) continue;
                foreach (int region in _tileRegions[beside]) _regions[region].OpeningCount = -1;
            }
        }
        foreach (NavJump jump in _jumps)
            if (_staleTiles.Contains(jump.FromTile) || _staleTiles.Contains(jump.ToTile)) jump.FromTile = -1;
        _staleTiles.Clear();
        _areJumpsStale = true;
        AreIslandsKnown = false;                        // numbering them is dear: it waits for the next refreshing of the jumps
    }

    private (int Region, int Tile) RegionAt(Vector3 p)
    {
        Spot spot = Nearest(p, 2, -1, out _);
        return spot.IsNone ? (-1, -1) : (_regionOf[spot.Place], TileOf(spot.X, spot.Z));
    }

    private List<(NavJump Jump, bool IsBack)> JumpsFrom(int region) =>
        _jumpsFrom.TryGetValue(region, out List<(NavJump, bool)>? list) ? list : _jumpsFrom[region] = [];

    /// <summary>Numbers the regions that reach each other, so that a hopeless search can stop early.</summary>
    private void LabelIslands()
    {
        // Region numbers index this array, so it follows the length of _regions.
        if (_islandOf.Length != _regions.Length) _islandOf = new int[_regions.Length];
        Array.Fill(_islandOf, -1);
        int island = 0;
        foreach (List<int> regions in _tileRegions)
            foreach (int first in regions)
                if (_islandOf[first] < 0) Label(first, island++);
        _entered.Clear();
        foreach (NavJump jump in _jumps)
        {
            // Two-way jumps were already followed by Label and have made one island of their ends.
            if (jump.BothWays || jump.From < 0 || jump.To < 0) continue;
            (int from, int to) = (_islandOf[jump.From], _islandOf[jump.To]);
            if (from == to) continue;
            // Stored from the target back to the source, as IsHopeless walks backwards from the
            // goal.
            if (!_entered.TryGetValue(to, out HashSet<int>? before)) _entered[to] = before = [];
            before.Add(from);
        }
        AreIslandsKnown = true;
    }

    /// <summary>
    /// Floods over openings and two-way jumps. A region gets its number when it is pushed, so it is
    /// pushed only once.
    /// </summary>
    private void Label(int first, int island)
    {
        Reach(first);
        while (_toLabel.TryPop(out int region))
        {
            foreach (Opening opening in OpeningsOf(region)) Reach(opening.To);
            if (!_jumpsFrom.TryGetValue(region, out List<(NavJump Jump, bool IsBack)>? jumps)) continue;
            foreach ((NavJump jump, bool isBack) in jumps)
                if (jump.BothWays) Reach(isBack ? jump.From : jump.To);
        }

        void Reach(int region)
        {
            if (_islandOf[region] >= 0) return;
            _islandOf[region] = island;
            _toLabel.Push(region);
        }
    }

    /// <summary>Whether a search from one region to the other cannot succeed: no jumps lead on from island to island.</summary>
    private bool IsHopeless(int from, int to)
    {
        // Unknown islands mean "perhaps", so the search goes ahead; the labels may be out of date
        // by then.
        if (!AreIslandsKnown || _islandOf[from] == _islandOf[to]) return false;
        _seenIslands.Clear();
        _toSee.Clear();
        _toSee.Push(_islandOf[to]);
        // With one-way jumps from island 0 to 1 and 1 to 2, going from 0 to 2 finds 1, then 0, and
        // is not hopeless; from 2 to 0 nothing enters 0, so it is.
        while (_toSee.TryPop(out int island))
        {
            if (!_entered.TryGetValue(island, out HashSet<int>? before)) continue;
            foreach (int earlier in before)
            {
                if (earlier == _islandOf[from]) return false;
                if (_seenIslands.Add(earlier)) _toSee.Push(earlier);
            }
        }
        return true;
    }
}
