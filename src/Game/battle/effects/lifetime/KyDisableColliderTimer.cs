/*
 * Reset switches the colliders on and starts a count-down, and FrameStep switches them off when it
 * runs out.
 */
namespace Vandrix;

/// <summary>Lets an effect's colliders work for a while after it was placed.</summary>
public sealed class KyDisableColliderTimer : Component
{
    public float m_disableTime;
    public Collider?[] m_colliders = [];
    public bool m_useGameTimer;

    private float m_timeCounter;

    public void Reset()
    {
        m_timeCounter = m_disableTime;
        YbUtility.SetColliderEnabledArray(true, m_colliders);
    }

    protected override void FrameStep()
    {
        // Leaves the colliders alone once the time has run out, and before the first Reset.
        if (m_timeCounter <= 0) return;
        m_timeCounter -= m_useGameTimer ? KyGameTimer.Game.deltaTime : Time.Delta;
        if (m_timeCounter <= 0) YbUtility.SetColliderEnabledArray(false, m_colliders);
    }
}
