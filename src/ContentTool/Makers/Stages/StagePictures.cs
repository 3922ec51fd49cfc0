using static Vandrix.ContentTool.Shapes;

namespace Vandrix.ContentTool;

/// <summary>Paints the pictures of a stage that menus and the battle's displays show.</summary>
internal static class StagePictures
{
    /// <summary>How many metres the minimap shows to each side of the middle.</summary>
    public static float ReachOf(Arena arena) =>
        MathF.Ceiling(arena.Solids.Ways.SelectMany(static way => way).Max(static p => MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Z))) + 3);

    /// <summary>Where one can walk, the higher the lighter, and what stands in the way. X goes to the right and z up.</summary>
    public static MadeFile Minimap(string path, Arena arena)
    {
        const int Size = 512;
        using var picture = new SKBitmap(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        float scale = Size / 2f / ReachOf(arena);
        canvas.Translate(Size / 2f, Size / 2f);
        canvas.Scale(scale, -scale);
        (SKPath Path, float Height)[] ways = [.. arena.Solids.Ways.Select(static way =>
            (Poly(0, [.. way.Select(static p => (p.X, p.Z))]), way.Average(static p => p.Y))).OrderBy(static way => way.Item2)];
        foreach ((SKPath way, _) in ways) canvas.DrawPath(way, Line(Tokens.SeaNight, 2));
        foreach (IGrouping<float, SKPath> level in ways.GroupBy(static way => MathF.Round(way.Height, 1), static way => way.Path))
        {
            foreach (SKPath way in level) canvas.DrawPath(way, Line(Tokens.BoardDeep, 0.8f));
            foreach (SKPath way in level) canvas.DrawPath(way,
                Fill(Tokens.Mix(Tokens.BoardEdge, Tokens.Board, Smooth(ways[0].Height, ways[^1].Height + 0.01f, level.Key))));
        }
        foreach (Solids.Box box in arena.Solids.Boxes.Where(box => ways.Any(way => way.Path.Contains(box.Center.X, box.Center.Z))))
        {
            canvas.Save();
            canvas.Translate(box.Center.X, box.Center.Z);
            canvas.RotateDegrees(-box.Yaw);
            if (box.IsRound) canvas.DrawCircle(0, 0, box.Size.X / 2, Fill(Tokens.BoardDeep));
            else canvas.DrawRect(-box.Size.X / 2, -box.Size.Z / 2, box.Size.X, box.Size.Z, Fill(Tokens.BoardDeep));
            canvas.Restore();
        }
        return MadeFile.Png(path, picture);
    }

    /// <summary>The whole stage from the side and above, in its mist.</summary>
    public static MadeFile Banner(string path, Arena arena)
    {
        const int Width = 960, Height = 360;
        var all = new Model();
        foreach (((Surface surface, _, _), Model piece) in arena.Pieces)
            if (surface != Surface.Clouds
                && (surface != Surface.Far || piece.Vertices.All(v => v.Position.Length() < ReachOf(arena) * 1.4f)))
                Add(piece, default, Vector3.One);
        foreach (Land land in arena.Lands) Add(land.Model, land.Place, Paint.Parse(land.Tint).Rgb);
        float reach = ReachOf(arena);
        using SKBitmap seen = Toon.Scenery(all, -68, 24, Width, Height, reach * 0.86f, new Vector3(0, 0.5f, 0));
        using var picture = new SKBitmap(Width, Height);
        using var canvas = new SKCanvas(picture);
        using var sky = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new(0, Height),
            [new SKColor(150, 205, 222), new SKColor(252, 226, 196)], SKShaderTileMode.Clamp)
        };
        canvas.DrawPaint(sky);
        // Stages are told in the game's directions, which are the painter's in a mirror.
        canvas.Scale(-1, 1, Width / 2f, 0);
        canvas.DrawBitmap(seen, 0, 0, SKSamplingOptions.Default);
        return MadeFile.Jpeg(path, picture);

        void Add(Model model, Vector3 place, Vector3 team)
        {
            int first = all.Vertices.Count;
            all.Vertices.AddRange(model.Vertices.Select(v =>
                v with { Position = v.Position + place, Paint = new Paint(v.Paint.On(team)) }));
            all.Triangles.AddRange(model.Triangles.Select(corner => first + corner));
        }
    }
}
