namespace Vandrix;

/// <summary>Spins its object, from one speed to another.</summary>
public sealed class KyTweenRotateThis : Component
{
    public Ease easeType;

    /// <summary>Seconds from the first speed to the last.</summary>
    public float easeDuration;

    /// <summary>In degrees a second about each axis.</summary>
    public Vector3 fromRotSpeed, toRotSpeed;

    /// <summary>About the own axes, not the world's.</summary>
    public bool m_isLocal = true;

    /// <summary>It begins anew whenever it is shown.</summary>
    public bool m_isResetEnabled = true;
    private Vector3 m_rot;
    private Quaternion m_rotBackup;
    private float m_elapsedTime;

    protected override void CreationStep() => (m_rotBackup, m_rot) = (Transform.LocalRotation, fromRotSpeed);

    protected override void EnablingStep()
    {
        if (m_isResetEnabled) (Transform.LocalRotation, m_elapsedTime, m_rot) = (m_rotBackup, 0, fromRotSpeed);
    }

    protected override void FrameStep()
    {
        m_elapsedTime += Time.Delta;
        m_rot = m_elapsedTime < easeDuration
            ? fromRotSpeed + (toRotSpeed - fromRotSpeed) * Easing.Get(easeType, 0, 1, m_elapsedTime / easeDuration)
            : toRotSpeed;
        Transform.Rotate(m_rot * Time.Delta, world: !m_isLocal);
    }
}
