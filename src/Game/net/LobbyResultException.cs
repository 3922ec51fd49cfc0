namespace Network.WebSocket;

/// <summary>The lobby server refused a request.</summary>
public class LobbyResultException(lobbypacket.Result result) : Exception($"{result}")
{
    public lobbypacket.Result Result() => result;
}
