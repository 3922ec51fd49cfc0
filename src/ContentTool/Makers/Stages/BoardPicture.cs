using static Vandrix.ContentTool.Shapes;

namespace Vandrix.ContentTool;

/// <summary>Paints what a lounge's boards show until there is news: the fair's own poster.</summary>
internal static class BoardPicture
{
    private const int Width = 640, Height = 360;

    public static MadeFile Make()
    {
        using var picture = new SKBitmap(Width, Height);
        using var canvas = new SKCanvas(picture);
        using var sky = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new(0, Height),
                [new SKColor(62, 74, 150), new SKColor(190, 120, 170), new SKColor(255, 190, 130)], SKShaderTileMode.Clamp),
        };
        canvas.DrawPaint(sky);
        var chance = new Random(4);
        for (int i = 0; i < 5; i++) Firework(canvas, new(60 + i * 130, 60 + i % 2 * 70), 46 + i % 3 * 14, chance);
        using SKPaint gold = Fill(new SKColor(255, 214, 110)), ring = Line(gold.Color, 16), pale = Fill(new SKColor(250, 240, 217));
        canvas.DrawCircle(Width / 2f, 176, 118, ring);
        canvas.DrawCircle(Width / 2f, 136, 40, gold);
        canvas.DrawRect(Width / 2f - 11, 150, 22, 112, gold);
        foreach (float y in (ReadOnlySpan<float>)[206, 240]) canvas.DrawRect(Width / 2f, y, 46, 18, gold);
        SKColor[] roofs = [new(201, 80, 63), new(59, 135, 144), new(243, 154, 62), new(138, 90, 154)];
        for (int i = 0; i < 9; i++)
        {
            // Tents along the foot
            float x = i * 80 - 8, high = 62 + i % 3 * 16;
            using SKPaint cloth = Fill(roofs[i % 4]);
            using SKPath roof = Poly(0, [(x - 8, Height - 34), (x + 42, Height - high - 34), (x + 92, Height - 34)]);
            using SKPath stripe = Poly(0, [(x + 26, Height - 34), (x + 42, Height - high - 34), (x + 58, Height - 34)]);
            canvas.DrawRect(x, Height - 36, 84, 40, pale);
            canvas.DrawPath(roof, cloth);
            canvas.DrawPath(stripe, pale);
        }
        return MadeFile.Jpeg("textures/stage/poster.jpg", picture);
    }

    private static void Firework(SKCanvas canvas, SKPoint middle, float reach, Random chance)
    {
        SKColor[] colours = [new(255, 214, 110), new(255, 150, 160), new(170, 220, 255)];
        using SKPaint line = Line(colours[chance.Next(3)], 4);
        for (int i = 0; i < 14; i++)
        {
            (float s, float c) = MathF.SinCos(i * MathF.Tau / 14);
            canvas.DrawLine(middle.X + s * reach * 0.4f, middle.Y + c * reach * 0.4f, middle.X + s * reach, middle.Y + c * reach, line);
        }
    }
}
