namespace Protocol;

/// <summary>The protocol's type model: encodes and decodes every record and enum, by its type or by its key.</summary>
public sealed class VdxSerializer
{
    private static class Keys                                  // built at the first use: it loads every protocol type
    {
        public static readonly Type[] Types = ProtocolTypes.All();
        public static readonly Dictionary<Type, int> Of = Types.Index().ToDictionary(entry => entry.Item, entry => entry.Index);
    }

    [ThreadStatic] private static WireWriter? _writer;

    public static byte[] Encode(Record record)
    {
        WireWriter writer = _writer ??= new WireWriter();
        writer.Clear();
        record.Write(writer);
        return writer.Written.ToArray();
    }

    public static T Decode<T>(ReadOnlySpan<byte> message) where T : Record, new()
    {
        var reader = new WireReader(message);
        var record = new T();
        record.Read(ref reader);
        return record;
    }

    /// <summary>A record that shares no list and no sub-record with its source and keeps the same unknown fields.</summary>
    public static T Copy<T>(T record) where T : Record, new() => Decode<T>(Encode(record));

    /// <summary>The key of exactly this type; -1 for a type that is not of the protocol.</summary>
    public int GetKeyImpl(Type type) => Keys.Of.GetValueOrDefault(type, -1);

    public void Serialize(int key, object value, WireWriter writer)
    {
        if (value is Record record) record.Write(writer);
        else if (key >= 0 && key < Keys.Types.Length) writer.Field(1, (ulong)(long)Member(Keys.Types[key], (int)value));
    }

    public object? Deserialize(int key, object? value, ref WireReader reader)
    {
        if (key < 0 || key >= Keys.Types.Length) return null;
        Type type = Keys.Types[key];
        if (type.IsEnum) return Enum.ToObject(type, Member(type, reader.Next() ? reader.Int32() : 0));
        var record = (Record)(value ?? Activator.CreateInstance(type)!);
        record.Read(ref reader);
        return record;
    }

    private static int Member(Type type, int value) => Enum.IsDefined(type, value) ? value : throw new EnumException(type, value);
}
