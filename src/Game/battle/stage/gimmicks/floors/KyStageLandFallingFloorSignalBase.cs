namespace Vandrix;

/// <summary>Stands beside a falling floor, and counts its last seconds down.</summary>
public abstract class KyStageLandFallingFloorSignalBase : Component
{
    /// <summary>In seconds: how far the shown time may be off.</summary>
    private const float Drift = 0.75f;

    public int m_countDownSeconds = 3;

    /// <summary>As it begins, for each second, and for the fall.</summary>
    public AudioClip? m_signalBeginSe, m_signalSe, m_signalCompSe;
    public bool m_isCountdownSeStopThenFalling;

    private float m_preTimer;
    private int m_countdownSeId;

    public int CountDownSeconds => m_countDownSeconds;
    public abstract bool IsFalling { get; }
    public abstract bool IsCounttDown { get; }

    /// <summary>Seconds that the shown countdown has left.</summary>
    public abstract float CurrentResetTime { get; }
    public virtual void ChangeStateFalling() { }
    public virtual void ChangeStateCountDown() { }
    public virtual void ChangeStateNormal() { }
    public virtual void UpdateCountDown(float timer) { }
    public abstract bool IsPassable { get; }
    public abstract void SetPassableState(bool isPassable);

    /// <param name="aTimer">seconds until the floor falls; 0 while it is down</param>
    public void SetFallingTimer(float aTimer)
    {
        if (!IsPassable && aTimer <= 0) Fall();
        else if (!IsPassable && aTimer <= m_countDownSeconds) CountDown(aTimer);
        else if (IsFalling) ChangeStateNormal();
        m_preTimer = aTimer;
    }

    private void Fall()
    {
        if (IsFalling) return;
        ChangeStateFalling();
        if (m_preTimer <= 0) return;
        if (m_isCountdownSeStopThenFalling) KyAudioManager.StopSeById(m_countdownSeId);
        KyAudioManager.PlaySe(m_signalCompSe != null ? m_signalCompSe : m_signalSe);
    }

    private void CountDown(float timer)
    {
        float shown = IsCounttDown ? CurrentResetTime : 0;
        if (!IsCounttDown && !IsFalling)
        {
            ChangeStateCountDown();
            m_countdownSeId = KyAudioManager.PlaySe(m_signalBeginSe);
            shown = m_countDownSeconds;
        }
        if (MathF.Abs(shown - timer) > Drift) UpdateCountDown(timer);
        if (m_preTimer > MathF.Floor(shown) && timer <= MathF.Floor(shown)) KyAudioManager.PlaySe(m_signalSe);
    }
}
