namespace Engine.Ui;

/// <summary>A polygon whose corners lie between its middle and a circle, as in a diagram of several values.</summary>
public sealed class RadarPolygon : Graphic
{
    /// <summary>0 to 1 for each corner. After a change <see cref="Graphic.SetVerticesDirty"/>, or switching the polygon off and on, shows it.</summary>
    [TemplateField]
    public List<float> Values { get; set; } = [];

    /// <summary>Of the first corner: degrees from the top, clockwise as the corners run.</summary>
    [TemplateField]
    public float StartAngle { get; set; }

    /// <summary>The colour of the middle; that of the rim is <see cref="Graphic.Color"/>.</summary>
    [TemplateField]
    public Color MiddleColor { get; set; } = Color.White;

    protected override void BuildMesh(List<UiVertex> triangles)
    {
        if (Values.Count < 3) return;
        Rect area = RectTransform.Rect;
        var middle = new UiVertex(area.Center, new Vector2(0.5f), MiddleColor.ToBytes());
        UiVertex last = Corner(Values.Count - 1);
        for (int i = 0; i < Values.Count; i++)
        {
            UiVertex next = Corner(i);
            triangles.AddTriangle(middle, last, next);
            last = next;
        }

        UiVertex Corner(int i)
        {
            (float x, float y) = MathF.SinCos(StartAngle * Maths.DegreesToRadians + MathF.Tau * i / Values.Count);
            Vector2 way = new Vector2(x, y) * (Math.Clamp(Values[i], 0, 1) / 2);
            return new UiVertex(area.Center + way * area.Size, new Vector2(0.5f) + way, Color.ToBytes());
        }
    }
}
