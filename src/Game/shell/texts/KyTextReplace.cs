namespace Vandrix;

/// <summary>Shows a text of the tables on a label.</summary>
public sealed class KyTextReplace : LabelText
{
    public TEXT_GROUP_INDEX m_textGroupIndex;

    /// <summary>The hash of the text's name.</summary>
    public int m_textKey;

    protected override bool IsReady => KyMasterDataText.IsTextReady(m_textGroupIndex);
    protected override string Text => KyMasterDataText.GetText(m_textGroupIndex, m_textKey);
}
