/*
 * Runs the windows of the home screen one after another once the screen is at rest.
 * OnViewComplateProc makes a PopupRun, which carries the answer and remembers whether something
 * was shown, and passes it to each step; a step with nothing to show returns Nothing and the next
 * one follows. UntilClosed makes a window into a step that ends when it closes. EndPopups then
 * starts the balloons, and at the very end listeners are told and ReadAhead begins.
 */
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;

namespace Main.Sns;

// The chain of windows that may open when the home screen has come to rest. It also runs when the player comes back to the screen,
// with the same answer, so a step takes out of the answer what it shows.
public sealed partial class SNSHomeView
{
    /// <summary>
    /// These three stay null until their step first begins and are then kept, so that a later run
    /// does not start a second observer.
    /// </summary>
    private UrlSchemeInviteController<Events.DetectionInviteBattle>? urlSchemeInviteBattleController;
    private UrlSchemeInviteController<Events.DetectionInviteStageMaker>? urlSchemeInviteStageMakerController;
    private PeluPeluIdLinkageSchemeController? peluPeluIdLinkageSchemeController;
    /// <summary>
    /// Set when the window has closed; after that this view does not ask for the message again.
    /// </summary>
    private bool m_EmgMesageHasRead;

    private static bool HasDestination => KyGameStatus.Instance.menuDestination != KyGameStatus.EMenuDestination.Top;

    public void OnViewComplateProc()
    {
        // The run keeps this answer to its end, even if m_ResGetHighlight is replaced meanwhile.
        // The new rank is read here, before ShowRankUp clears rankBattleResult.
        var run = new PopupRun(m_ResGetHighlight!, !IsTutorialFinished, HasReachedNewRank);
        Func<PopupRun, IObservable<Unit>>[] steps =
        [
            SwitchOnComebackReminder,
            ShowEmergencyMessage,
            ShowLoginBanners,
            ShowLoginRewards,
            ShowLoginCampaigns,
            ShowRankUp,
            ShowReviewPrompt,
            ShowFollowLimit,
            static run => ShowRewards(run, run.Answer.rankingRewardList, TEXT_ID_MAIN.TX_SIMPLE_REWARD_GET_SEASON),
            static run => ShowRewards(run, run.Answer.guildRankingRewardList, TEXT_ID_MAIN.TX_SIMPLE_REWARD_GET_GUILD),
            run => ShowRewards(run, isSecretMissionEnabled ? m_ResCheckSecretMission?.rewardIdList : null),
            ShowBmCompetitionRewards,
            static run => ShowRewards(run, run.Answer.comebackRewardIdList),
            ShowSeasonRankReset,
            OpenUnreadNews,
            TellOfLinkage,
            FollowInvitations,
        ];
        // The test is made when a step's turn comes, not when the list is built, so
        // IgnoreOnViewComplete set in the middle of a run skips the steps that are left.
        InTurn(steps.Select(step => (Func<IObservable<Unit>>)(() => run.isTutorial || IgnoreOnViewComplete ? Nothing() : step(run))))
            .Do(_ => EndPopups(run))
            .Finally(() =>
            {
                // Finally also runs after a failure or when the run is cut off, so listeners are
                // told in those cases too. ReadAhead itself checks whether the screen has been
                // destroyed.
                OnViewCompleteEnd?.Invoke(run.isShowWindow);
                ReadAhead();
            })
            .Subscribe(static _ => { }, Network.RequestFailure.LogOthers)
            .BindTo(this);
    }

    /// <param name="open">shows a window, and is given what to call when that has closed</param>
    private static IObservable<Unit> UntilClosed(Action<Action> open) => Observable.Create<Unit>(observer =>
    {
        // Gives no value, only the end. Work that follows a window therefore belongs in a
        // completion handler, as in ShowEmergencyMessage. Unsubscribing does not close the window.
        open(observer.OnCompleted);
        return Disposable.Empty;
    });

    private static bool HasWindow<TWindow>() where TWindow : Component => WindowsManager.Instance.Get<TWindow>() != null;

    private static IObservable<Unit> SwitchOnComebackReminder(PopupRun run)
    {
        if (IsSwitchedOn(vdx_Param_All_ID.ADJUST_IOS_REQUEST_TRACKING_ENABLE)) FoxUtility.requestTracking();
        KyLocalNotification.SetEnable(KyLocalNotification.Type.Comeback, true);
        return Nothing();
    }

    private IObservable<Unit> ShowEmergencyMessage(PopupRun run)
    {
        int id = run.Answer.emergencyId;
        if (id <= 0 || m_EmgMesageHasRead || !EmergencyMessageWindow.NeedToDiaplay(id)) return Nothing();
        // A failed request becomes an empty one, so the chain goes on and m_EmgMesageHasRead stays
        // false: the next run asks again. The same holds for a message that was withdrawn.
        return ObservableSocket.Request(new ReqEmergencyMessage())
            .Catch(static (Exception _) => Observable.Empty<ResEmergencyMessage>())
            .Where(static message => message.id > 0)        // else it was withdrawn meanwhile
            .Select(static message => new EmergencyMessageWindow.Content(message.id, message.subject, message.contents, message.repeat))
            .SelectMany(content => run.Show<EmergencyMessageWindow, EmergencyMessageWindow.Content>(content)
                .Do(static _ => { }, () => m_EmgMesageHasRead = true));
    }

    private static IObservable<Unit> ShowRankUp(PopupRun run)
    {
        KyGameStatus.RankBattleResult? result = KyGameStatus.Instance.rankBattleResult;
        // Taken out even if there is nothing to show, so that coming back to the home does not
        // celebrate the same battle twice.
        KyGameStatus.Instance.rankBattleResult = null;
        if (result is null || !(result.isMostRankUp || result.isMostSeasonRankUp)) return Nothing();
        // A best rank of the season alone opens the window too, but leaves the battle menu and the
        // cards as they are.
        if (result.isMostRankUp)
        {
            FooterMenu.Instance.BattleMenuView!.JustNow = ObservableUserData.User!.battleRank;
            FooterMenu.Instance.SetRedrawFlgViewCard();
        }
        return run.Show<BattleRankUp, (structure.BattleRank, bool, bool)>(
            (ObservableUserData.User!.battleRank, result.isMostRankUp, result.isMostSeasonRankUp));
    }

    private static IObservable<Unit> ShowFollowLimit(PopupRun run)
    {
        int before = KySave.LoadHomeValue(ESaveId.HomePreFolowerNum, 0, -1);
        if (before < 0) return Nothing();
        int limit = KyMasterDataAll.Instance.GetMaxFollowNum(run.Answer.maxFollowerNum);
        // Compares the limits, not the follower numbers behind them. If 40 and 60 gave the same
        // limit, 60 would be saved and no window opened.
        bool isRaised = KyMasterDataAll.Instance.GetMaxFollowNum(before) < limit;
        // Saved whether or not the limit has risen. The window depends on the saving, since
        // otherwise it would come again at each run.
        bool isSaved = KySave.SaveHomeValue(ESaveId.HomePreFolowerNum, run.Answer.maxFollowerNum);
        return isSaved && isRaised ? run.Show<FollowLimitUp, int>(limit) : Nothing();
    }

    private static IObservable<Unit> ShowSeasonRankReset(PopupRun run)
    {
        if (KyMasterDataSeason.GetCurrentRankedSeason()?.season is not { start_rank_reset_image_url: not 0 } season) return Nothing();
        // The window is looked for before the season is marked as seen, so a scene without it
        // leaves the notice for another time.
        if (KySave.LoadHomeValue(ESaveId.StartSeasonRankResetId, 0) == season.id || !HasWindow<StartSeasonRankReset>()) return Nothing();
        // Marked before the request: if that fails, the step ends quietly and does not return for
        // this season.
        KySave.SaveHomeValue(ESaveId.StartSeasonRankResetId, season.id);
        string picture = KyMasterDataText.GetText(TEXT_GROUP_INDEX.SEASON, season.start_rank_reset_image_url);
        return ObservableSocket.Request(new ReqGetRankResetInfo())
            .Catch(static (Exception _) => Observable.Empty<ResGetRankResetInfo>())
            .SelectMany(reset => UntilClosed(closed =>
            {
                HomeTransitionEffect.Instance.HideEffect(-1);
                WindowsManager.Instance.Get<StartSeasonRankReset>()!.SetData(
                    picture, ObservableUserData.User!.battlePoint, reset.battlePointBeforeReset, reset.isChangedBattlePoint);
                WindowsManager.Instance.Show<StartSeasonRankReset>(closed);
            }));
    }

    private IObservable<Unit> ShowBmCompetitionRewards(PopupRun run)
    {
        if (!isBmCompetitionEnabled || m_ResGetBmCompetition is not { bmCompetitionReward.Count: > 0 } won) return Nothing();
        // Emptied before the window opens, so that a return to the home does not show the rewards
        // again; won still holds them for this run.
        m_ResGetBmCompetition = null;
        ObservableUserData.User!.moneyFree = won.moneyFree;
        MainControl.Instance.PlayerInfo().UpdateView();
        return run.Show<BmCompetitionRewardWindow, List<structure.BmCompetitionReward>>(won.bmCompetitionReward);
    }

    /// <summary>Once for each notice.</summary>
    private IObservable<Unit> OpenUnreadNews(PopupRun run)
    {
        List<int> unread = UnreadNews.Load();
        List<int> opened = unread.Count == 0 ? [] : KySave.LoadHomeValues<int>(ESaveId.HomeAlreadyAutoOpenUnreadHighlight);
        // With 4, 5, 6 unread and 4 opened before, 5 and 6 are fresh and 4, 5, 6 are saved. With
        // nothing unread an empty list is saved, so the old ids do not pile up.
        List<int> fresh = [.. unread.Except(opened)];
        if (unread.Count == 0 || fresh.Count > 0)
            KySave.SaveHomeValues<int>(ESaveId.HomeAlreadyAutoOpenUnreadHighlight, [.. opened, .. fresh]);
        if (fresh.Count == 0) return Nothing();
        run.CountWindow();
        // Keeps EndPopups from starting the balloons, which would be used up while the player is
        // looking at the news.
        run.HasOpenedNews = true;
        m_ButtonManager.Highlight.Tap();
        return Nothing();
    }

    private IObservable<Unit> FollowInvitations(PopupRun run)
    {
        // While the player is being led to another menu nothing is begun. The fields stay null, so
        // a later run without a destination begins then.
        if (HasDestination) return Nothing();
        urlSchemeInviteBattleController ??= Begin(new UrlSchemeInviteBattleController());
        urlSchemeInviteStageMakerController ??= Begin(new UrlSchemeInviteStageMakerController());
        return Nothing();
    }

    /// <summary>Of one that ended before the home was there, and of those to come.</summary>
    private IObservable<Unit> TellOfLinkage(PopupRun run)
    {
        if (peluPeluIdLinkageSchemeController is not null) return Nothing();
        // Kept in the field before anything is started, so that this step does its work once for
        // the view.
        peluPeluIdLinkageSchemeController = new();
        peluPeluIdLinkageSchemeController.StartObserve(SceneObject);
        peluPeluIdLinkageSchemeController.Invoke();
        return Nothing();
    }

    private UrlSchemeInviteController<T> Begin<T>(UrlSchemeInviteController<T> invitations)
    {
        // Listens for what is to come first, then handles an invitation that is already waiting.
        invitations.StartObserve(this);
        if (invitations.CanInvoke) invitations.InvokeSafe(this);
        return invitations;
    }

    private void EndPopups(PopupRun run)
    {
        // The wish to skip the pop-ups holds for one run only.
        IgnoreOnViewComplete = false;
        // Starting the balloons saves the dates of what they quote, so they are held back while
        // the player is on the way elsewhere.
        if (!HasDestination && !run.HasOpenedNews)
        {
            StartBalloonHighlight();
            StartBalloonTimeLine();
        }
        FooterMenu.Instance.SetGachaBadge();
    }

    /// <summary>One run of the chain.</summary>
    private sealed record PopupRun(ResGetHighlight Answer, bool isTutorial, bool isMostRankUpForReview)
    {
        /// <summary>
        /// Handed to the listeners of OnViewCompleteEnd when the run is over.
        /// </summary>
        public bool isShowWindow { get; private set; }

        /// <summary>The balloons, which are shown once, then wait until the player is back.</summary>
        public bool HasOpenedNews { get; set; }

        /// <summary>Something is about to be shown: the player stays at home for it.</summary>
        public void CountWindow()
        {
            isShowWindow = true;
            HomeTransitionEffect.Instance.HideEffect(-1);
        }

        /// <summary>Ends when the window has closed, and at once in a scene without it.</summary>
        public IObservable<Unit> Show<TWindow, TItem>(TItem item) where TWindow : BaseWindow<TItem>
        {
            // Tested before CountWindow, so a window that is missing from the scene does not count
            // as shown.
            if (!HasWindow<TWindow>()) return Nothing();
            CountWindow();
            return UntilClosed(closed => WindowsManager.Instance.Show<TWindow, TItem>(item, closed));
        }
    }
}
