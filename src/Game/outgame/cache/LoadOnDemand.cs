using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace Main.CacheData;

/// <summary>How a cache fills itself from the server.</summary>
public static class LoadOnDemand
{
    /// <summary>
    /// Gives one value when the cache has what the caller may show. It asks the server if nothing was loaded yet, if the caller wants
    /// it fresh or if the records are too old. Each subscription decides anew. After an error everything is as it was.
    /// </summary>
    /// <param name="request">sends the question</param>
    /// <param name="isOutdated">a cache's own rule</param>
    public static IObservable<Unit> Load<K, V, TAnswer>(
        this CacheData<K, V> cache,
        bool useCache,
        Func<IObservable<TAnswer>> request,
        Func<TAnswer, List<V>> recordsOf,
        Func<bool>? isOutdated = null)
        where K : notnull => Observable.Create<Unit>(observer =>
        {
            void Answer()
            {
                observer.OnNext(Unit.Default);
                observer.OnCompleted();
            }

            if (useCache && cache.LastUpdate != DateTime.MinValue && isOutdated?.Invoke() != true) Answer();
            else request().Subscribe(answer =>
            {
                cache.Clear();
                cache.LastUpdate = Network.WebSocket.ServerDateTime.Now();
                cache.AddAll(recordsOf(answer));
                Answer();
            }, observer.OnError);
            return Disposable.Empty;                    // the answer is kept, whoever still listens
        });
}
