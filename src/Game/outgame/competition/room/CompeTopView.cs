using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using common;
using Main.Battle;
using Main.CacheData;
using Main.Common;
using message;
using static Main.CacheData.ObservableMasterData;

namespace Main.Competition;

/// <summary>The room of one competition: its members wait, talk, queue for battles, watch, and see the result.</summary>
public sealed partial class CompeTopView : MainContentView
{
    public CompeTopPushManager m_pushManager = null!;
    public CompeTopMatchingManager m_matchingManager = null!;
    public CompeTopEnvironment m_compeEnvironment = null!;
    public TextLabel m_txtCompeName = null!, m_txtOwnerName = null!;
    public CompeTopCountdown m_countdown = null!;
    public CompeTopGuild m_guildIcon = null!;
    public CompeTopEntryCircle m_entryCircle = null!;
    public CompeTopJustJoinList m_justJoinList = null!;
    public CompeTopResultEffect m_resultEffect = null!;
    public CompeTopStartEffect m_startEffect = null!;

    /// <summary>Ends the battles.</summary>
    public CompeEffectCommon m_finishEffect = null!;
    public CompeTopTopPlayer m_topPlayer = null!;
    public CompeTopTabMenu m_tabMenu = null!;
    public CompeTopSubButton m_subButton = null!;
    public CompeTopMainButton m_mainButton = null!;
    public Button m_btnDetail = null!, m_btnClose = null!;
    public SceneObject m_goFooterButtonRoot = null!;

    /// <summary>Seconds of the cover on the way in and out.</summary>
    public float m_transitionDuration = 0.3f;

    private readonly CompeTopState m_state = new();
    private readonly SerialDisposable m_disposableResume = new();
    private int m_targetCompeId;
    private CompeUserStatus m_userStatus;
    private ResGetCompetitionResult? m_resCompeResult;
    private bool m_isMoveDirectly, m_isReturnFromBattle;

    public float TransitionDuration => m_transitionDuration;

    private CompetitionRoom Room => m_state.RoomInfo!;
    private static CompeEffectManager Effects => CompeEffectManager.Instance;

    /// <summary>Tells the screen which room it shows. Called before it is shown.</summary>
    /// <param name="aUserStatus">as the list knows it</param>
    /// <param name="aIsMoveDirectly">no list lies below the room</param>
    public void Ready(int aTargetCompeId, CompeUserStatus aUserStatus, bool aIsMoveDirectly, bool aIsReturnFromBattle)
    {
        m_targetCompeId = aTargetCompeId;
        m_userStatus = aUserStatus;
        m_isMoveDirectly = aIsMoveDirectly;
        m_isReturnFromBattle = aIsReturnFromBattle;
    }

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Observable.Defer(() =>
    {
        Reset();
        return HomeTransitionEffect.Instance.ShowAndWaitEffect(m_transitionDuration, Color.White, isForce: false)
            .SelectMany(_ => LoadAll())
            .SelectMany(_ => _requestCompeInfoAsObservable(m_targetCompeId))
            .SelectMany(_ => m_matchingManager.Init(m_state, m_isReturnFromBattle))
            .SelectMany(_ => TakeStage())
            .TakeUntil(m_removed)
            .Take(1)
            .ThenShow(_ => _initView())
            .DefaultIfEmpty(false)
            .Do(isShown =>
            {
                if (!isShown) GiveUp(preview);
            }, _ => GiveUp(preview));
    });

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        if (!MainViewArgs.Instance.CompeNeedReconnect) return;
        MainViewArgs.Instance.CompeNeedReconnect = false;
        _reconnect(0);
    }

    /// <summary>After each change of the room's phase or of its members.</summary>
    public void UpdateView()
    {
        CompetitionState phase = Room.competitionState;
        if (phase != CompetitionState.STATE_BATTLE) Effects.StopEffectKeySpark();
        bool hasStarted = phase is CompetitionState.STATE_BATTLE or CompetitionState.STATE_AGGREGATE or CompetitionState.STATE_FINISH;
        if (Room.isJoined && hasStarted && m_state.ResultEffec == ECompeTopResultEffect.Init) MarkMyTeam();
        _checkAndPlayResultEffect(isFirstDisplay: false);
        m_mainButton.UpdateView(m_state);
        m_subButton.UpdateView(m_state, m_resCompeResult);
        m_tabMenu.UpdateTabView(m_state);
        m_justJoinList.UpdateView(m_state);
        m_countdown.UpdateView(m_state);
        m_guildIcon.UpdateView(m_state);
        m_entryCircle.UpdateView(m_state);
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        BtnBack2BtnOther = true;
        m_btnDetail.OnClickUnique(_ => CompeMenuManager.Instance.ShowDetail(aIsStack: true, m_state)).BindTo(this);
        m_btnClose.OnClickUnique(_ => Back()).BindTo(this);
        OnViewComplate.Add(static () => HomeTransitionEffect.Instance.HideEffect(-1));
    }

    protected override void DestructionStep() => m_disposableResume.Dispose();

    private void Reset()
    {
        m_disposableResume.Disposable = null;
        m_resCompeResult = null;
        m_isReconnecting = false;
        m_isOpenRemoveAndBackDialog = false;
        m_isFadeReturn = false;
        m_isLeaving = false;
        m_hasStage = false;
        m_onTapRemoveAndBack.Clear();
        m_state.Clear();
        if (!ObservableUserData.CompeWatchInfo.TryGetValue(m_targetCompeId, out CompeWatchInfo? watched))
            ObservableUserData.CompeWatchInfo[m_targetCompeId] = watched = new CompeWatchInfo();
        m_state.WatchInfo = watched;
    }

    private static IObservable<Unit[]> LoadAll() => Streams.WhenAll(
        Load<KyMasterDataAll>(),
        Load<KyMasterDataCompeReward>(),
        Load<KyMasterDataReward>(),
        Load<KyMasterDataChip>(),
        Load<KyMasterDataCard>(),
        Load<KyMasterDataCardSkill>(),
        Load<KyMasterDataHero>(),
        Load<KyMasterDataNgword>(),
        Load<KyMasterDataCustomRule>(),
        LoadText(TEXT_GROUP_INDEX.MAIN),
        LoadText(TEXT_GROUP_INDEX.NETWORK),
        ObservableUserData.GetHero(useCache: true),
        ObservableUserData.GetCard(useCache: true),
        ObservableUserData.GetDeck(useCache: true),
        ObservableUserData.GetFollowId(useCache: true),
        ObservableUserData.GetFollowerId(useCache: true),
        Effects.InitAndPreLoadEffect(),
        CompeResourceCache.Instance.PreLoadAsObservable());

    private void _initView()
    {
        MainViewArgs.Instance.CompeNeedReconnect = false;
        m_txtCompeName.Text = Room.Name();
        m_txtOwnerName.Text = Room.OwnerName();
        m_entryCircle.Init(m_state);
        m_justJoinList.Init();
        m_tabMenu.Init(m_state);
        m_subButton.Init(m_state);
        m_pushManager.Init(m_state);
        m_resultEffect.Init(m_state);
        m_startEffect.Init();
        m_finishEffect.Init();
        m_topPlayer.Init();
        ObservableUserData.BattleRegulationSwitchHolder(ObservableUserData.EBattleRegulationEditType.Compe);
        Effects.SetEnable(true);
        Effects.PlayEffectBg();
        Effects.PlayEffectKeyBlueLoop();
        Effects.PlayEffectKeyRedLoop();
        ShowHomeParticles(false);
        _checkAndPlayResultEffect(isFirstDisplay: true);
        // Its end can come at once, and leads on from all that stands above.
        m_countdown.Init(m_state, _onFinishCountdown);
        UpdateView();
    }

    private void MarkMyTeam()
    {
        if (m_state.MyTeam == CompetitionTeam.TEAM_RED) Effects.PlayEffectYourTeamRed();
        else if (m_state.MyTeam == CompetitionTeam.TEAM_BLUE) Effects.PlayEffectYourTeamBlue();
    }
}
