namespace Vandrix;

/// <summary>Holds a bone's local place, rotation or scale against its animation.</summary>
public sealed class KyBattleFxFixBoneTransformSelf : Component
{
    public bool FixPosition, FixRotation, FixScale;
    public Vector3 LocalPosition, LocalRotation, LocalScale = Vector3.One;

    protected override void AfterFrameStep()
    {
        if (FixPosition) Transform.LocalPosition = LocalPosition;
        if (FixRotation) Transform.LocalEulerAngles = LocalRotation;
        if (FixScale) Transform.LocalScale = LocalScale;
    }
}
