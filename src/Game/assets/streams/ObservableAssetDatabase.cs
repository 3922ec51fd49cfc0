using System.Reactive.Linq;

namespace Vandrix;

/// <summary>The authoring tool's own assets, which a running game does not have.</summary>
public static class ObservableAssetDatabase
{
    public static IObservable<T> LoadAsset<T>(string path) where T : EngineObject => NotHere<T>();
    public static IObservable<T[]> LoadAllAssets<T>(string path) where T : EngineObject => NotHere<T[]>();

    private static IObservable<T> NotHere<T>() =>
        Streams.NextFrame().SelectMany(static _ => Observable.Throw<T>(new NotSupportedException("Only available on Editor.")));
}
