namespace Vandrix;

/// <summary>
/// Leads a titan round the middle of its walk. Its place follows from its animator alone, so that all clients agree on it.
/// </summary>
public sealed class TitanRound : Component
{
    public float m_radius = 15;

    /// <summary>The share of the round at which it begins.</summary>
    public float m_start;

    /// <summary>In each motion it first goes so many steps, during a share of the time, and then stands.</summary>
    public int m_steps = 4;
    public float m_walkingShare = 1;

    private KyStageTitan m_titan = null!;
    private Vector3 m_middle;

    protected override void CreationStep()
    {
        m_titan = GetComponent<KyStageTitan>()!;
        m_middle = Transform.LocalPosition;
        Place(0);
    }

    protected override void FrameStep()
    {
        if (m_titan.GetRound() is { } round) Place((round.Motion + Way(round.Time)) / round.Count);
    }

    /// <summary>Each step begins and ends at rest.</summary>
    private float Way(float time)
    {
        float steps = Math.Clamp(time / m_walkingShare, 0, 1) * m_steps, whole = MathF.Floor(steps), part = steps - whole;
        return (whole + part * part * (3 - 2 * part)) / m_steps;
    }

    private void Place(float share)
    {
        (float sin, float cos) = MathF.SinCos((share + m_start) * MathF.Tau);
        Transform.LocalPosition = m_middle + new Vector3(sin, 0, cos) * m_radius;
        Transform.LocalEulerAngles = new Vector3(0, (share + m_start) * 360 + 90, 0);
    }
}
