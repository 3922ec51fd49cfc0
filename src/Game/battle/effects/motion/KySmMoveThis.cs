namespace Vandrix;

/// <summary>Moves its object straight on; shown again, it starts from its first place.</summary>
public sealed class KySmMoveThis : YbComponent
{
    public float m_transitionSpeedX, m_transitionSpeedY, m_transitionSpeedZ;

    /// <summary>Along the own axes, not the world's.</summary>
    public bool m_isLocal = true;
    public float TimeScale = 1;

    private Vector3 m_transition;
    private Vector3? m_localPositionOrg;

    /// <summary>Counts only before the first frame.</summary>
    public void SetSpeed(float x, float y, float z) => (m_transitionSpeedX, m_transitionSpeedY, m_transitionSpeedZ) = (x, y, z);

    protected override void EnablingStep() => Transform.LocalPosition = m_localPositionOrg ??= Transform.LocalPosition;
    protected override void _onStart() => m_transition = new Vector3(m_transitionSpeedX, m_transitionSpeedY, m_transitionSpeedZ);
    protected override void FrameStep() => Transform.Translate(m_transition * (Time.Delta * TimeScale), world: !m_isLocal);
}
