namespace Vandrix.ContentTool;

/// <summary>Something that a hero says: "NAME GROUP HEARERS LEVEL", then its syllables.</summary>
/// <param name="Level">a line with a higher one cuts off those with a lower one</param>
internal sealed record Phrase(string Name, MASTER_SOUND_ID Group, string Hearers, int Level, Syllable[] Syllables)
{
    /// <summary>The shapes of the mouth, a letter each.</summary>
    public string Lips => string.Concat(Syllables.Select(static syllable => syllable.Vowels.Length > 0 ? syllable.Vowels : "n"));

    /// <summary>A group of voices by its name without "VO_", in any case.</summary>
    public static MASTER_SOUND_ID? GroupOf(string name) =>
        Enum.TryParse("VO_" + name, ignoreCase: true, out MASTER_SOUND_ID group) ? group : null;

    public static IEnumerable<Phrase> Read(string file, string text, Mistakes mistakes)
    {
        foreach ((int line, Word[] words) in Word.Lines(text))
        {
            if (words is not [var name, var group, var hearers, var level, _, ..] || !int.TryParse(level.Text, out int number))
                mistakes.Add(file, line, words[0].Column, "a phrase is written NAME GROUP HEARERS LEVEL SYLLABLE ...");
            else if (GroupOf(group.Text) is not { } known)
                mistakes.Add(file, line, group.Column, $"no group of voices \"{group.Text}\"");
            else if (Array.FindIndex(words, 4, static word => Syllable.Read(word.Text) is null) is >= 0 and var wrong)
                mistakes.Add(file, line, words[wrong].Column, $"\"{words[wrong].Text}\" is no syllable: it is written like hai+3>-2~.2");
            else
                yield return new Phrase(name.Text, known, hearers.Text, number,
                    [.. words[4..].Select(static word => Syllable.Read(word.Text)!.Value)]);
        }
    }
}
