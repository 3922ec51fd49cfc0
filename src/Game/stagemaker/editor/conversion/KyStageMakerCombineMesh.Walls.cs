/*
 * Builds the box colliders of a stage's walls. _combineWallCollider first writes the outer flag
 * and the collision height on the walls it selects, then lets WallMerger join equal neighbours,
 * and combineWallCollider makes a collider from each resulting box. The marking has to be complete
 * before the merging, because SameAt compares the collision heights of neighbours. Merging removes
 * pieces from the block map, so callers hand in a copy that they can spare.
 */
namespace Vandrix;

// Walls. Where a wall stands at the edge, nobody gets over it.
public static partial class KyStageMakerCombineMesh
{
    private static readonly (int X, int Z)[] s_around = [(-1, 1), (0, 1), (1, 1), (-1, 0), (1, 0), (-1, -1), (0, -1), (1, -1)];

    public static void combineWallCollider(KyBlockMap blockMapClone, int[,] heightMap, Transform parent)
    {
        foreach (KyStageMakerWallCollisionItem item in _combineWallCollider(blockMapClone, heightMap))
            MakeBox("wallCollider", item.center, item.size, item.isOuterWall ? LayerId.StageCollider : LayerId.Default, parent);
    }

    internal static List<KyStageMakerWallCollisionItem> _combineWallCollider(KyBlockMap blocks, int[,] heightMap)
    {
        // Copied to an array of its own, so that the removals during merging do not touch the
        // collection being walked.
        List<KyBlockMapItem> walls =
            [.. blocks.GetBlockMap().Values.Where(static item => item.typeRecord.isTargetWhenCombineWallCollider)];
        foreach (KyBlockMapItem wall in walls)
        {
            wall.isOuterWall = IsOuter(wall, heightMap);
            // An outer wall of height 2 with three free cells above it becomes 5 high; other walls
            // keep their own height.
            wall.wallCollisionHeight = wall.itemRecord.height + (wall.isOuterWall ? FreeCellsAbove(wall, blocks) : 0);
        }
        var boxes = new List<KyStageMakerWallCollisionItem>();
        new WallMerger(blocks, boxes).Run(walls);
        return boxes;
    }

    /// <summary>Nothing around reaches the wall's top.</summary>
    private static bool IsOuter(KyBlockMapItem wall, int[,] heightMap)
    {
        int top = wall.gpos.y + KyBlockMap.BLOCK_MAP_Y_SIZE / 2 + wall.itemRecord.height;
        foreach ((int x, int z) in s_around)
        {
            int column = wall.gpos.x + x + KyBlockMap.BLOCK_MAP_X_SIZE / 2, row = wall.gpos.z + z + KyBlockMap.BLOCK_MAP_Z_SIZE / 2;
            // Grid positions are centred on zero while array indices start at 0, hence the added
            // half sizes. A neighbour outside the grid settles the answer before the height map is
            // read, which would fail with such an index.
            if (column is < 0 or >= KyBlockMap.BLOCK_MAP_X_SIZE || row is < 0 or >= KyBlockMap.BLOCK_MAP_Z_SIZE) return true;
            if (heightMap[row, column] >= top) return true;
        }
        return false;
    }

    /// <summary>Up to the next piece; none below decoration, through which heroes pass.</summary>
    private static int FreeCellsAbove(KyBlockMapItem wall, KyBlockMap blocks)
    {
        // Starts in the cell just above the wall's top. If the first piece is met at the fourth
        // cell, free is 3; with no piece at all the full grid height is returned.
        for (int free = 0; free < KyBlockMap.BLOCK_MAP_Y_SIZE; free++)
            if (blocks.GetBlock(wall.gpos + new GridPos(0, wall.itemRecord.height + free, 0)) is { } above)
                return above.typeRecord.isPassing ? 0 : free;
        return KyBlockMap.BLOCK_MAP_Y_SIZE;
    }

    private sealed class WallMerger(KyBlockMap blocks, List<KyStageMakerWallCollisionItem> boxes) : ColliderMerger<KyBlockMapItem>
    {
        protected override KyBlockMapItem? SameAt(KyBlockMapItem corner, int x, int z) =>
            blocks.GetBlock(corner.gpos + new GridPos(x, 0, z)) is { isBase: true } item
            && item.itemRecord.stage_item_type == corner.itemRecord.stage_item_type
            && item.wallCollisionHeight == corner.wallCollisionHeight
                ? item
                : null;

        /// <summary>
        /// A consumed cell is no longer found by SameAt, so it cannot end up in a second box.
        /// </summary>
        protected override void Consume(KyBlockMapItem cell) => blocks.RemoveBlockNotNotifiedOfUpdate(cell.stageItemUniqueId);

        protected override void Add(KyBlockMapItem corner, int width, int depth, Vector3 middle)
        {
            AddWall(corner.wallCollisionHeight, corner.isOuterWall);
            // What flies over the wall hits only the wall itself.
            if (corner.isOuterWall) AddWall(corner.itemRecord.height, false);

            // The centre is raised by half the height, so that the box grows upward from the
            // corner's place. Dividing by 2f matters: a height of 5 gives 2.5, where whole numbers
            // would give 2.
            void AddWall(int height, bool isOuter) => boxes.Add(
                new(PlaceOf(corner) + middle + new Vector3(0, height / 2f, 0), new Vector3(width, height, depth), isOuter));
        }
    }
}
