/*
 * Gives the editor access to the bar and decides what a press on a slot does. A slot with a piece
 * rotates that piece if it is already carried, and otherwise makes it the carried one; an empty
 * slot lets go of a carried piece. The active item, the action button, the cursor and
 * LastSelectedStageItemId are changed together here and have to agree.
 */
namespace Vandrix;

/// <summary>A bar of pieces beside the button that puts and erases.</summary>
public sealed class KyStageMakerUiUseStageItemWindow : Singleton<KyStageMakerUiUseStageItemWindow>
{
    [TemplateField(Required = true)] public KyStageMakerUiUseStageItemList m_useStageItemList = null!;

    /// <summary>
    /// 0 stands for no piece, as after a press on an empty slot.
    /// </summary>
    public int LastSelectedStageItemId { get; set; }

    private static KyStageMakerActiveStageItem Active => KyStageMakerActiveStageItem.Instance;

    public void Initialize(int[] ids) => m_useStageItemList.SetData(KyStageMakerUiUseStageItemItem.MakeSlots(ids));

    public KyStageMakerUiUseStageItemItem? GetTargetSlotInfo() => GetAllSlotInfo().Find(static slot => slot.IsTarget);
    public List<KyStageMakerUiUseStageItemItem> GetAllSlotInfo() => m_useStageItemList.DataSource;
    public void ClearTargetCursor() => m_useStageItemList.ClearTargetCursor();
    public void SetCursorOnActiveItemInStageEditMode() => m_useStageItemList.SetCursorOnActiveItemInStageEditMode();

    /// <summary>
    /// The last argument also takes the cursor off the slots.
    /// </summary>
    public void SetItem(KyStageMakerUiUseStageItemItem slot, KyMasterDataStageMakerItemRecord? record) =>
        m_useStageItemList.SetItem(slot.SlotIndex, record, true);

    public void SelectSlot(KyStageMakerUiUseStageItemItem slot) => onSelectSlotInStageEditMode(slot);

    private void onSelectSlotInStageEditMode(KyStageMakerUiUseStageItemItem slot)
    {
        KyStageMakerStageItemBase? carried = Active.SelectedObject;
        if (slot.StageItemRecord is { } row)
        {
            if (carried != null && carried.StageItemMastId == row.id) Active.RotationStageItem();
            else Carry(row.id, slot);
            return;
        }
        // The eraser stays in hand when an empty slot is pressed; only a piece is let go, and the
        // action button is told so with 0. The cursor and the last id are reset in both cases.
        if (carried != null && !carried.isEraser)
        {
            Active.DeselectStageItem();
            KyStageMakerUiActionButton.Instance.OnSelectItem(0);
        }
        ClearTargetCursor();
        LastSelectedStageItemId = 0;
    }

    private void Carry(int id, KyStageMakerUiUseStageItemItem slot)
    {
        Active.SelectStageItem(id);
        KyStageMakerUiActionButton.Instance.OnSelectItem(id);
        m_useStageItemList.SetTargetCursor(slot.SlotIndex);
        LastSelectedStageItemId = id;
    }
}
