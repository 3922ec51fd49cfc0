using System.Text;

namespace Engine;

/// <summary>The scenes that ship with the program: `scenes/NAME.tree` in the content folder.</summary>
internal sealed class ContentScenes : ISceneSource
{
    public const string Folder = "scenes/";
    private const string Extension = ".tree";

    public IReadOnlyList<SceneObject>? Build(string name)
    {
        foreach (AssetStore store in Resources.Stores)
        {
            if (store.Files.Find(Folder + name + Extension) is not { } path) continue;
            TreeFile file = TreeParser.Parse(path, Encoding.UTF8.GetString(store.Files.Read(path)));
            file.Errors.ForEach(SourceErrors.Report);
            return TreeBuilder.Build(file, store);
        }
        return null;
    }

    /// <summary>"Boot" is 0; the others follow by their names.</summary>
    public int BuildIndexOf(string name)
    {
        if (name == "Boot") return 0;
        IEnumerable<string> all = Resources.Stores.SelectMany(static s => s.Files.Paths).Where(static p => p.StartsWith(Folder, StringComparison.Ordinal) && p.EndsWith(Extension, StringComparison.Ordinal));
        string[] names = [.. all.Select(static p => p[Folder.Length..^Extension.Length]).Where(static n => n != "Boot").Distinct().Order(StringComparer.Ordinal)];
        return Array.IndexOf(names, name) + 1;
    }
}
