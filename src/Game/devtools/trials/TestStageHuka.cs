namespace Vandrix;

/// <summary>Keeps the objects of a test stage together.</summary>
public sealed class TestStageHuka : Component
{
    public List<SceneObject> m_stageObjects = [];
}
