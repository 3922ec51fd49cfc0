/*
 * Runs the benchmarks named on the command line, or one measurement if FirstUse has started it.
 * Words with = are options, the others verbs. The exit code is 1 if no verb is known or the check
 * finds a fault.
 */
using Protocol.Bench;

// One of the new processes that "first" starts.
if (args is ["first", var codec, var sample] && !codec.Contains('='))
{
    FirstUse.Measure(codec, Sample.Named(sample));
    return 0;
}

// Without a verb both tables; "check" measures nothing.
int faults = 0;
// The number after "times=" replaces the count of rounds or processes; without it each benchmark
// takes its own default.
int? times = args.FirstOrDefault(static word => word.StartsWith("times=", StringComparison.Ordinal)) is { } option ? int.Parse(option[6..]) : null;
(string Verb, Action Run)[] benchmarks =
[
    ("speed", () => Speed.Print(times ?? 101)),
    ("first", () => FirstUse.Print(times ?? 15)),
    ("check", () => faults = CrossCheck.Run()),
];
string[] verbs = [.. args.Where(static word => !word.Contains('='))];
if (verbs.Length == 0) verbs = ["speed", "first"];
var chosen = benchmarks.Where(benchmark => verbs.Contains(benchmark.Verb)).ToArray();
if (chosen.Length == 0)
{
    Console.Error.WriteLine($"Benchmarks: {string.Join(", ", benchmarks.Select(static benchmark => benchmark.Verb))}");
    return 1;
}
foreach ((string _, Action run) in chosen) run();
return faults;
