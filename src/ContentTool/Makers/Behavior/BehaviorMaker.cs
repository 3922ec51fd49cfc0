using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Joins each computer player's behaviour tree with the files that it includes, and checks it.</summary>
internal static class BehaviorMaker
{
    private const string Folder = "ai", Extension = ".bt", OwnTree = "tree" + Extension;

    /// <summary>The game's list of tasks is made for one thread.</summary>
    private static readonly Lock s_tasks = new();

    /// <summary>A hero whose kit has no tree plays as its role does.</summary>
    public static IEnumerable<Job> Jobs(SourceFolder source)
    {
        string[] common = source.Files(Folder, Extension);
        return
            from kit in Kit.OfHeroes(source)
            let tree = kit.Has(OwnTree) ? kit.PathOf(OwnTree) : $"{Folder}/{kit.Recipe().Of("role").Style}{Extension}"
            where source.Has(tree)
            select new Job("behaviour " + kit.Name, [tree, .. common], ["Makers/Behavior"], mistakes => [Make(kit, tree, mistakes)]);
    }

    private static MadeFile Make(Kit kit, string file, Mistakes mistakes)
    {
        var found = new HashSet<SourceError>();
        var lines = new List<BehaviorOutline.Line>();
        Include(kit.Source, file, lines, [], found);
        lock (s_tasks)
        {
            LabelTexts.Register();                      // loads the game's assembly, which has the tasks
            found.UnionWith(new BehaviorOutline(lines).Check());
        }
        foreach (SourceError mistake in found) mistakes.Add(mistake.File, mistake.Line, mistake.Column, mistake.Text);
        return new MadeFile($"Battle/AI/bt_{kit.Name}_cpt.behavior", Encoding.UTF8.GetBytes(string.Join('\n', lines)));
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
