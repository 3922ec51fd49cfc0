/*
 * Declares what other code asks of the stage builder through its singleton: whether it is ready,
 * where its blocks hang, loading a stage with a callback for either outcome, and the respawn
 * position; every member throws NotSupportedException when used.
 */
namespace Vandrix;

/// <summary>Builds a player-made stage out of its saved blocks and items.</summary>
public sealed class KyStageMakerBuildManager : Singleton<KyStageMakerBuildManager>
{
    public bool IsReady => throw new NotSupportedException();
    public bool IsLoadedStageForGame => throw new NotSupportedException();
    public Transform m_blockRoot => throw new NotSupportedException();
    public SceneObject m_convertForSceneObject => throw new NotSupportedException();

    public void LoadStageForGame(
        KyMasterDataStageMakerStageRecord aStage, KyStageMakerStageSaveData aSaveData, Action aOnComplete, Action aOnError) =>
        throw new NotSupportedException();
    public Vector3 GetHeroRespawnPos() => throw new NotSupportedException();
}
