namespace Vandrix;

// Which pieces touch each other, and telling them of it.
public sealed partial class KyBlockMap
{
    /// <summary>Adds the pieces around this one, and the piece itself while it is there.</summary>
    public void RegistNotificationTargetMap(KyBlockMapItem mapItem, Dictionary<long, KyBlockMapItem> notificationTargetMap)
    {
        if (mapItem.itemRecord.IsOneMeterCube()) AddAroundCell(mapItem.gpos, notificationTargetMap);
        else AddWithin(mapItem.min - new GridPos(1, 1, 1), mapItem.max + new GridPos(1, 1, 1), notificationTargetMap);
    }

    /// <param name="isForceCombineMesh">the groups that the pieces belong to are merged anew</param>
    public void UpdateConnectionState(bool isForceCombineMesh)
    {
        if (isForceCombineMesh)
            foreach (KyBlockMapItem block in updateBlockMap.Values)
                KyStageMakerBuildManager.Instance.GroupManager!.SetGroupDirty(block);
        updateConnectionState(true);
    }

    public void updateConnectionState(bool notifyEvent)
    {
        foreach (KyBlockMapItem block in updateBlockMap.Values)
        {
            BlockConnectionStateBit bits = CalcBlockConnectionStateBit(block);
            if (bits == block.connectBit) continue;
            block.connectBit = bits;
            if (notifyEvent) block.changeConnectStateHandler?.Invoke(block);
        }
        if (notifyEvent) UpdateNearBlock();
        updateBlockMap.Clear();
    }

    public void UpdateNearBlock()
    {
        foreach (KyBlockMapItem block in updateBlockMap.Values) block.changeNearBlockHandler?.Invoke(block);
    }

    /// <summary>
    /// Walls join walls that are built of the same, others whatever is of their kind. Only the cells that pieces were put into count.
    /// </summary>
    public BlockConnectionStateBit CalcBlockConnectionStateBit(KyBlockMapItem item)
    {
        if (!item.typeRecord.isBlockConnectionStateBitEnabled) return 0;
        int bits = 0;
        for (int i = 0; i < blockDirections.Length; i++)
        {
            if (GetBlock(item.gpos + blockDirections[i]) is not { isBase: true } other) continue;
            if (other.itemRecord.stage_item_type != item.itemRecord.stage_item_type) continue;
            if (!item.typeRecord.isWall || other.itemRecord.id == item.itemRecord.id) bits |= 1 << i;
        }
        return (BlockConnectionStateBit)bits;
    }

    /// <summary>To the sides alone, where any cell of a piece of the kind counts.</summary>
    public BlockConnectionStateBit CalcBlockConnectionStateBitXZ(KyBlockMapItem item)
    {
        if (!item.typeRecord.isBlockConnectionStateBitEnabled) return 0;
        int bits = 0;
        for (int i = 0; i < blockDirectionsXZ.Length; i++)
            if (GetBlock(item.gpos + blockDirectionsXZ[i])?.itemRecord.stage_item_type == item.itemRecord.stage_item_type)
                bits |= 1 << i;
        return (BlockConnectionStateBit)bits;
    }

    private void AddAroundCell(GridPos middle, Dictionary<long, KyBlockMapItem> targets)
    {
        for (int y = -1; y <= 1; y++)
            for (int z = -1; z <= 1; z++)
                for (int x = -1; x <= 1; x++)
                    if (GetBlock(middle + new GridPos(x, y, z)) is { } block && !targets.ContainsKey(block.stageItemUniqueId))
                        targets.Add(block.stageItemUniqueId, block.isBase ? block : GetBlock(block.stageItemUniqueId)!);
    }

    private void AddWithin(GridPos low, GridPos high, Dictionary<long, KyBlockMapItem> targets)
    {
        foreach (KyBlockMapItem block in blockMapWithUniueId.Values)
        {
            bool meets = block.min.x <= high.x && block.max.x >= low.x
                && block.min.y <= high.y && block.max.y >= low.y
                && block.min.z <= high.z && block.max.z >= low.z;
            if (meets) targets.TryAdd(block.stageItemUniqueId, block);
        }
    }
}
