namespace Engine;

/// <summary>A band along the way that its object has come.</summary>
public sealed class TrailRenderer : Renderer
{
    private static readonly RunningList<TrailRenderer> s_running = new();
    private readonly List<(Vector3 Place, float Age)> _points = [];     // oldest first
    private StripPoint[] _strip = [];
    private float _time = 1;

    /// <summary>
    /// In seconds: how long a place of the way shows. At 0 the trail is gone, and a later value starts it anew where the object then is.
    /// </summary>
    [TemplateField]
    public float Time
    {
        get => _time;
        set
        {
            _time = value;
            if (value <= 0) Clear();
        }
    }

    [TemplateField] public float Width { get; set; } = 1;

    /// <summary>Parts of the width, from the object at 0 to the trail's end at 1.</summary>
    [TemplateField] public AnimationCurve? WidthOverLength { get; set; }

    /// <summary>From the object to the trail's end; without it the end fades.</summary>
    [TemplateField] public Gradient? ColorOverLength { get; set; }

    /// <summary>Off: what is there fades, and nothing new comes.</summary>
    [TemplateField] public bool Emitting { get; set; } = true;

    /// <summary>How far the object moves until the way gets a new point.</summary>
    [TemplateField] public float PointDistance { get; set; } = 0.1f;

    /// <summary>The units of the way that the picture covers once; at 0 it is drawn out over the whole trail.</summary>
    [TemplateField] public float TextureLength { get; set; }

    public override Bounds Bounds
    {
        get
        {
            Vector3 min = Transform.Position, max = min;
            foreach ((Vector3 place, _) in _points) (min, max) = (Vector3.Min(min, place), Vector3.Max(max, place));
            return Bounds.FromMinMax(min - new Vector3(Width), max + new Vector3(Width));
        }
    }

    public void Clear() => _points.Clear();

    public override void AddTo(RenderList list)
    {
        int count = _points.Count + (Emitting ? 1 : 0);
        if (count < 2 || _time <= 0 || SharedMaterial is not { } material) return;
        if (_strip.Length < count) _strip = new StripPoint[count * 2];
        float way = 0;
        for (int i = 0; i < count; i++)
        {
            // From the object back to the oldest point.
            int index = _points.Count - 1 - (Emitting ? i - 1 : i);
            (Vector3 place, float age) = index == _points.Count ? (Transform.Position, 0) : _points[index];
            if (i > 0) way += Vector3.Distance(place, _strip[i - 1].Position);
            float along = Math.Clamp(age / _time, 0, 1);
            Color color = Tint * (ColorOverLength?.Evaluate(along) ?? new Color(1, 1, 1, 1 - along));
            _strip[i] = new StripPoint { Position = place, Width = Width * (WidthOverLength?.Evaluate(along) ?? 1), Color = color.ToBytes(), U = way };
        }
        float length = TextureLength > 0 ? TextureLength : MathF.Max(way, 1e-5f);
        for (int i = 0; i < count; i++) _strip[i].U /= length;
        list.AddStrips(this, material, Bounds, SceneObject.Layer);
        list.AddStrip(_strip.AsSpan(0, count));
    }

    internal static void FramePass() => s_running.Run(static trail => trail.Advance(Engine.Time.Delta));

    protected internal override void EnablingStep() => s_running.Add(this);

    protected internal override void DisablingStep()
    {
        s_running.Remove(this);
        Clear();
    }

    private void Advance(float seconds)
    {
        int gone = 0;
        for (int i = 0; i < _points.Count; i++)
        {
            (Vector3 place, float age) = _points[i];
            _points[i] = (place, age + seconds);
            if (age + seconds > _time) gone = i + 1;
        }
        if (gone > 0) _points.RemoveRange(0, gone);
        if (!Emitting || _time <= 0) return;
        Vector3 here = Transform.Position;
        if (_points.Count == 0 || Vector3.DistanceSquared(_points[^1].Place, here) >= PointDistance * PointDistance) _points.Add((here, 0));
    }
}
