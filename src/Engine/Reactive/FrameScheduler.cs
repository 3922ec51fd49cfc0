using System.Reactive.Concurrency;
using System.Reactive.Disposables;

namespace Engine.Reactive;

/// <summary>
/// A clock for streams that moves with the frames. Work runs in the first frame in which its time has come, and never in
/// the frame that asked for it.
/// </summary>
public sealed class FrameScheduler : IScheduler, ISchedulerPeriodic, IStopwatchProvider, IServiceProvider
{
    // Sums of frame times: six frames of a thirtieth are 0.2 seconds, also after rounding to the library's clock ticks.
    private const double Tolerance = 2e-6;

    private readonly PriorityQueue<Work, (double Due, long Number)> _queue = new();
    private readonly List<Work> _nextFrame = [];
    private readonly Lock _lock = new();
    private long _lastNumber;
    private int _frame;

    /// <summary>Seconds on this clock.</summary>
    public double Seconds { get; private set; }

    DateTimeOffset IScheduler.Now => DateTimeOffset.UnixEpoch + TimeSpan.FromSeconds(Seconds);

    /// <summary>Moves the clock at the start of a frame.</summary>
    public void Advance(double seconds)
    {
        Seconds += seconds;
        _frame++;
    }

    /// <summary>Does what is due.</summary>
    public void Run()
    {
        while (TakeDue() is { } work)
        {
            try { work.Run(); }
            catch (Exception e) { Log.Uncaught(e); }
        }
        if (_nextFrame.Count == 0) return;
        foreach (Work work in _nextFrame) Add(work);
        _nextFrame.Clear();
    }

    public IDisposable Schedule(double seconds, Action action) => Add(new Work(action, Seconds + Math.Max(0, seconds), FrameFor(seconds)));

    public IDisposable Schedule<TState>(TState state, Func<IScheduler, TState, IDisposable> action) =>
        Schedule(state, TimeSpan.Zero, action);

    public IDisposable Schedule<TState>(TState state, DateTimeOffset dueTime, Func<IScheduler, TState, IDisposable> action) =>
        Schedule(state, dueTime - ((IScheduler)this).Now, action);

    public IDisposable Schedule<TState>(TState state, TimeSpan dueTime, Func<IScheduler, TState, IDisposable> action)
    {
        var inner = new SingleAssignmentDisposable();
        IDisposable outer = Schedule(dueTime.TotalSeconds, () => inner.Disposable = action(this, state));
        return StableCompositeDisposable.Create(outer, inner);
    }

    /// <summary>Once a frame at most; a span shorter than a frame does not pile up.</summary>
    public IDisposable SchedulePeriodic<TState>(TState state, TimeSpan period, Func<TState, TState> action)
    {
        var work = new Work(() => state = action(state), Seconds + period.TotalSeconds, _frame + 1) { Period = period.TotalSeconds };
        return Add(work);
    }

    public IStopwatch StartStopwatch() => new Stopwatch(this, Seconds);

    object? IServiceProvider.GetService(Type serviceType) =>
        serviceType.IsInstanceOfType(this) && serviceType != typeof(IScheduler) ? this : null;

    internal void Clear()
    {
        lock (_lock) _queue.Clear();
    }

    /// <summary>Operators that were woken ask again for the rest that rounding left: this is no new wait.</summary>
    private int FrameFor(double seconds) => seconds is > 0 and < Tolerance ? _frame : _frame + 1;

    private Work Add(Work work)
    {
        lock (_lock) _queue.Enqueue(work, (work.Due, ++_lastNumber));
        return work;
    }

    private Work? TakeDue()
    {
        lock (_lock)
        {
            while (_queue.TryPeek(out Work? work, out (double Due, long) place) && place.Due <= Seconds + Tolerance)
            {
                _queue.Dequeue();
                if (work.IsOver) continue;
                if (work.Frame <= _frame)
                {
                    if (work.Period is not { } period) return work;
                    work.Due = Math.Max(work.Due + period, Seconds);
                    work.Frame = _frame + 1;
                    _queue.Enqueue(work, (work.Due, ++_lastNumber));
                    return work;
                }
                _nextFrame.Add(work);
            }
            return null;
        }
    }

    private sealed class Work(Action action, double due, int frame) : IDisposable
    {
        private Action? _action = action;

        public double Due { get; set; } = due;

        /// <summary>The first one in which it may run.</summary>
        public int Frame { get; set; } = frame;
        public double? Period { get; init; }
        public bool IsOver => _action is null;

        public void Run()
        {
            Action? action = _action;
            if (Period is null) _action = null;
            action?.Invoke();
        }

        public void Dispose() => _action = null;
    }

    private sealed class Stopwatch(FrameScheduler clock, double start) : IStopwatch
    {
        public TimeSpan Elapsed => TimeSpan.FromSeconds(clock.Seconds - start);
    }
}
