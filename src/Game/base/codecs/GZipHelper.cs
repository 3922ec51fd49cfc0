using System.Buffers.Binary;
using System.IO.Compression;

namespace Vandrix;

/// <summary>Whole byte arrays as gzip. For any thread.</summary>
public class GZipHelper
{
    // The runtime's stream writes nothing at all for no bytes.
    private static ReadOnlySpan<byte> Empty => [0x1F, 0x8B, 8, 0, 0, 0, 0, 0, 0, 0xFF, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0];

    /// <exception cref="InvalidDataException">it is no gzip file, a damaged one, or holds more than the most bytes</exception>
    public static byte[] UncompressBuffer(byte[] compressed, int mostBytes = int.MaxValue)
    {
        using var source = new GZipStream(new MemoryStream(compressed), CompressionMode.Decompress);
        var result = new MemoryStream();
        Span<byte> buffer = stackalloc byte[4096];
        for (int count; (count = source.Read(buffer)) > 0;)
        {
            if (result.Length + count > mostBytes) throw new InvalidDataException("The compressed data is too large.");
            result.Write(buffer[..count]);
        }
        // A file that ends too early is no error to the stream. Its last four bytes tell how long the content is.
        if (compressed.Length < Empty.Length
            || BinaryPrimitives.ReadUInt32LittleEndian(compressed.AsSpan(compressed.Length - 4)) != (uint)result.Length)
            throw new InvalidDataException("The compressed data is incomplete.");
        return result.ToArray();
    }

    public static byte[] CompressBuffer(byte[] uncompressed, CompressionLevel level = CompressionLevel.Optimal)
    {
        if (uncompressed.Length == 0) return Empty.ToArray();
        var result = new MemoryStream();
        using (var target = new GZipStream(result, level)) target.Write(uncompressed);
        return result.ToArray();
    }
}
