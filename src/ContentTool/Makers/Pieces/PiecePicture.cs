namespace Vandrix.ContentTool;

/// <summary>Paints a piece for the catalogue: seen from its front and above, and as large as it fits.</summary>
internal static class PiecePicture
{
    private const int Size = 192;
    private const float Yaw = 32, Pitch = 28;

    public static MadeFile Of(string path, Piece piece)
    {
        var all = new Model();
        string[] shown = piece.Kind == Piece.Wall ? ["_no_connect"] : [.. piece.Parts.Select(static part => part.Name).Except([StartShapes.ForFive, "_Center", "_Right"])];
        foreach ((string name, _, Model model) in piece.Parts)
            if (shown.Contains(name)) all.Add(model);
        Matrix4x4 turn = Matrix4x4.CreateRotationY(Yaw * Degree), tilt = Matrix4x4.CreateRotationX(Pitch * Degree);
        Vector3[] points = [.. all.Vertices.Select(vertex => Vector3.Transform(vertex.Position, turn * tilt))];
        Vector3 low = points.Aggregate(Vector3.Min), high = points.Aggregate(Vector3.Max);
        float metres = MathF.Max(high.X - low.X, high.Y - low.Y) * 1.12f;
        var middle = Vector3.Transform((low + high) / 2, Matrix4x4.Transpose(tilt));
        using SKBitmap seen = Toon.Scenery(all, Yaw, Pitch, Size, Size, metres, middle);
        // Pieces are told in the game's directions, which are the painter's in a mirror.
        using var picture = new SKBitmap(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(-1, 1, Size / 2f, 0);
        canvas.DrawBitmap(seen, 0, 0, SKSamplingOptions.Default);
        return MadeFile.Png(path, picture);
    }
}
