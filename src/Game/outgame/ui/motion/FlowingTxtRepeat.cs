using System.Text;

namespace Vandrix;

/// <summary>The same without a gap: the text is repeated until it is as wide as the screen, and two such texts follow each other.</summary>
public sealed class FlowingTxtRepeat : FlowingTxt
{
    public TextLabel m_txtNotice2 = null!;
    public AnchoredPositionTween m_twPosTxt2 = null!;
    private string m_originalText = "", m_repeatText = "";

    public override void SetTxt(string aTxt, Color aColor)
    {
        m_originalText = m_repeatText = aTxt;
        base.SetTxt(aTxt, aColor);
    }

    public override void Play()
    {
        float width = m_txtNotice.PreferredWidth;
        if (width > 0 && width < m_screenWidth)
            m_repeatText = new StringBuilder(m_repeatText).Insert(
                m_repeatText.Length, m_originalText, (int)MathF.Ceiling(m_screenWidth / width)).ToString();
        m_txtNotice.Text = m_txtNotice2.Text = m_repeatText;
        m_txtNotice2.Color = m_txtNotice.Color;
        width = m_txtNotice.PreferredWidth;
        m_twPosTxt.Enabled = m_twPosTxt2.Enabled = false;
        if (width <= 0) return;
        SetWidth(m_txtNotice, width);
        Run(m_twPosTxt, 0, -width, LoopStyle.Once);
        m_txtNotice2.RectTransform.SizeDelta = m_txtNotice.RectTransform.SizeDelta;
        Run(m_twPosTxt2, width, -width, LoopStyle.Loop);
    }

    /// <summary>After its first way the first text follows the second.</summary>
    protected override void CreationStep() => m_twPosTxt.Finished.Add(() =>
    {
        float width = m_txtNotice.PreferredWidth;
        if (m_twPosTxt.Style == LoopStyle.Once) Run(m_twPosTxt, width, -width, LoopStyle.Loop);
    });
}
