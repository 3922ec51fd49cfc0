/*
 * Renders the battle frame by frame and prints frame times, processor time and allocations. The
 * static Run splits "name=value" arguments into a dictionary, where a missing "=" or a repeated
 * name throws, and starts an instance. That opens the window, installs it and the painter in the
 * engine's global state, builds the scene and calls Measure; the painter is taken out again at the
 * end.
 */
using System.Diagnostics;
using Engine.Desktop;

namespace Engine.Bench.Drawing;

/// <summary>Draws a battle and tells how long its frames take.</summary>
internal sealed class DrawingBench(Dictionary<string, string> options)
{
    private const int WarmUp = 30;

    /// <param name="arguments">options such as "quality=3"</param>
    public static void Run(string[] arguments) =>
        new DrawingBench(arguments.Select(static a => a.Split('=', 2)).ToDictionary(static a => a[0], static a => a[1])).Run();

    private void Run()
    {
        int[] size = [.. Text("size", "1280x720").Split('x').Select(int.Parse)];
        using var window = new SdlWindow("Benchmark", size[0], size[1], isOffscreen: Number("window", 0) == 0);
        var painter = new GlPainter(window.Gl);
        Application.Machine = window;
        Pictures.Painter = painter;
        Loop.Reset();
        int level = Number("quality", 2);
        Quality quality = Quality.OfLevel(level);
        // The shadow option can only switch off what the level offers, while the outline option
        // replaces the level's choice.
        Pictures.Quality = quality with { Shadow = quality.Shadow && Number("shadow", 1) != 0, Outline = Number("outline", 1) != 0 };
        var battle = new Battle(Number("particles", 2000), Number("figures", 10));
        Console.WriteLine(
            $"{window.GraphicsName}; {size[0]} x {size[1]}, quality {level}, {battle.BoxCount} boxes, {Number("figures", 10)} figures, {Number("particles", 2000)} particles");
        Measure(window, painter, battle);
        Pictures.Painter = null;
    }

    private void Measure(SdlWindow window, GlPainter painter, Battle battle)
    {
        int frames = Number("frames", 300);
        float start = float.Parse(Text("at", "2.5"));
        var taken = new double[frames];
        long bytes = 0;
        TimeSpan all = default, main = default;
        // Negative numbers are warm-up frames, drawn but not recorded. Runs of 20 frames or fewer
        // skip them.
        for (int i = frames > 20 ? -WarmUp : 0; i < frames; i++)
        {
            // The counters start here, after the warm-up, so its work is left out of the totals.
            if (i == 0) (all, main, bytes) = (Environment.CpuUsage.TotalTime, ThreadTime(), GC.GetAllocatedBytesForCurrentThread());
            long begin = Stopwatch.GetTimestamp();
            battle.Pose(start + i / 30f);
            window.Poll();
            Loop.Step(1 / 30f);
            Pictures.DrawFrame();
            // The picture is read after drawing and before Present, in the last frame, and its
            // cost falls into that frame's time.
            if (i == frames - 1 && options.TryGetValue("shot", out string? file))
                File.WriteAllBytes(file, Texture2D.FromWindow().EncodePng());
            window.Present();
            // Waits until the graphics commands are done, so the time covers drawing and not just
            // issuing it.
            painter.Gl.Finish();
            Loop.EndFrame();
            if (i >= 0) taken[i] = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        }
        // Taken before the reports are formatted, so their strings are not counted.
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        (all, main) = (Environment.CpuUsage.TotalTime - all, ThreadTime() - main);
        // Sorting turns positions into percentiles: of 300 frames, index 150 is the median and 285
        // the p95. At least one frame is needed.
        Array.Sort(taken);
        Console.WriteLine(
            $"{frames} frames: min {taken[0]:0.0}, median {taken[frames / 2]:0.0}, p95 {taken[frames * 95 / 100]:0.0} ms; {painter.DrawCalls} draws, {bytes / frames} bytes a frame");
        Console.WriteLine(
            $"work for a frame, whatever else the machine does: main thread {main.TotalMilliseconds / frames:0.0} ms, all threads together {all.TotalMilliseconds / frames:0.0} ms");
    }

    private string Text(string name, string usual) => options.GetValueOrDefault(name, usual);
    private int Number(string name, int usual) => options.TryGetValue(name, out string? value) ? int.Parse(value) : usual;

    /// <summary>What this thread has computed so far; nothing where the system does not tell.</summary>
    private static TimeSpan ThreadTime()
    {
        // The first number is this thread's running time in nanoseconds; dividing by 1000 gives
        // microseconds.
        const string Source = "/proc/thread-self/schedstat";
        return File.Exists(Source) ? TimeSpan.FromMicroseconds(long.Parse(File.ReadAllText(Source).Split(' ')[0]) / 1000.0) : default;
    }
}
