using Protocol;

namespace datagram;

public sealed partial class Data : IDatagramBody
{
    private const int LastHandled = 50104;

    /// <summary>
    /// The message that a receiver handles: of several the one with the lowest id. Null for a heartbeat, which is a mere sign of
    /// life, and for the messages from 90101 up, which no client handles.
    /// </summary>
    public Record? GetMessage()
    {
        var messages = GetMessages();
        return messages.Count == 0 || mltHeartbeat != null || messages[0].id > LastHandled ? null : messages[0].message;
    }
}
