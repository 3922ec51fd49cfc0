namespace Vandrix;

/// <summary>Threads that work off a queue of limited length, in its order.</summary>
public sealed class YbThreadPool
{
    private static YbThreadPool? s_instance;
    private readonly Thread[] m_threadPool;
    private readonly Queue<TaskInfo> m_taskQueue;
    private readonly int m_queueSize;

    private YbThreadPool(int queueSize, int threadNum)
    {
        m_taskQueue = new Queue<TaskInfo>(queueSize);
        m_queueSize = queueSize;
        m_threadPool = new Thread[threadNum == 0 ? Environment.ProcessorCount : threadNum];
        for (int i = 0; i < m_threadPool.Length; i++)
        {
            m_threadPool[i] = new Thread(Work) { IsBackground = true, Name = $"{nameof(YbThreadPool)} {i}" };
            m_threadPool[i].Start();
        }
    }

    /// <summary>None until it is initialised.</summary>
    public static YbThreadPool? Instance => s_instance;

    public static void InitInstance()
    {
        if (s_instance is null) InitInstance(128, 0);
    }

    /// <param name="threadNum">0: one for each processor</param>
    /// <returns>false when there is a pool already, which stays</returns>
    public static bool InitInstance(int queueSize, int threadNum)
    {
        if (s_instance is not null)
        {
            Log.Warning("TreadPool instance is already created.");
            return false;
        }
        s_instance = new YbThreadPool(queueSize, threadNum);
        return true;
    }

    public static YbThreadWork QueueUserWorkItem(Action<object?> callback, object? state) =>
        (s_instance ?? throw new InvalidOperationException("The thread pool is not initialised.")).EnqueueTask(callback, state);

    /// <summary>Waits while the queue is full.</summary>
    public YbThreadWork EnqueueTask(Action<object?> callback, object? state)
    {
        var work = new YbThreadWork();
        lock (m_taskQueue)
        {
            while (m_taskQueue.Count >= m_queueSize) Monitor.Wait(m_taskQueue);
            m_taskQueue.Enqueue(new TaskInfo(callback, state, work));
            Monitor.PulseAll(m_taskQueue);
        }
        return work;
    }

    private void Work()
    {
        while (true)
        {
            TaskInfo task = TakeTask();
            // A task that fails ends as well, and not the thread with it.
            try { task.callback(task.args); }
            catch (Exception e) { Log.Exception(e); }
            task.work.onComplete();
        }
    }

    private TaskInfo TakeTask()
    {
        lock (m_taskQueue)
        {
            while (m_taskQueue.Count == 0) Monitor.Wait(m_taskQueue);
            Monitor.PulseAll(m_taskQueue);
            return m_taskQueue.Dequeue();
        }
    }

    private readonly record struct TaskInfo(Action<object?> callback, object? args, YbThreadWork work);
}
