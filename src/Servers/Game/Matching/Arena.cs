using common;
using Servers.Content;
using Servers.Game.Battles;
using Servers.Game.Requests;
using structure;
using Vandrix;
using Result = packet.Result;

namespace Servers.Game.Matching;

/// <summary>A kind of match as the tables describe it: those who wait for the same one meet.</summary>
internal sealed class Arena
{
    private readonly ComputerPlayers _bots;
    private readonly List<KyMasterDataArenaStageRecord> _stages;

    private Arena(Tables tables, ArenaType type, int id, BattleRegulationList rules, int stageList)
    {
        Type = type;
        Id = id;
        Rules = rules;
        _bots = new ComputerPlayers(tables, rules);
        _stages = StagesFor(tables, stageList, TeamSize);
        Refuse.Unless(_stages.Count > 0, Result.ERROR_MATCHING_SERVER);
    }

    public ArenaType Type { get; }

    /// <summary>0 for ranked matches.</summary>
    public int Id { get; }
    public BattleRegulationList Rules { get; }
    public int TeamSize => Rules.TeamSize();

    /// <summary>Who may watch one battle without being in a room with its players.</summary>
    public int MaxAudience { get; private init; }

    /// <summary>Refuses the request when there is no such arena now.</summary>
    public static Arena Find(Call call, ArenaType type, int id)
    {
        Refuse.Unless(type is ArenaType.ARENA_TYPE_RANK or ArenaType.ARENA_TYPE_ENJOY);
        DateTime now = ServerDay.WallClock(call.Now);
        if (type == ArenaType.ARENA_TYPE_RANK) return Ranked(call.Tables, now);
        KyMasterDataArenaEnjoyMatchRecord arena =
            Refuse.UnlessThere(call.Tables.EnjoyArenas.Find(id), Result.ERROR_MATCHING_ROOM_NOT_FOUND);
        Refuse.Unless(arena.IsOpen(now), Result.ERROR_OUT_OF_TERM);
        return Casual(call.Tables, arena);
    }

    /// <summary>On the first list of stages unless the rotation names another one for these days.</summary>
    public static Arena Ranked(Tables tables, DateTime now)
    {
        int list = tables.RankRotation.recordList.Find(row => row.start <= now.Ticks && now.Ticks <= row.end)?.list
            ?? (int)MASTER_ARENA_ID.STAGE_LIST_0001;
        return new Arena(tables, ArenaType.ARENA_TYPE_RANK, 0, new BattleRegulationList(), list);
    }

    /// <summary>Whether it is open or not.</summary>
    public static Arena Casual(Tables tables, KyMasterDataArenaEnjoyMatchRecord arena)
    {
        List<KyMasterDataArenaCustomRuleRecord> rows = tables.ArenaRules.recordList.FindAll(rule => rule.id == arena.rule_list);
        rows.ForEach(static row => row.ReadOptions());
        BattleRegulationList rules = new BattleRegulationList().FromCustomRuleList(rows);
        return new Arena(tables, ArenaType.ARENA_TYPE_ENJOY, arena.id, rules, arena.stage_list);
    }

    /// <summary>With the organiser's rules, on the first list of stages.</summary>
    public static Arena OfCompetition(Tables tables, Storage.CompetitionEntry entry) => new(
        tables, ArenaType.ARENA_TYPE_COMPETITION, entry.Id, entry.Terms.regulationList!, (int)MASTER_ARENA_ID.STAGE_LIST_0001)
    {
        MaxAudience = entry.Terms.audienceUserLimit,
    };

    /// <summary>Refuses the request of a player who may not play here.</summary>
    public void Admit(Call call, bool asTeam)
    {
        Refuse.Unless(!call.Operations.IsRestricted(call.Player.Id), Result.ERROR_RESTRICT_USER_REJECTED);
        User user = call.Player.User;
        KyMasterDataAllRecord opening = call.Tables.Parameter(vdx_Param_All_ID.ENJOY_ARENA_PARAM);
        bool isAdmitted = Type == ArenaType.ARENA_TYPE_RANK
            ? !asTeam || call.Tables.Seasons.AllowsTeams((int)user.battleRank, ServerDay.WallClock(call.Now))
            : (int)user.mostBattleRank >= (int)(Rules.Is2on2() ? opening.param2 : opening.param1);
        Refuse.Unless(isAdmitted, Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);
    }

    /// <summary>Computer players take the free places of both teams.</summary>
    /// <param name="wishedStage">the id of a stage that is taken if the arena has it</param>
    public BattlePlan Plan(List<Player> blue, List<Player> red, Random chance, int? wishedStage)
    {
        _bots.Fill(blue, red, chance);
        Teams.Seat(blue, red);
        KyMasterDataArenaStageRecord stage = DrawStage(chance, wishedStage);
        BattleType type = Type switch
        {
            ArenaType.ARENA_TYPE_RANK => BattleType.BATTLE_TYPE_RANKING,
            ArenaType.ARENA_TYPE_ENJOY => BattleType.BATTLE_TYPE_ENJOY,
            _ => BattleType.BATTLE_TYPE_COMPETITION,
        };
        return new BattlePlan(type, Id, stage.stage_id, stage.bgm_id, [.. blue, .. red])
        {
            RuleValues = type == BattleType.BATTLE_TYPE_RANKING ? [] : Teams.RuleValues(Rules),
        };
    }

    /// <summary>By the weights of its list.</summary>
    private KyMasterDataArenaStageRecord DrawStage(Random chance, int? wished)
    {
        if (_stages.Find(row => row.stage_id == wished) is { } found) return found;
        float left = chance.NextSingle() * _stages.Sum(static row => row.weight);
        return _stages.Find(row => (left -= row.weight) < 0) ?? _stages[^1];
    }

    /// <summary>Those that are made for such teams; if the list has none, the larger ones.</summary>
    private static List<KyMasterDataArenaStageRecord> StagesFor(Tables tables, int list, int teamSize) => tables.ArenaStages.recordList
        .Where(row => row.id == list && row.weight > 0)
        .GroupBy(row => tables.Stages.GetRecordById(row.stage_id)!.team_members)
        .Where(stages => stages.Key >= teamSize)
        .MinBy(static stages => stages.Key)?.ToList() ?? [];
}
