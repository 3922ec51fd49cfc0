namespace Vandrix;

/// <summary>A text that runs over the screen from right to left, again and again.</summary>
public class FlowingTxt : Component
{
    public TextLabel m_txtNotice = null!;
    public AnchoredPositionTween m_twPosTxt = null!;

    /// <summary>The way of a text, beside its own width.</summary>
    public float m_screenWidth = 1080;

    /// <summary>Seconds for that way.</summary>
    public float m_flowingTime = 5;
    public bool m_isAutoPlay = true;

    public void SetTxt(string aTxt) => SetTxt(aTxt, Color.White);

    public virtual void SetTxt(string aTxt, Color aColor)
    {
        m_txtNotice.Text = aTxt;
        m_txtNotice.Color = aColor;
    }

    public virtual void Play()
    {
        float width = m_txtNotice.PreferredWidth;
        SetWidth(m_txtNotice, width);
        Run(m_twPosTxt, 0, -(m_screenWidth + width), LoopStyle.Loop);
    }

    protected override void CreationStep()
    {
        m_twPosTxt.Style = LoopStyle.Loop;
        m_twPosTxt.Enabled = false;
    }

    protected override void EnablingStep()
    {
        if (m_isAutoPlay) Play();
    }

    private protected static void SetWidth(TextLabel label, float width) =>
        label.RectTransform.SizeDelta = label.RectTransform.SizeDelta with { X = width };

    /// <summary>All texts run equally fast.</summary>
    private protected void Run(AnchoredPositionTween tween, float from, float to, LoopStyle style)
    {
        (tween.From, tween.To) = (tween.Value with { X = from }, tween.Value with { X = to });
        (tween.Duration, tween.Style) = ((from - to) / m_screenWidth * m_flowingTime, style);
        tween.PlayFromStart();
    }
}
