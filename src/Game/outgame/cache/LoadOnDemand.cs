using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Network.WebSocket;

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
        where K : notnull => Observable.Defer(() =>
            useCache && cache.LastUpdate != DateTime.MinValue && isOutdated?.Invoke() != true
                ? Observable.Return(Unit.Default)
                : Ask(request, answer => cache.Refill(recordsOf(answer))));

    /// <summary>Asks at each subscription. The answer is stored, whoever still listens.</summary>
    public static IObservable<Unit> Ask<TAnswer>(Func<IObservable<TAnswer>> request, Action<TAnswer> store) =>
        Observable.Defer(() => request().Take(1).Do(store)).Select(static _ => Unit.Default).Unstoppable();

    /// <summary>Goes on to its end when the subscriber leaves.</summary>
    public static IObservable<T> Unstoppable<T>(this IObservable<T> source) => Observable.Create<T>(observer =>
    {
        source.Subscribe(observer.OnNext, observer.OnError, observer.OnCompleted);
        return Disposable.Empty;
    });

    /// <summary>Takes these as all there are, as of now.</summary>
    public static void Refill<K, V>(this CacheData<K, V> cache, List<V> records) where K : notnull
    {
        cache.Clear();
        cache.LastUpdate = ServerDateTime.Now();
        cache.AddAll(records);
    }

    /// <summary>Since it was loaded.</summary>
    public static TimeSpan Age<K, V>(this CacheData<K, V> cache) where K : notnull => ServerDateTime.Now() - cache.LastUpdate;
}
