namespace Vandrix;

/// <summary>Waits until its hero has come to rest. The owner's client decides when, and a counter carries that to the copies.</summary>
public class KyBattleSkillMoveStopAction : Component, ISynchronizableHeroComponent
{
    private KyBattleHeroControl? m_owner;
    private float m_timer, m_stopSpeed;
    private Func<bool>? m_function;
    private bool m_isRunning = true;

    /// <summary>On a copy: the owner has not told of the stop yet; and the same for the wait that begins next.</summary>
    private bool m_syncIsRunning = true, m_syncIsRunningStarter = true;

    private int m_stopCounter, m_syncStopCounter;

    /// <summary>The wait begins in the next frame, when the hero has got going.</summary>
    /// <param name="function">answers false to go on waiting</param>
    public void StartTimer(KyBattleHeroControl owner, float forceNextTime, float stopSpeed, Func<bool> function) =>
        this.CallAfterOneFrame(() =>
        {
            m_timer = forceNextTime;
            m_stopSpeed = stopSpeed;
            m_function = function;
            m_isRunning = true;
            m_syncIsRunning = m_syncIsRunningStarter;
            m_syncIsRunningStarter = true;
            if (m_owner == owner) return;
            if (m_owner != null) m_owner.Equipment.Unsynchronize(this);
            m_owner = owner;
            owner.Equipment.Synchronize(this);
        });

    public void SuccessStop() => m_stopCounter++;

    public void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.moveStopCounter = m_stopCounter;

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (m_owner == null || syncInfo.userId != m_owner.UserId) return;
        m_stopCounter = syncInfo.moveStopCounter;
        if (m_stopCounter == m_syncStopCounter) return;
        m_syncStopCounter = m_stopCounter;
        if (m_syncIsRunning) m_syncIsRunning = false;
        else m_syncIsRunningStarter = false;
    }

    protected override void FrameStep()
    {
        if (!m_isRunning || m_owner == null) return;
        m_timer -= KyGameTimer.Game.deltaTime;
        bool isAtRest = m_owner.IsLocalPlayer ? m_owner.Hero.Speed.Length() < m_stopSpeed : !m_syncIsRunning;
        if (!isAtRest && m_timer >= 0) return;
        m_isRunning = m_function?.Invoke() == false;
        if (!m_isRunning) SuccessStop();
    }
}
