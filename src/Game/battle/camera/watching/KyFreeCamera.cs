namespace Vandrix;

/// <summary>A camera that a spectator flies.</summary>
public sealed class KyFreeCamera : KyLateUpdateCamera, IDraggedCamera
{
    public void SetTargetTransform(Transform? aTarget) => throw new NotSupportedException();
    public float GetInterPosIn() => throw new NotSupportedException();
    public void SetStickInput(Vector3 aDir, bool aIsDash, int aRotInt) => throw new NotSupportedException();
    public void OnBeginDrag(PointerEvent e) => throw new NotSupportedException();
    public void OnDragging(PointerEvent e) => throw new NotSupportedException();
    public void OnEndDrag(PointerEvent e) => throw new NotSupportedException();
    protected override void FollowTarget() => throw new NotSupportedException();
}
