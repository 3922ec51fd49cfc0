namespace Engine.Ui;

public partial class TextLabel
{
    /// <summary>Where a caret stands in front of a character: a line without width, in the label's local units.</summary>
    public Rect GetCaret(int index)
    {
        if (!LayOutInside(out int lines)) return default;
        int at = lines - 1;
        while (at > 0 && StartOf(s_layout.Lines[at]) > index) at--;
        TextLine line = s_layout.Lines[at];
        float top = Top(lines), x = 0;
        for (int i = 0; i < at; i++) top -= s_layout.Lines[i].Height;
        foreach (ref readonly LaidGlyph g in s_layout.Glyphs.Slice(line.First, line.Count))
        {
            if (g.Index >= index) break;
            x = g.X + g.Advance;
        }
        return new Rect(Left(line) + x, top - line.Height / 2 - line.Size / 2, 0, line.Size);
    }

    /// <summary>The character in front of which a caret stands nearest to a point of the label.</summary>
    public int GetIndexAt(Vector2 local)
    {
        if (!LayOutInside(out int lines)) return 0;
        float bottom = Top(lines) - s_layout.Lines[0].Height;
        int at = 0;
        for (; at < lines - 1 && local.Y < bottom; bottom -= s_layout.Lines[at].Height) at++;
        TextLine line = s_layout.Lines[at];
        float left = Left(line);
        foreach (ref readonly LaidGlyph g in s_layout.Glyphs.Slice(line.First, line.Count))
            if (local.X < left + g.X + g.Advance / 2) return g.Index;
        // Behind the line's last character, which is in front of the line break or of the next line.
        int next = line.First + line.Count;
        return next < s_layout.Glyphs.Length ? s_layout.Glyphs[next].Index : Text.Length;
    }

    private int StartOf(in TextLine line) => line.First < s_layout.Glyphs.Length ? s_layout.Glyphs[line.First].Index : Text.Length;
}
