/*
 * Turns the options arena, stage, rules, rank and team into the kinds of matches to be played. Of
 * goes through each rank and each arena, and asks InRooms for a room or ServedMatches.InArena for
 * the rest. It yields one kind at a time, so a caller that plays while it enumerates has finished
 * one before the next is made.
 */
using Servers.Content;
using Servers.Tests;
using structure;
using static common.BattleRegulation.RegulationType;
using BattleRegulation = common.BattleRegulation;

namespace Game.Bench;

/// <summary>The kinds of matches that the command line names: each arena or room with each stage, set of rules and rank.</summary>
internal static class MatchKinds
{
    private const string All = "all", Room = "room", UsualStage = "st01", Extremes = "extremes";
    private const int UsualTeam = 3;

    public static IEnumerable<ServedMatches> Of(Arguments arguments)
    {
        var tables = new Tables(new ContentServer());
        // One null instead of an empty list: the arena is still asked for once, without a stage
        // named.
        string?[] anyStage = [null];
        string[]? stages = arguments.List("stage"), rules = arguments.List("rules");
        // A stage or rules without an arena mean a room; with none of the three it is the ranked
        // arena.
        string[] arenas = arguments.List("arena") ?? (stages is null && rules is null ? [ServedMatches.Ranked] : [Room]);
        if (arenas is [All]) arenas = [ServedMatches.Ranked, .. tables.EnjoyArenas.recordList.Select(static row => $"{row.id}")];
        foreach (string rank in arguments.List("rank") ?? ["F"])
        {
            // Names are matched by case, and an unknown rank throws here, before a match of that
            // rank is played.
            BattleRank parsed = Enum.Parse<BattleRank>("BATTLE_RANK_" + rank);
            foreach (string arena in arenas)
            {
                IEnumerable<ServedMatches> found = arena == Room
                    ? InRooms(tables, parsed, stages ?? [UsualStage], rules ?? [], arguments.Number("team", UsualTeam))
                    : (stages ?? anyStage).Select(stage => ServedMatches.InArena(tables, parsed, arena, stage));
                foreach (ServedMatches kind in found) yield return kind with { Name = $"{kind.Name} {rank}" };
            }
        }
    }

    private static IEnumerable<ServedMatches> InRooms(Tables tables, BattleRank rank, string[] stages, string[] rules, int teamSize)
    {
        if (stages is [All])
        {
            IEnumerable<string> grounds = KyMasterDataStageMakerStage.Instance.GetRecordList().Select(static row => row.map_data_file);
            stages = [.. tables.Stages.recordList.Select(static row => row.file), .. grounds.Select(static file => Path.GetFileName(file))];
        }
        // Rules that are named form one set and apply together, and no rules form one empty set,
        // so that each stage still gives a kind. Two stages with three sets give six.
        string[][] sets = rules is [Extremes] ? [.. ExtremeRules(tables)] : [rules];
        return
            from stage in stages
            from set in sets
            select ServedMatches.InRoom(tables, rank, stage, set, teamSize);
    }

    /// <summary>Each rule of a battle that a host can choose, alone, at its lowest and at its highest value.</summary>
    private static IEnumerable<string[]> ExtremeRules(Tables tables)
    {
        foreach (KyMasterDataCustomRuleRecord row in tables.CustomRules.recordList)
        {
            string type = $"{(BattleRegulation.RegulationType)row.type}".ToLowerInvariant();
            // Left out are rows with a negative default, the size of the teams, which has its own
            // option, and the types named system_.
            if (row.default_idx < 0 || row.type == (int)TEAM_MEMBERS || type.StartsWith("system_", StringComparison.Ordinal)) continue;
            row.ValuesToList();
            // Values 1, 2 and 5 give two sets, one with 1 and one with 5; a rule with a single
            // value gives one.
            foreach (float value in new[] { row.values.Min(), row.values.Max() }.Distinct()) yield return [$"{type}:{value}"];
        }
    }
}
