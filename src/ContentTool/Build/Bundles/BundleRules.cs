using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

/// <summary>
/// Which assets go into which bundle: "bundles.csv". The first line that fits an asset counts. "*" stands for anything,
/// "{hero}" and "{stage}" for the file name of each of those, "{name}" for the asset's own. What no line takes ships with the program. A line
/// without assets gives flags to bundles that others make.
/// </summary>
internal sealed class BundleRules
{
    private const string FileName = "bundles.csv";
    private static readonly string[] s_flags = ["encrypted", "ondemand", "ships", "stagemaker"];
    private readonly List<Rule> _rules = [];

    /// <summary>By the bundle's name.</summary>
    private readonly Dictionary<string, string[]> _moreFlags = [];

    private sealed record Rule(string Bundle, Regex Assets, string Package, string[] Flags);

    public BundleRules(SourceFolder source, Mistakes mistakes)
    {
        if (!source.Has(FileName)) return;
        var file = new CsvFile(FileName, source.Text(FileName), mistakes);
        string heroes = AnyOf("heroes"), stages = AnyOf("stages");
        foreach (CsvRow row in file.Rows)
        {
            string Cell(string column) => CsvFile.Cell(row, file.ColumnOf(column)).Text;
            string pattern = string.Join(
                '|', Cell("assets").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Regex.Escape)).Replace("\\*", ".*")
                .Replace("\\{hero}", $"(?<hero>{heroes})").Replace("\\{stage}", $"(?<stage>{stages})");
            string[] flags = Cell("flags").Split(' ', StringSplitOptions.RemoveEmptyEntries);
            foreach (string flag in flags.Except(s_flags))
                file.Mistake(
                    row, CsvFile.Cell(row, file.ColumnOf("flags")), $"there is no flag \"{flag}\"{NearestName.Hint(flag, s_flags)}");
            if (pattern.Length > 0) _rules.Add(new Rule(Cell("bundle"), new Regex($"^(?:{pattern})$"), Cell("package"), flags));
            else foreach (string bundle in Cell("bundle").Split(' ')) _moreFlags[bundle] = flags;
        }

        string AnyOf(string folder) =>
            string.Join('|', source.Files(folder, ".txt").Select(static path => Regex.Escape(Path.GetFileNameWithoutExtension(path))));
    }

    /// <summary>Templates in "Scenes" are scenes, which the game loads by their bare names.</summary>
    public static bool IsScene(string path) => path.StartsWith("Scenes/", StringComparison.Ordinal);

    /// <summary>Null for what ships with the program.</summary>
    public (string Bundle, string Package, string[] Flags)? Find(string path)
    {
        string name = path[..^Path.GetExtension(path).Length];
        foreach (Rule rule in _rules)
        {
            Match match = rule.Assets.Match(name);
            if (!match.Success) continue;
            string Fill(string text) =>
                text.Replace("{hero}", match.Groups["hero"].Value)
                    .Replace("{stage}", match.Groups["stage"].Value)
                    .Replace("{name}", Path.GetFileName(name));
            string bundle = Fill(rule.Bundle);
            return (bundle, Fill(rule.Package), [.. rule.Flags, .. _moreFlags.GetValueOrDefault(bundle, [])]);
        }
        return null;
    }
}
