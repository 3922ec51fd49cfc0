/*
 * Builds the floor's colliders, using one box for many equal blocks. The blocks marked for it go
 * through GroundMerger, which tells ColliderMerger which cells are equal and collects the boxes,
 * and these then become scene objects. The map is used up on the way, so callers must hand in a
 * clone.
 */
namespace Vandrix;

// The floor.
public static partial class KyStageMakerCombineMesh
{
    public static void combineGroundCollider(KyBlockMap blockMapClone, Transform parent)
    {
        foreach (KyStageMakerGroundCollisionItem item in _combineGroundCollider(blockMapClone))
            MakeBox("groundCollider", item.center, item.size, LayerId.Default, parent);
    }

    internal static List<KyStageMakerGroundCollisionItem> _combineGroundCollider(KyBlockMap blocks)
    {
        var boxes = new List<KyStageMakerGroundCollisionItem>();
        // The list is a copy, because Consume removes entries from the dictionary while the merger
        // runs.
        new GroundMerger(blocks, boxes).Run(
            [.. blocks.GetBlockMapWithPosKey().Values.Where(static item => item.typeRecord.isTargetWhenCombineGroundCollider)]);
        return boxes;
    }

    private sealed class GroundMerger(KyBlockMap blocks, List<KyStageMakerGroundCollisionItem> boxes) : ColliderMerger<KyBlockMapItem>
    {
        protected override BlockConnectionStateBit NeighboursOf(KyBlockMapItem cell) => blocks.CalcBlockConnectionStateBitXZ(cell);

        protected override KyBlockMapItem? SameAt(KyBlockMapItem corner, int x, int z) =>
            blocks.GetBlock(corner.gpos + new GridPos(x, 0, z)) is { } item
            && item.itemRecord.stage_item_type == corner.itemRecord.stage_item_type
                ? item
                : null;

        protected override void Consume(KyBlockMapItem cell) => blocks.GetBlockMapWithPosKey().Remove(cell.posKey);

        /// <summary>
        /// For 3 by 2 cells growing right and to the front, middle is (1, 0, 0.5) and the size (3,
        /// 1, 2). The half unit lifts the box's centre above the corner's place.
        /// </summary>
        protected override void Add(KyBlockMapItem corner, int width, int depth, Vector3 middle) =>
            boxes.Add(new(PlaceOf(corner) + middle + Vector3.UnitY / 2, new Vector3(width, 1, depth)));
    }
}
