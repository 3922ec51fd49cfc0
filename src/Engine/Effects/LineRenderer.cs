namespace Engine;

/// <summary>A band through given points.</summary>
public sealed class LineRenderer : Renderer
{
    private StripPoint[] _strip = [];

    /// <summary>The points are places in the world, not in the object's own space.</summary>
    [TemplateField] public bool WorldSpace { get; set; } = true;
    [TemplateField] public float Width { get; set; } = 1;

    /// <summary>Parts of the width along the line, 0 to 1.</summary>
    [TemplateField] public AnimationCurve? WidthOverLength { get; set; }
    [TemplateField] public Color StartColor { get; set; } = Color.White;
    [TemplateField] public Color EndColor { get; set; } = Color.White;

    /// <summary>The units of the line that the picture covers once; at 0 it is drawn out over the whole line.</summary>
    [TemplateField] public float TextureLength { get; set; }
    [TemplateField] public Vector3[] Positions { get; set; } = [];

    public override Bounds Bounds
    {
        get
        {
            if (Positions.Length == 0) return new Bounds(Transform.Position, default);
            Vector3 min = PlaceOf(0), max = min;
            for (int i = 1; i < Positions.Length; i++) (min, max) = (Vector3.Min(min, PlaceOf(i)), Vector3.Max(max, PlaceOf(i)));
            return Bounds.FromMinMax(min - new Vector3(Width), max + new Vector3(Width));
        }
    }

    public void SetPositions(ReadOnlySpan<Vector3> points)
    {
        if (Positions.Length != points.Length) Positions = points.ToArray();
        else points.CopyTo(Positions);
    }

    public override void AddTo(RenderList list)
    {
        int count = Positions.Length;
        if (count < 2 || SharedMaterial is not { } material) return;
        if (_strip.Length < count) _strip = new StripPoint[count];
        float way = 0;
        for (int i = 0; i < count; i++)
        {
            Vector3 place = PlaceOf(i);
            if (i > 0) way += Vector3.Distance(place, _strip[i - 1].Position);
            _strip[i].Position = place;
            _strip[i].U = way;
        }
        if (way <= 0) return;
        for (int i = 0; i < count; i++)
        {
            float along = _strip[i].U / way;
            _strip[i].Width = Width * (WidthOverLength?.Evaluate(along) ?? 1);
            _strip[i].Color = (Tint * Color.Lerp(StartColor, EndColor, along)).ToBytes();
            if (TextureLength > 0) _strip[i].U /= TextureLength;
            else _strip[i].U = along;
        }
        list.AddStrips(this, material, Bounds, SceneObject.Layer);
        list.AddStrip(_strip.AsSpan(0, count));
    }

    private Vector3 PlaceOf(int index) => WorldSpace ? Positions[index] : Transform.TransformPoint(Positions[index]);
}
