using Network.WebSocket;

namespace Main.Sns;

/// <summary>While it is enabled, its list is refreshed by pulling it down past its top and letting go.</summary>
public sealed class SNSPullToRefresh : Component
{
    public SNSPullToRefreshView? m_SnsPullToRefreshView;
    public RectTransform m_TargetRectTransform = null!;
    public float m_YOffset;
    public UiEvent m_OnEvent = new();

    private (DateTime Date, int Minutes) m_shownAge;

    /// <summary>By the server's clock.</summary>
    public DateTime LastUpdate { get; set; }

    public void SetLastUpdateNowTimeDate() => LastUpdate = ServerDateTime.Now();

    protected override void CreationStep() => m_OnEvent.Add(SetLastUpdateNowTimeDate);

    protected override void EnablingStep()
    {
        if (m_SnsPullToRefreshView == null) return;
        SetLastUpdateNowTimeDate();
        m_SnsPullToRefreshView.SetYOffset(m_YOffset);
        m_SnsPullToRefreshView.Setup(m_TargetRectTransform, m_OnEvent);
    }

    protected override void DisablingStep()
    {
        if (m_SnsPullToRefreshView != null) m_SnsPullToRefreshView.Clear();
    }

    protected override void FrameStep()
    {
        // PERF: the text is made once a minute.
        (DateTime, int) age = (LastUpdate, (int)(ServerDateTime.Now() - LastUpdate).TotalMinutes);
        if (m_SnsPullToRefreshView == null || age == m_shownAge) return;
        m_shownAge = age;
        m_SnsPullToRefreshView.SetLastUpdate(ServerDateTime.FromUnixTimeFormat(LastUpdate));
    }
}
