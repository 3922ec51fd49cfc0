using Engine;
using Game.Bench;

// One verb a benchmark; without a verb all of them run.
(string Verb, Action Run)[] benchmarks = [("tables", TableBench.Run)];

if (args.FirstOrDefault(static a => a.StartsWith("content=", StringComparison.Ordinal)) is { } content) Resources.Folders = content["content=".Length..].Split(',');
var chosen = benchmarks.Where(b => args.All(static a => a.Contains('=')) || args.Contains(b.Verb)).ToArray();
if (chosen.Length == 0)
{
    Console.Error.WriteLine($"Benchmarks: {string.Join(", ", benchmarks.Select(b => b.Verb))}");
    return 1;
}
foreach ((string _, Action run) in chosen) run();
return 0;
