namespace Vandrix;

/// <summary>The second window, for teams of five on player-made stages.</summary>
public sealed partial class KyBattleGuiResultInfo
{
    private const int LargeTeam = 5;

    private void _overwriteField()
    {
        if (m_overwriteField is not { } five || !KyStageMakerUtility.Is5vs5StageMakerBattle()) return;
        if ((int?)KyGameStatus.Instance.customRule?.teamMembers != LargeTeam) return;
        m_teamMembersNum = LargeTeam;
        five.m_legacyWindowRoot.SetActive(!five.m_enable);
        five.m_windowRoot.SetActive(five.m_enable);
        if (!five.m_enable) return;
        five.m_windowRoot.Transform.LocalScale = five.m_windowRoot.Transform.LocalScale with { Y = 0 };
        TakeOver(five);
    }

    private void TakeOver(OverwriteField five)
    {
        m_resultInfoPlayerList = five.m_resultInfoPlayerList;
        m_goTwTarget = five.m_goTwTarget;
        m_twInitialScale = five.m_twInitialScale;
        m_twListOpen = five.m_twListOpen;
        m_twListClose = five.m_twListClose;
        m_goResultButtonList = five.m_goResultButtonList;
        m_btnResultNext = five.m_btnResultNext;
        m_btnResultLikeIt = five.m_btnResultLikeIt;
        m_btnResultExit = five.m_btnResultExit;
        m_btnResultFollow = five.m_btnResultFollow;
        m_resultStageMakerStage = five.m_resultStageMakerStage;
        m_twgrpResultPointClose = five.m_twgrpResultPointClose;
        m_twgrpResultButtonOpen = five.m_twgrpResultButtonOpen;
        m_twgrpFollowLimit = five.m_twgrpFollowLimit;
        m_twgrpReplayWindow = five.m_twgrpReplayWindow;
        m_goTeamRootList = five.m_goTeamRootList;
        m_goWinLoseDrawList = five.m_goWinLoseDrawList;
        m_goGroupSideList = five.m_goGroupSideList;
        m_txtTime = five.m_txtTime;
        m_twtgtFollowLimit = five.m_twtgtFollowLimit;
        m_goSubTitle = five.m_goSubTitle;
        m_goReplayWindow = five.m_goReplayWindow;
        m_imgAutoReplayDelay = five.m_imgAutoReplayDelay;
        m_autoReplayDelay = five.m_autoReplayDelay;
    }

    /// <summary>The parts of the second window, under the names that the board's own have.</summary>
    [TemplateRecord]
    public sealed class OverwriteField
    {
        /// <summary>false: teams of five are shown in the first window.</summary>
        public bool m_enable;
        public KyBattleGuiResultInfoPlayer[] m_resultInfoPlayerList = [];
        public SceneObject m_goTwTarget = null!;
        public ScaleTween m_twInitialScale = null!;
        public Tweener?[] m_twListOpen = [], m_twListClose = [];
        public SceneObject[] m_goResultButtonList = [];
        public Button m_btnResultNext = null!, m_btnResultLikeIt = null!, m_btnResultExit = null!, m_btnResultFollow = null!;
        public KyStageMakerUiStageEvaluate? m_resultStageMakerStage;
        public KyUguiTweenGroup m_twgrpResultPointClose = new(), m_twgrpResultButtonOpen = new();
        public KyUguiTweenGroup m_twgrpFollowLimit = new(), m_twgrpReplayWindow = new();
        public SceneObject[] m_goTeamRootList = [], m_goWinLoseDrawList = [], m_goGroupSideList = [];
        public TextLabel m_txtTime = null!;
        public KyTweenTarget m_twtgtFollowLimit = new();
        public SceneObject m_goSubTitle = null!, m_goReplayWindow = null!;
        public Image? m_imgAutoReplayDelay;
        public float m_autoReplayDelay = 7;

        /// <summary>The first window, and the second.</summary>
        public SceneObject m_legacyWindowRoot = null!, m_windowRoot = null!;
    }
}
