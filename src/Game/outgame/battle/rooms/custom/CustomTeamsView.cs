/*
 * Keeps the latest push of a custom room and redraws both teams, the start buttons, the hint and
 * the team change buttons from it. UpdateRoomInfo is the way in: the player's own joining goes
 * through TakeRoom, which reads the regulations and team size, and then ShowTeams draws everything
 * anew. Derived views supply the closing and the hint for free places. Reset has to run before a
 * room is entered, because it alone records whether the player only watches. Requests to change
 * teams go to the server, and the screen changes when a push answers.
 */
using common;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using static common.BattleRegulation.RegulationType;
using static message.PshCustomRoom.EventType;
using static Vandrix.TEXT_ID_MAIN;
using Player = structure.Player;

namespace Main.Battle.Custom;

/// <summary>
/// The two teams of a custom battle's room. All that is known of them comes with the room's pushes. The battle menu has such a room, and so
/// have the lounge's gates.
/// </summary>
public abstract partial class CustomTeamsView : MainContentView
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
    public FriendDeckListPanel.LayoutInfo[] layoutInfoArray = [];

    /// <summary>What the player can do, or what stands in the way of the start.</summary>
    public TextLabel m_hint = null!;

    /// <summary>The latest push.</summary>
    protected PshCustomRoom m_customRoomInfo = new();
    protected BattleRegulationList battleRegulationList = new();
    protected int teamMaxNum;
    /// <summary>
    /// Set by Reset; ShowTeams offers no team change while it is true.
    /// </summary>
    protected bool joinAsAudience;
    private bool hideRoomUserInfo;

    protected static int Me => ObservableUserData.User!.userId;
    private bool IsHost => m_customRoomInfo.hostId == Me;

    public override void OnConnect(bool connect)
    {
        if (!connect) ForceClose();
    }

    public virtual void UpdateRoomInfo(PshCustomRoom aCustomRoomInfo)
    {
        // Stored before the switch, since IsHost, TakeRoom and ShowTeams read the field and not
        // the parameter. An event without a case below still replaces it.
        m_customRoomInfo = aCustomRoomInfo;
        bool isAboutMe = aCustomRoomInfo.userId == Me;
        switch (aCustomRoomInfo.type)
        {
            case EVENT_JOIN or EVENT_JOIN_AUDIENCE:
                // TakeRoom must come before ShowTeams, which sizes the panels by teamMaxNum and
                // checks for duplicates with the regulations set there. When somebody else joins,
                // those values stay as they are.
                if (isAboutMe) TakeRoom(isWatching: aCustomRoomInfo.type == EVENT_JOIN_AUDIENCE);
                ShowTeams();
                break;
            case EVENT_LEAVE or EVENT_LEAVE_AUDIENCE or EVENT_CHANGE_USER_STATE: ShowTeams(); break;
            // A deletion that carries this player's own id does not close the view from here.
            case EVENT_DELETE when !isAboutMe: ForceClose(); break;
        }
    }

    /// <summary>The room is gone.</summary>
    public abstract void ForceClose();

    /// <summary>None: the teams stay laid out as they are.</summary>
    public FriendDeckListPanel.LayoutInfo? GetLayoutInfo() => Array.Find(layoutInfoArray, info => info.numTeamMembers == teamMaxNum);

    /// <summary>
    /// Gives a new list in the room's order, empty when nobody is on that side.
    /// </summary>
    internal static List<Player> TeamOf(PshCustomRoom room, EGroupId side) => room.player.FindAll(player => player.groupId == (int)side);

    /// <summary>The server knows whether this asks, accepts or withdraws.</summary>
    internal static IDisposable ChangeTeam(int roomId) => ObservableSocket
        .Request(new ReqChangeCustomUserState { roomId = roomId, changeTeam = true })
        .Subscribe(static _ => { }, BattleMenuUtility.Explain);

    protected override void StartStep()
    {
        btnChangeTeamReq.Click.AsObservable().OncePer(FramesBetweenAsks).Subscribe(_ => ChangeTeam()).BindTo(this);
        btnChangeTeamRes.OnClickUnique(_ => ChangeTeam()).BindTo(this);
        btnChangeTeamCancel.OnClickUnique(_ => ChangeTeam()).BindTo(this);
        btnViewRule.OnClickUnique(_ => ShowRules()).BindTo(this);
        base.StartStep();
    }

    /// <summary>What the host is told while places are free.</summary>
    protected abstract string HintOfFreePlaces(bool areFilledByBots);

    /// <summary>Nothing is known of the room yet.</summary>
    protected void Reset(bool isWatching)
    {
        // TakeRoom does not set this flag, so the value given here holds for the whole stay in the
        // room.
        joinAsAudience = isWatching;
        battleRegulationList = new();
        hideRoomUserInfo = false;
        ShowTeamChange(null);
        ShowStart(mayStart: false, isFull: false);
        btnViewRule.Interactable = false;
        objAudienceText.SetActive(false);
        m_hint.Text = "";
    }

    /// <summary>The player has come into the room.</summary>
    protected virtual void TakeRoom(bool isWatching)
    {
        // Must be set first: the team size and the hiding of user info below are both read from
        // it.
        battleRegulationList = m_customRoomInfo.regulationList ?? new();
        teamMaxNum = battleRegulationList.TeamSize();
        // Watchers see everybody even where the rule is on; for players, the panel still exempts
        // their own place.
        hideRoomUserInfo = !isWatching && battleRegulationList.IsOn(SYSTEM_HIDE_ROOM_USER_INFO);
        txtMaxAudienceNum.Text = $"{m_customRoomInfo.maxAudienceNum}";
        btnViewRule.Interactable = true;
        objAudienceText.SetActive(isWatching);
        for (int i = 0; i < objAudienceText.Transform.ChildCount; i++)
            objAudienceText.Transform.GetChild(i).SceneObject.SetActive(!IsHost);
    }

    protected void EmptyPanels(int places)
    {
        friendDeckListPanel1.InitData(places, GetLayoutInfo());
        friendDeckListPanel2.InitData(places, GetLayoutInfo());
    }

    protected void ShowTeams()
    {
        PshCustomRoom room = m_customRoomInfo;
        List<int>[] roles = GetDuplicateRoleIdList(room, battleRegulationList);
        List<int>[] cards = GetDuplicateCardIdList(room, battleRegulationList);
        List<int>[] heroes = GetDuplicateHeroIdList(room, battleRegulationList);
        // Six lists are joined here, two each for roles, cards and heroes; a single entry in one
        // of them blocks the start for both teams.
        bool isClean = Array.TrueForAll([.. roles, .. cards, .. heroes], static duplicates => duplicates.Count == 0);
        // Counted over the whole room: with a team size of 3, it is full at 6 players.
        bool isFull = room.player.Count == 2 * teamMaxNum;
        // Skipped for guests, whose start buttons stay as Reset left them: the forced start
        // visible but not pressable.
        if (IsHost) ShowStart(isClean && room.player.Count > 0, isFull);
        m_hint.Text = HintFor(isClean, isFull);

        // Null when changeTeamId matches no player, which is taken as no open request.
        Player? requester = joinAsAudience ? null : Find(room.changeTeamId);
        ShowTeamChange(joinAsAudience ? null
            : requester is null ? btnChangeTeamReq
            : room.changeTeamId == Me ? btnChangeTeamCancel
            : btnChangeTeamRes);
        // Pressable only for the side opposite the requester. Whoever asked shares a group with
        // the requester, so the button and the mark below stay off for them.
        btnChangeTeamRes.Interactable = requester is not null && requester.groupId != Find(Me)?.groupId;
        // Has to follow ShowTeamChange, which switches this mark off each time.
        imgChangeTeam.SetActive(btnChangeTeamRes.Interactable);

        // SetFriendDeck fills the first waiting place, so both panels are emptied before the
        // players are put in again. Without this, players from the last push would keep their
        // places and be added a second time.
        EmptyPanels(teamMaxNum);
        foreach (Player player in room.player)
        {
            // Another group id has no panel, and would index outside the pairs of lists below.
            if (player.groupId is not (Blue or Red)) continue;
            int team = player.groupId - Blue;
            (team == 0 ? friendDeckListPanel1 : friendDeckListPanel2).SetFriendDeck(
                player.user,
                player.heroInfo,
                player.battleDeckInfo,
                reqChanging: player == requester,
                resChanging: requester is not null && player.groupId != requester.groupId,
                hideRoomUserInfo,
                GetFriendDeckWarningInfo(player, roles[team], cards[team], heroes[team]));
        }
        txtAudienceNum.Text = $"{room.audiences.Count}";
    }

    /// <summary>
    /// Searches the players and not the audience; an entry without a user matches nobody.
    /// </summary>
    private Player? Find(int userId) => m_customRoomInfo.player.Find(player => player.user?.userId == userId);

    private string HintFor(bool isClean, bool isFull)
    {
        // The order decides: a clash is told to host and guests alike, and only a host without a
        // clash hears about full or free places.
        if (!isClean) return KyMasterDataText.GetText(TX_ROOM_HINT_CLASH);
        if (!IsHost) return KyMasterDataText.GetText(TX_ROOM_HINT_GUEST);
        return isFull ? KyMasterDataText.GetText(TX_ROOM_HINT_FULL) : HintOfFreePlaces(battleRegulationList.IsOn(SYSTEM_BOT));
    }

    /// <summary>
    /// One of the two buttons is visible at a time. With mayStart and a full room it is btnStart;
    /// with free places it is btnStartForce, pressable; without mayStart it is btnStartForce,
    /// greyed out.
    /// </summary>
    private void ShowStart(bool mayStart, bool isFull)
    {
        btnStartForce.Interactable = mayStart;
        btnStart.Interactable = mayStart && isFull;
        btnStart.SceneObject.SetActive(btnStart.Interactable);
        btnStartForce.SceneObject.SetActive(!btnStart.Interactable);
    }

    /// <summary>
    /// Null hides all three buttons.
    /// </summary>
    private void ShowTeamChange(Button? offered)
    {
        foreach (Button button in new[] { btnChangeTeamReq, btnChangeTeamRes, btnChangeTeamCancel })
            button.SceneObject.SetActive(button == offered);
        imgChangeTeam.SetActive(false);
    }

    private void ChangeTeam() => ChangeTeam(m_customRoomInfo.roomId).BindTo(this);

    private void ShowRules() => WindowsManager.Instance.Show<BattleRegulationConfirm, BattleRegulationConfirm.OpenContext>(new()
    {
        regulations = battleRegulationList,
        stageId = m_customRoomInfo.stageId,
        stageSelecteByRandom = m_customRoomInfo.randomStage,
    });
}
