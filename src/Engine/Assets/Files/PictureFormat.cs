namespace Engine;

/// <summary>Pictures as anybody's program writes them.</summary>
internal sealed class PictureFormat() : AssetFormat(typeof(Texture2D), "textures", ".png", ".jpg", ".webp")
{
    public override object Decode(string file, byte[] bytes) => Read(bytes);

    public static Texture2D Read(ReadOnlySpan<byte> bytes)
    {
        var picture = new Texture2D(0, 0);
        return picture.TryLoad(bytes) ? picture : throw new InvalidDataException("this is no picture, or a broken one");
    }
}

/// <summary>A picture that is wanted as a sprite: all of it, without stretch borders.</summary>
internal sealed class PictureSpriteFormat() : AssetFormat(typeof(Sprite), "sprites", ".png", ".jpg", ".webp")
{
    public override object Decode(string file, byte[] bytes) => Sprite.FromTexture(PictureFormat.Read(bytes));
}
