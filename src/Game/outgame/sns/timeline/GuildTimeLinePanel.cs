using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Community.UserGuild;
using Main.Windows;
using structure;

namespace Main.Sns.Follow;

/// <summary>
/// The posts of one of the player's guilds, page by page, below what the guild is. When it cannot be shown, the screen goes back to the
/// time line of follows.
/// </summary>
public sealed partial class GuildTimeLinePanel : Component, SNSPanelView, IEndDrag
{
    public TimeLineView m_timeLineView = null!;

    /// <summary>Authored inactive: hidden until there is a guild to show.</summary>
    public SceneObject m_goGuildInfoRoot = null!, m_goVariableMenu = null!;
    public GuildIconComponent m_guildIcon = null!;
    public TextLabel m_txtGuildName = null!, m_txtOnlineMember = null!, m_txtMemberLimit = null!;
    public Button m_btnGuildInfo = null!;
    public SceneObject m_goMainTag = null!;
    public TextLabel m_txtNotice = null!;
    public FlowingTxt m_flowingNotice = null!;

    /// <summary>Shown while nobody has posted anything.</summary>
    public SceneObject m_goNoTweet = null!;
    public TextLabel m_txtNoTweet = null!;
    public SNSPullToRefresh m_pullToRefresh = null!;
    public FollowList m_followList = null!;
    public Button m_TweetButton = null!;

    private int m_targetGuildId;

    /// <summary>On the server's clock; <see cref="DateTime.MinValue"/> for never.</summary>
    private DateTime m_lastUpdate;
    private readonly UiEvent m_onEndDragForRefresh = new();

    public void OnEndDrag(PointerEvent e) => m_onEndDragForRefresh.Raise();
    public UiEvent OnEndDragForRefresh() => m_onEndDragForRefresh;
    public ScrollView? GetScrollRect() => m_followList.ScrollView;
    public DateTime LastUpdate() => m_lastUpdate;
    public void SetVisible(bool reload) => ReloadTweet(m_targetGuildId, reload).Subscribe().BindTo(this);

    public void ClearItems()
    {
        m_followList.DataSource.Clear();
        m_lastUpdate = DateTime.MinValue;
    }

    public void BeforeDisplay() => m_btnGuildInfo.SceneObject.SetActive(false);

    public void BeforeDisplayOnBack()
    {
        if (GuildUtility.OwnGuilds.Find(own => own.guildId == m_targetGuildId) is { } guild) _setGuildInfo(guild);
    }

    /// <summary>One value once the newest page is shown, or it is clear that there is none. It never fails.</summary>
    /// <param name="aReload">also when there are posts already</param>
    public IObservable<Unit> ReloadTweet(int aGuildId, bool aReload) => Observable.Defer(() =>
    {
        m_targetGuildId = aGuildId;
        if (!aReload && m_lastUpdate != DateTime.MinValue) return Observable.Return(Unit.Default);
        m_goVariableMenu.SetActive(false);
        return Streams.WhenAll(
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableMasterData.Load<KyMasterDataReward>(),
            ObservableMasterData.Load<KyMasterDataCard>(),
            ObservableMasterData.Load<KyMasterDataHero>(),
            ObservableMasterData.Load<KyMasterDataExItemIcon>(),
            ObservableMasterData.Load<KyMasterDataExItemGuildIcon>(),
            ObservableMasterData.Load<KyMasterDataExItemTweetTag>(),
            ObservableMasterData.Load<KyMasterDataNgword>(),
            ObservableUserData.GetBlockedId(true),
            ObservableUserData.GetBlockId(true))
            .SelectMany(_ => FindGuild())
            .SelectMany(guild =>
            {
                _setGuildInfo(guild);
                m_goVariableMenu.SetActive(true);
                m_pullToRefresh.Enabled = true;
                m_TweetButton.Interactable = true;
                m_targetGuildId = guild.guildId;
                return _reqGetTweet(guild.guildId, 0);
            })
            .Catch((Exception _) =>
            {
                _reloadTimeLineView();
                return Observable.Return(Unit.Default);
            });
    });

    /// <summary>Takes in what the player has just posted.</summary>
    public void AddNewTweet(GuildTweetInfo tweet, bool isReply)
    {
        if (m_lastUpdate == DateTime.MinValue) return;
        m_goNoTweet.SetActive(false);
        m_followList.AddNewTweet(tweet, isReply);
        NoteVisit();
    }

    public void RemoveInviteItem(ETweetType aTweetType, int aRoomId, int aGuildId)
    {
        m_followList.RemoveInviteItem(aTweetType, aRoomId);
        m_timeLineView.RemoveGuildInvite(aTweetType, aRoomId, aGuildId);
    }

    public void RemoveInviteItem(ETweetType aTweetType, long aRoomId, int aGuildId)
    {
        m_followList.RemoveInviteItem(aTweetType, aRoomId);
        m_timeLineView.RemoveGuildInvite(aTweetType, aRoomId, aGuildId);
    }

    protected override void StartStep()
    {
        m_TweetButton.Click.Add(() =>
        {
            TweetInput window = WindowsManager.Instance.Get<TweetInput>()!;
            (window.PrentTweetId, window.GuildId) = (0, m_targetGuildId);
            WindowsManager.Instance.Show<TweetInput, ETimeLineType, bool>(ETimeLineType.Guild, hasPosted =>
            {
                if (!hasPosted) _reloadTimeLineView();
            });
        });
        if (m_followList.ScrollView != null) m_followList.ScrollView.ValueChanged.Add(position => LoadOlderAt(position.Y));
    }

    /// <summary>For a guild that the player has only asked for, the main guild steps in.</summary>
    private IObservable<Guild> FindGuild()
    {
        List<Guild> own = GuildUtility.OwnGuilds;
        Guild? guild = own.Exists(one => one.guildId == m_targetGuildId)
            ? own.Find(one => one.guildId == m_targetGuildId && one.CanPost()) ?? own.Find(static one => one.isMainGuild)
            : null;
        if (guild is null) return Observable.Throw<Guild>(new InvalidOperationException("not joined target guild"));
        return ObservableUserData.IsNeedToReloadGuildInfo(guild) ? ObservableUserData.GetGuildInfo(guild) : Observable.Return(guild);
    }

    private void _setGuildInfo(Guild guild)
    {
        m_goGuildInfoRoot.SetActive(true);
        m_guildIcon.SetData(new GuildIconItem(guild.iconId, false, guild.rankGrade, null));
        m_txtGuildName.Text = guild.Name();
        m_btnGuildInfo.Click.Clear();
        m_btnGuildInfo.SceneObject.SetActive(!Common.MainViewArgs.Instance.TimeLineViewMode);
        if (guild.IsSetInfo()) _setGuildDetail(guild);
        else ObservableUserData.GetGuildInfo(guild).Subscribe(_setGuildDetail, _ => _reloadTimeLineView()).BindTo(this);
    }

    private void _setGuildDetail(Guild guild)
    {
        int others = guild.members.Count(static member => !ObservableUserData.User.IsMyself(member.userId) && member.IsOnline());
        m_txtOnlineMember.Text = $"{others + 1}";
        m_txtMemberLimit.Text = $"{guild.MemberNum()}";
        m_btnGuildInfo.Click.Add(() => GuildMenuManager.Instance.ShowTop(true, guild, null));
        m_goMainTag.SetActive(guild.isMainGuild);
        m_flowingNotice.SceneObject.SetActive(guild.Notice().Length > 0);
        m_flowingNotice.SetTxt(guild.Notice(), m_txtNotice.Color);
        m_flowingNotice.Play();
    }

    private void _reloadTimeLineView()
    {
        m_targetGuildId = 0;
        m_timeLineView.ReadyGuildTimeLine(null);
        m_timeLineView.ShowNoStack(Common.MainViewArgs.Instance.TimeLineViewMode);
    }
}
