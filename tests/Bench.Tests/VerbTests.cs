using System.Diagnostics;

namespace Bench.Tests;

/// <summary>Starts every verb of the benchmarks once, so that a broken one is not found by whoever needs its figures.</summary>
public sealed class VerbTests
{
    private static readonly TimeSpan s_longest = TimeSpan.FromMinutes(5);
    private static readonly string s_tests = Path.Combine("tests", "Bench.Tests");

    /// <summary>
    /// Verbs of one process share what it compiles and loads, which is most of what they take here. The options make them short.
    /// </summary>
    private static readonly (string Program, string Verbs, string Options)[] s_starts =
    [
        ("Engine.Bench", "animators canvas drawing navigation lists particles physics voices trees", "times=1 frames=1"),
        ("Protocol.Bench", "speed first check", "times=1"),
        ("Game.Bench", "servers requests rankings guilds competitions timeline month save datagrams",
            "times=1 players=200 seconds=1 accounts=200 posts=500 guilds=200 entrants=10 days=2"),
        ("Game.Bench", "screens tables hero home stagemaker cardlist room", "times=1 players=10 seconds=1"),
        ("Game.Bench", "battle matches arenas shots fight cards",
            "times=1 count=1 rules=battle_time:60 most=400 frames=1 stage=st01 at=0,-44,0 wait=1 rows=blue to=0 width=180 height=320"),
        ("Game.Bench", "roster claims grounds strips", "hero=an00 move=action clients=1 troubles=none stage=st04 ground=race frames=1"),
        ("Game.Bench", "lobby nonsense rounds monkeys online", "players=2 count=1 rounds=1 seeds=1 seconds=3"),
    ];

    private static IEnumerable<TestCaseData> Starts() =>
        s_starts.Select(static start => new TestCaseData(start.Program, start.Verbs, start.Options).SetArgDisplayNames(start.Program, start.Verbs));

    [TestCaseSource(nameof(Starts))]
    public async Task Verbs_run_to_their_end_and_log_no_error(string program, string verbs, string options)
    {
        string folder = Directory.CreateTempSubdirectory("verbs-").FullName;
        (int code, string told, string errors) = await Run(program, folder, [.. verbs.Split(' '), .. options.Split(' ')]);
        Directory.Delete(folder, recursive: true);
        Assert.That(code, Is.Zero, $"{told}\n{errors}");
    }

    [TestCase("Engine.Bench"), TestCase("Game.Bench"), TestCase("Protocol.Bench")]
    public async Task No_verb_is_left_out(string program)
    {
        // The program lists its verbs when it is asked for one that it does not have.
        string list = (await Run(program, Path.GetTempPath(), ["?"])).Errors.Trim().Split('\n')[^1];
        string[] all = list[(list.IndexOf(':') + 1)..].Split(',', StringSplitOptions.TrimEntries);
        Assert.That(s_starts.Where(start => start.Program == program).SelectMany(static start => start.Verbs.Split(' ')), Is.EquivalentTo(all));
    }

    private static async Task<(int Code, string Told, string Errors)> Run(string program, string folder, string[] arguments)
    {
        string built = Path.Combine(AppContext.BaseDirectory.Replace(s_tests, Path.Combine("bench", program)), program + ".dll");
        var start = new ProcessStartInfo("dotnet", [built, .. arguments])
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["DOTNET_TieredPGO"] = "0" },           // it pays only for those who run for long
        };
        using Process bench = Process.Start(start)!;
        using var patience = new CancellationTokenSource(s_longest);
        using CancellationTokenRegistration stop = patience.Token.Register(bench.Kill);
        Task<string> told = bench.StandardOutput.ReadToEndAsync(), errors = bench.StandardError.ReadToEndAsync();
        await bench.WaitForExitAsync();
        string late = patience.IsCancellationRequested ? $"It took more than {s_longest.TotalMinutes} minutes.\n" : "";
        return (bench.ExitCode, await told, late + await errors);
    }
}
