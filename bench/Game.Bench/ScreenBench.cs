/*
 * Measures whole frames, drawing included, at two window sizes. For each size Run sets up an
 * offscreen window, a painter and the gallery scene, then times the list at rest, the list under
 * swipes from Swipe, and changes between two screens. Tell reports median, high and worst values
 * per frame, while ChangeScreens keeps the longest frame of each change. Loop, Pictures and
 * Application hold shared state, so the sizes run one after the other.
 */
using System.Diagnostics;
using System.Numerics;
using Engine;
using Engine.Bench;
using Engine.Desktop;
using Engine.Ui;
using Gallery;
using Main.Common;

namespace Game.Bench;

/// <summary>
/// Screens of the game's shared pieces, with the drawing until the picture is finished: a list of 1,000 rows under a finger, then changes
/// of screen.
/// </summary>
internal static class ScreenBench
{
    /// <summary>What all threads have computed so far, in milliseconds, whatever else the machine does.</summary>
    private static double WorkDone => Environment.CpuUsage.TotalTime.TotalMilliseconds;

    private const int WarmUps = 600, Frames = 1200, Changes = 20, FramesOfChange = 15;

    public static void Run()
    {
        foreach ((int width, int height) in new[] { (540, 960), (1080, 1920) }) Run(width, height);
    }

    private static void Run(int width, int height)
    {
        Loop.Reset();
        // The window comes first, since the painter draws with its Gl, and the painter is in place
        // before the scene loads. The window is disposed on return, after the painter has been
        // taken out of Pictures.
        using var window = new SdlWindow("Benchmark", width, height, isOffscreen: true);
        Application.Machine = window;
        var painter = new GlPainter(window.Gl);
        Pictures.Painter = painter;
        GalleryContent.Use();
        Scenes.Load(GalleryContent.Scene);
        Console.WriteLine($"{window.GraphicsName}, {width} x {height}");
        void Frame()
        {
            window.Poll();
            Loop.Step(1 / 30f);
            Pictures.DrawFrame();
            window.Present();
            // Waits until the graphics commands are done; without it the time would end while
            // drawing is still under way.
            window.Gl.Finish();
            Loop.EndFrame();
        }

        for (int i = 0; i < 30; i++) Frame();
        Tell("list at rest", Frames, Frame);
        // The count runs on from the warm-up into the measured frames, so the swiping continues
        // without a break.
        int frame = 0;
        void Scroll()
        {
            Swipe(frame++, width, height);
            Frame();
        }

        for (int i = 0; i < Measure.AtMost(WarmUps); i++) Scroll();
        Tell("list thrown about", Frames, Scroll);
        ChangeScreens(Frame);
        Loop.Reset();
        Pictures.Painter = null;
    }

    /// <summary>Up over half the window in eight frames, then off; after a while the other way.</summary>
    private static void Swipe(int frame, int width, int height)
    {
        // A swipe takes 30 frames: touch down at 0, moves from 1 to 7, release at 8, then 21
        // frames without input in which the list can run on. The direction turns every 300 frames,
        // after ten swipes. In a window 960 high the finger goes from 720 to about 259, or back.
        int step = frame % 30;
        if (step > 8) return;
        bool isUp = frame / 300 % 2 == 0;
        float y = height * (isUp ? 0.75f - step * 0.06f : 0.27f + step * 0.06f);
        Input.Feed(new InputEvent(step == 0 ? InputKind.TouchDown : step == 8 ? InputKind.TouchUp : InputKind.TouchMove, 0, width / 2f, y));
    }

    private static void ChangeScreens(Action frame)
    {
        MainContentView list = SceneObject.FindFirst<PlayerListView>()!;
        MainContentView other = list.Transform.Parent!.Find("Components")!.GetComponent<ComponentsView>()!;
        var longest = new double[Measure.AtMost(Changes)];
        for (int i = 0; i < longest.Length; i++)
        {
            // Read before the switch, so that the work of showing the screen counts towards the
            // first of the 15 frames.
            double start = WorkDone;
            MainContentViewManager.Instance.ShowContentViewNoStack(i % 2 == 0 ? other : list);
            for (int j = 0; j < FramesOfChange; j++)
            {
                frame();
                longest[i] = Math.Max(longest[i], WorkDone - start);
                start = WorkDone;
            }
        }
        // The first two changes show each screen for the first time and are left out of the later
        // maximum. With no more than two changes that maximum is 0.
        Console.WriteLine(
            $"  longest frame of a change of screen: {longest[0]:0.0} ms the first time, then at most {longest.Skip(2).DefaultIfEmpty().Max():0.0} ms");
    }

    private static void Tell(string what, int times, Action step)
    {
        times = Measure.AtMost(times);
        double[] taken = new double[times], worked = new double[times];
        // Counts only what this thread allocates, and starts after the two arrays have been made
        // so that they stay out of it.
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < times; i++)
        {
            long start = Stopwatch.GetTimestamp();
            double before = WorkDone;
            step();
            (taken[i], worked[i]) = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, WorkDone - before);
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        // Each array is sorted by itself, so the two medians can come from different frames. Work
        // adds up all threads and can exceed the time taken.
        Array.Sort(taken);
        Array.Sort(worked);
        Console.WriteLine(
            $"  {what,-20} {taken[times / 2]:0.0} ms; work: {worked[times / 2]:0.0} ms, 99 % below {worked[times * 99 / 100]:0.0}, at most {worked[^1]:0.0} ms; {bytes / times} bytes");
    }
}
