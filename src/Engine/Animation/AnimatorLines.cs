namespace Engine;

/// <summary>A word of an animation file and where it stands, both from 1.</summary>
internal readonly record struct AnimatorWord(string Text, int Line, int Column)
{
    /// <summary>What follows "key=", as a word of its own.</summary>
    public bool Has(string key, out AnimatorWord value)
    {
        bool has = Text.Length > key.Length && Text[key.Length] == '=' && Text.StartsWith(key, StringComparison.Ordinal);
        value = has ? this with { Text = Text[(key.Length + 1)..], Column = Column + key.Length + 1 } : default;
        return has;
    }

    /// <summary>The parts between the separators.</summary>
    public IEnumerable<AnimatorWord> Split(char separator)
    {
        int start = 0;
        foreach (string part in Text.Split(separator))
        {
            yield return this with { Text = part, Column = Column + start };
            start += part.Length + 1;
        }
    }
}

/// <summary>Cuts an outline into lines of words; a text in quotes is one word.</summary>
internal static class AnimatorLines
{
    /// <returns>the level of each line, two spaces each, and its words; empty lines and comments are left out</returns>
    public static IEnumerable<(int Level, List<AnimatorWord> Words)> Read(string text, Action<AnimatorWord, string> report)
    {
        int number = 0;
        foreach (string line in text.TrimStart('\uFEFF').Split('\n'))
        {
            number++;
            int indent = line.Length - line.TrimStart(' ').Length;
            List<AnimatorWord> words = Words(line.TrimEnd('\r'), number, report);
            if (words.Count == 0) continue;
            if (line.Contains('\t')) report(new AnimatorWord("", number, line.IndexOf('\t') + 1), "a tab: indent with two spaces a level");
            else if (indent % 2 != 0) report(words[0], "indented by half a level: two spaces are one");
            yield return (indent / 2, words);
        }
    }

    private static List<AnimatorWord> Words(string line, int number, Action<AnimatorWord, string> report)
    {
        var words = new List<AnimatorWord>();
        for (int at = 0; at < line.Length;)
        {
            if (line[at] is ' ' or '\t') { at++; continue; }
            if (line[at] == '#' && (words.Count == 0 || at + 1 == line.Length || line[at + 1] == ' ')) break;
            int start = at;
            bool isQuoted = false;
            while (at < line.Length && (isQuoted || line[at] is not (' ' or '\t'))) isQuoted ^= line[at++] == '"';
            var word = new AnimatorWord(line[start..at].Replace("\"", ""), number, start + 1);
            if (isQuoted) report(word, "the quote is not closed");
            words.Add(word);
        }
        return words;
    }
}
