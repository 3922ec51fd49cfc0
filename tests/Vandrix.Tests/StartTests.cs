using System.Diagnostics;

namespace Vandrix.Tests;

/// <summary>Starts that cannot go well, of the real program.</summary>
public sealed class StartTests
{
    [TestCase("--scene", "Nowhere", "there is no scene Nowhere")]
    [TestCase("--hero", "zz99", "there is no hero zz99")]
    [TestCase("--cards", "100001,5", "there is no card 5")]
    [TestCase("--arena", "st99", "there is no arena st99")]
    [TestCase("--data", "settings.json/data", "nothing can be written there")]
    [TestCase("--accounts", "settings.json/data", "nothing can be written there")]
    [TestCase("--log", "settings.json/log", "--log: ")]
    public void The_program_says_in_a_line_what_is_wrong_and_opens_nothing(string option, string value, string expected)
    {
        string folder = Directory.CreateTempSubdirectory("start-").FullName;
        try
        {
            (int code, string said) = Run("dotnet", [.. Start(folder), option, value]);
            Assert.That((code, said.Count(static c => c == '\n')), Is.EqualTo((1, 1)), said);
            Assert.That(said, Does.Contain(expected));
        }
        finally { Directory.Delete(folder, true); }
    }

    /// <summary>In a network of its own, whose only port has no neighbour.</summary>
    [Test]
    public void The_program_says_that_there_are_no_free_ports()
    {
        const string LastPort = "echo 65535 65535 > /proc/sys/net/ipv4/ip_local_port_range && ";
        Assume.That(OperatingSystem.IsLinux() && Run("unshare", ["-rn", "sh", "-c", LastPort + "true"]).Code == 0,
            "the system lets us have one");
        string folder = Directory.CreateTempSubdirectory("start-").FullName;
        try
        {
            (int code, string said) = Run("unshare", ["-rn", "sh", "-c", LastPort + "exec dotnet \"$@\"", "sh", .. Start(folder)]);
            Assert.That((code, said.Count(static c => c == '\n')), Is.EqualTo((1, 1)), said);
            Assert.That(said, Does.Contain("no free ports"));
        }
        finally { Directory.Delete(folder, true); }
    }

    private static string[] Start(string folder) => [typeof(Options).Assembly.Location, "--offscreen", "--frames", "1", "--data", folder];

    private static (int Code, string Said) Run(string file, string[] arguments)
    {
        var start = new ProcessStartInfo(file, arguments)
        {
            WorkingDirectory = AppContext.BaseDirectory,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using Process program = Process.Start(start)!;
        string said = program.StandardError.ReadToEnd();
        program.WaitForExit();
        return (program.ExitCode, said);
    }
}
