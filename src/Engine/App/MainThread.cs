using System.Collections.Concurrent;

namespace Engine;

/// <summary>Hands results of other threads, and messages of the platform, to the main thread between two frames.</summary>
public static class MainThread
{
    private static readonly ConcurrentQueue<Action> s_queue = new();
    private static readonly Context s_context = new();

    /// <summary>A stepped frame waits no longer for a server that keeps silent.</summary>
    private static readonly TimeSpan s_longestFrame = TimeSpan.FromSeconds(10);
    private static int s_outstanding;

    /// <summary>Counts the worlds: what the pool did for one that has ended is told to nobody.</summary>
    private static volatile int s_world;

    /// <summary>Wakes a main thread that waits for the others.</summary>
    private static readonly AutoResetEvent s_news = new(false);
    private static volatile bool s_isWaiting;

    /// <summary>The calling thread is the main one.</summary>
    public static bool IsCurrent => SynchronizationContext.Current == s_context;

    /// <summary>On any thread.</summary>
    public static void Post(Action action)
    {
        s_queue.Enqueue(action);
        Wake();
    }

    /// <summary>Calls a method of a named, active object with a text. An unknown object or method is logged.</summary>
    public static void SendMessage(string objectName, string method, string text) => Post(() =>
    {
        SceneObject? target = SceneObject.Find(objectName);
        if (target is null) Log.Warning($"Message \"{method}\": there is no object \"{objectName}\".");
        else if (!target.SendMessage(method, text)) Log.Warning($"Message \"{method}\": \"{objectName}\" does not know it.");
    });

    /// <summary>Works on the pool and gives the answer, or the error, on the main thread.</summary>
    public static void RunOnPool<T>(Func<T> work, Action<T> done, Action<Exception> failed)
    {
        int world = s_world;
        Interlocked.Increment(ref s_outstanding);
        ThreadPool.QueueUserWorkItem(_ =>
        {
            try
            {
                T result = work();
                Tell(() => done(result));
            }
            catch (Exception e) { Tell(() => failed(e)); }
            finally { Settle(); }
        });

        void Tell(Action answer) => Post(() =>
        {
            if (world == s_world) answer();
        });
    }

    /// <summary>Counts work of another kind that will post its answer; a stepped frame waits for it.</summary>
    public static IDisposable Outstanding()
    {
        Interlocked.Increment(ref s_outstanding);
        return new Mark();
    }

    /// <summary>The same for what a real server is to send, which may never come. None unless the clock is stepped.</summary>
    internal static IDisposable? AwaitServer()
    {
        if (!Loop.IsStepped) return null;
        IDisposable mark = Outstanding();
        _ = Task.Delay(s_longestFrame).ContinueWith(_ => mark.Dispose(), TaskScheduler.Default);
        return mark;
    }

    /// <summary>Empties the queue, what its actions post included.</summary>
    /// <param name="waitForAll">also for everything that still runs elsewhere: the stepped clock's frames hold all answers</param>
    internal static void HandOver(bool waitForAll)
    {
        SynchronizationContext.SetSynchronizationContext(s_context);
        while (true)
        {
            bool isQuiet = Volatile.Read(ref s_outstanding) == 0;       // read first: who ends in between has posted
            while (s_queue.TryDequeue(out Action? action))
            {
                isQuiet = false;
                try { action(); }
                catch (Exception e) { Log.Uncaught(e); }
            }
            if (!waitForAll || isQuiet) return;
            if (s_queue.IsEmpty) AwaitNews();
        }
    }

    internal static void Clear()
    {
        s_world++;
        s_queue.Clear();
    }

    /// <summary>Until something is posted or done, without taking a processor from those who work.</summary>
    private static void AwaitNews()
    {
        s_isWaiting = true;
        if (s_queue.IsEmpty && Volatile.Read(ref s_outstanding) != 0) s_news.WaitOne(1);
        s_isWaiting = false;
    }

    private static void Settle()
    {
        Interlocked.Decrement(ref s_outstanding);
        Wake();
    }

    private static void Wake()
    {
        if (s_isWaiting) s_news.Set();
    }

    private sealed class Mark : IDisposable
    {
        private int _isOver;

        public void Dispose()
        {
            if (Interlocked.Exchange(ref _isOver, 1) == 0) Settle();
        }
    }

    /// <summary>What awaits on the main thread goes on there.</summary>
    private sealed class Context : SynchronizationContext
    {
        public override void Post(SendOrPostCallback d, object? state) => MainThread.Post(() => d(state));
        public override SynchronizationContext CreateCopy() => this;
    }
}
