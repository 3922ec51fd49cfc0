using System.Runtime.InteropServices;
using System.Text;

namespace Engine.Ui;

/// <summary>A character in its line.</summary>
/// <param name="Index">its place in the text</param>
/// <param name="X">the pen's place, from the line's beginning</param>
internal record struct LaidGlyph(Rune Character, int Index, float Size, float Advance, float X);

internal readonly record struct TextLine(int First, int Count, float Width, float Size, float Height);

/// <summary>Puts a text into lines. One object serves any number of texts, one after another.</summary>
internal sealed class TextLayout
{
    private const float Tolerance = 0.01f;
    private readonly List<LaidGlyph> _glyphs = [];
    private readonly List<TextLine> _lines = [];
    private readonly Stack<float> _sizes = [];

    public ReadOnlySpan<LaidGlyph> Glyphs => CollectionsMarshal.AsSpan(_glyphs);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);

    /// <summary>That of the longest line, without the spaces at its end.</summary>
    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <param name="lineHeight">for a size of 1</param>
    /// <param name="readTags">"&lt;size=n&gt;" and "&lt;/size&gt;" are no text but change the size</param>
    /// <param name="wrapWidth">infinite for lines that end only where the text says so</param>
    public void Set(string text, Font font, float size, float lineHeight, bool readTags, float wrapWidth, float scale = 1)
    {
        _glyphs.Clear();
        _lines.Clear();
        _sizes.Clear();
        (Width, Height) = (0, 0);
        float current = size * scale;
        for (int i = 0; i < text.Length;)
        {
            if (readTags && text[i] == '<' && TryReadTag(text, ref i, scale, ref current)) continue;
            if (Rune.DecodeFromUtf16(text.AsSpan(i), out Rune character, out int length) != System.Buffers.OperationStatus.Done)
                character = Rune.ReplacementChar;
            if (character.Value != '\r') _glyphs.Add(new LaidGlyph(character, i, current, AdvanceOf(font, character) * current, 0));
            i += length;
        }
        for (int start = 0; start >= 0;) start = AddLine(start, size * scale, lineHeight, wrapWidth);
    }

    /// <summary>Keeps only so many lines, and ends the last of them with three dots.</summary>
    public void CutAfter(int lines, Font font, float wrapWidth)
    {
        TextLine last = _lines[lines - 1];
        // Chinese ones hang half-way up; letters have theirs on the line.
        bool isWide = last.Count == 0 || LineBreaks.IsWide(_glyphs[last.First + last.Count - 1].Character);
        (Rune dot, int dots) = isWide ? (new Rune('…'), 1) : (new Rune('.'), 3);
        float advance = AdvanceOf(font, dot) * last.Size;
        int end = last.First + last.Count;
        while (end > last.First
            && _glyphs[end - 1] is var g
            && (g.X + g.Advance + advance * dots > wrapWidth + Tolerance || LineBreaks.IsSpace(g.Character)))
            end--;
        float x = end == last.First ? 0 : _glyphs[end - 1].X + _glyphs[end - 1].Advance;
        int index = end < _glyphs.Count ? _glyphs[end].Index : 0;
        _glyphs.RemoveRange(end, _glyphs.Count - end);
        for (int i = 0; i < dots; i++) _glyphs.Add(new LaidGlyph(dot, index, last.Size, advance, x + advance * i));
        _lines.RemoveRange(lines - 1, _lines.Count - lines + 1);
        _lines.Add(last with { Count = end + dots - last.First, Width = x + advance * dots });
        (Width, Height) = (0, 0);
        foreach (TextLine line in _lines) (Width, Height) = (MathF.Max(Width, line.Width), Height + line.Height);
    }

    private static float AdvanceOf(Font font, Rune character) =>
        character.Value == '\t' ? font.Find(new Rune(' ')).Advance * 4 : font.Find(character).Advance;

    private bool TryReadTag(string text, ref int i, float scale, ref float current)
    {
        ReadOnlySpan<char> rest = text.AsSpan(i);
        int end = rest.IndexOf('>');
        if (end < 0) return false;
        ReadOnlySpan<char> tag = rest[1..end];
        if (tag is "/size" && _sizes.Count > 0) current = _sizes.Pop();
        else if (tag.StartsWith("size=") && int.TryParse(tag[5..], out int size) && size > 0)
        {
            _sizes.Push(current);
            current = size * scale;
        }
        else return false;
        i += end + 1;
        return true;
    }

    /// <summary>Gives the first character of the next line, or -1 after the last one.</summary>
    private int AddLine(int start, float size, float lineHeight, float wrapWidth)
    {
        Span<LaidGlyph> glyphs = CollectionsMarshal.AsSpan(_glyphs);
        float x = 0, width = 0, largest = 0;
        int end = start, next = -1, lastBreak = -1;
        for (; end < glyphs.Length; end++)
        {
            ref LaidGlyph g = ref glyphs[end];
            if (g.Character.Value == '\n') { next = end + 1; break; }
            bool isSpace = LineBreaks.IsSpace(g.Character);
            if (!isSpace && end > start && x + g.Advance > wrapWidth + Tolerance)
            {
                next = end = lastBreak > start ? lastBreak : BreakInWord(glyphs, start, end);
                break;
            }
            g.X = x;
            x += g.Advance;
            if (end + 1 < glyphs.Length && LineBreaks.IsAllowed(g.Character, glyphs[end + 1].Character)) lastBreak = end + 1;
        }
        for (int i = start; i < end; i++)
        {
            largest = MathF.Max(largest, glyphs[i].Size);
            if (!LineBreaks.IsSpace(glyphs[i].Character)) width = glyphs[i].X + glyphs[i].Advance;
        }
        if (largest == 0) largest = size;
        _lines.Add(new TextLine(start, end - start, width, largest, largest * lineHeight));
        Width = MathF.Max(Width, width);
        Height += largest * lineHeight;
        return next;
    }

    private static int BreakInWord(ReadOnlySpan<LaidGlyph> glyphs, int start, int end)
    {
        int at = end;
        while (at > start + 1 && (LineBreaks.MayNotBegin(glyphs[at].Character) || LineBreaks.MayNotEnd(glyphs[at - 1].Character))) at--;
        return at > start + 1 || !LineBreaks.MayNotBegin(glyphs[at].Character) ? at : end;
    }
}
