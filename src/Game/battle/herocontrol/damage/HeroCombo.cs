namespace Vandrix;

/// <summary>The count of the blows that a hero lands in a row.</summary>
public sealed class HeroCombo(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>Seconds after an own hit in which the owner's count may still lag behind.</summary>
    private const float SyncPause = 1;

    private int m_comboCount;
    private float m_comboTime, m_comboTimer, m_syncStopComboTimer;

    public int Count => m_comboCount;

    /// <summary>The seconds until the count ends.</summary>
    public float Timer => m_comboTimer;

    /// <param name="seconds">what may lie between two blows from now on</param>
    public void Allow(float seconds) => m_comboTime = seconds;

    public void Add()
    {
        m_comboCount++;
        m_comboTimer = m_comboTime;
        m_syncStopComboTimer = SyncPause;
    }

    public void Sync(int count, float timer)
    {
        if (m_syncStopComboTimer >= 0 || count <= m_comboCount) return;
        m_comboCount = count;
        m_comboTimer = timer;
    }

    /// <summary>The count goes one frame after its time has run out.</summary>
    public void Update(float dt)
    {
        if (m_comboTimer <= 0) m_comboCount = 0;
        else m_comboTimer = MathF.Max(0, m_comboTimer - dt);
    }

    public void UpdateSyncPause()
    {
        if (m_syncStopComboTimer >= 0) m_syncStopComboTimer -= KyGameTimer.Game.deltaTime;
    }
}
