/*
 * Draws whole cards and single glyphs with Skia from the shapes in a CardBook. Draw works from
 * back to front: ground, shadow, glyphs, motes, grain. Card units run from -100 to 100 across the
 * width, and DrawGlyph maps a glyph's own units into them. Nothing depends on time or unseeded
 * chance, so the same card and book give the same picture. Names of glyphs, colours and attributes
 * are looked up without a check, so the book has to have refused unknown ones.
 */
using System.Globalization;

namespace Vandrix.ContentTool;

/// <summary>
/// Prints cards from glyphs. The ground tells the kind of skill by its movement, colour and small shapes tell the attribute.
/// </summary>
internal sealed class CardPainter(CardBook book)
{
    private const int Width = 768, Height = 1024, CutOutSize = 192;

    private static readonly Dictionary<string, Dictionary<string, Paint>> s_palettes = new()
    {
        ["fire"] = Palette("#ffdf9e", "#f4872f", "#b8431f", "#47201f"),
        ["water"] = Palette("#bdf1ec", "#34b4c8", "#17698c", "#15304a"),
        ["tree"] = Palette("#e6f1a4", "#8fba3c", "#477a30", "#25361d"),
    };

    /// <summary>
    /// Each palette has the same keys, so asking the one for fire is enough here and in IsColour.
    /// </summary>
    public static IEnumerable<string> Colours => s_palettes["fire"].Keys;

    /// <summary>"-line" behind a colour makes a thick stroke of it.</summary>
    public static bool IsColour(string name) =>
        s_palettes["fire"].ContainsKey(name.EndsWith("-line", StringComparison.Ordinal) ? name[..^5] : name);

    /// <summary>
    /// The first four colours differ by attribute, and "line" is the ink for outlines and shadow.
    /// The others are the same for each attribute.
    /// </summary>
    private static Dictionary<string, Paint> Palette(string light, string mid, string dark, string ink) => new()
    {
        ["light"] = Paint.Parse(light),
        ["mid"] = Paint.Parse(mid),
        ["dark"] = Paint.Parse(dark),
        ["line"] = Paint.Parse(ink),
        ["cream"] = Paint.Parse("#fff6e2"),
        ["metal"] = Paint.Parse("#d9b873"),
        ["wood"] = Paint.Parse("#a86f45"),
        ["straw"] = Paint.Parse("#e9c15f"),
    };

    /// <summary>The bare picture, without frame and words.</summary>
    public SKBitmap Draw(Card card)
    {
        var colours = s_palettes[card.Attribute];
        var picture = new SKBitmap(Width, Height);
        using var canvas = new SKCanvas(picture);
        // The origin lies a little above the middle. The scale is 3.84, so the card reaches from
        // about -128 at the top to 139 at the bottom, and the rectangles that fill it go beyond
        // that.
        canvas.Translate(Width / 2f, Height * 0.48f);
        canvas.Scale(Width / 200f);
        DrawGround(canvas, card.Kind, colours, card.Rarity);
        // All things of a card stand on one shadow, like cut paper on a page.
        using (var shadow = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateBlendMode(colours["line"].ToSkia().WithAlpha(110), SKBlendMode.SrcIn),
        })
        {
            // The layer is coloured as a whole when it is restored: SrcIn keeps only its coverage
            // and gives it the ink colour. Overlapping glyphs therefore do not darken the shadow
            // twice. Restore also takes back the shift by 4 and 6.
            canvas.SaveLayer(shadow);
            canvas.Translate(4, 6);
            DrawLayers(canvas, card, colours);
            canvas.Restore();
        }
        DrawLayers(canvas, card, colours);
        // From 5 motes for the lowest rarity to 20 for the highest.
        DrawMotes(canvas, card, colours, 5 + card.Rarity * 5);
        using var grain = new SKPaint
        {
            Shader = SKShader.CreatePerlinNoiseFractalNoise(1.4f, 1.4f, 2, card.Id),
            BlendMode = SKBlendMode.SoftLight,
            Color = SKColors.White.WithAlpha(90),
        };
        canvas.DrawRect(-110, -150, 220, 300, grain);
        return picture;
    }

    /// <summary>One glyph alone, on a square of 170 units.</summary>
    public SKBitmap CutOut(string glyph, string attribute)
    {
        var picture = new SKBitmap(CutOutSize, CutOutSize);
        using var canvas = new SKCanvas(picture);
        // Makes the ground transparent. The glyph is then set in the middle at 85, 85, so shapes
        // further than 85 units from its own middle are cut off.
        canvas.Clear();
        canvas.Scale(CutOutSize / 170f);
        DrawGlyph(canvas, glyph, 85, 85, 1, 0, s_palettes[attribute]);
        return picture;
    }

    private void DrawLayers(SKCanvas canvas, Card card, Dictionary<string, Paint> colours)
    {
        foreach (var (glyph, x, y, size, angle) in card.Layers) DrawGlyph(canvas, glyph, x, y, size, angle, colours);
    }

    private void DrawGlyph(SKCanvas canvas, string name, float x, float y, float size, float angle, Dictionary<string, Paint> colours)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(angle);
        canvas.Scale(size);
        // The canvas is scaled by size, so the line on the card is 2.6 * size^0.3 wide: 2.6 at
        // size 1 and about 1.3 at size 0.1. Small glyphs keep a visible outline.
        var ink = 2.6f / MathF.Pow(size, 0.7f);
        // The light comes from the upper left of the card, however the thing lies.
        var toLight = SKMatrix.CreateRotationDegrees(-angle).MapVector(-5f, -6f);
        foreach (var (role, path) in book.Glyphs[name])
        {
            if (role == "line") { Stroke(canvas, path, colours["line"], ink); continue; }
            // The ink stroke is wider by twice the ink, so an edge of one ink width shows on both
            // sides of the coloured stroke.
            if (role.EndsWith("-line")) { Stroke(canvas, path, colours["line"], 7 + ink * 2); Stroke(canvas, path, colours[role[..^5]], 7); continue; }
            var paint = colours[role];
            // Half of this stroke lies inside the path and is covered by the fill, which leaves
            // one ink width outside.
            Stroke(canvas, path, colours["line"], ink * 2);
            using (var low = new SKPaint { IsAntialias = true, Color = paint.Tone(-0.26f).ToSkia() }) canvas.DrawPath(path, low);
            // The lighter tone is the same shape moved towards the light and clipped to its old
            // place, so the darker tone remains as a rim on the side away from the light. The
            // inner Save and Restore keep clip and shift from the next shape.
            canvas.Save();
            canvas.ClipPath(path, antialias: true);
            canvas.Translate(toLight.X, toLight.Y);
            using (var high = new SKPaint { IsAntialias = true, Color = paint.ToSkia() }) canvas.DrawPath(path, high);
            canvas.Restore();
        }
        canvas.Restore();
    }

    private static void Stroke(SKCanvas canvas, SKPath path, Paint paint, float width)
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
        canvas.DrawPath(path, brush);
    }

    /// <summary>The kind of skill as a movement: a spear, a fan, rings, a track, rising warmth, arches, a climb, a marked place.</summary>
    private static void DrawGround(SKCanvas canvas, string kind, Dictionary<string, Paint> colours, int rank)
    {
        Paint low = colours["mid"].Tone(rank == 3 ? -0.30f : -0.05f), high = colours["mid"].Tone(0.30f);
        using (var ground = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, -130), new(0, 140), [high.ToSkia(), low.ToSkia()],
            SKShaderTileMode.Clamp)
        }) canvas.DrawRect(-110, -150, 220, 310, ground);
        // The rarest cards shine behind everything.
        using (var ray = new SKPaint { IsAntialias = true, Color = new SKColor(255, 214, 110, 120) })
            for (var i = 0; i < 14 && rank == 3; i++)
            {
                canvas.Save();
                canvas.RotateDegrees(i * 360 / 14f);
                canvas.DrawPath(SKPath.ParseSvgPathData("M 0 0 L -13 -220 L 13 -220 Z")!, ray);
                canvas.Restore();
            }
        using var fill = new SKPaint { IsAntialias = true, Color = colours["light"].ToSkia().WithAlpha(135) };
        using var line = new SKPaint
        {
            IsAntialias = true,
            Color = colours["light"].ToSkia().WithAlpha(150),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 9,
            StrokeCap = SKStrokeCap.Round
        };
        void Shape(string path, SKPaint paint) => canvas.DrawPath(SKPath.ParseSvgPathData(path)!, paint);
        switch (kind)
        {
            case "front": Shape("M -130 150 L 44 -60 L 20 -76 L 96 -128 L 92 -36 L 70 -46 L -70 170 Z", fill); break;
            case "fan":
                for (var i = 0; i < 5; i++)
                {
                    canvas.Save();
                    canvas.Translate(0, 120);
                    // Five beams at -56, -28, 0, 28 and 56 degrees from one point near the bottom.
                    canvas.RotateDegrees(-56 + i * 28);
                    Shape("M 0 0 L -26 -300 L 26 -300 Z", fill);
                    canvas.Restore();
                }
                break;
            case "area":
                for (var i = 0; i < 5; i++) canvas.DrawOval(0, 30, 34 + i * 30, 24 + i * 24, line);
                break;
            case "long":
                canvas.Save();
                canvas.RotateDegrees(-62);
                // The remainder keeps its sign in C#, so the right ends are uneven: 194 for i = -4
                // and 146 for i = 4.
                for (var i = -4; i <= 4; i++) canvas.DrawLine(-170 + MathF.Abs(i) * 22, i * 26, 170 - i % 3 * 24, i * 26, line);
                canvas.Restore();
                break;
            case "heal":
                for (var i = 0; i < 8; i++)
                    canvas.DrawLine(-92 + i * 26, 160, -92 + i * 26, -70 + 46 * MathF.Abs(MathF.Sin(i * 1.7f)) - i % 2 * 34, line);
                break;
            case "guard":
                // The path parser needs the plain minus sign, so the numbers are written with the
                // invariant culture. The legs stand at 40 units from the middle for the first arch
                // and at 112 for the last.
                for (var i = 0; i < 4; i++) Shape(string.Create(CultureInfo.InvariantCulture,
                    $"M {-40 - i * 24} 170 L {-40 - i * 24} {-10 - i * 6} C {-40 - i * 24} {-76 - i * 30} {40 + i * 24} {-76 - i * 30} {40 + i * 24} {-10 - i * 6} L {40 + i * 24} 170"), line);
                break;
            case "buff":
                for (var i = 0; i < 5; i++)
                    Shape(
                        string.Create(CultureInfo.InvariantCulture, $"M -96 {-20 + i * 50} L 0 {-92 + i * 50} L 96 {-20 + i * 50}"), line);
                break;
            case "trap":
                // The effect has to live until the ovals are drawn, so the loop stays inside this
                // block.
                using (var dashes = SKPathEffect.CreateDash([24, 22], 0))
                {
                    line.PathEffect = dashes;
                    for (var i = 0; i < 3; i++) canvas.DrawOval(0, 50, 88 - i * 28, 54 - i * 17, line);
                }
                break;
        }
    }

    /// <summary>Small shapes that fly about: embers, drops or leaves.</summary>
    private void DrawMotes(SKCanvas canvas, Card card, Dictionary<string, Paint> colours, int count)
    {
        // Seeded with the card's number, so a card keeps its motes in each build. The order of the
        // random calls counts too: one more or less moves all that follow.
        var random = new Random(card.Id);
        for (var i = 0; i < count; i++)
        {
            float angle = random.NextSingle() * MathF.Tau, far = 78 + random.NextSingle() * 46, size = 0.07f + random.NextSingle() * 0.07f;
            // The glyph file has to define "spark", "drop" and "leaf", even if no card names them.
            // The distance of 78 to 124 units, stretched by 1.25 in height, keeps the motes around
            // the middle, and some fall off the card.
            DrawGlyph(
                canvas,
                card.Attribute switch { "fire" => "spark", "water" => "drop", _ => "leaf" },
                MathF.Cos(angle) * far,
                MathF.Sin(angle) * far * 1.25f,
                size,
                    random.Next(360), colours);
        }
    }
}
