using System.IO.Compression;

namespace Engine;

/// <summary>Many files in one: a list of their paths and lengths, then each file by itself, compressed where that helps.</summary>
internal sealed class PackFiles : IFiles
{
    private const uint Mark = 0x314B4150;               // "PAK1"

    /// <summary>What deflating can at best make of a byte; a file that claims more is broken, or meant to do harm.</summary>
    private const int MostPerByte = 1032;

    private readonly byte[] _bytes;
    private readonly string _root;
    private readonly SortedDictionary<string, Entry> _entries = new(StringComparer.Ordinal);

    private readonly record struct Entry(int Offset, int Stored, int Length);

    /// <exception cref="InvalidDataException">the bytes are no pack, or a damaged one</exception>
    public PackFiles(byte[] bytes)
    {
        _bytes = bytes;
        try
        {
            using var reader = new AssetReader(bytes, Mark);
            _root = reader.ReadString();
            var lengths = new (string Path, int Stored, int Length)[reader.Count()];
            for (int i = 0; i < lengths.Length; i++) lengths[i] = (reader.ReadString(), reader.ReadInt32(), reader.ReadInt32());
            long offset = reader.BaseStream.Position;
            foreach ((string path, int stored, int length) in lengths)
            {
                if (stored < 0 || length < stored || offset + stored > bytes.Length || length > (long)stored * MostPerByte)
                    throw new InvalidDataException("the pack is damaged");
                _entries[path] = new Entry((int)offset, stored, length);
                offset += stored;
            }
        }
        catch (Exception e) when (e is EndOfStreamException or FormatException) { throw new InvalidDataException("the pack is damaged", e); }
    }

    /// <summary>In bytes, as it is stored.</summary>
    public int Size => _bytes.Length;

    public IEnumerable<string> Paths => _entries.Keys;

    public bool Has(string path) => _entries.ContainsKey(path);

    public string? Find(string nameWithExtension) =>
        Has(_root + nameWithExtension) ? _root + nameWithExtension : Has(nameWithExtension) ? nameWithExtension : null;
    public string NameOf(string path) => path.StartsWith(_root, StringComparison.Ordinal) ? path[_root.Length..] : path;

    public byte[] Read(string path)
    {
        Entry entry = _entries[path];
        if (entry.Stored == entry.Length) return _bytes.AsSpan(entry.Offset, entry.Length).ToArray();
        var result = new byte[entry.Length];
        using var packed = new DeflateStream(new MemoryStream(_bytes, entry.Offset, entry.Stored), CompressionMode.Decompress);
        packed.ReadExactly(result);
        return packed.ReadByte() < 0 ? result : throw new InvalidDataException("the pack is damaged");
    }

    /// <summary>The same files give the same bytes, in whatever order they come.</summary>
    /// <param name="root">the beginning of paths that references leave out</param>
    public static byte[] Write(string root, IEnumerable<(string Path, byte[] Bytes)> files)
    {
        (string Path, byte[] Bytes, byte[] Stored)[] sorted =
            [.. files.OrderBy(static f => f.Path, StringComparer.Ordinal).Select(static f => (f.Path, f.Bytes, Pack(f.Path, f.Bytes)))];
        return AssetReader.Write(Mark, writer =>
        {
            writer.Write(root);
            writer.Write(sorted.Length);
            foreach ((string path, byte[] bytes, byte[] stored) in sorted)
            {
                writer.Write(path);
                writer.Write(stored.Length);
                writer.Write(bytes.Length);
            }
            foreach ((_, _, byte[] stored) in sorted) writer.Write(stored);
        });
    }

    private static byte[] Pack(string path, byte[] bytes)
    {
        if (Path.GetExtension(path) is ".png" or ".jpg" or ".webp" or ".ogg") return bytes;     // packed already
        var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal, leaveOpen: true)) deflate.Write(bytes);
        return packed.Length < bytes.Length * 0.9 ? packed.ToArray() : bytes;
    }
}
