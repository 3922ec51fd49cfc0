namespace Engine;

/// <summary>
/// Turns the solid things of a stage into a grid to walk on: looks down on the middle of every cell and keeps the surfaces on
/// which a walker can stand.
/// </summary>
internal sealed class NavBuilder
{
    private const int MostLayers = 15;

    /// <summary>How many surfaces the last ground had: the next one is most often the same, or much like it.</summary>
    private static int s_usualCount;

    private readonly NavSettings _settings;
    private readonly Vector2 _origin;
    private readonly int _width, _depth;
    private readonly float _cell, _flat;
    private Surface[] _surfaces = GC.AllocateUninitializedArray<Surface>(s_usualCount);
    private int _count;

    /// <param name="min">x and z of the ground's corner; what lies outside is left out</param>
    public NavBuilder(NavSettings settings, Vector2 min, Vector2 max)
    {
        _settings = settings;
        _cell = settings.Cell;
        _width = Math.Max(1, (int)MathF.Ceiling((max.X - min.X) / _cell));
        _depth = Math.Max(1, (int)MathF.Ceiling((max.Y - min.Y) / _cell));
        // The ground in the middle, so that both ends of an even field are cut alike.
        _origin = (min + max - new Vector2(_width, _depth) * _cell) / 2;
        _flat = MathF.Cos(settings.Slope * Maths.DegreesToRadians);
    }

    private enum Kind : byte { Floor, Ceiling, Side, Solid }

    /// <summary>What a look straight down on one cell meets. Only solids have a top above their height.</summary>
    private readonly record struct Surface(int Column, float Y, float Top, Kind Kind, byte Area);

    /// <summary>Corners run clockwise seen from outside.</summary>
    /// <param name="area">0 to 31</param>
    public void AddTriangle(Vector3 a, Vector3 b, Vector3 c, int area)
    {
        Vector3 normal = Vector3.Cross(b - a, c - a);
        float length = normal.Length();
        if (length < 1e-9f) return;
        normal /= length;
        if (MathF.Abs(normal.Y) >= _flat) Fill([a, b, c], normal, normal.Y > 0 ? Kind.Floor : Kind.Ceiling, area, 0);
        else AddSteep(a, b, c, area);
    }

    /// <summary>A solid box that is turned about the vertical axis only.</summary>
    public void AddBox(Vector3 center, Vector3 size, float yaw, int area)
    {
        float sin = MathF.Sin(yaw), cos = MathF.Cos(yaw);
        Vector3 x = new Vector3(cos, 0, -sin) * (size.X / 2), z = new Vector3(sin, 0, cos) * (size.Z / 2);
        Vector3 top = center with { Y = center.Y + size.Y / 2 };
        Fill([top - x - z, top - x + z, top + x + z, top + x - z], Vector3.UnitY, Kind.Floor, area, size.Y);
        if (MathF.Min(size.X, size.Z) >= _cell) return;
        // A thin wall may pass between the middles of the cells.
        Vector3 along = size.X > size.Z ? x : z;
        int steps = StepsOver(along * 2);
        for (int i = 0; i <= steps; i++)
        {
            Vector3 p = top + along * (i * 2f / steps - 1);
            AddAt(p, p.Y - size.Y, Kind.Solid, area);
        }
    }

    /// <summary>A solid shape without dents.</summary>
    public void AddConvex(CollisionShape shape, int area)
    {
        AxisBox box = shape.Box.Grow(0.1f);
        (int x0, int x1) = Cells(box.Min.X - _origin.X, box.Max.X - _origin.X, _width);
        (int z0, int z1) = Cells(box.Min.Z - _origin.Y, box.Max.Z - _origin.Y, _depth);
        for (int z = z0; z < z1; z++)
            for (int x = x0; x < x1; x++)
            {
                var above = new Vector3(_origin.X + (x + 0.5f) * _cell, box.Max.Y, _origin.Y + (z + 0.5f) * _cell);
                if (!CollisionWorld.Cast(shape, [above], 0, -Vector3.UnitY, box.Size.Y, out CastHit top)) continue;
                CollisionWorld.Cast(shape, [above with { Y = box.Min.Y }], 0, Vector3.UnitY, box.Size.Y, out CastHit bottom);
                if (top.Normal.Y >= _flat) Add(x, z, top.Point.Y, top.Point.Y, Kind.Floor, area);
                Add(x, z, bottom.Shape is null ? top.Point.Y : bottom.Point.Y, top.Point.Y, Kind.Solid, area);
            }
    }

    public NavGrid Build()
    {
        s_usualCount = _count;
        Surface[] sorted = Sort(out int[] starts);
        var columns = new int[_width * _depth + 1];
        var heights = new List<float>(_width * _depth);
        var areas = new List<byte>(_width * _depth);
        for (int column = 0; column < _width * _depth; column++)
        {
            ReadOnlySpan<Surface> here = sorted.AsSpan(starts[column]..starts[column + 1]);
            for (int i = 0; i < here.Length && heights.Count - columns[column] < MostLayers; i++)
            {
                if (here[i].Kind != Kind.Floor || here[i].Area == NavMesh.NotWalkable || !CanStand(here, i)) continue;
                heights.Add(here[i].Y);
                areas.Add(here[i].Area);
            }
            columns[column + 1] = heights.Count;
        }
        return new NavGrid(_settings, _origin, _width, _depth, columns, [.. heights], [.. areas]);
    }

    /// <summary>By column, then from below.</summary>
    private Surface[] Sort(out int[] starts)
    {
        starts = new int[_width * _depth + 1];
        foreach (ref readonly Surface s in _surfaces.AsSpan(0, _count)) starts[s.Column + 1]++;
        for (int i = 0; i < _width * _depth; i++) starts[i + 1] += starts[i];
        Surface[] sorted = GC.AllocateUninitializedArray<Surface>(_count);
        int[] next = [.. starts];
        foreach (ref readonly Surface s in _surfaces.AsSpan(0, _count))
        {
            int at = next[s.Column]++;
            for (; at > starts[s.Column] && sorted[at - 1].Y > s.Y; at--) sorted[at] = sorted[at - 1];
            sorted[at] = s;
        }
        return sorted;
    }

    private bool CanStand(ReadOnlySpan<Surface> column, int floor)
    {
        // What stands on the floor has its underside there. That of a wedge lies just below its thin end, on which one can stand.
        const float Same = 0.01f, Thin = 0.0001f;
        float y = column[floor].Y, head = y + _settings.Height;
        for (int i = 0; i < column.Length; i++)
        {
            ref readonly Surface s = ref column[i];
            if (i == floor || s.Y >= head) continue;
            bool isInTheWay = s.Kind switch
            {
                Kind.Solid => s.Top > y + Same,
                Kind.Ceiling => s.Y >= y - Thin,
                Kind.Side => s.Y > y + _settings.Step,
                _ => s.Y > y + Same || (s.Y > y - Same && i > floor),       // of two floors at one height the later counts
            };
            if (isInTheWay) return false;
        }
        return true;
    }

    /// <summary>Walks over a steep triangle in steps of half a cell, so that a wall without thickness is met as well.</summary>
    private void AddSteep(Vector3 a, Vector3 b, Vector3 c, int area)
    {
        int toB = StepsOver(b - a), toC = StepsOver(c - a);
        for (int i = 0; i <= toB; i++)
            for (int k = 0; k <= toC; k++)
            {
                float s = (float)i / toB, t = (float)k / toC;
                if (s + t > 1.0001f) break;
                Vector3 p = a + (b - a) * s + (c - a) * t;
                AddAt(p, p.Y, Kind.Side, area);
            }
    }

    private int StepsOver(Vector3 way) => Math.Max(1, (int)MathF.Ceiling(way.Length() / (_cell * 0.5f)));

    private void AddAt(Vector3 top, float y, Kind kind, int area)
    {
        int x = (int)MathF.Floor((top.X - _origin.X) / _cell), z = (int)MathF.Floor((top.Z - _origin.Y) / _cell);
        if (x >= 0 && z >= 0 && x < _width && z < _depth) Add(x, z, y, top.Y, kind, area);
    }

    private void Add(int x, int z, float y, float top, Kind kind, int area)
    {
        if (_count == _surfaces.Length) Array.Resize(ref _surfaces, Math.Max(1 << 16, _count * 2));
        _surfaces[_count++] = new Surface(z * _width + x, y, top, kind, (byte)area);
    }

    /// <summary>All cells whose middle lies under a flat convex polygon.</summary>
    /// <param name="thickness">of the solid below it; 0 for a mere surface</param>
    private void Fill(ReadOnlySpan<Vector3> polygon, Vector3 normal, Kind kind, int area, float thickness)
    {
        float minZ = float.MaxValue, maxZ = float.MinValue;
        foreach (Vector3 p in polygon) (minZ, maxZ) = (MathF.Min(minZ, p.Z), MathF.Max(maxZ, p.Z));
        (int z0, int z1) = Cells(minZ - _origin.Y, maxZ - _origin.Y, _depth);
        for (int z = z0; z < z1; z++)
        {
            float line = _origin.Y + (z + 0.5f) * _cell, left = float.MaxValue, right = float.MinValue;
            for (int i = 0, k = polygon.Length - 1; i < polygon.Length; k = i++)
            {
                Vector3 a = polygon[k], b = polygon[i];
                if (a.Z <= line == b.Z <= line) continue;
                float at = a.X + (b.X - a.X) * ((line - a.Z) / (b.Z - a.Z));
                (left, right) = (MathF.Min(left, at), MathF.Max(right, at));
            }
            (int x0, int x1) = Cells(left - _origin.X, right - _origin.X, _width);
            for (int x = x0; x < x1; x++)
            {
                float middle = _origin.X + (x + 0.5f) * _cell;
                float y = polygon[0].Y - (normal.X * (middle - polygon[0].X) + normal.Z * (line - polygon[0].Z)) / normal.Y;
                Add(x, z, y, y, kind, area);
                if (thickness > 0) Add(x, z, y - thickness, y, Kind.Solid, area);
            }
        }
    }

    /// <summary>The cells whose middles lie between two distances from the corner.</summary>
    private (int First, int End) Cells(float from, float to, int most)
    {
        return (At(from), At(to));

        int At(float distance) => (int)Math.Clamp(MathF.Ceiling(distance / _cell - 0.5f), 0, most);
    }
}
