/*
 * Slides the button of one tab in and out, and passes presses through KyBattleGuiChatManager to
 * the chat in use. SetIsShow only records a wish; FrameStep starts the tween once the button rests
 * in the opposite state, and OnShown settles it in Open or Close. SetCooldown blocks presses until
 * FrameStep has counted the pause down.
 */
namespace Vandrix;

/// <summary>The button that opens one tab of stamps. It pauses for a moment after each remark.</summary>
public sealed class KyBattleGuiChatTrigger : Component
{
    private const float PausedAlpha = 0.5f;

    public KyTweenTarget m_twtgtShow = new();
    public KyUguiTweenGroup m_twgrpShow = new();
    public Button m_btn = null!;
    public Image m_imgChat = null!;
    public TextLabel m_txtTabId = null!;
    public SceneObject m_goSelect = null!;
    public float m_cooldownTime = 0.5f;
    public int m_tabId;

    private EWidgetState m_widgetState;

    /// <summary>The last wish, which it follows as soon as it is at rest.</summary>
    private bool m_isWanted;
    private float m_pauseLeft;

    private enum EWidgetState { Close, Opening, Open, Closing }

    public bool IsUsable => m_widgetState == EWidgetState.Open && m_pauseLeft <= 0;

    public void SetIsShow(bool aIsShow) => m_isWanted = aIsShow;
    public void SetIsSelect(bool aIsSelect) => m_goSelect.SetActive(aIsSelect);
    /// <summary>
    /// Another remark starts the pause afresh; pauses do not add up.
    /// </summary>
    public void SetCooldown() => m_pauseLeft = m_cooldownTime;

    public void OnButtonChat()
    {
        if (IsUsable) KyBattleGuiChatManager.OnButtonChatTrigger(m_tabId);
    }

    protected override void CreationStep()
    {
        m_txtTabId.Text = $"{m_tabId + 1}";
        m_twtgtShow.Initialize(aIsDisableTarget: true);
        m_twgrpShow.Initialize();
        m_twgrpShow.RegistTweenListEndCallback(OnShown);
        SetIsSelect(false);
    }

    protected override void FrameStep()
    {
        // If the wish turns to hidden during Opening, nothing happens until OnShown has set Open.
        // The next frame then starts Closing.
        if (m_widgetState == (m_isWanted ? EWidgetState.Close : EWidgetState.Open))
        {
            m_widgetState = m_isWanted ? EWidgetState.Opening : EWidgetState.Closing;
            m_twtgtShow.SetIsTargetActive(true);
            m_twgrpShow.Play(m_isWanted);
        }
        m_pauseLeft = MathF.Max(0, m_pauseLeft - Time.Delta);
        m_btn.Enabled = IsUsable;
        m_imgChat.SetAlpha(m_pauseLeft > 0 ? PausedAlpha : 1);
    }

    private void OnShown()
    {
        // The callback serves both directions. After hiding, the target goes inactive, and
        // FrameStep wakes it before the next slide.
        m_widgetState = m_widgetState == EWidgetState.Opening ? EWidgetState.Open : EWidgetState.Close;
        m_twtgtShow.SetIsTargetActive(m_widgetState == EWidgetState.Open);
    }
}
