/*
 * Each time it is enabled, a routine looks up the bone, and from then on the shadow takes over
 * that bone's X and Z after each frame.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Keeps a shadow on the ground below one of a titan's bones.</summary>
public sealed class KyStageTitanShadow : Component
{
    public KyStageTitan? m_parentObject;
    public HumanBone m_attachBone = HumanBone.Spine;

    /// <summary>Its object's own, unless told.</summary>
    public Graphic? m_image;

    private Transform? m_attachTrans;
    private Routine? m_waiting;

    protected override void CreationStep()
    {
        if (m_image == null) m_image = GetComponent<Graphic>();
    }

    protected override void EnablingStep()
    {
        // Ends a lookup left from an earlier enabling, so that two never run side by side.
        if (m_waiting is not null) StopRoutine(m_waiting);
        if (m_parentObject == null || m_image == null) Enabled = false;
        else m_waiting = StartRoutine(WaitInit());
    }

    protected override void AfterFrameStep()
    {
        if (m_parentObject == null || m_attachTrans == null) return;
        Vector3 above = m_attachTrans.Position;
        // The shadow keeps its own height, so a raised bone does not lift it.
        Transform.Position = above with { Y = Transform.Position.Y };
    }

    private IEnumerator WaitInit()
    {
        yield return null;
        Transform? bone = m_parentObject!.GetBoneTransform(m_attachBone);
        // A titan without that bone, or without an animator, has the shadow below its own origin.
        m_attachTrans = bone == null ? m_parentObject.Transform : bone;
    }
}
