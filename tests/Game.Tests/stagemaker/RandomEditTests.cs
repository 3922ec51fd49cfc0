using System.Numerics;
using Vandrix;

namespace Game.Tests;

/// <summary>Whatever a player does to a stage can be taken back, made again, and saved.</summary>
internal sealed class RandomEditTests
{
    private const int Edits = 1000, Reach = 9;
    private static readonly int[] s_kinds = [1, 2, 101, 201, 400, 401, 500, 601];

    [TestCase(1)]
    public void A_thousand_edits_can_be_taken_back_made_again_and_saved(int seed)
    {
        using BattleStage stage = WorkshopStage.Enter();
        KyStageMakerBuildManager builder = WorkshopStage.Builder;
        var random = new Random(seed);
        builder.UndoRedoManager.HistorySize = Edits;
        Snapshot before = Snapshot.Take();
        int done = 0;
        for (int i = 0; done < Edits && i < Edits * 20; i++)
        {
            if (Edit(builder, random)) done++;
            if (i % 50 == 0) stage.Step();
        }
        Assert.That(done, Is.EqualTo(Edits));
        stage.Wait(1);
        Snapshot after = Snapshot.Take();
        Assert.That(after.Pieces, Is.Not.EqualTo(before.Pieces));

        while (builder.UndoRedoManager.CanUndo) builder.UndoRedoManager.Undo();
        stage.Step();
        Snapshot.Take().AssertSame(before, "taken back");
        while (builder.UndoRedoManager.CanRedo) builder.UndoRedoManager.Redo();
        stage.Step();
        Snapshot.Take().AssertSame(after, "made again");

        byte[] saved = KyStageMakerUtility.StageSaveDataToByteArray(builder.CreateStageSaveData());
        builder.LoadStageForMaker(KyStageMakerUtility.ByteArrayToStageSaveData(saved)!, isUndoRedoReset: true);
        stage.Step();
        Snapshot.Take().AssertSame(after, "saved and loaded");
    }

    /// <returns>false: the piece does not fit there, or there is nothing to take away</returns>
    private static bool Edit(KyStageMakerBuildManager builder, Random random)
    {
        Vector3 place = WorkshopStage.Hero.Transform.Position
            + new Vector3(random.Next(-Reach, Reach + 1), random.Next(-2, 5), random.Next(-Reach, Reach + 1));
        if (random.Next(3) == 0)
        {
            KyStageMakerStageItemBase? target = builder.getStageItem(place);
            return target != null && builder.getStageItemList().Length > 1 && builder.RemoveStageItem(target);
        }
        KyStageMakerStageItemBase cursor = builder.CreateSelectedStageItem(s_kinds[random.Next(s_kinds.Length)])!;
        cursor.Transform.Position = place;
        if (cursor.StageItemRecord!.canRotate) cursor.Dir = random.Next(4);
        bool fits = builder.canPut(cursor) == KyStageMakerErrorDefine.PutErrorType.PutErrorType_None;
        if (fits) builder.PutStageItem(cursor);
        builder.RemoveSelectedStageItem(cursor);
        return fits;
    }

    /// <summary>All that makes a stage: its pieces, what they cost, and how each of them is joined to its neighbours.</summary>
    private sealed record Snapshot(string[] Pieces, int Cost, long Counter)
    {
        public static Snapshot Take()
        {
            KyStageMakerBuildManager builder = WorkshopStage.Builder;
            string[] pieces =
            [
                .. builder.getStageItemList().OrderBy(static item => item.UniqueId).Select(item =>
                {
                    KyBlockMapItem? block = builder.BlockMap.GetBlock(item.UniqueId);
                    return $"{item.UniqueId} {item.StageItemMastId} {item.Transform.Position} {item.Dir} {block?.gpos} {block?.dir} {block?.connectBit}";
                }),
            ];
            return new Snapshot(pieces, builder.CurrentPutCost, builder.UniqueIdCounter);
        }

        public void AssertSame(Snapshot other, string what)
        {
            Assert.That(Pieces, Is.EqualTo(other.Pieces), what);
            Assert.That((Cost, Counter), Is.EqualTo((other.Cost, other.Counter)), what);
            Assert.That(WorkshopStage.Builder.BlockMap.GetBlockMap(), Has.Count.EqualTo(Pieces.Length), what);
        }
    }
}
