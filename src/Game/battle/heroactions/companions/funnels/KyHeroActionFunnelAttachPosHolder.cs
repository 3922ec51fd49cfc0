namespace Vandrix;

/// <summary>In a hero's model: the seats of its six flyers. The first child of a seat is what is seen while its flyer is at home.</summary>
public sealed class KyHeroActionFunnelAttachPosHolder : Component
{
    public List<SceneObject> m_AttachPositions = [];

    public SceneObject? GetAttachPosition(int index) => m_AttachPositions.ElementAtOrDefault(index);
}
