namespace Network.WebSocket;

/// <summary>The channel to the game server.</summary>
public static class ObservableSocket
{
    public static ReactiveProperty<bool> OnConnect { get; } = new();
}
