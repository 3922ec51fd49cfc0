namespace Engine.Ui;

public partial class TextLabel
{
    /// <summary>How much of a line's size its letters take up, from the foot of the line's middle.</summary>
    private const float LetterHeight = 0.8f;

    /// <summary>
    /// Where the letters stand, in the rectangle's units, and whether a part of the text is missing that cannot be read elsewhere.
    /// </summary>
    internal (Rect Area, bool IsCut) Look()
    {
        if (!LayOutInside(out int lines) || lines == 0) return default;
        float top = Top(lines), left = float.MaxValue, right = float.MinValue, bottom = top;
        for (int i = 0; i < lines; i++)
        {
            TextLine line = s_layout.Lines[i];
            bottom -= line.Height;
            if (line.Width <= 0) continue;
            left = MathF.Min(left, Left(line));
            right = MathF.Max(right, Left(line) + line.Width);
        }
        if (left > right) return default;
        float above = (s_layout.Lines[0].Height - (s_layout.Lines[0].Size * LetterHeight)) / 2;
        float below = (s_layout.Lines[lines - 1].Height - (s_layout.Lines[lines - 1].Size * LetterHeight)) / 2;
        return (Rect.FromCorners(new Vector2(left, bottom + below), new Vector2(right, top - above)), s_isCut && !IsExcerpt);
    }
}
