using Protocol;

namespace lobbydatagram;

/// <summary>A sender keeps one for its whole stay in a room.</summary>
public sealed partial class Header : IDatagramHeader
{
    public string GetRoom() => roomId;

    public void Begin(string room, int lobbyServerId, int ownId)
    {
        roomId = room;
        serverId = lobbyServerId;
        senderId = userId = ownId;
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
