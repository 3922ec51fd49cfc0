using System.Collections.Concurrent;

namespace Engine;

/// <summary>A file that is read in one of its possible ways.</summary>
internal readonly record struct AssetKey(string Path, AssetFormat Format);

/// <summary>Assets out of one set of files. Each is read once and kept until nobody uses it.</summary>
internal sealed partial class AssetStore(IFiles files) : TreeContext
{
    private readonly ConcurrentDictionary<AssetKey, WeakReference<EngineObject>> _loaded = [];
    private readonly ConcurrentDictionary<(string Name, AssetFormat Format), string?> _located = [];
    private readonly HashSet<string> _building = [];

    /// <summary>Keeps what is loaded in memory, until unused assets are dropped.</summary>
    private readonly HashSet<EngineObject> _held = [];

    public IFiles Files => files;
    public override TreeFile? Styles => Resources.Styles;

    public bool Has(string name, Type type) => Array.Exists(AssetFormats.For(type), format => Locate(name, format) is not null);

    /// <summary>Null: there is none; a placeholder: it is broken.</summary>
    public EngineObject? Load(string name, Type type)
    {
        foreach (AssetFormat format in AssetFormats.For(type))
            if (Locate(name, format) is { } path && Fit(Load(new AssetKey(path, format)), type) is { } found) return found;
        return null;
    }

    public EngineObject? Load(AssetKey key) => Kept(key) ?? Complete(key, Decoded(key));

    /// <summary>A template is kept before its references are looked up, since it can refer to one that refers to it.</summary>
    public void Keep(AssetKey key, EngineObject asset)
    {
        _loaded[key] = new WeakReference<EngineObject>(asset);
        _held.Add(asset);
    }

    public void FindLoaded<T>(ICollection<T> result) where T : EngineObject
    {
        foreach (WeakReference<EngineObject> entry in _loaded.Values)
            if (entry.TryGetTarget(out EngineObject? asset) && asset is T { IsDestroyed: false } found) result.Add(found);
    }

    /// <summary>From now on only those stay in memory that somebody else refers to.</summary>
    public void DropUnused()
    {
        _held.Clear();
        _decoded.Clear();
    }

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
        foreach (AssetStore store in AssetStores.All)
            if (store != this && store.Load(name, type) is { } found) return found;
        return null;
    }

    public override SceneObject? Nest(string name)
    {
        foreach (AssetStore store in AssetStores.All.Prepend(this))
            if (store.Locate(name, AssetFormats.Tree) is { } path) return store.Nest(new AssetKey(path, AssetFormats.Tree));
        return null;
    }

    public override bool IsBeingBuilt(string name)
    {
        if (Locate(name, AssetFormats.Tree) is { } own) return _building.Contains(own);
        foreach (AssetStore store in AssetStores.All)
            if (store.Locate(name, AssetFormats.Tree) is { } path) return store._building.Contains(path);
        return false;
    }

    public override IEnumerable<string> Names(Type type)
    {
        if (type == typeof(Shader)) return Shader.Names;
        return from format in AssetFormats.For(type)
               from store in AssetStores.All.Append(this).Distinct()
               from path in store.Files.Paths
               where format.Reads(path)
               select format.NameOf(store.Files.NameOf(path));
    }

    public override void Report(SourceError error) => SourceErrors.Report(error);

    private string? Locate(string name, AssetFormat format)
    {
        if (_located.TryGetValue((name, format), out string? known)) return known;
        string? path = Search(name, format);
        if (path is null && format.Folder.Length > 0) path = Search($"{format.Folder}/{name}", format);
        return _located[(name, format)] = path;
    }

    private string? Search(string name, AssetFormat format)
    {
        foreach (string extension in format.Extensions)
            if (files.Find(name + extension) is { } path) return path;
        return null;
    }

    private bool IsKept(AssetKey key) =>
        _loaded.TryGetValue(key, out WeakReference<EngineObject>? entry)
            && entry.TryGetTarget(out EngineObject? asset)
            && !asset.IsDestroyed;

    private EngineObject? Kept(AssetKey key)
    {
        if (!_loaded.TryGetValue(key, out WeakReference<EngineObject>? entry)
            || !entry.TryGetTarget(out EngineObject? asset)
            || asset.IsDestroyed)
            return null;
        _held.Add(asset);
        return asset;
    }

    private object Decode(AssetKey key)
    {
        try { return key.Format.Decode(key.Path, files.Read(key.Path)); }
        catch (Exception e) when (e is InvalidDataException or IOException or FormatException or UnauthorizedAccessException) { return new Broken(e.Message); }
    }

    /// <summary>PERF: built in its place out of the lines that were read, without a template that would be kept and copied.</summary>
    private SceneObject Nest(AssetKey key)
    {
        if (Kept(key) is SceneObject template) return Copier.CopyTemplate(template);
        if (Decoded(key) is not TreeFile file) return (SceneObject)Load(key)!;
        _building.Add(key.Path);
        try { return TreeFormat.Build(file, this) ?? Placeholders.Template(key.Path); }
        finally { _building.Remove(key.Path); }
    }

    private EngineObject? Complete(AssetKey key, object decoded)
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
        asset ??= Placeholders.For(key.Format.Type, key.Path);
        if (asset is null) return null;
        if (asset is Asset) asset.Name = Path.GetFileNameWithoutExtension(key.Path);
        Keep(key, asset);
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
