namespace Vandrix;

/// <summary>Spins its object, evenly or in steps.</summary>
public sealed class KyRotateThis : YbComponent
{
    /// <summary>In degrees a second, or a step.</summary>
    public float m_rotSpeedX, m_rotSpeedY, m_rotSpeedZ;

    /// <summary>About the own axes, not the world's.</summary>
    public bool m_isLocal = true;

    /// <summary>It begins anew whenever it is shown.</summary>
    public bool m_isResetEnabled = true;

    /// <summary>It turns in steps, one for each interval.</summary>
    public bool m_useConstant;
    public float m_timeInterval = 1;
    public float TimeScale = 1;

    private Vector3 m_rot;
    private Quaternion m_rotBackup;
    private float m_elapsedTime = 1;

    protected override void _onAwake()
    {
        m_rotBackup = Transform.LocalRotation;
        m_rot = new Vector3(m_rotSpeedX, m_rotSpeedY, m_rotSpeedZ);
    }

    protected override void EnablingStep()
    {
        if (m_isResetEnabled) Transform.LocalRotation = m_rotBackup;
    }

    protected override void FrameStep()
    {
        float dt = Time.Delta * TimeScale;
        if (!m_useConstant)
        {
            Transform.Rotate(m_rot * dt, world: !m_isLocal);
            return;
        }
        m_elapsedTime += dt;
        if (m_elapsedTime < m_timeInterval) return;
        m_elapsedTime = 0;
        Transform.Rotate(m_rot, world: !m_isLocal);
    }
}
