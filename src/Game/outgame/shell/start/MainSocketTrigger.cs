using Main.Battle;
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

    private static void Enter(PshRankMatch push, ReqPrepareBattle prepared)
    {
        World.HeroManager.Instance.DestroyCurrentHomeHero();
        AnnouncedBattle.Enter(push, prepared);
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
        ReqPrepareBattle request = AnnouncedBattle.Prepare(push, MainViewArgs.Instance.JoinRoomAsAudience);
        ObservableSocket.Request(request).Subscribe(_ => Enter(push, request), GiveUp).BindTo(this);
    }
}
