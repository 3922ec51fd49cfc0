namespace Vandrix;

// The floor.
public static partial class KyStageMakerCombineMesh
{
    private static readonly List<KyStageMakerGroundCollisionItem> groundCollisionItems = [];

    public static void combineGroundCollider(KyBlockMap blockMapClone, Transform parent)
    {
        _combineGroundCollider(blockMapClone);
        foreach (KyStageMakerGroundCollisionItem item in groundCollisionItems)
            MakeBox("groundCollider", item.center, item.size, LayerId.Default, parent);
    }

    internal static List<KyStageMakerGroundCollisionItem> _combineGroundCollider(KyBlockMap blocks)
    {
        groundCollisionItems.Clear();
        new GroundMerger(blocks).Run(
            [.. blocks.GetBlockMapWithPosKey().Values.Where(static item => item.typeRecord.isTargetWhenCombineGroundCollider)]);
        return groundCollisionItems;
    }

    private sealed class GroundMerger(KyBlockMap blocks) : ColliderMerger<KyBlockMapItem>
    {
        protected override BlockConnectionStateBit NeighboursOf(KyBlockMapItem cell) =>
            cell.tempCalcConnectBit = blocks.CalcBlockConnectionStateBitXZ(cell);

        protected override KyBlockMapItem? SameAt(KyBlockMapItem corner, int x, int z) =>
            blocks.GetBlock(corner.gpos + new GridPos(x, 0, z)) is { } item
            && item.itemRecord.stage_item_type == corner.itemRecord.stage_item_type
                ? item
                : null;

        protected override void Consume(KyBlockMapItem cell) => blocks.GetBlockMapWithPosKey().Remove(cell.posKey);

        protected override void Add(KyBlockMapItem corner, int width, int depth, Vector3 middle) =>
            groundCollisionItems.Add(new(PlaceOf(corner) + middle + Vector3.UnitY / 2, new Vector3(width, 1, depth)));
    }
}
