using System.Diagnostics;

namespace Engine.Tests;

/// <summary>Real processes, killed while they save.</summary>
public sealed class SaveKillTests
{
    private const int Stores = 6, KillsOfEach = 50;

    [Test]
    public async Task Three_hundred_kills_lose_nothing_and_leave_no_litter()
    {
        DirectoryInfo root = Directory.CreateTempSubdirectory("kills-");
        try
        {
            int[] amidWrites = await Task.WhenAll(Enumerable.Range(0, Stores).Select(i =>
                Task.Factory.StartNew(() => KillOften(Path.Combine(root.FullName, $"{i}"), new Random(i)),
                    TaskCreationOptions.LongRunning)));
            TestContext.Out.WriteLine($"{amidWrites.Sum()} of {Stores * KillsOfEach} kills came in the middle of a file.");
            Assert.That(amidWrites.Sum(), Is.Positive, "otherwise nothing was proved");
        }
        finally { root.Delete(recursive: true); }
    }

    /// <returns>how many kills left an unfinished file</returns>
    private static int KillOften(string folder, Random random)
    {
        var store = new SaveStore(folder);
        int count = EndlessSaver.Keys.Length, next = 0, amidWrites = 0;
        for (int kill = 0; kill < KillsOfEach; kill++)
        {
            int saved = SaveAndKill(folder, next, count + random.Next(count), random.Next(3000));
            for (int number = saved; number > saved - count; number--)
            {
                int[] found = store.Load<int[]>(EndlessSaver.KeyOf(number));
                // The one after the last that was reported may have been saved as well.
                bool isNewer = number + count == saved + 1 && found[0] != number;
                Assert.That(found.SequenceEqual(EndlessSaver.ValueOf(isNewer ? saved + 1 : number)),
                    $"{EndlessSaver.KeyOf(number)} holds {found[0]} after {saved} was saved");
            }
            int unfinished = Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Length - count;
            Assert.That(unfinished, Is.AtMost(1), "each run clears away what the one before left");
            amidWrites += unfinished;
            next = saved + 2;
        }
        return amidWrites;
    }

    /// <returns>the last number that the program reported as saved</returns>
    private static int SaveAndKill(string folder, int first, int saves, int spins)
    {
        string host = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";
        var start = new ProcessStartInfo(host, [typeof(EndlessSaver).Assembly.Location, folder, $"{first}"]) { RedirectStandardOutput = true };
        start.Environment["DOTNET_EnableDiagnostics"] = "0";        // a killed runtime would leave its pipes in the temporary folder
        using Process saver = Process.Start(start)!;
        using var reports = new MemoryStream();
        try
        {
            var awaited = new byte[saves * sizeof(int)];
            saver.StandardOutput.BaseStream.ReadExactly(awaited);
            reports.Write(awaited);
            Thread.SpinWait(spins);
        }
        finally
        {
            saver.Kill();
            saver.WaitForExit();
        }
        saver.StandardOutput.BaseStream.CopyTo(reports);
        return first + (int)reports.Length / sizeof(int) - 1;
    }
}
