/*
 * Turns a scene's name into a path and builds its objects from the first store that holds the
 * file. Build hands the placed nested templates to ContentWatch, which later calls Place to get
 * fresh ones for the same path. Both go through the private Build, which parses, decodes and
 * builds anew on each call.
 */
using System.Text;

namespace Engine;

/// <summary>The scenes that ship with the program: `scenes/NAME.tree` in the content folder.</summary>
internal sealed class ContentScenes : ISceneSource
{
    public const string Folder = "scenes/";
    private const string Extension = ".tree";

    public static string PathOf(string name) => Folder + name + Extension;

    public IReadOnlyList<SceneObject>? Build(string name)
    {
        List<SceneObject>? roots = Build(PathOf(name), out List<TreePlacement> placed);
        ContentWatch.Remember(placed);
        return roots;
    }

    public bool Has(string name) => Resources.Stores.Any(store => store.Files.Find(PathOf(name)) is not null);

    /// <summary>The nested templates of a scene, built anew.</summary>
    public static List<TreePlacement> Place(string path)
    {
        Build(path, out List<TreePlacement> placed);
        return placed;
    }

    /// <summary><see cref="Scenes.First"/> is 0; the others follow by their names.</summary>
    public int BuildIndexOf(string name)
    {
        if (name == Scenes.First) return 0;
        IEnumerable<string> scenes =
            Resources.Stores.SelectMany(static s => s.Files.Paths).Where(static p => p.StartsWith(Folder, StringComparison.Ordinal));
        // Sorted by ordinal, so the numbers don't depend on the order of the stores: with "cave"
        // and "attic" beside the first scene, "attic" gets 1 and "cave" 2. A name found in several
        // stores counts once.
        string[] names = [.. scenes.Select(static p => Path.GetFileNameWithoutExtension(p))
            .Where(static n => n != Scenes.First)
            .Distinct()
            .Order(StringComparer.Ordinal)];
        return Array.IndexOf(names, name) + 1;
    }

    private static List<SceneObject>? Build(string path, out List<TreePlacement> placed)
    {
        placed = [];
        foreach (AssetStore store in Resources.Stores)
        {
            if (store.Files.Find(path) is null) continue;
            TreeFile file = TreeParser.Parse(path, Encoding.UTF8.GetString(store.Files.Read(path)));
            // Errors are only reported; what could be parsed is still built.
            file.Errors.ForEach(SourceErrors.Report);
            store.DecodeAhead(file);
            return TreeBuilder.Build(file, store, null, out placed);
        }
        return null;
    }
}
