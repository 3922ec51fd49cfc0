using System.Reactive;
using System.Reactive.Linq;
using Main.Account;
using Main.CacheData;
using Main.Common;
using structure;

namespace Main.Sns.Follow;

/// <summary>The time line of those whom the player follows, and those of the player's guilds.</summary>
public sealed partial class TimeLineView : MainContentView
{
    public SNSPullToRefresh m_privatePullToRefresh = null!, m_guildPullToRefresh = null!;
    public FollowPanel m_privatePanel = null!;
    public GuildTimeLinePanel m_guildPanel = null!;
    public TimeLineTabList m_tabList = null!;

    /// <summary>The guild whose time line is shown; 0 for that of follows.</summary>
    private int m_targetGuildId;

    private bool m_isFollowTimeLine => m_targetGuildId == 0;

    /// <param name="aIsViewMode">nobody can be answered or followed from here</param>
    public void Show(bool aIsViewMode)
    {
        MainViewArgs.Instance.TimeLineViewMode = aIsViewMode;
        Show();
    }

    public void ShowNoStack(bool aIsViewMode)
    {
        MainViewArgs.Instance.TimeLineViewMode = aIsViewMode;
        ShowNoStack();
    }

    /// <summary>The screen opens with this guild's time line; none: with that of follows.</summary>
    public void ReadyGuildTimeLine(Guild? aTargetGuild) => m_targetGuildId = aTargetGuild?.guildId ?? 0;

    public override bool UseMainArgs() => true;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        m_guildPanel.BeforeDisplay();
        m_privatePanel.SceneObject.SetActive(false);
        m_guildPanel.SceneObject.SetActive(false);
        return Streams.WhenAll(
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.BATTLE),
            ObservableMasterData.Load<KyMasterDataSeason>(),
            ObservableMasterData.Load<KyMasterDataArenaEnjoyMatch>(),
            ObservableMasterData.Load<KyMasterDataCustomRule>(),
            ObservableMasterData.Load<KyMasterDataArenaCustomRule>(),
            KyStageMakerViewManager.IsValid ? KyStageMakerSavedStageListCache.GetStageList(true).AsUnit() : Observable.Return(Unit.Default))
            .SelectMany(_ => m_isFollowTimeLine ? ObservableUserData.GetGuildList() : Observable.Return(Unit.Default))
            .SelectMany(_ =>
            {
                BuildTabs();
                return m_isFollowTimeLine ? _showFollowTweet() : _showGuildTweet(m_targetGuildId);
            })
            .Select(static _ => true);
    }

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        if (!m_isFollowTimeLine && !ObservableUserData.User!.guildList.Exists(guild => guild.guildId == m_targetGuildId))
        {
            m_targetGuildId = 0;
            Streams.NextFrame().Subscribe(_ => ShowNoStack()).BindTo(this);       // the screen is still hidden, and runs no routine
            return;
        }
        BuildTabs();
        m_guildPanel.BeforeDisplayOnBack();
    }

    /// <summary>One value when the tab's newest posts are shown.</summary>
    public IObservable<Unit> OnClickTabAsObservable(TimeLineTabItem aTabItem)
    {
        foreach (TimeLineTabItem tab in m_tabList.DataSource) tab.isSelected = tab.tabIndex == aTabItem.tabIndex;
        m_tabList.UpdateItems();
        return aTabItem.type == TimeLineTabItem.ETimeLineTabType.Guild ? _showGuildTweet(aTabItem.guild!.guildId) : _showFollowTweet();
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        OnViewBack.Add(() =>
        {
            m_targetGuildId = 0;
            MainViewArgs.Instance.TimeLineViewMode = false;
        });
    }

    private IObservable<Unit> _showFollowTweet()
    {
        ShowPanel(0);
        return m_privatePanel.ReloadTweet(true);
    }

    private IObservable<Unit> _showGuildTweet(int aGuildId)
    {
        ShowPanel(aGuildId);
        return m_guildPanel.ReloadTweet(aGuildId, true);
    }

    private void ShowPanel(int guildId)
    {
        m_targetGuildId = guildId;
        m_privatePanel.SceneObject.SetActive(m_isFollowTimeLine);
        m_guildPanel.SceneObject.SetActive(!m_isFollowTimeLine);
        _updatePullToRefresh();
    }

    /// <summary>Both share what is seen above a list: one leaves before the other comes.</summary>
    private void _updatePullToRefresh()
    {
        m_privatePullToRefresh.Enabled = m_guildPullToRefresh.Enabled = false;
        (m_isFollowTimeLine ? m_privatePullToRefresh : m_guildPullToRefresh).Enabled = true;
    }
}
