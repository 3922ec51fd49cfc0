namespace Engine;

/// <summary>The parts of a value in brackets, with commas or spaces between them.</summary>
internal ref struct TreeItems
{
    private readonly ReadOnlySpan<char> _text;
    private readonly int _offset;
    private int _at;

    /// <param name="open">the bracket that must surround the value</param>
    public TreeItems(ReadOnlySpan<char> text, int at, char open)
    {
        char close = open == '(' ? ')' : ']';
        if (text.Length < 2 || text[0] != open || text[^1] != close)
            throw new TreeException(at, $"a value in {open}{close} is wanted here, not {text}");
        _text = text[1..^1];
        _offset = at + 1;
    }

    /// <param name="at">the item's place in the file</param>
    public bool Next(out ReadOnlySpan<char> item, out int at)
    {
        while (_at < _text.Length && _text[_at] is ' ' or ',') _at++;
        int start = _at;
        at = _offset + start;
        item = default;
        if (start == _text.Length) return false;
        try { _at = TreeWords.EndOf(_text, start, _text.Length, stopAtComma: true); }
        catch (TreeException e) { throw new TreeException(_offset + e.At, e.Message); }
        item = _text[start.._at];
        return true;
    }
}
