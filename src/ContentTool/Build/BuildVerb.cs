using System.Diagnostics;

namespace Vandrix.ContentTool;

/// <summary>content build: makes what has changed.</summary>
internal static class BuildVerb
{
    /// <param name="arguments">the folders of the authored and of the made content</param>
    /// <returns>the exit code</returns>
    public static int Run(string[] arguments)
    {
        if (arguments.Length != 2)
        {
            Console.Error.WriteLine("content build CONTENT_FOLDER BUILT_FOLDER");
            return 2;
        }
        var clock = Stopwatch.StartNew();
        var build = new ContentBuild(arguments[0], arguments[1], arguments[1] + ".kept");
        IReadOnlyList<SourceError> mistakes = build.Run();
        foreach (SourceError mistake in mistakes) Console.Error.WriteLine(mistake);
        if (mistakes.Count > 0) return 1;
        if (build.Made.Count > 0) Console.WriteLine($"Content made in {clock.Elapsed.TotalSeconds:0.0} s: {(build.Made.Count > 6 ? build.Made.Count + " things" : string.Join(", ", build.Made))}");
        return 0;
    }
}
