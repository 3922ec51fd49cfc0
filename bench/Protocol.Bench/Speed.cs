/*
 * Compares our codec with Google.Protobuf by time and allocated memory per call. Print takes three
 * samples, decodes each once with either codec and hands closures over them to Compare, which
 * alternates rounds of both and prints the medians and their ratio. Round does the measuring, and
 * FirstUse shares Median.
 */
using System.Diagnostics;
using Google.Protobuf;

namespace Protocol.Bench;

/// <summary>Time and memory of one encoding and one decoding, beside Google.Protobuf in the same run.</summary>
internal static class Speed
{
    /// <summary>
    /// A round's totals are divided by this, so each figure is a mean over 1,000 calls.
    /// </summary>
    private const int Calls = 1000;

    public static void Print(int rounds)
    {
        Console.WriteLine($"Median of {rounds} rounds of {Calls} calls\n");
        Console.WriteLine($"{"",-34}{"ours",18}{"Google.Protobuf",20}{"ratio",8}");
        foreach (string name in new[] { "hero sync", "relay datagram", "login answer" })
        {
            Sample sample = Sample.Named(name);
            Record ours = sample.Decode(sample.Message);
            IMessage other = sample.DecodeOther(sample.Message);
            var writer = new WireWriter();
            Compare($"{name} ({sample.Message.Length} B): encode", () => VdxSerializer.Encode(ours), () => other.ToByteArray(), rounds);
            Compare("    into a reused buffer", () => Reuse(writer, ours), () => other.ToByteArray(), rounds);
            Compare("    decode", () => sample.Decode(sample.Message), () => sample.DecodeOther(sample.Message), rounds);
        }
    }

    /// <summary>
    /// Without Clear, each call would add to what the last one wrote.
    /// </summary>
    private static int Reuse(WireWriter writer, Record record)
    {
        writer.Clear();
        record.Write(writer);
        return writer.Written.Length;
    }

    private static void Compare<TOurs, TOther>(string what, Func<TOurs> ours, Func<TOther> other, int rounds)
    {
        // Both warm up until the compiler is done with them, then take turns, so that other load strikes both.
        for (int i = 0; i < 30; i++) _ = (Round(ours), Round(other));
        using (var pause = new ManualResetEvent(false)) pause.WaitOne(200);
        var (times, others) = (new List<double>(), new List<double>());
        long bytes = 0, otherBytes = 0;
        // The times of all rounds are kept for the median, but of the bytes only the last round's
        // are printed.
        for (int i = 0; i < rounds; i++)
        {
            (double time, bytes) = Round(ours);
            times.Add(time);
            (time, otherBytes) = Round(other);
            others.Add(time);
        }
        double median = Median(times), otherMedian = Median(others);
        // A ratio above 1 means that ours is faster: 2 µs against 5 µs gives 2.5.
        Console.WriteLine($"{what,-34}{median,8:F2} µs {bytes,5} B{otherMedian,10:F2} µs {otherBytes,5} B{otherMedian / median,8:F1}");
    }

    private static (double microseconds, long bytes) Round<T>(Func<T> run)
    {
        // The memory counter sees this thread only, so what run allocates on another is not
        // counted.
        long memory = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Calls; i++) run();
        double time = Stopwatch.GetElapsedTime(start).TotalMicroseconds / Calls;
        return (time, (GC.GetAllocatedBytesForCurrentThread() - memory) / Calls);
    }

    /// <summary>
    /// Takes the upper of the two middle values if the count is even: index 2 of 4. An empty
    /// sequence throws.
    /// </summary>
    public static double Median(IEnumerable<double> values) => values.Order().ElementAt(values.Count() / 2);
}
