namespace Engine.Ui;

/// <summary>Neighbouring triangles that are drawn in one go.</summary>
/// <param name="Texture">null: the pages of the atlas</param>
/// <param name="Material">null: the usual one</param>
public readonly record struct CanvasRun(int First, int Count, Texture? Texture, Material? Material);

/// <summary>
/// What a root canvas shows, as plain data. Places are pixels of the screen for an overlay, else local to the canvas.
/// Places in a texture are counted from its first row, and colours are not multiplied by alpha.
/// </summary>
public sealed class CanvasPicture(Canvas canvas)
{
    private UiVertex[] _vertices = new UiVertex[256];
    private readonly List<CanvasRun> _runs = [];
    private int _count;

    public Canvas Canvas => canvas;
    public ReadOnlySpan<UiVertex> Vertices => _vertices.AsSpan(0, _count);
    public IReadOnlyList<CanvasRun> Runs => _runs;

    /// <summary>Grows when the content changes.</summary>
    public int Version { get; private set; }

    /// <summary>Around all corners.</summary>
    public Bounds Bounds { get; private set; }

    internal int AtlasVersion { get; set; }

    internal void Clear()
    {
        _count = 0;
        _runs.Clear();
        Version++;
    }

    internal void Finish()
    {
        Vector3 min = _count == 0 ? default : new Vector3(float.MaxValue), max = -min;
        foreach (ref readonly UiVertex v in Vertices) (min, max) = (Vector3.Min(min, v.Position), Vector3.Max(max, v.Position));
        Bounds = Bounds.FromMinMax(min, max);
    }

    /// <summary>Room for more corners; only those that are committed next stay.</summary>
    internal Span<UiVertex> Reserve(int corners)
    {
        if (_count + corners > _vertices.Length) Buffers.Grow(ref _vertices, Math.Max(_count + corners, _vertices.Length * 2), _count);
        return _vertices.AsSpan(_count, corners);
    }

    internal void Commit(int corners, Texture? texture, Material? material)
    {
        if (corners == 0) return;
        if (_runs.Count > 0 && _runs[^1] is var last && ReferenceEquals(last.Texture, texture) && ReferenceEquals(last.Material, material))
            _runs[^1] = last with { Count = last.Count + corners };
        else _runs.Add(new CanvasRun(_count, corners, texture, material));
        _count += corners;
    }
}
