namespace Vandrix;

/// <summary>What players see of a computer player's row.</summary>
public static class KyMasterDataSingleBotRecord_Extensions
{
    public static string name(this KyMasterDataSingleBotRecord record) =>
        record.name_id == 0 ? "" : KyMasterDataText.GetText(TEXT_GROUP_INDEX.SINGLE, record.name_id);
}
