using System.Collections;

namespace Vandrix;

/// <summary>Streams of what ships with the program.</summary>
public static class ObservableResources
{
    /// <summary>Gives the asset once, or none when there is none of that path and type.</summary>
    public static IObservable<T?> LoadAsset<T>(string path) where T : EngineObject => Streams.FromRoutine<T?>((observer, _) => Load(path, observer));

    private static IEnumerator Load<T>(string path, IObserver<T?> observer) where T : EngineObject
    {
        AsyncStep<T?> loading = Resources.LoadAsync<T>(path);
        yield return loading;
        observer.OnNext(loading.Result);
    }
}
