/*
 * Times work in the stage maker on a small and a large stage: putting an item, undoing it, idle
 * frames, saving and keeping the draft. Loading a trial battle comes last, because it leaves the
 * editor that all other steps need. Each size prints a line with the worst times and one with the
 * medians.
 */
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Game.Tests;

namespace Game.Bench;

/// <summary>Building on a stage that holds as much as any can, and on one of a tenth of that; then the way into a battle on it.</summary>
internal static class StageMakerBench
{
    private const int Lawn = 1, Edits = 60, FramesToSettle = 60, Frames = 300, Saves = 9, RowLength = 10, Height = 20;

    public static void Run(Arguments arguments)
    {
        int cost = arguments.Number("items", 20000);
        // The smaller size must still exceed the number of edits, which is taken off before the
        // stage is filled.
        Measure(cost / 10);
        Measure(cost);
    }

    private static void Measure(int cost)
    {
        using BattleStage stage = WorkshopStage.Enter(() => LargeStage.Make(cost - Edits));
        // Lets the work of entering the stage pass, so that it is not counted in the first edit.
        stage.Step(FramesToSettle);
        KyStageMakerBuildManager builder = WorkshopStage.Builder;
        WorkshopStage.InHand.SelectStageItem(Lawn);
        List<double> puts = [], undos = [], frames = [], saves = [], keeps = [];
        for (int i = 0; i < Edits; i++)
        {
            KyStageMakerStageItemBase cursor = WorkshopStage.InHand.SelectedObject!;
            // Ten items to a row, each row one higher: edit 23 goes to x 3 and height 22, so no
            // two share a place.
            cursor.Transform.Position = new Vector3(i % RowLength, Height + i / RowLength, 0);
            puts.Add(Milliseconds(() => builder.PutStageItem(cursor)));
            stage.Step();
            // Far parts of the stage are merged anew in the frame that follows.
            undos.Add(Milliseconds(() =>
            {
                builder.UndoRedoManager.Undo();
                stage.Step();
            }));
            // Puts the item back, so the stage grows by one with each round and reaches its full
            // size at the end.
            builder.UndoRedoManager.Redo();
            stage.Step();
        }
        // Counts only what this thread allocates; divided by the frames it gives the mean for one.
        long garbage = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++) frames.Add(Milliseconds(() => stage.Step()));
        garbage = (GC.GetAllocatedBytesForCurrentThread() - garbage) / Frames;

        KyStageMakerDataHolder drafts = KyStageMakerDataHolder.Instance;
        common.StageMakerClientStageInfo draft = drafts.CurrentStageInfo!;
        for (int i = 0; i < Saves; i++)
            saves.Add(Milliseconds(() => drafts.SaveEditStageInfo(draft, false, true).Subscribe(static _ => { })));

        for (int i = 0; i < Saves; i++)
        {
            // Set again before each round, so that every keep starts from a draft marked as
            // edited.
            drafts.IsEditStageItem = true;
            keeps.Add(Milliseconds(drafts.KeepBesideFrames));
            stage.Step();
        }

        int items = builder.getStageItemList().Length;
        KyStageMakerStageSaveData built = builder.CreateStageSaveData();
        // Covers the whole way until the trial has started, with all the frames stepped meanwhile.
        double load = Milliseconds(() =>
        {
            KyStageMakerUtility.MoveToTrialScene(built, draft, KyStageMakerDefine.ReturnPlace.StageMakerEditMode);
            stage.Until(static () => KyBattleManagerSwitcher.battleManager is KyBattleManagerTrial { IsGameStarted: true },
                "the trial begins", 60);
        });
        Console.WriteLine($"worst: put {puts.Max():0.0}, undo {undos.Max():0.0}, frame {frames.Max():0.0}, save {saves.Max():0}, keep {keeps.Max():0.0} ms; "
            + $"{garbage} bytes a frame");
        // The invariant culture keeps the decimal point the same on every machine.
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"items={items} put_ms={Median(puts):0.00} undo_ms={Median(undos):0.00} frame_ms={Median(frames):0.00} ")
            + string.Create(CultureInfo.InvariantCulture,
                $"save_ms={Median(saves):0} keep_ms={Median(keeps):0.0} battle_load_ms={load:0}"));
    }

    private static double Milliseconds(Action step)
    {
        long start = Stopwatch.GetTimestamp();
        step();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>
    /// Of 9 values it takes the 5th, the true middle; of 60 the 31st, the upper of the middle two.
    /// An empty list throws.
    /// </summary>
    private static double Median(List<double> taken) => taken.Order().ElementAt(taken.Count / 2);
}
