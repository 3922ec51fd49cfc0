using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace Engine.Reactive;

public static class StreamExtensions
{
    /// <summary>Values that come on the main thread pass at once, others in its next hand-over. Their order stays.</summary>
    public static IObservable<T> OnMainThread<T>(this IObservable<T> source) => Observable.Create<T>(observer =>
    {
        int waiting = 0;
        void Hand(Action call)
        {
            if (MainThread.IsCurrent && Volatile.Read(ref waiting) == 0) { call(); return; }
            Interlocked.Increment(ref waiting);
            MainThread.Post(() =>
            {
                Interlocked.Decrement(ref waiting);
                call();
            });
        }

        return source.Subscribe(value => Hand(() => observer.OnNext(value)), e => Hand(() => observer.OnError(e)),
            () => Hand(observer.OnCompleted));
    });

    /// <summary>
    /// After an error the handler's stream decides: its first value starts the source anew, its error becomes the result's
    /// error, and its end without a value ends the result without an error.
    /// </summary>
    public static IObservable<T> RetryWhen<T>(this IObservable<T> source, Func<Exception, IObservable<Unit>> handler) =>
        Observable.Create<T>(observer => new Retries<T>(source, handler, observer).Start());

    /// <summary>Lets a value through and drops those of the following frames.</summary>
    public static IObservable<T> OncePer<T>(this IObservable<T> source, int frames) => Observable.Defer(() =>
    {
        int next = int.MinValue;
        return source.Where(_ =>
        {
            if (Time.FrameCount < next) return false;
            next = Time.FrameCount + frames + 1;
            return true;
        });
    });

    /// <summary>
    /// Does something once: when the stream ends, before its listener is told, or when the listener leaves. The stream has been left by
    /// then, so nothing that the action sets off in it can overtake its real end.
    /// </summary>
    public static IObservable<T> AtEnd<T>(this IObservable<T> source, Action action) => Observable.Create<T>(observer =>
    {
        var listening = new SingleAssignmentDisposable();
        IDisposable end = StableCompositeDisposable.Create(listening, Disposable.Create(action));
        void Fail(Exception e)
        {
            end.Dispose();
            observer.OnError(e);
        }

        void Complete()
        {
            end.Dispose();
            observer.OnCompleted();
        }

        listening.Disposable = source.SubscribeSafe(Observer.Create<T>(observer.OnNext, Fail, Complete));     // one that throws at once ends, too
        return end;
    });

    public static IObservable<Unit> AsUnit<T>(this IObservable<T> source) => source.Select(static _ => Unit.Default);

    /// <summary>Ends the subscription with the component.</summary>
    public static T BindTo<T>(this T subscription, Component owner) where T : IDisposable
    {
        Lifetime.UntilDestroyed(owner, subscription);
        return subscription;
    }

    /// <summary>
    /// Falls silent with the component. Unlike <see cref="BindTo"/> it leaves nothing there once the stream has ended, so it suits what
    /// lives as long as the program.
    /// </summary>
    public static IObservable<T> WhileAlive<T>(this IObservable<T> source, Component owner) => Observable.Create<T>(observer =>
    {
        var listening = new SingleAssignmentDisposable();
        Lifetime.UntilDestroyed(owner, listening);
        listening.Disposable = source.Subscribe(observer);
        return StableCompositeDisposable.Create(listening, Disposable.Create(() => owner.Lifetime?.Forget(listening)));
    });

    /// <summary>Completes when the component is disabled, hidden or destroyed.</summary>
    public static IObservable<T> UntilDisabled<T>(this IObservable<T> source, Component owner) => Observable.Create<T>(observer =>
    {
        IDisposable end = Disposable.Create(observer.OnCompleted);
        Lifetime.UntilDisabled(owner, end);
        return StableCompositeDisposable.Create(source.Subscribe(observer), Disposable.Create(() => owner.Lifetime!.Forget(end)));
    });

    /// <summary>
    /// In every frame in which the component's object is active, with the frame's scaled length. Ends with the component.
    /// </summary>
    public static IObservable<float> EveryFrame(this Component owner) => new Source<float>(observer =>
    {
        IDisposable frames = Streams.EveryFrame.Subscribe(delta =>
        {
            if (owner.SceneObject.ActiveInHierarchy) observer.OnNext(delta);
        });
        IDisposable end = Disposable.Create(() =>
        {
            frames.Dispose();
            observer.OnCompleted();
        });
        Lifetime.UntilDestroyed(owner, end);
        return Disposable.Create(() =>
        {
            frames.Dispose();
            owner.Lifetime?.Forget(end);
        });
    });

    /// <summary>Each raising of the event.</summary>
    public static IObservable<Unit> AsObservable(this Ui.UiEvent source) => new Source<Unit>(observer =>
    {
        Action listener = () => observer.OnNext(Unit.Default);
        source.Add(listener);
        return Disposable.Create(() => source.Remove(listener));
    });

    /// <summary>Each value that the event is raised with.</summary>
    public static IObservable<T> AsObservable<T>(this Ui.UiEvent<T> source) => new Source<T>(observer =>
    {
        Action<T> listener = observer.OnNext;
        source.Add(listener);
        return Disposable.Create(() => source.Remove(listener));
    });
}
