namespace Vandrix.ContentTool;

/// <summary>Paints what lies behind a medal's sign: a plate with a cut edge and an ink line.</summary>
internal static class MedalPlate
{
    private const int Size = 200;
    private const float Radius = 91, Edge = 10;

    public static PaintedSprite Paint(string name, int corners, SKColor colour) => new(name, Size, Size, 0, 0, 0, 0, canvas =>
    {
        Draw(canvas, corners, Radius, Edge, Tokens.Ink);
        Draw(canvas, corners, Radius, 0, Tokens.Ink);
        Draw(canvas, corners, Radius - 6, Edge, Tokens.Dark(colour));
        Draw(canvas, corners, Radius - 6, 0, Tokens.Light(colour));
        Draw(canvas, corners, Radius - 18, 0, colour);
    });

    private static void Draw(SKCanvas canvas, int corners, float radius, float lower, SKColor colour)
    {
        var middle = new SKPoint(Size / 2f, (Size - Edge) / 2 + lower);
        using var builder = new SKPathBuilder();
        builder.AddPoly([.. Enumerable.Range(0, corners).Select(corner => middle + Corner(corner * MathF.Tau / corners))]);
        using SKPath outline = builder.Detach();
        using SKPaint paint = Shapes.Fill(colour);
        paint.PathEffect = SKPathEffect.CreateCorner(14);
        canvas.DrawPath(outline, paint);

        SKPoint Corner(float angle) => new(radius * MathF.Sin(angle), -radius * MathF.Cos(angle));
    }
}
