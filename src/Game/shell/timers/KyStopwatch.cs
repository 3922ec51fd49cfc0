namespace Vandrix;

/// <summary>Adds up the times that it is given while it runs.</summary>
public sealed class KyStopwatch
{
    public enum ERunningState { Wait, Running }

    private ERunningState m_runningState;
    private float m_elapsedTimeSec;

    /// <summary>Starts at 0. One that runs is stopped instead, and the answer is false.</summary>
    public bool Begin()
    {
        if (End()) return false;
        (m_runningState, m_elapsedTimeSec) = (ERunningState.Running, 0);
        return true;
    }

    public bool IsRunning() => m_runningState == ERunningState.Running;

    /// <returns>whether it ran</returns>
    public bool End()
    {
        bool wasRunning = IsRunning();
        m_runningState = ERunningState.Wait;
        return wasRunning;
    }

    /// <returns>the time so far; 0 while it does not run</returns>
    public float Update(float aDt) => IsRunning() ? m_elapsedTimeSec += aDt : 0;

    public float GetElapsedTimeSec() => m_elapsedTimeSec;
}
