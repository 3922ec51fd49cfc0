using System.Text;

namespace Engine;

/// <summary>
/// Downloaded assets in one file. Its assets can refer to what ships with the program and to those of other bundles that are
/// open when they are loaded.
/// </summary>
public sealed class AssetBundle : EngineObject, ISceneSource
{
    /// <summary>Scenes are templates with any number of roots.</summary>
    public const string SceneExtension = ".scene";

    private readonly PackFiles _files;
    private readonly AssetStore _store;

    internal AssetBundle(PackFiles files)
    {
        _files = files;
        _store = new AssetStore(files);
        AssetNames = [.. files.Paths];
        SceneNames = [.. files.Paths.Where(IsScene).Select(static p => Path.GetFileNameWithoutExtension(p))];
        AssetStores.AddFirst(_store);
        Scenes.Sources.Add(this);
    }

    /// <summary>Full paths with extension, sorted.</summary>
    public IReadOnlyList<string> AssetNames { get; }

    /// <summary>Without path and extension, as <see cref="Scenes.LoadAdditive"/> wants them.</summary>
    public IReadOnlyList<string> SceneNames { get; }

    /// <summary>The result is null when there is no such file or it is no bundle.</summary>
    public static AsyncStep<AssetBundle?> Open(string file) => Open(() => File.ReadAllBytes(file), file);

    /// <param name="data">must not change while the bundle is open</param>
    public static AsyncStep<AssetBundle?> Open(byte[] data) => Open(() => data, "bytes in memory");

    /// <summary>Makes the bytes of a bundle. The same files give the same bytes.</summary>
    /// <param name="root">the beginning of paths that assets leave out when they refer to each other</param>
    public static byte[] Write(string root, IEnumerable<(string Path, byte[] Bytes)> files) => PackFiles.Write(root, files);

    /// <param name="path">the full one, with extension</param>
    /// <returns>null when there is no such asset, or none of that type</returns>
    public AsyncStep<EngineObject?> LoadAsync(string path, Type type)
    {
        if (!IsDestroyed && _files.Has(path))
            foreach (AssetFormat format in AssetFormats.For(type))
                if (format.Reads(path)) return _store.LoadAsync(new AssetKey(path, format), type);
        return AsyncStep.Done<EngineObject?>(null);
    }

    /// <summary>All assets of a type, in the order of their names.</summary>
    public AsyncStep<EngineObject[]> LoadAllAsync(Type type)
    {
        var loads = new List<AsyncStep<EngineObject?>>();
        foreach (string path in AssetNames) loads.Add(LoadAsync(path, type));
        var all = new AsyncStep<EngineObject[]>();
        int done = 0;
        if (loads.Count == 0) all.Finish([]);
        foreach (AsyncStep<EngineObject?> load in loads)
        {
            load.Completed += () =>
            {
                all.Report(++done / (float)loads.Count);
                if (done == loads.Count) all.Finish([.. loads.Where(static l => l.Result != null).Select(static l => l.Result!)]);
            };
        }
        return all;
    }

    /// <summary>Nothing more can be loaded from it.</summary>
    /// <param name="withObjects">also destroys what was loaded; otherwise that stays valid</param>
    public void Close(bool withObjects)
    {
        if (withObjects) _store.DestroyAll();
        DestroyNow(this);
    }

    IReadOnlyList<SceneObject>? ISceneSource.Build(string name)
    {
        if (FindScene(name) is not { } path) return null;
        TreeFile file = TreeParser.Parse(path, Encoding.UTF8.GetString(_files.Read(path)));
        file.Errors.ForEach(SourceErrors.Report);
        _store.DecodeAhead(file);
        return TreeBuilder.Build(file, _store);
    }

    bool ISceneSource.Has(string name) => FindScene(name) is not null;
    int ISceneSource.BuildIndexOf(string name) => -1;

    private string? FindScene(string name) => AssetNames.FirstOrDefault(p => IsScene(p) && Path.GetFileNameWithoutExtension(p) == name);

    private protected override void Remove()
    {
        AssetStores.Remove(_store);
        Scenes.Sources.Remove(this);
        base.Remove();
    }

    private static bool IsScene(string path) => path.EndsWith(SceneExtension, StringComparison.Ordinal);

    private static AsyncStep<AssetBundle?> Open(Func<byte[]> read, string name)
    {
        var step = new AsyncStep<AssetBundle?>();
        MainThread.RunOnPool(() => new PackFiles(read()), files => step.Finish(new AssetBundle(files) { Name = Path.GetFileNameWithoutExtension(name) }), e =>
        {
            Log.Error($"The bundle {name} cannot be opened: {e.Message}");
            step.Finish(null);
        });
        return step;
    }
}
