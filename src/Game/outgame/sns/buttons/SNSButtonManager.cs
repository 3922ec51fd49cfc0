/*
 * Holds two sets of home buttons and passes each request for a button on to the set in use, so
 * that callers need not know which layout is shown. The old set answers until
 * UseNewLayoutForLounge has chosen one. A record fetched before that choice may belong to the set
 * that is then hidden, so callers should ask again afterwards.
 */
namespace Main.Sns;

/// <summary>The buttons of the home screen. There are two sets of them, and the chosen one answers.</summary>
public sealed class SNSButtonManager : Component
{
    public RectTransform m_rectTransform = null!;
    /// <summary>
    /// When set, a wish for the new layout is refused and the old one stays.
    /// </summary>
    public bool useOldLayoutForcibly;
    public SNSButtons oldLayout = new(), newLayoutForLounge = new();

    /// <summary>
    /// Null until the first choice of a layout.
    /// </summary>
    private SNSButtons? currentLayout;

    public SNSHomeView.Highlight Highlight => Layout.Highlight;
    public SNSHomeView.TimeReward TimeReward => Layout.TimeReward;
    public SNSHomeView.TimeLine TimeLine => Layout.TimeLine;
    public SNSHomeView.Mission Mission => Layout.Mission;
    public SNSHomeView.Community Community => Layout.Community;
    public SNSHomeView.RewardBox RewardBox => Layout.Present;
    public SNSHomeView.PeluPelu PeluPelu => Layout.PeluPelu;
    /// <summary>
    /// Null if the current set lacks the button, as with the two below; callers have to test for
    /// it.
    /// </summary>
    public SNSHomeView.Lounge? Lounge => Layout.Lounge;
    public SNSHomeView.StageMaker? StageMaker => Layout.StageMaker;
    public SNSHomeView.BroadcastLink? BroadcastLink => Layout.BroadcastLink;

    /// <summary>
    /// The fallback lets the properties work before the choice, as when CreationStep hides the
    /// optional buttons.
    /// </summary>
    private SNSButtons Layout => currentLayout ?? oldLayout;

    /// <summary>
    /// The size row is read from KyMasterDataAll, so that data should be loaded first.
    /// </summary>
    public void UseNewLayoutForLounge(bool useNewLayout)
    {
        bool isNew = useNewLayout && !useOldLayoutForcibly;
        oldLayout.Root.SetActive(!isNew);
        newLayoutForLounge.Root.SetActive(isNew);
        currentLayout = isNew ? newLayoutForLounge : oldLayout;
        // With a param2 of 2, a screen of 2400 by 1000 has the ratio 2.4 and scales the buttons by
        // param3, while 1920 by 1080, about 1.78, leaves the scale untouched. The cast keeps the
        // fraction of the ratio.
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.HOME_MENU_BUTTONS_SIZE_ADJUST) is { param1: > 0 } row
            && (float)Application.Screen.Width / Application.Screen.Height >= row.param2)
            m_rectTransform.LocalScale = new Vector3(row.param3, row.param3, 1);
    }

    /// <summary>The community's button takes its place.</summary>
    public void HideTimeLineButton()
    {
        TimeLine.m_Root.SetActive(false);
        // Local positions are copied, so the two buttons line up if they share a parent. Only the
        // current set is changed.
        Community.m_Root.Transform.LocalPosition = TimeLine.m_Root.Transform.LocalPosition;
    }

    protected override void CreationStep()
    {
        // Optional buttons start hidden; RegisterButtons later shows lounge and stage maker if
        // their parameters allow it.
        Lounge?.Show(false);
        StageMaker?.Show(false);
        BroadcastLink?.Show(false);
    }

    /// <summary>One set. It may lack the last three buttons.</summary>
    [TemplateRecord]
    public sealed class SNSButtons
    {
        public SceneObject root = null!;
        public SNSHighlightButton btnHighlight = null!;
        public SNSTimeRewardButton btnTimeReward = null!;
        public SNSTimeLineButton btnTimeLine = null!;
        public SNSMissionButton btnMission = null!;
        public SNSCommunityButton btnCommunity = null!;
        public SNSPresentButton btnPresent = null!;
        public SNSPeluPeluButton btnPelupelu = null!;
        public SNSLoungeButton? btnLounge;
        public SNSStageMakerButton? btnStageMaker;
        public SNSBroadcastLinkButton? btnBroadcastLink;

        public SceneObject Root => root;
        public SNSHomeView.Highlight Highlight => btnHighlight.Highlight;
        public SNSHomeView.TimeReward TimeReward => btnTimeReward.TimeReward;
        public SNSHomeView.TimeLine TimeLine => btnTimeLine.TimeLine;
        public SNSHomeView.Mission Mission => btnMission.Mission;
        public SNSHomeView.Community Community => btnCommunity.Community;
        /// <summary>
        /// The manager offers this same record under the name RewardBox.
        /// </summary>
        public SNSHomeView.RewardBox Present => btnPresent.RewardBox;
        public SNSHomeView.PeluPelu PeluPelu => btnPelupelu.PeluPelu;
        /// <summary>
        /// A set without this button answers null, whereas the required buttons above are read
        /// without a test and must be assigned.
        /// </summary>
        public SNSHomeView.Lounge? Lounge => btnLounge != null ? btnLounge.Lounge : null;
        public SNSHomeView.StageMaker? StageMaker => btnStageMaker != null ? btnStageMaker.StageMaker : null;
        public SNSHomeView.BroadcastLink? BroadcastLink => btnBroadcastLink != null ? btnBroadcastLink.BroadcastLink : null;
    }
}
