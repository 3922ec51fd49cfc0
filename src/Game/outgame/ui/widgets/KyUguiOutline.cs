namespace Vandrix;

/// <summary>A text's outline, which is left out at low quality.</summary>
public sealed class KyUguiOutline : OutlineEffect, KyConfigParam.IEventReceiver
{
    /// <summary>Without the outline the text takes its colour, so that light texts stay readable.</summary>
    public bool IsReplaceTextColor;
    private TextLabel? m_text;
    private Color m_backupTextColor;

    public void OnQualityLevelChanged(int aLevel)
    {
        if (!KyConfigParam.IsValid) return;
        Enabled = KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_FONT_OUTLINE);
        if (IsReplaceTextColor && m_text != null) m_text.Color = Enabled ? m_backupTextColor : EffectColor;
    }

    protected override void CreationStep()
    {
        if (!IsReplaceTextColor) return;
        m_text = GetComponent<TextLabel>();
        if (m_text != null) m_backupTextColor = m_text.Color;
    }

    protected override void StartStep() => OnQualityLevelChanged(KyConfigParam.QualityLevel);
}
