using SkiaSharp;

namespace Engine;

public sealed partial class Texture2D
{
    // A picture of this many pixels takes 256 MB; what claims to be larger is broken, or meant to do harm.
    private const long MostPixels = 64L << 20;

    /// <summary>What the window shows; clear when nothing is drawn. Only between drawing and the end of the frame.</summary>
    public static Texture2D FromWindow()
    {
        if (Pictures.Painter is not { } painter) return new Texture2D(Application.Screen.Width, Application.Screen.Height);
        if (Pictures.PaintsOnDemand) Pictures.DrawFrame(painter);
        uint[] pixels = painter.ReadPixels(null, out int width, out int height);
        return new Texture2D(width, height, pixels);
    }

    /// <summary>
    /// Takes over a PNG or JPG file, with its size. When it is broken, that is reported, a glaring pattern stands for it and
    /// the answer is false.
    /// </summary>
    public bool LoadImage(ReadOnlySpan<byte> file)
    {
        if (TryLoad(file)) return true;
        Log.Error($"The picture \"{Name}\" cannot be read.");
        SetPixels(2, 2, [0xFFFF00FF, 0xFF000000, 0xFF000000, 0xFFFF00FF]);
        return false;
    }

    /// <summary>The same for those who report it themselves; a broken file changes nothing.</summary>
    public bool TryLoad(ReadOnlySpan<byte> file, long mostPixels = MostPixels)
    {
        using SKData data = SKData.CreateCopy(file);
        using SKCodec? codec = SKCodec.Create(data);
        if (codec is null || codec.Info is not { Width: > 0, Height: > 0 } size || (long)size.Width * size.Height > mostPixels)
            return false;
        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = new uint[info.Width * info.Height];
        if (!Decode(codec, info, pixels)) return false;
        SetPixels(info.Width, info.Height, pixels);
        return true;
    }

    /// <summary>The size of a file's picture, which is not unpacked for it; none for what is no picture.</summary>
    public static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> file)
    {
        using SKData data = SKData.CreateCopy(file);
        using SKCodec? codec = SKCodec.Create(data);
        return codec is null ? null : (codec.Info.Width, codec.Info.Height);
    }

    /// <summary>Takes over what cameras have drawn, with its size.</summary>
    public void ReadPixels(RenderTexture source)
    {
        if (Pictures.Painter is not { } painter)
        {
            SetPixels(source.Width, source.Height, new uint[source.Width * source.Height]);
            return;
        }
        uint[] pixels = painter.ReadPixels(source, out int width, out int height);
        SetPixels(width, height, pixels);
    }

    public byte[] EncodePng() => Encode(SKEncodedImageFormat.Png, 100);

    /// <param name="quality">1 to 100</param>
    public byte[] EncodeJpg(int quality = 75) => Encode(SKEncodedImageFormat.Jpeg, Math.Clamp(quality, 1, 100));

    private static unsafe bool Decode(SKCodec codec, SKImageInfo info, uint[] pixels)
    {
        // A file that breaks off shows what it has.
        fixed (uint* p = pixels) return codec.GetPixels(info, (nint)p) is SKCodecResult.Success or SKCodecResult.IncompleteInput;
    }

    private unsafe byte[] Encode(SKEncodedImageFormat format, int quality)
    {
        fixed (uint* p = Pixels)
        {
            using var pixmap = new SKPixmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)p);
            using SKData data = pixmap.Encode(format, quality)
                ?? throw new InvalidOperationException($"The picture \"{Name}\" cannot be written.");
            return data.ToArray();
        }
    }
}
