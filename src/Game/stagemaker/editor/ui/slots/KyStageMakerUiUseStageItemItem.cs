using static Vandrix.KyStageMakerUiUseStageItemAction;

namespace Vandrix;

/// <summary>A slot of the builder's bar: a piece, or what is done with it.</summary>
public sealed class KyStageMakerUiUseStageItemItem
{
    /// <summary>The slots for pieces count from 0 as they are saved; the action comes after them.</summary>
    public int SlotIndex;

    /// <summary>None in an empty slot, and in that of the action.</summary>
    public KyMasterDataStageMakerItemRecord? StageItemRecord;

    /// <summary>The cursor is on the slot.</summary>
    public bool IsTarget;
    public ButtonType Type;
    public ActionType ActionType;
    public KyStageMakerUiFooterMainMenu.Mode Mode;

    public enum ButtonType { Material, Action }

    /// <summary>A slot for each piece; those that the tables don't know leave it empty.</summary>
    public static List<KyStageMakerUiUseStageItemItem> MakeSlots(int[] stageItemIds) =>
        [.. stageItemIds.Select(static (id, i) => new KyStageMakerUiUseStageItemItem
        {
            SlotIndex = i,
            StageItemRecord = KyMasterDataStageMakerItem.Instance.GetRecordById(id),
        })];

    public bool Holds(int stageItemId) => StageItemRecord?.id == stageItemId;

    public void Clear()
    {
        StageItemRecord = null;
        IsTarget = false;
    }
}
