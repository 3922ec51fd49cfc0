using System.Reactive.Linq;

namespace Main.Account;

internal static class ScreenLoads
{
    /// <summary>A screen's answer once its loads have ended: filled and ready, or no. The channel has told of a failure.</summary>
    public static IObservable<bool> ThenShow<T>(this IObservable<T> loads, Action fill) => loads
        .Select(static _ => true)
        .Catch(Observable.Return(false))
        .Do(isLoaded =>
        {
            if (isLoaded) fill();
        });
}
