namespace Engine.Ui;

/// <summary>Cuts a picture round. A frame over it hides the corners of the cut.</summary>
public sealed class RoundCut : MeshEffect
{
    private const int Corners = 40;

    public override void ModifyMesh(List<UiVertex> triangles)
    {
        if (triangles.Count < 6) return;
        // The first triangle of a quad goes from the lower left over the upper left to the upper right.
        (UiVertex low, UiVertex high) = (triangles[0], triangles[2]);
        triangles.Clear();
        for (int i = 0; i < Corners; i++)
            triangles.AddTriangle(At(low, high, Vector2.Zero), At(low, high, Rim(i)), At(low, high, Rim(i + 1)));
    }

    private static Vector2 Rim(int corner)
    {
        (float y, float x) = MathF.SinCos(corner * MathF.Tau / Corners);
        return new Vector2(x, y);
    }

    /// <param name="place">-1 to 1 on both axes</param>
    private static UiVertex At(UiVertex low, in UiVertex high, Vector2 place)
    {
        Vector2 part = (place + Vector2.One) / 2;
        low.Position += (high.Position - low.Position) * new Vector3(part, 0);
        low.Uv += (high.Uv - low.Uv) * part;
        return low;
    }
}
