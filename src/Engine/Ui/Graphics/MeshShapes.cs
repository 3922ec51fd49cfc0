namespace Engine.Ui;

/// <summary>The shapes that graphics are put together from.</summary>
public static partial class MeshShapes
{
    /// <param name="uv">the part of the picture, 0 to 1 from its lower left corner</param>
    public static void AddQuad(this List<UiVertex> triangles, Rect area, Rect uv, uint color, float page = 0)
    {
        var lowerLeft = new UiVertex(area.Position, uv.Position, color, page);
        var upperLeft = new UiVertex(new Vector2(area.X, area.MaxY), new Vector2(uv.X, uv.MaxY), color, page);
        var upperRight = new UiVertex(new Vector2(area.MaxX, area.MaxY), new Vector2(uv.MaxX, uv.MaxY), color, page);
        var lowerRight = new UiVertex(new Vector2(area.MaxX, area.Y), new Vector2(uv.MaxX, uv.Y), color, page);
        triangles.AddTriangle(lowerLeft, upperLeft, upperRight);
        triangles.AddTriangle(upperRight, lowerRight, lowerLeft);
    }

    public static void AddTriangle(this List<UiVertex> triangles, in UiVertex a, in UiVertex b, in UiVertex c)
    {
        triangles.Add(a);
        triangles.Add(b);
        triangles.Add(c);
    }
}
