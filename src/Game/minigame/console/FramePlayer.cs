namespace Vandrix;

/// <summary>Shows pictures one after another on its image, such as the steps of a run.</summary>
public sealed class FramePlayer : Component
{
    public Sprite[] m_frames = [];

    /// <summary>Pictures a second.</summary>
    public float m_speed = 12;

    private float m_time;
    private Image m_image = null!;

    /// <summary>Another row of pictures, from its first one on.</summary>
    public void Play(Sprite[] frames)
    {
        if (m_frames == frames) return;
        m_frames = frames;
        m_time = 0;
    }

    protected override void CreationStep() => m_image = GetComponent<Image>()!;

    protected override void FrameStep()
    {
        if (m_frames.Length == 0) return;
        m_image.Sprite = m_frames[(int)m_time % m_frames.Length];
        m_time = (m_time + Time.Delta * m_speed) % m_frames.Length;
    }
}
