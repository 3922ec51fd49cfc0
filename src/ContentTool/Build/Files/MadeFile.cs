namespace Vandrix.ContentTool;

/// <summary>A file of the built content.</summary>
/// <param name="Path">below the built folder, with extension</param>
public sealed record MadeFile(string Path, byte[] Bytes)
{
    /// <summary>PERF: to try all filters on every row takes four times as long, and saves a tenth of the bytes.</summary>
    public static MadeFile Png(string path, SKBitmap picture)
    {
        using SKPixmap pixels = picture.PeekPixels();
        using SKData data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 4))!;
        return new MadeFile(path, data.ToArray());
    }

    public static MadeFile Jpeg(string path, SKBitmap picture)
    {
        using SKData data = picture.Encode(SKEncodedImageFormat.Jpeg, 88);
        return new MadeFile(path, data.ToArray());
    }
}
