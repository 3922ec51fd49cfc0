/*
 * Arming sets a time and clears the count; FrameStep then adds game time and hides the object when
 * the count reaches it.
 */
namespace Vandrix;

/// <summary>Hides its object after a stretch of game time.</summary>
public sealed class KyDisableTimer : YbComponent
{
    public float m_disableTime;
    public bool m_playOnEnable;

    /// <summary>0 while it is not armed.</summary>
    private float m_time;
    private float m_elapsedTime;

    public void StartUpdate(float aTime)
    {
        // Clears the old count, so that calling again while it runs starts the stretch anew.
        SetTime(aTime);
        SceneObject.SetActive(true);
    }

    public void SetTime(float aTime)
    {
        m_time = aTime;
        m_elapsedTime = 0;
    }

    protected override void EnablingStep()
    {
        if (m_playOnEnable) StartUpdate(m_disableTime);
    }

    protected override void FrameStep()
    {
        // A time of 0 or less means no hiding.
        if (m_time <= 0) return;
        m_elapsedTime += KyGameTimer.Game.deltaTime;
        if (m_elapsedTime >= m_time) SceneObject.SetActive(false);
    }
}
