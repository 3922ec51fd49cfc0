using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Loads content by name.</summary>
public sealed class YbAssetBundleLoaderEx : Component
{
    private static YbAssetBundleLoaderEx? instance;

    /// <summary>The content has changed: whoever holds some of it gets it anew when it is next needed.</summary>
    public readonly Signal<Unit> manifestReloadedSubject = new();
    private readonly HashSet<EngineObject> m_memoryCache = [];

    /// <summary>Made when it is first needed; it then stays.</summary>
    public static YbAssetBundleLoaderEx Instance
    {
        get
        {
            if (instance != null) return instance!;
            var sceneObject = new SceneObject("AssetBundleLoader");
            instance = sceneObject.AddComponent<YbAssetBundleLoaderEx>();
            sceneObject.KeepAcrossScenes();
            return instance;
        }
    }

    public static bool IsValid => instance != null;

    /// <summary>Lets go of all assets that were loaded with the memory cache.</summary>
    public static void ClearMemoryCache()
    {
        if (instance != null) instance!.m_memoryCache.Clear();
    }

    /// <summary>What players tell the support.</summary>
    public static int GenerateErrorCode(Exception? e) => e is IOException ? 2 : 0;

    /// <summary>Gives the asset once, on the main thread, or none when there is no such asset. It never fails.</summary>
    public static IObservable<T?> LoadAssetAsObservable<T>(string name, bool useMemoryCache) where T : EngineObject => Observable.Create<T?>(observer =>
    {
        AsyncStep<T?> loaded = Resources.LoadAsync<T>(name);
        bool isWanted = true;
        loaded.Completed += () =>
        {
            if (!isWanted) return;
            if (useMemoryCache && loaded.Result != null) Instance.m_memoryCache.Add(loaded.Result!);
            observer.OnNext(loaded.Result);
            observer.OnCompleted();
        };
        return () => isWanted = false;
    });

    public static IObservable<EngineObject?> LoadAssetAsObservable(string name, bool useMemoryCache) => LoadAssetAsObservable<EngineObject>(name, useMemoryCache);
}
