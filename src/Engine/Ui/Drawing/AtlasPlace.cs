namespace Engine.Ui;

/// <summary>A place in the atlas: a page and a part of it, 0 to 1 from its upper left corner.</summary>
internal readonly record struct AtlasPlace(int Page, Rect Area)
{
    /// <summary>In pixels.</summary>
    public static AtlasPlace FromPixels(int page, int x, int y, int width, int height)
    {
        const float Unit = 1f / AtlasPage.Size;
        return new AtlasPlace(page, new Rect(x * Unit, y * Unit, width * Unit, height * Unit));
    }

    /// <summary>The picture inside a rim of one pixel; it may end within its last pixel.</summary>
    public AtlasPlace WithoutRim(float width, float height)
    {
        const float Unit = 1f / AtlasPage.Size;
        return this with { Area = new Rect(Area.X + Unit, Area.Y + Unit, width * Unit, height * Unit) };
    }
}
