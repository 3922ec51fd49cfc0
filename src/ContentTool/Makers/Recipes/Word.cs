namespace Vandrix.ContentTool;

/// <summary>A word of an authored line, and its column from 1.</summary>
public readonly record struct Word(int Column, string Text)
{
    /// <summary>The lines of a text that hold words. "#" begins a remark at the start of a line, or with a space on both sides.</summary>
    public static IEnumerable<(int Number, Word[] Words)> Lines(string text)
    {
        int number = 0;
        foreach (string line in text.Split('\n'))
        {
            number++;
            Word[] words = [.. Of(line)];
            if (words.Length > 0) yield return (number, words);
        }
    }

    private static IEnumerable<Word> Of(string line)
    {
        for (int i = 0; i < line.Length; i++)
        {
            if (char.IsWhiteSpace(line[i])) continue;
            int start = i;
            while (i < line.Length && !char.IsWhiteSpace(line[i])) i++;
            if (line[start] == '#' && (start == 0 || i == start + 1)) yield break;
            yield return new Word(start + 1, line[start..i]);
        }
    }
}
