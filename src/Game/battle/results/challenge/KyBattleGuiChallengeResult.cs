namespace Vandrix;

/// <summary>The last panel of a challenge, shown with the score board: the player leaves, or tries again after a failure.</summary>
public sealed class KyBattleGuiChallengeResult : YbComponent
{
    public SceneObject m_goSuccess = null!, m_goFail = null!, m_btnRetry = null!;
    public TextLabel m_txtChallenge = null!;
    public TextLabel[] m_txtReward = [];

    /// <summary>Fades the panel in, and backwards out.</summary>
    public Tweener m_twAlpha = null!;
    private bool m_bSelected;

    public void Close() => Leave(KyBattleGuiController.NotifyCloseChallengeResult);

    public void Retry() =>
        Leave(static () => KySceneManager.Instance.ChangeSceneWithCloseTransition(KySceneNameDefine.Game, isShowTips: true));

    public void SetRewardText(int idx, string txt)
    {
        TextLabel label = m_txtReward[idx];
        label.Text = txt;
        label.SceneObject.SetActive(true);
        label.Transform.Parent!.SceneObject.SetActive(true);
    }

    protected override void _onStart()
    {
        bool isAchieved = KyBattleGuiResultChallenge.IsAchieved;
        KyBattleGuiResultChallenge.Show(m_goSuccess, m_goFail, m_txtChallenge);
        m_btnRetry.SetActive(!isAchieved);
        KyBattleGuiFooter.SlideOut(true, KyBattleGuiFooter.SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_SCENE);
        if (isAchieved) KyAudioManager.ScriptOnlyPlayChallengeClear();
        else KyAudioManager.ScriptOnlyPlayChallengeFailed();
        KyBattleGuiResultInfo.OpenScoreOnly();
    }

    protected override void FrameStep()
    {
        if (YbUtility.IsPushAndroidBackKey()) Close();
    }

    private void Leave(Action afterFade)
    {
        if (m_bSelected) return;
        m_bSelected = true;
        m_twAlpha.Finished.Add(afterFade);
        m_twAlpha.PlayFromStart(forward: false);
    }
}
