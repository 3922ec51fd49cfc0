/*
 * Makes and destroys the pieces of the stage and answers what stands in a cell. CreateStageItem
 * enters a piece and its parts in BlockMap, tells the groups and lets _CreateStageItem build the
 * object; DestroyStageItems undoes all of that. BlockMap, stageItemMap, CurrentPutCost and _counts
 * describe the same pieces and have to change together. Cursor and hand pieces stay out of these
 * records, and their colliders are off, so cell queries pass them by. Those queries ask the
 * physics through Overlap, not BlockMap.
 */
using System.Buffers;

namespace Vandrix;

// Making pieces and taking them away.
public sealed partial class KyStageMakerBuildManager
{
    /// <summary>
    /// MostFound is the room asked for the hits of one query.
    /// </summary>
    private const int QueueOfHeldPieces = 3010, MostFound = 256;

    // A cell, a little smaller, so that its neighbours do not touch it.
    private static readonly Vector3 s_halfCell = new(0.495f), s_cellMiddle = new(0, 0.5f, 0);

    public KyStageMakerStageItemBase? getStageItem(Vector3 wpos)
    {
        using Overlap cell = InCell(wpos);
        // Colliders whose own object carries no piece component are skipped, and the first that
        // has one decides.
        foreach (Collider collider in cell)
        {
            KyStageMakerStageItemBase? item = collider.GetComponent<KyStageMakerStageItemBase>();
            if (item != null) return item;
        }
        return null;
    }

    public bool isEmptyGrid(Vector3 wpos)
    {
        using Overlap cell = InCell(wpos);
        // Stricter than getStageItem returning null: a collider on the piece layer fills the cell
        // even if it has no piece component.
        return cell.IsEmpty;
    }

    public bool isEmptyGrid(GridPos gpos) => isEmptyGrid(GridToWorldPos(gpos));

    /// <summary>A piece that shows where the next one would go.</summary>
    public KyStageMakerStageItemBase? CreateSelectedStageItem(int stageItemMastId)
    {
        KyStageMakerStageItemBase? item = KyStageMakerStageItemFactory.Instance.CreateStageItemInstance(stageItemMastId, m_3dRoot);
        if (item == null) return null;
        item.SceneObject.Name += "(Selector)";
        // Null, because a cursor has no block in the map.
        item.OnPutStage(null);
        item.OnSelectedAsSelector(false);
        SelecterStageItem = item;
        SetUntouchable(item);
        return item;
    }

    public bool RemoveSelectedStageItem(KyStageMakerStageItemBase item)
    {
        // The cursor was never counted or mapped, so destroying the object is enough;
        // DestroyStageItems would be the wrong way.
        DestroyNow(item.SceneObject);
        SelecterStageItem = null;
        return true;
    }

    public KyStageMakerStageItemBase CreateStageItemForHand(KyStageMakerStageItemBase item)
    {
        // The caller must pass a piece that the factory can make, as the result is not checked for
        // null.
        KyStageMakerStageItemBase made = KyStageMakerStageItemFactory.Instance.CreateStageItemInstance(item.StageItemMastId, null)!;
        made.SceneObject.Name += "(Hand)";
        made.OnPutStage(null);
        made.OnPutHand();
        SetUntouchable(made);
        return made;
    }

    /// <summary>Puts a piece, and those that belong to it, where they show.</summary>
    /// <returns>the ids of the new pieces</returns>
    public List<long> CreateStageItem(KyStageMakerStageItemBase item, bool withPutEffect)
    {
        var ids = new List<long>();
        // The search includes the piece itself, so a single piece is one round. Parts without a
        // record are skipped before they use up an id.
        foreach (KyStageMakerStageItemBase part in item.GetComponentsInChildren<KyStageMakerStageItemBase>())
        {
            if (part.StageItemRecord is null) continue;
            // Raised first, so ids begin at 1; 0 in a save means that no id was given yet.
            long id = ++UniqueIdCounter;
            KyBlockMapItem? block = BlockMap.PutBlock(part.StageItemMastId, id, WorldToGridPos(part.Transform.Position), part.Dir);
            if (!KyStageManager.IsStageMakerStage) TellGroups(groups => groups.PutBlock(block));
            KyStageMakerStageItemBase? made = _CreateStageItem(id, part.StageItemMastId, part.Transform.Position, item.Dir);
            if (made == null) continue;
            made.OnPutStage(block);
            ids.Add(id);
        }
        // With the put effect the connections are left as they are, unless the piece wants them at
        // once. Undo and redo pass false and so get them updated here.
        if (!withPutEffect || item.IsImmediateUpdateConnectionState()) BlockMap.UpdateConnectionState(false);
        return ids;
    }

    public bool DestroyStageItem(KyStageMakerStageItemBase item) => DestroyStageItems([item], false);

    /// <summary>
    /// Ids that no longer stand are dropped, so a command may name pieces that are gone.
    /// </summary>
    public bool DestroyStageItems(IEnumerable<long> uniqueIds, bool isForceCombineMesh) =>
        DestroyStageItems([.. uniqueIds.Select(GetStageItem).OfType<KyStageMakerStageItemBase>()], isForceCombineMesh);

    /// <param name="isForceCombineMesh">far parts of the stage show it at once</param>
    public bool DestroyStageItems(KyStageMakerStageItemBase[] items, bool isForceCombineMesh)
    {
        foreach (KyStageMakerStageItemBase item in items)
        {
            // Pieces that were never put on the stage have no id above 0 and were never counted,
            // so counting them down would spoil the totals.
            if (item.UniqueId <= 0) continue;
            // The groups need the block, so they are told before BlockMap forgets it.
            TellGroups(groups => groups.RemoveBlock(BlockMap.GetBlock(item.UniqueId)));
            BlockMap.RemoveBlock(item.UniqueId);
            stageItemMap.Remove(item.UniqueId);
            item.OnRemoveStage();
            CurrentPutCost -= item.StageItemRecord!.cost;
            _counts[item.StageItemMastId]--;
            DestroyNow(item.SceneObject);
        }
        // After the loop, so that the merge runs once for the whole batch and sees none of the
        // removed blocks.
        if (isForceCombineMesh) TellGroups(static groups => groups.ForceCombineMesh());
        BlockMap.UpdateConnectionState(isForceCombineMesh && m_groupManager != null);
        return true;
    }

    private KyStageMakerStageItemBase? _CreateStageItem(long stageItemUniqueId, int stageItemMastId, Vector3 wpos, int dir)
    {
        Transform root = GetRoot(stageItemMastId);
        KyStageMakerStageItemBase? item = KyStageMakerStageItemFactory.Instance.CreateStageItemInstance(stageItemMastId, root);
        if (item == null) return null;
        // Snaps to the cell, so that the object stands where BlockMap has it even if the given
        // place lies off the grid.
        item.Transform.Position = GridToWorldPos(WorldToGridPos(wpos));
        item.UniqueId = stageItemUniqueId;
        item.Dir = dir;
        // Cell queries go by colliders; with these off, the cell would pass for empty.
        foreach (Collider collider in item.GetComponentsInChildren<Collider>()) collider.Enabled = true;
        stageItemMap.Add(stageItemUniqueId, item);
        CurrentPutCost += item.StageItemRecord!.cost;
        // Writes the entry even for the first piece of its kind, which DestroyStageItems later
        // relies on to count down.
        _counts[stageItemMastId] = GetStageItemPutCountById(stageItemMastId) + 1;
        return item;
    }

    /// <summary>It is drawn over the stage, and nothing meets it.</summary>
    private static void SetUntouchable(KyStageMakerStageItemBase item)
    {
        // Inactive parts are included, so that a part shown later does not start to block cells.
        foreach (Collider collider in item.GetComponentsInChildren<Collider>(includeInactive: true)) collider.Enabled = false;
        foreach (Renderer renderer in item.GetComponentsInChildren<Renderer>())
        {
            renderer.SceneObject.Layer = LayerId.LandObj;
            Material? material = renderer.Material;
            if (material != null) material.RenderQueue = QueueOfHeldPieces;
        }
    }

    /// <summary>What stands in the cell of a place.</summary>
    private static Overlap InCell(Vector3 wpos) =>
        new(GridToWorldPos(WorldToGridPos(wpos)) + s_cellMiddle, s_halfCell, Quaternion.Identity);

    /// <summary>
    /// The colliders of the pieces that meet a box. PERF: this is asked several times in every frame, and leaves no garbage.
    /// </summary>
    private readonly ref struct Overlap : IDisposable
    {
        /// <summary>
        /// The rented array can be longer than asked for, so only the first _count entries belong
        /// to this query.
        /// </summary>
        private readonly Collider[] _found;
        private readonly int _count;

        public Overlap(Vector3 middle, Vector3 halfSize, Quaternion rotation)
        {
            _found = ArrayPool<Collider>.Shared.Rent(MostFound);
            _count = Physics.OverlapBox(
                middle, halfSize, rotation, _found, KyStageMakerDefine.LAYER_MASK_STAGE_ITEM, TriggerHits.Ignore);
        }

        public bool IsEmpty => _count == 0;
        public ReadOnlySpan<Collider>.Enumerator GetEnumerator() => new ReadOnlySpan<Collider>(_found, 0, _count).GetEnumerator();
        /// <summary>
        /// Cleared, so that the pool does not hold on to colliders of destroyed pieces. Each
        /// Overlap must be disposed just once, which the using declarations see to; returning the
        /// array twice could hand it to two users.
        /// </summary>
        public void Dispose() => ArrayPool<Collider>.Shared.Return(_found, clearArray: true);
    }
}
