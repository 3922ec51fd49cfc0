namespace Vandrix;

/// <summary>Goes where a lesson sends it.</summary>
public sealed class KyTutorialCamera : KyLateUpdateCamera
{
    public void SetTarget(Transform? aTarget, float aFov) => throw new NotSupportedException();
    public void SetPosInter(float aInter) => throw new NotSupportedException();
    public void SetRotInter(float aInter) => throw new NotSupportedException();
    public void SetFovInter(float aInter) => throw new NotSupportedException();
    public void ResetPos() => throw new NotSupportedException();
    protected override void FollowTarget() => throw new NotSupportedException();
}
