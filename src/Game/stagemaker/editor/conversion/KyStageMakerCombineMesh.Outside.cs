/*
 * Builds the boxes that close the stage at its edge. Columns of the height map that rise by more
 * than one above a neighbour become EdgeItems, and OutsideMerger joins those of equal height into
 * rectangles through ColliderMerger. The results are placed in the world as colliders on the
 * StageCollider layer. The height map is only read, and its first index is z.
 */
namespace Vandrix;

// What closes the stage around its edge.
public static partial class KyStageMakerCombineMesh
{
    public static void combineOutsideCollider(int[,] heightMap, Transform parent)
    {
        foreach (KyStageMakerOutsideCollisionItem item in _combineOutsideCollider(heightMap))
            MakeBox("outsideCollider", item.center, item.size, LayerId.StageCollider, parent);
    }

    internal static List<KyStageMakerOutsideCollisionItem> _combineOutsideCollider(int[,] heightMap)
    {
        var columns = new EdgeItem?[KyBlockMap.BLOCK_MAP_Z_SIZE, KyBlockMap.BLOCK_MAP_X_SIZE];
        var edges = new List<EdgeItem>();
        // The same items go into both collections: the list tells the merger what is left to
        // cover, the grid finds neighbours by place.
        for (int z = 0; z < KyBlockMap.BLOCK_MAP_Z_SIZE; z++)
            for (int x = 0; x < KyBlockMap.BLOCK_MAP_X_SIZE; x++)
                if (IsAboveNeighbour(heightMap, x, z)) edges.Add(columns[z, x] = new EdgeItem(x, z, heightMap[z, x]));
        var boxes = new List<KyStageMakerOutsideCollisionItem>();
        new OutsideMerger(columns, boxes).Run(edges);
        return boxes;
    }

    private static bool IsInside(int x, int z) =>
        x is >= 0 and < KyBlockMap.BLOCK_MAP_X_SIZE && z is >= 0 and < KyBlockMap.BLOCK_MAP_Z_SIZE;

    /// <summary>By more than a step. An empty column stands above all that are built on.</summary>
    private static bool IsAboveNeighbour(int[,] heightMap, int x, int z)
    {
        // A column of 3 beside one of 1 is an edge, since 1 + 1 < 3; beside one of 2 it is not.
        // Sides beyond the grid are skipped, so the grid's rim alone makes no edge.
        foreach (GridPos side in KyBlockMap.blockDirectionsXZ)
            if (IsInside(x + side.x, z + side.z) && heightMap[z + side.z, x + side.x] + 1 < heightMap[z, x]) return true;
        return false;
    }

    /// <summary>A column at the stage's edge, counted from the grid's corner.</summary>
    private sealed record EdgeItem(int xx, int zz, int height);

    private sealed class OutsideMerger(EdgeItem?[,] columns, List<KyStageMakerOutsideCollisionItem> boxes) : ColliderMerger<EdgeItem>
    {
        /// <summary>
        /// Heights must be equal because a merged box has just one. Covered columns are null and so
        /// no longer match.
        /// </summary>
        protected override EdgeItem? SameAt(EdgeItem corner, int x, int z) =>
            IsInside(corner.xx + x, corner.zz + z) && columns[corner.zz + z, corner.xx + x] is { } item && item.height == corner.height
                ? item
                : null;

        protected override void Consume(EdgeItem cell) => columns[cell.zz, cell.xx] = null;

        protected override void Add(EdgeItem corner, int width, int depth, Vector3 middle)
        {
            Vector3 grid = new(KyBlockMap.BLOCK_MAP_X_SIZE / 2, KyBlockMap.BLOCK_MAP_Y_SIZE / 2, KyBlockMap.BLOCK_MAP_Z_SIZE / 2);
            // Half the height as centre makes the box stand on the grid's bottom: a height of 6 is
            // centred at 3 and reaches from 0 to 6, before half the grid is subtracted to get
            // world places.
            Vector3 place = new(corner.xx, corner.height / 2f, corner.zz);
            boxes.Add(new(place + middle - grid, new Vector3(width, corner.height, depth)));
        }
    }
}
