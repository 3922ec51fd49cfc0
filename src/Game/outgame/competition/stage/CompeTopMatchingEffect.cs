namespace Main.Competition;

/// <summary>The band that runs over the room while the player waits for a battle, or for one to watch.</summary>
public sealed class CompeTopMatchingEffect : Component
{
    /// <summary>Before each repetition of the text.</summary>
    private const string Gap = "      ";

    public FlowingTxtRepeat m_txtMatching = null!;
    public Color m_colBattleMatching = Color.White, m_colWatchMatching = Color.White;

    private EEffectState m_effectState;

    public enum EEffectState { Stop, PlayBattleMatching, PlayWatchMatching }

    public void PlayBattleMatching() =>
        Play(EEffectState.PlayBattleMatching, TEXT_ID_MAIN.TX_COMPE_TOP_MATCHING_EFFECT, m_colBattleMatching);

    public void PlayWatchMatching() =>
        Play(EEffectState.PlayWatchMatching, TEXT_ID_MAIN.TX_COMPE_TOP_WAIT_WATCH_EFFECT, m_colWatchMatching);

    public void Stop()
    {
        m_txtMatching.SceneObject.SetActive(false);
        m_effectState = EEffectState.Stop;
    }

    private void Play(EEffectState kind, TEXT_ID_MAIN text, Color colour)
    {
        if (m_effectState == kind) return;
        m_txtMatching.SceneObject.SetActive(true);
        m_txtMatching.SetTxt(Gap + KyMasterDataText.GetText(text), colour);
        m_txtMatching.Play();
        m_effectState = kind;
    }
}
