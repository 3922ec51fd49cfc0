using System.Reactive;
using System.Reactive.Linq;
using Main.Common;

namespace Main.Windows;

public sealed partial class WindowsManager
{
    public void Show<W>() where W : BaseWindow<VoidItem> => Show<W>(null);

    /// <param name="closeDelegate">called once, when the window has gone</param>
    public void Show<W>(Action? closeDelegate) where W : BaseWindow<VoidItem> => Request<W>(window => window.Ready(closeDelegate));

    /// <summary>One value when the window has opened. Each subscription asks for it; unsubscribing takes nothing back.</summary>
    public IObservable<Unit> ShowAsObservable<W>() where W : BaseWindow<VoidItem> => ShowAsObservable<W>(null);

    public IObservable<Unit> ShowAsObservable<W>(Action? closeDelegate) where W : BaseWindow<VoidItem> =>
        Observable.Create<Unit>(observer =>
        {
            Request<W>(window => window.Ready(closeDelegate), () =>
            {
                observer.OnNext(Unit.Default);
                observer.OnCompleted();
            });
            return static () => { };
        });

    public void Show<W, T>(T item) where W : BaseWindow<T> => Show<W, T>(item, null, null);
    public void Show<W, T>(T item, Action? closeDelegate) where W : BaseWindow<T> => Show<W, T>(item, closeDelegate, null);

    /// <param name="onClickButton">called when the player closes the window by its button, before it goes</param>
    public void Show<W, T>(T item, Action? closeDelegate, Action? onClickButton) where W : BaseWindow<T> =>
        Request<W>(window => window.Ready(item, closeDelegate, onClickButton));

    /// <param name="submitDelegate">called with the window's result</param>
    public void Show<W, T2>(Action<T2> submitDelegate) where W : BaseWindowCallback<VoidItem, T2> => Show<W, T2>(submitDelegate, null);

    public void Show<W, T2>(Action<T2> submitDelegate, Action? closeDelegate) where W : BaseWindowCallback<VoidItem, T2> =>
        Request<W>(window => window.Ready(submitDelegate, closeDelegate));

    public void Show<W, T1, T2>(T1 item, Action<T2> submitDelegate) where W : BaseWindowCallback<T1, T2> =>
        Show<W, T1, T2>(item, submitDelegate, null);

    public void Show<W, T1, T2>(T1 item, Action<T2> submitDelegate, Action? closeDelegate) where W : BaseWindowCallback<T1, T2> =>
        Request<W>(window => window.Ready(item, submitDelegate, closeDelegate));
}
