using Engine;
using Game.Bench;
using Servers;
using Vandrix;

// One verb a benchmark; without a verb all of them run.
(string Verb, Action Run)[] benchmarks = [("screens", ScreenBench.Run), ("tables", TableBench.Run), ("hero", HeroBench.Run), ("save", SaveBench.Run), ("servers", ServerBench.Run), ("datagrams", DatagramBench.Run)];

string? Option(string name) => args.FirstOrDefault(a => a.StartsWith(name + "=", StringComparison.Ordinal))?[(name.Length + 1)..];

string kept = Option("data") ?? Directory.CreateTempSubdirectory("vandrix-").FullName;
Application.DataFolder = kept;
var chosen = benchmarks.Where(b => args.All(static a => a.Contains('=')) || args.Contains(b.Verb)).ToArray();
if (chosen.Length == 0)
{
    Console.Error.WriteLine($"Benchmarks: {string.Join(", ", benchmarks.Select(b => b.Verb))}");
    return 1;
}
if (chosen.Any(static b => b.Verb == "servers")) ServerBench.FirstStart();
using (var servers = new LocalServers(Option("bundles")))
{
    servers.Addresses.Use();
    foreach ((string _, Action run) in chosen) run();
}
if (Option("data") is null) Directory.Delete(kept, recursive: true);
return 0;
