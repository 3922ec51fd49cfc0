/*
 * Begin or SetImmediate sets the goal, Update moves the fill towards it in a straight line, and
 * GetCurrentFillRatio gives the result. The goal is held twice: as the caller passed it, for
 * comparison, and as the fill that it means. Update does nothing unless a run is on.
 */
namespace Vandrix;

/// <summary>Moves a gauge's fill to a goal within a fixed time.</summary>
public sealed class KyFillAmountAnimation
{
    private float m_lastGoalRatio, m_lastGoalRatioReal, m_changeStartRatio;
    private float m_elapsedTime, m_currentFillRatio;
    private readonly float m_durationFillComplete;
    private EAnimationState m_animationState;

    /// <summary>A run is complete at its first update.</summary>
    public KyFillAmountAnimation() { }

    /// <param name="aDurationFillComplete">in seconds; 0 counts as 1</param>
    public KyFillAmountAnimation(float aDurationFillComplete) =>
        m_durationFillComplete = aDurationFillComplete == 0 ? 1 : aDurationFillComplete;

    public enum EAnimationState { Wait = 0, Running = 1, Complete = 2 }

    public float GetCurrentFillRatio() => m_currentFillRatio;
    public float GetLastGoalRatio() => m_lastGoalRatio;
    public bool IsRunning() => m_animationState == EAnimationState.Running;

    /// <param name="aIsReverse">the goal is the fill itself; otherwise it is what stays empty</param>
    public void Begin(float aChangeStartRatio, float aGoalRatio, bool aIsReverse)
    {
        // Once a run is complete, the same goal may be passed again without effect. During a run
        // the same call starts over from aChangeStartRatio with the full duration.
        if (m_animationState == EAnimationState.Complete && aGoalRatio == m_lastGoalRatio) return;
        m_changeStartRatio = aChangeStartRatio;
        m_elapsedTime = 0;
        SetGoal(aGoalRatio, aIsReverse);
        m_animationState = EAnimationState.Running;
    }

    public void SetImmediate(float aGoalRatio, bool aIsReverse)
    {
        SetGoal(aGoalRatio, aIsReverse);
        m_changeStartRatio = m_currentFillRatio = m_lastGoalRatioReal;
        // Wait, not Complete, so a following Begin with this same goal does run.
        m_animationState = EAnimationState.Wait;
    }

    public void Update(float aDt)
    {
        if (!IsRunning()) return;
        m_elapsedTime += aDt;
        if (m_elapsedTime < m_durationFillComplete)
        {
            m_currentFillRatio = Maths.Lerp(m_changeStartRatio, m_lastGoalRatioReal, m_elapsedTime / m_durationFillComplete);
            return;
        }
        m_animationState = EAnimationState.Complete;
        m_changeStartRatio = m_currentFillRatio = m_lastGoalRatioReal;
    }

    /// <summary>
    /// The fill stays where it is, and Update leaves it there until the next Begin.
    /// </summary>
    public void Stop() => m_animationState = EAnimationState.Wait;

    private void SetGoal(float goal, bool isReverse)
    {
        m_lastGoalRatio = goal;
        // A goal of 0.3 means a fill of 0.3 when reversed and 0.7 otherwise; GetLastGoalRatio
        // gives 0.3 in both cases.
        m_lastGoalRatioReal = isReverse ? goal : 1 - goal;
    }
}
