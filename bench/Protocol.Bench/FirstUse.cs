/*
 * Measures what the first decoding and encoding cost in a process that has done neither before.
 * Print has this program started again for each measurement, with the arguments first, codec and
 * sample; the main program hands those to Measure, which prints a single number. Median parses all
 * that the child writes as that number, so Measure must write nothing else.
 */
using System.Diagnostics;
using Google.Protobuf;

namespace Protocol.Bench;

/// <summary>The first decoding and encoding in a new process, which pays for loading and compiling the codec.</summary>
internal static class FirstUse
{
    public static void Print(int processes)
    {
        Console.WriteLine($"\nDecode and encode, first use in a new process: median of {processes} processes\n");
        foreach (string sample in new[] { "hero sync", "login answer" })
            Console.WriteLine($"{sample,-34}{Median("ours", sample, processes),8:F1} ms{Median("google", sample, processes),17:F1} ms");
    }

    public static void Measure(string codec, Sample sample)
    {
        long start = Stopwatch.GetTimestamp();
        int length = codec == "ours"
            ? VdxSerializer.Encode(sample.Decode(sample.Message)).Length
            : sample.DecodeOther(sample.Message).ToByteArray().Length;
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        // A wrong length shows as NaN instead of a time.
        Console.WriteLine(length == sample.Message.Length ? time : double.NaN);
    }

    private static double Median(string codec, string sample, int processes) => Speed.Median(Enumerable.Range(0, processes).Select(_ =>
    {
        // The other way to start it is "dotnet Protocol.Bench.dll".
        string program = Environment.ProcessPath!;
        // Under the dotnet host the process path is dotnet itself, so the assembly must come first
        // among the arguments.
        string[] itself = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [typeof(FirstUse).Assembly.Location] : [];
        var start = new ProcessStartInfo(program, [.. itself, "first", codec, sample]) { RedirectStandardOutput = true };
        using Process process = Process.Start(start)!;
        return double.Parse(process.StandardOutput.ReadToEnd());
    }).ToList());
}
