/*
 * Makes one job of the authored sources and, when it runs, turns them into encoded lists. Make
 * gathers the tables, reads their cells into records, unfolds the patterns and then encodes each
 * table, with RowRules checking it first. Only after that come the rules that look from one table
 * into another, through RowOf. Mistakes are collected along the way and do not stop the making.
 */
namespace Vandrix.ContentTool;

/// <summary>
/// Turns the authored tables and texts into the lists that the game loads. They refer to each other, so all are made at once.
/// </summary>
internal static class TableMaker
{
    private static readonly string[] s_code =
    [
        "Makers/Tables", "Makers/Kits/Rows", "Makers/Stories", "Makers/Voices", "Makers/Recipes", "Build/Files", "Game/masterdata", "Game/minigame/scenario", .. MakersCode.Records,
    ];

    /// <summary>The object that carries all tables in the game.</summary>
    private const string Carrier = "system/MasterData.tree";

    public static IEnumerable<Job> Jobs(SourceFolder source)
    {
        string[] tables = source.Files("tables", ".csv"), others = [.. source.Files("texts", ".csv"), .. source.Files("fonts", "")];
        // Make depends on more than the tables, for instance the trees that PlayRules reads and
        // the carrier that CheckCarrier reads, so they are sources of the job as well.
        others = [.. others, .. PlayRules.Trees(source), .. VoiceMaker.Books(source), .. KitRows.Sources(source),
            .. source.Files(KitRows.StoryFolder, ".txt")];
        if (source.Has(Carrier)) others = [.. others, Carrier];
        // Without a table there is no job, even if there are texts or fonts.
        if (tables.Length == 0) yield break;
        yield return new Job("tables", [.. tables, .. others], s_code, mistakes => Make(source, TableClass.All, mistakes))
        {
            Recipe = KitRows.RecipeLines(source),
        };
    }

    internal static List<MadeFile> Make(SourceFolder source, IReadOnlyList<TableClass> classes, Mistakes mistakes)
    {
        var authored = new KitRows(source, mistakes);
        var texts = new TextSources(source, authored);
        List<TableSource> tables = [];
        foreach ((string name, CsvFile file) in authored.Tables)
        {
            // A name fits a class exactly or, for a class with many assets, by the longest
            // beginning, so several sources can share one class.
            if (TableClass.For(name, classes) is { } table) tables.Add(new TableSource(name, file, table));
            else file.Mistake($"the game has no table {name}{NearestName.Hint(name, classes.Select(static t => t.Name))}");
        }
        // The voices' table is made from the Hero table and the voice sources instead of being
        // read from a file, so its path is a made-up one for mistakes to show.
        string? voices = VoiceMaker.TableText(source, authored.Table("Hero"));
        if (voices is not null && TableClass.For(VoiceMaker.Table, classes) is { } ofVoices)
            tables.Add(new TableSource(VoiceMaker.Table, new CsvFile($"voices/({VoiceMaker.Table})", voices, mistakes), ofVoices));
        // A cell can name a row of another table, so the list must be complete before the first
        // cell is read.
        var reader = new CellReader(classes, tables, texts);
        List<MadeFile> made = [.. texts.Make()];
        (TableSource Table, List<ReadRow> Rows)[] read = [.. tables.Select(table => (table, Read(table, reader)))];
        // This changes the row lists in place. It has to come before encoding, or the patterns
        // themselves would go into the game's lists, and before RowOf is used, so that lookups
        // find the rows made from them. Such a row keeps the Source of its pattern, where its
        // mistakes are shown.
        Patterns.Unfold(read.Select(static pair => pair.Rows));
        foreach ((TableSource table, List<ReadRow> rows) in read) made.Add(Make(table.Name, table.Table, table.File, rows));
        made.AddRange(authored.Stories.Select(static story =>
            new MadeFile(TableClass.AssetOf(story.Name) + ".records", RecordFormat.Encode(story.Commands))));
        made.Add(NamedAsset.Write(
        [
            .. read.SelectMany(pair => pair.Rows.SelectMany(row => NamedAsset.In(pair.Table.File, row, RowOf))),
            .. authored.Stories.SelectMany(static story =>
                story.Pictures.Select(picture => new NamedAsset(story.File, picture.Line, 1, "picture", picture.Name))),
        ]));
        // Every table goes through all three checks, which pick out the rows of their own record
        // class and pass over the rest.
        foreach ((TableSource table, List<ReadRow> rows) in read)
        {
            HeroRules.Check(table.File, rows, RowOf);
            SkillRules.Check(table.File, rows);
            PlayRules.Check(table.File, rows, RowOf, source);
        }
        // The game waits for each of its tables, so those without a source are there as well.
        foreach (TableClass table in classes.Where(table => !table.HasManyAssets && !tables.Exists(t => t.Table == table)))
            made.Add(Make(table.Name, table, new CsvFile($"tables/{table.Name}.csv", "", mistakes), []));
        if (source.Has(Carrier)) CheckCarrier(source.Text(Carrier), classes, mistakes);
        return made;

        // Tables with the same record class are searched in turn and the first match wins. Equals
        // also compares the type, so an int id never matches a text "5". A table without an id
        // column yields nothing.
        object? RowOf(Type record, object id) => read.Where(pair => pair.Table.Table.Record == record)
            .SelectMany(pair => pair.Rows.Select(static row => row.Record)
            .Where(row => id.Equals(pair.Table.Id?.Field.GetValue(row)))).FirstOrDefault();
    }

    private static void CheckCarrier(string text, IReadOnlyList<TableClass> classes, Mistakes mistakes)
    {
        // Components are matched as whole words: a longer name that merely contains one does not
        // count.
        HashSet<string> words = [.. text.Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries)];
        foreach (TableClass table in classes.Where(table => !words.Contains(table.Component)))
            mistakes.Add(Carrier, 0, 0, $"{table.Component} is missing: its table would never load");
    }

    private static List<ReadRow> Read(TableSource table, CellReader reader)
    {
        var rows = new List<ReadRow>();
        foreach (CsvRow row in table.File.Rows)
        {
            // The row is kept even if cells fail, so that other rules still see it; Broken tells
            // them which columns to leave out.
            var read = new ReadRow(row, Activator.CreateInstance(table.Table.Record)!, []);
            rows.Add(read);
            for (int i = 0; i < table.Columns.Length; i++)
            {
                // An empty cell leaves the field at the value that its class gives it, and a
                // column without a field is skipped.
                if (table.Columns[i] is not { } column || CsvFile.Cell(row, i) is not { Text.Length: > 0 } cell) continue;
                // Only a FormatException counts as an author's mistake and lets the next cell be
                // read; any other exception ends the making.
                try { column.Field.SetValue(read.Record, reader.Read(column, cell.Text)); }
                catch (FormatException e)
                {
                    RowRules.Tell(table.File, row, column, e.Message);
                    read.Broken.Add(column);
                }
            }
        }
        return rows;
    }

    private static MadeFile Make(string name, TableClass table, CsvFile file, List<ReadRow> rows)
    {
        // The result is encoded whatever this finds, so a returned file does not mean that its
        // table is free of mistakes.
        RowRules.Check(file, table, rows);
        var list = (MasterList)Activator.CreateInstance(table.List)!;
        foreach (ReadRow row in rows) list.Rows.Add(row.Record);
        return new MadeFile(TableClass.AssetOf(name) + ".records", RecordFormat.Encode(list));
    }
}
