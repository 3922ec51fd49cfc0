using System.Runtime.CompilerServices;

namespace Vandrix.ContentTool.Tests;

/// <summary>The authored content of the game itself.</summary>
internal static class GameContent
{
    public static string Folder { get; } = Path.GetFullPath(Path.Combine(Here(), "../../content"));
    public static SourceFolder Source { get; } = new(Folder);

    private static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
