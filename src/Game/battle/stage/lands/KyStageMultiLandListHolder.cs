namespace Vandrix;

/// <summary>Other sets of lands for the stage on whose root it sits; lessons change between them.</summary>
public sealed class KyStageMultiLandListHolder : Component
{
    public List<SceneObject> m_LandListRoots = [];

    public List<SceneObject> LandListRoots => m_LandListRoots;
}
