using System.Text;
using static Vandrix.ContentTool.Shapes;

namespace Vandrix.ContentTool;

/// <summary>Paints the patterns of floors and walls. They multiply a stage's own colours, which a grey of 0.8 leaves as they are.</summary>
internal static class GroundPictures
{
    /// <summary>The side of a picture: two of the squares by which players measure.</summary>
    public const float Metres = 6;
    private const int Size = 512;
    private const float Square = Metres / 2;

    public static IEnumerable<MadeFile> Make() => [.. Picture("paving", Paving), .. Picture("lawn", Lawn), .. Picture("masonry", Masonry),
        .. Picture("stream", Stream), .. Picture("water", Water), .. Picture("snow", Snow), .. Picture("stubble", Stubble),
        .. Picture("tiles", Tiles), .. Picture("bricks", Bricks), .. Picture("planks", Planks)];

    /// <summary>For who paints with a pattern; null when there is none of the name.</summary>
    public static SKBitmap? Paint(string name)
    {
        Action<SKCanvas, Random>[] all = [Paving, Lawn, Masonry, Stream, Water, Snow, Stubble, Tiles, Bricks, Planks];
        return Array.Find(all, paint => paint.Method.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is { } known
            ? Paint(known)
            : null;
    }

    private static IEnumerable<MadeFile> Picture(string name, Action<SKCanvas, Random> paint)
    {
        using SKBitmap picture = Paint(paint);
        yield return MadeFile.Png($"textures/stage/{name}.png", picture);
        yield return new MadeFile($"textures/stage/{name}.texture", Encoding.UTF8.GetBytes($"{name}.png repeat mipmapped"));
    }

    private static SKBitmap Paint(Action<SKCanvas, Random> paint)
    {
        var picture = new SKBitmap(Size, Size);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(Grey(0.8f));

        // Nine times, so that what leaves one side comes in at the other.
        for (int i = 0; i < 9; i++)
        {
            canvas.ResetMatrix();
            canvas.Scale(Size / Metres);
            canvas.Translate((i % 3 - 1) * Metres, (i / 3 - 1) * Metres);
            paint(canvas, new Random(7));
        }
        return picture;
    }

    /// <summary>Courses of flagstones that change their direction from square to square.</summary>
    private static void Paving(SKCanvas canvas, Random chance)
    {
        const int Courses = 4;
        canvas.DrawRect(0, 0, Metres, Metres, new SKPaint { Color = Grey(0.69f, warmth: 0.012f) });
        for (int i = 0; i < 4; i++)
        {
            canvas.Save();
            canvas.Translate((i % 2 + 0.5f) * Square, (i / 2 + 0.5f) * Square);
            canvas.RotateDegrees(i is 0 or 3 ? 0 : 90);
            canvas.Scale(0.994f);
            canvas.Translate(-Square / 2, -Square / 2);
            for (int row = 0; row < Courses; row++)
                Course(canvas, chance, row * Square / Courses, Square / Courses, 0, Square, 2 + row % 2);
            canvas.Restore();
        }
    }

    private static void Masonry(SKCanvas canvas, Random chance)
    {
        const int Courses = 12;
        canvas.DrawRect(0, 0, Metres, Metres, new SKPaint { Color = Grey(0.66f, warmth: -0.01f) });
        for (int row = 0; row < Courses; row++) Course(canvas, chance, row * Metres / Courses, Metres / Courses, 0, Metres, 5 + row % 2);
    }

    private static void Course(SKCanvas canvas, Random chance, float top, float height, float from, float to, int stones)
    {
        const float Joint = 0.016f;
        float left = from;
        for (int i = 1; i <= stones; i++)
        {
            float right = float.Lerp(from, to, (i + (i < stones ? chance.NextSingle() * 0.36f - 0.18f : 0)) / stones);
            float tone = 0.775f + chance.NextSingle() * 0.06f, warmth = chance.NextSingle() * 0.036f - 0.016f;
            SKRect stone = new(left + Joint, top + Joint, right - Joint, top + height - Joint);
            canvas.DrawRoundRect(stone, 0.09f, 0.09f, Fill(Grey(tone + 0.04f, warmth)));
            canvas.DrawRoundRect(stone with { Top = stone.Top + 0.04f, Left = stone.Left + 0.025f }, 0.08f, 0.08f,
                Fill(Grey(tone, warmth)));
            for (int pits = chance.Next(-3, 4); pits > 0; pits--)
                canvas.DrawCircle(float.Lerp(left + 0.15f, right - 0.15f, chance.NextSingle()), top + height
                    * (0.2f + 0.6f * chance.NextSingle()), 0.015f + chance.NextSingle() * 0.02f, Fill(Grey(tone - 0.055f, warmth)));
            left = right;
        }
    }

    /// <summary>Mown in squares, with patches of clover and single blades.</summary>
    private static void Lawn(SKCanvas canvas, Random chance)
    {
        canvas.DrawRect(0, 0, Square, Square, new SKPaint { Color = Grey(0.835f, warmth: 0.012f) });
        canvas.DrawRect(Square, Square, Square, Square, new SKPaint { Color = Grey(0.835f, warmth: 0.012f) });
        for (int i = 0; i < 150; i++)
        {
            (float x, float y) = (0.35f + chance.NextSingle() * (Metres - 0.7f), 0.35f + chance.NextSingle() * (Metres - 0.7f));
            SKColor tone = i % 3 == 0 ? Grey(0.91f, warmth: 0.04f) : Grey(0.73f, warmth: -0.025f);
            for (int j = -1; j <= 1; j++)
            {
                if (i % 7 == 0) canvas.DrawCircle(x + j * 0.06f, y + (j == 0 ? -0.09f : 0), 0.05f, Fill(tone));
                else canvas.DrawPath(Poly(0, (x + j * 0.05f - 0.022f, y), (x + j * 0.05f + 0.022f, y),
                    (x + j * 0.1f, y - 0.24f + j * j * 0.07f)), Fill(tone));
            }
        }
    }

    /// <summary>Long strokes, and arrowheads that point the way that the water takes: up the picture.</summary>
    private static void Stream(SKCanvas canvas, Random chance)
    {
        for (int i = 0; i < 26; i++)
        {
            float x = chance.NextSingle() * Metres, y = chance.NextSingle() * Metres, length = 0.5f + chance.NextSingle() * 1.5f;
            float width = 0.05f + chance.NextSingle() * 0.07f;
            canvas.DrawRoundRect(new SKRect(x, y, x + width, y + length), width, width, Fill(Grey(i % 3 == 0 ? 0.74f : 0.97f)));
        }
        for (int i = 0; i < 6; i++)
        {
            float x = (i % 3 + 0.5f) * Metres / 3, y = (i / 3 + i % 3 * 0.33f + 0.2f) * Metres / 2;
            foreach (float side in (ReadOnlySpan<float>)[-1, 1])
                canvas.DrawPath(Poly(0, (x, y), (x + side * 0.62f, y + 0.52f), (x + side * 0.62f, y + 0.72f), (x, y + 0.22f)),
                    Fill(Grey(1)));
        }
    }

    /// <summary>Short crests that lie side by side.</summary>
    private static void Water(SKCanvas canvas, Random chance)
    {
        for (int i = 0; i < 20; i++)
        {
            float x = chance.NextSingle() * Metres, y = (i + 0.5f) * Metres / 20, half = 0.15f + chance.NextSingle() * 0.4f;
            using SKPath crest = Poly(0, (x - half, y), (x - half * 0.4f, y - 0.05f), (x + half * 0.4f, y - 0.05f), (x + half, y),
                (x + half * 0.4f, y + 0.015f), (x - half * 0.4f, y + 0.015f));
            canvas.DrawPath(crest, Fill(Grey(i % 4 == 0 ? 0.74f : 0.93f)));
        }
    }

    /// <summary>Soft drifts, and here and there the print of a boot.</summary>
    private static void Snow(SKCanvas canvas, Random chance)
    {
        for (int i = 0; i < 9; i++)
        {
            float x = chance.NextSingle() * Metres, y = chance.NextSingle() * Metres, half = 0.5f + chance.NextSingle() * 0.8f;
            canvas.DrawOval(x, y, half, half * 0.3f, Fill(Grey(0.83f)));
            canvas.DrawOval(x + 0.05f, y + half * 0.08f, half * 0.9f, half * 0.22f, Fill(Grey(0.8f)));
        }
        for (int i = 0; i < 7; i++)
            canvas.DrawOval(1.2f + i * 0.42f, 3.1f + i % 2 * 0.24f + i * 0.1f, 0.13f, 0.075f, Fill(Grey(0.735f, warmth: -0.02f)));
    }

    /// <summary>Mown straw in rows.</summary>
    private static void Stubble(SKCanvas canvas, Random chance)
    {
        const int Rows = 15;
        for (int row = 0; row < Rows; row++)
            for (int i = 0; i < 30; i++)
            {
                float x = (i + chance.NextSingle() * 0.7f) * Metres / 30, y = (row + 0.2f + chance.NextSingle() * 0.25f) * Metres / Rows;
                SKColor tone = chance.Next(3) == 0 ? Grey(0.93f, warmth: 0.03f) : Grey(0.7f, warmth: 0.02f);
                canvas.DrawPath(Poly(0, (x, y), (x + 0.035f, y), (x + 0.05f, y + 0.13f), (x + 0.02f, y + 0.13f)), Fill(tone));
            }
    }

    /// <summary>Square tiles that stand on their corners.</summary>
    private static void Tiles(SKCanvas canvas, Random chance)
    {
        const int Count = 6;
        const float Side = Metres / Count, Half = Side / 2 - 0.012f;
        canvas.DrawRect(0, 0, Metres, Metres, Fill(Grey(0.7f, warmth: 0.01f)));
        for (int i = 0; i < Count * Count * 2; i++)
        {
            float x = (i % Count + (i / Count % 2 == 0 ? 0 : 0.5f)) * Side, y = i / Count * Side / 2;
            SKColor tone = Grey(0.77f + chance.NextSingle() * 0.07f, chance.NextSingle() * 0.03f - 0.01f);
            canvas.DrawPath(Poly(0, (x, y - Half), (x + Half, y), (x, y + Half), (x - Half, y)), Fill(tone));
        }
    }

    /// <summary>Bricks in pairs that lie across each other.</summary>
    private static void Bricks(SKCanvas canvas, Random chance)
    {
        const int Count = 8;
        const float Side = Metres / Count, Joint = 0.018f;
        canvas.DrawRect(0, 0, Metres, Metres, Fill(Grey(0.68f, warmth: -0.01f)));
        for (int i = 0; i < Count * Count * 2; i++)
        {
            int cell = i / 2, half = i % 2;
            (float x, float y) = (cell % Count * Side, cell / Count * Side);
            bool isUpright = (cell + cell / Count) % 2 == 0;
            SKRect brick = isUpright
                ? new(x + half * Side / 2 + Joint, y + Joint, x + (half + 1) * Side / 2 - Joint, y + Side - Joint)
                : new(x + Joint, y + half * Side / 2 + Joint, x + Side - Joint, y + (half + 1) * Side / 2 - Joint);
            canvas.DrawRoundRect(brick, 0.04f, 0.04f, Fill(Grey(0.75f + chance.NextSingle() * 0.1f, chance.NextSingle() * 0.04f - 0.01f)));
        }
    }

    /// <summary>Boards of uneven length, with a nail at each end.</summary>
    private static void Planks(SKCanvas canvas, Random chance)
    {
        const int Rows = 12;
        const float Wide = Metres / Rows, Joint = 0.02f;
        canvas.DrawRect(0, 0, Metres, Metres, Fill(Grey(0.6f, warmth: 0.01f)));
        for (int row = 0; row < Rows; row++)
        {
            float y = row * Wide, x = row * 1.7f % 3;
            for (int i = 0; i < 2; i++, x += Metres / 2)
                foreach (float wrapped in (ReadOnlySpan<float>)[x, x - Metres])
                {
                    var board = new SKRect(wrapped + Joint, y + Joint, wrapped + Metres / 2 - Joint, y + Wide - Joint);
                    canvas.DrawRoundRect(board, 0.03f, 0.03f, Fill(Grey(0.76f + (row * 7 + i * 3) % 5 * 0.018f, warmth: 0.01f)));
                    float grain = y + Wide * (0.35f + (row + i) % 3 * 0.15f);
                    canvas.DrawRect(wrapped + 0.3f, grain, 1.2f + (row + i) % 4 * 0.3f, 0.018f, Fill(Grey(0.7f)));
                    foreach (float end in (ReadOnlySpan<float>)[board.Left + 0.09f, board.Right - 0.09f])
                        canvas.DrawCircle(end, y + Wide / 2, 0.025f, Fill(Grey(0.58f)));
                }
        }
    }

    private static SKColor Grey(float tone, float warmth = 0) =>
        new((byte)((tone + warmth) * 255), (byte)(tone * 255), (byte)((tone - warmth) * 255));
}
