namespace Protocol;

/// <summary>Base of every protocol record: its writer, its reader and the fields that its class does not know.</summary>
public abstract class Record
{
    private UnknownFields? _unknown;

    /// <summary>Writes the fields that differ from their defaults, in ascending number, then the unknown ones.</summary>
    public abstract void Write(WireWriter writer);

    /// <summary>Reads fields into this record until the reader's message ends.</summary>
    public abstract void Read(ref WireReader reader);

    /// <summary>The id under which the record travels on its channel; 0 for a record that is no message.</summary>
    public virtual int GetMessageId() => 0;

    /// <summary>The fields that this record was read with and its class does not define.</summary>
    public UnknownFields? GetExtensionObject(bool createIfMissing) => createIfMissing ? _unknown ??= new() : _unknown;
}

/// <summary>The bytes of unknown fields, in the order of their arrival.</summary>
public sealed class UnknownFields
{
    public readonly WireWriter Bytes = new(16);
}

/// <summary>A message of one channel: of the body <typeparamref name="TEnvelope"/>.</summary>
public interface IMessage<TEnvelope> where TEnvelope : Envelope
{
    int GetMessageId();
}

/// <summary>A request of one channel; its answer, a <typeparamref name="TAnswer"/>, has the next id.</summary>
public interface IRequest<TEnvelope, TAnswer> : IMessage<TEnvelope> where TEnvelope : Envelope where TAnswer : Record;

/// <summary>The number of a property's field, and whether the field is required (none of this protocol is).</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class FieldAttribute(int number) : Attribute
{
    public int Number => number;
    public bool IsRequired { get; init; }
}

/// <summary>A value that its protocol enum does not declare.</summary>
public sealed class EnumException(Type type, int value) : Exception($"{type.FullName} has no member {value}.");

/// <summary>Bytes that are no message of the type they are read as.</summary>
public sealed class WireException(string message) : Exception(message);
