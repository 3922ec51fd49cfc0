namespace Vandrix.ContentTool;

/// <summary>Puts many pictures onto one, so that the interface is drawn at one go.</summary>
internal static class SpritePage
{
    private const int Side = 2048, Gap = 2;

    /// <summary>As many pages as the sprites need: the first has the name, the others a number after it.</summary>
    public static IEnumerable<(string Name, PaintedSprite[] Sprites)> Spread(string name, PaintedSprite[] sprites)
    {
        for (int number = 1; sprites.Length > 0; number++)
        {
            Dictionary<string, SKRectI> places = Place(sprites);
            if (places.Count == 0) throw new InvalidOperationException("A sprite is larger than a page.");
            yield return (number == 1 ? name : $"{name}_{number}", Array.FindAll(sprites, sprite => places.ContainsKey(sprite.Name)));
            sprites = Array.FindAll(sprites, sprite => !places.ContainsKey(sprite.Name));
        }
    }

    /// <returns>the page as PNG, and the place of each sprite</returns>
    public static (byte[] Png, Dictionary<string, SKRectI> Places) Paint(PaintedSprite[] sprites)
    {
        Dictionary<string, SKRectI> places = Place(sprites);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(Side, places.Values.Max(place => place.Bottom) + Gap,
            SKColorType.Rgba8888, SKAlphaType.Premul))!;
        foreach (PaintedSprite sprite in sprites)
        {
            using SKSurface own = SKSurface.Create(new SKImageInfo(sprite.Width, sprite.Height, SKColorType.Rgba8888, SKAlphaType.Premul))!;
            sprite.Paint(own.Canvas);
            using SKImage image = own.Snapshot();
            SKRectI at = places[sprite.Name];
            // The outermost pixels stand once more around it, for what is stretched and smoothed up to its edge.
            SKRect all = new(0, 0, sprite.Width, sprite.Height);
            foreach ((float x, float y) in new[] { (-1f, 0f), (1f, 0f), (0f, -1f), (0f, 1f) })
                surface.Canvas.DrawImage(image, all, SKRect.Create(at.Left + x, at.Top + y, sprite.Width, sprite.Height),
                    SKSamplingOptions.Default, null);
            using var paint = new SKPaint { BlendMode = SKBlendMode.Src };
            surface.Canvas.DrawImage(image, all, SKRect.Create(at.Left, at.Top, sprite.Width, sprite.Height), SKSamplingOptions.Default,
                paint);
        }
        using SKImage page = surface.Snapshot();
        using SKData png = page.Encode(SKEncodedImageFormat.Png, 100);
        return (png.ToArray(), places);
    }

    /// <summary>In rows, the highest ones first, until the page is full.</summary>
    private static Dictionary<string, SKRectI> Place(PaintedSprite[] sprites)
    {
        var places = new Dictionary<string, SKRectI>();
        int x = Gap, y = Gap, row = 0;
        foreach (PaintedSprite sprite in sprites.OrderByDescending(s => s.Height).ThenBy(s => s.Name, StringComparer.Ordinal))
        {
            if (x + sprite.Width + Gap > Side) (x, y, row) = (Gap, y + row + Gap, 0);
            if (y + sprite.Height + Gap > Side) break;
            places[sprite.Name] = SKRectI.Create(x, y, sprite.Width, sprite.Height);
            row = Math.Max(row, sprite.Height);
            x += sprite.Width + Gap;
        }
        return places;
    }
}
