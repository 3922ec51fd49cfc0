namespace Main.Competition;

/// <summary>The button that folds the room's tabs open and shut.</summary>
public sealed class CompeTopBtnExpansion : Component
{
    public Button m_btnExpansion = null!;

    /// <summary>Gets its height from the tween: folded at its start, open at its end.</summary>
    public RectTransform m_rectTabRoot = null!;
    public ValueTween m_twValueHeight = null!;
    public RotationTween m_twRotIcon = null!;

    private Action? m_onStartExpand, m_onFinishedExpand;
    private float m_defaultTweenDuration;

    public bool IsExpand { get; private set; }
    public float MinScrollHeight => m_twValueHeight.From;
    public float MaxScrollHeight => m_twValueHeight.To;

    public void Init(Action aOnStartExpand, Action aOnFinishedExpand)
    {
        m_onStartExpand = aOnStartExpand;
        m_onFinishedExpand = aOnFinishedExpand;
        IsExpand = false;
        m_btnExpansion.Interactable = true;
        StandAtStart(m_twValueHeight);
        StandAtStart(m_twRotIcon);
    }

    public void Expand(bool aIsExpand, bool aIsImmediate)
    {
        if (aIsExpand == IsExpand || !m_btnExpansion.Interactable) return;
        if (aIsImmediate) m_twValueHeight.Duration = 0;
        m_btnExpansion.Click.Raise();
    }

    protected override void CreationStep()
    {
        m_defaultTweenDuration = m_twValueHeight.Duration;
        m_twValueHeight.Changed.Add(height => m_rectTabRoot.SizeDelta = m_rectTabRoot.SizeDelta with { Y = height });
        m_twValueHeight.Finished.Add(Finish);
        StandAtStart(m_twValueHeight);
        StandAtStart(m_twRotIcon);
        m_btnExpansion.Click.Add(Flip);
    }

    private static void StandAtStart(Tweener tween)
    {
        tween.Enabled = false;
        tween.Sample(0, false);
    }

    private void Flip()
    {
        if (!m_btnExpansion.Interactable) return;
        m_btnExpansion.Interactable = false;
        m_onStartExpand?.Invoke();
        m_twValueHeight.PlayFromStart(!IsExpand);
        m_twRotIcon.PlayFromStart(!IsExpand);
    }

    private void Finish()
    {
        m_btnExpansion.Interactable = true;
        IsExpand = !IsExpand;
        m_twValueHeight.Duration = m_defaultTweenDuration;
        m_onFinishedExpand?.Invoke();
    }
}
