using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Streams of what ships with the program.</summary>
public static class ObservableResources
{
    /// <summary>Gives the asset once, or none when there is none of that path and type.</summary>
    public static IObservable<T?> LoadAsset<T>(string path) where T : EngineObject => Streams.FromStep(() => Resources.LoadAsync<T>(path));

    /// <summary>Everything of the type whose path begins so, at once.</summary>
    public static IObservable<T[]> LoadAllAssets<T>(string path) where T : EngineObject =>
        Observable.Defer(() => Observable.Return(Resources.LoadAll<T>(path)));
}
