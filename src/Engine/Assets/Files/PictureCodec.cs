using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Pictures to and from the bytes of PNG, JPEG and WebP files.</summary>
internal static class PictureCodec
{
    private const int MaxSide = 16384;

    /// <summary>Pixels as <see cref="Texture2D.Pixels"/> wants them. On any thread.</summary>
    /// <exception cref="InvalidDataException">the bytes are no picture, or a damaged one</exception>
    public static (int Width, int Height, uint[] Pixels) Decode(byte[] file)
    {
        using SKData data = SKData.CreateCopy(file);
        using SKCodec? codec = SKCodec.Create(data);
        if (codec is null) throw new InvalidDataException("this is no picture that can be read: PNG, JPEG and WebP can");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        if (info.Width > MaxSide || info.Height > MaxSide || (long)info.Width * info.Height > 1 << 26) throw new InvalidDataException($"{info.Width} x {info.Height} pixels are too many");
        var pixels = new uint[info.Width * info.Height];
        GCHandle pinned = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            SKCodecResult result = codec.GetPixels(info, pinned.AddrOfPinnedObject());
            if (result != SKCodecResult.Success) throw new InvalidDataException($"the picture is damaged ({result})");
        }
        finally { pinned.Free(); }
        return (info.Width, info.Height, pixels);
    }

    /// <param name="quality">1 to 100; only for formats that lose detail</param>
    public static byte[] Encode(int width, int height, uint[] pixels, SKEncodedImageFormat format, int quality = 100)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        GCHandle pinned = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            using var picture = new SKPixmap(info, pinned.AddrOfPinnedObject());
            using SKData? data = picture.Encode(format, quality);
            return data?.ToArray() ?? throw new InvalidOperationException($"A picture of {width} x {height} cannot be encoded.");
        }
        finally { pinned.Free(); }
    }
}
