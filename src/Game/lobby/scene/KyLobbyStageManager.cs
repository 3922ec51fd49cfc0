using System.Collections;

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

    /// <param name="aStageId">of the lounges' own table</param>
    public override void LoadStage(int aStageId)
    {
        if (KyMasterDataLoungeStage.GetById(aStageId) is { } record) LoadStage(record.file);
        else Fail($"Can't find arena stage info record : {aStageId}");
    }

    protected override IEnumerator StateLoadStage(string aStageName)
    {
        yield return base.StateLoadStage(aStageName);
        m_loadedLobbyStage = m_loadedStage as KyLobbyStage;
    }
}
