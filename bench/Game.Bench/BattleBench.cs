/*
 * Times the frames of computer matches, all on one BattleStage. With costs set, Run only plays a
 * sample match for each hero file and prints its figures. Otherwise it plays one match without a
 * painter, then has Draw time a scene's loading and play the match again, with the same seed,
 * through an offscreen window. Play is the loop behind all three figures: it steps, draws,
 * finishes and ends each frame, and returns one Frame for each. Draw sets the static
 * Application.Machine and Pictures.Painter, and resets both before its window is disposed of.
 */
using System.Diagnostics;
using Boot;
using Engine;
using Engine.Desktop;
using Engine.Testing;
using Engine.Ui;
using Game.Tests;
using Servers.Tests.Clients;
using Vandrix;

namespace Game.Bench;

/// <summary>
/// The frames of a match of six computer players, with its interface: first without the graphics card's calls, then drawn.
/// </summary>
internal static class BattleBench
{
    private const int Level = 4, Width = 540, Height = 960, QualityLevel = 2;

    /// <summary>In frames: the teams walk so long before they meet.</summary>
    private const int Approach = 300, Heroes = 6, SampleSeconds = 45;

    /// <summary>Those whose frames take longest, by the list that <c>costs=1</c> makes: most bring a second body.</summary>
    private static readonly string[] s_costliest = ["si00", "eg00", "tm00", "cg00", "sd00", "gk00"];

    public static void Run(Arguments arguments)
    {
        // The matches with and without drawing share this seed, so that their figures compare;
        // only the timing of the load uses another, seed + 1.
        int seed = arguments.Number("seed", 1);
        using var stage = new BattleStage(Width, Height);
        stage.Start(new DirectBattle(null));
        string arena = arguments.Text("stage") ?? "st01";
        if (arguments.Number("costs", 0) != 0)
        {
            ListCosts(stage, seed);
            return;
        }
        int teamSize = arguments.Number("team", 3);
        HeroTunes.Fetch();
        // Waiting here, before the match is made, keeps the arrival of the music out of the
        // measured frames.
        stage.Until(static () => HeroTunes.AreHere, "the heroes' music is here", 60);
        ComputerMatch match = Begin(stage, arena, seed, teamSize);
        // Has to follow Begin, because the heroes on the stage decide who counts as a stranger.
        string[] strangers = FindStrangers(stage);
        if (strangers.Length > 0) Console.WriteLine($"also in memory: {string.Join(' ', strangers)}");
        CanvasPainter.Paint();                          // as the program does while the battle loads
        List<Frame> frames = Play(match, arguments.Number("most", int.MaxValue), static () => CanvasPainter.Paint());
        (double drawn, double load) = Draw(stage, arena, seed, teamSize, arguments.Number("frames", 900));

        // Sorted, so that an index is a percentile: of 1,000 frames left after the approach, the
        // median is at 500 and the 99th percentile at 990. The match must last longer than
        // Approach, and "most" must exceed it, or there is nothing to index.
        double[] fighting = [.. frames.Skip(Approach).Select(static frame => frame.Milliseconds).Order()];
        // Sorted apart from the times above, so the median work and the median time may come from
        // different frames.
        double[] work = [.. frames.Skip(Approach).Select(static frame => frame.Work).Order()];
        Console.WriteLine(
            $"{frames.Count} frames; {100.0 * frames.Count(static frame => frame.Bytes == 0) / frames.Count:0} % of them allocate nothing");
        // Median and 99th percentile leave out the approach, whereas the bytes per frame and the
        // worst values cover the whole match.
        Console.WriteLine($"median_ms={fighting[fighting.Length / 2]:0.00} p99_ms={fighting[fighting.Length * 99 / 100]:0.00} "
            + $"work_ms={work[work.Length / 2]:0.00} p99_work_ms={work[work.Length * 99 / 100]:0.00} "
            + $"bytes_per_frame={frames.Average(static frame => frame.Bytes):0} drawn_ms={drawn:0.0} load_ms={load:0} "
            + $"strangers={strangers.Length} worst_ms={frames.Max(static frame => frame.Milliseconds):0.0} "
            + $"worst_work_ms={frames.Max(static frame => frame.Work):0.0}");
        foreach (string error in LoggedErrors.Take()) Console.Error.WriteLine(error);
    }

    private static ComputerMatch Begin(BattleStage stage, string arena, int seed, int teamSize) =>
        new(stage, seed, Level, Level, isMixed: true, heroes: s_costliest, arena: arena, teamSize: teamSize);

    /// <returns>what is in memory of heroes who are not in the match</returns>
    private static string[] FindStrangers(BattleStage stage)
    {
        var loaded = new List<EngineObject>();
        Resources.FindLoaded(loaded);
        IEnumerable<string> present = stage.Heroes.Select(static control => control.HeroReal.HeroRecordLink.file);
        // The underscore ends the hero's file name: "si00_" is found in "si00_00" but not in
        // "si001", so a longer name with the same beginning is no match.
        string[] absent =
            [.. KyMasterDataHero.GetRecordList().Select(static row => row.file + "_").Except(present.Select(static file => file + "_"))];
        return [.. loaded.Select(static asset => asset.Name).Where(name => Array.Exists(absent, name.Contains)).Distinct()];
    }

    /// <summary>Short matches of six of a kind.</summary>
    private static void ListCosts(BattleStage stage, int seed)
    {
        // Several records may share one file, and Distinct keeps such a hero from being played
        // twice.
        foreach (string hero in KyMasterDataHero.GetRecordList().Select(static row => row.file).Distinct().ToArray())
        {
            var match = new ComputerMatch(stage, seed, Level, Level, SampleSeconds, isMixed: true, [.. Enumerable.Repeat(hero, Heroes)]);
            List<Frame> frames = Play(match, int.MaxValue, static () => CanvasPainter.Paint());
            // The approach is left out here too; of 1,000 remaining values, the 90th percentile is
            // the one at 900.
            double[] fighting = [.. frames.Skip(Approach).Select(static frame => frame.Milliseconds).Order()];
            Console.WriteLine($"{hero} median_ms={fighting[fighting.Length / 2]:0.00} p90_ms={fighting[fighting.Length * 9 / 10]:0.00} "
                + $"bytes_per_frame={frames.Average(static frame => frame.Bytes):0}");
        }
    }

    /// <returns>
    /// the median of a drawn frame, and the time from the scene's opening to the first frame with all heroes on the stage
    /// </returns>
    private static (double Drawn, double Load) Draw(BattleStage stage, string arena, int seed, int teamSize, int count)
    {
        using var window = new SdlWindow("Benchmark", Width, Height, isOffscreen: true);
        Application.Machine = window;
        // Comes before the painter is set, so the load is timed without the graphics card's calls.
        double load = TimeLoad(stage, arena, seed + 1);
        ComputerMatch match = Begin(stage, arena, seed, teamSize);
        // The approach is stepped through before the painter is set and outside Play, so the drawn
        // frames need no Skip afterwards.
        stage.Step(Approach);
        Pictures.Painter = new GlPainter(window.Gl);
        KyConfigParam.QualityLevel = QualityLevel;
        // Finish blocks until the graphics card has carried out its commands. Without it, a
        // frame's time would cover little more than handing them over.
        double[] frames = [.. Play(match, count, window.Gl.Finish).Select(static frame => frame.Milliseconds).Order()];
        Pictures.Painter = null;
        Application.Machine = new NoMachine();
        return (frames[frames.Length / 2], load);
    }

    /// <summary>Frames that only wait count as a player would sit through them, a thirtieth of a second each.</summary>
    private static double TimeLoad(BattleStage stage, string arena, int seed)
    {
        // Kept in order to notice when the old battle is gone. The variable is not assigned again,
        // so the wait below relies on the engine's == treating a destroyed object as null; without
        // that half, the old manager could pass for the new one.
        KyBattleManagerBase former = stage.Manager;
        (KyStageMakerStageSaveData, int)? built = BuiltStages.Find(arena);
        // An arena found among the built stages is handed over as Built and leaves Arena null; any
        // other goes by its name.
        new DirectBattle(1) { Seed = seed, Arena = built is null ? arena : null, Built = built }.Start();
        stage.Until(() => former == null && KyBattleManagerSwitcher.battleManager != null, "the battle scene is open", 60);
        double milliseconds = 0;
        double? untilHeroes = null;
        while (BattleStage.Find<KyBattleGuiChallengeStart>() == null)
        {
            long start = Stopwatch.GetTimestamp();
            stage.Step();
            // With frames of about 33.3 ms, one computed in 5 ms counts as 33.3, and one that took
            // 80 ms counts as 80.
            milliseconds += Math.Max(Stage.Frame * 1000, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            // ??= keeps the first moment at which all six were ready. If that does not come before
            // the start panel, the whole time is returned instead.
            if (stage.Heroes.Count(static control => control.Hero.IsReady()) == Heroes) untilHeroes ??= milliseconds;
        }
        Console.WriteLine($"the start panel is open after {milliseconds:0} ms, with the pause and the transition before it");
        return untilHeroes ?? milliseconds;
    }

    /// <summary>
    /// Ends at "most" frames or with the match, whichever is first, so the list may be shorter than
    /// asked for.
    /// </summary>
    private static List<Frame> Play(ComputerMatch match, int most, Action finish)
    {
        var frames = new List<Frame>(10_000);
        while (frames.Count < most && !match.IsOver)
        {
            // Counts this thread's allocations only; what other threads allocate meanwhile is not
            // in Bytes.
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            double work = ThreadWork.Milliseconds;
            Loop.Step(Stage.Frame);
            Pictures.DrawFrame();
            // Runs inside the measured span, so painting the canvas, or waiting for the graphics
            // card, is part of the frame's time.
            finish();
            Loop.EndFrame();
            frames.Add(new Frame(Stopwatch.GetElapsedTime(start).TotalMilliseconds, ThreadWork.Milliseconds - work,
                GC.GetAllocatedBytesForCurrentThread() - bytes));
        }
        return frames;
    }

    /// <param name="Work">in milliseconds: the main thread's own processor time, without compiling</param>
    private readonly record struct Frame(double Milliseconds, double Work, long Bytes);
}
