using System.Runtime.CompilerServices;
using Engine;

namespace Vandrix.ContentTool.Tests;

/// <summary>The authored content of the game itself, with what some makers make of it, for as long as a test runs.</summary>
internal sealed class GameContent : IDisposable
{
    private static readonly string s_folder = Path.GetFullPath(Path.Combine(Here(), "../../content"));
    private readonly string _made = Directory.CreateTempSubdirectory("made-").FullName;

    public GameContent(IEnumerable<Job> jobs)
    {
        var mistakes = new Mistakes();
        foreach (MadeFile file in jobs.SelectMany(job => job.Make(mistakes)))
        {
            string path = Path.Combine(_made, file.Path);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, file.Bytes);
        }
        Assert.That(mistakes.All, Is.Empty);
        Resources.Folders = [s_folder, _made];
    }

    /// <summary>Where the build has put what it made.</summary>
    public static string Built { get; } = Path.GetFullPath(Path.Combine(Here(), "../../artifacts/content"));

    public static SourceFolder Source { get; } = new(s_folder);

    public void Dispose() => Directory.Delete(_made, recursive: true);

    private static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
