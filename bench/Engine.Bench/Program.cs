/*
 * Runs the benchmarks named by the arguments and returns 1 if none matches or if an error was
 * logged on the way, otherwise 0.
 */
using Engine;
using Engine.Bench;
using Engine.Bench.Drawing;

// One verb a benchmark; without a verb all of them run.
(string Verb, Action Run)[] benchmarks =
[
    ("animators", AnimatorBench.Run),
    ("canvas", CanvasBench.Run),
    ("drawing", () => DrawingBench.Run([.. args.Where(static a => a.Contains('='))])),
    ("navigation", NavigationBench.Run),
    ("lists", ListBench.Run),
    ("particles", ParticleBench.Run),
    ("physics", PhysicsBench.Run),
    ("voices", VoiceBench.Run),
    ("trees", TreeBench.Run),
];

// Arguments with "=" are settings, not verbs: "times=1" alone still runs everything, "physics
// times=1" only physics.
var chosen = benchmarks.Where(b => args.All(static a => a.Contains('=')) || args.Contains(b.Verb)).ToArray();
if (chosen.Length == 0)
{
    Console.Error.WriteLine($"Benchmarks: {string.Join(", ", benchmarks.Select(b => b.Verb))}");
    return 1;
}
if (args.FirstOrDefault(static a => a.StartsWith("times=", StringComparison.Ordinal)) is { } times) Measure.MostTimes = int.Parse(times[6..]);
int errors = 0;
// Subscribed before the first run, so errors from all of them reach the exit code.
Log.Written += (_, _, kind) => errors += kind >= LogKind.Error ? 1 : 0;
foreach ((string _, Action run) in chosen) run();
return errors > 0 ? 1 : 0;
