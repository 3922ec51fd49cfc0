namespace Vandrix;

/// <summary>Hides and shows things of a stage when its camera plays, when the game begins, and at the result.</summary>
public sealed class KyStageDispSwitch : Component, IStageSequenceEvent
{
    public SceneObject?[] m_listShowOnStageCamera = [], m_listHideOnStageCamera = [];
    public SceneObject?[] m_listShowOnGame = [], m_listHideOnGame = [];
    public SceneObject?[] m_listShowOnResult = [], m_listHideOnResult = [];

    /// <summary>What stands in both lists is shown.</summary>
    public static void Switch(SceneObject?[] hidden, SceneObject?[] shown)
    {
        YbUtility.SetIsSceneObjectActiveArray(hidden, false);
        YbUtility.SetIsSceneObjectActiveArray(shown, true);
    }

    public void OnStageCamera() => Switch(m_listHideOnStageCamera, m_listShowOnStageCamera);
    public void OnGame() => Switch(m_listHideOnGame, m_listShowOnGame);
    public void OnResult(int aWinGroupId, int aWinHeroId, int aWinUserId) => Switch(m_listHideOnResult, m_listShowOnResult);
}
