/*
 * Compares the authored files, the made files and the lists that name them, and adds what does not
 * fit to the shared mistakes. Run calls the separate checks first, then works out which paths a
 * bundle rule takes, and uses that for two questions: whether two files answer to one name, and
 * whether each asset named by the data can be found. It needs the complete list of made paths, so
 * it comes after all makers are known.
 */
namespace Vandrix.ContentTool;

/// <summary>The mistakes that no single maker sees, because they lie between files.</summary>
internal static class WholeCheck
{
    private const string Credits = "CREDITS.csv";

    /// <summary>Our own content is text, so these came from somewhere else.</summary>
    private static readonly string[] s_foreign = [".ttf", ".otf", ".png", ".jpg", ".webp", ".svg", ".ogg", ".wav"];

    /// <summary>Components that end the effect that they are on.</summary>
    private static readonly string[] s_endings =
        ["KyDestroyTimer", "KyBattleFxInOutEffect", "YbLinkModelParticle", "KyFxHeroSkill", "KyBattleSkillFreezingWave"];

    /// <param name="made">the paths of all made files</param>
    /// <param name="read">gives the bytes of one of them</param>
    public static void Run(SourceFolder source, string[] made, Func<string, byte[]> read, Mistakes mistakes)
    {
        string[] authored = source.Files("", "");
        new Contract(source).CheckAnimators(mistakes);
        CheckCredits(source, authored, mistakes);
        CheckEffects(source, authored, mistakes);
        GameWords.Check(source, mistakes);
        var rules = new BundleRules(source, mistakes);
        // A ".texture" only tells how its picture is drawn.
        string[] assets = [.. authored.Concat(made)
            .Where(static path => !path.EndsWith(".texture", StringComparison.Ordinal))
            .Order(StringComparer.Ordinal)];
        // Only paths that a rule puts into a bundle can collide. The ordinal order above decides
        // which file of a group comes first and is named as the winner; the others are reported.
        string[] bundled = [.. assets.Where(path => rules.Find(path) is not null)];
        foreach (IGrouping<string, string> same in bundled.GroupBy(SearchName))
            foreach (string path in same.Skip(1))
                mistakes.Add(path, 0, 0, $"the game asks for it as \"{same.Key}\" and would get {same.First()}");
        // The list of named assets is itself a made file, so it is read only if it is among them.
        if (made.Contains(NamedAsset.List))
            CheckNamed(NamedAsset.Read(read(NamedAsset.List)), [.. assets.Select(NameOf)], [.. bundled.Select(NameOf)], mistakes);
    }

    private static void CheckNamed(IEnumerable<NamedAsset> named, HashSet<string> all, HashSet<string> bundled, Mistakes mistakes)
    {
        foreach (NamedAsset asset in named)
        {
            // A name may hold alternatives, "a|b", and one of them in a bundle is enough. If none
            // is, a file that exists outside the bundles gets a different message from one that
            // does not exist.
            string[] names = asset.Name.Split('|');
            if (names.Any(bundled.Contains)) continue;
            string what = names.FirstOrDefault(all.Contains) is { } found
                ? $"\"{found}\" lies in no bundle, where the game looks for it"
                : $"nothing makes \"{names[0]}\"{NearestName.Hint(names[0], bundled)}";
            mistakes.Add(asset.File, asset.Line, asset.Column, $"{asset.Field}: {what}");
        }
    }

    private static void CheckCredits(SourceFolder source, string[] authored, Mistakes mistakes)
    {
        // A missing list is read as empty text, so the check goes on. It works both ways: rows
        // without a file, then foreign files without a row.
        var credits = new CsvFile(Credits, source.Has(Credits) ? source.Text(Credits) : "", mistakes);
        foreach (CsvRow row in credits.Rows.Where(row => !source.Has(row.Cells[0].Text)))
            credits.Mistake(row, row.Cells[0], $"file: there is no \"{row.Cells[0].Text}\"");
        foreach (string path in authored.Where(static path => s_foreign.Contains(Path.GetExtension(path)))
            .Except(credits.Rows.Select(static row => row.Cells[0].Text)))
            mistakes.Add(path, 0, 0, $"{Credits} does not tell who made it, and under which licence");
    }

    /// <summary>One that nests another template ends as that does.</summary>
    private static void CheckEffects(SourceFolder source, string[] authored, Mistakes mistakes)
    {
        foreach (string path in authored.Where(
            static path => Path.GetFileName(path).StartsWith("fx_", StringComparison.Ordinal) && Path.GetExtension(path) == ".tree"))
        {
            (int Number, Word[] Words)[] lines = [.. Word.Lines(source.Text(path))];
            // An empty file is passed over, and so is one with "<" in its first line, which nests
            // a template. Otherwise one ending anywhere in the file is enough.
            if (lines.Length == 0
                || lines[0].Words.Any(static word => word.Text == "<")
                || lines.Any(static line => line.Words.Any(static word => s_endings.Contains(word.Text))))
                continue;
            mistakes.Add(path, lines[0].Number, 1, $"this effect never ends: it needs one of {string.Join(", ", s_endings)}");
        }
    }

    private static string NameOf(string path) => Path.ChangeExtension(path, null);
    /// <summary>
    /// Scenes are told apart by file name alone, so two with the same name in different folders
    /// collide. Other files keep their folder and lose only the extension, so "a/x.png" and
    /// "a/x.jpg" collide.
    /// </summary>
    private static string SearchName(string path) => BundleRules.IsScene(path) ? Path.GetFileNameWithoutExtension(path) : NameOf(path);
}
