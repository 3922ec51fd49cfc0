/*
 * Keeps the cells of a stage in two dictionaries: one finds the piece at a cell, the other finds a
 * piece by its id. Putting a piece checks its whole footprint, enters its base cell and the other
 * cells of its surface, and notes in updateBlockMap who must look at their neighbours again.
 * Removing undoes the entries and notes the neighbours that remain. The notes pile up until
 * updateConnectionState works through them and empties the map, so several changes can share one
 * update.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

/// <summary>Which piece of a stage fills which cell, and which pieces must look at their neighbours again after a change.</summary>
public sealed partial class KyBlockMap
{
    public const int BLOCK_MAP_X_SIZE = 256, BLOCK_MAP_Y_SIZE = 256, BLOCK_MAP_Z_SIZE = 256;
    private const string RendererName = "blockMapDebugRenderer";

    /// <summary>In the order of the bits of <see cref="BlockConnectionStateBit"/>.</summary>
    public static readonly GridPos[] blockDirections =
        [new(0, 0, 1), new(-1, 0, 0), new(0, 0, -1), new(1, 0, 0), new(0, 1, 0), new(0, -1, 0)];
    public static readonly GridPos[] blockDirectionsXZ = blockDirections[..4];

    /// <summary>
    /// Holds base cells and the further surface cells of larger pieces, whereas blockMapWithUniueId
    /// holds just the base item of each piece.
    /// </summary>
    private readonly Dictionary<int, KyBlockMapItem> blockMapWithPosKey = [];
    private readonly Dictionary<long, KyBlockMapItem> blockMapWithUniueId = [], updateBlockMap = [];
    private readonly int[] itemTypeCounts = new int[(int)MASTER_STAGEMAKER_ID.ITEM_TYPE_NUM];
    private SceneObject? blockMapDebugRenderer;

    public KyBlockMap() { }

    private KyBlockMap(KyBlockMap other)
    {
        // The dictionaries are new but the items in them are shared, so a connectBit changed
        // through one map shows in the other.
        blockMapWithPosKey = new(other.blockMapWithPosKey);
        blockMapWithUniueId = new(other.blockMapWithUniueId);
        updateBlockMap = new(other.updateBlockMap);
        itemTypeCounts = [.. other.itemTypeCounts];
    }

    /// <summary>How many pieces there are of each kind.</summary>
    public int[] ItemTypeCounts => itemTypeCounts;

    /// <summary>
    /// Each coordinate must lie within -128 to 127 for the key to be its own: x = 128 would give
    /// the key of x = -128 in the next row along z. The cell (0, 0, 0) has the key (128 * 256 +
    /// 128) * 256 + 128 = 8421504.
    /// </summary>
    public static int CalcPosKey(GridPos gridPos) =>
        ((gridPos.y + BLOCK_MAP_Y_SIZE / 2) * BLOCK_MAP_Z_SIZE + gridPos.z + BLOCK_MAP_Z_SIZE / 2) * BLOCK_MAP_X_SIZE
        + gridPos.x + BLOCK_MAP_X_SIZE / 2;

    /// <summary>
    /// Takes the key apart again: 8421504 leaves 128 for x, for y and for z, and less 128 each that
    /// is (0, 0, 0).
    /// </summary>
    public static GridPos PosKeyToGridPos(int posKey) => new(
        posKey % BLOCK_MAP_X_SIZE - BLOCK_MAP_X_SIZE / 2,
        posKey / (BLOCK_MAP_X_SIZE * BLOCK_MAP_Z_SIZE) - BLOCK_MAP_Y_SIZE / 2,
        posKey / BLOCK_MAP_X_SIZE % BLOCK_MAP_Z_SIZE - BLOCK_MAP_Z_SIZE / 2);

    /// <summary>Another map of the same cells.</summary>
    public KyBlockMap Clone() => new(this);

    public void Clear()
    {
        blockMapWithPosKey.Clear();
        blockMapWithUniueId.Clear();
        updateBlockMap.Clear();
        Array.Clear(itemTypeCounts);
        if (blockMapDebugRenderer == null) return;
        // The debug object is replaced by an empty one that is shown or hidden as the old one was.
        bool isShown = blockMapDebugRenderer.ActiveSelf;
        EngineObject.Destroy(blockMapDebugRenderer);
        blockMapDebugRenderer = NewRenderer(isShown);
    }

    /// <summary>The cells that pieces were put into, by the pieces.</summary>
    public Dictionary<long, KyBlockMapItem> GetBlockMap() => blockMapWithUniueId;
    /// <summary>
    /// Hands out the map itself, not a copy, so changes made by a caller count here too.
    /// </summary>
    public Dictionary<int, KyBlockMapItem> GetBlockMapWithPosKey() => blockMapWithPosKey;
    public Dictionary<long, KyBlockMapItem> GetUpdateBlockMap() => updateBlockMap;

    public KyBlockMapItem? GetBlock(GridPos gpos) => blockMapWithPosKey.GetValueOrDefault(CalcPosKey(gpos));
    public KyBlockMapItem? GetBlock(long stageItemUniqueId) => blockMapWithUniueId.GetValueOrDefault(stageItemUniqueId);

    /// <returns>null: there is something already, or the piece is of a kind that fills no cells</returns>
    public KyBlockMapItem? PutBlock(int stageItemMastId, long stageItemUniqueId, GridPos gpos, int dir)
    {
        // Nothing is changed before both checks pass. The neighbours are gathered after Register,
        // so the new piece is among those that look again.
        if (FindRow(stageItemMastId) is not { } row || FindTaken(row, gpos, dir) is not null) return null;
        KyBlockMapItem block = Register(row, stageItemUniqueId, gpos, dir);
        RegistNotificationTargetMap(block, updateBlockMap);
        return block;
    }

    /// <summary>As <see cref="PutBlock"/>, but asks nobody around to look again: when a stage loads, all do.</summary>
    /// <exception cref="ArgumentException">the stage has two pieces of this id</exception>
    public KyBlockMapItem? PutBlocksForLoad(int stageItemMastId, long stageItemUniqueId, GridPos gpos, int dir)
    {
        if (FindRow(stageItemMastId) is not { } row) return null;
        if (FindTaken(row, gpos, dir) is { } other)
        {
            LogTaken(row, stageItemUniqueId, gpos, other);
            return null;
        }
        KyBlockMapItem block = Register(row, stageItemUniqueId, gpos, dir);
        // Only the piece itself is noted; its neighbours note themselves as they are loaded.
        updateBlockMap.Add(stageItemUniqueId, block);
        return block;
    }

    public void RemoveBlock(long stageItemUniqueId)
    {
        // The piece leaves the map first, so that only its neighbours are noted; its own position
        // and extent still tell where to look. An unknown id does nothing.
        if (Unregister(stageItemUniqueId) is { } block) RegistNotificationTargetMap(block, updateBlockMap);
    }

    /// <summary>
    /// The pieces around keep their connection bits until another change notes them.
    /// </summary>
    public void RemoveBlockNotNotifiedOfUpdate(long stageItemUniqueId) => Unregister(stageItemUniqueId);

    /// <returns>how many there were</returns>
    public int RemovePassingBlocks()
    {
        // Collected up front, since RemoveBlock alters the dictionary that the query walks.
        KyBlockMapItem[] passing = [.. blockMapWithUniueId.Values.Where(static block => block.typeRecord.isPassing)];
        foreach (KyBlockMapItem block in passing) RemoveBlock(block.stageItemUniqueId);
        return passing.Length;
    }

    /// <summary>For each column of cells, at [z, x], its lowest one that is filled; above all layers where there is none.</summary>
    public bool calcHightMap([NotNull] ref int[,]? heightMap)
    {
        // A big enough array from the caller is used again, and what it has beyond the map's size
        // is filled as empty columns.
        if (heightMap is null || heightMap.GetLength(0) < BLOCK_MAP_Z_SIZE || heightMap.GetLength(1) < BLOCK_MAP_X_SIZE)
            heightMap = new int[BLOCK_MAP_Z_SIZE, BLOCK_MAP_X_SIZE];
        for (int z = 0; z < heightMap.GetLength(0); z++)
            for (int x = 0; x < heightMap.GetLength(1); x++)
                heightMap[z, x] = BLOCK_MAP_Y_SIZE;
        foreach (KyBlockMapItem block in blockMapWithPosKey.Values)
        {
            int x = block.gpos.x + BLOCK_MAP_X_SIZE / 2, z = block.gpos.z + BLOCK_MAP_Z_SIZE / 2;
            if (x is < 0 or >= BLOCK_MAP_X_SIZE || z is < 0 or >= BLOCK_MAP_Z_SIZE) continue;
            // Heights count from the bottom of the map, so y = 3 gives 131 and an empty column
            // keeps 256. A passing piece counts as 0 wherever it stands, which brings its whole
            // column down to 0.
            int height = block.typeRecord.isPassing ? 0 : block.gpos.y + BLOCK_MAP_Y_SIZE / 2;
            heightMap[z, x] = Math.Min(heightMap[z, x], height);
        }
        return true;
    }

    public void ShowBlockMap(bool onOff)
    {
        if (blockMapDebugRenderer == null) blockMapDebugRenderer = NewRenderer(false);
        blockMapDebugRenderer.SetActive(onOff);
    }

    public bool IsShowBlocMap() => blockMapDebugRenderer != null && blockMapDebugRenderer.ActiveSelf;

    /// <summary>
    /// Gives null for an unknown id as well as for a kind whose type row does not have
    /// isRegistOnBlockMap set.
    /// </summary>
    private static KyMasterDataStageMakerItemRecord? FindRow(int id)
    {
        if (KyMasterDataStageMakerItem.Instance.GetRecordById(id) is not { } row) return null;
        return KyMasterDataStageMakerItemType.Instance.GetRecordByType(row.stage_item_type) is { isRegistOnBlockMap: true } ? row : null;
    }

    private static void LogTaken(KyMasterDataStageMakerItemRecord row, long id, GridPos gpos, KyBlockMapItem other)
    {
        const string Rule = "In space on blockmap, they cannot be overlapped. cancel blockmap registration.";
        string item = $"{Rule} stageItemMastId={row.id}, stageItemUniqueId={id}, pos={gpos}";
        string existing =
            $"existingItemMastId={other.stageItemMastId}, existingItemUniqueId={other.stageItemUniqueId}, existingItemPos={other.gpos}";
        Log.Error(row.IsOneMeterCube()
            ? $"#### KyBlockMap::PutBlocksForLoad() 02. {item}"
            : $"#### KyBlockMap::PutBlocksForLoad() 01. {item}, {existing}");
    }

    private static SceneObject NewRenderer(bool isShown)
    {
        var made = new SceneObject(RendererName);
        made.SetActive(isShown);
        // Needs an object named 3dRoot in the scene.
        made.Transform.SetParent(SceneObject.Find("3dRoot")!.Transform, false);
        return made;
    }

    private KyBlockMapItem? FindTaken(KyMasterDataStageMakerItemRecord row, GridPos gpos, int dir)
    {
        // Looks at every cell, inner ones included, from the lowest layer up, and stops at the
        // first piece it meets.
        foreach (GridPos cell in new Footprint(row, gpos, dir).Cells())
            if (GetBlock(cell) is { } block) return block;
        return null;
    }

    private KyBlockMapItem Register(KyMasterDataStageMakerItemRecord row, long id, GridPos gpos, int dir)
    {
        var block = new KyBlockMapItem(id, row.id, CalcPosKey(gpos), gpos, dir, row, isBase: true);
        // The base goes in at gpos. CalcBlockConnectionStateBit counts only neighbours found as a
        // base, so this cell must not be overwritten by a part.
        blockMapWithPosKey[block.posKey] = block;
        blockMapWithUniueId[id] = block;
        // Counts pieces, not cells; Unregister takes the one back.
        itemTypeCounts[row.stage_item_type]++;
        int count = 0;
        var footprint = new Footprint(row, gpos, dir);
        foreach (GridPos cell in footprint.Cells())
        {
            // Inner cells are not entered, so GetBlock gives null for them. A piece of 3 by 3 by 3
            // has 27 cells: the base, 25 parts, and the one in the middle that is left out.
            if (cell == gpos || !footprint.IsOnSurface(cell)) continue;
            var part = new KyBlockMapItem(id, row.id, CalcPosKey(cell), cell, dir, row, isBase: false);
            blockMapWithPosKey[part.posKey] = part;
            block.extendItems[count++] = part;
        }
        return block;
    }

    private KyBlockMapItem? Unregister(long id)
    {
        if (!blockMapWithUniueId.Remove(id, out KyBlockMapItem? block)) return null;
        // Slots of extendItems that no part was put into are null.
        foreach (KyBlockMapItem? part in block.extendItems)
            if (part is not null) blockMapWithPosKey.Remove(part.posKey);
        // A piece that is gone must not be told of its neighbours by a later
        // updateConnectionState.
        updateBlockMap.Remove(id);
        blockMapWithPosKey.Remove(block.posKey);
        itemTypeCounts[block.itemRecord.stage_item_type]--;
        return block;
    }
}
