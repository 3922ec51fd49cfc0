using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Protocol;

/// <summary>
/// Reads the fields of one message after another; <see cref="Next"/> moves to the next field of the current message.
/// Whatever the bytes are, reading ends in a record or in a <see cref="WireException"/>, takes a time in proportion to their
/// number and no more memory than <see cref="FreeMemory"/> and <see cref="MemoryPerByte"/> allow.
/// </summary>
public ref partial struct WireReader
{
    /// <summary>Real messages take three to ten times their length; a list of empty records could take two hundred times.</summary>
    public const int FreeMemory = 64 * 1024, MemoryPerByte = 32;

    private const int MaxDepth = 100;
    private const int ObjectSize = 24;                       // of an object or array without content
    private const int NewList = 88, ListSlot = 32;           // the first element, and what growing takes for each further one

    // PERF: a reference and checked positions in place of a span, which would be checked a second time at each byte.
    private readonly ref byte _data;
    private int _at;                                         // after Next: the last byte of the field's header
    private int _end;                                        // of the current message
    private uint _header;
    private int _depth;
    private long _memory;                                    // that the rest of the message may take
    private int _largestFloat, _longestList;                 // the bits of a float without its sign rise with it, and end in NaN

    public WireReader(ReadOnlySpan<byte> message) : this(message, FreeMemory + (long)MemoryPerByte * message.Length) { }

    internal WireReader(ReadOnlySpan<byte> message, long memory)
    {
        _data = ref MemoryMarshal.GetReference(message);
        _end = message.Length;
        _memory = memory;
    }

    /// <summary>Of all that has been read so far.</summary>
    public readonly WireExtent Extent => new(BitConverter.Int32BitsToSingle(_largestFloat), _longestList);

    private readonly int Field => (int)(_header >> 3);
    private readonly int Wire => (int)(_header & 7);

    /// <summary>The number of the next field; 0 at the end of the message. Its value has to be read before the next call.</summary>
    public int Next()
    {
        int at = _at;
        if (at >= _end) return 0;
        uint header = Unsafe.Add(ref _data, at);
        if (header >= 0x80) header = LongHeader(header);
        if (header < 8) throw new WireException("field number 0");
        _header = header;
        return (int)(header >> 3);
    }

    public int Int32()
    {
        int at = _at + 1;
        if (Wire == 0 && at < _end)
        {
            int value = Unsafe.Add(ref _data, at);
            if (value < 0x80)
            {
                _at = at + 1;
                return value;
            }
        }
        return (int)Number();
    }

    public uint UInt32() => (uint)Number();

    public long Int64() => (long)Number();

    public bool Bool() => Wire == 0 ? Flag(Varint(_at + 1)) : throw Mismatch();

    public float Float() => Wire == 5 ? TakeFloat() : throw Mismatch();

    public double Double() => Wire == 1 ? Unsafe.ReadUnaligned<double>(ref Take(8)) : throw Mismatch();

    public string Text()
    {
        ReadOnlySpan<byte> bytes = Blob();
        if (bytes.Length == 0) return "";
        Charge(ObjectSize + 2L * bytes.Length);
        return Encoding.UTF8.GetString(bytes);
    }

    /// <summary>Reads a byte array; one that comes in several pieces grows.</summary>
    public byte[] Bytes(byte[]? before)
    {
        ReadOnlySpan<byte> bytes = Blob();
        Charge(ObjectSize + (before?.Length ?? 0) + (long)bytes.Length);
        return before is { Length: > 0 } ? [.. before, .. bytes] : bytes.ToArray();
    }

    /// <summary>Opens the sub-message of a record; the fields that follow are the record's, until <see cref="Leave"/>.</summary>
    /// <param name="size">The memory that the record takes if it is new, else 0.</param>
    /// <returns>What <see cref="Leave"/> needs.</returns>
    public int Enter(int size)
    {
        Charge(size);
        if (++_depth > MaxDepth) throw new WireException("records within records beyond all measure");
        return Narrow();
    }

    /// <summary>Opens the sub-message of a record that a list with <paramref name="count"/> others will hold.</summary>
    public int Enter(int size, int count)
    {
        _longestList = Math.Max(_longestList, count + 1);
        return Enter(size + (count == 0 ? NewList : ListSlot));
    }

    public void Leave(int end)
    {
        _end = end;
        _depth--;
    }

    /// <summary>Keeps the current field, which the record's class does not define, in its shortest form.</summary>
    public void Keep(Record record)
    {
        Span<byte> head = stackalloc byte[WireWriter.LongestHead];
        int size = WireWriter.Put(head, _header);
        ReadOnlySpan<byte> body = [];
        switch (Wire)
        {
            case 0:
                size += WireWriter.Put(head[size..], Varint(_at + 1));
                break;
            case 1:
                body = MemoryMarshal.CreateReadOnlySpan(ref Take(8), 8);
                break;
            case 2:
                body = Blob();
                size += WireWriter.Put(head[size..], (uint)body.Length);
                break;
            case 5:
                body = MemoryMarshal.CreateReadOnlySpan(ref Take(4), 4);
                break;
            default: throw Mismatch();
        }
        UnknownFields kept = record.GetExtensionObject(true)!;
        int room = kept.NewRoom(size + body.Length);
        if (room > 0) Charge(2 * ObjectSize + (long)room);
        kept.Append(head[..size], body);
    }

    private ulong Number() => Wire switch
    {
        0 => Varint(_at + 1),
        5 => (ulong)Unsafe.ReadUnaligned<int>(ref Take(4)),
        1 => Unsafe.ReadUnaligned<ulong>(ref Take(8)),
        _ => throw Mismatch(),
    };

    private readonly bool Flag(ulong value) => value <= 1 ? value == 1 : throw NoFlag(value);

    /// <summary>Counts memory that is about to be taken, and ends a message that would take too much.</summary>
    private void Charge(long size)
    {
        _memory -= size;
        if (_memory < 0) throw new WireException("a message that takes far more memory than its length");
    }

    /// <summary>Narrows the reader to the length-delimited value here; returns the end to restore.</summary>
    private int Narrow()
    {
        if (Wire != 2) throw Mismatch();
        int at = _at + 1, after = _end;
        ulong size;
        if (at < after && Unsafe.Add(ref _data, at) is < 0x80 and var only)
        {
            size = only;
            at++;
        }
        else
        {
            size = LongVarint(at);
            at = _at;
        }
        if (size > (ulong)(after - at)) throw TooLong(size);
        _at = at;
        _end = at + (int)size;
        return after;
    }

    private ReadOnlySpan<byte> Blob()
    {
        int after = Narrow();
        var bytes = MemoryMarshal.CreateReadOnlySpan(ref Unsafe.Add(ref _data, _at), _end - _at);
        _at = _end;
        _end = after;
        return bytes;
    }

    private float TakeFloat()
    {
        int bits = Unsafe.ReadUnaligned<int>(ref Take(4));
        _largestFloat = Math.Max(_largestFloat, bits & int.MaxValue);
        return BitConverter.Int32BitsToSingle(bits);
    }

    private ref byte Take(int size)
    {
        int at = _at + 1;
        if (_end - at < size) throw Truncated();
        _at = at + size;
        return ref Unsafe.Add(ref _data, at);
    }

    private uint LongHeader(uint first)
    {
        int at = _at + 1;
        if (at < _end && Unsafe.Add(ref _data, at) is < 0x80 and var second)
        {
            _at = at;
            return first & 0x7F | (uint)second << 7;
        }
        ulong header = Varint(_at);
        _at--;
        return header <= uint.MaxValue ? (uint)header : throw new WireException("field number too large");
    }

    private ulong Varint(int at)
    {
        if (at < _end && Unsafe.Add(ref _data, at) is < 0x80 and var only)
        {
            _at = at + 1;
            return only;
        }
        return LongVarint(at);
    }

    private ulong LongVarint(int at)
    {
        // PERF: most long numbers are ids, times and packed flags of two to four bytes.
        if (_end - at >= 4)
        {
            ref byte bytes = ref Unsafe.Add(ref _data, at);
            uint number = bytes & 0x7Fu | (uint)Unsafe.Add(ref bytes, 1) << 7;
            if (number < 1 << 14) return End(at + 2, number);
            number = number & 0x3FFF | (uint)Unsafe.Add(ref bytes, 2) << 14;
            if (number < 1 << 21) return End(at + 3, number);
            number = number & 0x1FFFFF | (uint)Unsafe.Add(ref bytes, 3) << 21;
            if (number < 1 << 28) return End(at + 4, number);
        }
        ulong value = 0;
        for (int shift = 0; shift < 70; shift += 7)
        {
            if (at >= _end) throw Truncated();
            byte next = Unsafe.Add(ref _data, at++);
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80) return End(at, value);
        }
        throw new WireException("number longer than ten bytes");
    }

    private ulong End(int at, ulong value)
    {
        _at = at;
        return value;
    }

    // PERF: texts are put together in methods of their own, since the room for them would be cleared at each call of the reader.
    private readonly WireException Mismatch() => new($"field {Field} has wire type {Wire}");

    private readonly WireException NoFlag(ulong value) => new($"boolean {value} in field {Field}");

    private readonly WireException TooLong(ulong size) => new($"length {size} of field {Field} runs past its message");

    private static WireException Truncated() => new("truncated message");
}
