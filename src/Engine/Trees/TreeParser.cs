/*
 * Parses a `.tree` text line by line into ObjectNodes, ComponentNodes and FieldNodes. ParseLines
 * finds each line's level from its indentation, two spaces a level, and ParseLine decides whether
 * it is a field, a `---`, a component or an object. The list of open objects tells which parent a
 * line belongs to, and the current component takes the field lines below it. A mistake is thrown
 * as a TreeException, caught for its line and noted in the file's errors, so parsing goes on.
 */
using System.Globalization;

namespace Engine;

/// <summary>Turns the text of a `.tree` file into nodes. Mistakes are noted and their lines left out.</summary>
internal sealed class TreeParser
{
    /// <summary>
    /// Used only for the hint in ReadPlace's message. A new keyword needs its own case in
    /// ReadObject or ReadPlace as well as an entry here.
    /// </summary>
    private static readonly string[] s_words = [.. AnchorPreset.Names, "at", "in", "turn", "scale", "layer", "tag", "off", "on", "from"];

    private readonly TreeFile _file;
    private readonly string _text;

    /// <summary>The last object of each level.</summary>
    private readonly List<ObjectNode> _open = [];

    /// <summary>
    /// The component of the last `+` line, which takes deeper lines as fields. Components behind a
    /// `|` are not kept here, so they have only the fields on their own line.
    /// </summary>
    private ComponentNode? _component;
    private int _componentLevel;

    /// <summary>A line that failed takes what is below it along.</summary>
    private int _skippedLevel = int.MaxValue;

    private TreeParser(TreeFile file) => (_file, _text) = (file, file.Text);

    public static TreeFile Parse(string name, string text)
    {
        var file = new TreeFile(name, text);
        new TreeParser(file).ParseLines();
        return file;
    }

    private void ParseLines()
    {
        // A byte order mark survives the UTF-8 decoding and would otherwise become part of the
        // first name.
        for (int start = _text.StartsWith('\uFEFF') ? 1 : 0, next; start < _text.Length; start = next)
        {
            int end = _text.IndexOf('\n', start);
            (end, next) = end < 0 ? (_text.Length, _text.Length) : (end, end + 1);
            int first = start;
            while (first < end && _text[first] == ' ') first++;
            // Blank lines and comments leave before their level counts, so they neither close an
            // object nor end a skipped block, however they are indented.
            if (first == end || _text[first] is '#' or '\r') continue;
            int level = (first - start) / 2;
            // After a failure at level 1, lines at level 2 and deeper are passed over until one at
            // level 1 or 0 comes.
            if (level > _skippedLevel) continue;
            _skippedLevel = int.MaxValue;
            try
            {
                if (_text.AsSpan(start, end - start).IndexOf('\t') is >= 0 and int tab)
                    throw new TreeException(start + tab, "a tab: indent with spaces");
                if ((first - start) % 2 != 0) throw new TreeException(first, "the indentation is half a level: two spaces each");
                ParseLine(first, TreeWords.EndOfCode(_text, first, end), level);
            }
            catch (TreeException e)
            {
                _file.Errors.Add(_file.ErrorAt(e.At, e.Message));
                // ParseLine cuts _open to the line's level before it reads a name, so a bad name
                // at level 1 leaves a count of 1 and the block is skipped. Once the node is pushed
                // the count is 2.
                if (_open.Count <= level) _skippedLevel = level;        // else the object has its name and can take what is below it
            }
        }
    }

    private void ParseLine(int start, int end, int level)
    {
        // Must come first, since a field's line could also be read as an object. With the `+` at
        // two spaces (level 1), its fields stand at six (level 3).
        if (_component is not null && level > _componentLevel)
        {
            if (level != _componentLevel + 2)
                throw new TreeException(start, "a field stands four spaces deeper than the + of its component");
            Add(_component, Field(start, end));
            return;
        }
        _component = null;
        if (level > _open.Count) throw new TreeException(start, "this line is indented too far");
        // Closes objects at this level and deeper, so that _open[level - 1] is the parent from
        // here on.
        _open.RemoveRange(level, _open.Count - level);
        if (level > 0 && _text.AsSpan(start, end - start).TrimEnd() is "---")
        {
            // The new node takes the parent's place in _open, so the lines that follow go to it. A
            // second `---` hangs on the first one's node, which makes a chain.
            _open[level - 1] = _open[level - 1].Over = new ObjectNode { At = start, Name = _open[level - 1].Name };
            return;
        }
        var words = new TreeWords(_text, start, end);
        // A plus sign directly before other characters is part of an object's name, which
        // ObjectName allows.
        if (_text[start] == '+' && (end == start + 1 || _text[start + 1] == ' '))
        {
            if (level == 0) throw new TreeException(start, "a component needs an object above it");
            words.Next(out _);
            _componentLevel = level;
            if (ReadComponent(_open[level - 1], ref words, start, out _component))
                throw new TreeException(words.At - 1, "a line with + holds one component");
            return;
        }
        // The name is read before the node is attached, and the rest of the line after. A bad name
        // thus leaves no node, while a later mistake keeps the object with what was read so far.
        ObjectNode node = Named(ref words);
        if (level == 0) _file.Roots.Add(node);
        else _open[level - 1].Add(node);
        _open.Add(node);
        ReadObject(node, ref words);
    }

    private ObjectNode Named(ref TreeWords words)
    {
        words.Next(out Piece word);
        var node = new ObjectNode { At = word.Start };
        // A line that begins with `<` gives only the template, and Name stays null.
        if (_file[word] is "<") node.Nested = Word(ref words, "which template?");
        else (node.Name, node.IsPath) = ObjectName(word);
        return node;
    }

    /// <summary>
    /// Keywords may come in any order, and a repeated one overwrites the earlier value. A `|` or
    /// `:` ends them, because components or styles take the rest of the line.
    /// </summary>
    private void ReadObject(ObjectNode node, ref TreeWords words)
    {
        while (words.Next(out Piece word))
        {
            switch (_file[word])
            {
                case "|":
                    ReadComponents(node, ref words, word.Start);
                    return;
                case ":":
                    if (ReadStyles(node, ref words)) ReadComponents(node, ref words, words.At - 1);
                    return;
                case "<": node.Nested = Word(ref words, "which template?"); break;
                case "from": node.Nested = Word(ref words, "from which recipe?"); break;
                case "layer": node.Layer = Unquoted(Word(ref words, "which layer?")); break;
                case "tag": node.Tag = Unquoted(Word(ref words, "which tag?")); break;
                case "off": node.IsActive = false; break;
                case "on": node.IsActive = true; break;
                default: ReadPlace(ref node.Place, word, ref words); break;
            }
        }
    }

    private (string, bool IsPath) ObjectName(Piece word)
    {
        ReadOnlySpan<char> name = _file[word];
        if (name[0] == '"') return (Unquoted(word), false);
        bool isPath = false;
        for (int i = 0; i < name.Length; i++)
        {
            // A slash separates only between other characters: `Arm/Hand` is a path, but `/Hand`
            // fails at its slash. A quoted name is never a path, even with slashes inside.
            if (name[i] == '/' && i > 0 && i < name.Length - 1) isPath = true;
            else if (!char.IsLetterOrDigit(name[i]) && name[i] is not ('_' or '-' or '(' or ')' or '.' or '+'))
                throw new TreeException(word.Start + i, $"a name with \"{name[i]}\" needs quotes");
        }
        return (name.ToString(), isPath);
    }

    private void ReadPlace(ref TreePlace place, Piece word, ref TreeWords words)
    {
        ReadOnlySpan<char> text = _file[word];
        Span<float> n = stackalloc float[4];
        if (AnchorPreset.Find(text) is { } preset) place.Preset = preset;
        else if (text is "at")
        {
            // The count picks the meaning: `at 4,5` is a position in a rectangle, `at 4,5,6` one
            // in space.
            if (Numbers(ref words, n, 2, 3) == 2) place.At2 = new Vector2(n[0], n[1]);
            else place.At3 = new Vector3(n[0], n[1], n[2]);
        }
        else if (text is "in")
        {
            Numbers(ref words, n, 4, 4);
            place.Inset = new Vector4(n[0], n[1], n[2], n[3]);
        }
        else if (text is "turn")
        {
            Numbers(ref words, n, 3, 3);
            place.Turn = new Vector3(n[0], n[1], n[2]);
        }
        else if (text is "scale") place.Scale = Numbers(ref words, n, 1, 3) == 1 ? new Vector3(n[0]) : new Vector3(n[0], n[1], n[2]);
        else if (TryReadSize(text, out Vector2 size)) place.Size = size;
        else throw new TreeException(word.Start, $"what does \"{text}\" mean here?{NearestName.Hint(text, s_words)}");
    }

    /// <summary>
    /// `640x480` splits at the first x. An empty side fails, so `640x` and `x480` are no sizes.
    /// </summary>
    private static bool TryReadSize(ReadOnlySpan<char> text, out Vector2 size)
    {
        size = default;
        int x = text.IndexOf('x');
        return x > 0 && TryNumber(text[..x], out size.X) && TryNumber(text[(x + 1)..], out size.Y);
    }

    private int Numbers(ref TreeWords words, Span<float> into, int least, int most)
    {
        Piece word = Word(ref words, "numbers are missing");
        int count = 0;
        foreach (Range part in _file[word].Split(','))
        {
            // Checked before the write, so that a surplus number cannot run past the end of the
            // span.
            if (count == most) throw new TreeException(word.Start, $"{most} numbers at the most, with commas between them");
            if (!TryNumber(_file[word][part], out into[count++]))
                throw new TreeException(word.Start, $"\"{_file[word][part]}\" is no number");
        }
        // The second condition is for `scale`, which takes one or three numbers but not two.
        if (count < least || (least == 1 && count == 2))
            throw new TreeException(word.Start, $"{most} numbers, with commas and no spaces between them");
        return count;
    }

    /// <summary>
    /// float.TryParse also accepts NaN and infinity, so these are refused separately.
    /// </summary>
    private static bool TryNumber(ReadOnlySpan<char> text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    /// <summary>True when components follow.</summary>
    private bool ReadStyles(ObjectNode node, ref TreeWords words)
    {
        // A `:` with nothing behind it gives an empty list, which differs from the null of a line
        // without `:`.
        node.Styles = [];
        while (words.Next(out Piece word))
        {
            if (_file[word] is "|") return true;
            node.Styles.Add(word);
        }
        return false;
    }

    private void ReadComponents(ObjectNode node, ref TreeWords words, int bar)
    {
        while (ReadComponent(node, ref words, bar, out _)) { }
    }

    /// <summary>True when another one follows.</summary>
    private bool ReadComponent(ObjectNode on, ref TreeWords words, int sign, out ComponentNode component)
    {
        if (!words.Next(out Piece word) || _file[word] is "|")
            throw new TreeException(sign, $"a component is missing behind the {_text[sign]}");
        // The component remembers where its fields begin in the shared list. All its fields must
        // be added before another component gets any, or its slice would take in foreign ones.
        component = new ComponentNode(word, _file.Fields.Count);
        on.Add(component);
        while (words.Next(out word))
        {
            if (_file[word] is "|") return true;
            int equals = EqualsIn(_file[word]);
            // A word without = outside quotes and brackets is an unnamed argument, marked by an
            // empty Field piece.
            if (equals < 0) Add(component, new FieldNode(default, word, false));
            else if (equals == 0 || equals == word.Length - 1) throw new TreeException(word.Start, "no spaces around the = on this line");
            else Add(component, Field(word.Start, word.End));
        }
        return false;
    }

    /// <summary>
    /// The list and the count must grow together, since FieldsIn cuts its slice with FieldCount.
    /// </summary>
    private void Add(ComponentNode component, FieldNode field)
    {
        _file.Fields.Add(field);
        component.FieldCount++;
    }

    /// <summary>
    /// In `Event += target.Method` the = is at 7 and the + at 6, so this is a binding; the name is
    /// cut to the 5 letters of `Event` and the value begins at 9.
    /// </summary>
    private FieldNode Field(int start, int end)
    {
        ReadOnlySpan<char> text = _text.AsSpan(start, end - start);
        int equals = EqualsIn(text);
        if (equals <= 0) throw new TreeException(start, "field = value?");
        bool isBinding = text[equals - 1] == '+';
        int value = start + equals + 1;
        while (value < end && _text[value] == ' ') value++;
        int length = text[..(isBinding ? equals - 1 : equals)].TrimEnd(' ').Length;
        if (value == end || length == 0) throw new TreeException(start, "field = value?");
        return new FieldNode(new Piece(start, length), new Piece(value, end - value), isBinding);
    }

    /// <summary>The first = outside of quotes and round brackets.</summary>
    public static int EqualsIn(ReadOnlySpan<char> text)
    {
        // Whichever of the three comes first decides: `pos=(1 2)` gives 3, while `(Id=1)` and
        // `"a=b"` give -1.
        int found = text.IndexOfAny("=\"(");
        return found >= 0 && text[found] == '=' ? found : -1;
    }

    private Piece Word(ref TreeWords words, string orElse)
    {
        // Taken before the read, so the message points to where the word is missing.
        int at = words.At;
        return words.Next(out Piece word) ? word : throw new TreeException(at, orElse);
    }

    private string Unquoted(Piece word) => TreeText.Unquote(_file[word], word.Start);
}
