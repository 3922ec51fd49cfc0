using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using System.Runtime.ExceptionServices;
using Main.Common;

namespace Vandrix;

/// <summary>
/// Taps under one lock for all buttons: while one has just acted, or still works, none of the others does. Taps are refused
/// then, and also while a finger holds an element that opens by a long press.
/// </summary>
/// <remarks>The lock opens by itself, whatever becomes of the button. A handler that fails is not called again.</remarks>
public static class ButtonExtensions
{
    /// <summary>Of game time.</summary>
    private const float LockSeconds = 0.2f;
    private static readonly HashSet<object> s_holds = [];
    private static bool buttonHasAlreadyPressed;

    static ButtonExtensions() => Loop.WasReset += () =>
    {
        Release();
        s_holds.Clear();
    };

    public static IDisposable OnClickUnique(this Button button, Action<Unit> onClick) => Listen(button, _ =>
    {
        onClick(Unit.Default);
        ReleaseLater();
    });

    /// <summary>
    /// Keeps the lock closed until the stream ends or nobody listens any more. Every request that follows a tap goes through it, also
    /// one that a dialog has asked about first: a second tap sends nothing.
    /// </summary>
    public static IObservable<T> HoldTaps<T>(this IObservable<T> work) => Observable.Defer(() =>
    {
        var hold = new object();
        s_holds.Add(hold);
        return work.AtEnd(() => s_holds.Remove(hold));
    });

    /// <summary>The lock stays closed until the stream yields or ends, or the button is destroyed.</summary>
    public static IDisposable OnClickUnique(
        this Button button, Func<Unit, IObservable<Unit>> asyncOnClick) => Listen(button, subscription =>
        asyncOnClick(Unit.Default).AtEnd(Release).WhileAlive(button).Subscribe(static _ => Release(), error =>
        {
            subscription.Dispose();
            ExceptionDispatchInfo.Throw(error);
        }));

    /// <summary>The taps that the lock lets through; it opens without regard to what listeners do.</summary>
    public static IObservable<Unit> OnClickUniqueAsObservable(this Button button) =>
        button.Click.AsObservable().Where(static _ => TryTake()).Do(static _ => ReleaseLater());

    private static SingleAssignmentDisposable Listen(Button button, Action<IDisposable> admitted)
    {
        var subscription = new SingleAssignmentDisposable();
        subscription.Disposable = button.Click.AsObservable().Subscribe(_ =>
        {
            if (!TryTake()) return;
            try { admitted(subscription); }
            catch
            {
                Release();
                subscription.Dispose();
                throw;
            }
        });
        return subscription;
    }

    private static bool TryTake()
    {
        if (ObservableLongPointerDownTrigger.IsPressed || buttonHasAlreadyPressed || s_holds.Count > 0) return false;
        return buttonHasAlreadyPressed = true;
    }

    private static void Release() => buttonHasAlreadyPressed = false;
    private static void ReleaseLater() => Streams.Timer(LockSeconds).Subscribe(static _ => Release());
}
