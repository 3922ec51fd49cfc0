using packet;
using Servers.Content;
using Servers.Game.Requests;
using structure;
using Vandrix;
using Rule = common.BattleRegulation.RegulationType;

namespace Servers.Game.Matching;

/// <summary>A kind of match as the tables describe it: those who wait for the same one meet.</summary>
internal sealed class Arena
{
    private readonly List<KyMasterDataArenaStageRecord> _stages;

    private Arena(Tables tables, ArenaType type, int id, int teamSize, int stageList)
    {
        (Type, Id, Places, Bots) = (type, id, 2 * teamSize, new ComputerPlayers(tables));
        _stages = tables.ArenaStages.recordList.FindAll(
            row => row.id == stageList && row.weight > 0 && tables.Stages.GetRecordById(row.stage_id)?.team_members == teamSize);
        Refuse.Unless(_stages.Count > 0, Result.ERROR_MATCHING_SERVER);
    }

    public ArenaType Type { get; }

    /// <summary>0 for ranked matches.</summary>
    public int Id { get; }

    /// <summary>In both teams together.</summary>
    public int Places { get; }
    public ComputerPlayers Bots { get; }

    /// <summary>Refuses the request when there is no such arena now.</summary>
    /// <param name="now">on the server's wall clock</param>
    public static Arena Enter(Tables tables, ArenaType type, int id, DateTime now)
    {
        Refuse.Unless(type is ArenaType.ARENA_TYPE_RANK or ArenaType.ARENA_TYPE_ENJOY);
        return type == ArenaType.ARENA_TYPE_RANK ? Ranked(tables, now) : Enjoy(tables, id, now);
    }

    /// <summary>By the weights of its list.</summary>
    public KyMasterDataArenaStageRecord DrawStage(Random chance)
    {
        float left = chance.NextSingle() * _stages.Sum(static row => row.weight);
        return _stages.Find(row => (left -= row.weight) < 0) ?? _stages[^1];
    }

    /// <summary>On the first list of stages unless the rotation names another one for these days.</summary>
    private static Arena Ranked(Tables tables, DateTime now)
    {
        int list = tables.RankRotation.recordList.Find(row => row.start <= now.Ticks && now.Ticks <= row.end)?.list
            ?? (int)MASTER_ARENA_ID.STAGE_LIST_0001;
        return new Arena(tables, ArenaType.ARENA_TYPE_RANK, 0, KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM, list);
    }

    private static Arena Enjoy(Tables tables, int id, DateTime now)
    {
        KyMasterDataArenaEnjoyMatchRecord arena = Refuse.UnlessThere(tables.EnjoyArenas.Find(id), Result.ERROR_MATCHING_ROOM_NOT_FOUND);
        Refuse.Unless(arena.IsOpen(now), Result.ERROR_OUT_OF_TERM);
        List<KyMasterDataArenaCustomRuleRecord> rules = tables.ArenaRules.recordList.FindAll(rule => rule.id == arena.rule_list);

        // The battle itself keeps to the rules below that mark. The others bar heroes or cards, which nobody checks here.
        Refuse.Unless(rules.TrueForAll(static rule => rule.type < (int)Rule.KY_GAME_RULE_LENGTH), Result.ERROR_NOT_IMPLEMENTED);
        float teamSize = rules.Find(static rule => rule.type == (int)Rule.TEAM_MEMBERS)?.param
            ?? KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM;
        return new Arena(tables, ArenaType.ARENA_TYPE_ENJOY, id, (int)teamSize, arena.stage_list);
    }
}
