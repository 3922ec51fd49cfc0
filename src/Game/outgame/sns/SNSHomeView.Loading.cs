/*
 * Prepares the home screen as a chain of steps and decides whether it may open. LoadHighlight
 * fetches the main answer and Hold keeps it in m_ResGetHighlight, which the later steps read, so
 * it must come before them. Requests wrapped in Optional may fail unnoticed; other failures reach
 * BeforeDisplay, which logs them and keeps the screen shut. During the tutorial an empty answer
 * takes the place of the server's, and IsInService keeps the extra requests from being sent.
 */
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Sns;

// What is asked and loaded before the home screen is shown.
public sealed partial class SNSHomeView
{
    /// <summary>
    /// If the last answer came at 10:00, a request at 11:59 tells the server to ignore the follow
    /// missions and one at 12:00 does not. The starting value of m_GetfollowMissionTime lies so far
    /// back that the first request does not ignore them.
    /// </summary>
    private static readonly TimeSpan s_followMissionPause = TimeSpan.FromHours(2);

    private DateTime m_GetfollowMissionTime = DateTime.MinValue;
    /// <summary>
    /// Set only when the list has arrived, so a failed load is tried again at the next display.
    /// </summary>
    private bool m_IsGetJoinCompeList;
    private IDisposable? inviteComebackCampaignDisposer;

    /// <summary>
    /// Also false while no answer is held, so the steps that test it must run after LoadHighlight.
    /// </summary>
    private bool IsInService => IsTutorialFinished && m_ResGetHighlight is { isMaintenance: false };

    /// <summary>
    /// TellPenalty and IsOpen use m_ResGetHighlight without a null check and rely on LoadHighlight
    /// having set it. The false from Catch means the same to the caller as maintenance: the screen
    /// is not shown.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) =>
        InTurn([
            LoadTablesAndCaches, FromInviteComebackCampaignUrlSchemeStart, LoadHighlight,
            LoadBattleResult, LoadSecretMissions, LoadBmCompetition, LoadJoinedChatRooms, TellPenalty,
        ])
        .Select(_ => IsOpen())
        .Catch(static (Exception e) =>
        {
            RequestFailure.LogOthers(e);
            return Observable.Return(false);
        })
        .Unstoppable();

    /// <summary>Tells the server of a link that has called the player back, and listens for further ones.</summary>
    public IObservable<Unit> FromInviteComebackCampaignUrlSchemeStart() => Observable.Create<Unit>(observer =>
    {
        // The home may be displayed many times; without this each display would add another
        // listener for the same links.
        inviteComebackCampaignDisposer?.Dispose();
        InviteComebackCampaignController.Invoke(this, () =>
        {
            // The step ends only in this callback, so the chain waits for it. The first link is
            // marked complete before the listening for further ones begins.
            MainControl.Instance.UrlSchemeController.InviteComebackCampaign.Complete();
            inviteComebackCampaignDisposer = InviteComebackCampaignController.StartObserve(this).BindTo(this);
            observer.OnNext(Unit.Default);
            observer.OnCompleted();
        });
        return Disposable.Empty;
    });

    /// <summary>The server names a reward once. The pop-ups take out what they show, so the rest is still to be shown.</summary>
    internal static void KeepUnshownRewards(ResGetHighlight former, ResGetHighlight answer)
    {
        // What is left from before goes in front: a former 3 and a new 5 become 3, 5. The lists of
        // the new answer are changed in place, so both arguments must be different objects, or the
        // entries would be doubled.
        answer.rewardLoginIdList.InsertRange(0, former.rewardLoginIdList);
        answer.rewardLoginSerial.InsertRange(0, former.rewardLoginSerial);
        answer.rankingRewardList.InsertRange(0, former.rankingRewardList);
        answer.guildRankingRewardList.InsertRange(0, former.guildRankingRewardList);
        answer.comebackRewardIdList.InsertRange(0, former.comebackRewardIdList);
        // The list may hold only one entry for today. The former one is carried over only if the
        // new answer has none, and the entries of other days are not carried over.
        if (!answer.rewardLoginStraightList.Exists(static day => day.isToday))
            answer.rewardLoginStraightList.InsertRange(0, former.rewardLoginStraightList.Where(static day => day.isToday));
    }

    /// <summary>
    /// None of these is wrapped in Optional: the home cannot do without them, so a failure is left
    /// to the Catch in BeforeDisplay. The card table is added only when a new rank has been
    /// reached.
    /// </summary>
    private static IObservable<Unit> LoadTablesAndCaches() => Streams.WhenAll(
        HasReachedNewRank ? Load<KyMasterDataCard>() : Nothing(),
        Load<KyMasterDataAccount>(), Load<KyMasterDataNgword>(), Load<KyMasterDataCardExp>(), Load<KyMasterDataPelupelu>(),
        Load<KyMasterDataCardGacha>(), Load<KyMasterDataCardGachaTable>(), Load<KyMasterDataCardGachaPrice>(),
        Load<KyMasterDataAll>(), Load<KyMasterDataSeason>(),
        LoadText(TEXT_GROUP_INDEX.COMMON), LoadText(TEXT_GROUP_INDEX.INFOMATION), LoadText(TEXT_GROUP_INDEX.NETWORK),
        LoadText(TEXT_GROUP_INDEX.SEASON), LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableUserData.GetFollowId(true), ObservableUserData.GetFollowerId(true),
        ObservableUserData.GetBlockedId(true), ObservableUserData.GetBlockId(true),
        ObservableUserData.GetTimeReward(true), ObservableUserData.GetCardGacha(true), ObservableUserData.GetPushOption(true)).AsUnit();

    /// <summary>For what the home can do without.</summary>
    private static IObservable<Unit> Optional<T>(IObservable<T> request) => request.AsUnit().Catch(static (Exception _) => Nothing());

    private IObservable<Unit> LoadHighlight()
    {
        ObservableUserData.CalcNextFreeCardGachaPlayableDate();
        if (!IsTutorialFinished)
        {
            // The empty answer spares the later steps a null check, and no request is sent.
            m_ResGetHighlight = new ResGetHighlight();
            Refresh(m_ResGetHighlight);
            return Nothing();
        }
        var request = new ReqGetHighlight
        {
            lastUpdateDate = ObservableUserData.LastUpdateInfomation,
            ignoreFollowMission = ServerDateTime.Now() - m_GetfollowMissionTime < s_followMissionPause,
            isSuspendBattleAndLost = KySave.LoadSuspendBattleAndLost(),
            suspendBattleType = KySave.LoadSuspendBattleType(),
        };
        return ObservableSocket.Request(request).SelectMany(answer =>
        {
            // The answer is held before anything else is loaded. The server names a reward once,
            // so it must not be lost if LoadInformation fails.
            Hold(answer);
            if (!request.isSuspendBattleAndLost) KySave.ResetSuspendBattleAndLost();
            // In maintenance, or if the screen has gone meanwhile, neither the view nor the
            // competitions are touched.
            return LoadInformation().Where(_ => !IsDestroyed && !answer.isMaintenance)
                .Do(_ => Refresh(answer)).SelectMany(_ => LoadCompetitionsOnce());
        });
    }

    private void Hold(ResGetHighlight answer)
    {
        // The former answer must be merged before it is replaced. Afterwards both places share one
        // object, so what a pop-up takes out of it is gone from both.
        if (ObservableUserData.Highlight is { } former) KeepUnshownRewards(former, answer);
        m_ResGetHighlight = ObservableUserData.Highlight = answer;
        m_GetfollowMissionTime = ServerDateTime.Now();
        // Goes out as lastUpdateDate with the next request. An answer without news leaves the date
        // as it was.
        if (answer.infomation is { } news) ObservableUserData.LastUpdateInfomation = news.lastUpdate;
    }

    /// <summary>The server has counted the battle by now, at the latest for the highlight.</summary>
    private IObservable<Unit> LoadBattleResult() => !ObservableUserData.LacksBattleResult || !IsInService ? Nothing() : Optional(ObservableSocket
        .Request(new ReqUser { userId = ObservableUserData.User!.userId })
        .SelectMany(static answer => ObservableUserData.GetTimeReward(useCache: false).Do(_ => ObservableUserData.User = answer.user))
        .Do(_ =>
        {
            // Reached only when both the user and the time reward have arrived. After a failure,
            // which Optional hides, the flag stays set and the next display asks again.
            ObservableUserData.LacksBattleResult = false;
            UpdateTimeReward(true);
            MainControl.Instance.PlayerInfo().UpdateView();
        }));

    private IObservable<Unit> LoadCompetitionsOnce() =>
        m_IsGetJoinCompeList ? Nothing() : ObservableUserData.GetJoinCompeList().Do(_ => m_IsGetJoinCompeList = true);

    private IObservable<Unit> LoadSecretMissions() => isSecretMissionEnabled && IsInService
        ? Optional(ObservableSocket.Request(new ReqCheckSecretMission()).Do(answer => m_ResCheckSecretMission = answer))
        : Nothing();

    /// <summary>
    /// A failed request leaves the field as it was. ShowBmCompetitionRewards empties it once the
    /// rewards are taken.
    /// </summary>
    private IObservable<Unit> LoadBmCompetition() => isBmCompetitionEnabled && IsInService
        ? Optional(ObservableSocket.Request(new ReqGetBmCompetition()).Do(answer => m_ResGetBmCompetition = answer))
        : Nothing();

    private IObservable<Unit> LoadJoinedChatRooms() => isLoungeEnabled && IsInService ? CheckJoinedChatRoom() : Nothing();

    private IObservable<Unit> CheckJoinedChatRoom() => Optional(ObservableSocket.Request(new ReqCheckJoinedChatRoom()).Do(answer =>
    {
        // The time line is updated too, because its lounge sign depends on the invitations in this
        // answer.
        m_ResCheckJoinedChatRoom = ObservableUserData.JoinedChatRoom = answer;
        UpdateLounge();
        UpdateTimeLine();
    }));

    /// <summary>
    /// Brings the user's rank and points up to date, then warns of a penalty if there is one. The
    /// values are copied if a penalty is set, even with 0 points, or if the points are above 0;
    /// with no penalty and 0 points the user keeps the old ones.
    /// </summary>
    private IObservable<Unit> TellPenalty()
    {
        ResGetHighlight answer = m_ResGetHighlight!;
        bool isPunished = answer.penaltyState != ResGetHighlight.PenaltyState.None;
        if (!isPunished) ObservableUserData.AdaptUser(null);

        // A season may have begun since the login.
        if ((isPunished || answer.battlePoint > 0) && ObservableUserData.User is { } user)
            (user.battleRank, user.battlePoint) = (answer.battleRank, answer.battlePoint);
        MainControl.Instance.PlayerInfo().UpdateView();
        if (!isPunished) return Nothing();
        string warning = answer.penaltyState switch
        {
            ResGetHighlight.PenaltyState.Notice => KyMasterDataText.GetText(TX_DISCONNECTION_WARNING00),
            ResGetHighlight.PenaltyState.Penalty1 => KyMasterDataText.GetText(TX_DISCONNECTION_WARNING01),
            _ => "",
        };
        // The chain waits here for the player's answer, and Take(1) ends the step with it.
        return OutgameDialogManager.Instance.ShowInfomationDialogAsObservable(
            KyMasterDataText.GetText(TX_DISCONNECTION_WARNING_TITLE), warning, null, KyMasterDataText.GetText(TX_HOME_COMMON_CONFIRM)).Take(1);
    }

    private bool IsOpen()
    {
        if (!m_ResGetHighlight!.isMaintenance) return true;
        WindowsManager.Instance.Show<MaintenanceDialog>();
        return false;
    }
}
