namespace Vandrix;

/// <summary>What players see of a stage's row.</summary>
public static class KyMasterDataArenaStageInfoRecord_Extensions
{
    public static string name(this KyMasterDataArenaStageInfoRecord record) =>
        record.name_id == 0 ? "" : KyMasterDataText.GetText(TEXT_GROUP_INDEX.ARENATEXT, record.name_id);
}
