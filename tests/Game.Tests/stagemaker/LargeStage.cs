using Vandrix;

namespace Game.Tests;

/// <summary>Hills of any size, with a level way between the two starts and a land in its middle.</summary>
public static class LargeStage
{
    private const int Lawn = 1, Paving = 2, Fence = 101, Tree = 601, LevelHeight = 2, HalfWay = 6, MostHeight = 8;
    private const int Blue = (int)MASTER_STAGEMAKER_ID.ITEM_RESPAWN_BLUE, Red = (int)MASTER_STAGEMAKER_ID.ITEM_RESPAWN_RED;

    /// <param name="cost">that all pieces come to, or a little less</param>
    public static KyStageMakerStageSaveData Make(int cost)
    {
        var items = new List<KyStageMakerStageSaveData_StageItem>();
        int left = cost, half = (int)(Math.Sqrt(cost / 4.5) / 2);
        Put(Blue, 0, LevelHeight, 4 - half, 0);
        Put(Red, 0, LevelHeight, half - 4, 2);
        Put((int)MASTER_STAGEMAKER_ID.ITEM_PORTAL_A, 0, LevelHeight, 0, 0);
        for (int z = -half; z <= half; z++)
            for (int x = -half; x <= half; x++)
            {
                bool isWay = Math.Abs(x) <= HalfWay;
                int height = isWay ? LevelHeight : HeightAt(x, z);
                for (int y = 0; y < height; y++) Put(y == height - 1 ? Lawn : Paving, x, y, z, 0);
                bool isPlace = Math.Abs(x) > HalfWay + 1 && Math.Abs(x) < half - 1 && Math.Abs(z) < half - 1;
                if (isPlace && x % 6 == 0 && z % 6 == 0 && IsLevel(x, z)) Put(Tree, x, height, z, 0);
                else if (Math.Abs(x) == half) Put(Fence, x, height, z, 0);
            }
        for (int y = MostHeight; left > 0 && y < 40; y++)
            for (int x = -half; left > 0 && x <= half; x++) Put(Paving, x, y + 8, half + 2, 0);
        return new KyStageMakerStageSaveData { stageUniqueId = 1, uniqueIdCounter = 10000 + items.Count, stageItem = [.. items] };

        void Put(int id, int x, int y, int z, int dir)
        {
            int price = KyMasterDataStageMakerItem.Instance.GetRecordById(id)!.cost;
            if (price > left) return;
            left -= price;
            items.Add(new() { stageItemUniqueId = 10001 + items.Count, stageItemMastId = id, gpos = new GridPos(x, y, z), dir = dir });
        }
    }

    private static bool IsLevel(int x, int z)
    {
        for (int i = 0; i < 9; i++)
            if (HeightAt(x + i % 3 - 1, z + i / 3 - 1) != HeightAt(x, z)) return false;
        return true;
    }

    private static int HeightAt(int x, int z) =>
        Math.Clamp((int)Math.Round(4 + 2.2 * Math.Sin(x * 0.21) + 1.8 * Math.Cos(z * 0.17)), 1, MostHeight);
}
