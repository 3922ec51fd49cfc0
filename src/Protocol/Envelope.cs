namespace Protocol;

/// <summary>A record that carries messages of a channel, each under its id. Only those that are set take room.</summary>
public abstract class Envelope : Record
{
    private const int MessageSize = 96;                                        // what a message takes on average, with its entry
    private readonly List<(int id, Record message)> _messages = new(1);        // ascending ids

    /// <summary>The messages that are set; a sender sets one, a receiver may find several.</summary>
    public IReadOnlyList<(int id, Record message)> GetMessages() => _messages;

    public Record? Get(int id) => Find(id) is >= 0 and var at ? _messages[at].message : null;

    public void Set(int id, Record? message)
    {
        if (message != null && message.GetMessageId() != id)
            throw new ArgumentException($"{message.GetType()} does not travel under the id {id}", nameof(message));
        int at = Find(id);
        if (at >= 0) _messages.RemoveAt(at);
        if (message != null) _messages.Insert(at >= 0 ? at : ~at, (id, message));
    }

    protected static T Carry<T>(T body, IMessage<T> message) where T : Envelope
    {
        body.Set(message.GetMessageId(), (Record)message);
        return body;
    }

    /// <summary>A new message of the class that travels under the id; null when there is none.</summary>
    public abstract Record? Create(int id);

    protected void WriteMessages(WireWriter writer)
    {
        foreach (var (id, message) in _messages)
        {
            int start = writer.Enter(id, message);
            message.Write(writer);
            writer.Leave(start);
        }
    }

    protected void ReadMessage(ref WireReader reader, int id)
    {
        int at = Find(id);
        Record? message = at >= 0 ? _messages[at].message : Create(id);
        if (message == null)
        {
            reader.Keep(this);
            return;
        }
        if (at < 0) _messages.Insert(~at, (id, message));
        int end = reader.Enter(at < 0 ? MessageSize : 0);
        message.Read(ref reader);
        reader.Leave(end);
    }

    /// <summary>The place of the id in the list, or the complement of the place where it belongs.</summary>
    private int Find(int id)
    {
        int low = 0, high = _messages.Count - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, found = _messages[middle].id;
            if (found == id) return middle;
            if (found < id) low = middle + 1;
            else high = middle - 1;
        }
        return ~low;
    }
}
