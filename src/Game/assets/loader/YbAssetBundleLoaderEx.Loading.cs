using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

public sealed partial class YbAssetBundleLoaderEx
{
    /// <summary>
    /// Gives the asset once, on the main thread, or none: when the server has no such asset, or when the player has given up after
    /// a failure. It never fails, and waits until it is known where content comes from.
    /// </summary>
    /// <param name="name">without the folders that all assets share, and without extension</param>
    /// <param name="useMemoryCache">keeps the asset for the next one who asks</param>
    public static IObservable<T?> LoadAssetAsObservable<T>(string name, bool useMemoryCache) where T : EngineObject =>
        Load(name, loader => loader.LoadAssetAsObservableInternal<T>(name, useMemoryCache));

    public static IObservable<EngineObject?> LoadAssetAsObservable(string name, bool useMemoryCache) =>
        LoadAssetAsObservable<EngineObject>(name, useMemoryCache);

    /// <summary>The same for everything of the type that lies in the asset's bundle.</summary>
    public static IObservable<T[]?> LoadAssetPackageAsObservable<T>(string name, bool useMemoryCache) where T : EngineObject =>
        Load(name, loader => loader.LoadAssetPackageAsObservableInternal<T>(name, useMemoryCache));

    public static IObservable<EngineObject[]?> LoadAssetPackageAsObservable(string name, bool useMemoryCache) =>
        LoadAssetPackageAsObservable<EngineObject>(name, useMemoryCache);

    /// <summary>Gives one value when the scene is loaded, or cannot be.</summary>
    public static IObservable<Unit> LoadSceneAsObservable(string name, LoadSceneMode mode) =>
        Load(name, loader => loader.LoadSceneAsObservableInternal(name, mode));

    /// <summary>What a package that is kept in memory holds; none for any other.</summary>
    public static EngineObject[]? GetAssetNamesInLoadedPackage(string packageName) =>
        Instance.packageAssetMemoryCache.GetValueOrDefault(packageName);

    private static IObservable<T> Load<T>(string name, Func<YbAssetBundleLoaderEx, IObservable<T>> load) =>
        ObservableExtension.RetryWhen(
            Observable.Defer(() => Instance.PrepareAsObservable(false).SelectMany(_ => load(Instance))),
            e => Instance.HandleExceptionAsObservable(e, name))
            .Catch(static (Exception e) => Observable.Return<T>(default!));

    private IObservable<T?> LoadAssetAsObservableInternal<T>(string name, bool useMemoryCache) where T : EngineObject
    {
        if (GetAssetItem(name) is not { } item) return Observable.Return<T?>(null);
        if (useMemoryCache && singleAssetMemoryCache.TryGetValue(name, out EngineObject? cached)) return Observable.Return(cached as T);
        return LoadAssetBundleWithDependencies<T?>(
            item.AssetBundleData, bundle => bundle.LoadAssetAsObservable<T>(item.FullName).Do(asset =>
            {
                if (useMemoryCache) singleAssetMemoryCache[name] = asset;
            }).Catch(static (ResourceException e) =>
            {
                Log.Warning(e.Message);                     // to try again would not help
                return Observable.Return<T?>(null)!;
            }));
    }

    private IObservable<T[]?> LoadAssetPackageAsObservableInternal<T>(string name, bool useMemoryCache) where T : EngineObject
    {
        if (GetAssetItem(name) is not { } item) return Observable.Return<T[]?>(null);
        if (useMemoryCache && packageAssetMemoryCache.TryGetValue(name, out EngineObject[]? cached))
            return Observable.Return(Array.ConvertAll(cached, static asset => (asset as T)!));
        if (item.AssetBundleData.Metadata.CRC == 0) return Observable.Return<T[]?>(null);
        return LoadAssetBundleWithDependencies<T[]?>(item.AssetBundleData, bundle => bundle.LoadAllAssetsAsObservable<T>().Do(assets =>
        {
            if (useMemoryCache) packageAssetMemoryCache[name] = assets;
        }));
    }

    private IObservable<Unit> LoadSceneAsObservableInternal(string name, LoadSceneMode mode) => GetAssetItem(name) is { } item
        ? LoadAssetBundleWithDependencies(item.AssetBundleData, _ => ObservableSceneManager.LoadScene(name, mode))
        : Observable.Return(Unit.Default);
}
