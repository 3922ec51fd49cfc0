using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>A chain of font faces: each character is taken from the first face that has it.</summary>
public sealed class Font : Asset
{
    private static int s_lastNumber;
    private static Font? s_default;

    /// <summary>
    /// In the size in which all lengths are whole numbers. A face is opened when a character is looked for that all before it lack: most players
    /// never see one of the last.
    /// </summary>
    private readonly Lazy<SKFont>[] _faces;
    private readonly Dictionary<int, FontGlyph> _glyphs = [];

    /// <param name="files">font files, the one to be asked first in front</param>
    public Font(string name, params string[] files)
        : this(name, [.. files.Select(static file => (Func<SKTypeface?>)(() => SKTypeface.FromFile(file)))]) { }

    /// <param name="files">the same, read already</param>
    public Font(string name, params byte[][] files) : this(
        name, [.. files.Select(static file => (Func<SKTypeface?>)(() => SKTypeface.FromData(SKData.CreateCopy(file))))])
    { }

    private Font(string name, Func<SKTypeface?>[] faces)
    {
        if (faces.Length == 0) throw new ArgumentException("A font needs a face.");
        Name = name;
        Number = Interlocked.Increment(ref s_lastNumber);
        _faces = [.. faces.Select(open => new Lazy<SKFont>(() => Opened(open())))];
        SKFont first = _faces[0].Value;
        CapHeight = first.Metrics.CapHeight is > 0 and var height ? height / first.Size : 0.73f;
    }

    /// <summary>For labels without a font of their own: "Medium", unless somebody sets another.</summary>
    public static Font? Default
    {
        get => s_default == null ? s_default = Resources.Load<Font>("Medium") : s_default;
        set => s_default = value;
    }

    /// <summary>Small, for keys.</summary>
    internal int Number { get; }

    /// <summary>Of capital letters, as a part of the size; Chinese characters have their middle at the same height.</summary>
    internal float CapHeight { get; }

    /// <summary>How a character looks and how far it moves the pen, for a size of 1.</summary>
    internal FontGlyph Find(Rune character)
    {
        if (_glyphs.TryGetValue(character.Value, out FontGlyph glyph)) return glyph;
        return _glyphs[character.Value] = IsInvisible(character) ? default : Look(character);
    }

    /// <summary>Null for one without a picture. Letters are drawn by it: each system's own way to draw them looks different.</summary>
    internal SKPath? Outline(FontGlyph glyph, float size)
    {
        SKFont face = _faces[glyph.Face].Value;
        SKPath? shape = face.GetGlyphPath(glyph.Id);
        shape?.Transform(SKMatrix.CreateScale(size / face.Size, size / face.Size));
        return shape;
    }

    private SKFont Opened(SKTypeface? face) =>
        face is null ? throw new InvalidDataException($"\"{Name}\" has a file that is no font face.") : Sized(face, face.UnitsPerEm);

    private static SKFont Sized(SKTypeface face, float size) =>
        new(face, size) { Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };

    private FontGlyph Look(Rune character)
    {
        for (int i = 0; i < _faces.Length; i++)
            if (_faces[i].Value.GetGlyph(character.Value) is not 0 and var id) return Measured(i, id);
        return Measured(0, 0);                          // the face's own box for characters that it does not have
    }

    private FontGlyph Measured(int face, ushort id) =>
        new((byte)face, id, MathF.Round(_faces[face].Value.MeasureText([id])) / _faces[face].Value.Size, true);

    /// <summary>Joiners, selectors of variants and control characters.</summary>
    private static bool IsInvisible(Rune character) =>
        Rune.GetUnicodeCategory(character) is UnicodeCategory.Control or UnicodeCategory.Format
            || character.Value is >= 0xFE00 and <= 0xFE0F;
}

/// <summary>A character of a font.</summary>
/// <param name="Advance">the pen's way for a size of 1</param>
internal readonly record struct FontGlyph(byte Face, ushort Id, float Advance, bool IsVisible);
