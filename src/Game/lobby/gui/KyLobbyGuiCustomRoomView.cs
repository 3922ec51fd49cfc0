using System.Reactive.Linq;
using common;
using Main.Battle;
using Main.Battle.Custom;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using static common.BattleRegulation.RegulationType;
using static message.PshCustomRoom.EventType;
using static Vandrix.TEXT_ID_MAIN;
using Player = structure.Player;

namespace Vandrix;

/// <summary>The two teams that gather at a gate for a custom battle.</summary>
public sealed partial class KyLobbyGuiCustomRoomView : MainContentView
{
    private const int FramesBetweenAsks = 10;

    public Button btnChangeTeamReq = null!, btnChangeTeamRes = null!, btnChangeTeamCancel = null!;

    /// <summary>Another player's wish waits for this one's answer.</summary>
    public SceneObject imgChangeTeam = null!;

    /// <summary>Shown to those who watch; its children only when they are not the host.</summary>
    public SceneObject objAudienceText = null!;
    public TextLabel txtAudienceNum = null!, txtMaxAudienceNum = null!;
    public Button btnViewRule = null!;

    /// <summary>With full teams, and with those who are there.</summary>
    public Button btnStart = null!, btnStartForce = null!;
    public FriendDeckListPanel friendDeckListPanel1 = null!, friendDeckListPanel2 = null!;
    public Button btnBack = null!;
    public FriendDeckListPanel.LayoutInfo[] layoutInfoArray = [];

    /// <summary>What the player can do, or what stands in the way of the start.</summary>
    public TextLabel m_hint = null!;

    private bool joinAsAudience, hideRoomUserInfo;
    private BattleRegulationList? battleRegulationList;
    private int teamMaxNum;
    private PshCustomRoom m_customRoomInfo = new();
    private Action? m_onBattleStart;

    private static int Me => ObservableUserData.User!.userId;
    private bool IsHost => m_customRoomInfo.hostId == Me;

    public void Ready(PshCustomRoom aCustomRoomInfo, Action? aOnBattleStart)
    {
        m_customRoomInfo = aCustomRoomInfo;
        m_onBattleStart = aOnBattleStart;
    }

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        hideRoomUserInfo = false;
        ShowTeamChange(null);
        btnStart.Interactable = btnStartForce.Interactable = false;
        btnStart.SceneObject.SetActive(false);
        btnStartForce.SceneObject.SetActive(true);
        joinAsAudience = m_customRoomInfo.audiences.Exists(static watcher => watcher.userId == Me);
        if (joinAsAudience) _initJoinAudience();
        else _initJoin();
        _setFriendDeck(m_customRoomInfo);
        return Observable.Return(true);
    }

    public override void OnConnect(bool connect)
    {
        if (!connect) ForceClose();
    }

    public void UpdateRoomInfo(PshCustomRoom aCustomRoomInfo)
    {
        m_customRoomInfo = aCustomRoomInfo;
        bool isAboutMe = aCustomRoomInfo.userId == Me;
        switch (aCustomRoomInfo.type)
        {
            case EVENT_JOIN:
                if (isAboutMe) _initJoin();
                _setFriendDeck(aCustomRoomInfo);
                break;
            case EVENT_JOIN_AUDIENCE:
                if (isAboutMe) _initJoinAudience();
                _setFriendDeck(aCustomRoomInfo);
                break;
            case EVENT_LEAVE or EVENT_CHANGE_USER_STATE or EVENT_LEAVE_AUDIENCE: _setFriendDeck(aCustomRoomInfo); break;
            case EVENT_DELETE when !isAboutMe: ForceClose(); break;
        }
    }

    /// <summary>Leaves the screen, if it is shown.</summary>
    public void ForceClose()
    {
        if (!SceneObject.ActiveInHierarchy) return;
        WindowsManager.Instance.CloseWindow();
        Manager.OnClickBackButton();
    }

    /// <summary>None: the teams stay laid out as they are.</summary>
    public FriendDeckListPanel.LayoutInfo? GetLayoutInfo() => Array.Find(layoutInfoArray, info => info.numTeamMembers == teamMaxNum);

    protected override void StartStep()
    {
        base.StartStep();
        BtnBack2BtnOther = true;
        btnBack.OnClickUnique(_ => Back()).BindTo(this);
        btnStart.OnClickUnique(_ => Start(btnStart)).BindTo(this);
        btnStartForce.OnClickUnique(_ => Start(btnStartForce)).BindTo(this);
        btnChangeTeamReq.Click.AsObservable().OncePer(FramesBetweenAsks).Subscribe(_ => ChangeTeam()).BindTo(this);
        btnChangeTeamRes.OnClickUnique(_ => ChangeTeam()).BindTo(this);
        btnChangeTeamCancel.OnClickUnique(_ => ChangeTeam()).BindTo(this);
        btnViewRule.OnClickUnique(_ => WindowsManager.Instance.Show<BattleRegulationConfirm, BattleRegulationConfirm.OpenContext>(new()
        {
            regulations = battleRegulationList,
            stageId = m_customRoomInfo.stageId,
            stageSelecteByRandom = m_customRoomInfo.randomStage,
        })).BindTo(this);
    }

    private void _initJoin()
    {
        TakeRules();
        objAudienceText.SetActive(false);
        hideRoomUserInfo = battleRegulationList!.IsOn(SYSTEM_HIDE_ROOM_USER_INFO);
    }

    private void _initJoinAudience()
    {
        TakeRules();
        objAudienceText.SetActive(true);
        for (int i = 0; i < objAudienceText.Transform.ChildCount; i++)
            objAudienceText.Transform.GetChild(i).SceneObject.SetActive(!IsHost);
    }

    private void TakeRules()
    {
        btnViewRule.Interactable = true;
        txtMaxAudienceNum.Text = $"{m_customRoomInfo.maxAudienceNum}";
        battleRegulationList = m_customRoomInfo.regulationList ?? new();
        teamMaxNum = battleRegulationList.TeamSize();
    }

    private void _setFriendDeck(PshCustomRoom room)
    {
        List<int>[] roles = GetDuplicateRoleIdList(room, battleRegulationList);
        List<int>[] cards = GetDuplicateCardIdList(room, battleRegulationList);
        List<int>[] heroes = GetDuplicateHeroIdList(room, battleRegulationList);
        bool isClean = Array.TrueForAll([.. roles, .. cards, .. heroes], static duplicates => duplicates.Count == 0);
        bool isFull = room.player.Count == 2 * teamMaxNum;
        if (IsHost) ShowStart(isClean && room.player.Count > 0, isFull);
        m_hint.Text = HintFor(isClean, isFull);

        Player? own = Find(room, Me), asking = joinAsAudience ? null : Find(room, room.changeTeamId);
        ShowTeamChange(joinAsAudience ? null : asking is null ? btnChangeTeamReq : asking == own ? btnChangeTeamCancel : btnChangeTeamRes);
        btnChangeTeamRes.Interactable = asking is not null && asking.groupId != own?.groupId;
        imgChangeTeam.SetActive(btnChangeTeamRes.Interactable);

        friendDeckListPanel1.InitData(teamMaxNum, GetLayoutInfo());
        friendDeckListPanel2.InitData(teamMaxNum, GetLayoutInfo());
        foreach (Player player in room.player)
        {
            if (player.groupId is not (Blue or Red)) continue;
            int team = player.groupId - Blue;
            (team == 0 ? friendDeckListPanel1 : friendDeckListPanel2).SetFriendDeck(
                player.user,
                player.heroInfo,
                player.battleDeckInfo,
                reqChanging: player == asking,
                resChanging: asking is not null && player.groupId != asking.groupId,
                hideRoomUserInfo,
                GetFriendDeckWarningInfo(player, roles[team], cards[team], heroes[team]));
        }
        txtAudienceNum.Text = $"{room.audiences.Count}";
    }

    private static Player? Find(PshCustomRoom room, int userId) => room.player.Find(player => player.user?.userId == userId);

    private string HintFor(bool isClean, bool isFull)
    {
        if (!isClean) return KyMasterDataText.GetText(TX_ROOM_HINT_CLASH);
        if (!IsHost) return KyMasterDataText.GetText(TX_ROOM_HINT_GUEST);
        if (isFull) return KyMasterDataText.GetText(TX_ROOM_HINT_FULL);
        return KyMasterDataText.GetText(battleRegulationList!.IsOn(SYSTEM_BOT)
            ? TEXT_ID_LOBBY.TX_LOBBY_GATE_HINT_HOST
            : TEXT_ID_LOBBY.TX_LOBBY_GATE_HINT_EMPTY_PLACES);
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

    private void Start(Button tapped)
    {
        if (m_onBattleStart is null) return;
        m_onBattleStart();
        tapped.Interactable = false;
    }

    /// <summary>The server knows whether this asks, accepts or withdraws.</summary>
    private void ChangeTeam() => ObservableSocket
        .Request(new ReqChangeCustomUserState { roomId = m_customRoomInfo.roomId, changeTeam = true })
        .Subscribe(static _ => { }, BattleMenuUtility.Explain)
        .BindTo(this);
}
