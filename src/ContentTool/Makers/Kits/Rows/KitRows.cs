namespace Vandrix.ContentTool;

/// <summary>All authored tables and groups of texts, with the rows that the kits add to them.</summary>
internal sealed partial class KitRows
{
    public const string StoryFolder = "stories";
    private const string Like = "like";

    private readonly SourceFolder _source;
    private readonly Mistakes _mistakes;
    private readonly SortedDictionary<string, CsvFile> _tables = new(StringComparer.Ordinal), _texts = new(StringComparer.Ordinal);

    public KitRows(SourceFolder source, Mistakes mistakes)
    {
        (_source, _mistakes) = (source, mistakes);
        foreach (string path in source.Files("tables", ".csv")) _tables[NameOf(path)] = new CsvFile(path, source.Text(path), mistakes);
        foreach (string path in source.Files("texts", ".csv")) _texts[NameOf(path)] = new CsvFile(path, source.Text(path), mistakes);
        foreach (Kit kit in Kit.With(source, Kit.Rows))
        {
            // The list of a hero's states is called by the id in its row.
            foreach (KitRow row in Read(kit).OrderBy(static row => row.Table.Text == States)) Add(row);
        }
        AddCostumes();
        foreach (string path in source.Files(StoryFolder, ".txt"))
        {
            var story = new StoryScript(path, source.Text(path), mistakes);
            Stories.Add(story);
            foreach ((string id, KitText text) in story.Texts) SetText(story.TextGroup, id, text);
        }
    }

    /// <summary>The console's stories, whose texts join those of the tables.</summary>
    public List<StoryScript> Stories { get; } = [];

    /// <summary>By the names of their files.</summary>
    public IReadOnlyDictionary<string, CsvFile> Tables => _tables;
    public IReadOnlyDictionary<string, CsvFile> Texts => _texts;

    /// <summary>The files of the kits that rows come from.</summary>
    public static string[] Sources(SourceFolder source) => [.. Kit.With(source, Kit.Rows).Select(static kit => kit.PathOf(Kit.Rows))];

    /// <summary>Empty when nobody has written a row of it.</summary>
    public CsvFile Table(string name) => _tables.GetValueOrDefault(name) ?? new CsvFile($"tables/{name}.csv", "row", _mistakes);

    private static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);

    private List<KitRow> Read(Kit kit)
    {
        string file = kit.PathOf(Kit.Rows);
        var rows = new List<KitRow>();
        foreach ((int line, Word[] words) in Word.Lines(kit.Text(Kit.Rows)))
        {
            if (words[0].Column > 1 && rows.Count > 0) rows[^1].Add(line, words, _mistakes);
            else if (words is [{ Text: "text" }, var group, var id, .. var text])
            {
                if (_texts.ContainsKey(group.Text)) SetText(group.Text, id.Text, KitText.Read(file, line, id, text, _mistakes));
                else _mistakes.Add(file, line, group.Column, $"no texts {group.Text}{NearestName.Hint(group.Text, _texts.Keys)}");
            }
            else if (words is [{ Column: 1 } table, var name, .. var values] && !name.Text.Contains('='))
            {
                rows.Add(new KitRow(kit, line, table, name));
                rows[^1].Add(line, values, _mistakes);
            }
            else _mistakes.Add(file, line, words[0].Column, "a row begins with its table and its name");
        }
        return rows;
    }

    private void Add(KitRow row)
    {
        if (TableClass.For(row.Table.Text, TableClass.All) is not { } table)
        {
            string hint = NearestName.Hint(row.Table.Text, TableClass.All.Select(static known => known.Name));
            Mistake(row, row.Table, $"the game has no table {row.Table.Text}{hint}");
            return;
        }
        MasterColumn[] columns = MasterColumn.Of(table.Record);
        Dictionary<string, CsvCell> cells = Pattern(row);
        cells["row"] = new CsvCell(1, row.Name);
        if (Array.Find(columns, static column => column.Rule<IdAttribute>() is not null) is { } id) cells[id.Name] = cells["row"];
        foreach ((string column, string value) in UsualValues(row)) cells[column] = new CsvCell(1, value);
        foreach ((string name, Word value) in row.Values.Where(static value => value.Name != Like))
            foreach ((string column, string text) in Spread(row, name, value, columns)) cells[column] = new CsvCell(value.Column, text);
        foreach ((string name, KitText text) in row.Texts) AddText(row, name, text, columns, cells);

        string target = row.Table.Text == States ? StatesOf(row.Kit) : row.Table.Text;
        (_tables[target] = Table(target)).Add(row.Kit.PathOf(Kit.Rows), row.Line, cells);
    }

    /// <summary>The cells of the row that this one is like; a state is like the common one of its name.</summary>
    private Dictionary<string, CsvCell> Pattern(KitRow row)
    {
        CsvFile[] files = row.Table.Text == States ? [Table(StatesOf(row.Kit)), Table(CommonStates)] : [Table(row.Table.Text)];
        string? name = row[Like]?.Text ?? (row.Table.Text == States ? row.Name : null);
        foreach (CsvFile file in files)
        {
            bool IsCalled(CsvRow other) => file.Text(other, "row") == name || file.Text(other, "id") == name || other.Cells[0].Text == name;
            if (file.Rows.Find(IsCalled) is not { } pattern) continue;
            return file.Header.Where(static head => head.Text != "remark")
                .ToDictionary(static head => head.Text, head => new CsvCell(1, file.Text(pattern, head.Text)));
        }
        if (row[Like] is { } like) Mistake(row, like, $"{row.Table.Text} has no row \"{like.Text}\" above this one");
        return [];
    }

    /// <summary>"life=1..1.5" fills "life_min" and "life_max"; "1=EFFECT:a,b,c,d" and "area=SHAPE:a,b,c" fill those of a skill.</summary>
    private IEnumerable<(string Column, string Text)> Spread(KitRow row, string name, Word value, MasterColumn[] columns)
    {
        bool Has(string column) => Array.Exists(columns, known => known.Name == column);
        if (Has(name)) return [(name, value.Text)];
        if (Has(name + "_min")) return [(name + "_min", value.Text.Split("..")[0]), (name + "_max", value.Text.Split("..")[^1])];

        string slot = "skill_type" + name;
        string[] parts = Has(slot) ? [slot, .. Enumerable.Range(1, 4).Select(number => $"{slot}_param{number}")]
            : name == "area" && Has("area_shape") ? ["area_shape", "area_length", "area_param2", "area_param3"]
            : [];
        string[] given = value.Text.Split(':', ',');
        if (given.Length <= parts.Length)
            return parts.SelectMany((part, i) => Spread(row, part, value with { Text = given.ElementAtOrDefault(i) ?? "" }, columns));

        string hint = NearestName.Hint(name, columns.Select(static column => column.Name));
        Mistake(row, value, parts.Length > 0 ? $"{name} has {parts.Length - 1} numbers at most" : $"there is no column \"{name}\"{hint}");
        return [];
    }

    private void AddText(KitRow row, string name, KitText text, MasterColumn[] columns, Dictionary<string, CsvCell> cells)
    {
        if (Array.Find(columns, column => column.Name == "text_" + name)?.Rule<TextOfAttribute>() is not { } rule)
        {
            _mistakes.Add(text.File, text.Line, 1, $"{row.Table.Text} has no column text_{name}");
            return;
        }
        string id = TextId(row, name);
        SetText(KyMasterDataText.s_GroupName[(int)rule.Group], id, text);
        cells["text_" + name] = new CsvCell(1, id);
    }

    /// <summary>A kit's text takes the place of the common one of its id.</summary>
    private void SetText(string group, string id, KitText text)
    {
        CsvFile file = _texts[group];
        file.Rows.RemoveAll(row => row.Cells[0].Text == id && row.File is null);
        file.Rows.Add(new CsvRow(text.Line, [new(1, id), new(1, text.English), new(1, text.Chinese)]) { File = text.File });
    }

    private void Mistake(KitRow row, Word word, string text) => _mistakes.Add(row.Kit.PathOf(Kit.Rows), row.Line, word.Column, text);
}
