using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Lets every hero say the common phrases and its own, and lists them as the table of voices.</summary>
internal static class VoiceMaker
{
    public const string Table = "Sound_Voice";
    private const string Common = "voices/phrases.txt", Own = "voice.txt";
    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Voices", "Makers/Sounds", "Build/Files"];

    public static IEnumerable<Job> Jobs(SourceFolder source) =>
        from file in source.Files("heroes", ".txt")
        let hero = Path.GetFileNameWithoutExtension(file)
        where BooksOf(source, hero).Length > 0
        select new Job("voice " + hero, [file, .. BooksOf(source, hero)], s_code, mistakes => Voices(source, file, mistakes));

    /// <summary>The files of all phrases.</summary>
    public static string[] Books(SourceFolder source) => [.. source.Files("voices", ".txt"), .. source.Files(Kit.Root, Own)];

    /// <returns>as CSV; null for content without voices</returns>
    public static string? TableText(SourceFolder source, CsvFile heroes)
    {
        if (!source.Has(Common) || heroes.Rows.Count == 0) return null;
        var table = new StringBuilder("hero_id,group_id,play_target,priority_level,file,facial\n");
        foreach (CsvRow row in heroes.Rows)
        {
            string hero = CsvFile.Cell(row, heroes.ColumnOf("file")).Text;
            if (!source.Has($"heroes/{hero}.txt") || !int.TryParse(CsvFile.Cell(row, heroes.ColumnOf("id")).Text, out int id)) continue;
            foreach (Phrase phrase in PhrasesOf(source, hero, new Mistakes()).OrderBy(static phrase => phrase.Group))
            {
                int group = id * 10000 + (int)phrase.Group;
                table.Append($"{id},{group},{phrase.Hearers},{phrase.Level},vo_{hero}_{phrase.Name},{phrase.Lips}\n");
            }
        }
        return table.ToString();
    }

    private static string[] BooksOf(SourceFolder source, string hero) =>
        Array.FindAll([Common, Kit.Of(source, hero).PathOf(Own)], source.Has);

    /// <summary>A hero's own phrase takes the place of the common one of its name.</summary>
    private static IEnumerable<Phrase> PhrasesOf(SourceFolder source, string hero, Mistakes mistakes) => BooksOf(source, hero)
        .SelectMany(book => Phrase.Read(book, source.Text(book), mistakes))
        .GroupBy(static phrase => phrase.Name)
        .Select(static sameName => sameName.Last());

    private static IEnumerable<MadeFile> Voices(SourceFolder source, string file, Mistakes mistakes)
    {
        var recipe = new Recipe(file, source.Text(file), mistakes);
        var throat = Throat.Of(recipe);
        foreach (Phrase phrase in PhrasesOf(source, recipe.Name, mistakes))
        {
            float[] samples = new Speaker(throat, seed: phrase.Name.Sum(static letter => letter)).Say(phrase.Syllables);
            yield return new MadeFile($"sounds/vo_{recipe.Name}_{phrase.Name}.wav", new Synthesiser(Speaker.Rate, samples).ToWav());
        }
    }
}
