namespace lobbydatagram;

/// <summary>A sender keeps one header for its whole stay in a room and stamps it for each datagram.</summary>
public sealed partial class Header
{
    /// <summary>The user id of the client that sent the datagram, 0 for the relay server: a receiver's filters go by it.</summary>
    public int GetSender() => senderId != 0 ? senderId : userId;

    public void Begin(string room, int lobbyServerId, int ownId)
    {
        roomId = room;
        serverId = lobbyServerId;
        senderId = userId = ownId;
    }

    /// <summary>Addresses the next datagram: to a user or, with 0, to everyone; on behalf of a user or, with 0, of the sender.</summary>
    public void Stamp(int number, bool guaranteed, int to, int onBehalfOf, int host)
    {
        packetId = number;
        isGuarantee = guaranteed;
        toId = to;
        userId = onBehalfOf != 0 ? onBehalfOf : senderId;
        localHostId = host;
    }

    /// <summary>Ends the stay. The server and the host stay until the next one begins.</summary>
    public void Close()
    {
        roomId = "";
        isGuarantee = false;
        packetId = toId = senderId = userId = 0;
        unixTimeStamp = 0;
    }
}
