/*
 * Turns command line arguments into kinds of matches, from which battles can be drawn by seed. Of
 * combines ranks, arenas or rooms, stages and sets of rules; InArena and InRoom each make one kind
 * and put into Plan how its teams are filled. Draw then makes a player, lets Plan find the others
 * and returns the hosted battle. Of yields its kinds one at a time, so a wrong name shows only
 * when its turn comes.
 */
using Game.Tests;
using Servers.Content;
using Servers.Game.Battles;
using Servers.Game.Matching;
using structure;
using static common.BattleRegulation.RegulationType;
using BattleRegulation = common.BattleRegulation;
using BattleRegulationList = common.BattleRegulationList;

namespace Game.Bench;

/// <summary>
/// Matches of one kind as the servers put them together, in an arena or in a custom room, for a player of some rank whom nobody else has
/// met. The computer plays for that one, too.
/// </summary>
/// <param name="Name">tells arena, stage, rules and rank</param>
/// <param name="Plan">fills both teams</param>
internal sealed record ServedMatches(
    string Name, Tables Tables, BattleRank Rank, BattleRegulationList Rules, Func<List<Player>, List<Player>, Random, BattlePlan> Plan)
{
    private const string All = "all", Ranked = "ranked", Room = "room", UsualStage = "st01", Extremes = "extremes";
    private const int UsualTeam = 3;

    /// <summary>The stage of pieces on which they are played.</summary>
    private (KyStageMakerStageSaveData, int)? Built { get; init; }

    /// <summary>Each arena or room with each stage, set of rules and rank that the command line names.</summary>
    public static IEnumerable<ServedMatches> Of(Arguments arguments)
    {
        // These tables are read once and shared by all kinds that come from this call.
        var tables = new Tables(new ContentServer());
        string?[] anyStage = [null];
        string[]? stages = arguments.List("stage"), rules = arguments.List("rules");
        // Naming a stage or a rule without an arena means a custom room, since rules and team size
        // reach only rooms. With none of them named, the ranked arena is played.
        string[] arenas = arguments.List("arena") ?? (stages is null && rules is null ? [Ranked] : [Room]);
        // "all" stands for the ranked arena and the casual ones, not for rooms.
        if (arenas is [All]) arenas = [Ranked, .. tables.EnjoyArenas.recordList.Select(static row => $"{row.id}")];
        foreach (string rank in arguments.List("rank") ?? ["F"])
        {
            BattleRank parsed = Enum.Parse<BattleRank>("BATTLE_RANK_" + rank);
            foreach (string arena in arenas)
            {
                // A room needs a stage and falls back on the usual one; an arena without a named
                // stage gets null and chooses for itself.
                IEnumerable<ServedMatches> found = arena == Room
                    ? InRooms(tables, parsed, stages ?? [UsualStage], rules ?? [], arguments.Number("team", UsualTeam))
                    : (stages ?? anyStage).Select(stage => InArena(tables, parsed, arena, stage));
                foreach (ServedMatches kind in found) yield return kind with { Name = $"{kind.Name} {rank}" };
            }
        }
    }

    public HostedBattle Draw(int seed)
    {
        // One source of chance serves first the player and then the plan, so another draw in
        // between would change the battle that a seed gives.
        var chance = new Random(seed);
        Player own = new ComputerPlayers(Tables, Rules).Lenders(1, Rank, ComputerPlayers.CardLevelAt(Rank), chance).First();
        // The player comes from the supply of computer players, but has to enter the plan as a
        // person, alone on the blue side, with the red side empty.
        own.isBot = false;
        own.user!.battleRank = Rank;
        BattlePlan plan = Plan([own], [], chance);
        return new HostedBattle(plan.Type, plan.StageId, plan.Players) { BgmId = plan.BgmId, RuleValues = plan.RuleValues, Built = Built };
    }

    /// <param name="arena">as its table calls it</param>
    private static int IdOf(string arena) =>
        int.TryParse(arena, out int id) ? id : (int)Enum.Parse<MASTER_ARENA_ID>("ENJOY_" + arena, ignoreCase: true);

    private static ServedMatches InArena(Tables tables, BattleRank rank, string name, string? stage)
    {
        Arena arena = name == Ranked
            ? Arena.Ranked(tables, DateTime.UtcNow)
            : Arena.Casual(tables, tables.EnjoyArenas.Find(IdOf(name)) ?? throw new ArgumentException($"There is no arena {name}."));
        // The name is looked up at once, but whether the arena plays there is checked only when a
        // battle is drawn. Without the check the results would carry the name of a stage that was
        // not used.
        int? wished = stage is null ? null : StageOf(tables, stage).id;
        return new ServedMatches($"{name} {stage}".TrimEnd(), tables, rank, arena.Rules, (blue, red, chance) =>
        {
            BattlePlan plan = arena.Plan(blue, red, chance, wished);
            if (wished is not null && plan.StageId != wished) throw new ArgumentException($"The arena {name} never plays on {stage}.");
            return plan;
        });
    }

    private static IEnumerable<ServedMatches> InRooms(Tables tables, BattleRank rank, string[] stages, string[] rules, int teamSize)
    {
        // Takes the stages of the table and the built ones, whose paths are cut down to the file
        // name.
        if (stages is [All])
        {
            IEnumerable<string> grounds = KyMasterDataStageMakerStage.Instance.GetRecordList().Select(static row => row.map_data_file);
            stages = [.. tables.Stages.recordList.Select(static row => row.file), .. grounds.Select(static file => Path.GetFileName(file))];
        }
        // "extremes" gives many sets of one rule each; otherwise all named rules form a single
        // set. No rules make one empty set, so each stage still appears once. Two stages with
        // three sets make six kinds.
        string[][] sets = rules is [Extremes] ? [.. ExtremeRules(tables)] : [rules];
        return
            from stage in stages
            from set in sets
            select InRoom(tables, rank, stage, set, teamSize);
    }

    /// <param name="teamSize">for a stage of pieces; each arena has its own</param>
    private static ServedMatches InRoom(Tables tables, BattleRank rank, string stage, string[] rules, int teamSize)
    {
        (KyStageMakerStageSaveData, int)? built = BuiltStages.Find(stage);
        // Built stages are looked up first, and the table is asked only when there is none of that
        // name. So either built or row is set: a table stage brings its own id and team size, a
        // built one has id 0 and the size from the command line.
        KyMasterDataArenaStageInfoRecord? row = built is null ? StageOf(tables, stage) : null;
        var wished = new BattleRegulationList();
        // The rule about bots is added to what was asked for but does not show in the name.
        wished.regulations.AddRange(rules.Append("system_bot:1").Select(Parse));
        BattleRegulationList list = CustomRules.ReadRules(tables, wished, row?.team_members ?? teamSize);
        var room = new CustomRules(list, row?.id ?? 0, IsRandomStage: false, BgmId: 0, MaxAudience: 0, IsStageMaker: built is not null);
        string name = $"{stage} {list.TeamSize()} a side {string.Join(' ', rules)}".TrimEnd();
        return new ServedMatches(name, tables, rank, list, (blue, red, chance) => room.Plan(tables, blue, red, chance)) { Built = built };
    }

    private static KyMasterDataArenaStageInfoRecord StageOf(Tables tables, string file) =>
        tables.Stages.recordList.Find(row => row.file == file) ?? throw new ArgumentException($"There is no stage {file}.");

    /// <summary>Each rule of a battle that a host can choose, alone, at its lowest and at its highest value.</summary>
    private static IEnumerable<string[]> ExtremeRules(Tables tables)
    {
        foreach (KyMasterDataCustomRuleRecord row in tables.CustomRules.recordList)
        {
            string type = $"{(BattleRegulation.RegulationType)row.type}".ToLowerInvariant();
            // Leaves out rows with a negative default, the team size and the rules of the system.
            if (row.default_idx < 0 || row.type == (int)TEAM_MEMBERS || type.StartsWith("system_", StringComparison.Ordinal)) continue;
            row.ValuesToList();
            // A rule with a single value would be both lowest and highest, and Distinct keeps it
            // from being played twice. For game_speed with 1, 2 and 3 the sets are "game_speed:1"
            // and "game_speed:3".
            foreach (float value in new[] { row.values.Min(), row.values.Max() }.Distinct()) yield return [$"{type}:{value}"];
        }
    }

    /// <param name="rule">such as "game_speed:2"</param>
    private static BattleRegulation Parse(string rule)
    {
        // Needs a name and a number with a colon between them. Case does not matter, so the
        // lower-case names from ExtremeRules are found; an unknown name throws.
        string[] parts = rule.Split(':');
        var read = new BattleRegulation { type = Enum.Parse<BattleRegulation.RegulationType>(parts[0], ignoreCase: true), enabled = true };
        read.SetValue(float.Parse(parts[1]));
        return read;
    }
}
