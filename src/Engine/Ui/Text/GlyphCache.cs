using System.Text;
using SkiaSharp;

namespace Engine.Ui;

/// <summary>A drawn character.</summary>
/// <param name="Area">in pixels from the pen, y up; empty for one without a picture</param>
internal readonly record struct GlyphPicture(AtlasPlace Place, Rect Area);

/// <summary>Draws characters into the atlas when they are first shown, in the size in which they are shown.</summary>
internal sealed class GlyphCache(Atlas atlas)
{
    /// <summary>In pixels; larger text is this one, stretched.</summary>
    public const int LargestSize = 320;

    /// <summary>Below it, letters do not only stand on whole pixels: their spaces would look uneven.</summary>
    public const int SmallSize = 32;

    /// <summary>Partly covered pixels in white. Thin strokes would look too thin if they counted for no more than they cover.</summary>
    private static readonly uint[] s_weights =
        [.. Enumerable.Range(0, 256).Select(static covered => (uint)MathF.Round(255 * MathF.Pow(covered / 255f, 1 / 1.4f)) * 0x01010101)];

    private readonly Dictionary<ulong, GlyphPicture> _glyphs = [];

    public int Count => _glyphs.Count;

    /// <summary>All measures are quarters of a pixel.</summary>
    /// <param name="outline">by which it is fatter on all sides</param>
    /// <param name="shift">0 to 3: how far it stands to the right of the pixel's edge</param>
    public GlyphPicture Get(Font font, Rune character, int size, int outline, int shift = 0)
    {
        outline = Math.Min(outline, 1023);
        ulong key = (uint)character.Value | (ulong)size << 21 | (ulong)outline << 32 | (ulong)shift << 42 | (ulong)font.Number << 44;
        if (_glyphs.TryGetValue(key, out GlyphPicture known)) return known;
        FontGlyph glyph = font.Find(character);
        if (!glyph.IsVisible) return _glyphs[key] = default;
        if (!TryDraw(font, glyph, size / 4f, outline / 4f, shift / 4f, out GlyphPicture drawn)) return default;    // no room: asked for again when there is some
        return _glyphs[key] = drawn;
    }

    public void Clear() => _glyphs.Clear();

    private unsafe bool TryDraw(Font font, FontGlyph glyph, float size, float outline, float shift, out GlyphPicture result)
    {
        result = default;
        using SKPath? shape = font.Outline(glyph, size);
        if (shape is null || shape.IsEmpty) return true;                                // a space
        SKRect bounds = shape.TightBounds;
        bounds.Offset(shift, 0);
        int left = (int)MathF.Floor(bounds.Left - outline) - 1, top = (int)MathF.Floor(bounds.Top - outline) - 1;
        int width = (int)MathF.Ceiling(bounds.Right + outline) + 1 - left, height = (int)MathF.Ceiling(bounds.Bottom + outline) + 1 - top;
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var paint =
            new SKPaint { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = outline * 2 };
        if (outline > 0) paint.Style = SKPaintStyle.StrokeAndFill;
        canvas.Translate(shift - left, -top);
        canvas.DrawPath(shape, paint);
        canvas.Flush();
        var pixels = new Span<uint>((void*)bitmap.GetPixels(), width * height);
        foreach (ref uint pixel in pixels) pixel = s_weights[pixel & 0xFF];
        if (!atlas.TryAdd(width, height, pixels, out AtlasPlace place)) return false;
        // The outermost pixels are empty. Without half of them a stretched glyph never shows its neighbour on the page.
        const float Half = 0.5f, HalfOnPage = Half / AtlasPage.Size;
        Rect on = place.Area;
        place = place with { Area = new Rect(on.X + HalfOnPage, on.Y + HalfOnPage, on.Width - HalfOnPage * 2, on.Height - HalfOnPage * 2) };
        result = new GlyphPicture(place, new Rect(left + Half, -top - height + Half, width - 1, height - 1));
        return true;
    }
}
