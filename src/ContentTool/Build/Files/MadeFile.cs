namespace Vandrix.ContentTool;

/// <summary>A file of the built content.</summary>
/// <param name="Path">below the built folder, with extension</param>
public sealed record MadeFile(string Path, byte[] Bytes)
{
    public static MadeFile Png(string path, SKBitmap picture) => Encode(path, picture, SKEncodedImageFormat.Png, 100);
    public static MadeFile Jpeg(string path, SKBitmap picture) => Encode(path, picture, SKEncodedImageFormat.Jpeg, 88);

    private static MadeFile Encode(string path, SKBitmap picture, SKEncodedImageFormat format, int quality)
    {
        using SKData data = picture.Encode(format, quality);
        return new MadeFile(path, data.ToArray());
    }
}
