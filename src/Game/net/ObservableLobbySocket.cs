namespace Network.WebSocket;

/// <summary>The channel to the lobby server. It takes no requests yet, so it is never busy and has nothing to begin or end.</summary>
public static class ObservableLobbySocket
{
    public static ReactiveProperty<bool> Connecting { get; } = new();

    internal static IChannel Channel => throw new NotSupportedException("There is no lobby channel yet.");

    public static void Init() { }
    public static void Destroy() { }
}
