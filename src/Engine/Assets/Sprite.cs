namespace Engine;

/// <summary>A part of a picture for the interface.</summary>
/// <remarks>The area is in pixels from the top left. The border (left, bottom, right, top) keeps its size when the sprite is stretched.</remarks>
public sealed class Sprite(Texture texture, Rect area, Vector4 border = default) : Asset
{
    public Texture Texture => texture;
    public Rect Area => area;
    public Vector4 Border => border;

    public static Sprite FromTexture(Texture texture) =>
        new(texture, new Rect(0, 0, texture.Width, texture.Height)) { Name = texture.Name };
}
