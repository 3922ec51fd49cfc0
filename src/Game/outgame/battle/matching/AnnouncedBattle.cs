/*
 * Turns a server's announcement of a rank match or custom room into game state, in two steps.
 * Prepare builds the request to send; after the server's answer, Enter takes the same push and
 * request, fills the battle room and sets the battle mode. Rules live in shared game state, so
 * they are reset before new ones are applied.
 */
using Main.Battle.Custom;
using Main.CacheData;
using Main.Common;
using message;
using static Vandrix.KyGameStatus;

namespace Main.Battle;

/// <summary>
/// Readies the game for a battle that the server has announced: first its rules, then, when the server has agreed, its players.
/// </summary>
internal static class AnnouncedBattle
{
    public static ReqPrepareBattle Prepare(PshRankMatch push, bool isWatching)
    {
        // Clears what an earlier battle left behind; a ranking match gets no arena rules
        // afterwards and would otherwise keep the old ones.
        ResetHomeCustomRule();
        ResetHomeEventRule();
        ObservableUserData.ClearBattleScores();
        bool isCasual = push.arenaType == structure.ArenaType.ARENA_TYPE_ENJOY;
        if (isCasual) ApplyRulesOf(push.arenaId);
        return new ReqPrepareBattle
        {
            battleType = isCasual ? common.BattleType.BATTLE_TYPE_ENJOY : common.BattleType.BATTLE_TYPE_RANKING,
            sourceId = MainViewArgs.Instance.ArenaId,
            battleId = push.battleId,
            isAudience = isWatching,
        };
    }

    /// <summary>
    /// Touches no rules: those of a custom room come with the push and are applied in Enter.
    /// </summary>
    public static ReqPrepareBattle Prepare(PshCustomRoom push, bool isWatching) =>
        new() { battleType = common.BattleType.BATTLE_TYPE_CUSTOM, battleId = push.battleId, isAudience = isWatching };

    public static void Enter(PshRankMatch push, ReqPrepareBattle prepared)
    {
        // Type and source are taken from the request, so the room matches what the server was
        // asked for. A push without a battle server gives id and port 0.
        KyGameStatus.Instance.battleRoom = new BattleRoom(
            push.battleId,
            push.stageId,
            push.bgmId,
            push.battleServer?.serverId ?? 0,
            push.battleServer?.port ?? 0,
            push.hostId,
            push.team1,
            push.team2,
            push.audiences,
            prepared.battleType,
            prepared.sourceId,
            MainViewArgs.Instance.audienceCanWatchUserSet);
        if (!prepared.isAudience) KyMatchingProgress.AddProgress();
        Enter(prepared);
    }

    public static void Enter(PshCustomRoom push, ReqPrepareBattle prepared)
    {
        KyGameStatus.Instance.battleRoom = new BattleRoom(
            push.battleId,
            push.stageId,
            push.bgmId,
            push.battleServer?.serverId ?? 0,
            push.battleServer?.port ?? 0,
            push.hostId,
            CustomRoomView.TeamOf(push, EGroupId.Blue),
            CustomRoomView.TeamOf(push, EGroupId.Red),
            push.audiences,
            prepared.battleType,
            eventId: 0,
            audienceCanWatchUserSet: null);
        // The reset comes first because a push may have no regulation list; the rules then stay at
        // their reset state.
        ResetHomeCustomRule();
        push.regulationList?.ToCustomRuleValue();
        ApplyCustomRule();
        Enter(prepared);
    }

    private static void Enter(ReqPrepareBattle prepared)
    {
        // Both kinds of battle end here, with the menus blocked and the mode set by whether the
        // player only watches.
        MainContentViewManager.Instance.SetBlocking(true);
        KyGameStatus.Instance.battleMode = prepared.isAudience ? EBattleMode.Spectate : EBattleMode.Multi;
    }

    private static void ApplyRulesOf(int arenaId)
    {
        // An unknown arena leaves the rules as Prepare has reset them.
        if (KyMasterDataArenaEnjoyMatch.Instance.GetById(arenaId) is not { } arena) return;
        float[] values = KyGameStatus.Instance.eventRuleValue;
        // The cast to uint checks both ends at once: a type of -1 becomes 4294967295 and is
        // skipped like one past the array's end. Of two rules with the same type, the later wins.
        foreach (KyMasterDataArenaCustomRuleRecord rule in KyMasterDataArenaCustomRule.Instance.GetRuleListById(arena.rule_list))
            if ((uint)rule.type < values.Length) values[rule.type] = rule.param;
        ApplyEventRule();
    }
}
