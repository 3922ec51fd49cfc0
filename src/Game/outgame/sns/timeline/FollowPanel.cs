using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Community;
using Main.Windows;
using message;
using Network.WebSocket;
using structure;

namespace Main.Sns.Follow;

/// <summary>The posts of those whom the player follows, page by page, and recommended players while there are none.</summary>
public sealed partial class FollowPanel : Component, SNSPanelView, IEndDrag
{
    /// <summary>In the place of a chosen text: no filter.</summary>
    public static readonly string DEFAULT_FILTER = "ー";

    // Others are the ids of tags, or 0 for all posts.
    public static readonly int FILTER_ID_ONLY_MY_TWEET = -1, FILTER_ID_FAVORITE = -2;

    private const int RecommendedPlayers = 3;

    public TimeLineView m_timeLineView = null!;
    public FollowList followList = null!;
    public RecommendList recommendList = null!;
    public DropDown m_Dorpdown = null!;
    public Button m_TweetButton = null!;

    /// <summary>On the server's clock; <see cref="DateTime.MinValue"/> for never.</summary>
    private DateTime lastUpdate;
    private readonly UiEvent onEndDragForRefresh = new();

    /// <summary>The filter that the player has chosen, and its text. They last as long as the panel.</summary>
    public int LastFilterId { get; private set; }
    public string? LastFilterText { get; private set; }

    public void OnEndDrag(PointerEvent e) => onEndDragForRefresh.Raise();
    public UiEvent OnEndDragForRefresh() => onEndDragForRefresh;
    public ScrollView? GetScrollRect() => followList.ScrollView;
    public DateTime LastUpdate() => lastUpdate;
    public void SetVisible(bool reload) => ReloadTweet(reload).Subscribe().BindTo(this);

    public void ClearItems()
    {
        followList.DataSource.Clear();
        lastUpdate = DateTime.MinValue;
    }

    /// <summary>One value once the newest page is shown, or could not be had.</summary>
    /// <param name="reload">also when there are posts already</param>
    public IObservable<Unit> ReloadTweet(bool reload) => Observable.Defer(() => !reload && lastUpdate != DateTime.MinValue
        ? Observable.Return(Unit.Default)
        : Streams.WhenAll(
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableMasterData.Load<KyMasterDataReward>(),
            ObservableMasterData.Load<KyMasterDataCard>(),
            ObservableMasterData.Load<KyMasterDataHero>(),
            ObservableMasterData.Load<KyMasterDataExItemIcon>(),
            ObservableMasterData.Load<KyMasterDataExItemTweetTag>(),
            ObservableMasterData.Load<KyMasterDataNgword>(),
            ObservableUserData.GetFollowId(true),
            ObservableUserData.GetFollowerId(true),
            ObservableUserData.GetBlockedId(true),
            ObservableUserData.GetBlockId(true))
            .SelectMany(_ => _reqGetTweet(LastFilterId, 0, 0, 0))
            .Do(_ => FillFilters())
            .Catch(Observable.Return(Unit.Default)));

    /// <summary>Takes in what the player has just posted.</summary>
    public void AddNewTweet(TweetInfo tweet, bool isReply)
    {
        if (lastUpdate == DateTime.MinValue) return;
        recommendList.SceneObject.SetActive(false);
        followList.AddNewTweet(tweet, isReply);
        NoteVisit();
    }

    public void RemoveInviteItem(ETweetType aTweetType, int aRoomId)
    {
        followList.RemoveInviteItem(aTweetType, aRoomId);
        m_timeLineView.RemoveFollowInvite(aTweetType, aRoomId);
    }

    public void RemoveInviteItem(ETweetType aTweetType, long aRoomId)
    {
        followList.RemoveInviteItem(aTweetType, aRoomId);
        m_timeLineView.RemoveFollowInvite(aTweetType, aRoomId);
    }

    protected override void StartStep()
    {
        m_TweetButton.Click.Add(static () =>
        {
            WindowsManager windows = WindowsManager.Instance;
            windows.Get<TweetInput>()!.PrentTweetId = 0;
            windows.Show<TweetInput, ETimeLineType>(ETimeLineType.General);
        });
        if (followList.ScrollView != null) followList.ScrollView.ValueChanged.Add(position => LoadOlderAt(position.Y));
    }

    private static void NoteVisit() => KySave.SaveHomeValue(ESaveId.HomeLastCheckDateTimeLine, ServerDateTime.Now().ToUnixTime());

    private void FillFilters()
    {
        List<(int Id, string Text)> filters =
        [
            (0, KyMasterDataText.GetText(TEXT_ID_MAIN.TX_TWEET_TAG_ALL)),
            (FILTER_ID_ONLY_MY_TWEET, KyMasterDataText.GetText(TEXT_ID_MAIN.TX_TWEET_TAG_ONLY_MY_TWEET)),
            (FILTER_ID_FAVORITE, KyMasterDataText.GetText(TEXT_ID_MAIN.TX_TWEET_TAG_FAVORITE_FOLLOW)),
            .. KyMasterDataExItemTweetTag.Instance.GetFilterRecords().Select(static tag => (tag.id, tag.ViewText)),
        ];
        m_Dorpdown.ValueChanged.Clear();
        m_Dorpdown.Options.Clear();
        m_Dorpdown.Options.AddRange(filters.Select(static filter => (filter.Text, (Sprite?)null)));
        m_Dorpdown.SetValueWithScroll(Math.Max(0, filters.FindIndex(filter => filter.Id == LastFilterId)));
        m_Dorpdown.RefreshShownValue();
        m_Dorpdown.ValueChanged.Add(index =>
        {
            (LastFilterId, LastFilterText) = filters[index];
            if (LastFilterId == 0) LastFilterText = DEFAULT_FILTER;
            m_Dorpdown.SetScrollPosition();
            _reqGetTweet(LastFilterId, 0, 0, 0).Subscribe().BindTo(this);
        });
    }
}
