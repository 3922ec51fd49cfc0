using static System.FormattableString;

namespace Vandrix.ContentTool;

/// <summary>Draws all expressions of a face into one sheet, in the order and cells that the game's face controller expects.</summary>
public static partial class FaceSheet
{
    /// <param name="Open">1 open, 0 closed, below 0 closed in a smile</param>
    /// <param name="Brow">raised above the eye; Frown: inner ends down, in degrees</param>
    /// <param name="Squint">how far the lower lid rises</param>
    private readonly record struct Mood(string Name, float Open, float Brow, float Frown, string Mouth, float Squint = 0, float Pupil = 1);

    private static readonly Mood[] s_moods =
    [
        new("calm", 1, 0, 0, "soft"), new("half", 0.45f, 0, 0, "soft"), new("blink", 0, -1, 0, "soft"),
        new("battle", 0.88f, -2.6f, 14, "firm"),
        new("glad", -1, 2, -6, "smile"), new("laugh", -1, 3, -8, "laugh"), new("shout", 1.02f, -3, 20, "shout", 0, 0.86f),
        new("hurt", 0.35f, -1, -12, "teeth", 0.3f),
        new("pain", -2, -1, 16, "wail"), new("sad", 0.72f, 2, -18, "frown"), new("wonder", 1.12f, 5, -6, "oh", 0, 0.78f),
        new("smirk", 0.72f, 0, 10, "smirk", 0.2f),
        new("out", -3, 3, -14, "wave"), new("a", 1, 0, 0, "ah"), new("i", 1, 0, 0, "ee"), new("u", 1, 0, 0, "uu"), new("e", 1, 0, 0, "eh"),
        new("o", 1, 0, 0, "oh"),
    ];

    public const int Columns = 4, Rows = 8, CellSize = 256, Width = Columns * CellSize, Height = Rows * CellSize;

    public static IEnumerable<string> Moods => s_moods.Select(mood => mood.Name);

    /// <summary>The face id of a mood, from 1; 0 when there is none.</summary>
    public static int Id(string mood) => Array.FindIndex(s_moods, m => m.Name == mood) + 1;

    /// <summary>Where the cell of a face id begins, as shares of the sheet.</summary>
    public static Vector2 Cell(int id) =>
        new((id - 1) / 16 * 0.5f + (id - 1) / 4 % 2 * 0.25f, (id - 1) % 4 * 0.125f + (id - 1) / 8 % 2 * 0.5f);

    /// <summary>From a point of the head (x to the left, height above the chin, in head heights) to the first cell.</summary>
    public static Vector2 Uv(float x, float height) => new((0.5f + x) / Columns, (1 - height) / Rows);

    public static SKBitmap Draw(FaceStyle style)
    {
        var sheet = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(style.Skin.ToSkia());
        for (int id = 1; id <= s_moods.Length; id++)
        {
            canvas.Save();
            Vector2 at = Cell(id);
            canvas.ClipRect(SKRect.Create(at.X * sheet.Width, at.Y * sheet.Height, CellSize, CellSize));
            canvas.Translate((at.X + 0.5f / Columns) * sheet.Width, (at.Y + 1f / Rows) * sheet.Height);
            canvas.Scale(CellSize / 100f, -CellSize / 100f);
            DrawFace(canvas, style, Tempered(s_moods[id - 1], style));
            canvas.Restore();
        }
        return sheet;
    }

    private static void DrawFace(SKCanvas canvas, FaceStyle style, Mood mood)
    {
        DrawSkinMarks(canvas, style);
        foreach (float side in (ReadOnlySpan<float>)[1, -1])
        {
            canvas.Save();
            canvas.Scale(side, 1);
            DrawBlush(canvas, style);
            canvas.Translate(style.Gap, style.Level);
            canvas.RotateDegrees(style.Slant);
            if (style.Has("buttons")) DrawButton(canvas, style, mood, side);
            else if (style.Has("beads") && mood.Open > 0) DrawBead(canvas, style, mood, side);
            else DrawEye(canvas, style, mood, side);
            DrawAroundEye(canvas, style, mood);
            DrawBrow(canvas, style, mood);
            canvas.Restore();
        }
        Paint ink = style.Skin.Tone(-0.35f).Mix(new(new(0.75f, 0.2f, 0.2f)), 0.35f);
        bool sewn = style.Has("stitches");
        if (!sewn) Stroke(canvas, "M -1.6 30.2 Q 0 29 1.8 30.4", ink, 1.1f);
        canvas.Save();
        canvas.Translate(0, 18.5f);
        canvas.Scale(style.Mouth, style.Mouth);
        DrawAroundMouth(canvas, style, mood.Mouth);
        DrawMouth(canvas, style, mood.Mouth);
        if (sewn) Stroke(canvas, "M -8.4 3.4 L -5.6 -0.4 M -8.6 0 L -5.4 3 M 8.4 3.4 L 5.6 -0.4 M 8.6 0 L 5.4 3", style.Ink, 1.2f);
        canvas.Restore();
        if (style.Has("patch")) DrawPatch(canvas, style);
        if (style.Has("freckles")) DrawFreckles(canvas, style);
    }

    private static void DrawBlush(SKCanvas canvas, FaceStyle style)
    {
        SKColor[] fading = [new SKColor(240, 96, 84, (byte)(200 * style.Blush)), new SKColor(240, 96, 84, 0)];
        using var blush = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new(0, 0), 1, fading, SKShaderTileMode.Clamp),
        };
        canvas.Save();
        canvas.Translate(style.Gap + 8.5f, style.Level - style.Height - 4.5f);
        canvas.Scale(8.5f, 5);
        canvas.DrawCircle(0, 0, 1, blush);
        canvas.Restore();
    }

    private static void DrawPatch(SKCanvas canvas, FaceStyle style)
    {
        Fill(canvas, SKPath.ParseSvgPathData("M 20 62 L 36 59 L 38 74 L 23 77 Z")!, style.Iris.Mix(style.Skin, 0.25f));
        Stroke(canvas, "M 21 66 L 18 66.6 M 21.6 71 L 18.8 71.6 M 26 78 L 25.6 74.6 M 31 77 L 30.6 73.6 "
            + "M 36 70 L 39.4 69.4 M 35.4 65 L 38.6 64.4 M 25 62.6 L 24.6 59.2 M 31 61.6 L 30.6 58.2", style.Ink, 1);
    }

    private static void DrawFreckles(SKCanvas canvas, FaceStyle style)
    {
        (float X, float Y)[] places = [(-24, 26), (-20, 28.5f), (-16.5f, 25.5f), (24, 26), (20, 28.5f), (16.5f, 25.5f)];
        foreach ((float x, float y) in places) Fill(canvas, Circle(x, y, 0.95f), style.Skin.Tone(-0.32f));
    }

    private static void DrawEye(SKCanvas canvas, FaceStyle style, Mood mood, float side)
    {
        if (mood.Open <= 0)
        {
            DrawClosedEye(canvas, style, mood);
            return;
        }
        // The frown lowers the inner half of the upper lid, a cut lid flattens it.
        float a = style.Width, full = style.Height, b = full * mood.Open;
        float inner = b * (1.28f - style.Lid * 0.62f) - mood.Frown * 0.16f;
        float outer = b * (1.38f - style.Lid * 0.44f) + mood.Frown * 0.05f;
        float low = full * (1.22f - mood.Squint * 1.4f) * MathF.Min(1, mood.Open + 0.25f);
        string upper = Invariant($"M {-a} {-b * 0.06f} C {-a * 0.92f} {inner} {a * 0.62f} {outer} {a} {b * 0.16f}");
        string lower = Invariant($" C {a * 0.92f} {-low} {-a * 0.72f} {-low * 1.06f} {-a} {-b * 0.06f} Z");

        canvas.Save();
        canvas.ClipPath(SKPath.ParseSvgPathData(upper + lower)!, antialias: true);
        Fill(canvas, Circle(0, 0, 40), new(new(0.99f, 0.98f, 0.97f)));
        DrawIris(canvas, style, mood, upper, side);
        canvas.Restore();

        // Upper lid: a stroke that grows toward the outer corner and ends in a lash.
        float t = style.Lash;
        string start = Invariant($"{-a - t * 0.2f} {-b * 0.06f - t * 0.4f}"),
            over = Invariant($"C {-a * 0.98f} {inner + t * 0.8f} {a * 0.62f} {outer + t * 1.9f} {a + t * 1.5f} {b * 0.30f + t * 0.5f}"),
            back = Invariant($"L {a + t * 0.3f} {b * 0.02f - t * 0.6f} C {a * 0.66f} {outer - t * 0.4f} {-a * 0.86f} {inner - t * 0.6f}");
        Fill(canvas, SKPath.ParseSvgPathData($"M {start} {over} {back} {start} Z")!, style.Ink);
        string fold = Invariant($"M {a * 0.80f} {-low * 0.52f} Q {a * 0.40f} {-low * 0.84f} {-a * 0.1f} {-low * 0.86f}");
        Stroke(canvas, fold, style.Skin.Tone(-0.5f), 1);
    }

    private static void DrawClosedEye(SKCanvas canvas, FaceStyle style, Mood mood)
    {
        float a = style.Width, full = style.Height;
        string line = mood.Open switch
        {
            0 => Invariant($"M {-a} {-full * 0.15f} Q 0 {-full * 0.62f} {a * 1.05f} {-full * 0.1f}"),
            -1 => Invariant($"M {-a} {-full * 0.3f} Q {-a * 0.1f} {full * 0.72f} {a * 1.05f} {-full * 0.3f}"),
            -2 => Invariant($"M {a * 0.9f} {full * 0.5f} L {-a * 0.6f} 0 L {a * 0.9f} {-full * 0.5f}"),
            _ => Invariant($"M {-a * 0.7f} {full * 0.5f} L {a * 0.7f} {-full * 0.5f} ")
                + Invariant($"M {a * 0.7f} {full * 0.5f} L {-a * 0.7f} {-full * 0.5f}"),
        };
        Stroke(canvas, line, style.Ink, style.Lash * 1.15f);
    }

    /// <summary>The iris is a lamp: dark above, glowing at its lower rim, and in the shade of the lid.</summary>
    private static void DrawIris(SKCanvas canvas, FaceStyle style, Mood mood, string lid, float side)
    {
        float a = style.Width, full = style.Height;
        float rx = a * 0.82f * mood.Pupil * style.Pupil, ry = full * 1.04f * mood.Pupil * float.Lerp(1, style.Pupil, 0.5f);
        float cy = -full * 0.04f, shift = -a * 0.05f;
        SKColor[] tones = [.. new[] { -0.78f, -0.30f, 0, 0.50f }.Select(tone => (tone == 0 ? style.Iris : style.Iris.Tone(tone)).ToSkia())];
        var glow = SKShader.CreateLinearGradient(new(0, cy + ry), new(0, cy - ry), tones, [0.08f, 0.46f, 0.70f, 0.98f],
            SKShaderTileMode.Clamp);
        using (var iris = new SKPaint { IsAntialias = true, Shader = glow }) canvas.DrawOval(shift, cy, rx, ry, iris);
        using (var edge = Line(style.Iris.Tone(-0.72f).ToSkia(), 1.3f)) canvas.DrawOval(shift, cy, rx, ry, edge);
        using (var pupil = new SKPaint { IsAntialias = true, Color = style.Iris.Tone(-0.85f).ToSkia() })
            canvas.DrawOval(shift, cy + ry * 0.06f, rx * 0.50f, ry * 0.50f, pupil);
        using (var shade = Line(style.Iris.Tone(-0.8f).ToSkia().WithAlpha(90), full * 0.42f))
            canvas.DrawPath(SKPath.ParseSvgPathData(lid)!, shade);

        // Lights stay on the same side of both eyes.
        Fill(canvas, Circle(shift - side * rx * 0.34f, cy + ry * 0.46f, a * 0.27f), new(Vector3.One));
        Fill(canvas, Circle(shift + side * rx * 0.38f, cy - ry * 0.46f, a * 0.13f), new(Vector3.One));

        static SKPaint Line(SKColor colour, float width) =>
            new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = colour };
    }

    /// <summary>An eye that is a sewn-on button; the cloth above it folds down as a lid.</summary>
    private static void DrawButton(SKCanvas canvas, FaceStyle style, Mood mood, float side)
    {
        float r = style.Width;
        if (mood.Open <= 0) { DrawEye(canvas, style, mood, side); return; }
        Paint dark = style.Ink.Tone(-0.1f);
        Fill(canvas, Circle(0, -0.8f, r * 1.06f), style.Skin.Tone(-0.28f));
        Fill(canvas, Circle(0, 0, r), dark);
        using (var rim = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = r * 0.13f,
            Color = style.Ink.Tone(0.22f).ToSkia()
        }) canvas.DrawCircle(0, 0, r * 0.78f, rim);
        foreach ((float x, float y) in new[] { (-0.24f, 0.24f), (0.24f, 0.24f), (-0.24f, -0.24f), (0.24f, -0.24f) })
            Fill(canvas, Circle(x * r, y * r, r * 0.12f), style.Skin.Tone(-0.15f));
        Stroke(canvas, Invariant($"M {-0.24f * r} {0.24f * r} L {0.24f * r} {-0.24f * r} M {0.24f * r} {0.24f * r} L {-0.24f * r} {-0.24f * r}"),
            style.Skin.Tone(-0.05f), r * 0.12f);
        Fill(canvas, Circle(-side * r * 0.42f, r * 0.50f, r * 0.20f), new(Vector3.One));
        float lid = r * (1.25f - 2.1f * (1 - MathF.Min(1, mood.Open)));
        if (mood.Open >= 1 && mood.Frown <= 0) return;
        canvas.Save();
        canvas.RotateDegrees(mood.Frown);
        Fill(canvas, SKPath.ParseSvgPathData(Invariant($"M {-r * 1.4f} {lid * 0.62f} Q 0 {lid * 0.72f} {r * 1.4f} {lid * 0.62f} L {r * 1.4f} {r * 1.7f} L {-r * 1.4f} {r * 1.7f} Z"))!, style.Skin);
        Stroke(canvas, Invariant($"M {-r * 1.15f} {lid * 0.62f} Q 0 {lid * 0.72f} {r * 1.15f} {lid * 0.62f}"), style.Ink, 1.5f);
        canvas.Restore();
    }

    private static void DrawBrow(SKCanvas canvas, FaceStyle style, Mood mood)
    {
        float a = style.Width, w = style.BrowWeight;
        canvas.Save();
        canvas.Translate(0, style.Height + 5.5f + mood.Brow);
        canvas.RotateDegrees(mood.Frown);
        string upper = Invariant($"M {-a * 0.95f} {-w * 0.7f} Q {-a * 0.99f} {w * 0.75f} {-a * 0.7f} {w * 0.8f} Q {a * 0.3f} {w * 1.9f} {a * 1.15f} {-w * 0.6f}"),
            lower = Invariant($"Q {a * 0.2f} {w * 0.1f} {-a * 0.95f} {-w * 0.7f} Z");
        Fill(canvas, SKPath.ParseSvgPathData($"{upper} {lower}")!, style.Brow);
        canvas.Restore();
    }

    private static void DrawMouth(SKCanvas canvas, FaceStyle style, string kind)
    {
        Paint line = style.Skin.Tone(-0.62f).Mix(new(new(0.55f, 0.10f, 0.12f)), 0.4f), inside = new(new(0.50f, 0.13f, 0.18f)),
            tongue = new(new(0.93f, 0.46f, 0.44f)),
            white = new(Vector3.One);
        void Open(string outline, bool teeth)
        {
            SKPath path = SKPath.ParseSvgPathData(outline)!;
            canvas.Save();
            canvas.ClipPath(path, antialias: true);
            Fill(canvas, Circle(0, 0, 30), inside);
            SKRect box = path.Bounds;
            using (var oval = new SKPaint { IsAntialias = true, Color = tongue.ToSkia() })
                canvas.DrawOval(0, box.Top, box.Width * 0.36f, box.Height * 0.42f, oval);
            if (teeth)
                Fill(canvas, Path(Invariant($"M {box.Left} {box.Bottom} H {box.Right} V {box.Bottom - 1.9f} H {box.Left} Z")), white);
            canvas.Restore();
            Stroke(canvas, outline, line, 1.1f);
        }
        switch (kind)
        {
            case "soft": Stroke(canvas, "M -3.4 0.6 Q 0 -1.3 3.6 0.9", line, 1.5f); break;
            case "firm": Stroke(canvas, "M -3.8 -0.4 Q 0 1.0 3.8 -0.5", line, 1.7f); break;
            case "smile": Stroke(canvas, "M -6 1.6 Q 0 -4.4 6 1.8", line, 1.7f); break;
            case "smirk": Stroke(canvas, "M -4 -0.6 Q 1.5 -2.2 6.2 2.4", line, 1.7f); break;
            case "frown": Stroke(canvas, "M -4 -1.8 Q 0 1.8 4 -1.8", line, 1.6f); break;
            case "wave": Stroke(canvas, "M -6 0 Q -4 2.6 -2 0 Q 0 -2.6 2 0 Q 4 2.6 6 0", line, 1.6f); break;
            case "laugh": Open("M -7.5 3 Q 0 4.6 7.5 3 Q 6.5 -7 0 -7 Q -6.5 -7 -7.5 3 Z", true); break;
            case "shout": Open("M -6.5 2.4 Q 0 6 6.5 2.4 Q 7.5 -7.5 0 -7.5 Q -7.5 -7.5 -6.5 2.4 Z", true); break;
            case "wail": Open("M -5.5 -4 Q -6 4 0 4 Q 6 4 5.5 -4 Q 0 -6 -5.5 -4 Z", false); break;
            case "teeth":
                Fill(canvas, SKPath.ParseSvgPathData("M -5.5 2 Q 0 0.8 5.5 2 Q 6 -2.6 5 -3 Q 0 -3.8 -5 -3 Q -6 -2.6 -5.5 2 Z")!, white);
                Stroke(canvas, "M -5.5 2 Q 0 0.8 5.5 2 Q 6 -2.6 5 -3 Q 0 -3.8 -5 -3 Q -6 -2.6 -5.5 2 Z M -5.6 -0.7 Q 0 -1.6 5.6 -0.7",
                    line, 1.1f);
                break;
            case "ah": Open("M -4.5 1.8 Q 0 3 4.5 1.8 Q 4.6 -5.2 0 -5.2 Q -4.6 -5.2 -4.5 1.8 Z", true); break;
            case "ee": Open("M -5.4 1.6 Q 0 2 5.4 1.6 Q 4.4 -2.6 0 -2.6 Q -4.4 -2.6 -5.4 1.6 Z", true); break;
            case "eh": Open("M -4.8 1.6 Q 0 2.6 4.8 1.6 Q 4.4 -3.8 0 -3.8 Q -4.4 -3.8 -4.8 1.6 Z", true); break;
            case "uu": Open("M -1.8 0 Q -1.8 1.8 0 1.8 Q 1.8 1.8 1.8 0 Q 1.8 -2 0 -2 Q -1.8 -2 -1.8 0 Z", false); break;
            case "oh": Open("M -3 -0.6 Q -3 3 0 3 Q 3 3 3 -0.6 Q 3 -4.2 0 -4.2 Q -3 -4.2 -3 -0.6 Z", false); break;
        }
    }

    private static SKPath Circle(float x, float y, float r)
    {
        using var path = new SKPathBuilder();
        path.AddCircle(x, y, r);
        return path.Detach();
    }

    private static void Fill(SKCanvas canvas, SKPath path, Paint paint)
    {
        using var brush = new SKPaint { IsAntialias = true, Color = paint.ToSkia() };
        canvas.DrawPath(path, brush);
    }

    private static void Stroke(SKCanvas canvas, string path, Paint paint, float width)
    {
        using var brush = new SKPaint
        {
            IsAntialias = true,
            Color = paint.ToSkia(),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round
        };
        canvas.DrawPath(SKPath.ParseSvgPathData(path)!, brush);
    }
}
