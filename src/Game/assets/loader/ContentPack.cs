using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Protocol;
using structure;

namespace Vandrix;

/// <summary>A bundle before it is packed.</summary>
/// <param name="Files">by their full path, as "Assets/Game/Resources/Hero/icon.png"</param>
public sealed record PackedBundle(string Name, IReadOnlyList<(string Path, byte[] Bytes)> Files)
{
    /// <summary>All bundles that must be open while this one is read, also those that the others need.</summary>
    public IReadOnlyList<string> Dependencies { get; init; } = [];

    /// <summary>It is not fetched ahead of play.</summary>
    public bool IsOnDemand { get; init; }
    public bool IsEncrypted { get; init; }
    public bool IsForStageMaker { get; init; }
}

/// <summary>Writes what the content server hands out and the loader reads. The same content gives the same bytes.</summary>
public static class ContentPack
{
    public const string Root = "Assets/Game/Resources/";

    /// <summary>The list of bundles, and the short text that tells whether it has changed.</summary>
    public const string Metadata = "metadata.cbin", Manifest = "manifest_crc.txt";

    /// <param name="isEncrypted">the list of bundles is, and so may be bundles</param>
    /// <returns>the files of the platform's folder</returns>
    public static Dictionary<string, byte[]> Write(IEnumerable<PackedBundle> bundles, string key, bool isEncrypted)
    {
        (PackedBundle Bundle, byte[] Bytes)[] all = [.. bundles.Select(bundle => (bundle, Seal(bundle, key, isEncrypted)))];
        Dictionary<string, byte[]> files =
            List(all.Select(static each => (each.Bundle, Crc32.Of(each.Bytes), each.Bytes.Length)), key, isEncrypted);
        foreach ((PackedBundle bundle, byte[] bytes) in all) files.Add(bundle.Name, bytes);
        return files;
    }

    /// <summary>One bundle as the server hands it out.</summary>
    public static byte[] Seal(PackedBundle bundle, string key, bool isEncrypted)
    {
        byte[] bytes = AssetBundle.Write(Root, bundle.Files);
        if (isEncrypted && bundle.IsEncrypted) bytes = AssetBundle.Write("", [(bundle.Name + ".bytes", Encrypt(key, bytes))]);
        while (Crc32.Of(bytes) <= 1) bytes = [.. bytes, 0];                     // both have a meaning of their own
        return bytes;
    }

    /// <summary>The two files that tell of sealed bundles. Of their files only the paths count.</summary>
    public static Dictionary<string, byte[]> List(
        IEnumerable<(PackedBundle Bundle, uint Crc, int Size)> bundles, string key, bool isEncrypted)
    {
        var storage = new AssetBundleMetadataStorage();
        foreach ((PackedBundle bundle, uint crc, int size) in bundles)
        {
            var metadata = new AssetBundleMetadata
            {
                Name = bundle.Name,
                CRC = crc,
                Size = size,
                DownloadWhenNeedOnly = bundle.IsOnDemand,
                IsEncrypted = isEncrypted && bundle.IsEncrypted,
                UseStageMaker = bundle.IsForStageMaker,
            };
            metadata.Dependencies.AddRange(bundle.Dependencies);
            metadata.Assets.AddRange(bundle.Files.Select(static file => file.Path).Order(StringComparer.Ordinal));
            storage.items.Add(metadata);
        }
        byte[] list = Deflate(VdxSerializer.Encode(storage));
        if (isEncrypted) list = Encrypt(key, list);
        return new Dictionary<string, byte[]>(StringComparer.Ordinal)
        {
            [Metadata] = list,
            [Manifest] = Encoding.ASCII.GetBytes((isEncrypted ? "@" : "") + list.GetSHA1Hash()),
        };
    }

    /// <summary>The IV comes out of the bytes, so that it differs between files and not between builds.</summary>
    private static byte[] Encrypt(string key, byte[] bytes)
    {
        byte[] keyBytes = Encoding.UTF8.GetBytes(key);
        return AesIVIncludedCrpytography.Encrypt(keyBytes, HMACSHA256.HashData(keyBytes, bytes)[..16], bytes);
    }

    private static byte[] Deflate(byte[] bytes)
    {
        var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal)) deflate.Write(bytes);
        return packed.ToArray();
    }
}
