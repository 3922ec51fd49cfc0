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
            string[] arguments = [typeof(Options).Assembly.Location, "--offscreen", "--frames", "1", "--data", folder, option, value];
            var start = new ProcessStartInfo("dotnet", arguments)
            {
                WorkingDirectory = AppContext.BaseDirectory,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            };
            using Process program = Process.Start(start)!;
            string said = program.StandardError.ReadToEnd();
            program.WaitForExit();
            Assert.That((program.ExitCode, said.Count(static c => c == '\n')), Is.EqualTo((1, 1)), said);
            Assert.That(said, Does.Contain(expected));
        }
        finally { Directory.Delete(folder, true); }
    }
}
