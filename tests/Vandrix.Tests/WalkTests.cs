using System.Diagnostics;

[assembly: LevelOfParallelism(6)]

namespace Vandrix.Tests;

/// <summary>Takes the real program, in a process of its own, through every walk in tests/walks.</summary>
public sealed class WalkTests
{
    private static readonly string s_walks = Path.Combine(AppContext.BaseDirectory, "walks");
    private static readonly TimeSpan s_longest = TimeSpan.FromMinutes(8);

    /// <summary>"NAME.walk" is one start of the program; "NAME.1.walk" and "NAME.2.walk" are two, with the same data folder.</summary>
    private static IEnumerable<TestCaseData> Walks()
    {
        bool isThorough = TestContext.Parameters["taps"] == "all";
        var walks = Directory.GetFiles(s_walks, "*.walk").Order().GroupBy(static file => Path.GetFileName(file).Split('.')[0]);
        foreach ((int number, IGrouping<string, string> starts) in walks.Index())
        {
            string[] languages = Heading(starts.First(), "languages") ?? ["en"],
                devices = Heading(starts.First(), "taps") ?? ["finger", "keyboard", "pad"];
            foreach ((string language, string taps) in isThorough ? All(languages, devices) : Some(languages, devices, number))
                foreach (string seed in Heading(starts.First(), "seeds") ?? [""])
                    yield return new TestCaseData(starts.ToArray(), language, taps, seed).SetArgDisplayNames(starts.Key, language, taps, seed);
        }
    }

    private static IEnumerable<(string Language, string Taps)> All(string[] languages, string[] devices) =>
        from language in languages from taps in devices select (language, taps);

    /// <summary>By finger in the first language; in the last one by keyboard and pad in turn, from walk to walk.</summary>
    private static IEnumerable<(string Language, string Taps)> Some(string[] languages, string[] devices, int number)
    {
        yield return (languages[0], devices[0]);
        if (devices.Length > 1) yield return (languages[^1], devices[1 + number % (devices.Length - 1)]);
        else if (languages.Length > 1) yield return (languages[^1], devices[0]);
    }

    [TestCaseSource(nameof(Walks)), Parallelizable(ParallelScope.Children)]
    public async Task The_walk_reaches_its_end(string[] starts, string language, string taps, string seed)
    {
        string folder = NewFolder($"{Path.GetFileName(starts[0]).Split('.')[0]}-{language}-{taps}{seed}");
        string[] chance = seed.Length > 0 ? ["--seed", seed] : [];
        foreach (string script in starts)
        {
            (int code, string errors) =
                await Run(folder, script, ["--language", language, "--taps", taps, .. chance, .. Heading(script, "options") ?? []]);
            Assert.That(code, Is.Zero, errors);
        }
        KeepPictures(folder);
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
        KeepPictures(folder);
    }

    /// <summary>The words of a line such as "# languages: en zh".</summary>
    private static string[]? Heading(string script, string name) =>
        File.ReadLines(script).FirstOrDefault(line => line.StartsWith($"# {name}: ", StringComparison.Ordinal))?.Split(' ')[2..];

    private static string NewFolder(string name)
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "walked", name);
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        return Directory.CreateDirectory(folder).FullName;
    }

    /// <summary>The data folders of all walks take gigabytes. Only one that failed is worth a look.</summary>
    private static void KeepPictures(string folder)
    {
        foreach (string data in Directory.GetDirectories(folder)) Directory.Delete(data, recursive: true);
    }

    private static async Task<(int Code, string Errors)> Run(string folder, string script, string[] options)
    {
        string[] arguments = [typeof(Options).Assembly.Location, "--offscreen", "--data", "data", "--input", script, .. options];
        var start = new ProcessStartInfo("dotnet", arguments) { WorkingDirectory = folder, RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["DOTNET_TieredPGO"] = "0";            // a walk is over before it pays to measure what to compile again
        using Process game = Process.Start(start)!;
        using var patience = new CancellationTokenSource(s_longest);
        using CancellationTokenRegistration stop = patience.Token.Register(game.Kill);
        game.BeginOutputReadLine();
        string errors = await game.StandardError.ReadToEndAsync();
        await game.WaitForExitAsync();
        return (game.ExitCode, errors);
    }
}
