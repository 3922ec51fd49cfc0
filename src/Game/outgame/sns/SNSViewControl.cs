using Main.CacheData;
using Main.Common;

namespace Main.Sns;

/// <summary>Knows the screens of the home, and lets the home's buttons open them. A button whose screen is missing is off.</summary>
public sealed class SNSViewControl : Component
{
    public SNSHomeView m_Home = null!;
    public Highlight.HighlightView m_Highlight = null!;
    public MainContentView? m_TimeLine, m_GuildTimeLine;
    public Mission.MissionView m_Mission = null!;
    public RewardBox.RewardBoxView m_RewardBox = null!;
    public MainContentView? m_Community, m_Follow, m_Follower, m_SearchUser, m_FriendInvite, m_BlockListView;
    public TimeRewardListView m_TimeRewardListView = null!;

    public SNSHomeView Home => m_Home;
    public Highlight.HighlightView Highlight => m_Highlight;
    public MainContentView? TimeLine => m_TimeLine;
    public MainContentView? GuildTimeLine => m_GuildTimeLine;
    public Mission.MissionPanel Mission => m_Mission.m_panel;
    public RewardBox.RewardBoxView RewardBox => m_RewardBox;
    public MainContentView? Community => m_Community;
    public MainContentView? Follow => m_Follow;
    public MainContentView? Follower => m_Follower;
    public MainContentView? SearchUser => m_SearchUser;
    public MainContentView? FriendInvite => m_FriendInvite;
    public MainContentView? BlockList => m_BlockListView;
    public TimeRewardListView TimeRewardList => m_TimeRewardListView;

    public void BeforeInit()
    {
        SNSButtonManager bar = m_Home.m_ButtonManager;
        BindButtons(bar.oldLayout);
        BindButtons(bar.newLayoutForLounge);
        ObservableMasterData.Load<KyMasterDataAll>().Subscribe(_ =>
        {
            bar.UseNewLayoutForLounge(true);
            m_Home.RegisterButtonsCallBack();
        }, static _ => { }).BindTo(this);
    }

    public void Init() => m_Home.m_BatteryStatus.Init();

    private static void Bind(SNSHomeView.ButtonRecord record, MainContentView? screen)
    {
        record.m_Button.Interactable = screen != null;
        if (screen != null) record.m_Button.Click.Add(screen.Show);
    }

    private void BindButtons(SNSButtonManager.SNSButtons buttons)
    {
        Bind(buttons.Highlight, m_Highlight);
        Bind(buttons.TimeLine, m_TimeLine);
        Bind(buttons.Community, m_Community);
        Bind(buttons.Mission, m_Mission);
        Bind(buttons.Present, m_RewardBox);
        Bind(buttons.TimeReward, m_TimeRewardListView);
    }
}
