namespace Engine;

/// <summary>A picture that cameras draw into.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(int width, int height, int depthBits = 24, TextureFormat format = TextureFormat.Rgba8) =>
        (Width, Height, DepthBits, Format) = (width, height, depthBits, format);

    public int DepthBits { get; }
    public TextureFormat Format { get; }

    /// <summary>The graphics memory is given back; drawing into it takes new.</summary>
    public bool IsReleased { get; private set; }

    public void Release()
    {
        IsReleased = true;
        MarkChanged();
    }

    internal void Take() => IsReleased = false;

    private protected override void Remove()
    {
        Release();
        base.Remove();
    }
}
