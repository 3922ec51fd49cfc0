namespace Engine;

/// <summary>Pictures as anybody's program writes them.</summary>
internal sealed class PictureFormat() : AssetFormat(typeof(Texture2D), "textures", ".png", ".jpg", ".webp")
{
    public override object Decode(string file, byte[] bytes)
    {
        (int width, int height, uint[] pixels) = PictureCodec.Decode(bytes);
        return new Texture2D(width, height, pixels);
    }
}

/// <summary>A picture that is wanted as a sprite: all of it, without stretch borders.</summary>
internal sealed class PictureSpriteFormat() : AssetFormat(typeof(Sprite), "sprites", ".png", ".jpg", ".webp")
{
    public override object Decode(string file, byte[] bytes)
    {
        (int width, int height, uint[] pixels) = PictureCodec.Decode(bytes);
        return Sprite.FromTexture(new Texture2D(width, height, pixels));
    }
}
