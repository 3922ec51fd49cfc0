namespace Vandrix.ContentTool;

/// <summary>What a stage holds its heroes with: floors, upright boxes, and a fence wherever the ground ends above nothing.</summary>
public sealed class Solids
{
    /// <summary>How far beyond an edge other ground must lie for heroes to step or jump down to it.</summary>
    private const float Reach = 0.4f;

    /// <summary>The same behind a low wall, such as that beside stairs.</summary>
    private const float ReachOverWalls = 0.9f;
    private const float FenceHeight = 14;
    private readonly List<(Vector3[] Outline, float Depth, bool IsWalkable, bool IsLoose)> _floors = [];

    public List<Box> Boxes { get; } = [];

    /// <summary>The outlines of what heroes can stand on.</summary>
    public IEnumerable<Vector3[]> Ways => _floors.Where(static floor => floor.IsWalkable).Select(static floor => floor.Outline);

    /// <param name="Yaw">in degrees</param>
    /// <param name="IsRound">a post, along which heroes slide; its size along X counts</param>
    public sealed record Box(Vector3 Center, Vector3 Size, float Yaw, bool IsRound = false)
    {
        /// <summary>A post's ends are round, and lie in the ground and above its height.</summary>
        public string Collider => IsRound
            ? $"CapsuleCollider Radius={TreeWriter.Number(Size.X / 2)} Height={TreeWriter.Number(Size.Y + Size.X)}"
            : $"BoxCollider Size={TreeWriter.Size(Size)}";
    }

    /// <summary>A level or sloping place with walls below its edges.</summary>
    /// <param name="outline">convex; which way round does not matter</param>
    /// <param name="isWalkable">false for what only stands in the way</param>
    public void AddFloor(float depth, bool isWalkable, params Vector3[] outline) => Add(depth, isWalkable, isLoose: false, outline);

    /// <summary>Ground that comes and goes, so that it is no part of the surface.</summary>
    public void AddLooseFloor(params Vector3[] outline) => Add(0, isWalkable: true, isLoose: true, outline);

    private void Add(float depth, bool isWalkable, bool isLoose, Vector3[] outline)
    {
        float area = 0;
        for (int i = 0; i < outline.Length; i++) area += Across(outline[i], outline[(i + 1) % outline.Length]);
        _floors.Add((area > 0 ? outline : [.. outline.Reverse()], depth, isWalkable, isLoose));
    }

    /// <summary>Whether heroes can stand at a place, as far as the floors go.</summary>
    public bool Carries(Vector3 place) => Ways.Any(outline =>
        Contains(outline, place) && place.Y > outline.Min(static p => p.Y) - 0.1f && place.Y < outline.Max(static p => p.Y) + 0.1f);

    /// <summary>All floors with their walls, as one surface whose fronts show outward.</summary>
    public Mesh Ground(string name)
    {
        var corners = new List<Vector3>();
        foreach ((Vector3[] outline, float depth, _, _) in _floors.Where(static floor => !floor.IsLoose))
            for (int i = 0; i < outline.Length; i++)
            {
                Vector3 a = outline[i], b = outline[(i + 1) % outline.Length], down = new(0, -depth, 0);
                if (i > 0 && i < outline.Length - 1) corners.AddRange([outline[0], a, b]);
                corners.AddRange([b, a, a + down, b, a + down, b + down]);
            }
        return ToMesh(name, corners);
    }

    /// <summary>Upright walls that show inward: heroes stay on the ground, all else passes.</summary>
    public Mesh Fence(string name)
    {
        var corners = new List<Vector3>();
        Vector3 up = new(0, FenceHeight, 0), down = new(0, -0.5f, 0);
        foreach ((Vector3 a, Vector3 b) in Brinks(behindWalls: true))
            corners.AddRange([b + down, a + down, a + up, b + down, a + up, b + up]);
        return ToMesh(name, corners);
    }

    /// <summary>Where the ground ends above nothing, in order around each floor.</summary>
    /// <param name="behindWalls">also where a wall stands on the edge: heroes jump over low ones</param>
    public IEnumerable<(Vector3 A, Vector3 B)> Brinks(bool behindWalls = false) =>
        Ways.SelectMany(outline => outline.SelectMany((corner, i) => Free(corner, outline[(i + 1) % outline.Length], behindWalls)));

    /// <summary>The stretches of an edge beyond which there is no other floor.</summary>
    private List<(Vector3 A, Vector3 B)> Free(Vector3 a, Vector3 b, bool behindWalls)
    {
        var free = new List<(Vector3, Vector3)>();
        int steps = Math.Max(1, (int)MathF.Ceiling(Vector3.Distance(a, b) / 0.25f));
        Vector3 outward = new Vector3(a.Z - b.Z, 0, b.X - a.X).Normalized();
        int first = -1;
        for (int i = 0; i <= steps; i++)
        {
            bool isFree = i < steps && EndsAt(Vector3.Lerp(a, b, (i + 0.5f) / steps), outward, behindWalls);
            if (isFree && first < 0) first = i;
            if (isFree || first < 0) continue;
            free.Add((Vector3.Lerp(a, b, (float)first / steps), Vector3.Lerp(a, b, (float)i / steps)));
            first = -1;
        }
        return free;
    }

    private bool EndsAt(Vector3 edge, Vector3 outward, bool behindWalls)
    {
        Vector3 near = edge + outward * Reach;
        if (Ways.Any(outline => Contains(outline, near))) return false;
        if (!_floors.Exists(floor => !floor.IsWalkable && Contains(floor.Outline, near))) return true;
        return behindWalls && !Ways.Any(outline => Contains(outline, edge + outward * ReachOverWalls));
    }

    private static bool Contains(Vector3[] outline, Vector3 p)
    {
        for (int i = 0; i < outline.Length; i++)
            if (Across(outline[i] - p, outline[(i + 1) % outline.Length] - p) < 0) return false;
        return true;
    }

    /// <summary>Above 0 when b lies clockwise of a, seen from above.</summary>
    private static float Across(Vector3 a, Vector3 b) => a.Z * b.X - a.X * b.Z;

    private static Mesh ToMesh(string name, List<Vector3> points)
    {
        var places = new Dictionary<Vector3, int>();
        int[] indices = [.. points.Select(point => places.TryGetValue(point, out int place) ? place : places[point] = places.Count)];
        var mesh = new Mesh { Name = name };
        mesh.Set([.. places.Keys.Select(point => new MeshVertex { Position = point, Normal = Vector3.UnitY })], indices);
        return mesh;
    }
}
