using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using structure;

namespace Main.Sns.Follow;

// The server sends a page at a time. What those have written who block or are blocked is left out here.
public sealed partial class FollowPanel
{
    private const int MostRequests = 5;

    private readonly Signal<Unit> m_nextPage = new();
    private bool m_isRequestingPastTweet, m_isNoTweetOfPast;

    /// <summary>Where the next page begins: the smallest id of the last one, or 0.</summary>
    private long m_lastTweetId;

    /// <summary>As the last answer gave them. They go back for the player's own posts.</summary>
    private long m_lastSeqId, m_lastRegDt;

    private static KyMasterDataAllRecord Pages => KyMasterDataAll.GetRequired(vdx_Param_All_ID.HOME_TIMELINE_PARAM);

    /// <summary>Each answer on the way to a page that has something to show: the last one is that page.</summary>
    public IObservable<ResGetTweet> Request(ReqGetTweet request) => Request(request, 1);

    private static bool IsUnwanted(int userId) => ObservableUserData.IsBlock(userId) || ObservableUserData.IsBlocked(userId);

    private static void RemoveUnwanted(ResGetTweet page)
    {
        page.tweetInfo.RemoveAll(static tweet => IsUnwanted(tweet.userId));
        foreach (TweetInfo tweet in page.tweetInfo) tweet.reply.RemoveAll(static reply => IsUnwanted(reply.userId));
        page.arenaRoom.RemoveAll(static room => IsUnwanted(room.userId));
        page.customRoom.RemoveAll(static room => IsUnwanted(room.userId));
        page.chatRoom.RemoveAll(static room => IsUnwanted(room.userId));
        page.stageMakerTweetInfo.RemoveAll(static stage => IsUnwanted(stage.tweetInfo!.userId));
    }

    private IObservable<ResGetTweet> Request(ReqGetTweet request, int count) => ObservableSocket.Request(request).SelectMany(page =>
    {
        int sent = page.tweetInfo.Count;
        m_lastTweetId = sent == 0 ? 0 : page.tweetInfo.Min(static tweet => tweet.id);
        RemoveUnwanted(page);
        IObservable<ResGetTweet> here = Observable.Return(page);
        if (count == MostRequests) return here;
        if (sent < (int)Pages.param1)
        {
            m_isNoTweetOfPast = true;
            return here;
        }
        if (page.tweetInfo.Count + page.arenaRoom.Count + page.customRoom.Count > 0) return here;
        request.offsetId = m_lastTweetId;
        return here.Concat(Request(request, count + 1));
    });

    /// <summary>Loads a page and shows it. One value when that is done, has failed or was given up for another page.</summary>
    /// <param name="filter">the id of a tag, 0 or one of the fixed filters</param>
    /// <param name="aOffset">the smallest id that is shown; 0 for the newest page, which takes the place of all rows</param>
    private IObservable<Unit> _reqGetTweet(int filter, long aOffset, long lastSeqId, long lastRegDt) => Observable.Defer(() =>
    {
        // A page that is under way belongs to what was shown before.
        m_nextPage.OnNext(Unit.Default);
        bool isFirst = aOffset < 1;
        if (isFirst) (m_isNoTweetOfPast, m_lastTweetId) = (false, 0);
        m_isRequestingPastTweet = true;
        var request = new ReqGetTweet { offsetId = aOffset, hashTag = Math.Max(filter, 0) };
        if (filter == FILTER_ID_FAVORITE) request.filterOption = ReqGetTweet.FilterOption.FavoriteFollow;
        if (filter == FILTER_ID_ONLY_MY_TWEET)
        {
            request.filterOption = ReqGetTweet.FilterOption.Myself;
            (request.lastSeqId, request.lastRegDt) = (lastSeqId, lastRegDt);
        }
        return Request(request)
            .TakeUntil(m_nextPage)
            .LastOrDefaultAsync()
            .Do(page =>
            {
                if (page is not null) Show(page, isFirst);
            })
            .Select(static _ => Unit.Default)
            .Catch(Observable.Return(Unit.Default))
            .Finally(() => m_isRequestingPastTweet = false);
    });

    private void Show(ResGetTweet page, bool isFirst)
    {
        (m_lastSeqId, m_lastRegDt) = (page.lastSeqId, page.lastRegDt);
        followList.LoadPanelData(page.tweetInfo, page.arenaRoom, page.customRoom, page.chatRoom, page.stageMakerTweetInfo, isFirst);
        lastUpdate = ServerDateTime.Now();
        if (followList.DataSource.Count(static row => row.itemType != SNSTweetItem.EItemType.Reply) >= (int)Pages.param2)
            m_isNoTweetOfPast = true;
        ShowRecommended(followList.DataSource.Count == 0);
        NoteVisit();
        m_timeLineView.UpdateFollowTab(page, hasInvitations: isFirst && LastFilterId == 0);
        BtnScrollToTop? toTop = isFirst ? GetComponentInChildren<BtnScrollToTop>() : null;
        if (toTop != null) toTop.StartScrollToTop();
    }

    private void ShowRecommended(bool isShown)
    {
        recommendList.SceneObject.SetActive(isShown);
        if (!isShown) return;
        if (!MainViewArgs.Instance.TimeLineViewMode)
        {
            recommendList.SetData(RecommendedPlayers);
            return;
        }
        recommendList.DataSource.Clear();
        recommendList.UpdateItems();
    }

    /// <param name="position">of the view: 1 at the top, 0 at the bottom</param>
    private void LoadOlderAt(float position)
    {
        bool isAtEnd = position <= 0 && followList.ScrollView!.Content!.AnchoredPosition.Y > 1;
        if (!isAtEnd || m_isRequestingPastTweet || m_isNoTweetOfPast || m_lastTweetId < 1) return;
        _reqGetTweet(LastFilterId, m_lastTweetId, m_lastSeqId, m_lastRegDt).Subscribe().BindTo(this);
    }
}
