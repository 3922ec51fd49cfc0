namespace Network.WebSocket;

/// <summary>The game server refused a request.</summary>
public class ResultException(packet.Result result) : Exception($"{result}")
{
    public packet.Result Result() => result;
}
