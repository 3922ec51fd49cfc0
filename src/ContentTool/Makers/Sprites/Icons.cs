using static Vandrix.ContentTool.Shapes;
using static Vandrix.ContentTool.Tokens;

namespace Vandrix.ContentTool;

/// <summary>The icon set (icons.tsv: name, solid shape, inner area, line) and the three ways in which it is drawn.</summary>
internal sealed class Icons(string table)
{
    private sealed record Glyph(SKPath Solid, SKPath Area, SKPath Line)
    {
        public SKPath Whole { get; } = Silhouette(Line);
    }

    private readonly Dictionary<string, Glyph> _all = table.Split('\n', StringSplitOptions.RemoveEmptyEntries)
        .Select(line => line.Split('\t')).ToDictionary(p => p[0], p => new Glyph(Parse(p[1]), Parse(p[2]), Parse(p[3])));

    public IEnumerable<string> Names => _all.Keys;

    private static SKPath Parse(string data) => SKPath.ParseSvgPathData(data) ?? new();

    /// <summary>One colour: in buttons, lists and the battle HUD.</summary>
    public void Plain(SKCanvas c, string name, float x, float y, float size, SKColor colour, float turn = 0)
        => Draw(c, x, y, size, turn, (_all[name].Solid, Fill(colour)));

    /// <summary>Ink line, a colour and its light tone, like the heroes: for entries, money and rewards in lists.</summary>
    public void Sign(SKCanvas c, string name, float x, float y, float size, SKColor colour, float ink = 0, SKColor? light = null)
    {
        Glyph g = _all[name];
        if (ink > 0) Draw(c, x, y, size, 0, (g.Whole, Line(Ink, ink * 2 * 256 / size)));
        Draw(c, x, y, size, 0, (g.Whole, Fill(light ?? Light(colour, 0.72f))), (g.Area, Fill(colour)), (g.Line, Fill(Ink)));
    }

    /// <summary>Cut out of a board: for pictures of cards and rewards.</summary>
    public void Relief(SKCanvas c, string name, float x, float y, float size, SKColor colour, SKColor edge, float depth)
    {
        (Glyph? g, float k) = (_all[name], size / 256);
        using var path = new SKPath(g.Whole);
        var place = new SKMatrix(k, 0, x - 128 * k, 0, k, y - 128 * k, 0, 0, 1);
        path.Transform(in place);
        Cut(c, path, White, edge, depth, MathF.Min(6, 2 + size * 0.022f));
        Draw(c, x, y, size, 0, (g.Area, Fill(colour)), (g.Line, Fill(Dark(colour, 0.72f))));
    }

    private static void Draw(SKCanvas c, float x, float y, float size, float turn, params (SKPath Path, SKPaint Paint)[] layers)
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(turn);
        c.Scale(size / 256);
        c.Translate(-128, -128);
        foreach ((SKPath? path, SKPaint? paint) in layers) c.DrawPath(path, paint);
        c.Restore();
    }

    /// <summary>The outline with its holes filled.</summary>
    private static SKPath Silhouette(SKPath path)
    {
        var whole = new SKPath();
        var part = new SKPathBuilder();
        var p = new SKPoint[4];
        using SKPath.RawIterator steps = path.CreateRawIterator();
        for (SKPathVerb verb = steps.Next(p); verb != SKPathVerb.Done; verb = steps.Next(p))
            switch (verb)
            {
                case SKPathVerb.Move: part = new(); part.MoveTo(p[0]); break;
                case SKPathVerb.Line: part.LineTo(p[1]); break;
                case SKPathVerb.Quad: part.QuadTo(p[1], p[2]); break;
                case SKPathVerb.Conic: part.ConicTo(p[1], p[2], steps.ConicWeight()); break;
                case SKPathVerb.Cubic: part.CubicTo(p[1], p[2], p[3]); break;
                case SKPathVerb.Close: part.Close(); whole = whole.Op(part.Detach(), SKPathOp.Union) ?? whole; break;
            }
        return whole;
    }
}
