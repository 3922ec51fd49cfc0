using System.Reactive.Linq;

namespace Main.Common;

internal static class ScreenLoads
{
    /// <summary>
    /// A screen's answer once all that it needs has come: it is filled, and ready. Failures are left to whoever opens it.
    /// </summary>
    public static IObservable<bool> ThenShow<T>(this IObservable<T> loads, Action<T> fill) => loads.Do(fill).Select(static _ => true);

    /// <inheritdoc cref="ThenShow{T}(IObservable{T}, Action{T})"/>
    public static IObservable<bool> ThenShow<T>(this IObservable<T> loads, Action fill) => loads.ThenShow(_ => fill());
}
