namespace Vandrix.ContentTool;

/// <summary>
/// Paints what lies behind and around a guild's sign, cut from boards like everything in this world. All is white and grey: a table
/// tints it.
/// </summary>
internal static class EmblemPlates
{
    private const int Size = 160;
    private const float Middle = Size / 2f, Radius = 72, Edge = 7, FrameWidth = 9;

    /// <summary>Room for the lines around the outlines.</summary>
    private const float Scale = 0.92f;

    private static readonly SKColor s_second = new(0xFFBDBDBD), s_edge = new(0xFF8A8A8A);

    private static readonly Dictionary<string, Func<SKPath>> s_shapes = new()
    {
        ["round"] = static () => Shapes.Circle(Middle, Middle, Radius),
        ["shield"] = static () => Shapes.Build(static b =>
        {
            (float left, float right, float top) = (Middle - 66, Middle + 66, Middle - 66);
            b.MoveTo(left, top + 6);
            b.QuadTo(Middle - 30, top + 8, Middle, top - 6);
            b.QuadTo(Middle + 30, top + 8, right, top + 6);
            b.CubicTo(right + 4, Middle + 30, Middle + 38, Middle + 56, Middle, Middle + 74);
            b.CubicTo(Middle - 38, Middle + 56, left - 4, Middle + 30, left, top + 6);
            b.Close();
        }),
        ["banner"] = static () => Shapes.Poly(8, At(-60, -68), At(60, -68), At(60, 70), At(0, 44), At(-60, 70)),
        ["hexagon"] = static () => Shapes.Poly(14, [.. Corners(6, Radius + 4)]),
        ["lozenge"] = static () => Shapes.Poly(14, At(0, -78), At(72, 0), At(0, 78), At(-72, 0)),
        ["blossom"] = static () => Waved(8, 0.07f),
        ["isle"] = static () => Shapes.Coast(Middle, Middle, 66, 5, 0.2f),
    };

    /// <summary>The second tone on a plate; the picture is clipped to its shape.</summary>
    private static readonly Dictionary<string, Action<SKCanvas, SKPaint>> s_patterns = new()
    {
        ["plain"] = static (_, _) => { },
        ["halved"] = static (canvas, paint) => canvas.DrawRect(Middle, 0, Middle, Size, paint),
        ["quartered"] = static (canvas, paint) =>
        {
            canvas.DrawRect(Middle, 0, Middle, Middle, paint);
            canvas.DrawRect(0, Middle, Middle, Middle, paint);
        },
        ["striped"] = static (canvas, paint) =>
        {
            for (int x = -Size; x < Size; x += 48)
                canvas.DrawPath(Shapes.Poly(0.1f, (x, Size), (x + 24, Size), (x + 24 + Size, 0), (x + Size, 0)), paint);
        },
        ["chevron"] = static (canvas, paint) =>
            canvas.DrawPath(Shapes.Poly(0.1f, (0, Size), (Middle, Middle - 6), (Size, Size), (Size, Size + 80), (0, Size + 80)), paint),
        ["rays"] = static (canvas, paint) =>
        {
            for (int ray = 0; ray < 8; ray++)
            {
                float from = ray * MathF.Tau / 8, to = from + MathF.Tau / 16;
                canvas.DrawPath(
                    Shapes.Poly(0.1f, At(0, 0), At(130 * MathF.Cos(from), 130 * MathF.Sin(from)),
                        At(130 * MathF.Cos(to), 130 * MathF.Sin(to))),
                    paint);
            }
        },
        ["rings"] = static (canvas, paint) =>
        {
            canvas.DrawPath(Shapes.Coast(Middle, Middle, 64, 3, 0.12f), paint);
            canvas.DrawPath(Shapes.Coast(Middle, Middle, 48, 3, 0.12f), Shapes.Fill(SKColors.White));
        },
    };

    public static IReadOnlyCollection<string> Names => s_shapes.Keys;

    /// <returns>the frame, and a plate for each pattern: frame_SHAPE and base_SHAPE_PATTERN</returns>
    public static IEnumerable<PaintedSprite> Paint(string shape)
    {
        yield return new PaintedSprite($"emblem_frame_{shape}", Size, Size, 0, 0, 0, 0, canvas =>
        {
            using SKPath outline = s_shapes[shape]();
            canvas.Scale(Scale, Scale, Middle, Middle);
            canvas.DrawPath(outline, Shapes.Line(Tokens.Ink, FrameWidth + 6));
            canvas.DrawPath(outline, Shapes.Line(SKColors.White, FrameWidth));
        });
        foreach ((string pattern, Action<SKCanvas, SKPaint> draw) in s_patterns)
        {
            yield return new PaintedSprite($"emblem_base_{shape}_{pattern}", Size, Size, 0, 0, 0, 0, canvas =>
            {
                using SKPath outline = s_shapes[shape]();
                canvas.Scale(Scale, Scale, Middle, Middle);
                canvas.Save();
                canvas.Translate(0, Edge);
                canvas.DrawPath(outline, Shapes.Fill(s_edge));
                canvas.Restore();
                canvas.DrawPath(outline, Shapes.Fill(SKColors.White));
                canvas.ClipPath(outline, SKClipOperation.Intersect, true);
                draw(canvas, Shapes.Fill(s_second));
            });
        }
    }

    private static (float X, float Y) At(float x, float y) => (Middle + x, Middle + y);

    private static IEnumerable<(float X, float Y)> Corners(int count, float radius) => Enumerable.Range(0, count)
        .Select(corner => corner * MathF.Tau / count)
        .Select(angle => At(radius * MathF.Sin(angle), -radius * MathF.Cos(angle)));

    private static SKPath Waved(int waves, float depth) => Shapes.Build(builder =>
    {
        SKPoint[] line = [.. Enumerable.Range(0, 160).Select(step =>
        {
            float angle = step * MathF.Tau / 160, radius = Radius * (1 - depth + depth * MathF.Cos(waves * angle));
            return new SKPoint(Middle + radius * MathF.Sin(angle), Middle - radius * MathF.Cos(angle));
        })];
        builder.AddPoly(line);
    });
}
