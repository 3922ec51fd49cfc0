namespace Vandrix;

/// <summary>Lets a text of several lines, and the plate behind it, grow with what is written.</summary>
public sealed class MultiLineInputFieldResizer : Component
{
    [TemplateField(Required = true)] public InputField m_input = null!;
    [TemplateField(Required = true)] public TextLabel m_txtDisplay = null!;

    /// <summary>As wide as the display and in the same type, but not seen: it measures.</summary>
    [TemplateField(Required = true)] public TextLabel m_txtDummy = null!;

    /// <summary>The plate is so much higher than the text.</summary>
    public float m_margineHight;

    /// <summary>Makes room for the plate.</summary>
    public LayoutGroup? m_rootLayout;
    [TemplateField(Required = true)] public LayoutElement m_bgImageLayout = null!;

    /// <summary>As the template has it. A screen may set a text before this component is created.</summary>
    private float? m_bgDefaultMinHeight;

    public void Init(string aTxt)
    {
        m_input.Text = m_txtDisplay.Text = aTxt;
        SetData(aTxt);
    }

    /// <summary>The sizes follow in the next frame, when the measuring text has its width.</summary>
    public void SetData(string aTxt)
    {
        m_txtDummy.Text = aTxt;
        Streams.NextFrame().Subscribe(_ => Resize(aTxt)).BindTo(this);
    }

    private void Resize(string text)
    {
        float height = m_txtDummy.PreferredHeight;
        m_bgDefaultMinHeight ??= m_bgImageLayout.MinHeight;
        m_txtDisplay.RectTransform.SizeDelta = m_txtDisplay.RectTransform.SizeDelta with { Y = height };
        m_bgImageLayout.MinHeight = MathF.Max(m_bgDefaultMinHeight.Value, height + m_margineHight);
        m_txtDisplay.Text = text;
        if (m_rootLayout != null) Streams.NextFrame().Subscribe(_ => m_rootLayout.UpdateLayout()).BindTo(m_rootLayout);
    }
}
