namespace Vandrix;

/// <summary>Watches a hero from places of the stage, as a broadcast would.</summary>
public sealed class KyLiveCamera : KyLateUpdateCamera, IDraggedCamera
{
    public void SetTarget(KyBattleObject? aTarget, KyStageLiveCameraSetting? aSetting, Vector3 aOffset, bool aIsEnableInter) =>
        throw new NotSupportedException();
    public void SetLookOffsetPos(Vector3 aOffset) => throw new NotSupportedException();
    public void OnBeginDrag(PointerEvent e) => throw new NotSupportedException();
    public void OnDragging(PointerEvent e) => throw new NotSupportedException();
    public void OnEndDrag(PointerEvent e) => throw new NotSupportedException();
    protected override void FollowTarget() => throw new NotSupportedException();
}
