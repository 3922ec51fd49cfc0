using System.Runtime.InteropServices;

namespace Protocol;

/// <summary>The protocol's type model: encodes and decodes every record and enum, by its type or by its key.</summary>
public sealed class VdxSerializer
{
    private const int LargestKept = 1 << 20;                   // a longer buffer is given up at the next message

    private static class Keys                                  // built at the first use: it loads every protocol type
    {
        public static readonly Type[] Types = ProtocolTypes.All();
        public static readonly Dictionary<Type, int> Of = Types.Index().ToDictionary(entry => entry.Item, entry => entry.Index);
    }

    [ThreadStatic] private static WireWriter? _writer;

    public static byte[] Encode(Record record) => WriterOf(record).Written.ToArray();


    /// <summary>Reads a whole message; anything that is no <typeparamref name="T"/> ends in a <see cref="WireException"/>.</summary>
    public static T Decode<T>(ReadOnlySpan<byte> message) where T : Record, new() => Decode<T>(message, out _);

    /// <inheritdoc cref="Decode{T}(ReadOnlySpan{byte})"/>
    public static T Decode<T>(ReadOnlySpan<byte> message, out WireExtent extent) where T : Record, new()
    {
        var reader = new WireReader(message);
        var record = new T();
        record.Read(ref reader);
        extent = reader.Extent;
        return record;
    }

    /// <summary>A record that shares no list and no sub-record with its source and keeps the same unknown fields.</summary>
    public static T Copy<T>(T record) where T : Record, new()
    {
        var reader = new WireReader(WriterOf(record).Written, long.MaxValue);
        var copy = new T();
        copy.Read(ref reader);
        return copy;
    }

    /// <summary>Appends the encoding of a record, or of a single enum value, to the stream.</summary>
    public void Serialize(Stream destination, object value)
    {
        var writer = new WireWriter();
        Serialize(KeyOf(value.GetType()), value, writer);
        destination.Write(writer.Written);
    }

    /// <summary>Reads one message of the type, from the stream's position to its end, into the given record or a new one.</summary>
    public object Deserialize(Stream source, object? value, Type type)
    {
        int key = KeyOf(type);
        using var rest = new MemoryStream();
        source.CopyTo(rest);
        var reader = new WireReader(rest.GetBuffer().AsSpan(0, (int)rest.Length));
        return Deserialize(key, value, ref reader)!;
    }

    /// <summary>The key of exactly this type; -1 for a type that is not of the protocol.</summary>
    public int GetKeyImpl(Type type) => Keys.Of.GetValueOrDefault(type, -1);

    /// <summary>Writes the value with the writer of the key's type; a key that names no type writes nothing.</summary>
    public void Serialize(int key, object value, WireWriter writer)
    {
        if (key < 0 || key >= Keys.Types.Length) return;
        if (value.GetType() != Keys.Types[key]) throw new WireException($"unexpected type {value.GetType()} in place of {Keys.Types[key]}");
        if (value is Record record) record.Write(writer);
        else writer.Varint(1, (ulong)(long)Member(Keys.Types[key], (int)value));
    }

    /// <summary>Reads with the reader of the key's type, into the given record or a new one; null for a key that names no type.</summary>
    public object? Deserialize(int key, object? value, ref WireReader reader)
    {
        if (key < 0 || key >= Keys.Types.Length) return null;
        Type type = Keys.Types[key];
        if (type.IsEnum)
            return Enum.ToObject(type, Member(type, reader.Next() == 1 ? reader.Int32() : throw new WireException($"no value of {type}")));
        var record = (Record)(value ?? Activator.CreateInstance(type)!);
        record.Read(ref reader);
        return record;
    }

    private int KeyOf(Type type) =>
        GetKeyImpl(type) is >= 0 and var key ? key : throw new ArgumentException($"{type} is not of the protocol", nameof(type));

    private static int Member(Type type, int value) => Enum.IsDefined(type, value) ? value : throw new EnumException(type, value);

    private static WireWriter WriterOf(Record record)
    {
        WireWriter writer = _writer is { Capacity: <= LargestKept } kept ? kept : _writer = new WireWriter();
        writer.Clear();
        record.Write(writer);
        return writer;
    }
}
