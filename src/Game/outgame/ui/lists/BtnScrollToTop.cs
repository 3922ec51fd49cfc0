namespace Vandrix;

/// <summary>A button that scrolls a view back to its top. It can be used while the view is away from there.</summary>
public sealed class BtnScrollToTop : Component
{
    /// <summary>Of the normalised position, where 1 is the top: so near counts as there.</summary>
    private const float AtTop = 0.99f;

    [TemplateField(Required = true)] public Button m_btnScrollToTop = null!;
    [TemplateField(Required = true)] public ValueTween m_twValueScrollToTop = null!;
    [TemplateField(Required = true)] public ScrollView m_scroll = null!;

    public void StartScrollToTop()
    {
        float position = m_scroll.VerticalNormalizedPosition;
        if (position >= AtTop) return;
        m_btnScrollToTop.Enabled = false;
        (m_twValueScrollToTop.From, m_twValueScrollToTop.To) = (position, 1);
        m_twValueScrollToTop.PlayFromStart();
    }

    protected override void CreationStep()
    {
        m_btnScrollToTop.Interactable = false;
        m_twValueScrollToTop.Enabled = false;
        m_btnScrollToTop.Click.Add(StartScrollToTop);
        m_twValueScrollToTop.Changed.Add(position =>
        {
            m_scroll.VerticalNormalizedPosition = position;
            ShowButton(position);
        });
        m_scroll.ValueChanged.Add(position => ShowButton(position.Y));
    }

    private void ShowButton(float position)
    {
        bool isAway = position < AtTop;
        if (!isAway) m_btnScrollToTop.Enabled = true;
        if (isAway != m_btnScrollToTop.Interactable) m_btnScrollToTop.Interactable = isAway;
    }
}
