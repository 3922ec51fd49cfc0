using System.Collections.Concurrent;

namespace Engine;

internal sealed partial class AssetStore
{
    // PERF: hundreds of templates share one shell or animator, which is read once for all of them.
    private readonly ConcurrentDictionary<AssetKey, (string Name, Type Type)[]> _needs = new();

    private readonly Dictionary<AssetKey, AsyncStep<EngineObject?>> _pending = [];

    /// <summary>Read on the pool and not yet asked for by the main thread.</summary>
    private readonly ConcurrentDictionary<AssetKey, Lazy<object>> _decoded = [];

    /// <summary>An asset, with what it refers to read on the pool as well: only putting it together is left to the main thread.</summary>
    public AsyncStep<EngineObject?> LoadAsync(string name, Type type)
    {
        foreach (AssetFormat format in AssetFormats.For(type))
            if (Locate(name, format) is { } path) return LoadAsync(new AssetKey(path, format), type);
        return AsyncStep.Done<EngineObject?>(null);
    }

    public AsyncStep<EngineObject?> LoadAsync(AssetKey key, Type type)
    {
        if (Kept(key) is { } kept) return AsyncStep.Done(Fit(kept, type));
        var fitted = new AsyncStep<EngineObject?>();
        AsyncStep<EngineObject?> loaded = Pending(key);
        loaded.Completed += () => fitted.Finish(Fit(loaded.Result, type));
        return fitted;
    }

    /// <summary>Adds every file that an asset is put together from.</summary>
    /// <returns>whether there is such an asset</returns>
    public bool AddFiles(string name, Type type, HashSet<string> paths)
    {
        foreach (AssetFormat format in AssetFormats.For(type))
        {
            if (Locate(name, format) is not { } path) continue;
            if (paths.Add(path) && format.HasNeeds)
                foreach ((string needed, Type neededType) in _needs.GetOrAdd(new AssetKey(path, format), NeedsOf))
                    _ = AddFiles(needed, neededType, paths)
                        || Array.Exists(AssetStores.All, store => store != this && store.AddFiles(needed, neededType, paths));
            return true;
        }
        return false;
    }

    private (string Name, Type Type)[] NeedsOf(AssetKey key) =>
        Decode(key) is var decoded and not Broken ? [.. key.Format.Needs(decoded, key.Path)] : [];

    public void ForgetPending() => _pending.Clear();

    /// <summary>One load for all who ask while it runs.</summary>
    private AsyncStep<EngineObject?> Pending(AssetKey key)
    {
        if (_pending.TryGetValue(key, out AsyncStep<EngineObject?>? running)) return running;
        var step = new AsyncStep<EngineObject?>();
        _pending[key] = step;
        _ = AssetStores.All;
        MainThread.RunOnPool(() => DecodeAhead(key), _ => Finish(() => Load(key)), e =>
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

    /// <summary>Reads all that a file needs on all processors before it is built.</summary>
    public void DecodeAhead(TreeFile file)
    {
        IEnumerable<(string, Type)> needs = TreeNeeds.Of(file);
        if (Styles is { } styles) needs = needs.Concat(TreeNeeds.Of(styles));
        Parallel.ForEach(needs, need => DecodeAhead(need.Item1, need.Item2));
    }

    /// <summary>On any thread.</summary>
    private bool DecodeAhead(AssetKey key)
    {
        if (IsKept(key)) return false;
        var own = new Lazy<object>(() => Decode(key));
        if (_decoded.GetOrAdd(key, own) != own || own.Value is Broken) return false;            // somebody else is at it
        foreach ((string name, Type type) in key.Format.Needs(own.Value, key.Path)) DecodeAhead(name, type);
        return true;
    }

    private void DecodeAhead(string name, Type type)
    {
        foreach (AssetStore store in AssetStores.All.Prepend(this))
            foreach (AssetFormat format in AssetFormats.For(type))
            {
                if (store.Locate(name, format) is not { } path) continue;
                store.DecodeAhead(new AssetKey(path, format));
                return;
            }
    }

    /// <summary>What was read in advance, or is read now. The lines of templates are kept: they are built in many places.</summary>
    private object Decoded(AssetKey key)
    {
        if (key.Format == AssetFormats.Tree) return _decoded.GetOrAdd(key, k => new Lazy<object>(() => Decode(k))).Value;
        return _decoded.TryRemove(key, out Lazy<object>? ahead) ? ahead.Value : Decode(key);
    }
}
