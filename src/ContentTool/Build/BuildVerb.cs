using System.Diagnostics;

namespace Vandrix.ContentTool;

/// <summary>content build: makes what has changed.</summary>
internal static class BuildVerb
{
    /// <param name="arguments">
    /// the folders of the authored content, of the made one and of the bundles; then "encrypted" for a release
    /// </param>
    /// <returns>the exit code</returns>
    public static int Run(string[] arguments)
    {
        if (arguments is not ([_, _, _] or [_, _, _, "encrypted"]))
        {
            Console.Error.WriteLine("content build CONTENT_FOLDER BUILT_FOLDER BUNDLE_FOLDER [encrypted]");
            return 2;
        }
        var clock = Stopwatch.StartNew();
        int told = 0;
        var build = new ContentBuild(arguments[0], arguments[1], arguments[1] + ".kept")
        {
            Advanced = share =>
            {
                // Once a second at the most. Who waits for ./play reads it.
                int seconds = (int)clock.Elapsed.TotalSeconds;
                if (Interlocked.Exchange(ref told, seconds) < seconds) Console.WriteLine($"Content: {share:0%}");
            },
        };
        IReadOnlyList<SourceError> mistakes = build.Run();
        if (mistakes.Count == 0) mistakes = new BundleBuild(arguments[0], arguments[1], arguments[2], arguments.Length > 3).Run();
        foreach (SourceError mistake in mistakes) Console.Error.WriteLine(mistake);
        if (mistakes.Count > 0) return 1;
        if (build.Made.Count > 0)
            Console.WriteLine(
                $"Content made in {clock.Elapsed.TotalSeconds:0.0} s: {(build.Made.Count > 6 ? build.Made.Count + " things" : string.Join(", ", build.Made))}");
        return 0;
    }
}
