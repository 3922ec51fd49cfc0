using System.Globalization;
using System.Text;

namespace Engine.Ui;

/// <summary>
/// A text under work: its caret, its selection, and what keys do to them. Never stands inside a character of several units.
/// </summary>
internal sealed class TextEditor
{
    public string Text { get; private set; } = "";

    /// <summary>In front of this unit.</summary>
    public int Caret { get; private set; }

    /// <summary>The selection's other end; the caret's place without one.</summary>
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public string SelectedText => Text[SelectionStart..SelectionEnd];

    /// <summary>Another text from outside; the caret stays where it can.</summary>
    public void SetText(string text)
    {
        Text = text;
        Caret = Anchor = Snap(Math.Min(Caret, text.Length));
    }

    public void MoveTo(int index, bool select)
    {
        Caret = Snap(Math.Clamp(index, 0, Text.Length));
        if (!select) Anchor = Caret;
    }

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    /// <summary>To the next or the last character, or word; a selection is left at its end on that side.</summary>
    public void Step(bool forward, bool byWord, bool select)
    {
        if (HasSelection && !select && !byWord) MoveTo(forward ? SelectionEnd : SelectionStart, false);
        else MoveTo(Neighbour(forward, byWord), select);
    }

    public void SelectWordAt(int index)
    {
        Anchor = Caret = Math.Clamp(index, 0, Text.Length);
        int kind = KindOf(Math.Min(index, Text.Length - 1));
        while (Anchor > 0 && KindOf(Anchor - 1) == kind) Anchor--;
        while (Caret < Text.Length && KindOf(Caret) == kind) Caret++;
    }

    /// <summary>Takes out the selection, or the neighbour of the caret when there is none. False: there was nothing.</summary>
    public bool Delete(bool forward, bool byWord)
    {
        if (!HasSelection) Caret = Neighbour(forward, byWord);
        if (!HasSelection) return false;
        int start = SelectionStart;
        Text = Text.Remove(start, SelectionEnd - start);
        Caret = Anchor = start;
        return true;
    }

    /// <summary>Puts a text in place of the selection, without what is refused. False: nothing was left of it.</summary>
    /// <param name="check">may change a unit, or refuse it by '\0'</param>
    public bool Insert(string text, bool multiLine, Func<string, int, char, char>? check)
    {
        string without = Text.Remove(SelectionStart, SelectionEnd - SelectionStart);
        int start = SelectionStart;
        var accepted = new StringBuilder();
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            if (char.IsControl(c) && !(multiLine && c == '\n')) continue;
            bool isPair = char.IsHighSurrogate(c) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]);
            if (char.IsSurrogate(c) && !isPair) continue;
            char second = isPair ? text[++i] : '\0';
            if (check is not null)
            {
                string soFar = without.Insert(start, accepted.ToString());
                c = check(soFar, start + accepted.Length, c);
                if (isPair) second = check(soFar, start + accepted.Length + 1, second);
            }
            if (c == '\0' || (isPair && second == '\0')) continue;
            accepted.Append(c);
            if (isPair) accepted.Append(second);
        }
        if (accepted.Length == 0) return false;
        Text = without.Insert(start, accepted.ToString());
        Caret = Anchor = start + accepted.Length;
        return true;
    }

    private int Neighbour(bool forward, bool byWord)
    {
        int at = Caret;
        if (!byWord)
        {
            if (forward) return at < Text.Length ? at + StringInfo.GetNextTextElementLength(Text, at) : at;
            return at > 0 ? Snap(at - 1) : 0;
        }
        if (forward)
        {
            for (int kind = KindOf(at); at < Text.Length && KindOf(at) == kind && kind != 0;) at++;
            while (at < Text.Length && KindOf(at) == 0) at++;
            return at;
        }
        while (at > 0 && KindOf(at - 1) == 0) at--;
        for (int kind = KindOf(at - 1); at > 0 && KindOf(at - 1) == kind;) at--;
        return at;
    }

    /// <summary>The beginning of the character that a place lies in.</summary>
    private int Snap(int index)
    {
        int start = 0;
        while (start < index)
        {
            int next = start + StringInfo.GetNextTextElementLength(Text, start);
            if (next > index) return start;
            start = next;
        }
        return start;
    }

    /// <summary>0 for spaces, 1 for letters and digits, 2 for signs.</summary>
    private int KindOf(int index) =>
        index < 0 || index >= Text.Length || char.IsWhiteSpace(Text[index])
            ? 0
            : char.IsLetterOrDigit(Text[index]) || char.IsSurrogate(Text[index]) ? 1 : 2;
}
