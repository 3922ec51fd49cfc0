namespace Engine;

/// <summary>A connection to a server that carries whole binary messages.</summary>
public sealed class WebSocket
{
    /// <summary>The way to the servers. Tests join them in memory.</summary>
    public static ISocketTransport Transport { get; set; } = null!;
}
