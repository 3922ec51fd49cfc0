/*
 * Runs a step many times and gives the median and the 99th percentile of its times.
 */
using System.Diagnostics;

namespace Game.Bench;

internal static class Timing
{
    private const int Rounds = 300;

    /// <returns>in milliseconds; the worst is the 99th percentile</returns>
    public static (double Median, double Worst) Measure(Action step)
    {
        List<double> taken = [];
        // The rounds from -100 to -1 only warm up and are not recorded.
        for (int i = -Rounds / 3; i < Rounds; i++)
        {
            long start = Stopwatch.GetTimestamp();
            step();
            if (i >= 0) taken.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        taken.Sort();
        // Indices 150 and 297 of the 300 sorted times.
        return (taken[Rounds / 2], taken[Rounds * 99 / 100]);
    }
}
