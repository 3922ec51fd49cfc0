using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;

namespace Main;

/// <summary>Leads into the battle when the server has found the player a match.</summary>
public sealed class MainSocketTrigger : Component
{
    protected override void StartStep() => GetComponent<ObservableSocketTrigger>()!.OnRankMatchAsObservable().Subscribe(push =>
    {
        if (push.type == PshRankMatch.EventType.EVENT_COMPLETE_MATCHING) Prepare(push);
    }).BindTo(this);

    private static void ApplyEventRules(int arenaId)
    {
        if (KyMasterDataArenaEnjoyMatch.Instance.GetById(arenaId) is not { } arena) return;
        float[] values = KyGameStatus.Instance.eventRuleValue;
        foreach (KyMasterDataArenaCustomRuleRecord rule in KyMasterDataArenaCustomRule.Instance.GetRuleListById(arena.rule_list))
            if ((uint)rule.type < values.Length) values[rule.type] = rule.param;
        KyGameStatus.ApplyEventRule();
    }

    private static void Enter(PshRankMatch push, ReqPrepareBattle prepared)
    {
        KyGameStatus status = KyGameStatus.Instance;
        status.battleRoom = new KyGameStatus.BattleRoom(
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
        World.HeroManager.Instance.DestroyCurrentHomeHero();
        MainContentViewManager.Instance.SetBlocking(true);
        status.battleMode = prepared.isAudience ? KyGameStatus.EBattleMode.Spectate : KyGameStatus.EBattleMode.Multi;
        if (!prepared.isAudience) KyMatchingProgress.AddProgress();
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Game, isShowTips: false);
    }

    /// <summary>The others begin without the player, who must not be left waiting.</summary>
    private static void GiveUp(Exception error) =>
        OutgameDialogManager.Instance.ShowInfomationDialog(error, static () =>
        {
            if (MainContentViewManager.Instance.ViewStack.Count > 0) MainContentViewManager.Instance.BackwardView();
        });

    private void Prepare(PshRankMatch push)
    {
        KyGameStatus.ResetHomeCustomRule();
        KyGameStatus.ResetHomeEventRule();
        ObservableUserData.ClearBattleScores();
        bool isEnjoy = push.arenaType == structure.ArenaType.ARENA_TYPE_ENJOY;
        if (isEnjoy) ApplyEventRules(push.arenaId);
        var request = new ReqPrepareBattle
        {
            battleType = isEnjoy ? common.BattleType.BATTLE_TYPE_ENJOY : common.BattleType.BATTLE_TYPE_RANKING,
            sourceId = MainViewArgs.Instance.ArenaId,
            battleId = push.battleId,
            isAudience = MainViewArgs.Instance.JoinRoomAsAudience,
        };
        ObservableSocket.Request(request).Subscribe(_ => Enter(push, request), GiveUp).BindTo(this);
    }
}
