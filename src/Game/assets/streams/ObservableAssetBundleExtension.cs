using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Streams of what open bundles hold. Unsubscribing drops the answer, not the load.</summary>
public static class ObservableAssetBundleExtension
{
    /// <summary>Fails when the bundle has no asset of that name and type.</summary>
    public static IObservable<T> LoadAssetAsObservable<T>(this AssetBundle assetBundle, string name) where T : EngineObject =>
        Streams.FromStep(() => assetBundle.LoadAsync(name, typeof(T))).Select(loaded =>
        {
            var asset = loaded as T;
            return asset != null
                ? asset!
                : throw new ResourceException($"AssetBundle.LoadAsync returned null for \"{name}\" as {typeof(T).Name}.");
        });

    public static IObservable<T[]> LoadAllAssetsAsObservable<T>(this AssetBundle assetBundle) where T : EngineObject =>
        Streams.FromStep(() => assetBundle.LoadAllAsync(typeof(T)))
            .Select(static loaded => Array.ConvertAll(loaded, static asset => (T)asset));
}
