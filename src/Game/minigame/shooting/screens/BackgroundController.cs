namespace minigame.shooting;

/// <summary>Lets a picture that repeats wander downwards.</summary>
public sealed class BackgroundController : Component
{
    public RawImage background = null!;

    /// <summary>Pictures a second.</summary>
    public float speed;

    protected override void FrameStep()
    {
        Rect part = background.UvRect;
        background.UvRect = new Rect(part.X, (part.Y + speed * Time.Delta) % 1, part.Width, part.Height);
    }
}
