namespace Vandrix;

/// <summary>The small English word beside a heading. In English it would say the same twice, and goes.</summary>
[Requires(typeof(TextLabel))]
public sealed class EnglishCaption : Component
{
    /// <summary>A heading above it, which takes its room as well where it is not shown.</summary>
    public RectTransform? m_heading;

    private TextLabel m_label = null!;
    private Canvas? m_canvas;

    /// <summary>Of the heading while both are shown.</summary>
    private float m_lowerEdge;

    protected override void EnablingStep() => GetComponent<TextLabel>()!.Enabled = !KyLanguageDefine.IsEnglish;

    protected override void StartStep()
    {
        m_label = GetComponent<TextLabel>()!;
        if (m_label.Canvas != null) m_canvas = m_label.Canvas.RootCanvas;
        if (m_heading != null) m_lowerEdge = m_heading.LowerLeftOffset.Y;
        if (!KyLanguageDefine.IsEnglish) return;
        ShareRoom(isShown: false);
        SceneObject.SetActive(false);
    }

    /// <summary>The window may become so small that the word could not be read.</summary>
    protected override void AfterFrameStep()
    {
        if (m_canvas != null) ShareRoom(m_label.FontSize * m_canvas.ScaleFactor >= m_label.SmallestPixels);
    }

    private void ShareRoom(bool isShown)
    {
        if (m_heading == null) return;
        float edge = isShown ? m_lowerEdge : ((RectTransform)Transform).LowerLeftOffset.Y;
        if (m_heading.LowerLeftOffset.Y != edge) m_heading.LowerLeftOffset = m_heading.LowerLeftOffset with { Y = edge };
    }
}
