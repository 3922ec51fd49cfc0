namespace Vandrix;

/// <summary>Says whether a stage may be published, and whether one that others have published may be played.</summary>
public static class KyStageMakerStageDataChecker
{
    private const int MostPortals = 5, MostPortalsForFive = 7;

    public enum CheckResult
    {
        Ok,
        ErrorRespawnNotEnough,
        ErrorRespawnTooMuch,
        ErrorPortalNotEnough,
        ErrorPortalTooMuch,
        ErrorStageItemTooMuch,
        ErrorStageItemOutOfRange,
        ErrorStageItemInvalid,
        ErrorStageItemCanNotUse,
    }

    /// <returns>the first rule that is broken</returns>
    public static CheckResult CanPublish(KyStageMakerStageSaveData stage)
    {
        foreach (MASTER_STAGEMAKER_ID start in (ReadOnlySpan<MASTER_STAGEMAKER_ID>)
            [MASTER_STAGEMAKER_ID.ITEM_RESPAWN_BLUE, MASTER_STAGEMAKER_ID.ITEM_RESPAWN_RED])
        {
            int count = stage.stageItem.Count(item => item.stageItemMastId == (int)start);
            if (count != 1) return count < 1 ? CheckResult.ErrorRespawnNotEnough : CheckResult.ErrorRespawnTooMuch;
        }
        int portals = stage.stageItem.Count(static item => (MASTER_STAGEMAKER_ID)item.stageItemMastId
            is >= MASTER_STAGEMAKER_ID.ITEM_PORTAL_A and <= MASTER_STAGEMAKER_ID.ITEM_PORTAL_G);
        if (portals < 1) return CheckResult.ErrorPortalNotEnough;
        if (portals > (KyStageMakerUtility.IsEnable5vs5And7Portal() ? MostPortalsForFive : MostPortals)) return CheckResult.ErrorPortalTooMuch;
        bool checksItems = KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_ENABLED) is { param2: > 0 };
        return checksItems ? CheckItems(stage.stageItem) : CheckResult.Ok;
    }

    public static string GetErrorResultString(CheckResult result) => KyMasterDataText.GetText(result switch
    {
        CheckResult.ErrorRespawnNotEnough => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_PUBLISH_ERROR_RESPAWN_NOT_ENOUGH,
        CheckResult.ErrorRespawnTooMuch => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_PUBLISH_ERROR_RESPAWN_TOO_MUCH,
        CheckResult.ErrorPortalNotEnough => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_PUBLISH_ERROR_PORTAL_NOT_ENOUGH,
        CheckResult.ErrorPortalTooMuch => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_PUBLISH_ERROR_PORTAL_TOO_MUCH,
        _ => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_PUBLISH_ERROR_COMMON,
    });

    private static CheckResult CheckItems(KyStageMakerStageSaveData_StageItem[] items)
    {
        long cost = 0;
        foreach (KyStageMakerStageSaveData_StageItem item in items)
        {
            if (KyMasterDataStageMakerItem.Instance.GetRecordById(item.stageItemMastId) is not { } row) return CheckResult.ErrorStageItemInvalid;
            if (!row.isDisplay) return CheckResult.ErrorStageItemCanNotUse;
            if (IsOutside(item.gpos)) return CheckResult.ErrorStageItemOutOfRange;
            cost += row.cost;
            if (cost > KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT) return CheckResult.ErrorStageItemTooMuch;
        }
        return CheckResult.Ok;
    }

    private static bool IsOutside(GridPos cell) =>
        IsBeyond(cell.x, KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_X_POS)
        || IsBeyond(cell.y, KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_Y_POS)
        || IsBeyond(cell.z, KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_Z_POS);

    // Without the absolute value, which the smallest number does not have.
    private static bool IsBeyond(int place, int limit) => place > limit || place < -limit;
}
