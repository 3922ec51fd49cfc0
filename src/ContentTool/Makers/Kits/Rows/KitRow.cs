namespace Vandrix.ContentTool;

/// <summary>A row as a kit writes it: "TABLE NAME column=value ...", and below it further values, or a text for "text_WORD".</summary>
internal sealed class KitRow(Kit kit, int line, Word table, Word name)
{
    public Kit Kit => kit;
    public int Line => line;
    public Word Table => table;
    public string Name => name.Text;

    /// <summary>By the names that were written, which may stand for several columns.</summary>
    public List<(string Name, Word Value)> Values { get; } = [];

    public List<(string Name, KitText Text)> Texts { get; } = [];

    public Word? this[string column] => Values.FindLast(value => value.Name == column) is ({ }, var found) ? found : null;

    /// <summary>Reads the words of a line, from its first value on.</summary>
    public void Add(int number, Word[] words, Mistakes mistakes)
    {
        string file = kit.PathOf(Kit.Rows);
        if (number != line && !words[0].Text.Contains('='))
        {
            Texts.Add((words[0].Text, KitText.Read(file, number, words[0], words[1..], mistakes)));
            return;
        }
        foreach (Word word in words)
        {
            if (word.Text.Split('=', 2) is [var column, var value]) Values.Add((column, word with { Text = value }));
            else mistakes.Add(file, number, word.Column, $"\"{word.Text}\" is no value: those are written column=value");
        }
    }
}

/// <summary>A text in both languages, written "English | Chinese".</summary>
internal sealed record KitText(string File, int Line, string English, string Chinese)
{
    /// <param name="head">the word before it</param>
    public static KitText Read(string file, int line, Word head, Word[] words, Mistakes mistakes)
    {
        string[] languages = string.Join(' ', words.Select(static word => word.Text)).Split('|', StringSplitOptions.TrimEntries);
        if (languages is not [{ Length: > 0 }, { Length: > 0 }])
            mistakes.Add(file, line, head.Column, "a text is written: English | Chinese");
        return new KitText(file, line, languages[0], languages[^1]);
    }
}
