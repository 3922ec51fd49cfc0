using System.Collections;
using System.Reactive;
using System.Reactive.Concurrency;
using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace Engine.Reactive;

/// <summary>Streams on the game's clocks. All of them start with each subscription anew and answer on the main thread.</summary>
public static class Streams
{
    private static readonly List<(SceneObject Owner, FrameScheduler Clock)> s_owned = [];
    private static readonly FrameScheduler s_frameCount = new();
    private static readonly Signal<float> s_frames = new();

    /// <summary>Scaled frame time: stands still while time is stopped.</summary>
    public static FrameScheduler GameTime { get; } = new();

    /// <summary>Unscaled frame time.</summary>
    public static FrameScheduler RealTime { get; } = new();

    /// <summary>
    /// The same for waits on servers, which do not live in frames: who is asked while a slow picture is caught up with has as long for the
    /// answer as ever.
    /// </summary>
    public static FrameScheduler OutsideTime { get; } = new();

    /// <summary>Work for the next hand-over to the main thread; delayed work counts game time.</summary>
    public static IScheduler MainThread { get; } = new MainThreadScheduler();

    /// <summary>In every frame, with its scaled length.</summary>
    public static IObservable<float> EveryFrame => s_frames;

    /// <summary>Game time of the frames in which the object is active. Its work is dropped when the object is destroyed.</summary>
    public static FrameScheduler WhileActive(SceneObject owner)
    {
        var clock = new FrameScheduler();
        s_owned.Add((owner, clock));
        return clock;
    }

    /// <summary>One value after so many seconds of game time.</summary>
    public static IObservable<Unit> Timer(float seconds) => Timer(seconds, GameTime);

    public static IObservable<Unit> Timer(float seconds, FrameScheduler clock) =>
        new Source<Unit>(observer => clock.Schedule(seconds, () => Answer(observer)));

    /// <summary>0, 1, 2 ... each time so many seconds of game time have passed.</summary>
    public static IObservable<long> Every(float seconds) => Observable.Interval(TimeSpan.FromSeconds(seconds), GameTime);

    public static IObservable<Unit> NextFrame() => Frames(1);

    /// <summary>After so many frames; for 0 at once.</summary>
    public static IObservable<Unit> Frames(int count) => count <= 0 ? Observable.Return(Unit.Default) : Timer(count, s_frameCount);

    /// <summary>
    /// Runs an iterator like a routine without a component: its first part at subscription, the rest frame by frame. It feeds
    /// the listener, and the stream ends with it. Unsubscribing stops it.
    /// </summary>
    public static IObservable<T> FromRoutine<T>(Func<IObserver<T>, CancellationToken,
        IEnumerator> routine) => Observable.Create<T>(observer =>
    {
        var cancellation = new CancellationDisposable();
        Routine running = Routines.Start(routine(new Listener<T>(observer), cancellation.Token), observer.OnCompleted, observer.OnError);
        return StableCompositeDisposable.Create(cancellation, Disposable.Create(running.Stop));
    });

    /// <summary>One value when the iterator has ended.</summary>
    public static IObservable<Unit> FromRoutine(Func<IEnumerator> routine) => FromRoutine<Unit>((observer, _) => Then(routine(), observer));

    /// <summary>Starts an operation at subscription and gives its result. Unsubscribing drops the answer, not the work.</summary>
    public static IObservable<T> FromStep<T>(Func<AsyncStep<T>> start) => Observable.Create<T>(observer =>
    {
        AsyncStep<T> step = start();
        step.Completed += () =>
        {
            observer.OnNext(step.Result);
            observer.OnCompleted();
        };
        return Disposable.Empty;
    });

    /// <summary>Works on the pool. Unsubscribing drops the answer, not the work.</summary>
    public static IObservable<T> OnPool<T>(Func<T> work) => Observable.Create<T>(observer =>
    {
        Engine.MainThread.RunOnPool(work, result =>
        {
            observer.OnNext(result);
            observer.OnCompleted();
        }, observer.OnError);
        return Disposable.Empty;
    });

    /// <summary>
    /// Starts all together and gives their last values when all have ended, the default for one without a value. The first
    /// error ends it.
    /// </summary>
    public static IObservable<T[]> WhenAll<T>(params IObservable<T>[] streams) => Observable.Create<T[]>(observer =>
    {
        var results = new T[streams.Length];
        var running = new CompositeDisposable(streams.Length);
        int left = streams.Length + 1;                              // one for the loop, so that nobody ends it early
        void End()
        {
            if (--left > 0) return;
            observer.OnNext(results);
            observer.OnCompleted();
        }

        for (int i = 0; i < streams.Length && !running.IsDisposed; i++)
        {
            int at = i;
            running.Add(streams[i].Subscribe(value => results[at] = value, e =>
            {
                running.Dispose();
                observer.OnError(e);
            }, End));
        }
        End();
        return running;
    });

    public static IObservable<T[]> WhenAll<T>(IEnumerable<IObservable<T>> streams) => WhenAll(streams.ToArray());

    /// <summary>At the start of a frame.</summary>
    internal static void Advance()
    {
        double scaled = (double)Time.UnscaledDelta * Time.Scale;
        GameTime.Advance(scaled);
        RealTime.Advance(Time.UnscaledDelta);
        OutsideTime.Advance(Time.RealDelta);
        s_frameCount.Advance(1);
        foreach ((SceneObject owner, FrameScheduler clock) in s_owned) clock.Advance(owner.ActiveInHierarchy ? scaled : 0);
    }

    internal static void FramePass()
    {
        s_frames.OnNext(Time.Delta);
        s_frameCount.Run();
        GameTime.Run();
        RealTime.Run();
        OutsideTime.Run();
        for (int i = 0; i < s_owned.Count; i++)
        {
            if (s_owned[i].Owner.IsDestroyed) s_owned.RemoveAt(i--);
            else if (s_owned[i].Owner.ActiveInHierarchy) s_owned[i].Clock.Run();
        }
    }

    internal static void Clear()
    {
        s_owned.Clear();
        s_frames.Clear();
        s_frameCount.Clear();
        GameTime.Clear();
        RealTime.Clear();
        OutsideTime.Clear();
        MessageBroker.Default.Clear();
    }

    private static void Answer(IObserver<Unit> observer)
    {
        observer.OnNext(Unit.Default);
        observer.OnCompleted();
    }

    /// <summary>What it throws is not the routine's mistake, which would end the stream in silence.</summary>
    private sealed class Listener<T>(IObserver<T> observer) : IObserver<T>
    {
        public void OnNext(T value)
        {
            try { observer.OnNext(value); }
            catch (Exception e) { Log.Uncaught(e); }
        }

        public void OnError(Exception error) => observer.OnError(error);
        public void OnCompleted() => observer.OnCompleted();
    }

    private static IEnumerator Then(IEnumerator first, IObserver<Unit> observer)
    {
        yield return first;
        observer.OnNext(Unit.Default);
    }
}
