namespace Vandrix;

/// <summary>The root of a stage's scene: it tells where everything lies.</summary>
public class KyStage : Component
{
    /// <summary>Of blue and of red, in the order of the players.</summary>
    public Transform[] m_RespawnPoint1 = [], m_RespawnPoint2 = [];

    /// <summary>Where blue and red stand after the battle, the best first.</summary>
    public Transform[] m_ResultPoint1 = [], m_ResultPoint2 = [];

    /// <summary>All that is only seen.</summary>
    public SceneObject? m_StageRoot;

    /// <summary>The lands lie below it.</summary>
    public SceneObject? m_LandPoints;
    public Transform? m_OverheadPosition;
    public MinimapInfo m_MinimapInfo = new();
    public Transform? m_StageCenter;
}
