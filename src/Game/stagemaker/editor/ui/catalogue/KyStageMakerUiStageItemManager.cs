/*
 * Decides which pieces lie in the builder's slots and keeps the catalogue, the footer bar and the
 * save data in step with that choice. Initialize loads the ids for an edit number, replaces those
 * that cannot be shown, and hands the same array to catalogue and footer. After that the footer's
 * slots hold the current choice: ApplyItemToSlot changes them one tap at a time, and
 * SaveSelectedStageItem reads them back.
 */
using static Vandrix.KyStageMakerUiUseStageItemAction;

namespace Vandrix;

/// <summary>Fills the slots from which the builder takes pieces.</summary>
public sealed class KyStageMakerUiStageItemManager : Singleton<KyStageMakerUiStageItemManager>
{
    private static readonly int[] s_defaults = [101, 102, 200, 300];

    /// <summary>At least as many as there are pieces to begin with.</summary>
    public int m_numOfUseItemSlot = 4;
    private bool m_isInitialized;

    private static KyStageMakerUiSelectStageItemMenu Catalogue => KyStageMakerUiSelectStageItemMenu.Instance;
    private static KyStageMakerUiFooterMainMenu Footer => KyStageMakerUiFooterMainMenu.Instance;

    public void Initialize(common.StageMakerClientStageInfo selectedStageInfo)
    {
        int[] chosen = LoadChoice(Math.Max(0, selectedStageInfo.editNo));
        // Each replacement is written into the array at once, so FirstFree sees it and gives the
        // next unusable id a different piece.
        for (int i = 0; i < chosen.Length; i++)
            if (KyMasterDataStageMakerItem.Instance.GetRecordById(chosen[i]) is not { isDisplay: true }) chosen[i] = FirstFree(chosen);
        Catalogue.Initialize(chosen);
        KyStageMakerUiStageItemWindow.Instance.initializeBgList(selectedStageInfo.stageInfo!.baseStageId);
        Footer.Initialize(chosen);
        m_isInitialized = true;
    }

    public void SaveSelectedStageItem(int editNo)
    {
        // Before Initialize the footer has no choice to read, and saving would overwrite the
        // stored one with zeros.
        if (!m_isInitialized) return;
        int[] chosen = new int[m_numOfUseItemSlot];
        foreach (KyStageMakerUiUseStageItemItem slot in Footer.GetAllSlotInfo())
            if (slot.SlotIndex < chosen.Length) chosen[slot.SlotIndex] = slot.StageItemRecord?.id ?? 0;
        KySave.SaveStageMakerUseItemList(ArrayIntWrapper.Create(chosen), editNo);
    }

    /// <summary>The slot that held the piece gets what this one held. What is pushed out of the bar leaves use.</summary>
    public void ApplyItemToSlot(int aStageItemId, KyStageMakerUiUseStageItemItem aSlotInfo)
    {
        if (aSlotInfo.StageItemRecord is { } old)
        {
            // Looked up before the piece is set below, or this slot would be found too. If slot 0
            // holds 101 and slot 2 holds 200, putting 200 into slot 0 hands 101 to slot 2.
            KyStageMakerUiUseStageItemItem? other = Footer.GetAllSlotInfo().Find(slot => slot.Holds(aStageItemId));
            if (other is not null) Footer.SetItem(other.SlotIndex, old);
            else Catalogue.UnuseItem(old.id);
        }
        Catalogue.UseItem(aStageItemId);
        Footer.SetItem(aSlotInfo.SlotIndex, KyMasterDataStageMakerItem.Instance.GetRecordById(aStageItemId));
        KyStageMakerActiveStageItem active = KyStageMakerActiveStageItem.Instance;
        // Only while putting does the new piece go straight into the hand; otherwise it is
        // remembered for SelectLastSelectedItem.
        if (Footer.CurrentActionType() == ActionType.Put) active.SelectStageItem(aStageItemId);
        else active.LastSelectedStageItemId = aStageItemId;
    }

    private int[] LoadChoice(int editNo)
    {
        // A saved list of another length is dropped whole, neither cut nor padded.
        if (KySave.LoadStageMakerUseItemList(editNo)?.array is { } saved && saved.Length == m_numOfUseItemSlot) return saved;
        int[] chosen = new int[m_numOfUseItemSlot];
        s_defaults.CopyTo(chosen, 0);
        return chosen;
    }

    /// <summary>
    /// Gives 0, an empty slot, when no displayed piece is left that is not already chosen.
    /// </summary>
    private static int FirstFree(int[] chosen) =>
        KyMasterDataStageMakerItem.Instance.GetRecordList().Find(row => row.isDisplay && !chosen.Contains(row.id))?.id ?? 0;
}
