namespace Network.WebSocket;

/// <summary>Makes the channels' loggers.</summary>
public static class MyLogManager
{
    public static MyLog Logger(Type type) => new UniLog();
}
