namespace Vandrix;

/// <summary>A shade over everything outside the circle that fits its rectangle, with a soft edge.</summary>
public sealed class Spotlight : Graphic
{
    private const int Sides = 40;

    /// <summary>In units of the canvas: the soft edge, and a distance beyond every window's corner.</summary>
    private const float Edge = 40, Far = 12000;

    protected override void BuildMesh(List<UiVertex> triangles)
    {
        float radius = RectTransform.Rect.Width / 2;
        AddRing(triangles, radius, radius + Edge, Color with { A = 0 });
        AddRing(triangles, radius + Edge, Far, Color);
    }

    private void AddRing(List<UiVertex> triangles, float inner, float outer, Color innerColor)
    {
        for (int side = 0; side < Sides; side++)
        {
            UiVertex a = At(side, inner, innerColor), b = At(side, outer, Color);
            UiVertex c = At(side + 1, outer, Color), d = At(side + 1, inner, innerColor);
            triangles.AddRange(a, b, c, a, c, d);
        }
    }

    private UiVertex At(int side, float radius, Color color)
    {
        (float sin, float cos) = MathF.SinCos(side * MathF.Tau / Sides);
        return new UiVertex(RectTransform.Rect.Center + new Vector2(cos, sin) * radius, new Vector2(0.5f), color.ToBytes());
    }
}
