using System.Diagnostics;

[assembly: LevelOfParallelism(4)]

namespace Vandrix.Tests;

/// <summary>Takes the real program, in a process of its own, through every walk in tests/walks.</summary>
public sealed class WalkTests
{
    private static readonly string s_walks = Path.Combine(AppContext.BaseDirectory, "walks");
    private static readonly TimeSpan s_longest = TimeSpan.FromMinutes(8);

    /// <summary>"NAME.walk" is one start of the program; "NAME.1.walk" and "NAME.2.walk" are two, with the same data folder.</summary>
    private static IEnumerable<TestCaseData> Walks() =>
        from file in Directory.GetFiles(s_walks, "*.walk").Order()
        group file by Path.GetFileName(file).Split('.')[0] into starts
        from language in Heading(starts.First(), "languages") ?? ["en"]
        select new TestCaseData(starts.ToArray(), language).SetArgDisplayNames(starts.Key, language);

    [TestCaseSource(nameof(Walks)), Parallelizable(ParallelScope.Children)]
    public async Task The_walk_reaches_its_end(string[] starts, string language)
    {
        string folder = NewFolder($"{Path.GetFileName(starts[0]).Split('.')[0]}-{language}");
        foreach (string script in starts)
        {
            (int code, string errors) = await Run(folder, script, ["--language", language, .. Heading(script, "options") ?? []]);
            Assert.That(code, Is.Zero, errors);
        }
    }

    [Test, Parallelizable]
    public async Task A_walk_that_fails_tells_the_line_and_what_could_have_been_tapped_and_leaves_a_picture()
    {
        string folder = NewFolder("failing");
        string script = Path.Combine(folder, "lost.walk");
        File.WriteAllText(script, "tap Header/Config\nuntil ConfigMenu/Close\ntap Card1 within 20\n");

        (int code, string errors) = await Run(folder, script, ["--scene", "Boot"]);

        Assert.That(code, Is.EqualTo(1));
        Assert.That(errors, Does.Contain("lost.walk:3: tap Card1").And.Contain("takes the touch").And.Contain("Window/Close"));
        Assert.That(new FileInfo(Path.Combine(folder, "lost-failed.png")).Length, Is.GreaterThan(30_000));
    }

    /// <summary>The words of a line such as "# languages: en zh".</summary>
    private static string[]? Heading(string script, string name) =>
        File.ReadLines(script).FirstOrDefault(line => line.StartsWith($"# {name}: ", StringComparison.Ordinal))?.Split(' ')[2..];

    /// <summary>It stays after the test, for its pictures.</summary>
    private static string NewFolder(string name)
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "walked", name);
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        return Directory.CreateDirectory(folder).FullName;
    }

    private static async Task<(int Code, string Errors)> Run(string folder, string script, string[] options)
    {
        string[] arguments = [typeof(Options).Assembly.Location, "--offscreen", "--data", "data", "--input", script, .. options];
        var start = new ProcessStartInfo("dotnet", arguments) { WorkingDirectory = folder, RedirectStandardOutput = true, RedirectStandardError = true };
        using Process game = Process.Start(start)!;
        using var patience = new CancellationTokenSource(s_longest);
        using CancellationTokenRegistration stop = patience.Token.Register(game.Kill);
        game.BeginOutputReadLine();
        string errors = await game.StandardError.ReadToEndAsync();
        await game.WaitForExitAsync();
        return (game.ExitCode, errors);
    }
}
