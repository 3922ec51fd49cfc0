/*
 * Setup starts a run, and each Update moves the clock on and returns the eased value. When a run
 * ends, Update either completes or goes straight on to the target that came meanwhile.
 */
namespace Vandrix;

/// <summary>A number that eases to a target; a target that comes meanwhile is next.</summary>
public sealed class KyEaseFloat
{
    private float m_to, m_from, m_duration;
    private Ease m_easeType;
    private float m_nextTo, m_elapsedTime, m_value;
    private ERunningState m_runningState;

    public enum ERunningState { None = 0, Running = 1, Complete = 2 }

    public float GetTo() => m_to;

    /// <param name="aIsContinue">has no effect</param>
    public void Setup(float aFrom, float aTo, float aDuration, bool aIsContinue, Ease aEaseType)
    {
        m_nextTo = aTo;
        // During a run only the target is taken, and the latest one wins; the new start, duration
        // and ease are dropped.
        if (m_runningState == ERunningState.Running) return;
        m_to = aTo;
        m_from = m_value = aFrom;
        m_elapsedTime = 0;
        m_duration = aDuration;
        m_easeType = aEaseType;
        m_runningState = ERunningState.Running;
    }

    public float Update(float aDt)
    {
        if (m_runningState == ERunningState.Complete) return m_value;
        m_elapsedTime += aDt;
        if (m_elapsedTime < m_duration) return m_value = Easing.Get(m_easeType, m_from, m_to, m_elapsedTime / m_duration);
        m_value = m_to;
        if (m_nextTo == m_to) m_runningState = ERunningState.Complete;
        else
        {
            // The next leg keeps the duration and ease: with 3 asked for on the way from 0 to 1,
            // this update returns 1 and the following ones ease from 1 to 3.
            m_elapsedTime = 0;
            m_from = m_to;
            m_to = m_nextTo;
        }
        return m_value;
    }
}
