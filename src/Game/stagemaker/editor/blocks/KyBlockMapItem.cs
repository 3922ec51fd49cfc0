namespace Vandrix;

/// <summary>A cell of a stage that a piece fills.</summary>
public sealed class KyBlockMapItem
{
    public readonly long stageItemUniqueId;
    public readonly int stageItemMastId, posKey, dir;
    public readonly GridPos gpos;
    public readonly KyMasterDataStageMakerItemRecord itemRecord;
    public readonly KyMasterDataStageMakerItemTypeRecord typeRecord;

    /// <summary>This is the cell that the piece was put into. The others are its extension.</summary>
    public readonly bool isBase;
    public BlockConnectionStateBit connectBit = BlockConnectionStateBit.DUMMY;

    /// <summary>The piece looks otherwise now, since it has lost or won a neighbour.</summary>
    public Action<KyBlockMapItem>? changeConnectStateHandler;

    /// <summary>Something around the piece has changed.</summary>
    public Action<KyBlockMapItem>? changeNearBlockHandler;

    /// <summary>The piece's other cells on its surface; the rest of the array is empty.</summary>
    public readonly KyBlockMapItem?[] extendItems = [];

    /// <summary>The cells that the piece may reach whichever way it is turned. Only known of the base.</summary>
    public readonly GridPos min, max;

    // Notes of the conversion for battles.
    public int wallCollisionHeight;
    public bool isOuterWall;

    public KyBlockMapItem(
        long stageItemUniqueId, int stageItemMastId, int posKey, GridPos gpos, int dir, KyMasterDataStageMakerItemRecord itemRecord, bool isBase)
    {
        this.stageItemUniqueId = stageItemUniqueId;
        this.stageItemMastId = stageItemMastId;
        this.posKey = posKey;
        this.gpos = gpos;
        this.dir = dir;
        this.itemRecord = itemRecord;
        this.isBase = isBase;
        typeRecord = KyMasterDataStageMakerItemType.Instance.GetRecordByType(itemRecord.stage_item_type)!;
        if (!isBase) return;
        extendItems = new KyBlockMapItem?[itemRecord.size_x * itemRecord.height * itemRecord.size_z - 1];
        Footprint cells = new(itemRecord, gpos, dir);
        min = gpos - new GridPos(cells.Width / 2, 0, cells.Depth / 2);
        max = gpos + new GridPos(cells.Width / 2, itemRecord.height - 1, cells.Depth / 2);
    }
}
