/*
 * Puts a client into a battle as an onlooker by filling KyGameStatus and then changing to the game
 * scene. For a live battle, Room runs in a player's client and its bytes go to Spectate in the
 * watcher's; Replay takes an encoded battle description instead. Both end in Enter, so the status
 * must be complete before that call.
 */
using message;
using Protocol;
using structure;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/>: ways into the battles that it watches, past the menus.</summary>
internal static class WatchedGame
{
    private static KyBattleManagerBase? s_former;

    public static string BattleId => KyGameStatus.Instance.battleRoom!.battleId;
    /// <summary>
    /// Nothing here clears s_former, so for a replay begun within a battle this relies on ==
    /// treating a destroyed manager as null; a plain reference check would not do.
    /// </summary>
    public static bool HasChangedScene => s_former == null && KyBattleManagerSwitcher.battleManager != null;

    /// <summary>A player's battle as the server has announced it.</summary>
    public static byte[] Room()
    {
        KyGameStatus.BattleRoom room = KyGameStatus.Instance.battleRoom!;
        var push = new PshRankMatch { battleId = room.battleId, stageId = room.stageId, bgmId = room.bgmId, hostId = room.hostId };
        push.battleServer = new() { port = room.port };
        push.team1.AddRange(room.team1);
        push.team2.AddRange(room.team2);
        return VdxSerializer.Encode(push);
    }

    public static void Spectate(byte[] room, int key, int allowed)
    {
        PshRankMatch push = VdxSerializer.Decode<PshRankMatch>(room);
        // The key is the watcher's own, as Room sends none. A nonzero allowed becomes a list of
        // that one id, and 0 becomes null.
        KyGameStatus.Instance.battleRoom = new KyGameStatus.BattleRoom(push.battleId, push.stageId, push.bgmId,
            key, push.battleServer!.port, push.hostId, push.team1, push.team2,
            [new Profile { userId = Seat.UserId }], common.BattleType.BATTLE_TYPE_RANKING, 0, allowed == 0 ? null : [allowed]);
        Enter(KyGameStatus.EBattleMode.Spectate);
    }

    public static void Replay(byte[] info, bool isOnTable)
    {
        // Taken before the change is asked for, else the new manager could be mistaken for the
        // former one.
        s_former = KyBattleManagerSwitcher.battleManager;
        KyGameStatus status = KyGameStatus.Instance;
        status.replayGame = new KyGameStatus.ReplayGame(VdxSerializer.Decode<BattleReplayInfo>(info));
        KyGameStatus.EBattleMode mode = isOnTable ? KyGameStatus.EBattleMode.ARReplay : KyGameStatus.EBattleMode.Replay;
        BattleReplayInfo battle = status.replayGame.replayInfo;
        if (!battle.isStageMaker)
        {
            Enter(mode);
            return;
        }
        // The stage's data must be set before Enter, so Replay may return before the scene change
        // is asked for; if loading fails, the error is logged and the scene stays.
        KyStageMakerUtility.LoadStageInfoAndStageDataAsync(battle.stageId, isForce: true, isCheckCanPublish: false).Subscribe(stage =>
        {
            status.stageMakerStageData.SetData(stage.Data, stage.Info, KyStageMakerDefine.ReturnPlace.Main);
            Enter(mode);
        }, static error => Log.Uncaught(error));
    }

    public static void Enter(KyGameStatus.EBattleMode mode)
    {
        KyGameStatus.Instance.battleMode = mode;
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Game, isShowTips: false);
    }
}
