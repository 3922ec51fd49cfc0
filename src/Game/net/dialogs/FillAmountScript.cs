namespace Network.WebSocket;

/// <summary>Fills the picture on its object, frame by frame and over and over.</summary>
[Requires(typeof(Image))]
public sealed class FillAmountScript : Component
{
    private const float PerFrame = 0.002f;
    private Image m_image = null!;

    protected override void StartStep() => m_image = GetComponent<Image>()!;

    protected override void FrameStep()
    {
        float amount = m_image.FillAmount + PerFrame;
        m_image.FillAmount = amount >= 1 ? 0 : amount;
    }
}
