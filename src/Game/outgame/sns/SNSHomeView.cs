/*
 * Runs the home screen: it switches buttons on by master data, fills badges, rewards and banner,
 * and lets the hero speak. Refresh redraws the screen from a highlight answer, while
 * BeforeDisplayOnBack repeats a smaller set of updates when the player returns from another view.
 * The held answer is shared state: the update methods for missions and presents change its counts
 * along with the badges, and RewardNum and MissionNews read them back. FrameStep drives the reward
 * countdown and the banner.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Sns.Lounge;
using message;

namespace Main.Sns;

/// <summary>The home screen: buttons and a banner around the player's hero.</summary>
public sealed partial class SNSHomeView : MainContentView
{
    /// <summary>
    /// Groups handed to the hero's PlayVoice. GreetingVoices and ChosenVoices are also requests,
    /// which SelectAndPlayVoice may replace with a more fitting group.
    /// </summary>
    private const int GreetingVoices = 80, RankUpVoices = 86, RankDownVoices = 87;
    private const int MissionVoices = 88, PresentVoices = 89, NewsVoices = 90, ChosenVoices = 81, PairVoices = 104;
    private const string PairEffect = "fx_mg00_vareri_home_00";

    public Home m_Home = new();
    public SNSButtonManager m_ButtonManager = null!;
    public Banner m_Banner = new();
    public BatteryStatus m_BatteryStatus = null!;

    /// <summary>An empty one while the home's tutorial is unfinished; none before the first display.</summary>
    private ResGetHighlight? m_ResGetHighlight;
    private ResCheckSecretMission? m_ResCheckSecretMission;
    private ResGetBmCompetition? m_ResGetBmCompetition;
    private ResCheckJoinedChatRoom? m_ResCheckJoinedChatRoom;

    /// <summary>What the hero says at the next refresh; 0 for nothing.</summary>
    public int PlayVoiceGroupId { get; set; }

    /// <summary>The next chain of pop-ups shows nothing.</summary>
    public bool IgnoreOnViewComplete { get; set; }

    /// <summary>Told at the end of each chain of pop-ups whether it has shown a window.</summary>
    public Action<bool>? OnViewCompleteEnd { get; set; }

    /// <summary>
    /// Stays false until RegisterButtons has run, and also if the current layout has no lounge
    /// button. The two properties below ask the master data at each read instead.
    /// </summary>
    public bool isLoungeEnabled { get; private set; }
    public bool isSecretMissionEnabled => IsSwitchedOn(vdx_Param_All_ID.SECRET_MISSION_PARAM_FOR_CLIENT);
    public bool isBmCompetitionEnabled => IsSwitchedOn(vdx_Param_All_ID.BM_COMPETITION_PARAM_FOR_CLIENT);

    /// <summary>How many presents wait.</summary>
    public int RewardNum => m_ResGetHighlight?.rewardCnt ?? 0;

    /// <summary>What the flag on the button of the missions stands for.</summary>
    public (int New, int Completed) MissionNews =>
        (m_ResGetHighlight?.newMissionCnt ?? 0, m_ResGetHighlight?.achievedMissionCnt ?? 0);

    /// <summary>
    /// Null if the footer holds no view of this type, so users have to test it first.
    /// </summary>
    private static Account.Hero.HeroListView? HeroList => FooterMenu.Instance.HeroListView as Account.Hero.HeroListView;

    private static bool IsTutorialFinished =>
        KyGameStatus.Instance.tutorials.Contains((int)structure.TutorialId.TUTORIAL_HOME_SEQUENTIAL_ID_END);

    /// <summary>The last battle has brought the player higher than ever, or than ever in this season.</summary>
    private static bool HasReachedNewRank =>
        KyGameStatus.Instance.rankBattleResult is { isMostRankUp: true } or { isMostSeasonRankUp: true };

    /// <summary>
    /// The current layout must have been chosen before this is called, because RegisterButtons
    /// works on the buttons that the manager answers with at that time.
    /// </summary>
    public void RegisterButtonsCallBack() =>
        ObservableMasterData.Load<KyMasterDataAll>().Subscribe(_ => RegisterButtons(), static _ => { }).BindTo(this);

    public void UpdateRewardBox(int rewardNum)
    {
        // Without a held answer the assignment is skipped and just the badge changes; RewardNum
        // then still gives 0.
        m_ResGetHighlight?.rewardCnt = rewardNum;
        m_ButtonManager.RewardBox.ShowCount(rewardNum);
    }

    public void UpdateMission(int newMissionNum, int achievedMissionNum)
    {
        m_ResGetHighlight?.newMissionCnt = newMissionNum;
        m_ResGetHighlight?.achievedMissionCnt = achievedMissionNum;
        // Completed missions go before new ones: with 5 new and 2 completed the badge shows 2, and
        // the 5 appear only when none is completed.
        m_ButtonManager.Mission.ShowCount(achievedMissionNum > 0 ? achievedMissionNum : newMissionNum);
    }

    /// <summary>
    /// Clears the new missions alone; the badge stays lit if completed ones are still held.
    /// </summary>
    public void AlreadyReadMission() => UpdateMission(0, m_ResGetHighlight?.achievedMissionCnt ?? 0);
    public void UpdateCommunity() => m_ButtonManager.Community.HasBadge = false;

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        // The chat rooms are asked for only on return from the lounge. The parameter is read
        // afresh besides the value stored at registration, and both must allow it.
        if (isLoungeEnabled && IsTutorialFinished && preview is LoungeView && IsSwitchedOn(vdx_Param_All_ID.LOUNGE_ENABLED))
            CheckJoinedChatRoom().Subscribe().BindTo(this);
        UpdateTop();
        UpdateHighlight();
        UpdateTimeLine();
        // False keeps the present list, including removals made since the last full refresh.
        UpdateTimeReward(false);
        m_BatteryStatus.SetBatteryStatus();
    }

    protected override void StartStep()
    {
        m_Banner.m_ScrollRectPaginator.PageChanged.Add(_ => m_secondsOnPage = 0);
        OnViewComplate.Add(OnViewComplateProc);
        OnSameViewGo.Add(OnViewComplateProc);
        m_Banner.m_seasonIconPanel.SetActive(false);
        base.StartStep();
    }

    protected override void EnablingStep() => Repage();

    protected override void FrameStep()
    {
        StepCountDown();
        StepBanner();
    }

    /// <summary>
    /// A missing row counts as switched off, like a param1 of 0 or less.
    /// </summary>
    private static bool IsSwitchedOn(string parameter) => KyMasterDataAll.GetById(parameter) is { param1: > 0 };

    /// <summary>
    /// Gives one value and then ends. InTurn starts from it, since an empty sequence there would
    /// keep the first step from being made.
    /// </summary>
    private static IObservable<Unit> Nothing() => Observable.Return(Unit.Default);

    /// <summary>Each step is made, and begins, when the one before it has ended. One value after the last.</summary>
    private IObservable<Unit> InTurn(IEnumerable<Func<IObservable<Unit>>> steps) =>
        steps.Aggregate(Nothing(), (before, step) => before.Where(_ => !IsDestroyed).SelectMany(_ => step().DefaultIfEmpty().LastAsync()));

    private void RegisterButtons()
    {
        if (m_ButtonManager.Lounge is { } lounge)
        {
            isLoungeEnabled = IsSwitchedOn(vdx_Param_All_ID.LOUNGE_ENABLED);
            lounge.HasBadge = false;
            lounge.Show(isLoungeEnabled);
            // Being shown and being tappable are decided apart: the parameter shows the button,
            // but it reacts only if its manager is valid.
            lounge.m_Button.Interactable = LoungeMenuManager.IsValid;
            lounge.m_Button.OnClickUnique(static _ => LoungeMenuManager.Instance.ShowMenuLounge(true)).BindTo(this);
        }
        // Hidden at first; Refresh calls UpdatePeluPelu only once the tutorial is finished.
        m_ButtonManager.PeluPelu.Show(false);
        if (m_ButtonManager.StageMaker is { } stageMaker)
        {
            stageMaker.Show(IsSwitchedOn(vdx_Param_All_ID.STAGEMAKER_ENABLED));
            stageMaker.m_Button.Interactable = KyStageMakerViewManager.IsValid;
            stageMaker.m_Button.OnClickUnique(static _ => KyStageMakerViewManager.Instance.ShowMainSceneMenu(true)).BindTo(this);
        }
        m_ButtonManager.BroadcastLink?.Show(false);
    }

    private void Refresh(ResGetHighlight answer)
    {
        // During the tutorial the banner is kept off, and PeluPelu, banner content and battery are
        // not updated.
        bool isFull = IsTutorialFinished;
        SetVisibleBanner(isFull);
        UpdateTop();
        UpdateHighlight();
        UpdateTimeReward(true);
        UpdateTimeLine();
        UpdateMission(answer.newMissionCnt, answer.achievedMissionCnt);
        UpdateCommunity();
        UpdateRewardBox(answer.rewardCnt);
        if (isFull)
        {
            UpdatePeluPelu();
            UpdateBanner();
            m_BatteryStatus.SetBatteryStatus();
        }
        // Has to follow the badge updates above, because Greeting decides by the badges of
        // missions, presents and highlights.
        SelectAndPlayVoice();
        // Has to come after the voice: it resets the flag by which SelectAndPlayVoice chooses
        // PairVoices.
        UpdateAddedEffect();
    }

    private void SelectAndPlayVoice()
    {
        // Any other request passes through unchanged, and 0 stays 0, which means silence.
        int group = PlayVoiceGroupId switch
        {
            GreetingVoices => Greeting(),
            ChosenVoices when HeroList != null && HeroList.IsVareriEffect => PairVoices,
            _ => PlayVoiceGroupId,
        };
        // A request serves one refresh; without this the hero would repeat it at the next one.
        PlayVoiceGroupId = 0;
        if (group != 0) World.HeroManager.Instance.currentHomeHero.PlayVoice(group);
    }

    private static void UpdateAddedEffect()
    {
        // The flag is reset after the effect is sent, so one pairing plays it once.
        if (HeroList == null || !HeroList.IsVareriEffect) return;
        World.HeroManager.Instance.currentHomeHero.SendEffect(PairEffect);
        HeroList.ResetVareriEffect();
    }

    /// <summary>The hero speaks of what matters most.</summary>
    private int Greeting()
    {
        // The first match wins, so a new best rank is announced even while missions and presents
        // wait.
        if (HasReachedNewRank) return RankUpVoices;
        if (KyGameStatus.Instance.rankBattleResult is { isRankDown: true }) return RankDownVoices;
        if (m_ButtonManager.Mission.HasBadge) return MissionVoices;
        if (m_ButtonManager.RewardBox.HasBadge) return PresentVoices;
        return m_ButtonManager.Highlight.HasBadge ? NewsVoices : GreetingVoices;
    }
}
