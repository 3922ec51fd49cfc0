using Engine;
using Vandrix;

namespace Game.Tests;

/// <summary>
/// Stages of pieces to fight on, by name: those with which players begin, "full", which holds as much as a stage may, and "slopes", whose lands
/// lie on terraces.
/// </summary>
public static class BuiltStages
{
    public const string Full = "full", Slopes = "slopes", Pillar = "pillar";

    private const int HalfWidth = 45, HalfLength = 90;

    /// <summary>The stage, and the id of what lies around it; none for the name of an arena.</summary>
    public static (KyStageMakerStageSaveData Stage, int Surroundings)? Find(string name)
    {
        if (name == Full) return (MakeFull(), 1);
        if (name is Slopes or Pillar) return (MakeSlopes(hasPillar: name == Pillar), 1);
        if (KyMasterDataStageMakerStage.Instance.GetRecordList().Find(row => row.map_data_file.EndsWith("/" + name, StringComparison.Ordinal)) is not { } row)
            return null;
        // It lies in a bundle, which no loader has to be there for.
        string map = Resources.Folders.Select(folder => Path.Combine(folder, row.map_data_file + ".json")).First(File.Exists);
        return (KyStageMakerUtility.ByteArrayToStageSaveData(File.ReadAllBytes(map))!, row.id);
    }

    /// <summary>A wide field with seven lands, full of hills, ways up, walls, trees and things, until no more pieces are allowed.</summary>
    public static KyStageMakerStageSaveData MakeFull()
    {
        var stage = new StageWriter();
        stage.Put("start_blue", 0, 1, -HalfLength + 6);
        stage.Put("start_red", 0, 1, HalfLength - 6, turn: 2);
        foreach ((string land, int x, int z) in new[] { ("a", 0, -65), ("b", -25, -35), ("c", 25, -20), ("d", 0, 0), ("e", -25, 20), ("f", 25, 35), ("g", 0, 65) })
            stage.Put("land_" + land, x, 1, z);
        for (int z = -HalfLength; z <= HalfLength; z++)
            for (int x = -HalfWidth; x <= HalfWidth; x++)
                stage.Put((x / 9 + z / 9) % 2 == 0 ? "lawn" : "paving", x, 0, z);
        string[] things = ["tree_round", "crate", "bush", "lantern", "barrel", "tree_fir", "stall", "flowers"];
        for (int i = 0; stage.Cost < KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT; i++)
        {
            // Spread evenly, however many they are.
            int x = (int)(i * 0.6180339 % 1 * 80) - 40, z = (int)(i * 0.7548777 % 1 * 170) - 85;
            if (i % 5 == 0 && stage.Put("bank", x, 1, z + 3)) for (int side = 0; side < 4; side++) stage.Put("slate", x, 1, z - side);
            else if (i % 5 == 1) for (int along = 0; along < 4; along++) stage.Put("wall_stone", x + along, 1, z);
            else stage.Put(things[i % things.Length], x, 1, z);
            if (i > 100_000) throw new InvalidOperationException($"The stage is full before it costs enough: {stage.Cost}.");
        }
        return stage.ToStage();
    }

    /// <summary>
    /// One way leads up to each land, a block wide and of another kind. None leads to the fifth one, in the middle. Each team leaves its start
    /// between the backs of two stairs.
    /// </summary>
    private static KyStageMakerStageSaveData MakeSlopes(bool hasPillar)
    {
        var stage = new StageWriter();
        stage.Put("start_blue", 0, 1, -24);
        stage.Put("start_red", 0, 1, 24, turn: 2);
        stage.Terrace("land_a", -10, -8, height: 1, "ramp_planks", length: 2);
        stage.Terrace("land_b", 10, -8, height: 1, "bank", length: 4);
        stage.Terrace("land_c", -10, 8, height: 2, "stairs_stone", length: 4);
        stage.Terrace("land_d", 10, 8, height: 2, "stairs_bricks", length: 4);
        if (hasPillar) stage.Terrace("land_e", 0, 0, height: 4);
        foreach ((int x, int z, int turn) in new[] { (5, -17, 0), (-5, 17, 2) })
        {
            stage.Put("stairs_bricks", x - 2, 1, z, turn);
            stage.Put("stairs_bricks", x + 2, 1, z, turn);
            for (int column = -16; column <= 16; column++)
                for (int y = 1; y <= 2 && column != x; y++) stage.Put("slate", column, y, z);
        }
        for (int z = -30; z <= 30; z++)
            for (int x = -16; x <= 16; x++) stage.Put("lawn", x, 0, z);
        return stage.ToStage();
    }

    /// <summary>Puts pieces where there is room.</summary>
    private sealed class StageWriter
    {
        private readonly Dictionary<string, KyMasterDataStageMakerItemRecord> _rows =
            KyMasterDataStageMakerItem.Instance.GetRecordList().ToDictionary(static row => row.template_name);
        private readonly HashSet<GridPos> _taken = [];
        private readonly List<KyStageMakerStageSaveData_StageItem> _items = [];

        public int Cost { get; private set; }

        public bool Put(string piece, int x, int y, int z, int turn = 0)
        {
            KyMasterDataStageMakerItemRecord row = _rows[piece];
            var place = new GridPos(x, y, z);
            GridPos[] cells = [.. new Footprint(row, place, turn).Cells()];
            if (Cost + row.cost > KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT || cells.Any(_taken.Contains)) return false;
            _taken.UnionWith(cells);
            _items.Add(new KyStageMakerStageSaveData_StageItem { stageItemUniqueId = _items.Count + 1, stageItemMastId = row.id, gpos = place, dir = turn });
            Cost += row.cost;
            return true;
        }

        /// <param name="slope">leads up to it from the side of the red team</param>
        public void Terrace(string land, int x, int z, int height, string? slope = null, int length = 0)
        {
            const int Reach = 3;
            Put(land, x, 1 + height, z);
            for (int y = 1; y <= height; y++)
                for (int row = -Reach; row <= Reach; row++)
                    for (int column = -Reach; column <= Reach; column++) Put("slate", x + column, y, z + row);
            if (slope is not null) Put(slope, x, 1, z + Reach + length / 2);
        }

        public KyStageMakerStageSaveData ToStage() => new() { uniqueIdCounter = _items.Count, stageItem = [.. _items] };
    }
}
