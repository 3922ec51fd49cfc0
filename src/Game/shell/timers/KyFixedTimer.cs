namespace Vandrix;

/// <summary>Holds its object where it is when its time has run out.</summary>
public sealed class KyFixedTimer : Component
{
    /// <summary>Seconds of the game's clock that are left.</summary>
    public float m_fixedTime;
    private bool m_isLock;
    private Vector3 m_lockPosition;

    protected override void AfterFrameStep()
    {
        m_fixedTime -= KyGameTimer.Game.deltaTime;
        if (m_fixedTime >= 0) return;
        if (!m_isLock) (m_isLock, m_lockPosition) = (true, Transform.Position);
        Transform.Position = m_lockPosition;
    }
}
