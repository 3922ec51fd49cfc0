/*
 * Builds all rows afresh on each SetData, in a fixed order: the new stage, unsaved work if there
 * is any, then one row for each place.
 */
using Main.Common;

namespace Vandrix;

/// <summary>The way to a new stage, work that was not saved, and the places for drafts.</summary>
public sealed class KyStageMakerUiSelectEditStageList
    : CustomListViewHeight<KyStageMakerUiSelectEditStageComponent, KyStageMakerUiSelectEditStageItem>
{
    public void SetData(List<common.StageMakerClientStageInfo> stageInfoList)
    {
        var rows = new List<KyStageMakerUiSelectEditStageItem> { new(EditSlots.NewDraft(0)) { isNew = true } };
        if (KyStageMakerDataHolder.Instance.ContinueStageInfo is { } unsaved)
        {
            rows.Add(new(unsaved) { isContinue = true, stageRecord = EditSlots.GroundOf(unsaved) });
            // Comes up on each SetData while unsaved work exists, so also when the player returns
            // to the screen.
            KyStageMakerUtility.ShowInfomationDialog(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_MAKE_WARNING_EXISTS_SUSPENDED_DATA);
        }
        // With drafts in places 1 and 3, place 2 gets a free row whose empty draft already bears
        // the number 2.
        foreach ((int editNo, common.StageMakerClientStageInfo? draft) in EditSlots.Of(stageInfoList))
            rows.Add(new(draft ?? EditSlots.NewDraft(editNo)) { isEmpty = draft is null, stageRecord = EditSlots.GroundOf(draft) });
        DataSource.Refill(rows);
    }

    protected override void CreationStep() => StartUp();
}
