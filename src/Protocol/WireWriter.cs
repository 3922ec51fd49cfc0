using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Protocol;

/// <summary>
/// Writes Protocol Buffers fields into a growing buffer. A value equal to <c>unless</c>, its field's default, is left out.
/// </summary>
public sealed class WireWriter(int capacity = 512)
{
    internal const int LongestHead = 15;                     // header (5 bytes) and a 64-bit varint (10 bytes)
    private byte[] _buffer = new byte[capacity];
    private int _length;

    /// <summary>What has been written since <see cref="Clear"/>; valid until the next write.</summary>
    public ReadOnlySpan<byte> Written => _buffer.AsSpan(0, _length);

    internal int Capacity => _buffer.Length;

    public void Clear() => _length = 0;

    // The comparisons are inlined into each record's writer, so that a field at its default costs no call.
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Int32(int field, int value, int unless = 0) { if (value != unless) Varint(field, (ulong)(long)value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void UInt32(int field, uint value) { if (value != 0) Varint(field, value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Int64(int field, long value, long unless = 0) { if (value != unless) Varint(field, (ulong)value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Bool(int field, bool value, bool unless = false) { if (value != unless) Varint(field, value ? 1u : 0u); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Float(int field, float value) { if (value != 0) Fixed32(field, value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Double(int field, double value) { if (value != 0) Fixed64(field, value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Text(int field, string? value) { if (!string.IsNullOrEmpty(value)) Utf8(field, value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Bytes(int field, byte[]? value) { if (value != null) Blob(field, value); }

    public void Int32s(int field, List<int>? values) { foreach (int value in CollectionsMarshal.AsSpan(values)) Varint(field, (ulong)(long)value); }
    public void Int64s(int field, List<long>? values) { foreach (long value in CollectionsMarshal.AsSpan(values)) Varint(field, (ulong)value); }
    public void Bools(int field, List<bool>? values) { foreach (bool value in CollectionsMarshal.AsSpan(values)) Varint(field, value ? 1u : 0u); }
    public void Floats(int field, List<float>? values) { foreach (float value in CollectionsMarshal.AsSpan(values)) Fixed32(field, value); }
    public void Texts(int field, List<string>? values) { foreach (string value in CollectionsMarshal.AsSpan(values)) Utf8(field, value ?? throw Missing(field)); }
    public void Enums<T>(int field, List<T>? values, Func<T, T> check) where T : struct, Enum
    {
        foreach (T value in CollectionsMarshal.AsSpan(values)) Varint(field, (ulong)(long)Unsafe.BitCast<T, int>(check(value)));
    }

    /// <summary>Opens a sub-message; the fields that follow are the record's, until <see cref="Leave"/>.</summary>
    /// <returns>What <see cref="Leave"/> needs.</returns>
    public int Enter(int field, Record? record)
    {
        if (record == null) throw Missing(field);
        Length(field, 0);                                    // one byte for the length; a longer body moves up
        return _length;
    }

    public void Leave(int start)
    {
        int size = _length - start;
        if (size < 0x80) _buffer[start - 1] = (byte)size;
        else Lengthen(start, size);
    }

    /// <summary>Appends the unknown fields that the record was read with.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Unknown(Record record)
    {
        if (record.GetExtensionObject(false) is { } kept) Raw(kept.Bytes);
    }

    internal void Varint(int field, ulong value)
    {
        ref byte start = ref Room(LongestHead);
        ref byte to = ref Put(ref start, (uint)field << 3);
        Advance(ref start, ref Put(ref to, value));
    }

    internal void Fixed32(int field, float value)
    {
        ref byte start = ref Room(LongestHead);
        ref byte to = ref Put(ref start, (uint)field << 3 | 5);
        Unsafe.WriteUnaligned(ref to, value);
        Advance(ref start, ref Unsafe.Add(ref to, 4));
    }

    internal void Fixed64(int field, double value)
    {
        ref byte start = ref Room(LongestHead);
        ref byte to = ref Put(ref start, (uint)field << 3 | 1);
        Unsafe.WriteUnaligned(ref to, value);
        Advance(ref start, ref Unsafe.Add(ref to, 8));
    }

    internal void Blob(int field, ReadOnlySpan<byte> value)
    {
        Length(field, value.Length);
        Raw(value);
    }

    private void Utf8(int field, string value)
    {
        int size = Encoding.UTF8.GetByteCount(value);
        Length(field, size);
        Room(size);
        _length += Encoding.UTF8.GetBytes(value, _buffer.AsSpan(_length));
    }

    private void Lengthen(int start, int size)
    {
        int more = size < 1 << 14 ? 1 : size < 1 << 21 ? 2 : size < 1 << 28 ? 3 : 4;
        Room(more);
        _buffer.AsSpan(start, size).CopyTo(_buffer.AsSpan(start + more));
        Put(ref _buffer[start - 1], (uint)size);
        _length += more;
    }

    private void Length(int field, int size)
    {
        ref byte start = ref Room(LongestHead);
        ref byte to = ref Put(ref start, (uint)field << 3 | 2);
        Advance(ref start, ref Put(ref to, (uint)size));
    }

    private void Raw(ReadOnlySpan<byte> bytes)
    {
        Room(bytes.Length);
        bytes.CopyTo(_buffer.AsSpan(_length));
        _length += bytes.Length;
    }

    // PERF: the writes below a reserved room go through references, which saves a bounds check for each byte.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private ref byte Room(int bytes)
    {
        if (_buffer.Length - _length < bytes) Grow(bytes);
        return ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(_buffer), _length);
    }

    private void Grow(int bytes) => Array.Resize(ref _buffer, Math.Max(_buffer.Length * 2, checked(_length + bytes)));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void Advance(ref byte start, ref byte end) => _length += (int)Unsafe.ByteOffset(ref start, ref end);

    /// <summary>Puts the number at the start of the bytes; returns how many it takes.</summary>
    internal static int Put(Span<byte> to, ulong value) => (int)Unsafe.ByteOffset(ref to[0], ref Put(ref to[0], value));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static ref byte Put(ref byte to, ulong value)
    {
        if (value >= 0x80) return ref PutLong(ref to, value);
        to = (byte)value;
        return ref Unsafe.Add(ref to, 1);
    }

    private static ref byte PutLong(ref byte to, ulong value)
    {
        do
        {
            to = (byte)(value | 0x80);
            to = ref Unsafe.Add(ref to, 1);
            value >>= 7;
        }
        while (value >= 0x80);
        to = (byte)value;
        return ref Unsafe.Add(ref to, 1);
    }

    private static WireException Missing(int field) => new($"the list of field {field} holds a missing element");
}
