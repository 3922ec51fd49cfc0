using System.Text.RegularExpressions;

namespace Vandrix.Tests;

/// <summary>What README and docs speak of is there: a renamed class or a moved folder is renamed on the pages as well.</summary>
public sealed partial class PagesTests
{
    private static readonly string s_root = FindRoot();

    [GeneratedRegex(@"```.*?```", RegexOptions.Singleline)]
    private static partial Regex Block { get; }

    [GeneratedRegex(@"`([^`\n]+)`")]
    private static partial Regex Code { get; }

    [GeneratedRegex(@"^(src|content|tests|bench|docs|scripts)/[\w./-]+$")]
    private static partial Regex Place { get; }

    /// <summary>Words such as KyTimer; one with three dots behind it is only a beginning.</summary>
    [GeneratedRegex(@"\b[A-Z]\w*[a-z][A-Z]\w*\b(?!\.\.\.)")]
    private static partial Regex Name { get; }

    [GeneratedRegex(@"\]\((?!https?:)([^)#\s]*)(?:#([^)\s]+))?\)")]
    private static partial Regex Link { get; }

    /// <summary>What examples make up, what stands for any name, and what only a run leaves behind.</summary>
    [GeneratedRegex(@"[Gg]arden|Fruit|\bSome[A-Z]|FILE|NAME|GROUP|/bin/")]
    private static partial Regex Invented { get; }

    private static IEnumerable<string> Pages => [Path.Combine(s_root, "README.md"), .. Directory.EnumerateFiles(Path.Combine(s_root, "docs"), "*.md")];

    [Test]
    public void Places_and_names_on_the_pages_exist()
    {
        HashSet<string> words = WordsOfTheHouse();
        List<string> missing = [];
        foreach (string page in Pages)
        {
            foreach (Match code in Code.Matches(Block.Replace(File.ReadAllText(page), "")))
            {
                string text = code.Groups[1].Value;
                if (Invented.IsMatch(text)) continue;
                if (Place.IsMatch(text) && !Path.Exists(Path.Combine(s_root, text))) missing.Add($"{Path.GetFileName(page)}: {text}");
                missing.AddRange(Name.Matches(text).Where(name => !words.Contains(name.Value)).Select(name => $"{Path.GetFileName(page)}: {name.Value}"));
            }
        }
        Assert.That(missing, Is.Empty);
    }

    [Test]
    public void Links_lead_to_pages_and_their_headings()
    {
        List<string> broken = [];
        foreach (string page in Pages)
        {
            foreach (Match link in Link.Matches(Block.Replace(File.ReadAllText(page), "")))
            {
                string target = link.Groups[1].Length > 0 ? Path.Combine(Path.GetDirectoryName(page)!, link.Groups[1].Value) : page;
                if (!Path.Exists(target) || (link.Groups[2].Success && !AnchorsOf(target).Contains(link.Groups[2].Value)))
                    broken.Add($"{Path.GetFileName(page)}: {link.Value[2..^1]}");
            }
        }
        Assert.That(broken, Is.Empty);
    }

    private static IEnumerable<string> AnchorsOf(string page) =>
        from line in File.ReadLines(page)
        where line.StartsWith('#')
        select Regex.Replace(line.TrimStart('#').Trim().ToLowerInvariant(), @"[^\w\- ]", "").Replace(' ', '-');

    /// <summary>All words of code and content without remarks, and of the files' names.</summary>
    private static HashSet<string> WordsOfTheHouse()
    {
        HashSet<string> words = [.. Directory.EnumerateFiles(s_root).Select(static file => Path.GetFileNameWithoutExtension(file))];
        foreach (string folder in (string[])["src", "content", "tests", "bench"])
        {
            foreach (string file in Directory.EnumerateFiles(Path.Combine(s_root, folder), "*", SearchOption.AllDirectories))
            {
                string path = file[s_root.Length..].Replace('\\', '/');
                if (path.Contains("/bin/") || path.Contains("/obj/")) continue;
                Add(Path.GetFileName(path));
                if (Path.GetExtension(path) is ".cs" or ".csproj" or ".proto" or ".tree" or ".anim" or ".csv")
                    foreach (string line in File.ReadLines(file)) Add(line.Split("//")[0]);
            }
        }
        return words;

        void Add(string text)
        {
            foreach (ValueMatch word in Regex.EnumerateMatches(text, @"\w+")) words.Add(text.Substring(word.Index, word.Length));
        }
    }

    private static string FindRoot()
    {
        string folder = TestContext.CurrentContext.TestDirectory;
        while (!File.Exists(Path.Combine(folder, "docs/contributing.md"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
