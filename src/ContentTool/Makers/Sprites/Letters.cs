namespace Vandrix.ContentTool;

/// <summary>Paints a few letters of a face as a picture, with an ink line around them.</summary>
internal static class Letters
{
    /// <summary>As parts of the picture's height.</summary>
    private const float CapitalHeight = 0.74f, LineWidth = 0.1f;

    /// <summary>Ink letters on a white disc, to be tinted.</summary>
    public static PaintedSprite OnDisc(string name, string letters, int size, byte[] face)
    {
        PaintedSprite inner = Paint(name, letters, size * 11 / 20, Tokens.Ink, face, lineWidth: 0.02f);
        return new PaintedSprite(name, size, size, 0, 0, 0, 0, canvas =>
        {
            Shapes.Cut(canvas, Shapes.Circle(size / 2f, size / 2f, size * 0.44f), Tokens.White, Tokens.White, 0, size * 0.055f);
            canvas.Translate((size - inner.Width) / 2f, (size - inner.Height) / 2f);
            inner.Paint(canvas);
        });
    }

    public static PaintedSprite Paint(string name, string letters, int height, SKColor colour, byte[] face, float lineWidth = LineWidth)
    {
        using SKData data = SKData.CreateCopy(face);
        using SKTypeface typeface = SKTypeface.FromData(data);
        using var font = new SKFont(typeface, height);
        SKPath shape = font.GetTextPath(letters, SKPoint.Empty);
        SKRect bounds = shape.TightBounds;
        float scale = height * CapitalHeight / bounds.Height;
        int width = (int)MathF.Ceiling(bounds.Width * scale + height * LineWidth * 2);
        return new PaintedSprite(name, width, height, 0, 0, 0, 0, canvas =>
        {
            canvas.Save();
            canvas.Translate(width / 2f, height / 2f);
            canvas.Scale(scale);
            canvas.Translate(-bounds.MidX, -bounds.MidY);
            canvas.DrawPath(shape, Shapes.Line(Tokens.Ink, height * lineWidth / scale));
            canvas.DrawPath(shape, Shapes.Fill(colour));
            canvas.Restore();
        });
    }
}
