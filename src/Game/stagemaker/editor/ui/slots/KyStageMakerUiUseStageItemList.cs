/*
 * Keeps the bar's slots and changes them for the rest of the editor. A change is written into the
 * slot objects of DataSource first, and UpdateItems then redraws the components from them, so a
 * new method here has to end with that call too. The cursor is the IsTarget flag of the slots, and
 * a piece is found by the id of its record.
 */
using Main.Common;

namespace Vandrix;

/// <summary>The bar of slots from which the builder takes pieces.</summary>
public sealed class KyStageMakerUiUseStageItemList : FixedListPanel<KyStageMakerUiUseStageItemComponent, KyStageMakerUiUseStageItemItem>
{
    public void SetData(List<KyStageMakerUiUseStageItemItem> items)
    {
        DataSource = items;
        UpdateItems();
    }

    /// <summary>
    /// In SelectStageItem drags are ended and the cursor goes; another mode puts the cursor back on
    /// the carried piece. Those steps redraw with the old Mode, so the new one is written
    /// afterwards and shown by the last UpdateItems.
    /// </summary>
    public void ChangeMode(KyStageMakerUiFooterMainMenu.Mode mode)
    {
        if (mode == KyStageMakerUiFooterMainMenu.Mode.SelectStageItem)
        {
            foreach (KyStageMakerUiUseStageItemComponent component in components) component.CancelDrag();
            ClearTargetCursor();
        }
        else SetCursorOnActiveItemInStageEditMode();
        foreach (KyStageMakerUiUseStageItemItem slot in DataSource) slot.Mode = mode;
        UpdateItems();
    }

    public void SetTargetCursor(int aSlotIndex)
    {
        foreach (KyStageMakerUiUseStageItemItem slot in DataSource) slot.IsTarget = slot.SlotIndex == aSlotIndex;
        UpdateItems();
    }

    public void ClearTargetCursor()
    {
        foreach (KyStageMakerUiUseStageItemItem slot in DataSource) slot.IsTarget = false;
        UpdateItems();
    }

    /// <summary>On the piece that the builder carries.</summary>
    public void SetCursorOnActiveItemInStageEditMode()
    {
        KyStageMakerStageItemBase? carried = KyStageMakerActiveStageItem.Instance.SelectedObject;
        KyStageMakerUiUseStageItemItem? slot = carried == null ? null : GetTargetStageItemIdItem(carried.StageItemMastId);
        if (slot is null) ClearTargetCursor();
        else SetTargetCursor(slot.SlotIndex);
    }

    /// <summary>A piece lies in one slot alone: it moves there.</summary>
    public void SetItem(int aSlotIndex, KyMasterDataStageMakerItemRecord? aStageItemRecord, bool aIsClearTargetCursor)
    {
        // With A in slot 0 and B in slot 1, putting A into slot 1 leaves slot 0 empty and B in no
        // slot. A null record only empties the target.
        KyStageMakerUiUseStageItemItem? target = null, other = null;
        foreach (KyStageMakerUiUseStageItemItem slot in DataSource)
        {
            // The target is tested first, so a piece put where it already lies is not taken for a
            // second one and cleared.
            if (slot.SlotIndex == aSlotIndex) target = slot;
            else if (aStageItemRecord is not null && slot.Holds(aStageItemRecord.id)) other = slot;
            if (aIsClearTargetCursor) slot.IsTarget = false;
        }
        if (target is not null) target.StageItemRecord = aStageItemRecord;
        if (other is not null) other.StageItemRecord = null;
        UpdateItems();
    }

    /// <summary>
    /// The emptied slot loses the cursor in either case, through Clear; the flag decides for the
    /// other slots.
    /// </summary>
    public void ClearItem(int aSlotIndex, bool aIsClearTargetCursor)
    {
        foreach (KyStageMakerUiUseStageItemItem slot in DataSource)
        {
            if (slot.SlotIndex == aSlotIndex) slot.Clear();
            if (aIsClearTargetCursor) slot.IsTarget = false;
        }
        UpdateItems();
    }

    /// <summary>The first slot that holds the piece.</summary>
    public KyStageMakerUiUseStageItemItem? GetTargetStageItemIdItem(int stageItemid) => DataSource.Find(slot => slot.Holds(stageItemid));

    public bool IsFlicking() => components.Exists(static component => component.IsFlicking());
}
