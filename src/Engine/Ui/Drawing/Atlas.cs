namespace Engine.Ui;

/// <summary>
/// All glyphs and small pictures that are on canvases, on a few pages, so that a whole screen is drawn in one go. Full
/// pages are emptied, and then take only what is still shown.
/// </summary>
internal sealed class Atlas
{
    private const int PatienceInFrames = 30;
    private readonly int _maxPages;
    private readonly List<AtlasPage> _pages = [];
    private int _age = PatienceInFrames;

    public Atlas(int maxPages = 6)
    {
        _maxPages = maxPages;
        (Glyphs, Pictures) = (new GlyphCache(this), new PictureCache(this));
        Empty();
    }

    public IReadOnlyList<AtlasPage> Pages => _pages;
    public GlyphCache Glyphs { get; }
    public PictureCache Pictures { get; }

    /// <summary>Grows when the pages are emptied or pictures get other places: none from before is good any more.</summary>
    public int Version { get; private set; }

    /// <summary>Something found no room.</summary>
    public bool IsFull { get; private set; }

    /// <summary>A plain white spot.</summary>
    public AtlasPlace White { get; private set; }

    /// <summary>When the pages ran full again at once, emptying them every frame would not help.</summary>
    public bool CanMakeRoom => IsFull && _age >= PatienceInFrames;

    public void BeginFrame()
    {
        _age++;
        if (!Pictures.Refresh()) Version++;
    }

    /// <summary>
    /// Most of what the pages hold has gone with the last scene. A further page is made now rather than in the middle of play.
    /// </summary>
    public void BeginScene()
    {
        if (_pages.Count < _maxPages && !_pages[^1].IsEmpty) _pages.Add(new AtlasPage());
        Empty();
        _age = PatienceInFrames;
    }

    public void Empty()
    {
        foreach (AtlasPage page in _pages) page.Clear();
        Pictures.Clear();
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

    /// <summary>Other pixels for a picture with a rim that is there already.</summary>
    public void Replace(AtlasPlace place, int width, int height, ReadOnlySpan<uint> pixels) =>
        _pages[place.Page].Fill((int)MathF.Round(place.Area.X * AtlasPage.Size) - 1, (int)MathF.Round(place.Area.Y * AtlasPage.Size) - 1,
            width + 2, height + 2, pixels);
}
