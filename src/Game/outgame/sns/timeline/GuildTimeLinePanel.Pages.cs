using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;

namespace Main.Sns.Follow;

// The server sends a page at a time. What those have written who block or are blocked is left out here.
public sealed partial class GuildTimeLinePanel
{
    private readonly Signal<Unit> m_nextPage = new();
    private bool m_isRequestingPastTweet, m_isNoTweetOfPast;

    /// <summary>Where the next page begins: the oldest post of the last one, or 0.</summary>
    private long m_lastTweetId;

    private static KyMasterDataAllRecord Pages => KyMasterDataAll.GetRequired(vdx_Param_All_ID.HOME_TIMELINE_PARAM);

    private static bool IsUnwanted(int userId) => ObservableUserData.IsBlock(userId) || ObservableUserData.IsBlocked(userId);

    private static void RemoveUnwanted(ResGetGuildTweet page)
    {
        page.tweetInfo.RemoveAll(static tweet => IsUnwanted(tweet.userId));
        foreach (structure.GuildTweetInfo tweet in page.tweetInfo) tweet.reply.RemoveAll(static reply => IsUnwanted(reply.userId));
        page.arenaRoom.RemoveAll(static room => IsUnwanted(room.userId));
        page.customRoom.RemoveAll(static room => IsUnwanted(room.userId));
        page.chatRoom.RemoveAll(static room => IsUnwanted(room.userId));
        page.stageMakerGuildTweetInfo.RemoveAll(static stage => IsUnwanted(stage.guildTweetInfo!.userId));
    }

    /// <summary>
    /// Loads a page and shows it. One value when that is done, was given up for another page, or the player knows why not.
    /// </summary>
    /// <param name="aOffset">the oldest post that is shown; 0 for the newest page, which takes the place of all rows</param>
    private IObservable<Unit> _reqGetTweet(int aGuildId, long aOffset) => Observable.Defer(() =>
    {
        if (aGuildId < 1) return Observable.Return(Unit.Default);
        // A page that is under way belongs to what was shown before.
        m_nextPage.OnNext(Unit.Default);
        bool isFirst = aOffset < 1;
        if (isFirst) (m_isNoTweetOfPast, m_lastTweetId) = (false, 0);
        m_isRequestingPastTweet = true;
        return ObservableSocket.Request(new ReqGetGuildTweet { guildId = aGuildId, offsetId = aOffset })
            .TakeUntil(m_nextPage)
            .LastOrDefaultAsync()
            .Do(page =>
            {
                if (page is not null) Show(page, aGuildId, isFirst);
            })
            .Select(static _ => Unit.Default)
            .Catch<Unit, Exception>(TellAndLeave)
            .Finally(() => m_isRequestingPastTweet = false);
    });

    private IObservable<Unit> TellAndLeave(Exception error)
    {
        var read = new OneShot<Unit>();
        m_followList.DataSource.Clear();
        OutgameDialogManager.Instance.ShowInfomationDialog(error, () =>
        {
            read.Fire(Unit.Default);
            _reloadTimeLineView();
        });
        return read;
    }

    private void Show(ResGetGuildTweet page, int guildId, bool isFirst)
    {
        int sent = page.tweetInfo.Count;
        bool isLast = sent < (int)Pages.param1;
        m_lastTweetId = sent == 0 ? 0 : page.tweetInfo[0].seq;
        RemoveUnwanted(page);
        m_followList.LoadPanelData(
            page.tweetInfo,
            page.arenaRoom,
            page.customRoom,
            page.chatRoom,
            page.stageMakerGuildTweetInfo,
            page.userJoinInfo,
            m_guildIcon.Item.GuildIcon?.id ?? 0,
            m_guildIcon.Item.Rank,
            isFirst,
            isLast);
        m_lastUpdate = ServerDateTime.Now();
        m_isNoTweetOfPast = isLast || m_followList.DataSource.Count >= (int)Pages.param2;
        NoteVisit();
        m_timeLineView.UpdateGuildTab(guildId, page, hasInvitations: isFirst);
        bool isEmpty = m_followList.DataSource.Count == 0;
        m_goNoTweet.SetActive(isEmpty);
        if (isEmpty) m_txtNoTweet.Text = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_GUILD_TIMELINE_NO_TWEET);
        BtnScrollToTop? toTop = isFirst ? GetComponentInChildren<BtnScrollToTop>() : null;
        if (toTop != null) toTop.StartScrollToTop();
    }

    private void NoteVisit() => KySave.SaveHomeLastCheckDateGuildTimeLine(m_targetGuildId, ServerDateTime.Now().ToUnixTime());

    /// <param name="position">of the view: 1 at the top, 0 at the bottom</param>
    private void LoadOlderAt(float position)
    {
        if (position > 0 || m_isRequestingPastTweet || m_isNoTweetOfPast || m_lastTweetId < 1) return;
        _reqGetTweet(m_targetGuildId, m_lastTweetId).Subscribe().BindTo(this);
    }
}
