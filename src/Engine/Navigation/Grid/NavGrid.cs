namespace Engine;

/// <summary>
/// Ground to walk on: cells in layers, merged into rectangles, over which ways are searched. Obstacles cut cells out, and only
/// the tiles that they touch are merged again.
/// </summary>
internal sealed partial class NavGrid
{
    private const int TileSize = 32, NoLayer = 15;
    private static readonly int[] s_x = [1, 0, -1, 0], s_z = [0, 1, 0, -1];

    private readonly NavSettings _settings;
    private readonly Vector2 _origin;
    private readonly int _width, _depth, _tilesAcross;
    private readonly float _cell, _step;

    // A place is a cell in one layer. Those of a column lie together, lowest first; _columns has the first of each.
    private readonly int[] _columns;
    private readonly float[] _heights;
    private readonly byte[] _areas, _cuts;              // cuts: the number of obstacles over the place
    private readonly ushort[] _joins;                   // 4 bits a direction: the layer of the neighbour
    private readonly bool[] _isOpen;                    // far enough from borders
    private readonly int[] _regionOf;                   // -1 where nobody walks

    public NavGrid(NavSettings settings, Vector2 origin, int width, int depth, int[] columns, float[] heights, byte[] areas)
    {
        (_settings, _origin, _width, _depth, _cell, _step) = (settings, origin, width, depth, settings.Cell, settings.LeastStep);
        (_columns, _heights, _areas) = (columns, heights, areas);
        int places = heights.Length;
        (_cuts, _joins, _isOpen, _regionOf) = (new byte[places], new ushort[places], new bool[places], new int[places]);
        Array.Fill(_regionOf, -1);
        _tilesAcross = (width + TileSize - 1) / TileSize;
        _tileRegions = new List<int>[_tilesAcross * ((depth + TileSize - 1) / TileSize)];
        _search = new NavSearch(this);
        Join();
        KeepOffBorders();
        DropIslands();
        for (int tile = 0; tile < _tileRegions.Length; tile++)
        {
            _tileRegions[tile] = [];
            Merge(tile);
        }
        // PERF: obstacles cut regions into more, and the array would grow while somebody plays.
        Array.Resize(ref _regions, _regionCount + _regionCount / 2 + TileSize);
    }

    /// <summary>Rises whenever obstacles or links change: kept ways should then be searched again.</summary>
    public int Version { get; private set; }

    /// <summary>A place, or none (-1), with its column.</summary>
    private readonly record struct Spot(int Place, int X, int Z)
    {
        public bool IsNone => Place < 0;
    }

    /// <summary>The point nearest to p, at most radius away, on the areas of the mask.</summary>
    public bool Sample(Vector3 p, float radius, int mask, out Vector3 point)
    {
        Refresh();
        return !Nearest(p, radius, mask, out point).IsNone;
    }

    /// <summary>Goes over the ground from a point on it towards another and slides along borders; true when it arrives.</summary>
    public bool Move(Vector3 from, Vector3 to, int mask, out Vector3 end)
    {
        Refresh();
        end = from;
        Spot spot = Nearest(from, _step + _cell, mask, out Vector3 start);
        if (spot.IsNone) return false;
        Vector2 at = new(start.X, start.Z), goal = new(to.X, to.Z);
        bool isFree = true;
        for (int k = 0; k < 4096; k++)
        {
            Vector2 way = goal - at;
            float borderX = _origin.X + (way.X > 0 ? spot.X + 1 : spot.X) * _cell,
                borderZ = _origin.Y + (way.Y > 0 ? spot.Z + 1 : spot.Z) * _cell;
            // The parts of the way until the next column and the next row.
            float toX = way.X == 0 ? 2 : (borderX - at.X) / way.X, toZ = way.Y == 0 ? 2 : (borderZ - at.Y) / way.Y;
            if (toX > 1 && toZ > 1)
            {
                at = goal;
                break;
            }
            bool isAlongX = toX < toZ;
            Spot next = Next(spot, isAlongX ? (way.X > 0 ? 0 : 2) : way.Y > 0 ? 1 : 3);
            if (IsWalked(next, mask))
            {
                at += way * MathF.Max(0, MathF.Min(toX, toZ));
                if (isAlongX) at.X = borderX;
                else at.Y = borderZ;
                spot = next;
                continue;
            }
            isFree = false;
            if (isAlongX) goal.X = Within(goal.X, _origin.X, spot.X, spot.X + 1);
            else goal.Y = Within(goal.Y, _origin.Y, spot.Z, spot.Z + 1);
        }
        end = new Vector3(at.X, _heights[spot.Place], at.Y);
        return isFree;
    }

    /// <summary>Searches in rings around the column of p.</summary>
    private Spot Nearest(Vector3 p, float radius, int mask, out Vector3 point)
    {
        int x = Column(p.X, _origin.X), z = Column(p.Z, _origin.Y), rings = (int)MathF.Ceiling(radius / _cell) + 1;
        float best = radius * radius;
        var found = new Spot(-1, 0, 0);
        point = p;
        for (int ring = 0; ring <= rings; ring++)
        {
            float least = (ring - 1) * _cell;
            if (ring > 1 && least * least > best) break;
            for (int row = Math.Max(z - ring, 0); row <= Math.Min(z + ring, _depth - 1); row++)
            {
                int stride = row == z - ring || row == z + ring || ring == 0 ? 1 : ring * 2;
                for (int column = x - ring; column <= x + ring; column += stride)
                    if (column >= 0 && column < _width) Look(column, row, p, mask, ref best, ref found, ref point);
            }
        }
        return found;
    }

    private void Look(int x, int z, Vector3 p, int mask, ref float best, ref Spot found, ref Vector3 point)
    {
        int column = z * _width + x;
        for (int i = _columns[column]; i < _columns[column + 1]; i++)
        {
            if (!IsWalked(new Spot(i, x, z), mask)) continue;
            var at = new Vector3(Within(p.X, _origin.X, x, x + 1), _heights[i], Within(p.Z, _origin.Y, z, z + 1));
            float distance = Vector3.DistanceSquared(p, at);
            if (distance > best) continue;
            (best, found, point) = (distance, new Spot(i, x, z), at);
        }
    }

    private bool IsWalked(in Spot spot, int mask) => !spot.IsNone && _regionOf[spot.Place] >= 0 && (mask >> _areas[spot.Place] & 1) != 0;

    /// <summary>The neighbour in one of the four directions.</summary>
    private Spot Next(in Spot spot, int direction)
    {
        int layer = _joins[spot.Place] >> direction * 4 & 15, x = spot.X + s_x[direction], z = spot.Z + s_z[direction];
        return new Spot(layer == NoLayer ? -1 : _columns[z * _width + x] + layer, x, z);
    }

    private int Column(float p, float origin) => (int)Math.Clamp(MathF.Floor((p - origin) / _cell), -1e6f, 1e6f);
    private int TileOf(int x, int z) => z / TileSize * _tilesAcross + x / TileSize;

    /// <summary>Keeps a coordinate inside some columns, a hair away from their border.</summary>
    private float Within(float p, float origin, int first, int end) =>
        Math.Clamp(p, origin + first * _cell + 0.001f, origin + end * _cell - 0.001f);

    private Vector3 MiddleOf(in Spot spot) =>
        new(_origin.X + (spot.X + 0.5f) * _cell, _heights[spot.Place], _origin.Y + (spot.Z + 0.5f) * _cell);
}
