/*
 * Posts work that is due to MainThread and passes later work to Streams.GameTime, which also
 * supplies Now, so delays count scaled game time.
 */
using System.Reactive.Concurrency;
using System.Reactive.Disposables;

namespace Engine.Reactive;

/// <summary>Does work in the next hand-over to the main thread.</summary>
internal sealed class MainThreadScheduler : IScheduler
{
    public DateTimeOffset Now => ((IScheduler)Streams.GameTime).Now;

    public IDisposable Schedule<TState>(TState state, Func<IScheduler, TState, IDisposable> action)
    {
        var work = new SingleAssignmentDisposable();
        MainThread.Post(() =>
        {
            // Disposing the returned handle before the hand-over skips the action; afterwards it
            // disposes what the action returned.
            if (!work.IsDisposed) work.Disposable = action(this, state);
        });
        return work;
    }

    public IDisposable Schedule<TState>(TState state, TimeSpan dueTime, Func<IScheduler, TState, IDisposable> action) =>
        dueTime <= TimeSpan.Zero ? Schedule(state, action) : Streams.GameTime.Schedule(state, dueTime, action);

    /// <summary>
    /// A due time at or before Now becomes a span of zero or less and is posted.
    /// </summary>
    public IDisposable Schedule<TState>(TState state, DateTimeOffset dueTime, Func<IScheduler, TState, IDisposable> action) =>
        Schedule(state, dueTime - Now, action);
}
