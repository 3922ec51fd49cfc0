namespace Vandrix;

/// <summary>The banner that says who has won, with the lands of both teams and the best of the winners.</summary>
public sealed class KyBattleGuiResultWinLose : YbComponent
{
    public TextLabel? m_txtMessage;
    public TextLabel m_txtMvpUserName = null!, m_txtMvpHeroName = null!;
    public SceneObject[] m_goMvpRootList = [];
    public Image m_imgScoreBlue = null!, m_imgScoreRed = null!;

    /// <summary>The marks for the player's side, and what holds the two numbers: blue's, then red's.</summary>
    public SceneObject[] m_goGroupSideList = [], m_goScoreRoot = [];

    /// <summary>By <see cref="EWinLoseDrawIndex"/>.</summary>
    public SceneObject[] m_goWinLoseDrawList = [];
    public SceneObject m_goFinishRoot = null!;

    public enum EWinLoseDrawIndex { Win, Lose, Draw }

    protected override void _onStart()
    {
        if (Transform is RectTransform area) area.LowerLeftOffset = area.UpperRightOffset = Vector2.Zero;
        (int blue, int red) = TeamSides.ShowLandCounts(m_imgScoreBlue, m_imgScoreRed);
        m_goGroupSideList.ShowOnly((int)KyBattlePlayerManager.GetMyGroupSideIndex());
        bool isBlue = KyBattlePlayerManager.GetBattlePlayerOwnerGroupId() == (int)EGroupId.Blue;
        if (!isBlue)
        {
            TeamSides.Swap(m_goGroupSideList[0], m_goGroupSideList[1]);
            TeamSides.Swap(m_goScoreRoot[0], m_goScoreRoot[1]);
        }

        EWinLoseDrawIndex result = (blue > red) == isBlue ? EWinLoseDrawIndex.Win : EWinLoseDrawIndex.Lose;
        m_goWinLoseDrawList.ShowOnly((int)(blue == red ? EWinLoseDrawIndex.Draw : result));
        bool isChallenge = KyBattleController.IsSingle();
        ShowMvp(blue == red || isChallenge ? null : MvpOf(blue > red ? EGroupId.Blue : EGroupId.Red));
        if (isChallenge && !KyBattleGuiResultChallenge.IsAchieved) m_goFinishRoot.SetActive(false);
    }

    private static KyBattlePlayer? MvpOf(EGroupId winners)
    {
        if (!KyBattleController.IsTutorial()) return KyBattlePlayerManager.GetMvpPlayer(winners);
        KyBattleHeroControl? pupil = KyBattleController.GetManualPlayer();
        return pupil == null ? null : pupil.BattlePlayer;
    }

    private void ShowMvp(KyBattlePlayer? mvp)
    {
        m_goMvpRootList.SetActive(mvp is not null);
        if (mvp is null) return;
        m_txtMvpUserName.Text = mvp.GetName();
        m_txtMvpHeroName.Text = mvp.GetHeroName();
    }
}
