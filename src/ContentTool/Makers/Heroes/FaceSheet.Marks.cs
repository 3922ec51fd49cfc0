using static System.FormattableString;

namespace Vandrix.ContentTool;

// What age, work and temper leave in a face.
public static partial class FaceSheet
{
    /// <summary>The words that a face's "marks" may hold.</summary>
    public static readonly string[] Marks =
    [
        "freckles", "buttons", "stitches", "patch", "beads", "narrow", "lashes", "lips", "wrinkles", "folds", "bags", "stubble", "mole",
        "smudge", "tooth", "plaster", "cracks",
    ];

    /// <summary>A mood as this face shows it: at rest it has its own mouth, brows and lids.</summary>
    private static Mood Tempered(Mood mood, FaceStyle style)
    {
        if (mood.Open > 0 && mood.Name is not ("shout" or "wonder"))
            mood = mood with { Open = style.Has("narrow") && mood.Name != "battle" ? -1 : mood.Open * style.Open };
        if (mood.Mouth == "soft") mood = mood with { Mouth = style.Rest };
        return mood.Frown == 0 ? mood with { Frown = style.Frown } : mood;
    }

    /// <summary>An eye that is one dark oval, cut by its lid.</summary>
    private static void DrawBead(SKCanvas canvas, FaceStyle style, Mood mood, float side)
    {
        float wide = style.Width * 0.56f, high = style.Height * 0.86f, lid = high * (2.1f * MathF.Min(1, mood.Open) - 0.95f);
        canvas.Save();
        canvas.RotateDegrees(mood.Frown * 0.8f);
        canvas.ClipRect(new SKRect(-30, -30, 30, lid), antialias: true);
        canvas.RotateDegrees(-mood.Frown * 0.8f);
        using (var dark = new SKPaint { IsAntialias = true, Color = style.Ink.ToSkia() }) canvas.DrawOval(0, 0, wide, high, dark);
        using (var glow = new SKPaint { IsAntialias = true, Color = style.Iris.ToSkia() })
            canvas.DrawOval(0, -high * 0.48f, wide * 0.6f, high * 0.32f, glow);
        Fill(canvas, Circle(-side * wide * 0.3f, high * 0.34f, wide * 0.34f), new(Vector3.One));
        canvas.Restore();
        if (lid >= high) return;
        canvas.Save();
        canvas.RotateDegrees(mood.Frown * 0.8f);
        Stroke(canvas, Invariant($"M {-wide * 1.4f} {lid} L {wide * 1.5f} {lid}"), style.Ink, style.Lash * 0.8f);
        canvas.Restore();
    }

    /// <summary>Round one eye, whose middle is the canvas's origin.</summary>
    private static void DrawAroundEye(SKCanvas canvas, FaceStyle style, Mood mood)
    {
        float a = style.Width, low = -style.Height - 1.5f, lid = style.Height * MathF.Max(0, mood.Open);
        Paint line = style.Skin.Tone(-0.3f);
        if (style.Has("bags")) Stroke(canvas, Invariant($"M {-a * 0.6f} {low} Q {a * 0.1f} {low - 3} {a * 0.8f} {low + 1}"), line, 1.3f);
        if (style.Has("wrinkles")) Stroke(canvas, Invariant($"M {a + 3} 0 l 4 1 M {a + 2.5f} -3 l 3.6 -2"), line, 1.1f);
        if (style.Has("lashes") && mood.Open > 0)
            Stroke(canvas, Invariant($"M {a * 0.9f} {lid * 0.55f} l 4.4 3 M {a * 0.55f} {lid * 0.92f} l 3 3.6"), style.Ink, 1.6f);
    }

    /// <summary>On the skin, below eyes and mouth.</summary>
    private static void DrawSkinMarks(SKCanvas canvas, FaceStyle style)
    {
        Paint line = style.Skin.Tone(-0.28f);
        if (style.Has("stubble"))
            Fill(canvas, Path("M -34 24 Q -20 18 -12 23 Q 0 28 12 23 Q 20 18 34 24 Q 30 9 0 8 Q -30 9 -34 24 Z"),
                style.Skin.Mix(style.Brow, 0.2f));
        if (style.Has("wrinkles")) Stroke(canvas, "M -11 67 Q 0 69.5 11 67 M -8 63 Q 0 65 8 63", line, 1.1f);
        if (style.Has("wrinkles") || style.Has("folds")) Stroke(canvas, "M -9.5 27 Q -14 23 -13 17 M 9.5 27 Q 14 23 13 17", line, 1.2f);
        if (style.Has("mole")) Fill(canvas, Circle(15, 21, 1.4f), style.Ink);
        if (style.Has("smudge"))
            Stroke(canvas, "M -30 24 L -19 27 M -27 20 L -20 22 M 14 64 L 22 62", style.Skin.Mix(style.Ink, 0.4f), 3.4f);
        if (style.Has("cracks")) Stroke(canvas, "M 24 80 L 20 71 L 25 66 L 22 61 M 20 71 L 14 69 M -33 22 L -26 19 L -24 12", line, 1.4f);
        if (!style.Has("plaster")) return;
        Stroke(canvas, "M 19 22 L 29 26", line, 6.6f);
        Stroke(canvas, "M 19 22 L 29 26", style.Skin.Tone(0.75f), 5);
    }

    /// <summary>Behind a closed mouth, whose middle is the canvas's origin.</summary>
    private static void DrawAroundMouth(SKCanvas canvas, FaceStyle style, string mouth)
    {
        if (mouth is not ("soft" or "firm" or "smile" or "smirk" or "frown")) return;
        if (style.Has("lips"))
            Fill(
                canvas,
                Path("M -4.6 0.4 Q -2 3.2 0 1.8 Q 2 3.2 4.6 0.4 Q 0 -6 -4.6 0.4 Z"),
                style.Skin.Mix(new Paint(new Vector3(0.78f, 0.26f, 0.38f)), 0.66f));
        if (!style.Has("tooth")) return;
        const string Tooth = "M -2.2 -0.6 L -2 -4.2 L 2 -4.2 L 2.2 -0.6";
        Fill(canvas, Path(Tooth), new(Vector3.One));
        Stroke(canvas, Tooth, style.Skin.Tone(-0.5f), 0.8f);
    }

    private static SKPath Path(string outline) => SKPath.ParseSvgPathData(outline)!;
}
