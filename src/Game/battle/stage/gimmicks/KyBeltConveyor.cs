namespace Vandrix;

/// <summary>Carries whatever stands on it, along a line or towards its centre.</summary>
public sealed class KyBeltConveyor : Component
{
    public PULL_PRIORITY m_priority = PULL_PRIORITY.BG;
    public float m_moveSpeed = 1;
    public bool m_canCapture = true;
    public bool m_isIgonoreCounterMuteki;

    public Vector3 GetScrollVec(Vector3 stayPosition) => throw new NotSupportedException();

    public bool IsTargetGroupId(int groupId) => throw new NotSupportedException();
}
