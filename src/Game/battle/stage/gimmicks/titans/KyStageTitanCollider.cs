namespace Vandrix;

/// <summary>On a titan's hand or foot: tells the titan who is below it.</summary>
public sealed class KyStageTitanCollider : Component
{
    /// <summary>The one that it belongs to, unless told.</summary>
    public KyStageTitan? m_parent;

    public void SetParent(KyStageTitan parent) => m_parent = parent;

    protected override void CreationStep()
    {
        if (m_parent == null) m_parent = GetComponentInParent<KyStageTitan>();
    }

    protected override void TriggerStayStep(Collider other)
    {
        if (m_parent != null) m_parent.OnTriggerStayFromChild(SceneObject, other);
    }
}
