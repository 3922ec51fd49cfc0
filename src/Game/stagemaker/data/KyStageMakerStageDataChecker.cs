namespace Vandrix;

/// <summary>Says whether a stage may be published, and whether one that others have published may be played.</summary>
public static class KyStageMakerStageDataChecker
{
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
        var reach = new GridPos(
            KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_X_POS,
            KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_Y_POS,
            KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_Z_POS);
        return StageRules.Of(
            KyMasterDataAll.GetById, static id => KyMasterDataStageMakerItem.Instance.GetRecordById(id), KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT, reach)
            .Check(stage);
    }

    public static string GetErrorResultString(CheckResult result) => KyMasterDataText.GetText(result switch
    {
        CheckResult.ErrorRespawnNotEnough => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_PUBLISH_ERROR_RESPAWN_NOT_ENOUGH,
        CheckResult.ErrorRespawnTooMuch => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_PUBLISH_ERROR_RESPAWN_TOO_MUCH,
        CheckResult.ErrorPortalNotEnough => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_PUBLISH_ERROR_PORTAL_NOT_ENOUGH,
        CheckResult.ErrorPortalTooMuch => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_PUBLISH_ERROR_PORTAL_TOO_MUCH,
        _ => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_PUBLISH_ERROR_COMMON,
    });
}
