namespace Engine;

/// <summary>A picture in memory.</summary>
public sealed partial class Texture2D : Texture
{
    public Texture2D(int width, int height) : this(width, height, new uint[width * height]) { }

    /// <param name="pixels">bytes red, green, blue, alpha with colours not multiplied by alpha; rows from the top down</param>
    public Texture2D(int width, int height, uint[] pixels)
    {
        if (pixels.Length != width * height) throw new ArgumentException("The pixels do not fill the picture.");
        (Width, Height, Pixels) = (width, height, pixels);
    }

    private Texture2D() => Pixels = [];

    public uint[] Pixels { get; private set; }

    public void SetPixels(int width, int height, uint[] pixels)
    {
        (Width, Height, Pixels) = (width, height, pixels);
        MarkChanged();
    }

    private protected override void CopyFrom(Asset source)
    {
        var texture = (Texture2D)source;
        (Filter, Wrap) = (texture.Filter, texture.Wrap);
        SetPixels(texture.Width, texture.Height, [.. texture.Pixels]);
    }
}
