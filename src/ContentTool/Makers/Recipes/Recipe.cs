namespace Vandrix.ContentTool;

/// <summary>A text file of lines, each a part of what is made, and of colours that they share.</summary>
public sealed class Recipe
{
    /// <param name="file">as mistakes name it, below the content folder</param>
    public Recipe(string file, string text, Mistakes mistakes)
    {
        (File, Name, Mistakes) = (file, Path.GetFileNameWithoutExtension(file), mistakes);
        foreach ((int number, Word[] words) in Word.Lines(text))
        {
            var line = new RecipeLine(this, number, words);
            if (line.Part != "colours")
            {
                Lines.Add(line);
                continue;
            }
            foreach (string name in line.Names)
            {
                Colours[name] = line.Paint(name, "");
                Own.Add(name);
            }
        }
    }

    public string File { get; }
    public string Name { get; }
    public Mistakes Mistakes { get; }
    public List<RecipeLine> Lines { get; } = [];

    /// <summary>The palette; these are the house colours that a recipe may leave as they are.</summary>
    public Dictionary<string, Paint> Colours { get; } = new()
    {
        ["team"] = new(Vector3.One, 1),
        ["white"] = new(Vector3.One),
        ["trim"] = Paint.Parse("#f6ead0"),
        ["dark"] = Paint.Parse("#4a3a52"),
        ["metal"] = Paint.Parse("#c9a25e"),
        ["wood"] = Paint.Parse("#b0763f"),
        ["lamp"] = Paint.Parse("#ffd778"),
        ["ink"] = Paint.Parse("#3a2436"),
    };

    /// <summary>The colours that this recipe names itself.</summary>
    public List<string> Own { get; } = [];

    /// <summary>The first line of a part, or one without options.</summary>
    public RecipeLine Of(string part) => Lines.Find(line => line.Part == part) ?? new RecipeLine(this, 0);
}
