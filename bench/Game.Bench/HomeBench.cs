/*
 * Times two starts of the game, the home at rest and a tap on each button of a tour, then prints
 * the figures in one line. Run signs up, clears the user's data, closes the socket and loads the
 * main scene again for the later start. TimeFrame is the measure beneath it: it runs and paints
 * one frame, TimeUntil adds such frames up and Worst picks the heaviest. Loop.IsStepped is shared
 * by them, for KeepPace waits for the real clock only while it is false.
 */
using System.Diagnostics;
using System.Numerics;
using System.Runtime;
using Engine;
using Engine.Bench;
using Engine.Testing;
using Engine.Ui;
using Game.Tests;
using Main.CacheData;
using Servers.Tests.Clients;
using Vandrix;

namespace Game.Bench;

/// <summary>
/// The way into the home and the home itself, without the window and its drawing. From the second start on it goes by the real clock,
/// so that servers and loads take the frames that they take for a player.
/// </summary>
internal static class HomeBench
{
    private const int RestFrames = 600, MostPopups = 20, FramesOfChange = 45;

    private static readonly FramePacer s_pacer = new();

    /// <summary>
    /// The order matters: each page that a button of SNSMenu opens is closed again before the next
    /// button is looked for.
    /// </summary>
    private static readonly string[] s_tour =
    [
        "SNSMenu/Mission", "ButtonClose", "SNSMenu/Present", "ButtonClose", "SNSMenu/TimeReward", "ButtonClose", "SNSMenu/Highlight",
        "ButtonClose", "ButtonBattle", "ButtonHero", "ButtonCard", "ButtonGacha", "ButtonHome",
    ];

    public static void Run()
    {
        long start = Stopwatch.GetTimestamp();
        ServersApart? servers = null;
        using var visit = new HomeVisit(() => servers = new ServersApart());
        // The clock covers the building of the servers and the visit; the frames until the first
        // page can be tapped are added by TimeUntil's own count.
        double first = Stopwatch.GetElapsedTime(start).TotalMilliseconds + TimeUntil("Agree");
        visit.Walk(HomeVisit.SignUp);
        ClosePopups(visit);

        ObservableUserData.Clear();
        Network.WebSocket.ObservableSocket.Close();
        Loop.IsStepped = false;
        visit.World.Stage.Stepped = KeepPace;
        Scenes.Load(KySceneNameDefine.Main);
        visit.World.Step();
        double later = TimeUntil("ButtonBattle");

        ClosePopups(visit);
        double rest = Worst(RestFrames / 4).Work;
        Loop.IsStepped = true;
        int frames = Measure.AtMost(RestFrames);
        // These frames go by uncounted, so that what only the first ones allocate stays out of
        // bytes_per_frame.
        visit.World.Step(frames);
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int frame = 0; frame < frames; frame++) TimeFrame();
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Loop.IsStepped = false;
        // Max calls the lambda for one button after another, so the tour is walked while its worst
        // frame is sought.
        double worst = s_tour.Max(button => WorstFrameAfterTap(visit, button));
        Console.WriteLine(
            $"first_start_ms={first:0} later_start_ms={later:0} rest_ms={rest:0.0} worst_ms={worst:0.0} bytes_per_frame={bytes / frames}");
        servers!.Dispose();
        foreach (string error in LoggedErrors.Take()) Console.Error.WriteLine(error);
    }

    private static void ClosePopups(HomeVisit visit)
    {
        visit.Walk("wait 90");
        // Each round closes at most one page. After twenty it gives up silently, and a later
        // TimeUntil reports what is in the way.
        for (int page = 0; page < MostPopups && !CanBeTapped("ButtonBattle"); page++) visit.Walk("key Escape\nwait 90");
    }

    private static IEnumerable<SceneObject> Tappable(string name) =>
        ShownObjects.Find(name, LabelTexts.TextOf).Where(static found => ShownObjects.ObstacleOf(found) is null);

    private static bool CanBeTapped(string name) => Tappable(name).Any();

    private static Frame TimeFrame()
    {
        // JitInfo and ThreadWork are read before and after, so the frame holds differences;
        // methods that other threads compile are left out.
        long start = Stopwatch.GetTimestamp(), compiled = JitInfo.GetCompiledMethodCount(currentThread: true);
        double work = ThreadWork.ProcessorTime.TotalMilliseconds;
        Loop.Step(Stage.Frame);
        CanvasPainter.Paint();
        Loop.EndFrame();
        var frame = new Frame(ThreadWork.ProcessorTime.TotalMilliseconds - work, Stopwatch.GetElapsedTime(start).TotalMilliseconds,
            JitInfo.GetCompiledMethodCount(currentThread: true) - compiled);
        // The wait comes after the frame has been measured, so neither its work nor its time
        // includes it.
        KeepPace();
        return frame;
    }

    private static void KeepPace()
    {
        if (!Loop.IsStepped) s_pacer.WaitForFrame();
    }

    /// <summary>The frame that kept the main thread's processor busy for longest, whatever else the machine does.</summary>
    private static Frame Worst(int frames)
    {
        Frame worst = default;
        for (int i = 0; i < Measure.AtMost(frames); i++)
            if (TimeFrame() is var frame && frame.Work > worst.Work) worst = frame;
        return worst;
    }

    /// <summary>Until it can be tapped. Frames that only wait count as a player would sit through them.</summary>
    private static double TimeUntil(string name)
    {
        double milliseconds = 0;
        while (!CanBeTapped(name))
        {
            // A short frame counts at its full length and a long one at its real time: with frames
            // of 33 ms, one of 5 ms adds 33 and one of 50 ms adds 50.
            milliseconds += Math.Max(Stage.Frame * 1000, TimeFrame().Time);
            if (milliseconds < 60_000) continue;
            throw new TimeoutException($"{name} has not come, but {string.Join(", ", ShownObjects.Pressable().Select(ShownObjects.Describe))}");
        }
        return milliseconds;
    }

    private static double WorstFrameAfterTap(HomeVisit visit, string button)
    {
        TimeUntil(button);
        visit.World.Step(15);       // until it has come to rest
        // Looked up only after the rest, because a button that still moves would be touched where
        // it no longer is.
        Vector2 middle = ShownObjects.MiddleOf(Tappable(button).First());
        visit.World.Stage.Touch(InputKind.TouchDown, middle);
        visit.World.Step();
        visit.World.Stage.Touch(InputKind.TouchUp, middle);
        Frame worst = Worst(FramesOfChange);
        Console.WriteLine($"{button}: {worst}");
        return worst.Work;
    }

    private readonly record struct Frame(double Work, double Time, long Compiled)
    {
        public override string ToString() => $"{Work:0.0} ms of work, {Time:0.0} ms by the clock, {Compiled} methods compiled";
    }
}
