using static Vandrix.ContentTool.Shapes;
using static Vandrix.ContentTool.Tokens;

namespace Vandrix.ContentTool;

/// <summary>
/// A place of the stories, or the ground of a game, built of boards like the whole world. Places count from the upper left.
/// </summary>
internal sealed class GameScene : Workshop
{
    private readonly SKCanvas _canvas;
    private readonly Icons _icons;
    private readonly Func<RecipeLine, SKBitmap> _heroes;
    private readonly int _width, _height;

    private GameScene(SKCanvas canvas, Icons icons, Func<RecipeLine, SKBitmap> heroes, int width, int height) =>
        (_canvas, _icons, _heroes, _width, _height) = (canvas, icons, heroes, width, height);

    /// <param name="lines">the scene's own line, and its parts from the back to the front</param>
    /// <param name="heroes">draws the hero that a line names in its style</param>
    public static MadeFile Paint(RecipeLine[] lines, Icons icons, Func<RecipeLine, SKBitmap> heroes)
    {
        RecipeLine head = lines[0];
        (int width, int height) = ((int)head.Number("width", 640), (int)head.Number("height", 394));
        float scale = head.Number("scale", 1.5f);
        using var picture = new SKBitmap((int)(width * scale), (int)(height * scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        canvas.Scale(scale);
        var scene = new GameScene(canvas, icons, heroes, width, height);
        string path = head.Text("as", "MiniGame/LoveVandrix/" + head.Style);
        float rim = head.Number("rim", 0);
        head.CheckAllAsked();
        foreach (RecipeLine line in lines.Skip(1))
        {
            if (line.Part == "figure") scene.Figure(line);
            else if (line.Part == "bust") scene.Bust(line);
            else scene.Make(line);
        }
        if (rim > 0) CutOut(canvas, picture, rim * scale);
        return MadeFile.Png(path + ".png", picture);
    }

    /// <summary>Like a sticker: a white rim follows the outline, and an ink line the rim.</summary>
    private static void CutOut(SKCanvas canvas, SKBitmap picture, float rim)
    {
        using SKBitmap painted = picture.Copy();
        canvas.Clear();
        canvas.ResetMatrix();
        foreach ((float width, SKColor colour) in new[] { (rim * 1.45f, Ink), (rim, White) })
        {
            using SKImageFilter filter = SKImageFilter.CreateDilate((int)width, (int)width);
            using SKColorFilter tint = SKColorFilter.CreateBlendMode(colour, SKBlendMode.SrcIn);
            using var paint = new SKPaint { ImageFilter = filter, ColorFilter = tint };
            canvas.DrawBitmap(painted, 0, 0, SKSamplingOptions.Default, paint);
        }
        canvas.DrawBitmap(painted, 0, 0, SKSamplingOptions.Default);
    }

    private static SKColor Colour(RecipeLine line, string name, string other) => SKColor.Parse(line.Text(name, other));

    /// <summary>Bands of colour round a light, the nearer the paler.</summary>
    private void Sky(RecipeLine line)
    {
        SKColor far = Colour(line, "far", "#7cc4d8"), near = Colour(line, "near", "#e9f5e4");
        float[] at = line.Numbers("at", _width * 0.7f, _height * 0.45f);
        _canvas.DrawPaint(Fill(far));
        int bands = (int)line.Number("bands", 6);
        for (int i = 1; i <= bands; i++)
            _canvas.DrawPath(Coast(at[0], at[1], _width * 0.78f * (1 - (i - 1f) / bands), 3 + i, 0.05f),
                Fill(Mix(far, near, (float)i / bands)));
        if (line.Number("light", 0) is > 0 and var radius)
            _canvas.DrawCircle(at[0], at[1], radius, Fill(Colour(line, "colour", "#fffbe8")));
    }

    private void Cloud(RecipeLine line)
    {
        float[] at = line.Numbers("at", 100, 80);
        float size = line.Number("size", 40);
        SKPath shape = Build(b =>
        {
            b.AddCircle(at[0] - size, at[1], size * 0.55f, SKPathDirection.Clockwise);
            b.AddCircle(at[0] - size * 0.2f, at[1] - size * 0.35f, size * 0.75f, SKPathDirection.Clockwise);
            b.AddCircle(at[0] + size * 0.75f, at[1] - size * 0.05f, size * 0.6f, SKPathDirection.Clockwise);
            var foot = new SKRect(at[0] - size * 1.5f, at[1], at[0] + size * 1.35f, at[1] + size * 0.55f);
            b.AddRoundRect(foot, size * 0.27f, size * 0.27f, SKPathDirection.Clockwise);
        });
        SKColor colour = Colour(line, "colour", "#ffffff");
        Cut(_canvas, shape, colour, Mix(colour, Tokens.Sea, 0.3f), line.Number("depth", 5));
    }

    private void Stars(RecipeLine line)
    {
        var random = new Random((int)line.Number("seed", 1));
        SKColor colour = Colour(line, "colour", "#fff3c9");
        for (int i = (int)line.Number("count", 30); i > 0; i--)
        {
            float x = random.NextSingle() * _width, y = random.NextSingle() * _height * line.Number("down", 0.55f);
            float r = 0.8f + random.NextSingle() * 1.8f;
            _canvas.DrawPath(Poly(0.3f, (x, y - r * 2), (x + r, y), (x, y + r * 2), (x - r, y)), Fill(colour));
        }
    }

    /// <summary>Water up to a line, with broken rings on it.</summary>
    private void Sea(RecipeLine line)
    {
        float top = line.Number("top", 240);
        SKColor colour = Colour(line, "colour", "#3fa3a6");
        _canvas.DrawRect(0, top, _width, _height - top, Fill(colour));
        _canvas.DrawRect(0, top, _width, 3, Fill(Light(colour, 0.55f)));
        var random = new Random((int)line.Number("seed", 1));
        for (int row = 0; row < 9; row++)
        {
            float y = top + 12 + row * row * 2.2f + row * 6;
            for (float x = random.NextSingle() * 90 - 40; x < _width; x += 60 + random.NextSingle() * 130)
                _canvas.DrawPath(Round(x, y, 16 + row * 6 + random.NextSingle() * 14, 2 + row * 0.35f, 2), Fill(Light(colour, 0.22f)));
        }
    }

    /// <summary>A ridge across the whole picture: a lit face, and layers of boards below its edge.</summary>
    private void Land(RecipeLine line)
    {
        (float top, float rough) = (line.Number("top", 260), line.Number("rough", 18));
        (SKColor face, SKColor edge) = (Colour(line, "colour", "#8cba4e"), Colour(line, "edge", "#d9b678"));
        float from = line.Number("from", -20), to = line.Number("to", _width + 20);
        var random = new Random((int)line.Number("seed", 1));
        (float a, float b, float c) = (random.NextSingle() * 6, random.NextSingle() * 6, random.NextSingle() * 6);
        SKPath ridge = Build(path =>
        {
            path.MoveTo(from, _height + 40);
            for (float x = from; x <= to; x += 4)
            {
                float shore = MathF.Min(1, MathF.Min(x - from, to - x) / 46 + 0.02f);
                float wave = MathF.Sin(x / 97 + a) + 0.6f * MathF.Sin(x / 41 + b) + 0.25f * MathF.Sin(x / 17 + c);
                path.LineTo(x, top + wave * rough / 2 + (1 - MathF.Sqrt(MathF.Max(0, shore))) * line.Number("drop", 60));
            }
            path.LineTo(to, _height + 40);
            path.Close();
        });
        float step = line.Number("step", 9);
        SKColor low = Dark(edge, 0.12f);
        (float Down, SKColor Colour)[] layers =
            [(0, Light(face, 0.45f)), (3, face), (3 + step, edge), (3 + step * 2, low), (3 + step * 3, Mix(low, face, 0.5f))];
        foreach ((float down, SKColor colour) in layers)
        {
            _canvas.Save();
            _canvas.Translate(0, down);
            _canvas.DrawPath(ridge, Fill(colour));
            _canvas.Restore();
        }
    }

    /// <summary>An island seen from above, as on a map.</summary>
    private void Isle(RecipeLine line)
    {
        float[] at = line.Numbers("at", 100, 100);
        float size = line.Number("size", 50);
        int seed = (int)line.Number("seed", 1);
        // A picture that is repeated shows what leaves it on one side on the other.
        foreach (float shift in (ReadOnlySpan<float>)[-_height, 0, _height])
        {
            float y = at[1] + shift;
            _canvas.DrawPath(Coast(at[0], y, size * 1.34f, seed, 0.13f), Fill(Alpha(White, 0.22f)));
            _canvas.DrawPath(Coast(at[0], y, size * 1.16f, seed, 0.13f), Fill(Tokens.Board));
            _canvas.DrawPath(Coast(at[0], y, size, seed, 0.13f), Fill(new SKColor(0x63, 0xa6, 0x4e)));
            _canvas.DrawPath(Coast(at[0], y, size * 0.62f, seed + 1, 0.13f), Fill(new SKColor(0x8f, 0xc1, 0x74)));
            if (line.Text("flag", "") is { Length: > 0 } flag)
                _icons.Sign(_canvas, "flag-pennant", at[0], y - size * 0.2f, size * 0.9f, SKColor.Parse(flag), 2.4f);
        }
    }

    private void Paint(RecipeLine line) => _canvas.DrawPaint(Fill(Colour(line, "colour", "#5aabad")));

    /// <summary>Rings of a current, for a picture that is repeated.</summary>
    private void Rings(RecipeLine line)
    {
        float[] at = line.Numbers("at", 100, 100);
        foreach (float shift in (ReadOnlySpan<float>)[-_height, 0, _height])
            for (int i = 1; i <= 3; i++)
                Shapes.Dashes(_canvas, Coast(at[0], at[1] + shift, line.Number("size", 40) * i / 2, 4, 0.1f), Alpha(White, 0.24f), 3, 18,
                    12);
    }

    /// <summary>An icon with an ink line and a colour. "turn" is in degrees.</summary>
    private void Sign(RecipeLine line)
    {
        float[] at = line.Numbers("at", 100, 100);
        string icon = line.Text("icon", "flag-pennant");
        float size = line.Number("size", 60);
        if (!_icons.Names.Contains(icon))
        {
            line.Mistake($"no icon \"{icon}\"{NearestName.Hint(icon, _icons.Names)}");
            return;
        }
        _canvas.Save();
        _canvas.Translate(at[0], at[1]);
        _canvas.RotateDegrees(line.Number("turn", 0));
        _icons.Sign(_canvas, icon, 0, 0, size, Colour(line, "colour", "#ffc53f"), line.Number("ink", size * 0.035f));
        _canvas.Restore();
    }

    /// <summary>"figure an00 clip=run at=90,120 size=200": a hero, round whose middle the picture stands.</summary>
    private void Figure(RecipeLine line)
    {
        float[] at = line.Numbers("at", 100, 100);
        using SKBitmap hero = _heroes(line);
        line.CheckAllAsked();
        _canvas.DrawBitmap(hero, at[0] - hero.Width / 2f, at[1] - hero.Height / 2f, SKSamplingOptions.Default);
    }

    /// <summary>"bust an00 at=128,150 size=90": a hero's head and shoulders, which rise out of a disc.</summary>
    private void Bust(RecipeLine line)
    {
        float[] at = line.Numbers("at", 100, 100);
        (float radius, float down) = (line.Number("disc", 90), line.Number("down", 0));
        SKPath disc = Circle(at[0], at[1], radius);
        _canvas.DrawPath(disc, Fill(Colour(line, "colour", "#8fd0c9")));
        using SKBitmap hero = _heroes(line);
        line.CheckAllAsked();
        using SKPath above = Round(0, 0, _width, at[1], 0);
        _canvas.Save();
        _canvas.ClipPath(disc.Op(above, SKPathOp.Union), SKClipOperation.Intersect, true);
        _canvas.DrawBitmap(hero, at[0] - hero.Width / 2f, at[1] + radius + down - hero.Height, SKSamplingOptions.Default);
        _canvas.Restore();
    }

    /// <summary>A box of boards, such as a wall, a table or a quay.</summary>
    private void Board(RecipeLine line)
    {
        float[] at = line.Numbers("at", 0, 0), size = line.Numbers("size", 100, 100);
        SKColor face = Colour(line, "colour", "#f6e9cb"), edge = Colour(line, "edge", "#b98f55");
        Cut(_canvas, Round(at[0], at[1], size[0], size[1], line.Number("round", 6)), face, edge, line.Number("depth", 8),
            line.Number("ink", 0));
    }

    private void Disc(RecipeLine line)
    {
        float[] at = line.Numbers("at", 0, 0);
        float size = line.Number("size", 20);
        SKColor face = Colour(line, "colour", "#ffc53f");
        Cut(_canvas, Circle(at[0], at[1], size), face, Colour(line, "edge", "#d98b1b"), line.Number("depth", 4), line.Number("ink", 0));
    }

    /// <summary>A shape of straight sides: "points=x,y,x,y".</summary>
    private void Shape(RecipeLine line)
    {
        float[] all = line.List("points", 0);
        SKPath shape = Poly(line.Number("round", 3), [.. all.Chunk(2).Select(static p => (p[0], p[1]))]);
        Cut(_canvas, shape, Colour(line, "colour", "#f6e9cb"), Colour(line, "edge", "#b98f55"), line.Number("depth", 6),
            line.Number("ink", 0));
    }

    /// <summary>A broken ring.</summary>
    private void Dashes(RecipeLine line)
    {
        float[] at = line.Numbers("at", 0, 0);
        SKPath ring = Circle(at[0], at[1], line.Number("size", 40));
        Shapes.Dashes(_canvas, ring, Colour(line, "colour", "#ffffff"), line.Number("width", 6), line.Number("dash", 20),
            line.Number("gap", 12));
    }

    /// <summary>Pale light that falls off in steps.</summary>
    private void Glow(RecipeLine line)
    {
        float[] at = line.Numbers("at", 0, 0);
        float size = line.Number("size", 60);
        for (int i = 4; i >= 1; i--) _canvas.DrawCircle(at[0], at[1], size * i / 4, Fill(Alpha(Colour(line, "colour", "#ffe9a6"), 0.16f)));
    }
}
