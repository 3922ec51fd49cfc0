using System.Diagnostics;
using Engine.Bench;
using Servers;

namespace Game.Bench;

/// <summary>How long the program's own servers take to start.</summary>
internal static class ServerBench
{
    /// <summary>Before anything else has used the network.</summary>
    public static void FirstStart()
    {
        long start = Stopwatch.GetTimestamp();
        using var servers = new LocalServers();
        Console.WriteLine($"servers started for the first time in {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.0} ms");
    }

    public static void Run() => Measure.Step("servers started and ended", static () =>
    {
        using var servers = new LocalServers();
    });
}
