namespace Vandrix;

/// <summary>Shows the program's version on a label.</summary>
public sealed class VersionText : LabelText
{
    protected override bool IsReady => KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.COMMON);
    protected override string Text => string.Format(KyMasterDataText.GetText(TEXT_ID_COMMON.TX_CONFIG_VERSION), Application.Version);
}
