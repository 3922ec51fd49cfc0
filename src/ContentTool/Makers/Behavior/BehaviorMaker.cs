using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Joins each computer player's behaviour tree with the files that it includes, and checks it.</summary>
internal static class BehaviorMaker
{
    private const string Folder = "ai", Extension = ".bt", WholeTree = "bt_";

    public static IEnumerable<Job> Jobs(SourceFolder source)
    {
        string[] files = source.Files(Folder, Extension);
        if (files.Length == 0) return [];
        return [new Job("behaviour trees", files, ["Makers/Behavior"], mistakes => Make(source, files, mistakes))];
    }

    private static IEnumerable<MadeFile> Make(SourceFolder source, string[] files, Mistakes mistakes)
    {
        LabelTexts.Register();                          // loads the game's assembly, which has the tasks
        var found = new HashSet<SourceError>();
        foreach (string file in files.Where(static file => Path.GetFileName(file).StartsWith(WholeTree, StringComparison.Ordinal)))
        {
            var lines = new List<BehaviorOutline.Line>();
            Include(source, file, lines, [], found);
            found.UnionWith(new BehaviorOutline(lines).Check());
            yield return new MadeFile(
                $"Battle/AI/{Path.GetFileNameWithoutExtension(file)}.behavior", Encoding.UTF8.GetBytes(string.Join('\n', lines)));
        }
        foreach (SourceError mistake in found) mistakes.Add(mistake.File, mistake.Line, mistake.Column, mistake.Text);
    }

    private static void Include(
        SourceFolder source, string file, List<BehaviorOutline.Line> lines, HashSet<string> included, HashSet<SourceError> found)
    {
        if (!included.Add(file)) return;
        foreach (BehaviorOutline.Line line in BehaviorOutline.Line.AllOf(source.Text(file), file))
        {
            if (line.Words is not ["include", var name]) lines.Add(line);
            else if (source.Has($"{Folder}/{name}{Extension}")) Include(source, $"{Folder}/{name}{Extension}", lines, included, found);
            else found.Add(line.Mistake($"there is no file {Folder}/{name}{Extension}"));
        }
    }
}
