namespace Vandrix;

/// <summary>Tells whether a task of the thread pool is done.</summary>
public sealed class YbThreadWork
{
    private int m_workflg;

    public bool IsComplete() => Volatile.Read(ref m_workflg) != 0;
    public void onComplete() => Interlocked.Increment(ref m_workflg);
}
