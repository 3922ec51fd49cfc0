namespace Vandrix;

/// <summary>Shows a built-in text on a label.</summary>
public sealed class KyTextReplaceLocal : LabelText
{
    public SystemTextMaster.SystemTextId m_textKey;

    protected override bool IsReady => Enum.IsDefined(m_textKey);
    protected override string Text => SystemTextMaster.GetText(m_textKey);
}
