using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// Reads the project's own asset files: a mark that tells kind and version, then values and lists, the lowest byte first.
/// </summary>
internal sealed class AssetReader : BinaryReader
{
    /// <exception cref="InvalidDataException">the bytes are of another kind or version</exception>
    public AssetReader(byte[] bytes, uint mark) : base(new MemoryStream(bytes), Encoding.UTF8)
    {
        if (bytes.Length < 4 || ReadUInt32() != mark) throw new InvalidDataException("the file is of another kind or version");
    }

    /// <summary>The length of a list, which each of its entries takes at least a byte of the file to hold.</summary>
    public int Count()
    {
        int count = ReadInt32();
        return count >= 0 && count <= BaseStream.Length - BaseStream.Position
            ? count
            : throw new InvalidDataException("the file is damaged");
    }

    public T[] Array<T>() where T : unmanaged
    {
        int count = Count();
        if ((long)count * Unsafe.SizeOf<T>() > BaseStream.Length - BaseStream.Position)
            throw new InvalidDataException("the file is damaged");
        var values = new T[count];
        BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }

    public static byte[] Write(uint mark, Action<BinaryWriter> content)
    {
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        writer.Write(mark);
        content(writer);
        return bytes.ToArray();
    }

    public static void Write<T>(BinaryWriter writer, ReadOnlySpan<T> values) where T : unmanaged
    {
        writer.Write(values.Length);
        writer.Write(MemoryMarshal.AsBytes(values));
    }
}
