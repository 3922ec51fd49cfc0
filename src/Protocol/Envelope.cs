namespace Protocol;

/// <summary>A record that carries messages of a channel, each under its id. Only those that are set take room.</summary>
public abstract class Envelope : Record
{
    private readonly List<(int id, Record message)> _messages = new(1);       // ascending ids

    /// <summary>The messages that are set; a sender sets one, a receiver may find several.</summary>
    public IReadOnlyList<(int id, Record message)> GetMessages() => _messages;

    public Record? Get(int id) => _messages.Find(entry => entry.id == id).message;

    public void Set(int id, Record? message)
    {
        _messages.RemoveAll(entry => entry.id == id);
        if (message != null) _messages.Insert(_messages.FindLastIndex(entry => entry.id < id) + 1, (id, message));
    }

    protected static T Carry<T>(T body, IMessage<T> message) where T : Envelope
    {
        body.Set(message.GetMessageId(), (Record)message);
        return body;
    }

    /// <summary>A new message of the class that travels under the id; null when there is none.</summary>
    protected abstract Record? Create(int id);

    protected void WriteMessages(WireWriter writer)
    {
        foreach (var (id, message) in _messages) writer.Record(id, message);
    }

    protected void ReadMessage(ref WireReader reader)
    {
        int id = reader.Field;
        Record? message = Get(id) ?? Create(id);
        if (message == null) reader.Keep(this);
        else Set(id, reader.Record(message));
    }
}
