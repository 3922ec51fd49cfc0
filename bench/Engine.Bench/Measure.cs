using System.Diagnostics;

namespace Engine.Bench;

/// <summary>Times one step many times over and prints a line about it.</summary>
internal static class Measure
{
    /// <summary>Nothing is measured more often: 1 only tries it.</summary>
    public static int MostTimes { private get; set; } = int.MaxValue;

    public static int AtMost(int times) => Math.Min(times, MostTimes);

    /// <summary>Median, 99th percentile and garbage of a step, once it is warm.</summary>
    public static void Step(string what, Action step, int times = 2000, int warmUps = 500)
    {
        (times, warmUps) = (AtMost(times), AtMost(warmUps));
        for (int i = 0; i < warmUps; i++) step();
        Thread.CurrentThread.Join(200);                 // lets the compiler finish its second pass
        for (int i = 0; i < Math.Min(warmUps, 200); i++) step();
        var taken = new double[times];
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < times; i++)
        {
            long start = Stopwatch.GetTimestamp();
            step();
            taken[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Array.Sort(taken);
        Console.WriteLine(
            $"{what,-60} {taken[times / 2],8:0.000} ms   99 %: {taken[times * 99 / 100],8:0.000} ms   {bytes / times,6} bytes");
    }
}
