using Game.Tests;
using Servers.Content;
using Servers.Game.Battles;
using Servers.Game.Matching;
using structure;
using Vandrix;
using static common.BattleRegulation;
using BattleRegulation = common.BattleRegulation;
using BattleRegulationList = common.BattleRegulationList;

namespace Servers.Tests;

/// <summary>
/// Matches of one kind as the servers put them together, in an arena or in a custom room, for a player of some rank whom nobody else has
/// met. The computer plays for that one, too. The benchmarks use it as well.
/// </summary>
/// <param name="Name">tells arena, stage and rules</param>
/// <param name="Plan">fills both teams</param>
internal sealed record ServedMatches(
    string Name, Tables Tables, BattleRank Rank, BattleRegulationList Rules, Func<List<Player>, List<Player>, Random, BattlePlan> Plan)
{
    /// <summary>The arena of ranked matches. Any other is called as <c>Arena_Enjoy_Match.csv</c> does.</summary>
    public const string Ranked = "ranked";

    private const int UsualTeam = 3;

    /// <summary>The stage of pieces on which they are played.</summary>
    private (KyStageMakerStageSaveData, int)? Built { get; init; }

    /// <param name="stage">none: as chance draws it</param>
    public static ServedMatches InArena(Tables tables, BattleRank rank, string name, string? stage = null)
    {
        Arena arena = name == Ranked
            ? Arena.Ranked(tables, DateTime.UtcNow)
            : Arena.Casual(tables, tables.EnjoyArenas.Find(IdOf(name)) ?? throw new ArgumentException($"There is no arena {name}."));
        int? wished = stage is null ? null : StageOf(tables, stage).id;
        return new ServedMatches($"{name} {stage}".TrimEnd(), tables, rank, arena.Rules, (blue, red, chance) =>
        {
            BattlePlan plan = arena.Plan(blue, red, chance, wished);
            if (wished is not null && plan.StageId != wished) throw new ArgumentException($"The arena {name} never plays on {stage}.");
            return plan;
        });
    }

    /// <param name="rules">such as "game_speed:2"</param>
    /// <param name="teamSize">for a stage of pieces; each arena has its own</param>
    public static ServedMatches InRoom(Tables tables, BattleRank rank, string stage, string[] rules, int teamSize = UsualTeam)
    {
        (KyStageMakerStageSaveData, int)? built = BuiltStages.Find(stage);
        KyMasterDataArenaStageInfoRecord? row = built is null ? StageOf(tables, stage) : null;
        var wished = new BattleRegulationList();
        wished.regulations.AddRange(rules.Append("system_bot:1").Select(Parse));
        BattleRegulationList list = CustomRules.ReadRules(tables, wished, row?.team_members ?? teamSize);
        var room = new CustomRules(list, row?.id ?? 0, IsRandomStage: false, BgmId: 0, MaxAudience: 0, IsStageMaker: built is not null);
        string name = $"{stage} {list.TeamSize()} a side {string.Join(' ', rules)}".TrimEnd();
        return new ServedMatches(name, tables, rank, list, (blue, red, chance) => room.Plan(tables, blue, red, chance)) { Built = built };
    }

    public HostedBattle Draw(int seed)
    {
        var chance = new Random(seed);
        Player own = new ComputerPlayers(Tables, Rules).Lenders(1, Rank, ComputerPlayers.CardLevelAt(Rank), chance).First();
        own.isBot = false;
        own.user!.battleRank = Rank;
        BattlePlan plan = Plan([own], [], chance);
        return new HostedBattle(plan.Type, plan.StageId, plan.Players) { BgmId = plan.BgmId, RuleValues = plan.RuleValues, Built = Built };
    }

    /// <param name="arena">as its table calls it</param>
    private static int IdOf(string arena) =>
        int.TryParse(arena, out int id) ? id : (int)Enum.Parse<MASTER_ARENA_ID>("ENJOY_" + arena, ignoreCase: true);

    private static KyMasterDataArenaStageInfoRecord StageOf(Tables tables, string file) =>
        tables.Stages.recordList.Find(row => row.file == file) ?? throw new ArgumentException($"There is no stage {file}.");

    private static common.BattleRegulation Parse(string rule)
    {
        string[] parts = rule.Split(':');
        var read = new BattleRegulation { type = Enum.Parse<RegulationType>(parts[0], ignoreCase: true), enabled = true };
        read.SetValue(float.Parse(parts[1]));
        return read;
    }
}
