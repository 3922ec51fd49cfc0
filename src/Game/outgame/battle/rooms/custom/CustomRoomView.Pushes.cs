using Main.Windows;
using message;
using Network.WebSocket;
using static message.PshCustomRoom.EventType;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Battle.Custom;

// What the room's pushes mean to the player, beside what they tell of its teams.
public sealed partial class CustomRoomView
{
    public override void UpdateRoomInfo(PshCustomRoom aCustomRoomInfo)
    {
        base.UpdateRoomInfo(aCustomRoomInfo);
        if (aCustomRoomInfo.type == EVENT_START_BATTLE) PrepareBattle(aCustomRoomInfo);
        else if (aCustomRoomInfo.type == EVENT_DELETE_FOR_MAINTENANCE) Entrance.ReloadHome();
    }

    public override void ForceClose()
    {
        if (roomId == 0) return;
        roomId = 0;
        if (m_isLeaving) return;
        WindowsManager.Instance.CloseWindow();
        FooterMenu.Instance.OnClickCloseMenuClose();
        Entrance.TellOfEnd(TX_ARENA_WAITING_MSG_01);
    }

    protected override void TakeRoom(bool isWatching)
    {
        base.TakeRoom(isWatching);
        roomId = m_customRoomInfo.roomId;
        txtRoomId.Text = RoomNumber.Format(roomId);
        btnGame.Interactable = true;
    }

    protected override string HintOfFreePlaces(bool areFilledByBots) =>
        KyMasterDataText.GetText(areFilledByBots ? TX_ROOM_HINT_TEAM_HOST : TX_ROOM_HINT_EMPTY_PLACES);

    /// <summary>When that fails the others begin without the player, who must not be left in a room that is gone.</summary>
    private void PrepareBattle(PshCustomRoom push)
    {
        roomId = 0;
        ReqPrepareBattle request = AnnouncedBattle.Prepare(push, joinAsAudience);
        ObservableSocket.Request(request).Subscribe(_ => EnterBattle(push, request), error =>
        {
            BattleMenuUtility.Explain(error);
            WindowsManager.Instance.CloseWindow();
            if (Manager.CurrentView == this) FooterMenu.Instance.OnClickCloseMenuClose();
        }).BindTo(this);
    }

    private static void EnterBattle(PshCustomRoom push, ReqPrepareBattle prepared)
    {
        World.HeroManager.Instance.DestroyCurrentHomeHero();
        AnnouncedBattle.Enter(push, prepared);
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Game, isShowTips: false);
    }
}
