/*
 * Turns the places for drafts into rows, marks the one that the stage belongs to, and leaves out
 * the source of a copy. In Copy mode the view's TargetStageInfo must be set before SetData runs.
 */
using Main.Common;

namespace Vandrix;

/// <summary>The places that a stage can be saved in.</summary>
public sealed class KyStageMakerUiSelectSaveStageList
    : CustomListView<KyStageMakerUiSelectSaveStageComponent, KyStageMakerUiSelectSaveStageItem>
{
    public KyStageMakerUiSelectSaveStageView m_saveStageView = null!;

    /// <param name="srcEditNo">the place that the stage belongs to; 0 for none</param>
    public void SetData(
        List<common.StageMakerClientStageInfo> stageInfoList, KyStageMakerUiSelectSaveStageView.Mode saveMode, int srcEditNo)
    {
        // Places count from 1, so 0 leaves none out. Copying the draft in place 2 lists 1, 3 and
        // so on.
        int copied = saveMode == KyStageMakerUiSelectSaveStageView.Mode.Copy ? m_saveStageView.TargetStageInfo.editNo : 0;
        DataSource.Refill(EditSlots.Of(stageInfoList)
            .Where(slot => slot.EditNo != copied)
            .Select(slot => new KyStageMakerUiSelectSaveStageItem(slot.Draft ?? EditSlots.NewDraft(slot.EditNo))
            {
                isEmpty = slot.Draft is null,
                isEditting = slot.EditNo == srcEditNo,
                stageRecord = EditSlots.GroundOf(slot.Draft),
            }));
    }
}
