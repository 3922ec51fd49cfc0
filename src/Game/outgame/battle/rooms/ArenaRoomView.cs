/*
 * Keeps the player in a team room until matching starts or the room ends. BeforeDisplay creates,
 * joins or watches a room by the roles in MainViewArgs, but the room number arrives with the push
 * about the player's own join, which TakeRoom stores. Further pushes add or remove members, close
 * the room or lead on to the waiting screen. A roomId of 0 means that the player is in no room,
 * and leaving, closing and coming back all test it.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using static message.PshArenaRoom.EventType;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Battle.Rank;

/// <summary>A team gathers here before it enters a rank match or a casual arena together.</summary>
[Requires(typeof(ObservableSocketTrigger))]
public sealed class ArenaRoomView : MainContentView, IRoomScreen
{
    private const float SecondsWithoutBack = 1;

    public TextLabel txtRoomId = null!;
    public Util.ToggleButton tglRoomId = null!;
    public Button btnGame = null!, btnStart = null!;

    /// <summary>A second button for sharing, for a layout to bind.</summary>
    public Button? btnLine;
    public FriendDeckListPanel friendDeckListPanel = null!;
    public WaitingRankMatch waitingRankMatch = null!;
    public SceneObject audienceInfoRoot = null!;
    public TextLabel currentAudienceNum = null!, maxAudienceNum = null!;
    public TextLabel m_title = null!, m_hint = null!;

    private int roomId;
    private int teamMaxNum;
    /// <summary>
    /// blockBack refuses the back button for a moment after matching was started. isAudience is
    /// fixed on entry and selects the request for leaving. m_isLeaving is set while that request is
    /// under way, so that pushes do not change the screen meanwhile.
    /// </summary>
    private bool blockBack, isAudience, m_isLeaving;

    int IRoomScreen.RoomId => roomId;
    private static MainViewArgs Args => MainViewArgs.Instance;
    private static int Me => ObservableUserData.User!.userId;

    public override bool UseMainArgs() => true;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        txtRoomId.Text = RoomNumber.Unknown;
        tglRoomId.IsOn = ObservableUserData.CoverRoomIdText;
        btnStart.Interactable = false;
        AllowInvitations(false);
        blockBack = false;
        audienceInfoRoot.SetActive(BattleMenuUtility.ArenasAdmitAudience);
        // Has to precede SetUpTeam and the requests, which read the arena id; one left from
        // another mode would give the wrong team size.
        if (Args.RankMatchMode == RankMatchMode.NORMAL) Args.ArenaId = 0;
        // Hosting wins over watching: with both flags set the player creates the room and counts
        // as a member.
        isAudience = !Args.ArenaRoomHost && Args.JoinRoomAsAudience;
        roomId = 0;
        SetUpTeam(Args.ArenaId);
        return (Args.ArenaRoomHost ? Create() : isAudience ? Watch() : Join()).OrExplain().Do(static isIn =>
        {
            // A failed entry drops the roles here; after a successful one OnBackButton resets
            // them.
            if (!isIn) BattleMenuUtility.ForgetRoles();
        });
    }

    /// <summary>The team may have gone into the queue, or apart, while another screen lay on it.</summary>
    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        // The step back waits for the next frame, so that it does not start inside the display
        // that is still being prepared.
        if (roomId == 0) Streams.NextFrame().Subscribe(_ => Back()).BindTo(this);
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        bool canStay = CanStay(preview);
        if (canStay && blockBack) return Observable.Return(false);
        // Set before the request goes out, since pushes can arrive before its answer. If the leave
        // is refused, the player stays only where canStay allows it; otherwise the room is
        // forgotten all the same.
        m_isLeaving = true;
        return Leave().SelectMany(hasLeft =>
        {
            m_isLeaving = false;
            if (!hasLeft && canStay) return Observable.Return(false);
            roomId = 0;
            (Args.ArenaRoomHost, Args.JoinRoomAsAudience) = (false, false);
            return base.OnBackButton(preview);
        });
    }

    public override void OnConnect(bool connect)
    {
        // Both the screen stack and the subscription in StartStep can call this. The second call
        // finds roomId at 0 and forceClose returns at once.
        if (!connect) forceClose();
    }

    public void SetFriendDeck(PshArenaRoom push)
    {
        // The push about the player's own join describes the whole team, so the panel is laid out
        // anew and everyone in team1 is drawn. Another player's join draws that player alone.
        bool isAboutMe = push.userId == Me;
        if (isAboutMe)
        {
            SetUpTeam(push.arenaId);
            btnStart.Interactable = push.hostId == Me;
            m_hint.Text = KyMasterDataText.GetText(push.hostId == Me ? TX_ROOM_HINT_TEAM_HOST : TX_ROOM_HINT_GUEST);
        }
        foreach (structure.Player player in push.team1.Where(player => isAboutMe || player.user?.userId == push.userId))
            friendDeckListPanel.SetFriendDeck(player.user, player.heroInfo, player.battleDeckInfo);
    }

    public void UnsetFriendDeck(int userId) => friendDeckListPanel.UnsetFriendDeck(userId);

    /// <summary>The room is gone: the player is led out without a word to the server.</summary>
    public void forceClose()
    {
        if (roomId == 0) return;
        // Clearing these two opens the way out below: with roomId at 0 Leave succeeds without a
        // request, and with blockBack off the back button is not refused. If the player is already
        // leaving, OnBackButton finishes the job.
        roomId = 0;
        blockBack = false;
        if (m_isLeaving) return;
        WindowsManager.Instance.CloseWindow();
        if (Args.ArenaRoomHost && Manager.CurrentView == this) Manager.OnClickBackButton();
        else FooterMenu.Instance.OnClickCloseMenuClose();
        Entrance.TellOfEnd(TX_ARENA_WAITING_MSG_01);
    }

    protected override void StartStep()
    {
        ObservableSocketTrigger pushes = GetComponent<ObservableSocketTrigger>()!;
        pushes.OnArenaRoomAsObservable().Subscribe(OnPush).BindTo(this);
        pushes.OnCustomRoomAsObservable().Subscribe(_ => roomId = 0).BindTo(this);          // nobody is in two rooms
        ObservableSocket.OnConnect.Subscribe(OnConnect).BindTo(this);       // the stack tells only the screen on top
        RoomNumber.BindCover(tglRoomId);
        btnGame.OnClickUnique(_ => Invite()).BindTo(this);
        btnStart.OnClickUnique(_ => StartMatching()).BindTo(this);
        base.StartStep();
    }

    private static IObservable<bool> Create() => Entrance.EnterRoom<ResCreateArenaRoom>(static () => new ReqCreateArenaRoom
    {
        arenaType = Entrance.ArenaType,
        arenaId = Args.ArenaId,
        heroId = Args.HeroId,
        deckNo = Args.DeckIndex,
        costumeId = Args.VariationNo,
    }).Select(static answer => !Entrance.IsTurnedAway(Args.ArenaId, answer.ngList));

    /// <summary>
    /// The refusal is checked against the arena in the answer, not the requested one, because the
    /// room may belong to another arena. Create can use its own id.
    /// </summary>
    private static IObservable<bool> Join() => Entrance.EnterRoom<ResJoinArenaRoom>(static () => new ReqJoinArenaRoom
    {
        arenaType = Entrance.ArenaType,
        arenaId = Args.ArenaId,
        roomId = Args.ArenaRoomId,
        heroId = Args.HeroId,
        deckNo = Args.DeckIndex,
        costumeId = Args.VariationNo,
    }).Select(static answer => !Entrance.IsTurnedAway(answer.arenaId, answer.ngList));

    private static IObservable<bool> Watch()
    {
        // Emptied on entry; ShowMatching fills it with the team's user ids when matching begins.
        Args.audienceCanWatchUserSet = [];
        var request = new ReqJoinArenaRoomAsAudience { roomId = Args.ArenaRoomId, arenaType = Entrance.ArenaType, arenaId = Args.ArenaId };
        return ObservableSocket.Request(request).Select(static _ => true);
    }

    /// <summary>
    /// Without a room there is nothing to leave, so it succeeds at once. Members and audience leave
    /// by different requests, matching the way they came in.
    /// </summary>
    private IObservable<bool> Leave() => roomId == 0 ? Observable.Return(true)
        : isAudience ? ObservableSocket.Request(new ReqLeaveArenaRoomAsAudience { roomId = roomId }).HasLeft()
        : ObservableSocket.Request(new ReqLeaveArenaRoom { roomId = roomId, arenaType = Entrance.ArenaType, arenaId = Args.ArenaId })
            .HasLeft();

    /// <summary>
    /// Runs twice on the way in: first with the arena id from the arguments, then with the room's
    /// own id from the push, which may bring another team size and title.
    /// </summary>
    private void SetUpTeam(int arenaId)
    {
        teamMaxNum = KyMasterDataArenaEnjoyMatch.Instance.GetTeamMembers(arenaId);
        friendDeckListPanel.InitData(teamMaxNum);
        m_title.Text = KyMasterDataArenaEnjoyMatch.Instance.GetById(arenaId)?.Title()
            ?? KyMasterDataText.GetText(TX_MAIN_BATTLE_UI_BATTLE_ARENA);
    }

    private void AllowInvitations(bool isAllowed)
    {
        btnGame.Interactable = isAllowed;
        if (btnLine != null) btnLine.Interactable = isAllowed;
    }

    private void OnPush(PshArenaRoom push)
    {
        bool isAboutMe = push.userId == Me;
        // The "or" belongs to the pattern, so isAboutMe holds for both kinds of join. Another
        // player's join leaves the stored room as it is.
        if (isAboutMe && push.type is EVENT_JOIN or EVENT_JOIN_AUDIENCE) TakeRoom(push);
        switch (push.type)
        {
            case EVENT_JOIN or EVENT_JOIN_AUDIENCE: SetFriendDeck(push); break;
            case EVENT_LEAVE: UnsetFriendDeck(push.userId); break;
            // A deletion that names the player as its user is passed over here, so it does not run
            // forceClose.
            case EVENT_DELETE when !isAboutMe: forceClose(); break;
            case EVENT_JOIN_MATCHING: ShowMatching(push); break;
            case EVENT_DELETE_FOR_MAINTENANCE: Entrance.ReloadHome(); break;
        }
        currentAudienceNum.Text = $"{push.audiences.Count}";
        maxAudienceNum.Text = $"{push.maxAudienceNum}";
    }

    /// <summary>The room says which arena it is for: a number may have been typed under another one.</summary>
    private void TakeRoom(PshArenaRoom push)
    {
        roomId = push.roomId;
        Args.ArenaId = push.arenaId;
        txtRoomId.Text = RoomNumber.Format(roomId);
        AllowInvitations(true);
    }

    /// <summary>A leave that is on its way takes the player out of the queue as well.</summary>
    private void ShowMatching(PshArenaRoom push)
    {
        // Filled before the guard, so the ids are stored even while a leave is under way.
        if (isAudience) Args.audienceCanWatchUserSet = [.. push.team1.Select(static player => player.user!.userId).Distinct()];
        if (m_isLeaving) return;
        // Cleared before the waiting screen opens, so that BeforeDisplayOnBack leads the player
        // further back instead of returning to a room that has been given up.
        roomId = 0;
        WindowsManager.Instance.CloseWindow();
        if (FooterMenu.Instance.IsTopView()) waitingRankMatch.Show();
        else waitingRankMatch.ShowNoStack();
    }

    /// <summary>
    /// The mode is tested first, then the team size. NORMAL has its own words, the usual team size
    /// gets the enjoy texts, and any other size gets those for two on two.
    /// </summary>
    private void Invite()
    {
        (TEXT_ID_MAIN message, TEXT_ID_MAIN shared) = Args.RankMatchMode == RankMatchMode.NORMAL
            ? (TX_ARENA_WAITING_FRIEND_INVITE_TITLE_01, TX_HOME_INVITE_TEAM)
            : teamMaxNum == KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM
                ? (TX_ARENA_WAITING_FRIEND_INVITE_TITLE_02, TX_HOME_INVITE_ENJOY)
                : (TX_INVITE_2ON2_BATTLE_TITLE, TX_INVITE_2ON2_BATTLE_BODY);
        WindowsManager.Instance.Show<InviteBattleRoom, InviteBattleRoom.Item>(new InviteBattleRoom.Item
        {
            TweetType = Sns.ETweetType.InviteArena,
            RoomId = txtRoomId.Text,
            ArenaId = Args.ArenaId,
            Message = KyMasterDataText.GetText(message),
            SNSFormat = KyMasterDataText.GetText(shared),
        });
    }

    private void StartMatching() => ObservableSocket
        .Request(new ReqFinishArenaRoom { arenaType = Entrance.ArenaType, arenaId = Args.ArenaId, roomId = roomId })
        .Subscribe(_ =>
        {
            // Runs only when the request succeeds; after a failure the button can be pressed
            // again. The timer lifts blockBack after one second, so the player is not held here if
            // no matching push follows.
            btnStart.Interactable = false;
            blockBack = true;
            Streams.Timer(SecondsWithoutBack).Subscribe(_ => blockBack = false).BindTo(this);
        }, BattleMenuUtility.Explain).BindTo(this);
}
