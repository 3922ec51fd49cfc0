/*
 * Loads or builds the assets whose format is known and gathers the mistakes reported on the way.
 * Run passes one set of style names through the files: Check adds the styles that each tree uses,
 * and CheckUnused then builds the styles missing from the set, so it has to come last.
 */
using System.Text;

namespace Engine;

/// <summary>Reads every asset of the content folders as the game would.</summary>
public static class ContentCheck
{
    /// <returns>all mistakes, sorted by file and place</returns>
    public static List<SourceError> Run() => SourceErrors.Collect(static () =>
    {
        Resources.Forget();
        var usedStyles = new HashSet<string>();
        foreach (AssetStore store in Resources.Stores.ToArray())
            foreach (string path in store.Files.Paths)
                if (path != Resources.StylesPath) Check(store, path, usedStyles);
        if (Resources.Styles is { } styles) CheckUnused(styles, usedStyles);
    });

    private static void Check(AssetStore store, string path, HashSet<string> usedStyles)
    {
        if (!path.EndsWith(".tree", StringComparison.Ordinal))
        {
            if (AssetFormats.OfFile(path) is { } format) store.Load(new AssetKey(path, format));
            return;
        }
        // Parsed here for the style names and the root's name. The errors of this parse are
        // reported only for scenes; other trees go on to store.Load.
        TreeFile file = TreeParser.Parse(path, Encoding.UTF8.GetString(store.Files.Read(path)));
        foreach (ObjectNode root in file.Roots) CollectStyles(file, root, usedStyles);
        // Those in "Scenes" go into bundles.
        if (path.StartsWith(ContentScenes.Folder, StringComparison.OrdinalIgnoreCase))
        {
            file.Errors.ForEach(SourceErrors.Report);
            TreeBuilder.Build(file, store);
            return;
        }
        store.Load(new AssetKey(path, AssetFormats.Tree));
        string name = Path.GetFileNameWithoutExtension(path);
        // Only a file with a single, named root is compared, and upper and lower case count: in
        // Shop.tree a root called shop is reported.
        if (file.Roots is [{ Name: { } own } node] && own != name)
            SourceErrors.Report(file.ErrorAt(node.At, $"the root object is called like its file: {name}, not {own}"));
    }

    /// <summary>
    /// Follows the children and Over, but not the siblings of the node it is given, so the caller
    /// goes through the roots.
    /// </summary>
    private static void CollectStyles(TreeFile file, ObjectNode node, HashSet<string> into)
    {
        foreach (Piece style in node.Styles ?? []) into.Add(file[style].ToString());
        for (ObjectNode? child = node.FirstChild; child is not null; child = child.Next) CollectStyles(file, child, into);
        if (node.Over is not null) CollectStyles(file, node.Over, into);
    }

    /// <summary>The others are checked where they are used, with what the templates add to them.</summary>
    private static void CheckUnused(TreeFile styles, HashSet<string> used)
    {
        // All styles are gone through before the first is built, as one may be used by another
        // further down.
        foreach (ObjectNode style in styles.Roots) CollectStyles(styles, style, used);
        foreach (ObjectNode style in styles.Roots)
            if (!used.Contains(style.Name!))
                TreeBuilder.Build(TreeParser.Parse(styles.Name, $"{TreeText.Quote(style.Name!)} : {style.Name}"), Resources.Stores[0]);
    }
}
