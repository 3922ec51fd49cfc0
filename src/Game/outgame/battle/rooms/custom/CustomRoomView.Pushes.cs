using common;
using Main.Windows;
using message;
using Network.WebSocket;
using static common.BattleRegulation.RegulationType;
using static message.PshCustomRoom.EventType;
using static Vandrix.TEXT_ID_MAIN;
using Player = structure.Player;

namespace Main.Battle.Custom;

// All that is known of the room comes with its pushes.
public sealed partial class CustomRoomView
{
    internal static List<Player> TeamOf(PshCustomRoom push, EGroupId side) => push.player.FindAll(player => player.groupId == (int)side);
    private static Player? Find(PshCustomRoom push, int userId) => push.player.Find(player => player.user?.userId == userId);

    private void OnPush(PshCustomRoom push)
    {
        switch (push.type)
        {
            case EVENT_JOIN or EVENT_JOIN_AUDIENCE when push.userId == Me:
                TakeRoom(push);
                Refresh(push);
                break;
            case EVENT_JOIN or EVENT_JOIN_AUDIENCE or EVENT_LEAVE or EVENT_LEAVE_AUDIENCE or EVENT_CHANGE_USER_STATE: Refresh(push); break;
            case EVENT_DELETE when push.userId != Me: Close(); break;
            case EVENT_START_BATTLE: PrepareBattle(push); break;
            case EVENT_DELETE_FOR_MAINTENANCE: Entrance.ReloadHome(); break;
        }
    }

    private void TakeRoom(PshCustomRoom push)
    {
        roomId = push.roomId;
        stageId = push.stageId;
        ranomStage = push.randomStage;
        battleRegulationList = push.regulationList ?? new();
        teamMaxNum = battleRegulationList.TeamSize();
        txtRoomId.Text = RoomNumber.Format(roomId);
        txtMaxAudienceNum.Text = $"{push.maxAudienceNum}";
        btnViewRule.Interactable = true;
        btnGame.Interactable = true;
        bool isWatching = push.type == EVENT_JOIN_AUDIENCE;
        hideRoomUserInfo = !isWatching && battleRegulationList.IsOn(SYSTEM_HIDE_ROOM_USER_INFO);
        objAudienceText.SetActive(isWatching);
        for (int i = 0; i < objAudienceText.Transform.ChildCount; i++)
            objAudienceText.Transform.GetChild(i).SceneObject.SetActive(push.hostId != Me);
    }

    /// <summary>The room is gone.</summary>
    private void Close()
    {
        if (roomId == 0) return;
        roomId = 0;
        if (m_isLeaving) return;
        WindowsManager.Instance.CloseWindow();
        FooterMenu.Instance.OnClickCloseMenuClose();
        BattleMenuUtility.Tell(TX_HOME_COMMON_INFO, TX_ARENA_WAITING_MSG_01);
    }

    private void Refresh(PshCustomRoom push)
    {
        BattleRegulationList rules = battleRegulationList ?? new();
        bool isClean = RegulationCheck.InGame.AreTeamsClean(rules, push.player);
        bool isFull = push.player.Count == 2 * teamMaxNum;
        if (push.hostId == Me) ShowStart(mayStart: isClean && push.player.Count > 0, isFull);
        m_hint.Text = KyMasterDataText.GetText(!isClean ? TX_ROOM_HINT_CLASH
            : push.hostId != Me ? TX_ROOM_HINT_GUEST
            : isFull ? TX_ROOM_HINT_FULL
            : rules.IsOn(SYSTEM_BOT) ? TX_ROOM_HINT_TEAM_HOST : TX_ROOM_HINT_EMPTY_PLACES);

        Player? requester = joinAsAudience ? null : Find(push, push.changeTeamId);
        ShowTeamChange(joinAsAudience ? null : requester is null ? btnChangeTeamReq
            : push.changeTeamId == Me ? btnChangeTeamCancel : btnChangeTeamRes);
        btnChangeTeamRes.Interactable = requester is not null && requester.groupId != Find(push, Me)?.groupId;
        imgChangeTeam.SetActive(btnChangeTeamRes.Interactable);

        EmptyPanels(teamMaxNum);
        Fill(friendDeckListPanel1, TeamOf(push, EGroupId.Blue), rules, requester);
        Fill(friendDeckListPanel2, TeamOf(push, EGroupId.Red), rules, requester);
        txtAudienceNum.Text = $"{push.audiences.Count}";
    }

    private void Fill(FriendDeckListPanel panel, List<Player> team, BattleRegulationList rules, Player? requester)
    {
        foreach (Player member in team)
        {
            List<BattleRegulation.RegulationType> clashes = RegulationCheck.InGame.Clashes(rules, member, team);
            var warning = new FriendDeckListItem.WarningInfo(
                clashes.Contains(TEAM_SAME_ROLE_LIMITED), clashes.Contains(TEAM_SAME_CARD_LIMITED),
                clashes.Contains(TEAM_SAME_HERO_LIMITED));
            bool couldChange = requester is not null && member.groupId != requester.groupId;
            panel.SetFriendDeck(
                member.user, member.heroInfo, member.battleDeckInfo, member == requester, couldChange, hideRoomUserInfo, warning);
        }
    }

    private void EmptyPanels(int places)
    {
        FriendDeckListPanel.LayoutInfo? layout = Array.Find(layoutInfoArray, info => info.numTeamMembers == teamMaxNum);
        friendDeckListPanel1.InitData(places, layout);
        friendDeckListPanel2.InitData(places, layout);
    }

    private void ShowStart(bool mayStart, bool isFull)
    {
        btnStartForce.Interactable = mayStart;
        btnStart.Interactable = mayStart && isFull;
        btnStart.SceneObject.SetActive(btnStart.Interactable);
        btnStartForce.SceneObject.SetActive(!btnStart.Interactable);
    }

    private void ShowTeamChange(Button? offered)
    {
        foreach (Button button in new[] { btnChangeTeamReq, btnChangeTeamRes, btnChangeTeamCancel })
            button.SceneObject.SetActive(button == offered);
        imgChangeTeam.SetActive(false);
    }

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
