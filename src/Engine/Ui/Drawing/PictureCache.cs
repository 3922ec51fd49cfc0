namespace Engine.Ui;

/// <summary>Keeps the parts of pictures that are shown in the atlas, in about the size in which they are shown.</summary>
internal sealed class PictureCache(Atlas atlas)
{
    private const int LargestPicture = AtlasPage.Size / 2, SmallestLevel = 4;
    private readonly Dictionary<Part, Entry> _pictures = [];
    private readonly List<(Part Part, Texture2D Texture)> _changed = [];
    private uint[] _scratch = new uint[512 * 512];

    public void Clear() => _pictures.Clear();

    /// <summary>False for what has to be drawn from its own texture: large pictures, repeating ones, those that cameras draw.</summary>
    /// <param name="area">in pixels from the upper left</param>
    /// <param name="scale">pixels of the screen for each of the picture's; small ones are kept in half size, a quarter, and so on</param>
    public bool TryGet(Texture? texture, Rect area, float scale, out AtlasPlace place)
    {
        place = default;
        if (texture is not Texture2D { IsDestroyed: false, Filter: FilterMode.Linear, Wrap: TextureWrap.Clamp } picture) return false;
        var part = Part.Of(picture, area, Math.Clamp((int)(-MathF.Log2(scale) + 0.01f), 0, SmallestLevel));
        if (part.Width <= 0 || part.Height <= 0 || Math.Max(part.Width, part.Height) >> part.Level > LargestPicture) return false;
        if (!_pictures.TryGetValue(part, out Entry known) || known.Version != picture.Version) return TryKeep(part, picture, out place);
        place = known.Place;
        return true;
    }

    /// <summary>Takes over pictures that have changed while they are shown. False when some of them have another place now.</summary>
    public bool Refresh()
    {
        foreach ((Part part, Entry known) in _pictures)
            if (known.Texture.TryGetTarget(out Texture2D? texture) && texture.Version != known.Version) _changed.Add((part, texture));
        bool isInPlace = true;
        foreach ((Part part, Texture2D texture) in _changed)
        {
            AtlasPlace before = _pictures[part].Place;
            bool fits = part.X + part.Width <= texture.Width && part.Y + part.Height <= texture.Height;
            if (!fits) _pictures.Remove(part);
            if (!fits || !TryKeep(part, texture, out AtlasPlace after) || after != before) isInPlace = false;
        }
        _changed.Clear();
        return isInPlace;
    }

    private bool TryKeep(in Part part, Texture2D texture, out AtlasPlace place)
    {
        int width = part.Pixels(part.Width), height = part.Pixels(part.Height);
        ReadOnlySpan<uint> pixels = Shrunk(part, texture, width, height);
        if (_pictures.Remove(part, out Entry before)) atlas.Replace(place = before.Place, width, height, pixels);
        else if (!atlas.TryAdd(width + 2, height + 2, pixels, out place)) return false;
        else place = place.WithoutRim(part.Width / (float)(1 << part.Level), part.Height / (float)(1 << part.Level));
        _pictures[part] = new Entry(new WeakReference<Texture2D>(texture), texture.Version, place);
        return true;
    }

    /// <summary>With a rim that repeats the outermost pixels, so that scaled pictures keep firm edges.</summary>
    private ReadOnlySpan<uint> Shrunk(in Part part, Texture2D texture, int width, int height)
    {
        int stride = width + 2, count = stride * (height + 2);
        if (_scratch.Length < count) _scratch = new uint[count];
        for (int y = 0; y < height + 2; y++)
            for (int x = 0; x < stride; x++)
                _scratch[y * stride + x] =
                    Average(part, texture, Math.Clamp(x - 1, 0, width - 1) << part.Level, Math.Clamp(y - 1, 0, height - 1) << part.Level);
        return _scratch.AsSpan(0, count);
    }

    /// <summary>Of a square of pixels, multiplied by alpha.</summary>
    private static uint Average(in Part part, Texture2D texture, int left, int top)
    {
        int right = Math.Min(left + (1 << part.Level), part.Width), bottom = Math.Min(top + (1 << part.Level), part.Height);
        uint r = 0, g = 0, b = 0, a = 0, count = (uint)((right - left) * (bottom - top)), all = 255 * count, half = all / 2;
        for (int y = top; y < bottom; y++)
            foreach (uint pixel in texture.Pixels.AsSpan((part.Y + y) * texture.Width + part.X + left, right - left))
            {
                uint alpha = pixel >> 24;
                r += (pixel & 255) * alpha;
                g += (pixel >> 8 & 255) * alpha;
                b += (pixel >> 16 & 255) * alpha;
                a += alpha;
            }
        // PERF: most squares are whole and either clear or solid. They need no division by a number that is not known in advance.
        if (a == 0) return 0;
        if (a == all && count == 1u << 2 * part.Level)
            return Mean(r, part.Level) | Mean(g, part.Level) << 8 | Mean(b, part.Level) << 16 | 0xFF000000;
        return (r + half) / all | (g + half) / all << 8 | (b + half) / all << 16 | (a + count / 2) / count << 24;
    }

    /// <summary>Of a whole square without transparency.</summary>
    private static uint Mean(uint sum, int level) => (sum / 255 + (1u << 2 * level >> 1)) >> 2 * level;

    private readonly record struct Entry(WeakReference<Texture2D> Texture, int Version, AtlasPlace Place);

    /// <param name="Level">how many times its size was halved</param>
    private readonly record struct Part(int Texture, int X, int Y, int Width, int Height, int Level)
    {
        /// <summary>Without what sticks out of the texture.</summary>
        public static Part Of(Texture2D texture, Rect area, int level)
        {
            int x = Math.Clamp((int)MathF.Round(area.X), 0, texture.Width), y = Math.Clamp((int)MathF.Round(area.Y), 0, texture.Height);
            int right = Math.Min((int)MathF.Round(area.MaxX), texture.Width),
                bottom = Math.Min((int)MathF.Round(area.MaxY), texture.Height);
            return new Part(texture.InstanceId, x, y, right - x, bottom - y, level);
        }

        public int Pixels(int length) => (length + (1 << Level) - 1) >> Level;
    }
}
