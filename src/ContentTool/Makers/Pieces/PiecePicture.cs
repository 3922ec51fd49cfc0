namespace Vandrix.ContentTool;

/// <summary>Paints a piece for the catalogue: seen from its front and above, as large as it fits, with a line of ink around it.</summary>
internal static class PiecePicture
{
    public const int Size = 192;
    private const float Yaw = 32, Pitch = 28, Line = 2.2f;
    private static readonly float[] s_single = [0], s_wall = [-0.5f, 0.5f];
    private static readonly Vector3 s_unowned = new(1, 0.95f, 0.81f);

    /// <summary>The ends of a row and a start for three show enough.</summary>
    private static readonly string[] s_hidden =
        ["_Center", "_Right", "_one_connect", "_two_connect", "_L_connect", "_T_connect", "_X_connect", StartShapes.ForFive];

    public static MadeFile Of(string path, Piece piece)
    {
        using SKBitmap picture = Paint(piece);
        return MadeFile.Png(path, picture);
    }

    public static SKBitmap Paint(Piece piece)
    {
        var all = new Model();
        foreach ((string name, _, Model model) in piece.Parts)
        {
            if (s_hidden.Contains(name)) continue;
            Model owned = model.Dyed(static paint => new Paint(paint.On(s_unowned)));
            // Two cells of a wall show how it goes on.
            foreach (float cell in piece.Kind == Piece.Wall ? s_wall : s_single)
                all.Add(owned,
                    Matrix4x4.CreateTranslation(0, 0, cell) * Matrix4x4.CreateRotationY(piece.Kind == Piece.Wall ? MathF.PI / 2 : 0));
        }
        foreach (Arena.Mover mover in piece.Movers)
        {
            Matrix4x4 own = Matrix4x4.CreateScale(mover.Size) * Matrix4x4.CreateRotationY(mover.Yaw * Degree);
            all.Add(mover.Model, own * Matrix4x4.CreateTranslation(mover.Place));
        }
        Matrix4x4 turn = Matrix4x4.CreateRotationY(Yaw * Degree), tilt = Matrix4x4.CreateRotationX(Pitch * Degree);
        Vector3[] points = [.. all.Vertices.Select(vertex => Vector3.Transform(vertex.Position, turn * tilt))];
        Vector3 low = points.Aggregate(Vector3.Min), high = points.Aggregate(Vector3.Max);
        float metres = MathF.Max(high.X - low.X, high.Y - low.Y) * 1.18f;
        var middle = Vector3.Transform((low + high) / 2, Matrix4x4.Transpose(tilt));
        using SKBitmap? pattern = GroundPictures.Paint(piece.Picture);
        using SKBitmap seen = pattern is null
            ? Toon.Scenery(all, Yaw, Pitch, Size, Size, metres, middle)
            : Toon.Scenery(Patterned(all), pattern, Yaw, Pitch, Size, metres, middle);
        return Inked(seen);
    }

    /// <summary>Faces that bear the pattern become those that the painter looks up in a picture.</summary>
    private static Model Patterned(Model model)
    {
        int[] corners = [.. model.Triangles];
        bool[] isPlain = [.. model.Vertices.Select(static vertex => vertex.Uv.X > 0)];
        model.Triangles.Clear();
        for (int i = 0; i < corners.Length; i += 3)
            (isPlain[corners[i]] ? model.Triangles : model.FaceTriangles).AddRange(corners[i..(i + 3)]);
        return Surface.Masonry.Mapped(model);
    }

    private static SKBitmap Inked(SKBitmap seen)
    {
        var picture = new SKBitmap(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        using var ink = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(new SKColor(92, 62, 78), SKBlendMode.SrcIn) };
        canvas.Clear(SKColors.Transparent);
        // Pieces are told in the game's directions, which are the painter's in a mirror.
        canvas.Scale(-1, 1, Size / 2f, 0);
        for (int i = 0; i < 12; i++)
        {
            (float y, float x) = MathF.SinCos(i * MathF.Tau / 12);
            canvas.DrawBitmap(seen, x * Line, y * Line, new SKSamplingOptions(SKFilterMode.Linear), ink);
        }
        canvas.DrawBitmap(seen, 0, 0, SKSamplingOptions.Default);
        return picture;
    }
}
