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
    private readonly Dictionary<(int Texture, int Level), Picture> _pictures = [];
    private readonly List<(Texture2D Texture, int Level)> _changed = [];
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

    /// <summary>Takes over pictures that have changed while they are shown.</summary>
    public void BeginFrame()
    {
        _age++;
        foreach (((int _, int level), Picture known) in _pictures)
            if (known.Texture.TryGetTarget(out Texture2D? texture) && texture.Version != known.Version) _changed.Add((texture, level));
        foreach ((Texture2D texture, int level) in _changed)
        {
            AtlasPlace before = _pictures[(texture.InstanceId, level)].Place;
            if (!TryKeep(texture, level, out AtlasPlace after) || after != before) Version++;
        }
        _changed.Clear();
    }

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
            _pages[i].Fill(x, y, width, height, pixels);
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
        if (!_pictures.TryGetValue((picture.InstanceId, level), out Picture known) || known.Version != picture.Version) return TryKeep(picture, level, out place);
        place = known.Place;
        return true;
    }

    private bool TryKeep(Texture2D texture, int level, out AtlasPlace place)
    {
        _pictures.Remove((texture.InstanceId, level), out Picture before);
        if (!TryAdd(texture, level, before.Place, out place)) return false;
        _pictures[(texture.InstanceId, level)] = new Picture(new WeakReference<Texture2D>(texture), texture.Version, place);
        return true;
    }

    /// <summary>With a rim that repeats the outermost pixels, so that scaled pictures keep firm edges.</summary>
    /// <param name="old">where the picture was before it changed; it stays there if it has kept its size</param>
    private bool TryAdd(Texture2D texture, int level, AtlasPlace old, out AtlasPlace place)
    {
        int step = 1 << level, width = (texture.Width + step - 1) >> level, height = (texture.Height + step - 1) >> level, stride = width + 2;
        if (_scratch.Length < stride * (height + 2)) _scratch = new uint[stride * (height + 2)];
        Span<uint> pixels = _scratch.AsSpan(0, stride * (height + 2));
        for (int y = 0; y < height + 2; y++)
            for (int x = 0; x < stride; x++)
                pixels[y * stride + x] = Average(texture, Math.Clamp(x - 1, 0, width - 1) << level, Math.Clamp(y - 1, 0, height - 1) << level, step);
        const float Pixel = 1f / AtlasPage.Size;
        float part = Pixel / step;
        if (old.Area.Width == texture.Width * part && old.Area.Height == texture.Height * part)
        {
            place = old;
            _pages[old.Page].Fill((int)MathF.Round(old.Area.X / Pixel) - 1, (int)MathF.Round(old.Area.Y / Pixel) - 1, stride, height + 2, pixels);
            return true;
        }
        if (!TryAdd(stride, height + 2, pixels, out place)) return false;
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

    private readonly record struct Picture(WeakReference<Texture2D> Texture, int Version, AtlasPlace Place);
}
