using Main.Common;

namespace Main.Sns;

/// <summary>What is seen above a list that is pulled down. Several lists can take turns with one.</summary>
public sealed class SNSPullToRefreshView : Component
{
    private const float FarEnough = -200, AtRest = 1;

    public RectTransform pullToRefresh = null!, adjust = null!;

    /// <summary>Shown while the list is not pulled far enough, and while it is.</summary>
    public SceneObject pullToRefreshText1 = null!, pullToRefreshText2 = null!;
    public TextLabel pullToRefreshDate = null!;

    private RectTransform? m_Target;
    private UiEvent? m_OnEvent;
    private bool isRefresh, isPulling;

    public void SetYOffset(float offset) => adjust.AnchoredPosition = adjust.AnchoredPosition with { Y = offset };
    public void SetLastUpdate(string dateString) => pullToRefreshDate.Text = dateString;

    public void Setup(RectTransform target, UiEvent onEvent)
    {
        m_Target = target;
        m_OnEvent = onEvent;
        SceneObject.SetActive(true);
    }

    public void Clear()
    {
        m_Target = null;
        m_OnEvent = null;
        adjust.AnchoredPosition = Vector2.Zero;
        SceneObject.SetActive(false);
        SetPulling(false);
    }

    protected override void AfterFrameStep()
    {
        if (m_Target == null) return;
        pullToRefresh.AnchoredPosition = m_Target.AnchoredPosition;
        float y = pullToRefresh.AnchoredPosition.Y;
        bool isFarEnough = y < FarEnough;
        isRefresh = !isFarEnough && (isRefresh || !pullToRefreshText1.ActiveSelf);
        pullToRefreshText1.SetActive(!isFarEnough);
        pullToRefreshText2.SetActive(isFarEnough);
        SetPulling(y < -AtRest);
        if (!isRefresh || y >= AtRest) return;
        isRefresh = false;
        m_OnEvent!.Raise();
    }

    /// <summary>Nothing else can be touched meanwhile.</summary>
    private void SetPulling(bool pulls)
    {
        if (pulls == isPulling) return;
        isPulling = pulls;
        if (MainContentViewManager.IsValid) MainContentViewManager.Instance.SetBlocking(pulls);
    }
}
