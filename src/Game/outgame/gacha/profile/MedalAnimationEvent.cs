namespace Main.Abatar;

/// <summary>Turns the events of a medal slot's clip into the pictures of its roulette, and into the moment of the result.</summary>
public sealed class MedalAnimationEvent : Component
{
    public Action<float>? m_OnStartRandomImage { get; set; }
    public Action? m_OnEndRandomImage { get; set; }
    public Action? m_OnRandomImage { get; set; }
    public Action? m_OnSetupImage { get; set; }

    /// <summary>The rest of the clip has been skipped: its events count no more.</summary>
    public bool m_Skip { get; set; }

    private float m_TimeSpan, m_TimeCount;

    /// <param name="timeSpan">seconds from picture to picture</param>
    public void StartRandomImage(float timeSpan)
    {
        if (m_Skip) return;
        m_TimeSpan = timeSpan;
        m_OnStartRandomImage?.Invoke(timeSpan);
    }

    public void EndRandomImage()
    {
        if (m_Skip) return;
        m_TimeSpan = m_TimeCount = 0;
        m_OnEndRandomImage?.Invoke();
    }

    public void RandomImage()
    {
        if (!m_Skip) m_OnRandomImage?.Invoke();
    }

    public void SetupImage()
    {
        if (!m_Skip) m_OnSetupImage?.Invoke();
    }

    public void Skip()
    {
        m_TimeSpan = m_TimeCount = 0;
        EndRandomImage();
        SetupImage();
        m_Skip = true;
    }

    protected override void FrameStep()
    {
        if (m_TimeSpan <= 0) return;
        m_TimeCount += Time.Delta;
        if (m_TimeCount < m_TimeSpan) return;
        m_TimeCount -= m_TimeSpan;
        RandomImage();
    }
}
