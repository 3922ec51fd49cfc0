namespace Vandrix;

/// <summary>Announces a challenge's rule; the battle starts when the player has closed it.</summary>
public sealed class KyBattleGuiChallengeStart : YbComponent
{
    /// <summary>The second list plays backwards.</summary>
    public Tweener?[] m_twListOpen = [], m_twListClose = [];
    public TextLabel m_txtChallenge = null!;
    private EState m_state;

    public enum EState { None, Opening, Open, Closing, Close }

    public void Open()
    {
        m_state = EState.Opening;
        if (KyBattleController.RuleText is { Length: > 0 } rule) m_txtChallenge.Text = rule;
        KyGameUtility.RegistTweenListEndCallback(m_twListOpen, () =>
        {
            if (m_state == EState.Opening) m_state = EState.Open;
        });
        KyGameUtility.PlayTweenListBegining(m_twListOpen, true);
    }

    public void Close()
    {
        if (m_state is not (EState.Opening or EState.Open)) return;
        m_state = EState.Closing;
        KyGameUtility.RegistTweenListEndCallback(m_twListClose, () =>
        {
            if (m_state != EState.Closing) return;
            KyBattleGuiController.NotifyCloseChallengeStart();
            m_state = EState.Close;
        });
        KyGameUtility.PlayTweenListBegining(m_twListClose, false);
    }

    protected override void _onAwake()
    {
        KyGameUtility.SetIsEnableTweenList(m_twListOpen, false);
        KyGameUtility.SetIsEnableTweenList(m_twListClose, false);
    }
}
