namespace Engine.Ui;

/// <summary>
/// All glyphs and small pictures that are on canvases, on a few pages, so that a whole screen is drawn in one go. Full
/// pages are emptied, and then take only what is still shown.
/// </summary>
internal sealed class Atlas
{
    private const int LargestPicture = AtlasPage.Size / 2, PatienceInFrames = 30;
    private readonly int _maxPages;
    private readonly List<AtlasPage> _pages = [];
    private readonly Dictionary<(int Texture, int Level), (int Version, AtlasPlace Place)> _pictures = [];
    private uint[] _scratch = new uint[64 * 64];
    private int _age = PatienceInFrames;

    public Atlas(int maxPages = 6)
    {
        _maxPages = maxPages;
        Glyphs = new GlyphCache(this);
        Empty();
    }

    public IReadOnlyList<AtlasPage> Pages => _pages;
    public GlyphCache Glyphs { get; }

    /// <summary>Grows when the pages are emptied: no place from before is good any more.</summary>
    public int Version { get; private set; }

    /// <summary>Something found no room.</summary>
    public bool IsFull { get; private set; }

    /// <summary>A plain white spot.</summary>
    public AtlasPlace White { get; private set; }

    /// <summary>When the pages ran full again at once, emptying them every frame would not help.</summary>
    public bool CanMakeRoom => IsFull && _age >= PatienceInFrames;

    public void BeginFrame() => _age++;

    public void Empty()
    {
        foreach (AtlasPage page in _pages) page.Clear();
        _pictures.Clear();
        Glyphs.Clear();
        (IsFull, _age) = (false, 0);
        Version++;
        Span<uint> white = stackalloc uint[16];
        white.Fill(uint.MaxValue);
        TryAdd(4, 4, white, out AtlasPlace place);
        White = place with { Area = new Rect(place.Area.Center.X, place.Area.Center.Y, 0, 0) };
    }

    /// <param name="pixels">multiplied by their alpha</param>
    public bool TryAdd(int width, int height, ReadOnlySpan<uint> pixels, out AtlasPlace place)
    {
        place = default;
        for (int i = 0; i < _maxPages; i++)
        {
            if (i == _pages.Count) _pages.Add(new AtlasPage());
            if (!_pages[i].TryTake(width, height, out int x, out int y)) continue;
            Span<uint> page = _pages[i].Pixels;
            for (int row = 0; row < height; row++) pixels.Slice(row * width, width).CopyTo(page[((y + row) * AtlasPage.Size + x)..]);
            place = AtlasPlace.FromPixels(i, x, y, width, height);
            return true;
        }
        IsFull = true;
        return false;
    }

    /// <summary>False for pictures that have to be drawn from a texture of their own: large ones, repeating ones, those that change.</summary>
    /// <param name="scale">pixels of the screen for each of the picture's; small ones are kept in half or quarter size</param>
    public bool TryGet(Texture? texture, float scale, out AtlasPlace place)
    {
        place = default;
        if (texture is not Texture2D { Filter: FilterMode.Linear, Wrap: TextureWrap.Clamp } picture || picture.IsDestroyed) return false;
        int level = Math.Clamp((int)(-MathF.Log2(scale) + 0.01f), 0, 4);
        if (Math.Max(picture.Width, picture.Height) >> level > LargestPicture) return false;
        ref (int Version, AtlasPlace Place) known = ref System.Runtime.InteropServices.CollectionsMarshal.GetValueRefOrAddDefault(_pictures, (picture.InstanceId, level), out bool exists);
        if (!exists || known.Version != picture.Version)
        {
            if (!TryAdd(picture, level, out place)) { _pictures.Remove((picture.InstanceId, level)); return false; }
            known = (picture.Version, place);
        }
        place = known.Place;
        return true;
    }

    /// <summary>With a rim that repeats the outermost pixels, so that scaled pictures keep firm edges.</summary>
    private bool TryAdd(Texture2D texture, int level, out AtlasPlace place)
    {
        int step = 1 << level, width = (texture.Width + step - 1) >> level, height = (texture.Height + step - 1) >> level, stride = width + 2;
        if (_scratch.Length < stride * (height + 2)) _scratch = new uint[stride * (height + 2)];
        Span<uint> pixels = _scratch.AsSpan(0, stride * (height + 2));
        for (int y = 0; y < height + 2; y++)
            for (int x = 0; x < stride; x++)
                pixels[y * stride + x] = Average(texture, Math.Clamp(x - 1, 0, width - 1) << level, Math.Clamp(y - 1, 0, height - 1) << level, step);
        if (!TryAdd(stride, height + 2, pixels, out place)) return false;
        const float Pixel = 1f / AtlasPage.Size;
        float part = Pixel / step;
        place = place with { Area = new Rect(place.Area.X + Pixel, place.Area.Y + Pixel, texture.Width * part, texture.Height * part) };
        return true;
    }

    /// <summary>Of a square of pixels, multiplied by alpha.</summary>
    private static uint Average(Texture2D texture, int left, int top, int step)
    {
        uint r = 0, g = 0, b = 0, a = 0, count = 0;
        for (int y = top; y < Math.Min(top + step, texture.Height); y++)
            for (int x = left; x < Math.Min(left + step, texture.Width); x++)
            {
                uint pixel = texture.Pixels[y * texture.Width + x], alpha = pixel >> 24;
                r += (pixel & 255) * alpha;
                g += (pixel >> 8 & 255) * alpha;
                b += (pixel >> 16 & 255) * alpha;
                a += alpha;
                count++;
            }
        uint all = 255 * count, half = all / 2;
        return (r + half) / all | (g + half) / all << 8 | (b + half) / all << 16 | (a + count / 2) / count << 24;
    }
}
