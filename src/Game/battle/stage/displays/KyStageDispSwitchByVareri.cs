namespace Vandrix;

/// <summary>Hides and shows things of a stage when the hero with two forms has won in its first.</summary>
public sealed class KyStageDispSwitchByVareri : Component, IStageSequenceEvent
{
    /// <summary>In either form.</summary>
    public bool m_ignoreRevelation;
    public SceneObject?[] m_listShowOnResult = [], m_listHideOnResult = [];

    public void OnStageCamera() { }
    public void OnGame() { }

    public void OnResult(int aWinGroupId, int aWinHeroId, int aWinUserId)
    {
        if (aWinHeroId != (int)MASTER_HERO_ID.LR00) return;
        KyBattleHeroControl? winner = KyBattleController.GetPlayerHero(aWinUserId);
        bool isRevealed = winner != null && winner.CustomLevel > 0;
        if (m_ignoreRevelation || !isRevealed) KyStageDispSwitch.Switch(m_listHideOnResult, m_listShowOnResult);
    }
}
