namespace Vandrix;

/// <summary>Loads the lounge's stage.</summary>
public sealed class KyLobbyStageManager : KyStageManager
{
    private KyLobbyStage? m_loadedLobbyStage;

    /// <returns>none without a stage, or when it names no place</returns>
    public PopPoint? GetHeroPopPoint() => m_loadedLobbyStage != null ? m_loadedLobbyStage.GetHeroPopPoint() : null;

    /// <inheritdoc cref="GetHeroPopPoint"/>
    public PopPoint? GetHeroPopPointFromBattle(int aAdapterId) =>
        m_loadedLobbyStage != null ? m_loadedLobbyStage.GetHeroPopPointFromBattle(aAdapterId) : null;
}
