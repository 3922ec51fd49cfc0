namespace Engine;

/// <summary>Cuts text into words at spaces that stand outside of brackets and quotes.</summary>
internal struct TreeWords(string text, int start, int end)
{
    private int _at = start;

    public readonly int At => _at;

    public bool Next(out Piece word)
    {
        while (_at < end && text[_at] == ' ') _at++;
        word = new Piece(_at, 0);
        if (_at == end) return false;
        _at = EndOf(text, _at, end, stopAtComma: false);
        word = new Piece(word.Start, _at - word.Start);
        return true;
    }

    /// <summary>Where the word, bracket or quoted text that begins here is over.</summary>
    public static int EndOf(ReadOnlySpan<char> text, int at, int end, bool stopAtComma)
    {
        int depth = 0, opened = at;
        for (; at < end; at++)
        {
            char c = text[at];
            if (c == '"')
            {
                int quote = at;
                for (at++; at < end && text[at] != '"'; at++) if (text[at] == '\\') at++;
                if (at >= end) throw new TreeException(quote, "the quote is not closed");
            }
            else if (c is '(' or '[')
            {
                if (depth++ == 0) opened = at;
            }
            else if (c is ')' or ']')
            {
                if (--depth < 0) throw new TreeException(at, $"nothing opens this {c}");
            }
            else if (depth == 0 && (c == ' ' || (stopAtComma && c == ','))) break;
        }
        if (depth > 0) throw new TreeException(opened, $"the {text[opened]} is not closed");
        return at;
    }

    /// <summary>The end of a line without its comment and the spaces before that.</summary>
    public static int EndOfCode(ReadOnlySpan<char> text, int start, int end)
    {
        ReadOnlySpan<char> line = text[start..end];
        if (line.Contains('#'))
        {
            bool isQuoted = false;
            for (int i = 0; i < line.Length; i++)
            {
                if (line[i] == '"') isQuoted = !isQuoted;
                else if (isQuoted && line[i] == '\\') i++;
                else if (!isQuoted && line[i] == '#' && (i == 0 || line[i - 1] == ' ') && (i == line.Length - 1 || line[i + 1] == ' '))
                {
                    line = line[..i];
                    break;
                }
            }
        }
        return start + line.TrimEnd(" \r").Length;
    }
}

/// <summary>A mistake at a place of the text; whoever works on a line catches it there and goes on with the next one.</summary>
internal sealed class TreeException(int at, string message) : Exception(message)
{
    public int At => at;
}
