/*
 * Decides, for steps of the home screen's window chain, whether there is anything to show. Each
 * step looks at the PopupRun and returns either the stream of run.Show or Nothing(). Reward lists
 * are emptied as they are handed over, and login banners are held back by the times kept in
 * m_loginPopupRead.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Windows;
using Network.WebSocket;
using static message.ResGetHighlight;

namespace Main.Sns;

// The steps of the chain of windows that show banners, rewards and the review prompt.
public sealed partial class SNSHomeView
{
    /// <summary>When each login banner was last shown, in Unix seconds.</summary>
    private Dictionary<int, long>? m_loginPopupRead;

    private static IObservable<Unit> ShowLoginRewards(PopupRun run) =>
        run.Answer.rewardLoginIdList.Count > 0 || run.Answer.rewardLoginStraightList.Exists(static day => day.isToday)
            ? run.Show<LoginRewardGet, message.ResGetHighlight>(run.Answer)
            : Nothing();

    private static IObservable<Unit> ShowLoginCampaigns(PopupRun run) => run.Answer.rewardLoginSerial.Count > 0
        ? run.Show<LoginRewardSerial, List<RewardLoginSerial>>(TakeAll(run.Answer.rewardLoginSerial))
        : Nothing();

    private static IObservable<Unit> ShowReviewPrompt(PopupRun run)
    {
        structure.User user = ObservableUserData.User!;
        if (!run.isMostRankUpForReview) return Nothing();
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.HOME_REVIEW_REMINDER_RANK) is not { } lowest) return Nothing();
        int resetVersion = (int)(KyMasterDataAll.GetById(vdx_Param_All_ID.HOME_REVIEW_REMINDER_ANDROID_RESET_VER)?.param1 ?? 0);
        bool isDue = ReviewReminder.IsDue(user.reviewFlg, MainUtility.BundleVersionToNumber(), resetVersion);
        // The lowest rank is included: with a param1 of 10, rank 9 gets no prompt and rank 10
        // does.
        return isDue && (int)user.battleRank >= (int)lowest.param1 ? run.Show<ReviewReminder, Common.VoidItem>(default!) : Nothing();
    }

    private static IObservable<Unit> ShowRewards(PopupRun run, List<int>? rewardIds,
        TEXT_ID_MAIN title = TEXT_ID_MAIN.TX_SIMPLE_REWARD_GET_TITLE) =>
        rewardIds is { Count: > 0 }
            ? run.Show<SimpleRewardGet, SimpleRewardGet.Item>(new SimpleRewardGet.Item(groupBy: false, TakeAll(rewardIds), title))
            : Nothing();

    /// <summary>
    /// The window gets a list of its own and the source is left empty, so the same answer does not
    /// show its rewards twice.
    /// </summary>
    private static List<T> TakeAll<T>(List<T> list)
    {
        List<T> taken = [.. list];
        list.Clear();
        return taken;
    }

    private IObservable<Unit> ShowLoginBanners(PopupRun run)
    {
        Dictionary<int, long> read = m_loginPopupRead ??= KySave.LoadHomeMap<int, long>(ESaveId.HomeLoginPopupRead);
        List<LoginPopupInfo> offered = run.Answer.loginPopup;
        // Forgetting ids that are no longer offered makes a banner that returns count as never
        // shown: with 1 and 2 remembered and 2 and 3 offered, 1 is dropped.
        List<int> withdrawn = [.. read.Keys.Except(offered.Select(static banner => banner.id))];
        foreach (int id in withdrawn) read.Remove(id);
        // Chosen by the old times, so this must come before the loop that overwrites them; an id
        // without an entry is judged with 0.
        List<LoginPopupInfo> due =
            [.. offered.Where(banner => banner.IsPopup(read.GetValueOrDefault(banner.id))).OrderBy(static banner => banner.order)];
        foreach (LoginPopupInfo banner in due) read[banner.id] = ServerDateTime.Now().ToUnixTime();

        void Save() => KySave.SaveHomeMap(ESaveId.HomeLoginPopupRead, read);
        // The new times are in memory already, but are saved only when the windows complete;
        // withdrawn ids are saved along with them.
        if (due.Count > 0) return run.Show<LoginBannerPopup, List<LoginPopupInfo>>(due).Do(static _ => { }, Save);
        if (withdrawn.Count > 0) Save();
        return Nothing();
    }
}
