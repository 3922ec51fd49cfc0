/*
 * Runs the builder's bar: a list of material slots with the action slot among them, and the rules
 * for what a tap on a slot does. SelectSlot depends on the mode: while editing it takes, turns or
 * lays down a piece, and with the catalogue open it fills the slot or moves the cursor. The piece
 * in hand lives in KyStageMakerActiveStageItem, the cursor in the slot list and the action in
 * m_actionItem, so a change usually has to touch all three. Initialize must come first, since it
 * builds the list that the other calls search.
 */
using static Vandrix.KyStageMakerUiUseStageItemAction;

namespace Vandrix;

/// <summary>The slots from which the builder takes pieces, and what he does with them: nothing, put, or erase.</summary>
public sealed class KyStageMakerUiFooterMainMenu : Singleton<KyStageMakerUiFooterMainMenu>
{
    /// <summary>Of the action's slot: in the middle of four others.</summary>
    private const int ActionPlace = 2;

    [TemplateField(Required = true)] public RectTransform m_rootRectTransform = null!;
    [TemplateField(Required = true)] public KyStageMakerUiUseStageItemList m_useStageItemList = null!;

    private Mode m_mode;
    private KyStageMakerUiUseStageItemItem m_actionItem = new();
    /// <summary>
    /// The offset applied last; it starts at 0, which matches the position from the template.
    /// </summary>
    private float m_preBottomUIOffset;
    private Vector2 m_defaultOffset;

    public enum Mode
    {
        EditStage,

        /// <summary>The catalogue is open.</summary>
        SelectStageItem,
    }

    private static KyStageMakerActiveStageItem Active => KyStageMakerActiveStageItem.Instance;

    /// <param name="aSelectedStageItemIds">for each slot; 0 leaves it empty</param>
    public void Initialize(int[] aSelectedStageItemIds)
    {
        m_mode = Mode.EditStage;
        List<KyStageMakerUiUseStageItemItem> slots = KyStageMakerUiUseStageItemItem.MakeSlots(aSelectedStageItemIds);
        // Numbered after the material slots: with four of them it gets 4, although it lies at
        // place 2 of the list. SlotIndex is therefore not a position in the list.
        m_actionItem = new() { SlotIndex = slots.Count, Type = KyStageMakerUiUseStageItemItem.ButtonType.Action };
        slots.Insert(ActionPlace, m_actionItem);
        // Lets the first change to Put take the piece of the first slot. The array must have at
        // least one entry, or this throws.
        Active.LastSelectedStageItemId = aSelectedStageItemIds[0];
        m_useStageItemList.SetData(slots);
    }

    public void SelectSlot(KyStageMakerUiUseStageItemItem aUseStageItem)
    {
        if (m_mode == Mode.SelectStageItem) onSelectSlotInSelectStageItemMode(aUseStageItem);
        else onSelectSlotInEditStageMode(aUseStageItem);
    }

    public void ChangeMode(Mode mode)
    {
        m_useStageItemList.ChangeMode(mode);
        m_mode = mode;
    }

    /// <summary>
    /// Erase and Unselected also change what is in the hand. Put changes only the action, so a
    /// caller that wants a piece in the hand has to take it first, as Carry does.
    /// </summary>
    public void ChangeActionType(ActionType actionType)
    {
        if (actionType == ActionType.Erase)
        {
            TakeEraser();
            // The hand now holds the eraser and no longer a slot's piece, so no slot stays marked.
            m_useStageItemList.ClearTargetCursor();
        }
        else if (actionType == ActionType.Unselected) LayDown();
        m_actionItem.ActionType = actionType;
        UpdateItems();
    }

    /// <summary>The builder takes the last piece again, if it is still in a slot.</summary>
    public void SelectLastSelectedItem()
    {
        int last = Active.LastSelectedStageItemId;
        // An id of 0 means that no piece is remembered. That case and a piece that has left the
        // bar both end with an empty hand, while the action still becomes Put.
        KyStageMakerUiUseStageItemItem? slot = last == 0 ? null : m_useStageItemList.GetTargetStageItemIdItem(last);
        if (slot is null) LayDown();
        else Carry(last, slot);
        ChangeActionType(ActionType.Put);
    }

    public void SetItem(int aSlotIndex, KyMasterDataStageMakerItemRecord? aStageItemRecord) =>
        m_useStageItemList.SetItem(aSlotIndex, aStageItemRecord, true);

    /// <summary>The slot under the cursor.</summary>
    public KyStageMakerUiUseStageItemItem? GetTargetSlotInfo() => m_useStageItemList.DataSource.Find(static slot => slot.IsTarget);

    /// <summary>Without that of the action.</summary>
    public List<KyStageMakerUiUseStageItemItem> GetAllSlotInfo() =>
        m_useStageItemList.DataSource.FindAll(static slot => slot.Type == KyStageMakerUiUseStageItemItem.ButtonType.Material);

    public ActionType CurrentActionType() => m_actionItem.ActionType;
    public void UpdateItems() => m_useStageItemList.UpdateItems();

    public void ChangeActionButtonPos(int posIndex)
    {
        // Taken out before it is put in, so posIndex counts places among the other slots: with
        // four of them, 0 to 4 are valid.
        m_useStageItemList.DataSource.Remove(m_actionItem);
        m_useStageItemList.DataSource.Insert(posIndex, m_actionItem);
        UpdateItems();
    }

    /// <summary>
    /// Finds the eraser by its item type, not by a fixed id. Without such a record the hand keeps
    /// what it has.
    /// </summary>
    internal static void TakeEraser()
    {
        KyMasterDataStageMakerItemRecord? eraser = KyMasterDataStageMakerItem.Instance.GetRecordList()
            .Find(static row => row.stage_item_type == (int)MASTER_STAGEMAKER_ID.ITEM_TYPE_ERASER);
        if (eraser is not null) Active.SelectStageItem(eraser.id);
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        // Kept as a fixed base, so that FrameStep adds each new offset to it and offsets never
        // pile up.
        m_defaultOffset = m_rootRectTransform.LowerLeftOffset;
    }

    protected override void FrameStep()
    {
        float offset = KyConfigParam.BottomMenuOffsetValue;
        if (offset == m_preBottomUIOffset) return;
        m_rootRectTransform.LowerLeftOffset = m_defaultOffset + new Vector2(0, offset);
        m_preBottomUIOffset = offset;
    }

    private void onSelectSlotInEditStageMode(KyStageMakerUiUseStageItemItem? slot)
    {
        if (slot?.StageItemRecord is not { } row)
        {
            // A slot without a piece empties the hand as well, because Unselected lays the piece
            // down.
            ChangeActionType(ActionType.Unselected);
            return;
        }
        KyStageMakerStageItemBase? carried = Active.SelectedObject;
        // A second tap on the piece already in hand turns it, or does nothing if it cannot be
        // turned; taking it anew is skipped.
        if (carried != null && carried.StageItemMastId == row.id)
        {
            if (row.canRotate) Active.RotationStageItem();
            return;
        }
        Carry(row.id, slot);
        ChangeActionType(ActionType.Put);
    }

    private void onSelectSlotInSelectStageItemMode(KyStageMakerUiUseStageItemItem slot)
    {
        // A piece picked in the catalogue goes into the tapped slot. With none picked (0), the tap
        // sets the cursor there, or clears it if it was there already.
        int chosen = KyStageMakerUiSelectStageItemMenu.Instance.GetTargetStageItemId();
        if (chosen != 0) KyStageMakerUiStageItemManager.Instance.ApplyItemToSlot(chosen, slot);
        else if (slot.IsTarget) m_useStageItemList.ClearTargetCursor();
        else m_useStageItemList.SetTargetCursor(slot.SlotIndex);
    }

    /// <summary>
    /// Changes hand and cursor together but leaves the action to the caller.
    /// </summary>
    private void Carry(int id, KyStageMakerUiUseStageItemItem slot)
    {
        Active.SelectStageItem(id);
        m_useStageItemList.SetTargetCursor(slot.SlotIndex);
    }

    /// <summary>
    /// Leaves the action alone, so SelectLastSelectedItem can empty the hand and still end on Put.
    /// </summary>
    private void LayDown()
    {
        Active.DeselectStageItem();
        m_useStageItemList.ClearTargetCursor();
    }
}
