/*
 * Runs the benchmarks whose verbs the arguments name, each an entry of one table. The data folder,
 * the limit on repetitions and the counting of logged errors are set up first, since the
 * benchmarks run in this process and share them. Some entries are wrapped in WithServers, which
 * gives them local servers for just their run. The exit code is 1 for no known verb or any logged
 * error, otherwise 0.
 */
using Engine;
using Engine.Bench;
using Game.Bench;
using Servers;

// One verb a benchmark. All together would take hours.
var arguments = new Arguments(args);
(string Verb, Action Run)[] benchmarks =
[
    ("servers", () => ServerBench.Run(arguments)),    // first: it times their first start
    ("requests", () => RequestBench.Run(arguments)),
    ("rankings", () => RankingBench.Run(arguments)),
    ("guilds", () => GuildBench.Run(arguments)),
    ("competitions", () => CompetitionBench.Run(arguments)),
    ("timeline", () => TimeLineBench.Run(arguments)),
    ("screens", () => WithServers(ScreenBench.Run)),
    ("tables", () => WithServers(TableBench.Run)),
    ("hero", () => WithServers(HeroBench.Run)),
    ("save", SaveBench.Run),
    ("datagrams", DatagramBench.Run),
    ("battle", () => BattleBench.Run(arguments)),
    ("matches", () => MatchBench.Run(arguments)),
    ("online", () => OnlineBench.Run(arguments)),
    ("lobby", () => LobbyBench.Run(arguments)),
    ("nonsense", () => NonsenseBench.Run(arguments)),
    ("arenas", () => ArenaVerb.Run(arguments)),
    ("shots", () => ShotVerb.Run(arguments)),
    ("fight", () => FightVerb.Run(arguments)),
    ("cards", CardBench.Run),
    ("roster", () => RosterBench.Run(arguments)),
    ("claims", () => RosterBench.Run(arguments, isAboutTexts: true)),
    ("grounds", () => GroundsBench.Run(arguments)),
    ("strips", () => StripVerb.Run(arguments)),
    ("stagemaker", () => StageMakerBench.Run(arguments)),
    ("home", HomeBench.Run),
    ("cardlist", CardListBench.Run),
    ("room", () => RoomBench.Run(arguments)),
    ("rounds", () => RoundBench.Run(arguments)),
    ("month", () => MonthBench.Run(arguments)),
    ("monkeys", () => MonkeyBench.Run(arguments)),
];
// Checked before any folder is made, so a mistyped verb leaves nothing behind.
if (!benchmarks.Any(benchmark => arguments.Wants(benchmark.Verb)))
{
    Console.Error.WriteLine("Game.Bench VERB [NAME=VALUE ..], which docs/benchmarks.md explains. The verbs:");
    Console.Error.WriteLine(string.Join(", ", benchmarks.Select(static benchmark => benchmark.Verb)));
    return 1;
}

// A folder given as "data" outlives the run and can serve the next; a temporary one is deleted at
// the end.
string kept = arguments.Text("data") ?? Directory.CreateTempSubdirectory("vandrix-").FullName;
Application.DataFolder = kept;
Measure.MostTimes = arguments.Number("times", int.MaxValue);
int errors = 0;
// Subscribed before the first benchmark, so that errors logged by any of them reach the exit code.
Log.Written += (_, _, kind) => errors += kind >= LogKind.Error ? 1 : 0;
// The order is that of the table, whatever the order of the arguments.
foreach ((string verb, Action run) in benchmarks)
    if (arguments.Wants(verb)) run();
if (arguments.Text("data") is null) Directory.Delete(kept, recursive: true);
return errors > 0 ? 1 : 0;

// The addresses must be in use before run starts, and the servers are disposed of as soon as it
// returns.
void WithServers(Action run)
{
    using var servers = new LocalServers(arguments.Text("bundles"));
    servers.Addresses.Use();
    run();
}
