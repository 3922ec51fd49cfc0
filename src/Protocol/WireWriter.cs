using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace Protocol;

/// <summary>Writes Protocol Buffers fields into a growing buffer. A value equal to <c>unless</c>, its field's default, is left out.</summary>
public sealed class WireWriter(int capacity = 512)
{
    private const int Longest = 15;                          // header (5 bytes) and a 64-bit varint (10 bytes)
    private byte[] _buffer = new byte[capacity];
    private int _length;

    public ReadOnlySpan<byte> Written => _buffer.AsSpan(0, _length);
    public void Clear() => _length = 0;

    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Int32(int field, int value, int unless = 0) { if (value != unless) Field(field, (ulong)(long)value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void UInt32(int field, uint value) { if (value != 0) Field(field, value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Int64(int field, long value, long unless = 0) { if (value != unless) Field(field, (ulong)value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Bool(int field, bool value, bool unless = false) { if (value != unless) Field(field, value ? 1u : 0u); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Float(int field, float value) { if (value != 0) Fixed32(field, value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Double(int field, double value) { if (value != 0) Fixed64(field, value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Text(int field, string? value) { if (!string.IsNullOrEmpty(value)) Utf8(field, value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Bytes(int field, byte[]? value) { if (value != null) Blob(field, value); }
    [MethodImpl(MethodImplOptions.AggressiveInlining)] public void Record(int field, Record? value) { if (value != null) Message(field, value); }

    public void Int32s(int field, List<int>? values) { if (values != null) foreach (int value in values) Field(field, (ulong)(long)value); }
    public void Int64s(int field, List<long>? values) { if (values != null) foreach (long value in values) Field(field, (ulong)value); }
    public void Bools(int field, List<bool>? values) { if (values != null) foreach (bool value in values) Field(field, value ? 1u : 0u); }
    public void Floats(int field, List<float>? values) { if (values != null) foreach (float value in values) Fixed32(field, value); }
    public void Texts(int field, List<string>? values) { if (values != null) foreach (string value in values) Utf8(field, value); }
    public void Records<T>(int field, List<T>? values) where T : Record { if (values != null) foreach (T value in values) Message(field, value); }
    public void Enums<T>(int field, List<T>? values, Func<T, T> check) where T : struct, Enum
    {
        if (values != null) foreach (T value in values) Field(field, (ulong)(long)Unsafe.BitCast<T, int>(check(value)));
    }

    /// <summary>Appends the unknown fields that the record was read with.</summary>
    public void Unknown(Record record)
    {
        if (record.GetExtensionObject(false) is { } kept) Raw(kept.Bytes.Written);
    }

    internal void Field(int field, ulong varint)
    {
        Room(Longest);
        Varint((uint)field << 3);
        Varint(varint);
    }

    internal void Fixed32(int field, float value)
    {
        Room(Longest);
        Varint((uint)field << 3 | 5);
        BinaryPrimitives.WriteSingleLittleEndian(_buffer.AsSpan(_length), value);
        _length += 4;
    }

    internal void Fixed64(int field, double value)
    {
        Room(Longest);
        Varint((uint)field << 3 | 1);
        BinaryPrimitives.WriteDoubleLittleEndian(_buffer.AsSpan(_length), value);
        _length += 8;
    }

    private void Utf8(int field, string value)
    {
        int size = Encoding.UTF8.GetByteCount(value);
        Room(Longest + size);
        Varint((uint)field << 3 | 2);
        Varint((uint)size);
        _length += Encoding.UTF8.GetBytes(value, _buffer.AsSpan(_length));
    }

    internal void Blob(int field, ReadOnlySpan<byte> value)
    {
        Room(Longest);
        Varint((uint)field << 3 | 2);
        Varint((uint)value.Length);
        Raw(value);
    }

    private void Message(int field, Record value)
    {
        Room(Longest);
        Varint((uint)field << 3 | 2);
        int start = ++_length;                       // one byte for the length; a longer body moves up
        value.Write(this);
        int size = _length - start;
        int more = size < 1 << 7 ? 0 : size < 1 << 14 ? 1 : size < 1 << 21 ? 2 : size < 1 << 28 ? 3 : 4;
        if (more > 0)
        {
            Room(more);
            _buffer.AsSpan(start, size).CopyTo(_buffer.AsSpan(start + more));
        }
        _length = start - 1;
        Varint((uint)size);
        _length += size;
    }

    private void Raw(ReadOnlySpan<byte> bytes)
    {
        Room(bytes.Length);
        bytes.CopyTo(_buffer.AsSpan(_length));
        _length += bytes.Length;
    }

    private void Varint(ulong value)
    {
        while (value >= 0x80)
        {
            _buffer[_length++] = (byte)(value | 0x80);
            value >>= 7;
        }
        _buffer[_length++] = (byte)value;
    }

    private void Room(int bytes)
    {
        if (_buffer.Length - _length < bytes) Array.Resize(ref _buffer, Math.Max(_buffer.Length * 2, _length + bytes));
    }
}
