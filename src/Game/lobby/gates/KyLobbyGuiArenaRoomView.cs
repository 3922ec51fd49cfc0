/*
 * Shows the team that gathers at a gate and lets its host start the matching. Ready has to come
 * before the display, because BeforeDisplay takes the title, the team's size, the members and the
 * audience from the room stored there. From then on UpdateRoomInfo takes in each push, stores it
 * and touches just what the event's type calls for, up to closing the screen. A tap on the start
 * button goes back to the caller through the callback given to Ready.
 */
using System.Reactive.Linq;
using Main.Battle;
using Main.Battle.Rank;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using static message.PshArenaRoom.EventType;

namespace Vandrix;

/// <summary>The team that gathers at a gate for a rank match or a casual arena, with its heroes.</summary>
public sealed class KyLobbyGuiArenaRoomView : MainContentView
{
    public Button btnStart = null!;
    public FriendDeckListPanel friendDeckListPanel = null!;
    public Button btnBack = null!;
    public SceneObject audienceInfoRoot = null!;
    public TextLabel currentAudienceNum = null!, maxAudienceNum = null!;

    /// <summary>Which arena it is, and what the player can do.</summary>
    public TextLabel m_title = null!, m_hint = null!;

    private bool blockBack;
    private int teamMaxNum;
    private PshArenaRoom m_arenaRoomInfo = new();
    private Action? m_onMatchingStart;

    private static int Me => ObservableUserData.User!.userId;

    public void Ready(PshArenaRoom aArenaRoomInfo, Action? aOnMatchingStart)
    {
        m_arenaRoomInfo = aArenaRoomInfo;
        m_onMatchingStart = aOnMatchingStart;
    }

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        btnStart.Interactable = false;
        blockBack = false;
        teamMaxNum = KyMasterDataArenaEnjoyMatch.Instance.GetTeamMembers(m_arenaRoomInfo.arenaId);
        // An arena without a record of its own gets the general arena title.
        m_title.Text = KyMasterDataArenaEnjoyMatch.Instance.GetById(m_arenaRoomInfo.arenaId)?.Title()
            ?? KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_MENU_BAR_ARENA);
        SetFriendDeck(m_arenaRoomInfo, isFirst: true);
        audienceInfoRoot.SetActive(BattleMenuUtility.ArenasAdmitAudience);
        UpdateAudience();
        return Observable.Return(true);
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview) =>
        blockBack ? Observable.Return(false) : base.OnBackButton(preview);

    public override void OnConnect(bool connect)
    {
        if (!connect) ForceClose();
    }

    public void UpdateRoomInfo(PshArenaRoom aArenaRoomInfo)
    {
        // Stored before the switch, since UpdateAudience reads the field and not the argument.
        m_arenaRoomInfo = aArenaRoomInfo;
        switch (aArenaRoomInfo.type)
        {
            case EVENT_JOIN:
                SetFriendDeck(aArenaRoomInfo, isFirst: false);
                UpdateAudience();
                break;
            case EVENT_JOIN_AUDIENCE or EVENT_LEAVE_AUDIENCE: UpdateAudience(); break;
            case EVENT_LEAVE: friendDeckListPanel.UnsetFriendDeck(aArenaRoomInfo.userId); break;
            // A deletion that carries the player's own id matches no case and leaves the screen
            // open.
            case EVENT_DELETE when aArenaRoomInfo.userId != Me: ForceClose(); break;
        }
    }

    /// <summary>Leaves the screen, if it is shown.</summary>
    public void ForceClose()
    {
        if (!SceneObject.ActiveInHierarchy) return;
        WindowsManager.Instance.CloseWindow();
        Manager.OnClickBackButton();
    }

    protected override void StartStep()
    {
        base.StartStep();
        BtnBack2BtnOther = true;
        btnBack.OnClickUnique(_ => Back()).BindTo(this);
        btnStart.OnClickUnique(_ =>
        {
            m_onMatchingStart?.Invoke();
            // Stays off after the tap until the next whole layout in SetFriendDeck decides on it
            // again.
            btnStart.Interactable = false;
        }).BindTo(this);
    }

    /// <summary>All members, or the one who has come.</summary>
    private void SetFriendDeck(PshArenaRoom push, bool isFirst)
    {
        // With Me = 5, a push for user 7 places just the card of player 7, while a push for user 5
        // clears the panel and places the entire team. Button and hint are settled in the whole
        // layout alone, so another member's arrival leaves them as they are.
        bool isWhole = isFirst || push.userId == Me;
        if (isWhole)
        {
            friendDeckListPanel.InitData(teamMaxNum);
            btnStart.Interactable = push.hostId == Me;
            m_hint.Text = push.hostId == Me
                ? KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_GATE_HINT_HOST)
                : KyMasterDataText.GetText(TEXT_ID_MAIN.TX_ROOM_HINT_GUEST);
        }
        foreach (structure.Player player in push.team1.Where(player => isWhole || player.user?.userId == push.userId))
            friendDeckListPanel.SetFriendDeck(player.user, player.heroInfo, player.battleDeckInfo);
    }

    private void UpdateAudience()
    {
        currentAudienceNum.Text = $"{m_arenaRoomInfo.audiences.Count}";
        maxAudienceNum.Text = $"{m_arenaRoomInfo.maxAudienceNum}";
    }
}
