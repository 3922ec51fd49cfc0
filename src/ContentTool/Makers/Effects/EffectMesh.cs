namespace Vandrix.ContentTool;

/// <summary>The surfaces of effects, in metres. Pictures run along them from left to right, with their tops outward or upward.</summary>
internal sealed class EffectMesh
{
    private const float DegreesPerSide = 9;

    // A picture that repeats would show its opposite border at the very edge.
    private const float Margin = 0.015f;

    private readonly List<MeshVertex> _corners = [];
    private readonly List<int> _indices = [];

    /// <summary>None for a line that names no kind of mesh.</summary>
    public static Mesh? Of(RecipeLine line)
    {
        var made = new EffectMesh();
        switch (line.Part)
        {
            case "arc": made.Arc(line); break;
            case "blade": made.Blade(line); break;
            case "edge": made.Edge(line); break;
            case "dome": made.Dome(line); break;
            case "cube": made.Cube(); break;
            default:
                line.Mistake($"no \"{line.Part}\": there are arc, blade, edge, dome and cube");
                return null;
        }
        var mesh = new Mesh();
        mesh.Set([.. made._corners], [.. made._indices]);
        return mesh;
    }

    /// <summary>Level, so many degrees to the right of straight ahead.</summary>
    private static Vector3 Ahead(float degrees) => new(MathF.Sin(degrees * Degree), 0, MathF.Cos(degrees * Degree));

    private static int SidesOf(float angle) => Math.Max(2, (int)MathF.Ceiling(MathF.Abs(angle) / DegreesPerSide));

    /// <summary>A band about the vertical: flat by its width, a wall by its rise, a screw by its climb.</summary>
    private void Arc(RecipeLine line)
    {
        float radius = line.Number("radius", 1), angle = line.Number("angle", 360), width = line.Number("width", 0);
        float rise = line.Number("rise", 0), climb = line.Number("climb", 0), repeat = line.Number("repeat", 1);
        Sheet(SidesOf(angle), width > radius / 2 ? 4 : 1, repeat, (u, v) =>
            Ahead((u - 0.5f) * angle) * (radius - width * v) + Vector3.UnitY * (rise * (1 - v) + climb * u));
    }

    /// <summary>Planes that cross along the way ahead; a single one lies flat, or is rolled.</summary>
    private void Blade(RecipeLine line)
    {
        float length = line.Number("length", 1), width = line.Number("width", 1), from = line.Number("from", 0);
        float planes = line.Number("planes", 1), repeat = line.Number("repeat", 1), roll = line.Number("roll", 0);
        for (int i = 0; i < planes; i++)
        {
            (float up, float aside) = MathF.SinCos((roll + 180 * i / planes) * Degree);
            Sheet(1, 1, repeat, (u, v) => new Vector3(aside, up, 0) * ((0.5f - v) * width) + Vector3.UnitZ * (from + u * length));
        }
    }

    /// <summary>The border of an area on the floor: of a lane that has a length, else of a fan or a circle.</summary>
    private void Edge(RecipeLine line)
    {
        float length = line.Number("length", 0), half = line.Number("width", 1) / 2, thick = line.Number("line", 0.34f);
        float radius = line.Number("radius", 1), angle = line.Number("angle", 360), tile = line.Number("tile", 0.44f);
        int sides = SidesOf(angle);
        IEnumerable<Vector3> bow = Enumerable.Range(0, sides + 1).Select(i => Ahead((i / (float)sides - 0.5f) * angle) * radius);
        Vector3[] points = length > 0 ? [new(-half, 0, 0), new(-half, 0, length), new(half, 0, length), new(half, 0, 0)]
            : angle < 360 ? [Vector3.Zero, .. bow]
            : [.. bow.Skip(1)];
        Vector3 At(int i) => points[(i + points.Length) % points.Length];
        Vector3 Inward(int i) => Vector3.Cross(Vector3.UnitY, At(i + 1) - At(i)).Normalized();
        Vector3 Inner(int i) => At(i) + (Inward(i - 1) + Inward(i)) * (thick / (1 + Vector3.Dot(Inward(i - 1), Inward(i))));

        float round = points.Select((point, i) => Vector3.Distance(point, At(i + 1))).Sum(), way = 0;
        float tilesPerMetre = MathF.Round(round / tile) / round;
        for (int i = 0; i < points.Length; i++)
        {
            Vector3 along = (At(i + 1) - At(i)).Normalized();
            int first = _corners.Count;
            ReadOnlySpan<Vector3> places = [At(i), At(i + 1), Inner(i), Inner(i + 1)];
            for (int k = 0; k < places.Length; k++)
                Corner(places[k], (way + Vector3.Dot(places[k] - At(i), along)) * tilesPerMetre, k < 2 ? 0 : 1);
            Square(first, 2);
            way += Vector3.Distance(At(i), At(i + 1));
        }
    }

    /// <summary>A belt of a ball, between two angles from its top.</summary>
    private void Dome(RecipeLine line)
    {
        float radius = line.Number("radius", 1), angle = line.Number("angle", 360), repeat = line.Number("repeat", 1);
        float[] belt = line.Numbers("belt", 0, 90);
        Sheet(SidesOf(angle), 6, repeat, (u, v) =>
        {
            (float outward, float up) = MathF.SinCos(float.Lerp(belt[0], belt[1], v) * Degree);
            return (Ahead((u - 0.5f) * angle) * outward + Vector3.UnitY * up) * radius;
        });
    }

    /// <summary>It stands on a corner, so that it seems to tumble when it spins, and its sides have their shade painted on.</summary>
    private void Cube()
    {
        Quaternion tilt = Maths.Euler(35, 40, 20);
        foreach (MeshVertex corner in Mesh.Cube.Corners)
        {
            float shade = 0.86f + 0.14f * Vector3.Dot(corner.Normal, new Vector3(0.2f, 1, 0.6f));
            uint paint = new Color(shade, shade, shade, 0).ToBytes();
            _corners.Add(corner with { Position = Vector3.Transform(corner.Position, tilt), Color = paint });
        }
        _indices.AddRange(Mesh.Cube.Indices);
    }

    private void Sheet(int columns, int rows, float repeat, Func<float, float, Vector3> at)
    {
        int first = _corners.Count;
        for (int row = 0; row <= rows; row++)
            for (int column = 0; column <= columns; column++)
            {
                float u = column / (float)columns, v = row / (float)rows;
                Corner(at(u, v), u * repeat, v);
                if (row < rows && column < columns) Square(first + row * (columns + 1) + column, columns + 1);
            }
    }

    private void Corner(Vector3 place, float u, float v)
    {
        var uv = new Vector2(u, float.Lerp(Margin, 1 - Margin, v));
        _corners.Add(new MeshVertex { Position = place, Normal = Vector3.UnitY, Uv = uv, Color = 0xFFFFFF });
    }

    private void Square(int first, int perRow) =>
        _indices.AddRange([first, first + 1, first + perRow, first + perRow, first + 1, first + perRow + 1]);
}
