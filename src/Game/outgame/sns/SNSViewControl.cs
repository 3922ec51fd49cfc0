/*
 * Holds the screens that belong to the home and joins the home's buttons to them. BeforeInit binds
 * the buttons of both layouts at once; when the master data has loaded, it chooses the layout and
 * has the home register the buttons that depend on parameters. Init prepares the battery display
 * separately.
 */
using Main.CacheData;
using Main.Common;
using Main.Community;
using Main.Community.User;

namespace Main.Sns;

/// <summary>Knows the screens of the home, and lets the home's buttons open them.</summary>
public sealed class SNSViewControl : Component
{
    public SNSHomeView m_Home = null!;
    public Highlight.HighlightView m_Highlight = null!;
    public Follow.FollowPanel m_TimeLine = null!;
    public Follow.GuildTimeLinePanel m_GuildTimeLine = null!;
    public Mission.MissionView m_Mission = null!;
    public RewardBox.RewardBoxView m_RewardBox = null!;
    public CommunityPanel m_Community = null!;
    public FollowListView m_Follow = null!;
    public FollowerListView m_Follower = null!;
    public SearchUserView m_SearchUser = null!;
    public FriendInviteView m_FriendInvite = null!;
    public BlockListView m_BlockListView = null!;
    public TimeRewardListView m_TimeRewardListView = null!;

    public SNSHomeView Home => m_Home;
    public Highlight.HighlightView Highlight => m_Highlight;
    public Follow.FollowPanel TimeLine => m_TimeLine;
    public Follow.GuildTimeLinePanel GuildTimeLine => m_GuildTimeLine;
    /// <summary>
    /// Unlike its neighbours it reaches through the view to the panel inside, so m_Mission must be
    /// set before this is read.
    /// </summary>
    public Mission.MissionPanel Mission => m_Mission.m_panel;
    public RewardBox.RewardBoxView RewardBox => m_RewardBox;
    public CommunityPanel Community => m_Community;
    public FollowListView Follow => m_Follow;
    public FollowerListView Follower => m_Follower;
    public SearchUserView SearchUser => m_SearchUser;
    public FriendInviteView FriendInvite => m_FriendInvite;
    public BlockListView BlockList => m_BlockListView;
    public TimeRewardListView TimeRewardList => m_TimeRewardListView;

    public void BeforeInit()
    {
        SNSButtonManager bar = m_Home.m_ButtonManager;
        // Both sets are bound now because the choice between them falls later; whichever is chosen
        // then already has its handlers.
        BindButtons(bar.oldLayout);
        BindButtons(bar.newLayoutForLounge);
        ObservableMasterData.Load<KyMasterDataAll>().Subscribe(_ =>
        {
            // Must precede the registration, which reaches the buttons through the current layout
            // and would otherwise set up those of the old one.
            bar.UseNewLayoutForLounge(true);
            m_Home.RegisterButtonsCallBack();
        }, static _ => { }).BindTo(this);
    }

    public void Init() => m_Home.m_BatteryStatus.Init();

    /// <summary>
    /// A button without a screen stays visible but cannot be tapped and gets no handler. The action
    /// is merely stored here, so the caller may pass one that uses a null field.
    /// </summary>
    private static void Bind(SNSHomeView.ButtonRecord record, Component? screen, Action show)
    {
        record.m_Button.Interactable = screen != null;
        if (screen != null) record.m_Button.Click.Add(show);
    }

    /// <summary>
    /// Covers the buttons that open a screen held here; lounge and stage maker get their handlers
    /// in the home's RegisterButtons.
    /// </summary>
    private void BindButtons(SNSButtonManager.SNSButtons buttons)
    {
        Bind(buttons.Highlight, m_Highlight, () => m_Highlight.Show());
        Bind(buttons.TimeLine, m_TimeLine, () => m_TimeLine.m_timeLineView.Show(false));
        Bind(buttons.Community, m_Community, () => m_Community.Show());
        Bind(buttons.Mission, m_Mission, () => m_Mission.Show());
        Bind(buttons.Present, m_RewardBox, () => m_RewardBox.Show());
        Bind(buttons.TimeReward, m_TimeRewardListView, () => m_TimeRewardListView.Show());
    }
}
