using static Vandrix.ContentTool.Tokens;

namespace Vandrix.ContentTool;

/// <summary>The few outlines that everything is cut from, and the cut itself.</summary>
internal static class Shapes
{
    public static SKPaint Fill(SKColor c) => new() { Color = c, IsAntialias = true };
    public static SKPaint Line(SKColor c, float width)
        => new() { Color = c, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };

    public static SKPath Round(float x, float y, float w, float h, float r) =>
        Build(b => b.AddRoundRect(new SKRect(x, y, x + w, y + h), r, r, SKPathDirection.Clockwise));
    public static SKPath Circle(float x, float y, float r) => Build(b => b.AddCircle(x, y, r, SKPathDirection.Clockwise));

    public static SKPath Build(Action<SKPathBuilder> steps)
    {
        var b = new SKPathBuilder();
        steps(b);
        return b.Detach();
    }

    /// <summary>A polygon with rounded corners.</summary>
    public static SKPath Poly(float r, params (float X, float Y)[] p)
    {
        var b = new SKPathBuilder();
        b.MoveTo((p[0].X + p[^1].X) / 2, (p[0].Y + p[^1].Y) / 2);
        for (var i = 0; i < p.Length; i++) b.ArcTo(p[i].X, p[i].Y, p[(i + 1) % p.Length].X, p[(i + 1) % p.Length].Y, r);
        b.Close();
        return b.Detach();
    }

    /// <summary>A sign that points: right for "go on", left for "back".</summary>
    public static SKPath Sign(float x, float y, float w, float h, float r, bool left = false)
    {
        var tip = h * 0.26f;
        return left
            ? Poly(r, (x + tip, y), (x + w, y), (x + w, y + h), (x + tip, y + h), (x, y + h / 2))
            : Poly(r, (x, y), (x + w - tip, y), (x + w, y + h / 2), (x + w - tip, y + h), (x, y + h));
    }

    /// <summary>Eight corners, for what cannot be undone.</summary>
    public static SKPath Stop(float x, float y, float w, float h)
    {
        var k = h * 0.27f;
        return Poly(h * 0.07f, (x + k, y), (x + w - k, y), (x + w, y + k), (x + w, y + h - k), (x + w - k, y + h), (x + k, y + h),
            (x, y + h - k), (x, y + k));
    }

    /// <summary>A flag's cloth: wide at the pole, narrow at the free end.</summary>
    public static SKPath Cloth(float x, float y, float w, float h, float r = 5) =>
        Poly(r, (x, y), (x + w, y + h * 0.13f), (x + w, y + h * 0.87f), (x, y + h));

    /// <summary>
    /// Cuts a shape out of a board: ink line around it, cut edge below, face with a lit upper rim. All depth in the look
    /// comes from here; there are no soft shadows.
    /// </summary>
    public static void Cut(SKCanvas c, SKPath shape, SKColor face, SKColor edge, float depth, float ink = 0, SKColor? lower = null)
    {
        void Pile(float from, float to, SKPaint paint)
        {
            for (var y = from; y < to + 1; y++) { c.Save(); c.Translate(0, Math.Min(y, to)); c.DrawPath(shape, paint); c.Restore(); }
        }
        if (ink > 0) Pile(0, depth, Line(Ink, ink * 2));
        Pile(0, depth, Fill(lower ?? edge));
        if (lower != null) Pile(0, depth * 0.55f, Fill(edge));
        c.DrawPath(shape, Fill(Light(face, 0.6f)));
        c.Save();
        c.ClipPath(shape, SKClipOperation.Intersect, true);
        c.Translate(0, 3);
        c.DrawPath(shape, Fill(face));
        c.Restore();
    }

    /// <summary>Broken line: the border of a land, of a choice, of what is not there yet.</summary>
    public static void Dashes(SKCanvas c, SKPath shape, SKColor colour, float width, float dash, float gap, float phase = 0)
    {
        using var measure = new SKPathMeasure(shape);
        var fit = measure.Length / MathF.Max(1, MathF.Round(measure.Length / (dash + gap))) / (dash + gap); // whole dashes, so that rings close evenly
        SKPaint paint = Line(colour, width);
        paint.StrokeCap = SKStrokeCap.Butt;
        paint.PathEffect = SKPathEffect.CreateDash([dash * fit, gap * fit], phase);
        c.DrawPath(shape, paint);
    }

    /// <summary>A coast: a closed line that wanders about a circle.</summary>
    public static SKPath Coast(float x, float y, float r, int seed, float rough = 0.16f, float squash = 1)
    {
        var random = new Random(seed);
        (int n, float Size, float Phase)[] waves = Enumerable.Range(2, 4)
            .Select(n => (n, Size: rough / n * (0.6f + random.NextSingle()), Phase: random.NextSingle() * MathF.Tau))
            .ToArray();
        var b = new SKPathBuilder();
        for (var i = 0; i < 120; i++)
        {
            var t = i * MathF.Tau / 120;
            var d = r * (1 + waves.Sum(w => w.Size * MathF.Sin(w.n * t + w.Phase)));
            if (i == 0) b.MoveTo(x + MathF.Cos(t) * d, y + MathF.Sin(t) * d * squash); else b.LineTo(x + MathF.Cos(t) * d, y + MathF.Sin(t) * d * squash);
        }
        b.Close();
        return b.Detach();
    }
}
