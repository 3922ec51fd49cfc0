/*
 * Wraps the player's edits in commands, so that UndoRedoManager can take them back and make them
 * again. PutStageItem and RemoveStageItems build a command, which calls PutAt or DestroyStageItems
 * and then refreshes the counts. Commands remember pieces by value and by id, not by object,
 * because the objects are destroyed in between. The whole history therefore relies on a piece
 * getting the same id whenever it comes back, and both Undo methods steer UniqueIdCounter to that
 * end.
 */
namespace Vandrix;

// The changes that a player makes. Each can be taken back.
public sealed partial class KyStageMakerBuildManager
{
    /// <param name="cursor">shows the place; with the eraser, what stands there goes</param>
    public void PutStageItem(KyStageMakerStageItemBase cursor)
    {
        if (cursor.isEraser)
        {
            // The eraser goes through a command as well, so erasing can be undone. An empty cell
            // adds nothing to the history.
            KyStageMakerStageItemBase? target = getStageItem(cursor.Transform.Position);
            if (target != null) RemoveStageItem(target);
            return;
        }
        var command = new KyStageMakerBuildPutCommand(cursor);
        UndoRedoManager.Do(command);
        // Asks for the created items only after Do, which is what fills in their ids.
        if (KyStageMakerEffectManager.IsValid) KyStageMakerEffectManager.Instance.PlayEffectPut(cursor, command.GetCreatedItems());
    }

    public bool RemoveStageItem(KyStageMakerStageItemBase item)
    {
        // Read before the removal, which destroys the object; the effect needs these values
        // afterwards.
        KyMasterDataStageMakerItemRecord row = item.StageItemRecord!;
        Vector3 place = item.Transform.Position;
        Quaternion rotation = item.Transform.Rotation;
        RemoveStageItems([item]);
        if (KyStageMakerEffectManager.IsValid)
            KyStageMakerEffectManager.Instance.PlayEffectBreak(place, rotation, row.effect_type, row.ItemColor());
        return true;
    }

    public bool RemoveStageItems(IEnumerable<KyStageMakerStageItemBase> items)
    {
        UndoRedoManager.Do(new KyStageMakerBuildRemoveCommand(items));
        return true;
    }

    /// <summary>Tells once that the stage has grown large.</summary>
    public void ShowPutNumWarning()
    {
        // The flag is set before the dialog opens, so a later crossing of the limit stays silent.
        if (IsDisplayedPutNumWarning) return;
        IsDisplayedPutNumWarning = true;
        OutgameDialogManager.Instance.ShowInfomationDialog(
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER),
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_MAKE_WARNING_PUT_NUM),
            null,
            null);
    }

    /// <summary>Puts a piece as a player would who stands there.</summary>
    private List<long> PutAt(int stageItemMastId, Vector3 wpos, int dir, bool withPutEffect)
    {
        // A short-lived cursor stands in for the player's, so that undo and redo take the same
        // path as a real put. It must be placed and turned before CreateStageItem reads its parts,
        // and it is removed afterwards. If the piece can't be made, the list is empty.
        KyStageMakerStageItemBase? cursor = CreateSelectedStageItem(stageItemMastId);
        if (cursor == null) return [];
        cursor.Transform.Position = wpos;
        cursor.Dir = dir;
        List<long> ids = CreateStageItem(cursor, withPutEffect);
        RemoveSelectedStageItem(cursor);
        return ids;
    }

    /// <summary>When the stage has just become large.</summary>
    private void WarnIfLarge(int costBefore)
    {
        int limit = KyStageMakerDefine.STAGE_ITEM_WARNING_PUT_NUM;
        // Only a crossing counts: with a limit of 100, going from 98 to 103 warns, going from 103
        // to 105 does not. Callers must read the cost before they change the stage.
        if (costBefore < limit && CurrentPutCost >= limit) ShowPutNumWarning();
    }

    private static void ShowCounts()
    {
        if (KyStageMakerUiCommon.IsValid) KyStageMakerUiCommon.Instance.UpdateItemCount();
    }

    /// <summary>What was taken back or made again is a change like any other.</summary>
    private static void Retrace(Vector3? place)
    {
        if (KyStageMakerActiveStageItem.IsValid) KyStageMakerActiveStageItem.Instance.StopPutContinue();
        if (KyStageMakerDataHolder.IsValid) KyStageMakerDataHolder.Instance.IsEditStageItem = true;
        // No place means that a removal held no pieces, so there is nothing to hear.
        if (place is { } heard) KyAudioManager.PlaySe3D(KyStageMakerDefine.SE_PUT, heard);
    }

    /// <summary>A piece that was put.</summary>
    public sealed class KyStageMakerBuildPutCommand(KyStageMakerStageItemBase cursor) : ICommand
    {
        /// <summary>
        /// Copied when the command is made, since the cursor moves on while the command stays in
        /// the history.
        /// </summary>
        private readonly int stageItemMastId = cursor.StageItemMastId, dir = cursor.Dir;
        private readonly Vector3 wpos = cursor.Transform.Position;
        private List<long> uniqueIds = [];

        public void Do() => Put(true);

        public void Redo()
        {
            Put(false);
            Retrace(wpos);
        }

        /// <summary>Gives the ids back, so that the pieces get them again.</summary>
        public void Undo()
        {
            Instance.DestroyStageItems(uniqueIds, true);
            // With the counter at 40, putting two pieces gives 41 and 42; undo returns it to 40
            // and redo gives 41 and 42 again. Later commands in the history name pieces by these
            // ids and would miss them otherwise.
            Instance.UniqueIdCounter -= uniqueIds.Count;
            uniqueIds = [];
            ShowCounts();
            Retrace(wpos);
        }

        /// <summary>Those that still stand.</summary>
        public List<KyStageMakerStageItemBase> GetCreatedItems() =>
            [.. uniqueIds.Select(Instance.GetStageItem).OfType<KyStageMakerStageItemBase>()];

        private void Put(bool withPutEffect)
        {
            int cost = Instance.CurrentPutCost;
            uniqueIds = Instance.PutAt(stageItemMastId, wpos, dir, withPutEffect);
            ShowCounts();
            Instance.WarnIfLarge(cost);
        }
    }

    /// <summary>Pieces that were taken away.</summary>
    public sealed class KyStageMakerBuildRemoveCommand(IEnumerable<KyStageMakerStageItemBase> items) : ICommand
    {
        /// <summary>
        /// The list is filled at once, while the pieces still exist; a lazy query would read
        /// destroyed objects in Undo.
        /// </summary>
        private readonly List<EraseItem> eraseItems =
            [.. items.Select(static item => new EraseItem(item.UniqueId, item.StageItemMastId, item.Transform.Position, item.Dir))];

        private Vector3? Place => eraseItems.Count > 0 ? eraseItems[0].wpos : null;

        public void Do() => Remove(false);

        public void Redo()
        {
            Remove(true);
            Retrace(Place);
        }

        /// <summary>The pieces come back with their old ids.</summary>
        public void Undo()
        {
            int cost = Instance.CurrentPutCost;
            // Set aside because the loop bends the counter; putting it back keeps new pieces from
            // getting ids already given out.
            long counter = Instance.UniqueIdCounter;
            foreach (EraseItem item in eraseItems)
            {
                // CreateStageItem raises the counter before it uses it, so a piece with id 17
                // needs it at 16.
                Instance.UniqueIdCounter = item.uniqueId - 1;
                Instance.PutAt(item.stageItemMastId, item.wpos, item.dir, false);
            }
            Instance.UniqueIdCounter = counter;
            ShowCounts();
            Retrace(Place);
            Instance.WarnIfLarge(cost);
        }

        private void Remove(bool isForceCombineMesh)
        {
            // Goes by id, so it also finds pieces that Undo has made anew.
            Instance.DestroyStageItems(eraseItems.Select(static item => item.uniqueId), isForceCombineMesh);
            ShowCounts();
        }

        private readonly record struct EraseItem(long uniqueId, int stageItemMastId, Vector3 wpos, int dir);
    }
}
