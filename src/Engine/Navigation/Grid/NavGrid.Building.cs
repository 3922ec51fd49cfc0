/*
 * Prepares the places of the grid in three passes over shared arrays. Join packs into _joins, four
 * bits for each direction, the layer one steps onto in the next column. KeepOffBorders reads those
 * joins and sets _isOpen only where an edge is far enough away. DropIslands then closes patches of
 * open places that are too small. The order matters, since each pass works on what an earlier one
 * wrote.
 */
namespace Engine;

internal sealed partial class NavGrid
{
    /// <summary>Finds each place's neighbours: the nearest in height, at most a step away.</summary>
    private void Join()
    {
        for (int z = 0; z < _depth; z++)
            for (int x = 0; x < _width; x++)
                for (int i = _columns[z * _width + x]; i < _columns[z * _width + x + 1]; i++)
                {
                    // Direction d takes the bits from 4d on: layers 2, 0, 1 and 3 for directions 0
                    // to 3 give 0x3102. A layer counts from the first place of its own column,
                    // which is why four bits can hold it.
                    int joins = 0;
                    for (int d = 0; d < 4; d++) joins |= LayerBeside(i, x + s_x[d], z + s_z[d]) << d * 4;
                    _joins[i] = (ushort)joins;
                }
    }

    private int LayerBeside(int place, int x, int z)
    {
        if (x < 0 || z < 0 || x >= _width || z >= _depth) return NoLayer;
        int layer = NoLayer, first = _columns[z * _width + x];
        // Starting at the step height lets a rise of exactly one step count; through <= the later
        // of two equally near places wins.
        float best = _step;
        for (int i = first; i < _columns[z * _width + x + 1]; i++)
        {
            float rise = MathF.Abs(_heights[i] - _heights[place]);
            if (rise <= best) (best, layer) = (rise, i - first);
        }
        return layer;
    }

    /// <summary>Takes away a border of the walker's radius, by distances in half cells: 2 straight on, 3 across.</summary>
    private void KeepOffBorders()
    {
        var far = new byte[_heights.Length];
        for (int i = 0; i < far.Length; i++)
        {
            int joins = _joins[i];
            bool isBorder = (joins & 15) == NoLayer
                || (joins >> 4 & 15) == NoLayer
                || (joins >> 8 & 15) == NoLayer
                || joins >> 12 == NoLayer;
            far[i] = (byte)(isBorder ? 0 : 250);
        }
        // The forward sweep takes distances from directions 2 and 3, the backward one from 0 and
        // 1, so the places looked at were settled earlier in the same sweep.
        for (int z = 0; z < _depth; z++)
            for (int x = 0; x < _width; x++) TakeDistance(far, x, z, 2, 3);
        for (int z = _depth - 1; z >= 0; z--)
            for (int x = _width - 1; x >= 0; x--) TakeDistance(far, x, z, 0, 1);
        // A radius of 0.5 with cells of 0.25 gives 2.95: borders (0) and places straight beside
        // them (2) close, those at 3 or more stay open.
        float least = _settings.Radius * 2 / _cell - 1.05f;     // the middle of a border place is itself half a cell away
        for (int i = 0; i < far.Length; i++) _isOpen[i] = far[i] >= least;
    }

    /// <summary>From the two neighbours that were looked at before, and those beyond them.</summary>
    private void TakeDistance(byte[] far, int x, int z, int first, int second)
    {
        for (int i = _columns[z * _width + x]; i < _columns[z * _width + x + 1]; i++)
        {
            if (far[i] == 0) continue;
            var spot = new Spot(i, x, z);
            int least = far[i];
            Look(Next(spot, first), second);
            // Turning to the opposite of the first direction reaches the other corner on this
            // side.
            Look(Next(spot, second), (first + 2) % 4);
            far[i] = (byte)least;

            void Look(Spot side, int across)
            {
                if (side.IsNone) return;
                least = Math.Min(least, far[side.Place] + 2);
                Spot corner = Next(side, across);
                if (!corner.IsNone) least = Math.Min(least, far[corner.Place] + 3);
            }
        }
    }

    private void DropIslands()
    {
        // Turns an area into a number of places: 2 square units in cells of 0.5 make 8.
        int least = (int)(_settings.LeastIsland / (_cell * _cell));
        if (least <= 1) return;
        var isSeen = new bool[_isOpen.Length];
        var island = new List<Spot>();
        for (int z = 0; z < _depth; z++)
            for (int x = 0; x < _width; x++)
                for (int i = _columns[z * _width + x]; i < _columns[z * _width + x + 1]; i++)
                {
                    if (isSeen[i] || !_isOpen[i]) continue;
                    Gather(new Spot(i, x, z), isSeen, island);
                    if (island.Count >= least) continue;
                    foreach (Spot spot in island) _isOpen[spot.Place] = false;
                }
    }

    private void Gather(Spot first, bool[] isSeen, List<Spot> island)
    {
        island.Clear();
        island.Add(first);
        isSeen[first.Place] = true;
        // The list is its own queue and grows while the loop runs; marking places as they enter
        // keeps them from entering twice.
        for (int k = 0; k < island.Count; k++)
            for (int d = 0; d < 4; d++)
            {
                Spot next = Next(island[k], d);
                if (next.IsNone || !_isOpen[next.Place] || isSeen[next.Place]) continue;
                isSeen[next.Place] = true;
                island.Add(next);
            }
    }
}
