namespace Vandrix;

/// <summary>Holds another object's local place, rotation or scale while that is shown.</summary>
public sealed class KyTransformFix : Component
{
    public Transform? fixObjectTrans;
    public bool isFixPosition, isFixRotation, isFixScale;
    public Vector3 fixPostion, fixRotation, fixScale;

    protected override void FrameStep()
    {
        if (fixObjectTrans == null || !fixObjectTrans.SceneObject.ActiveSelf) return;
        if (isFixPosition) fixObjectTrans.LocalPosition = fixPostion;
        if (isFixRotation) fixObjectTrans.LocalEulerAngles = fixRotation;
        if (isFixScale) fixObjectTrans.LocalScale = fixScale;
    }
}
