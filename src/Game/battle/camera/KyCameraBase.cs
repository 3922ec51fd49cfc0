/*
 * Holds what rig cameras share: the pivot to be moved, the camera below it and the target that a
 * subclass follows in FollowTarget.
 */
namespace Vandrix;

/// <summary>Leads a camera: it moves a pivot, below which the camera hangs.</summary>
public abstract class KyCameraBase : Component
{
    [TemplateField(Required = true)] public Transform m_Pivot = null!;
    [TemplateField(Required = true)] public Camera m_Camera = null!;

    protected Transform? m_Target;
    protected Transform m_trans = null!, m_camTrans = null!;

    public Transform Pivot => m_Pivot;
    public Transform? Target => m_Target;
    public Transform CameraTransform => m_camTrans;
    public Camera cam => m_Camera;
    public Transform trans => m_trans;

    public virtual void SetTarget(Transform? newTransform) => m_Target = newTransform;

    protected abstract void FollowTarget();

    protected override void CreationStep()
    {
        // Until this has run, trans and CameraTransform are null, so an override has to call the
        // base.
        m_trans = Transform;
        m_camTrans = m_Camera.Transform;
    }
}
