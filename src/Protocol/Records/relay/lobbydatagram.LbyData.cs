using Protocol;

namespace lobbydatagram;

public sealed partial class LbyData : IDatagramBody
{
    private const int Action = 50101;

    /// <summary>
    /// The message that a receiver handles: of several the one with the lowest id, an action last. Null for a heartbeat, a mere sign of
    /// life.
    /// </summary>
    public Record? GetMessage()
    {
        var messages = GetMessages();
        if (messages.Count == 0 || udpHeartbeat != null) return null;
        return messages[0].id == Action && messages.Count > 1 ? messages[1].message : messages[0].message;
    }
}
