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
