namespace Engine;

/// <summary>Assets out of one set of files. Each is read once and kept until nobody uses it.</summary>
internal sealed class AssetStore(IFiles files) : TreeContext
{
    private readonly Dictionary<(string Path, AssetFormat Format), WeakReference<EngineObject>> _loaded = [];
    private readonly Dictionary<(string Path, AssetFormat Format), AsyncStep<EngineObject?>> _pending = [];
    private readonly Dictionary<(string Name, AssetFormat Format), string> _located = [];
    private readonly HashSet<string> _building = [];

    /// <summary>Keeps what is loaded in memory, until unused assets are dropped.</summary>
    private readonly HashSet<EngineObject> _held = [];

    /// <summary>Where names are looked up, in this order.</summary>
    public static List<AssetStore> Open { get; } = [];

    public IFiles Files => files;
    public override TreeFile? Styles => Resources.Styles;

    public bool Has(string name, Type type) => Array.Exists(AssetFormats.For(type), format => Locate(name, format) is not null);

    /// <summary>Null: there is none; a placeholder: it is broken.</summary>
    public EngineObject? Load(string name, Type type)
    {
        foreach (AssetFormat format in AssetFormats.For(type))
            if (Locate(name, format) is { } path && Fit(Load(path, format), type) is { } found) return found;
        return null;
    }

    /// <summary>The same with the heavy part on the pool.</summary>
    public AsyncStep<EngineObject?> LoadAsync(string name, Type type)
    {
        foreach (AssetFormat format in AssetFormats.For(type))
        {
            if (Locate(name, format) is not { } path) continue;
            if (Kept((path, format)) is { } kept) return AsyncStep.Done(Fit(kept, type));
            var fitted = new AsyncStep<EngineObject?>();
            AsyncStep<EngineObject?> loaded = Pending((path, format));
            loaded.Completed += () => fitted.Finish(Fit(loaded.Result, type));
            return fitted;
        }
        return AsyncStep.Done<EngineObject?>(null);
    }

    public EngineObject? Load(string path, AssetFormat format) => Kept((path, format)) ?? Complete((path, format), Decode((path, format)));

    /// <summary>A template is kept before its references are looked up, since it can refer to one that refers to it.</summary>
    public void Keep(string path, AssetFormat format, EngineObject asset)
    {
        _loaded[(path, format)] = new WeakReference<EngineObject>(asset);
        _held.Add(asset);
    }

    public void FindLoaded<T>(ICollection<T> result) where T : EngineObject
    {
        foreach (WeakReference<EngineObject> entry in _loaded.Values)
            if (entry.TryGetTarget(out EngineObject? asset) && asset is T { IsDestroyed: false } found) result.Add(found);
    }

    /// <summary>From now on only those stay in memory that somebody else refers to.</summary>
    public void DropUnused() => _held.Clear();

    public void DestroyAll()
    {
        foreach (WeakReference<EngineObject> entry in _loaded.Values)
            if (entry.TryGetTarget(out EngineObject? asset)) EngineObject.DestroyNow(asset);
        _loaded.Clear();
        _held.Clear();
    }

    public override EngineObject? Find(string name, Type type)
    {
        if (type == typeof(Shader)) return Shader.Find(name);
        if (Load(name, type) is { } own) return own;
        foreach (AssetStore store in Open)
            if (store != this && store.Load(name, type) is { } found) return found;
        return null;
    }

    public override bool IsBeingBuilt(string name)
    {
        AssetFormat format = AssetFormats.Tree;
        if (Locate(name, format) is { } own) return _building.Contains(own);
        foreach (AssetStore store in Open)
            if (store.Locate(name, format) is { } path) return store._building.Contains(path);
        return false;
    }

    public override IEnumerable<string> Names(Type type)
    {
        if (type == typeof(Shader)) return Shader.Names;
        return FileNames(type);
    }

    private IEnumerable<string> FileNames(Type type)
    {
        foreach (AssetFormat format in AssetFormats.For(type))
            foreach (AssetStore store in Open.Prepend(this).Distinct())
                foreach (string path in store.Files.Paths)
                    if (format.Extensions.FirstOrDefault(path.EndsWith) is { } extension)
                        yield return WithoutFolder(store.Files.NameOf(path)[..^extension.Length], format.Folder);
    }

    public override void Report(SourceError error) => SourceErrors.Report(error);

    private static string WithoutFolder(string name, string folder) =>
        folder.Length > 0 && name.Length > folder.Length && name[folder.Length] == '/' && name.StartsWith(folder, StringComparison.Ordinal) ? name[(folder.Length + 1)..] : name;

    private string? Locate(string name, AssetFormat format)
    {
        if (_located.TryGetValue((name, format), out string? known)) return known;
        string? path = Search(name, format);
        if (path is null && format.Folder.Length > 0) path = Search($"{format.Folder}/{name}", format);
        if (path is not null) _located[(name, format)] = path;
        return path;
    }

    private string? Search(string name, AssetFormat format)
    {
        foreach (string extension in format.Extensions)
            if (files.Find(name + extension) is { } path) return path;
        return null;
    }

    private EngineObject? Kept((string, AssetFormat) key)
    {
        if (!_loaded.TryGetValue(key, out WeakReference<EngineObject>? entry) || !entry.TryGetTarget(out EngineObject? asset) || asset.IsDestroyed) return null;
        _held.Add(asset);
        return asset;
    }

    private AsyncStep<EngineObject?> Pending((string Path, AssetFormat Format) key)
    {
        if (_pending.TryGetValue(key, out AsyncStep<EngineObject?>? running)) return running;
        var step = new AsyncStep<EngineObject?>();
        _pending[key] = step;
        MainThread.RunOnPool(() => Decode(key), decoded => Finish(() => Kept(key) ?? Complete(key, decoded)), e =>
        {
            Log.Exception(e);
            Finish(static () => null);
        });
        return step;

        void Finish(Func<EngineObject?> result)
        {
            _pending.Remove(key);
            step.Finish(result());
        }
    }

    private object Decode((string Path, AssetFormat Format) key)
    {
        try { return key.Format.Decode(key.Path, files.Read(key.Path)); }
        catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException) { return new Broken(e.Message); }
    }

    private EngineObject? Complete((string Path, AssetFormat Format) key, object decoded)
    {
        EngineObject? asset = null;
        _building.Add(key.Path);
        try
        {
            if (decoded is Broken broken) Report(new SourceError(key.Path, 0, 0, broken.Message));
            else asset = key.Format.Complete(decoded, this, key.Path);
        }
        catch (InvalidDataException e) { Report(new SourceError(key.Path, 0, 0, e.Message)); }
        finally { _building.Remove(key.Path); }
        if (asset is null) asset = Placeholders.For(key.Format.Type, key.Path);
        if (asset is null) return null;
        if (asset is Asset) asset.Name = Path.GetFileNameWithoutExtension(key.Path);
        Keep(key.Path, key.Format, asset);
        return asset;
    }

    /// <summary>The template itself, or its root's component.</summary>
    private static EngineObject? Fit(EngineObject? asset, Type type)
    {
        if (type.IsInstanceOfType(asset)) return asset;
        if (asset is SceneObject template)
            for (int i = 0; i < template.ComponentCount; i++)
                if (type.IsInstanceOfType(template.GetComponentAt(i))) return template.GetComponentAt(i);
        return null;
    }

    private sealed record Broken(string Message);
}
