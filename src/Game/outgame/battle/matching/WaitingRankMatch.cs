using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Util;
using message;
using Network.WebSocket;
using static message.PshRankMatch.EventType;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Battle.Rank;

/// <summary>The wait for a match. It queues a lone player, and whoever leaves it leaves the queue.</summary>
[Requires(typeof(ObservableSocketTrigger))]
public sealed class WaitingRankMatch : MainContentView
{
    /// <summary>The footer's back button leaves the queue; a layout may have one of its own.</summary>
    public Button? btnTerminate;
    public TextLabel txtArenaType = null!;
    public Image imgHero = null!;
    public CardIcon card1 = null!, card2 = null!, card3 = null!, card4 = null!;
    public double delaySec;

    [NotInTemplate] public Action? m_onCancelCallback;

    private readonly SerialDisposable joinMatching = new(), m_picture = new();

    /// <summary>The server may have the player in its queue.</summary>
    private bool joinedMatching;
    private bool leaveMatching;

    /// <summary>The request for it is on its way, and goes on over the next connection.</summary>
    private bool m_isJoining;

    private static MainViewArgs Args => MainViewArgs.Instance;
    private static bool IsCasual => Args.RankMatchMode == RankMatchMode.ENJOY;
    private static bool IsTwoOnTwo => IsCasual && KyMasterDataArenaEnjoyMatch.Instance.Is2on2(Args.ArenaId);

    public void Ready(Action? aOnCancelCallback) => m_onCancelCallback = aOnCancelCallback;

    public override bool UseMainArgs() => true;

    /// <summary>A team is in the queue already: the push that ends its wait must find the screen there.</summary>
    public override IObservable<Unit> OnReady() => Args.ArenaRoomMatch ? Observable.Return(Unit.Default) : base.OnReady();

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        joinMatching.Disposable = null;
        joinedMatching = Args.ArenaRoomMatch;
        leaveMatching = false;
        txtArenaType.Text = KyMasterDataText.GetText(
            IsTwoOnTwo ? TX_MAIN_BATTLE_2ON2 : IsCasual ? TX_MAIN_BATTLE_UI_ENJOY_BATTLE : TX_MAIN_BATTLE_UI_BATTLE_ARENA);
        m_picture.Disposable = imgHero.ShowLoaded(KyMasterDataHero.Instance.GetMenuListImageFileById(Args.HeroId));
        CardIcon[] icons = [card1, card2, card3, card4];
        foreach ((CardIcon icon, structure.CardInfo? card) in icons.Zip(ObservableUserData.BattleDeck(Args.DeckIndex).ToArrayCards()))
        {
            icon.SceneObject.SetActive(card is not null);
            if (card is not null) icon.SetData(card);
        }
        return base.BeforeDisplay(preview);
    }

    public override void SetVisible(FadeType fadeType)
    {
        base.SetVisible(fadeType);
        KyMatchingProgress.SetVisible(fadeType == FadeType.FOWARD_IN);
        KyMatchingProgress.Clear();
        if (!KyMiniGameManager.IsValid) return;
        KyMiniGameManager.Instance.Setting =
            IsCasual ? KyMiniGameManager.LaunchSetting.EnjoyDefault : KyMiniGameManager.LaunchSetting.ArenaDefault;
        KyMiniGameManager.Instance.SetVisible(fadeType, fromBanner: false);
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        joinMatching.Disposable = null;
        if (!joinedMatching)
        {
            Args.JoinRoomAsAudience = false;
            return base.OnBackButton(preview);
        }
        bool canStay = CanStay(preview);
        MainContentViewManager screens = Manager;
        screens.SetBlocking(true);
        leaveMatching = true;
        return ObservableSocket.Request(new ReqLeaveRankMatching { arenaType = Entrance.ArenaType })
            .Select(static _ => true)
            .OrExplain()
            .SelectMany(hasLeft =>
            {
                screens.SetBlocking(false);
                leaveMatching = hasLeft;
                if (!hasLeft && canStay) return Observable.Return(false);
                Args.JoinRoomAsAudience = false;
                return base.OnBackButton(preview);
            });
    }

    public override void OnConnect(bool connect)
    {
        if (!connect && !m_isJoining) End(TX_ARENA_WAITING_MSG_01);
    }

    protected override void StartStep()
    {
        OnViewComplate.Add(Join);
        OnViewBack.Add(() => m_onCancelCallback?.Invoke());
        GetComponent<ObservableSocketTrigger>()!.OnRankMatchAsObservable().Subscribe(OnPush).BindTo(this);
        base.StartStep();
    }

    protected override void DestructionStep()
    {
        joinMatching.Dispose();
        m_picture.Dispose();
    }

    private void Join()
    {
        KyAudioManager.StopSystemVoice(SoundSystemVoice.VO_SYS_HOME_MENU_BATTLE00.Name());
        HomeUtilBase.PlaySystemVoiceStatic(IsTwoOnTwo ? SoundSystemVoice.VO_SYS_HOME_ARENA_2ON200
            : IsCasual ? SoundSystemVoice.VO_SYS_HOME_ARENA_FREE00 : SoundSystemVoice.VO_SYS_HOME_ARENA_BATTLE00);
        if (joinedMatching) return;
        if (!IsCasual) Args.ArenaId = 0;
        joinMatching.Disposable = Entrance.MeasurePing(useCache: false, showLoading: false).SelectMany(SendJoin).Subscribe(answer =>
        {
            if (Entrance.IsTurnedAway(Args.ArenaId, answer.ngList)) GoBack();
        }, error =>
        {
            BattleMenuUtility.Explain(error);
            GoBack();
        });
    }

    /// <summary>A request cannot be called back, so from here on leaving tells the server.</summary>
    private IObservable<ResJoinRankMatching> SendJoin(structure.PingScoreInfo ping)
    {
        joinedMatching = m_isJoining = true;
        var request = new ReqJoinRankMatching
        {
            arenaType = Entrance.ArenaType,
            arenaId = Args.ArenaId,
            heroId = Args.HeroId,
            deckNo = Args.DeckIndex,
            costumeId = Args.VariationNo,
            useBot = false,
            matchingTime = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.HOME_MATCHING).param1,
        };
        return Entrance.Send(request, ping, InGameProfiler.Instance.GetLastPerformanceScore()).AtEnd(() => m_isJoining = false);
    }

    private void OnPush(PshRankMatch push)
    {
        if (push.type is EVENT_NONE or EVENT_ERROR or EVENT_DELETE) End(TX_ARENA_WAITING_MSG_01);
        else if (push.type == EVENT_CANCEL) End(TX_ARENA_WAITING_MSG_02);
        else if (push.type == EVENT_DELETE_FOR_MAINTENANCE) Entrance.ReloadHome();
    }

    private void End(TEXT_ID_MAIN reason)
    {
        if (leaveMatching || Manager.CurrentView != this) return;
        GoBack();
        Entrance.TellOfEnd(reason);
    }

    /// <summary>Without a word to the server, which has the player in no queue.</summary>
    private void GoBack()
    {
        joinMatching.Disposable = null;
        joinedMatching = false;
        Args.JoinRoomAsAudience = false;
        if (Manager.CurrentView == this) Manager.BackwardView();
    }
}
