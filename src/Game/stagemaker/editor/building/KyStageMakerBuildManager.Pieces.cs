using System.Buffers;

namespace Vandrix;

// Making pieces and taking them away.
public sealed partial class KyStageMakerBuildManager
{
    private const int QueueOfHeldPieces = 3010, MostFound = 256;

    // A cell, a little smaller, so that its neighbours do not touch it.
    private static readonly Vector3 s_halfCell = new(0.495f), s_cellMiddle = new(0, 0.5f, 0);

    public KyStageMakerStageItemBase? getStageItem(Vector3 wpos) =>
        First(wpos, static collider => collider.GetComponent<KyStageMakerStageItemBase>());

    public bool isEmptyGrid(Vector3 wpos) => First(wpos, static collider => collider) == null;
    public bool isEmptyGrid(GridPos gpos) => isEmptyGrid(GridToWorldPos(gpos));

    /// <summary>A piece that shows where the next one would go.</summary>
    public KyStageMakerStageItemBase? CreateSelectedStageItem(int stageItemMastId)
    {
        KyStageMakerStageItemBase? item = KyStageMakerStageItemFactory.Instance.CreateStageItemInstance(stageItemMastId, m_3dRoot);
        if (item == null) return null;
        item.SceneObject.Name += "(Selector)";
        item.OnPutStage(null);
        item.OnSelectedAsSelector(false);
        SelecterStageItem = item;
        SetUntouchable(item);
        return item;
    }

    public bool RemoveSelectedStageItem(KyStageMakerStageItemBase item)
    {
        DestroyNow(item.SceneObject);
        SelecterStageItem = null;
        return true;
    }

    public KyStageMakerStageItemBase CreateStageItemForHand(KyStageMakerStageItemBase item)
    {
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
        foreach (KyStageMakerStageItemBase part in item.GetComponentsInChildren<KyStageMakerStageItemBase>())
        {
            if (part.StageItemRecord is null) continue;
            long id = ++UniqueIdCounter;
            KyBlockMapItem? block = BlockMap.PutBlock(part.StageItemMastId, id, WorldToGridPos(part.Transform.Position), part.Dir);
            if (!KyStageManager.IsStageMakerStage) TellGroups(groups => groups.PutBlock(block));
            KyStageMakerStageItemBase? made = _CreateStageItem(id, part.StageItemMastId, part.Transform.Position, item.Dir);
            if (made == null) continue;
            made.OnPutStage(block);
            ids.Add(id);
        }
        if (!withPutEffect || item.IsImmediateUpdateConnectionState()) BlockMap.UpdateConnectionState(false);
        return ids;
    }

    public bool DestroyStageItem(KyStageMakerStageItemBase item) => DestroyStageItems([item], false);

    public bool DestroyStageItems(IEnumerable<long> uniqueIds, bool isForceCombineMesh) =>
        DestroyStageItems([.. uniqueIds.Select(GetStageItem).OfType<KyStageMakerStageItemBase>()], isForceCombineMesh);

    /// <param name="isForceCombineMesh">far parts of the stage show it at once</param>
    public bool DestroyStageItems(KyStageMakerStageItemBase[] items, bool isForceCombineMesh)
    {
        foreach (KyStageMakerStageItemBase item in items)
        {
            if (item.UniqueId <= 0) continue;
            TellGroups(groups => groups.RemoveBlock(BlockMap.GetBlock(item.UniqueId)));
            BlockMap.RemoveBlock(item.UniqueId);
            stageItemMap.Remove(item.UniqueId);
            item.OnRemoveStage();
            CurrentPutCost -= item.StageItemRecord!.cost;
            DestroyNow(item.SceneObject);
        }
        if (isForceCombineMesh) TellGroups(static groups => groups.ForceCombineMesh());
        BlockMap.UpdateConnectionState(isForceCombineMesh && m_groupManager != null);
        return true;
    }

    private KyStageMakerStageItemBase? _CreateStageItem(long stageItemUniqueId, int stageItemMastId, Vector3 wpos, int dir)
    {
        Transform root = GetRoot(stageItemMastId);
        KyStageMakerStageItemBase? item = KyStageMakerStageItemFactory.Instance.CreateStageItemInstance(stageItemMastId, root);
        if (item == null) return null;
        item.Transform.Position = GridToWorldPos(WorldToGridPos(wpos));
        item.UniqueId = stageItemUniqueId;
        item.Dir = dir;
        foreach (Collider collider in item.GetComponentsInChildren<Collider>()) collider.Enabled = true;
        stageItemMap.Add(stageItemUniqueId, item);
        CurrentPutCost += item.StageItemRecord!.cost;
        return item;
    }

    /// <summary>It is drawn over the stage, and nothing meets it.</summary>
    private static void SetUntouchable(KyStageMakerStageItemBase item)
    {
        foreach (Collider collider in item.GetComponentsInChildren<Collider>(includeInactive: true)) collider.Enabled = false;
        foreach (Renderer renderer in item.GetComponentsInChildren<Renderer>())
        {
            renderer.SceneObject.Layer = LayerId.LandObj;
            Material? material = renderer.Material;
            if (material != null) material.RenderQueue = QueueOfHeldPieces;
        }
    }

    private static T? First<T>(Vector3 wpos, Func<Collider, T?> choose) where T : Component
    {
        Vector3 middle = GridToWorldPos(WorldToGridPos(wpos)) + s_cellMiddle;
        return FindIn(middle, s_halfCell, Quaternion.Identity, choose);
    }

    /// <summary>Asks the pieces that meet a box one after another.</summary>
    private static T? FindIn<T>(Vector3 middle, Vector3 halfSize, Quaternion rotation, Func<Collider, T?> choose) where T : Component
    {
        Collider[] found = ArrayPool<Collider>.Shared.Rent(MostFound);
        try
        {
            int count = Physics.OverlapBox(
                middle, halfSize, rotation, found, KyStageMakerDefine.LAYER_MASK_STAGE_ITEM, TriggerHits.Ignore);
            for (int i = 0; i < count; i++)
            {
                T? chosen = choose(found[i]);
                if (chosen != null) return chosen;
            }
            return null;
        }
        finally { ArrayPool<Collider>.Shared.Return(found, clearArray: true); }
    }
}
