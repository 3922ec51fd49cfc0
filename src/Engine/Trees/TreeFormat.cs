/*
 * Decodes a `.tree` file's bytes into a TreeFile, names the assets it needs, and builds the scene
 * objects from it. Mistakes in the text do not stop Decode: they wait in the TreeFile until Build
 * reports them to the store.
 */
using System.Text;

namespace Engine;

/// <summary>Templates as text.</summary>
internal sealed class TreeFormat() : AssetFormat(typeof(SceneObject), "", ".tree")
{
    public override object Decode(string name, byte[] bytes) => TreeParser.Parse(name, Encoding.UTF8.GetString(bytes));

    public override bool HasNeeds => true;

    public override IEnumerable<(string Name, Type Type)> Needs(object decoded, string path) => TreeNeeds.Of((TreeFile)decoded);

    public override EngineObject? Complete(object decoded, AssetStore store, string path) =>
        Build((TreeFile)decoded, store, roots => store.Keep(new AssetKey(path, this), roots[0]));

    public static SceneObject? Build(TreeFile file, AssetStore store, Action<List<SceneObject>>? started = null)
    {
        foreach (SourceError error in file.Errors) store.Report(error);
        if (file.Roots.Count > 1) store.Report(new SourceError(file.Name, 0, 0, "a template has one root object"));
        // Only an empty file without errors gets this message; otherwise the errors just reported
        // explain why no root is left.
        if (file.Roots.Count == 0 && file.Errors.Count == 0) store.Report(new SourceError(file.Name, 0, 0, "there is no object in it"));
        if (file.Roots.Count == 0) return null;
        return TreeBuilder.Build(file, store, started)[0];
    }
}
