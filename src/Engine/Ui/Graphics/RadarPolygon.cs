namespace Engine.Ui;

/// <summary>A polygon whose corners lie between its middle and a circle, as in a diagram of several values.</summary>
public sealed class RadarPolygon : Graphic
{
    /// <summary>
    /// 0 to 1 for each corner. After a change <see cref="Graphic.SetVerticesDirty"/>, or switching the polygon off and on, shows it.
    /// </summary>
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
        float rim = 1 / MeshScale;                      // fades out over a pixel, where a plain edge would be jagged
        uint color = Color.ToBytes();
        var middle = new UiVertex(area.Center, new Vector2(0.5f), MiddleColor.ToBytes());
        Vector2 last = Corner(Values.Count - 1);
        for (int i = 0; i < Values.Count; i++)
        {
            Vector2 next = Corner(i);
            Vector2 outwards = new Vector2(last.Y - next.Y, next.X - last.X).Normalized() * rim;
            UiVertex a = At(last, color), b = At(next, color), outerA = At(last + outwards, color & 0xFFFFFF),
                outerB = At(next + outwards, color & 0xFFFFFF);
            triangles.AddTriangle(middle, a, b);
            triangles.AddTriangle(a, outerA, outerB);
            triangles.AddTriangle(outerB, b, a);
            last = next;
        }

        Vector2 Corner(int i)
        {
            (float x, float y) = MathF.SinCos(StartAngle * Maths.DegreesToRadians + MathF.Tau * i / Values.Count);
            return area.Center + new Vector2(x, y) * (Math.Clamp(Values[i], 0, 1) / 2) * area.Size;
        }

        UiVertex At(Vector2 place, uint bytes) => new(place, (place - area.Position) / Vector2.Max(area.Size, Vector2.One), bytes);
    }
}
