namespace Vandrix.ContentTool;

/// <summary>Paints a stage of pieces from the side and above.</summary>
internal static class LayoutPicture
{
    private const int Width = 900, Height = 360;
    private const float Yaw = -62, Pitch = 26;

    public static MadeFile Of(string path, Layout layout, PieceBook pieces)
    {
        var all = new Model();
        HashSet<GridPos> blocks = [.. layout.Items.Where(item => item.Row is { size_x: 1, height: 1, size_z: 1 }
            && pieces.Find(item.Row.template_name)?.Kind == Piece.Ground).Select(static item => item.Place)];
        foreach ((KyMasterDataStageMakerItemRecord row, GridPos place, int turn) in layout.Items)
        {
            if (pieces.Find(row.template_name) is not { } piece) continue;
            Matrix4x4 at = Matrix4x4.CreateTranslation(place.x, place.y, place.z);
            foreach ((string name, _, Model model) in piece.Parts)
            {
                if (piece.Kind == Piece.Ground)
                {
                    if (!blocks.Contains(place + BlockFaces.Toward(name))) all.Add(model, at);
                }
                else if (name is "" or "_two_connect" or "_Center" or StartShapes.ForFive)
                    all.Add(model, Matrix4x4.CreateTranslation(piece.Middle) * Matrix4x4.CreateRotationY(turn * 90 * Degree) * at);
            }
        }
        Vector3 low = all.Vertices.Aggregate(new Vector3(float.MaxValue), static (least, v) => Vector3.Min(least, v.Position));
        Vector3 high = all.Vertices.Aggregate(new Vector3(float.MinValue), static (most, v) => Vector3.Max(most, v.Position));
        float metres = MathF.Max((high.Z - low.Z) * 0.5f, (high.X - low.X) * 0.7f) + 4;
        using SKBitmap seen = Toon.Scenery(all, Yaw, Pitch, Width, Height, metres, new Vector3(0, low.Y, 0));
        using var picture = new SKBitmap(Width, Height);
        using var canvas = new SKCanvas(picture);
        using var sky = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(
                default, new(0, Height), [new SKColor(150, 205, 222), new SKColor(252, 226, 196)], SKShaderTileMode.Clamp),
        };
        canvas.DrawPaint(sky);
        // Pieces are told in the game's directions, which are the painter's in a mirror.
        canvas.Scale(-1, 1, Width / 2f, 0);
        canvas.DrawBitmap(seen, 0, 0, SKSamplingOptions.Default);
        return MadeFile.Jpeg(path, picture);
    }
}
