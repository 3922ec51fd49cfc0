using System.Text;

namespace Engine;

/// <summary>What ships with the program: assets by their path in the content folder, without extension.</summary>
public static class Resources
{
    internal const string StylesPath = "styles.tree";
    private static readonly List<AssetStore> s_stores = [];
    private static readonly string[] s_usualFolders = UsualFolders();
    private static string[] s_folders = s_usualFolders;
    private static HashSet<string> s_bundled = [];
    private static TreeFile? s_styles;

    static Resources() => Scenes.UnusedAssetsDropped += static () => Array.ForEach(AssetStores.All, static store => store.DropUnused());

    /// <summary>
    /// The first ones come first. Setting them forgets all that was loaded. Of the usual ones only what ships is found, also out of the
    /// source tree: the rest is left to the game's loader, which has it from bundles. Tools and tests that want all set a copy.
    /// </summary>
    public static IReadOnlyList<string> Folders
    {
        get => s_folders;
        set
        {
            s_folders = value == s_usualFolders ? s_usualFolders : [.. value];
            Forget();
        }
    }

    internal static IReadOnlyList<AssetStore> Stores
    {
        get
        {
            if (s_stores.Count > 0) return s_stores;
            s_bundled = Folders == s_usualFolders && File.Exists(BundledList) ? [.. File.ReadLines(BundledList)] : [];
            foreach (string folder in Folders) s_stores.Add(new AssetStore(new FolderFiles(folder, s_bundled)));
            s_stores.ForEach(AssetStores.AddLast);
            return s_stores;
        }
    }

    /// <summary>The build tells here what lies only in bundles.</summary>
    private static string BundledList => Path.Combine(s_usualFolders[^1], "../bundles.txt");

    /// <summary>The styles of all templates; null when there is no such file.</summary>
    internal static TreeFile? Styles
    {
        get
        {
            if (s_styles is not null) return s_styles;
            foreach (AssetStore store in Stores)
            {
                if (store.Files.Find(StylesPath) is not { } path) continue;
                s_styles = TreeParser.Parse(path, Encoding.UTF8.GetString(store.Files.Read(path)));
                s_styles.Errors.ForEach(SourceErrors.Report);
                break;
            }
            return s_styles;
        }
    }

    /// <summary>None when there is nothing of that path and type. Code copies templates before it changes them.</summary>
    public static T? Load<T>(string path) where T : EngineObject
    {
        foreach (AssetStore store in Stores)
            if (store.Load(path, typeof(T)) is T found) return found;
        TellIfBundled<T>(path);
        return null;
    }

    /// <summary>The same without holding up the frame.</summary>
    public static AsyncStep<T?> LoadAsync<T>(string path) where T : EngineObject
    {
        foreach (AssetStore store in Stores)
        {
            if (!store.Has(path, typeof(T))) continue;
            var step = new AsyncStep<T?>();
            AsyncStep<EngineObject?> loaded = store.LoadAsync(path, typeof(T));
            loaded.Completed += () => step.Finish(loaded.Result as T);
            return step;
        }
        TellIfBundled<T>(path);
        return AsyncStep.Done<T?>(null);
    }

    /// <summary>Everything of a type whose path begins with the folder's, in the order of the names.</summary>
    public static T[] LoadAll<T>(string folder) where T : EngineObject =>
        [.. Names<T>(folder).Select(Load<T>).Where(static asset => asset != null).Select(static asset => asset!)];

    /// <summary>The paths of the same without loading them; it looks through all files.</summary>
    public static string[] Names<T>(string folder) where T : EngineObject
    {
        string start = folder.Length == 0 ? "" : folder.TrimEnd('/') + "/";
        IEnumerable<string> names = from format in AssetFormats.For(typeof(T))
                                    from store in Stores
                                    from path in store.Files.Paths
                                    where path.StartsWith(start, StringComparison.Ordinal) && format.Reads(path)
                                    select path[..^format.Extensions.First(path.EndsWith).Length];
        return [.. names.Distinct().Order(StringComparer.Ordinal)];
    }

    /// <summary>Adds what is in memory, bundles included.</summary>
    public static void FindLoaded<T>(ICollection<T> result) where T : EngineObject =>
        Array.ForEach(AssetStores.All, store => store.FindLoaded(result));

    /// <summary>Builds a template from a text, for tests and tools. It can use all that ships with the program.</summary>
    /// <param name="name">what messages call the text</param>
    public static SceneObject Read(string text, string name = "text")
    {
        TreeFile file = TreeParser.Parse(name, text);
        file.Errors.ForEach(SourceErrors.Report);
        List<SceneObject> roots = TreeBuilder.Build(file, Stores[0]);
        return roots.Count == 1 ? roots[0] : throw new ArgumentException($"{roots.Count} root objects: a template has one.");
    }

    /// <summary>Every file that an asset is put together from.</summary>
    internal static IReadOnlySet<string> FilesOf(string name, Type type)
    {
        var paths = new HashSet<string>(StringComparer.Ordinal);
        _ = Stores.Any(store => store.AddFiles(name, type, paths));
        return paths;
    }

    /// <summary>Everything is read anew when it is next asked for.</summary>
    internal static void Forget()
    {
        s_stores.ForEach(AssetStores.Remove);
        s_stores.Clear();
        s_styles = null;
        SourceErrors.Forget();
    }

    private static void TellIfBundled<T>(string path)
    {
        if (s_bundled.Count == 0) return;
        if (AssetFormats.For(typeof(T)).Any(format => format.Extensions.Any(ending => s_bundled.Contains(path + ending))))
            Log.Error($"\"{path}\" is loaded as if it shipped with the program, but lies only in a bundle (content/bundles.csv).");
    }

    /// <summary>
    /// Beside the program. Where it runs out of the source tree: the authored files above it, and what was made out of them.
    /// </summary>
    private static string[] UsualFolders()
    {
        for (string? folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
            if (Directory.Exists(Path.Combine(folder, "content")))
                return [Path.Combine(folder, "content"), Path.Combine(folder, "artifacts/content")];
        return [Path.Combine(AppContext.BaseDirectory, "content")];
    }
}
