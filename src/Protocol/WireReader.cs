using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace Protocol;

/// <summary>Reads the fields of one message after another; <see cref="Next"/> moves to the next field of the current message.</summary>
public ref struct WireReader(ReadOnlySpan<byte> data)
{
    private readonly ReadOnlySpan<byte> _data = data;
    private int _at, _end = data.Length, _wire;

    public int Field { get; private set; }

    public bool Next()
    {
        if (_at == _end) return false;
        uint header = (uint)Varint();
        Field = (int)(header >> 3);
        _wire = (int)(header & 7);
        return Field != 0 ? true : throw new WireException("field number 0");
    }

    public int Int32() => (int)Number();
    public uint UInt32() => (uint)Number();
    public long Int64() => (long)Number();
    public bool Bool() => Number() switch { 0 => false, 1 => true, var other => throw new WireException($"boolean {other} in field {Field}") };
    public float Float() => _wire == 5 ? BinaryPrimitives.ReadSingleLittleEndian(Take(4)) : throw Mismatch();
    public double Double() => _wire == 1 ? BinaryPrimitives.ReadDoubleLittleEndian(Take(8)) : throw Mismatch();
    public string Text() => Encoding.UTF8.GetString(Blob());
    public byte[] Bytes(byte[]? before) => before is { Length: > 0 } ? [.. before, .. Blob()] : Blob().ToArray();

    /// <summary>Reads the sub-message into the record, which may already hold fields: they merge.</summary>
    public T Record<T>(T record) where T : Record
    {
        int after = Enter();
        record.Read(ref this);
        _end = after;
        return record;
    }

    public void Int32s(List<int> to) { if (Packed(out int after)) { while (_at < _end) to.Add((int)Varint()); _end = after; } else to.Add(Int32()); }
    public void Int64s(List<long> to) { if (Packed(out int after)) { while (_at < _end) to.Add((long)Varint()); _end = after; } else to.Add(Int64()); }
    public void Bools(List<bool> to) { if (Packed(out int after)) { _wire = 0; while (_at < _end) to.Add(Bool()); _end = after; } else to.Add(Bool()); }
    public void Floats(List<float> to) { if (Packed(out int after)) { _wire = 5; while (_at < _end) to.Add(Float()); _end = after; } else to.Add(Float()); }
    public void Texts(List<string> to) => to.Add(Text());
    public void Enums<T>(List<T> to, Func<T, T> check) where T : struct, Enum
    {
        if (Packed(out int after)) { while (_at < _end) to.Add(check(Unsafe.BitCast<int, T>((int)Varint()))); _end = after; }
        else to.Add(check(Unsafe.BitCast<int, T>(Int32())));
    }

    /// <summary>Keeps the current field, which the record's class does not define.</summary>
    public void Keep(Record record)
    {
        WireWriter to = record.GetExtensionObject(true)!.Bytes;
        switch (_wire)
        {
            case 0: to.Field(Field, Varint()); break;
            case 1: to.Fixed64(Field, Double()); break;
            case 2: to.Blob(Field, Blob()); break;
            case 5: to.Fixed32(Field, Float()); break;
            default: throw Mismatch();
        }
    }

    private ulong Number() => _wire switch
    {
        0 => Varint(),
        5 => (ulong)BinaryPrimitives.ReadInt32LittleEndian(Take(4)),
        1 => (ulong)BinaryPrimitives.ReadInt64LittleEndian(Take(8)),
        _ => throw Mismatch(),
    };

    private bool Packed(out int after)
    {
        after = 0;
        if (_wire != 2) return false;
        after = Enter();
        return true;
    }

    /// <summary>Narrows the reader to the length-delimited value here; returns the end to restore.</summary>
    private int Enter()
    {
        if (_wire != 2) throw Mismatch();
        ulong size = Varint();
        if (size > (ulong)(_end - _at)) throw new WireException($"length {size} of field {Field} runs past its message");
        int after = _end;
        _end = _at + (int)size;
        return after;
    }

    private ReadOnlySpan<byte> Blob()
    {
        int after = Enter();
        var bytes = _data.Slice(_at, _end - _at);
        _at = _end;
        _end = after;
        return bytes;
    }

    private ReadOnlySpan<byte> Take(int size)
    {
        if (_end - _at < size) throw new WireException("truncated message");
        _at += size;
        return _data.Slice(_at - size, size);
    }

    private ulong Varint()
    {
        ulong value = 0;
        for (int shift = 0; shift < 70; shift += 7)
        {
            if (_at == _end) throw new WireException("truncated message");
            byte next = _data[_at++];
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80) return value;
        }
        throw new WireException("varint longer than ten bytes");
    }

    private readonly WireException Mismatch() => new($"field {Field} has wire type {_wire}");
}
