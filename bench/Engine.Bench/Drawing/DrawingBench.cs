using System.Diagnostics;
using Engine.Desktop;
using Silk.NET.OpenGL;

namespace Engine.Bench.Drawing;

/// <summary>Draws a battle and tells how long its frames take.</summary>
internal static class DrawingBench
{
    private const int WarmUp = 30;

    /// <param name="arguments">options such as "quality=3"</param>
    public static void Run(string[] arguments)
    {
        var options = arguments.Select(static a => a.Split('=', 2)).ToDictionary(static a => a[0], static a => a.Length > 1 ? a[1] : "1");
        string Get(string name, string usual) => options.GetValueOrDefault(name, usual);
        int frames = int.Parse(Get("frames", "300")), level = int.Parse(Get("quality", "2"));
        int[] size = [.. Get("size", "1280x720").Split('x').Select(int.Parse)];

        using var window = new SdlWindow("Benchmark", size[0], size[1], isOffscreen: Get("window", "0") != "1");
        var painter = new GlPainter(window.Gl);
        Application.Machine = window;
        Pictures.Painter = painter;
        Loop.Reset();
        Pictures.Quality = Quality.OfLevel(level);
        if (Get("shadow", "1") == "0") Pictures.Quality = Pictures.Quality with { Shadow = false };
        if (Get("outline", "1") == "0") Pictures.Quality = Pictures.Quality with { Outline = false };
        var battle = new Battle(int.Parse(Get("particles", "2000")), int.Parse(Get("figures", "10")));
        double firstFrame = 0;
        var whole = new double[frames];
        var own = new double[frames];
        long allocated = 0;
        TimeSpan processors = default;
        float start = float.Parse(Get("at", "2.5"));
        for (int i = frames > 20 ? -WarmUp : 0; i < frames; i++)
        {
            if (i == 0) (processors, allocated) = (Environment.CpuUsage.TotalTime, GC.GetAllocatedBytesForCurrentThread());
            long begin = Stopwatch.GetTimestamp();
            battle.Pose(start + i / 30f);
            window.Poll();
            Loop.Step(1 / 30f);
            Pictures.DrawFrame();
            double submitted = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
            if (i == frames - 1 && options.TryGetValue("shot", out string? file)) File.WriteAllBytes(file, Texture2D.FromWindow().EncodePng());
            window.Present();
            painter.Gl.Finish();
            Loop.EndFrame();
            if (firstFrame == 0) firstFrame = (DateTime.UtcNow - Process.GetCurrentProcess().StartTime.ToUniversalTime()).TotalMilliseconds;
            if (i >= 0) (whole[i], own[i]) = (Stopwatch.GetElapsedTime(begin).TotalMilliseconds, submitted);
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        processors = Environment.CpuUsage.TotalTime - processors;
        Array.Sort(whole);
        Array.Sort(own);
        Console.WriteLine($"{window.GraphicsName}; {size[0]} x {size[1]}, quality {level}, {battle.BoxCount} boxes, {Pictures.List.Items.Length} items, {Pictures.List.Particles.Length} particles");
        Console.WriteLine($"{frames} frames: min {whole[0]:0.0}, median {whole[frames / 2]:0.0}, p95 {whole[frames * 95 / 100]:0.0} ms; until submitted: median {own[frames / 2]:0.0} ms; all processors together: {processors.TotalMilliseconds / frames:0.0} ms");
        Console.WriteLine($"{painter.DrawCalls} draws, {allocated / frames} bytes a frame; first frame {firstFrame:0} ms after the process began; {window.Gl.GetError()}");
    }
}
