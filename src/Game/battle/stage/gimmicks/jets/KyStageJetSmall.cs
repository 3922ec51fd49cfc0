namespace Vandrix;

/// <summary>A jet that shoots again and again, and makes room for the big one.</summary>
public sealed class KyStageJetSmall : KyStageJet
{
    /// <summary>The name of the sound that all small jets have.</summary>
    public const string Sound = "pl_03_jet_small";

    /// <summary>In seconds: after the room's start, on, and off.</summary>
    public float m_startDelay, m_keepTime = 10, m_intervalTime = 30;

    /// <summary>It shoots once while the big jet announces itself, so many seconds after that has begun.</summary>
    public bool m_isPlayBigJetPrecursor;

    /// <inheritdoc cref="m_isPlayBigJetPrecursor"/>
    public float m_startDelayBigJetPrecursor;

    public override void UpdateJet(DateTime startDate, DateTime now)
    {
        if (m_isInit) updateJetEnable(IsOn(startDate, now));
    }

    private bool IsOn(DateTime startDate, DateTime now)
    {
        if (BigJetTimes.SinceWarning(now) is { } waited)
            return m_isPlayBigJetPrecursor && waited >= m_startDelayBigJetPrecursor && waited <= m_startDelayBigJetPrecursor + m_keepTime;

        double passed = (now - startDate).TotalSeconds - m_startDelay;
        return passed >= 0 && passed % (m_keepTime + m_intervalTime) <= m_keepTime;
    }
}
