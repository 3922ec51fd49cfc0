namespace Vandrix;

/// <summary>A circle of dashes along the edge of its rectangle. Unlike a picture it costs nothing for the room inside it.</summary>
public sealed class BrokenCircle : Graphic
{
    public int m_dashes = 44;
    public float m_width = 7;

    /// <summary>Of the way from one dash to the next.</summary>
    public float m_dashPart = 0.6f;

    protected override void BuildMesh(List<UiVertex> triangles)
    {
        base.BuildMesh(triangles);
        UiVertex plain = triangles[0];
        triangles.Clear();
        float outer = RectTransform.Rect.Width / 2, inner = outer - m_width;
        for (int i = 0; i < m_dashes; i++)
        {
            float end = i + m_dashPart;
            triangles.AddTriangle(At(i, inner), At(i, outer), At(end, outer));
            triangles.AddTriangle(At(i, inner), At(end, outer), At(end, inner));
        }

        UiVertex At(float dash, float radius)
        {
            (float x, float y) = MathF.SinCos(dash * MathF.Tau / m_dashes);
            return plain with { Position = new Vector3(RectTransform.Rect.Center + new Vector2(x, y) * radius, 0) };
        }
    }
}
