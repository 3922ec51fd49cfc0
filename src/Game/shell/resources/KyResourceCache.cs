using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Loads pictures and templates once and gives all callers the same. Who asks during a load waits for that one.</summary>
public sealed class KyResourceCache : YbDisposable
{
    private readonly Dictionary<string, EngineObject> m_dict = [];
    private readonly List<SLoadRequest> m_requestList = [];
    private readonly Lock m_lockObj = new();

    /// <param name="aIsLocalResource">it ships with the program</param>
    /// <param name="aCallback">
    /// called when the load ends, or in the next frame for what is cached; gets none when there is no such asset
    /// </param>
    public void LoadAsync<T>(string aResourcePath, bool aIsLocalResource, Action<EngineObject?>? aCallback) where T : EngineObject
    {
        if (string.IsNullOrEmpty(aResourcePath)) return;
        if (Find(aResourcePath) != null)
        {
            KyRoutineCommon.CallWaitForOneFrame(() => aCallback?.Invoke(Find(aResourcePath)));
            return;
        }
        lock (m_lockObj)
        {
            int listed = m_requestList.FindIndex(request => request.ResourcePath == aResourcePath);
            if (listed >= 0)
            {
                m_requestList[listed].CallbackList.Add(aCallback);
                return;
            }
            m_requestList.Add(new SLoadRequest(aResourcePath, [aCallback]));
        }
        IObservable<T?> load = aIsLocalResource
            ? ObservableResources.LoadAsset<T>(aResourcePath)
            : YbAssetBundleLoaderEx.LoadAssetAsObservable<T>(aResourcePath, true);
        load.Subscribe(asset => Answer(aResourcePath, asset), _ => Answer(aResourcePath, null));
    }

    /// <summary>Forgets it; who holds it keeps it.</summary>
    /// <returns>whether it was there</returns>
    public bool Unload(string aResourcePath) => m_dict.Remove(aResourcePath);

    /// <summary>Who still waits hears nothing more.</summary>
    protected override void _onDisposeManaged()
    {
        lock (m_lockObj) m_requestList.Clear();
        m_dict.Clear();
    }

    /// <summary>One that somebody has destroyed is loaded anew.</summary>
    private EngineObject? Find(string path) => m_dict.Get(path) is var found && found != null ? found : null;

    private void Answer(string path, EngineObject? asset)
    {
        if (mDisposed) return;
        if (asset == null)
        {
            // A frame later: the loaders know at once what is missing, and a callback that asks again would never return.
            Streams.NextFrame().Where(_ => !mDisposed).Subscribe(_ => _execCallback(path, null));
            return;
        }
        m_dict[path] = asset;
        _execCallback(path, asset);
    }

    /// <summary>
    /// The request is gone before its callbacks run: one that fails leaves nothing behind, one that asks again starts a new load.
    /// </summary>
    private void _execCallback(string path, EngineObject? asset)
    {
        SLoadRequest request;
        lock (m_lockObj)
        {
            int at = m_requestList.FindIndex(r => r.ResourcePath == path);
            request = m_requestList[at];
            m_requestList.RemoveAt(at);
        }
        foreach (Action<EngineObject?>? callback in request.CallbackList)
        {
            try { callback?.Invoke(asset); }
            catch (Exception e) { Log.Uncaught(e); }
        }
    }

    /// <summary>A load under way, with those who wait for it in the order of their asking.</summary>
    private readonly record struct SLoadRequest(string ResourcePath, List<Action<EngineObject?>?> CallbackList);
}
