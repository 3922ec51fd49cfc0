namespace Vandrix;

/// <summary>The places for drafts, as the lists show them.</summary>
internal static class EditSlots
{
    /// <summary>The draft in each place; none where it is free.</summary>
    public static IEnumerable<(int EditNo, common.StageMakerClientStageInfo? Draft)> Of(List<common.StageMakerClientStageInfo> drafts) =>
        Enumerable.Range(1, KyStageMakerDefine.TOTAL_STAGE_EDIT_SLOT_NUM)
            .Select(slot => (slot, drafts.Find(draft => draft.editNo == slot)));

    /// <param name="editNo">0: no place yet</param>
    public static common.StageMakerClientStageInfo NewDraft(int editNo) =>
        new() { editNo = editNo, stageInfo = new common.StageMakerStageInfo() };

    public static KyMasterDataStageMakerStageRecord? GroundOf(common.StageMakerClientStageInfo? draft) =>
        KyMasterDataStageMakerStage.Instance.GetRecordById(draft?.stageInfo?.baseStageId ?? 0);
}
