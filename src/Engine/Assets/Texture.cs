namespace Engine;

public enum FilterMode { Point, Linear, Mipmapped }

public enum TextureWrap { Repeat, Clamp }

public enum TextureFormat { Rgba8, RgbaHalf }

/// <summary>A picture that can be drawn.</summary>
public abstract class Texture : Asset
{
    public int Width { get; protected set; }
    public int Height { get; protected set; }
    public FilterMode Filter { get; set; } = FilterMode.Linear;
    public TextureWrap Wrap { get; set; } = TextureWrap.Clamp;
}
