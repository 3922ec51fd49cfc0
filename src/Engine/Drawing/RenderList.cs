using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The frame as the scene describes it, in plain data. Components fill it once a frame; cameras pick from it. It keeps its
/// memory from frame to frame.
/// </summary>
public sealed class RenderList
{
    /// <summary>More than this one skeleton cannot have.</summary>
    public const int MaxBones = 128;

    // A skeleton starts at a multiple of this many rows, as graphics cards want it.
    private const int BoneStep = 16;

    private readonly List<Projection> _projections = [];
    private readonly List<(Vector4 Place, Color Color)> _circles = [];
    private DrawItem[] _items = new DrawItem[512];
    private Particle[] _particles = new Particle[4096];
    private StripPoint[] _points = new StripPoint[1024];
    private Vector4[] _bones = new Vector4[BoneStep * 128];
    private (Vector4, Color)[] _pointLights = new (Vector4, Color)[8];
    private int _count, _particleCount, _pointCount, _boneCount, _pointLightCount;

    public ReadOnlySpan<DrawItem> Items => _items.AsSpan(0, _count);
    public ReadOnlySpan<Particle> Particles => _particles.AsSpan(0, _particleCount);
    public ReadOnlySpan<StripPoint> StripPoints => _points.AsSpan(0, _pointCount);

    /// <summary>The matrices of all skeletons, three rows each: dot products with a point of the mesh.</summary>
    public ReadOnlySpan<Vector4> Bones => _bones.AsSpan(0, _boneCount);

    /// <summary>Grows whenever the list is filled anew.</summary>
    public int Version { get; private set; }

    /// <summary>The main light: the way it shines, and its colour times its strength. Black when there is none.</summary>
    public Vector3 LightDirection { get; private set; }
    public Color LightColor { get; private set; }

    /// <summary>The other lights: place and reach, and colour times strength.</summary>
    public ReadOnlySpan<(Vector4 Place, Color Color)> PointLights => _pointLights.AsSpan(0, _pointLightCount);

    public ReadOnlySpan<Projection> Projections => CollectionsMarshal.AsSpan(_projections);

    /// <summary>What is marked on the ground: middle and radius, and colour.</summary>
    public ReadOnlySpan<(Vector4 Place, Color Color)> Circles => CollectionsMarshal.AsSpan(_circles);

    public void Clear()
    {
        Array.Clear(_items, 0, _count);                 // lets go of what has been destroyed
        _count = _particleCount = _pointCount = _boneCount = 0;
        _projections.Clear();
        _circles.Clear();
        LightDirection = -Vector3.UnitY;
        LightColor = Color.Black;
        _pointLightCount = 0;
        Version++;
    }

    /// <summary>Of several directional lights the brightest one counts.</summary>
    public void AddLight(Light light)
    {
        Color color = light.Color * light.Intensity;
        if (light.Kind == LightKind.Directional)
        {
            if (color.R + color.G + color.B > LightColor.R + LightColor.G + LightColor.B)
                (LightDirection, LightColor) = (light.Transform.Forward, color);
            return;
        }
        if (_pointLightCount == _pointLights.Length) Array.Resize(ref _pointLights, _pointLightCount * 2);
        _pointLights[_pointLightCount++] = (new Vector4(light.Transform.Position, light.Range), color);
    }

    public void AddCircle(Vector3 middle, float radius, Color color) => _circles.Add((new Vector4(middle, radius), color));

    public void AddProjector(Material material, in CameraView view, int layer, int ignoreLayers) =>
        _projections.Add(new Projection(material, view, layer, ignoreLayers));

    /// <summary>Adds any item whose data lies in the list already.</summary>
    public void Add(in DrawItem item)
    {
        if (_count == _items.Length) Array.Resize(ref _items, _count * 2);
        _items[_count++] = item;
    }

    /// <summary>A part of a mesh, stiff or with the bones that <see cref="AddBones"/> gave.</summary>
    public void AddMesh(Renderer? owner, Mesh mesh, int part, Material material, in Matrix4x4 world, in Bounds bounds, int layer,
        uint tint = uint.MaxValue, int bones = -1, int bonesPerCorner = 4)
    {
        DrawItem item = ItemOf(DrawKind.Mesh, owner, material, bounds, layer);
        (item.Mesh, item.Part, item.World, item.Tint, item.Bones, item.BonesPerCorner) =
            (mesh, part, world, tint, bones, (byte)bonesPerCorner);
        Add(item);
    }

    /// <summary>Room for the particles of one system, for the caller to fill at once.</summary>
    /// <param name="bounds">around all of them, sizes included</param>
    public Span<Particle> AddParticles(Renderer? owner, Material material, int count, in Bounds bounds, int layer,
        ParticleShape shape = ParticleShape.Facing, int sheetColumns = 1, int sheetRows = 1)
    {
        if (count == 0) return default;
        int first = _particleCount;
        _particleCount += count;
        if (_particleCount > _particles.Length) Array.Resize(ref _particles, Math.Max(_particleCount, _particles.Length * 2));
        DrawItem item = ItemOf(DrawKind.Particles, owner, material, bounds, layer);
        (item.First, item.Count, item.Shape, item.SheetColumns, item.SheetRows) =
            (first, count, shape, (byte)sheetColumns, (byte)sheetRows);
        Add(item);
        return _particles.AsSpan(first, count);
    }

    /// <summary>Begins an item of bands; <see cref="AddStrip"/> follows for each.</summary>
    public void AddStrips(Renderer? owner, Material material, in Bounds bounds, int layer)
    {
        DrawItem item = ItemOf(DrawKind.Strips, owner, material, bounds, layer);
        item.First = _pointCount;
        Add(item);
    }

    /// <summary>One band of the item that was begun last.</summary>
    public void AddStrip(ReadOnlySpan<StripPoint> points)
    {
        ref DrawItem item = ref _items[_count - 1];
        if (item.Kind != DrawKind.Strips) throw new InvalidOperationException("AddStrips comes first.");
        if (points.Length < 2) return;
        int first = _pointCount;
        _pointCount += points.Length + 2;
        if (_pointCount > _points.Length) Array.Resize(ref _points, Math.Max(_pointCount, _points.Length * 2));
        // Its ends stand twice, without a width the second time: so the joint to the next band cannot be seen.
        Span<StripPoint> to = _points.AsSpan(first, points.Length + 2);
        points.CopyTo(to[1..]);
        (to[0], to[^1]) = (points[0], points[^1]);
        to[0].Width = to[^1].Width = 0;
        item.Count += to.Length;
    }

    /// <summary>A canvas in the world, drawn by the interface's renderer among the other things.</summary>
    public void AddCanvas(object canvas, in Matrix4x4 world, in Bounds bounds, int layer, int sortingOrder,
        int renderQueue = RenderQueue.Transparent)
    {
        DrawItem item = ItemOf(DrawKind.Canvas, null, null, bounds, layer);
        (item.Canvas, item.World, item.SortingOrder, item.RenderQueue) = (canvas, world, (short)sortingOrder, renderQueue);
        Add(item);
    }

    /// <summary>Takes a skeleton as it stands now and gives the number for its items.</summary>
    /// <param name="matrices">from the mesh at rest to the item's space</param>
    public int AddBones(ReadOnlySpan<Matrix4x4> matrices)
    {
        int first = _boneCount, rows = Math.Min(matrices.Length, MaxBones) * 3;
        _boneCount += (rows + BoneStep - 1) / BoneStep * BoneStep;
        if (_boneCount > _bones.Length) Array.Resize(ref _bones, Math.Max(_boneCount, _bones.Length * 2));
        Span<Vector4> to = _bones.AsSpan(first, rows);
        for (int i = 0; i < rows / 3; i++)
        {
            ref readonly Matrix4x4 m = ref matrices[i];
            to[i * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            to[i * 3 + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            to[i * 3 + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        }
        return first;
    }

    private static DrawItem ItemOf(DrawKind kind, Renderer? owner, Material? material, in Bounds bounds, int layer) => new()
    {
        Kind = kind,
        Owner = owner,
        Material = material,
        RenderQueue = material?.RenderQueue ?? 0,
        Bounds = bounds,
        Layer = (byte)layer,
        Tint = uint.MaxValue,
        Bones = -1,
    };
}
