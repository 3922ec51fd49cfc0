/*
 * Rebuilds a recorded battle and sets it going. StartReplayBattle runs StateBattleReplay behind
 * the loading mark; that loads records, rule and stage through LoadReplay, starts the records and
 * then opens the battle. LoadReplay sets m_BattleId and m_gameRule, which the later steps read, so
 * it has to come first. Its result arrives through a callback because a routine cannot return one,
 * and a lineup that stays null means the start is over. Failures end in ShowInvalidReplay, which
 * raises m_isExitBattle for the other routines to see.
 */
using System.Collections;
using common;
using structure;
using static Vandrix.KyGameStatus;
using static Vandrix.TEXT_ID_NETWORK;

namespace Vandrix;

/// <summary>A recorded battle is rebuilt from its description.</summary>
public partial class KyBattleManagerReplay
{
    private const string ReplayErrorDialog = "BATTLE_REPLAY_ERROR";
    private const int ReplayRuleId = 1, ReplayDeckId = 1;

    /// <summary>How many places in each team went to players whose record names none.</summary>
    private int m_blueCnt, m_redCnt;

    protected virtual bool CanBackKeyLeaveInvalidReplay => true;

    public void StartReplayBattle(ReplayGame aReplayGame) => StartRoutine(BehindLoadingMark(StateBattleReplay(aReplayGame)));

    public virtual IEnumerator StateBattleReplay(ReplayGame aReplayGame)
    {
        Lineup? lineup = null;
        yield return LoadReplay(aReplayGame, loaded => lineup = loaded);
        if (lineup is null) yield break;
        ReleaseUnused();
        // Needs m_BattleId and the stored records from LoadReplay. Records may thus arrive while
        // OpenBattle still creates heroes, and StateShowProductionCamera catches up if the game
        // has started by then.
        StartReplay(aReplayGame);
        yield return OpenBattle(lineup);
    }

    /// <summary>From here on the records come, each at its time.</summary>
    public void StartReplay(ReplayGame aReplayGame) =>
        KyNetworkController.BeginReplay(m_BattleId, aReplayGame.replayInfo.GetBattleType());

    /// <param name="aPlayerIdx">the place in the description's list</param>
    public Player CreatePlayerInfoFromBattleReplayPlayer(BattleReplayPlayer aPlayer, int aPlayerIdx)
    {
        var player = new Player
        {
            user = CreateUser(aPlayer),
            heroInfo = new HeroInfo { heroId = aPlayer.heroId, costumeNo = aPlayer.costumeNo },
            cpuLevel = WatchedAiLevel,
            deckId = ReplayDeckId,
            battleDeckInfo = aPlayer.deckInfo,
            groupId = aPlayer.groupId,
            isBot = aPlayer.isCpu,
            playerIndex = aPlayer.playerIndex,
            groupIndex = aPlayer.groupIndex,
        };
        player.heroInfo.medalList.AddRange(aPlayer.medalList);
        // Both indexes at 0 mean that the record names no place. The counters are raised before
        // use, so the first such player of a team gets groupIndex 1 and the second 2, while
        // playerIndex becomes the place in the list.
        if (aPlayer is not { playerIndex: 0, groupIndex: 0 }) return player;
        player.groupIndex = aPlayer.groupId == Blue ? ++m_blueCnt : ++m_redCnt;
        player.playerIndex = aPlayerIdx;
        return player;
    }

    public static User CreateUser(BattleReplayPlayer aPlayer)
    {
        string name = aPlayer.name;
        // The word check gets the name by reference and may replace it, so the user must be built
        // from the variable afterwards and not from the record.
        KyMasterDataNgword.Instance.CheckWord(ref name, false);
        return new User { userId = aPlayer.userId, name = name, battleRank = aPlayer.battleRank, iconNo = aPlayer.iconId };
    }

    /// <summary>Records, rule and stage.</summary>
    /// <param name="onLoaded">not called when the player has been told that it failed</param>
    protected IEnumerator LoadReplay(ReplayGame replay, Action<Lineup> onLoaded)
    {
        BattleReplayInfo info = replay.replayInfo;
        m_playMode = structure.PlayMode.PLAY_MODE_VERSUS;
        m_BattleId = info.battleId;
        yield return WaitForSystems();
        InitMasterDataParam();
        yield return LoadRecords(replay);
        // A custom stage is accepted without looking for a row in the master data; any other stage
        // must have one.
        bool hasStage = UsesCustomStage || KyMasterDataArenaStageInfo.GetById(info.stageId) is not null;
        // The download's own true or false is not looked at. This one test covers kept and fetched
        // records alike, and the check for players protects LineupOf, whose First would throw on
        // two empty teams.
        if (!KyNetworkController.canPlayReplay() || info.players.Count == 0 || !hasStage)
        {
            ShowInvalidReplay();
            yield break;
        }

        Lineup lineup = LineupOf(info);
        m_RoomHostId = 0;
        foreach (Player player in lineup.All) KyNetworkController.RegistRealPlayer(player);
        _setReplayGameRule(info);
        yield return StateSetupStage(m_gameRule!, lineup.Heroes);
        // The battle can be left while the stage loads. The callback is then skipped, and the
        // caller stops on its null lineup.
        if (!m_isExitBattle) onLoaded(lineup);
    }

    private IEnumerator LoadRecords(ReplayGame replay)
    {
        if (replay.replayDataList is { Count: > 0 } kept)
        {
            KyNetworkController.SetReplayData(kept, kept.Count);
            // Emptied only after the hand-over. Playing the same ReplayGame again finds a count of
            // 0 and takes the download instead.
            kept.Clear();
            yield break;
        }
        yield return WaitFor(LoadReplayDataFromCdn(m_BattleId, replay.replayInfo.battleType, replay.replayInfo.date));
    }

    private Lineup LineupOf(BattleReplayInfo info)
    {
        // Made into a list at once because creating a player raises the team counters; a lazy
        // query walked twice would count everybody twice.
        List<Player> players = [.. info.players.Select(CreatePlayerInfoFromBattleReplayPlayer)];
        // Whoever is not in the blue group counts as red, just as in the numbering of places.
        List<Player> blue = players.FindAll(static player => player.groupId == Blue), red = [.. players.Except(blue)];
        // The viewer's own player if they took part, otherwise the first of blue, or of red when
        // blue is empty.
        return new Lineup(blue, red, players.Find(player => player.user!.userId == UserId) ?? blue.Concat(red).First());
    }

    private void _setReplayGameRule(BattleReplayInfo info)
    {
        float time = TimeParam.param2;
        if (StoreRule(info) is { } rule)
        {
            // A rule with battleTime 0 leaves the default from TimeParam in force. The result goes
            // into both the rule and the synced clock, so they start equal.
            if (rule.battleTime > 0) time = rule.battleTime;
            ApplyRule(rule);
        }
        m_gameRule = new GameRule { time = time, stageId = info.stageId, ruleId = ReplayRuleId, bgmId = info.bgmId };
        SetSyncGame(new SyncGame { time = time });
    }

    /// <returns>none for a kind of battle that has no rules of its own</returns>
    private static CustomRule? StoreRule(BattleReplayInfo info)
    {
        KyGameStatus status = KyGameStatus.Instance;
        var values = new float[status.customRuleValue.Length];
        // Copies only what fits. With 12 slots, a record of 10 values leaves the last two at 0,
        // and one of 15 loses its last three.
        info.ruleValues.CopyTo(0, values, 0, Math.Min(info.ruleValues.Count, values.Length));
        var rule = new CustomRule(values);
        switch (info.GetBattleType())
        {
            case BattleType.BATTLE_TYPE_CUSTOM: (status.customRuleValue, status.customRule) = (values, rule); break;
            case BattleType.BATTLE_TYPE_ENJOY: (status.eventRuleValue, status.eventRule) = (values, rule); break;
            case BattleType.BATTLE_TYPE_COMPETITION: (status.compeRuleValue, status.compeRule) = (values, rule); break;
            default: return null;
        }
        return rule;
    }

    private void ShowInvalidReplay()
    {
        // Raised first: _onUpdate returns early on it, so used-up records do not open this dialog
        // again on each frame.
        m_isExitBattle = true;
        KyBattleTimeScaleManager.SetReplaySpeedRatio(1);
        SendHome(ShowDialog(ReplayErrorDialog, TX_ERROR_INVALID_REPLAY_DATA_TITLE, TX_ERROR_INVALID_REPLAY_DATA_BODY,
            TX_ERROR_INVALID_REPLAY_DATA_RETURN, CanBackKeyLeaveInvalidReplay));
    }
}
