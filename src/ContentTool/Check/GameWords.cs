/*
 * Reads a table of preferred words and reports where the content uses a refused one. The
 * constructor turns the rows into a map from refused to better word and into one regular
 * expression. Check then goes through each kind of content file line by line, cuts out the texts
 * with the pattern for that kind, and passes them to RefusedIn.
 */
using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

/// <summary>One thing has one name: finds the names that the list of the game's words refuses.</summary>
internal sealed partial class GameWords
{
    /// <summary>The list, below the content folder. Its tables tell in the last column what is refused.</summary>
    public const string Page = "../docs/words.md";

    private readonly Dictionary<string, string> _better = [];
    /// <summary>
    /// Null if nothing is refused, because an empty pattern would match at each place.
    /// </summary>
    private readonly Regex? _refused;

    /// <param name="page">rows of "| what | English | Chinese | refused, refused |"</param>
    public GameWords(string page)
    {
        foreach (string line in page.Split('\n').Where(static line => line.StartsWith('|')))
        {
            // The outer bars give an empty first and last part, so a row with four columns has six
            // parts; other rows are skipped.
            if (line.Split('|', StringSplitOptions.TrimEntries) is not ["", _, var english, var chinese, var refused, ""]) continue;
            // "Not" is the heading and "---" the line below it. The first character decides
            // whether the English or the Chinese name is offered instead.
            foreach (string word in refused.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
                if (word != "Not" && !word.StartsWith('-')) _better[word.ToLowerInvariant()] = word[0] < 128 ? english : chinese;
        }
        if (_better.Count > 0) _refused = new Regex(string.Join('|', _better.Keys.Select(Pattern)), RegexOptions.IgnoreCase);
    }

    public static void Check(SourceFolder source, Mistakes mistakes)
    {
        if (!source.Has(Page)) return;
        var words = new GameWords(source.Text(Page));
        (string Folder, string Extension, Regex Texts)[] places =
        [
            ("texts", ".csv", AfterId()), (Kit.Root, ".txt", WithBothLanguages()), ("stories", ".txt", Whole()), ("web", ".html", Whole()),
            ("ui", ".tree", Quoted()),
        ];
        foreach ((string folder, string extension, Regex texts) in places)
            foreach (string path in source.Files(folder, extension))
            {
                int number = 0;
                foreach (string line in source.Text(path).Split('\n'))
                {
                    number++;
                    foreach (Match text in texts.Matches(line))
                        foreach ((int at, string word, string better) in words.RefusedIn(text.Value))
                            mistakes.Add(path, number, text.Index + at + 1, $"the game says \"{better}\", not \"{word}\" (docs/words.md)");
                }
            }
    }

    public IEnumerable<(int At, string Word, string Better)> RefusedIn(string text) =>
        _refused is null ? [] : _refused.Matches(text).Select(match => (match.Index, match.Value, _better[match.Value.ToLowerInvariant()]));

    /// <summary>
    /// Words that start with an ASCII character match only whole, so "hero" is not found in
    /// "heroes". Chinese has no spaces between words, so its words match anywhere.
    /// </summary>
    private static string Pattern(string word) => word[0] < 128 ? $@"(?<!\w){Regex.Escape(word)}(?!\w)" : Regex.Escape(word);

    [GeneratedRegex("(?<=^[A-Za-z0-9_]+,).+")]
    private static partial Regex AfterId();

    [GeneratedRegex(@"(?<=^  [a-z_]+ ).+ \| .+")]
    private static partial Regex WithBothLanguages();

    [GeneratedRegex(".+")]
    private static partial Regex Whole();

    [GeneratedRegex("(?<=\")[^\"]+(?=\")")]
    private static partial Regex Quoted();
}
