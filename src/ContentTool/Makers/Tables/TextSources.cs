using System.Text;
using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

/// <summary>The authored texts of all groups, in all languages.</summary>
internal sealed partial class TextSources
{
    private const string English = "en";

    /// <summary>Only servers send these, so the game gets no such group.</summary>
    private const string ServerGroup = "Server";

    /// <summary>The columns that hold a language, and what its assets end with.</summary>
    private static readonly (string Column, KyLanguageDefine.LanguageId Language)[] s_languages =
    [
        (English, KyLanguageDefine.LanguageId.US),
        ("zh-Hant", KyLanguageDefine.LanguageId.CN_T),
    ];

    private readonly Dictionary<string, CsvFile> _groups = [];
    private readonly Dictionary<string, HashSet<string>> _ids = [];

    public TextSources(SourceFolder source, KitRows rows)
    {
        Font[] fonts = [.. source.Files("fonts", ".font").Select(path => FontOf(source, path))];
        foreach ((string group, CsvFile file) in rows.Texts)
        {
            if (group != ServerGroup && !KyMasterDataText.s_GroupName.Contains(group))
                file.Mistake($"the game has no texts called {group}{NearestName.Hint(group, KyMasterDataText.s_GroupName)}");
            _groups[group] = file;
            string[] columns = ["id", .. s_languages.Select(static language => language.Column)];
            if (!file.Header.Select(static cell => cell.Text).SequenceEqual(columns))
                file.MistakeInHeader(file.Header[0], $"the columns are {string.Join(",", columns)}");
            else Check(group, file, fonts);
        }
    }

    /// <exception cref="FormatException">the group has no such text</exception>
    public int KeyOf(TEXT_GROUP_INDEX group, string id)
    {
        string name = KyMasterDataText.s_GroupName[(int)group];
        if (!_ids.TryGetValue(name, out HashSet<string>? ids) || !ids.Contains(id))
            throw new FormatException($"texts/{name}.csv has no \"{id}\"{NearestName.Hint(id, ids ?? [])}");
        return id.GetHashCodeCompatible();
    }

    /// <summary>The game waits for each group, so those without a source are there as well.</summary>
    public IEnumerable<MadeFile> Make() =>
        from name in KyMasterDataText.s_GroupName from language in s_languages select Make(name, language.Column, language.Language);

    private MadeFile Make(string name, string column, KyLanguageDefine.LanguageId language)
    {
        var list = new KyMasterDataTextList();
        if (_groups.TryGetValue(name, out CsvFile? file))
            foreach (CsvRow row in file.Rows)
            {
                string text = CsvFile.Cell(row, file.ColumnOf(column)).Text;
                if (text.Length == 0) text = CsvFile.Cell(row, file.ColumnOf(English)).Text;
                list.recordList.Add(
                    new KyMasterDataTextRecord { key = row.Cells[0].Text.GetHashCodeCompatible(), text = text.Replace("\\n", "\n") });
            }
        return new MadeFile(
            $"MasterData/vdx_Text_{name}_{KyLanguageDefine.s_LanguagePostfix[(int)language]}.records", RecordFormat.Encode(list));
    }

    private void Check(string group, CsvFile file, Font[] fonts)
    {
        HashSet<string> ids = _ids[group] = [];
        var keys = new Dictionary<int, string>();
        foreach (CsvRow row in file.Rows)
        {
            CsvCell id = row.Cells[0];
            if (!Id().IsMatch(id.Text)) file.Mistake(row, id, $"\"{id.Text}\" is no name of a text: those are written TX_LIKE_THIS");
            else if (!ids.Add(id.Text)) file.Mistake(row, id, $"{id.Text} is there already");
            else if (!keys.TryAdd(id.Text.GetHashCodeCompatible(), id.Text))
                file.Mistake(row, id, $"{id.Text} has the same key as {keys[id.Text.GetHashCodeCompatible()]}: change one of the names");
            string[] wanted = PlaceholdersOf(CsvFile.Cell(row, 1).Text);
            for (int i = 1; i <= s_languages.Length; i++)
            {
                CsvCell cell = CsvFile.Cell(row, i);
                if (cell.Text.Length == 0) continue;
                string[] found = PlaceholdersOf(cell.Text);
                if (!found.SequenceEqual(wanted))
                    file.Mistake(row, cell, $"{id.Text}: the English text has {Listed(wanted)}, this one has {Listed(found)}");
                foreach (Font font in fonts)
                    if (MissingIn(font, cell.Text) is { Length: > 0 } missing)
                        file.Mistake(row, cell, $"{id.Text}: the font {font.Name} lacks {missing}");
            }
        }
    }

    /// <summary>What code puts values in place of, each once, sorted.</summary>
    private static string[] PlaceholdersOf(string text) =>
        [.. Placeholder().Matches(text).Select(static match => match.Value).Distinct().Order(StringComparer.Ordinal)];

    private static string Listed(string[] placeholders) => placeholders.Length == 0 ? "no placeholder" : string.Join(" ", placeholders);

    private static string MissingIn(Font font, string text) =>
        string.Join(
            " ",
            text.Replace("\\n", "")
                .EnumerateRunes()
                .Distinct()
                .Where(character => font.Find(character) is { IsVisible: true, Id: 0 })
                .Select(static character => character.ToString()));

    private static Font FontOf(SourceFolder source, string path)
    {
        string folder = path[..(path.LastIndexOf('/') + 1)];
        string[] faces = source.Text(path).Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        return new Font(Path.GetFileNameWithoutExtension(path), [.. faces.Select(face => source.Bytes(folder + face))]);
    }

    [GeneratedRegex("^[A-Za-z_][A-Za-z0-9_]*$")]
    private static partial Regex Id();

    [GeneratedRegex("""\{[\w:/.% ]+\}|[%#$][a-z_]+""")]
    private static partial Regex Placeholder();
}
