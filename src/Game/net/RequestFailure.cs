using Network.Http;
using Network.WebSocket;

namespace Network;

/// <summary>
/// Requests and downloads that failed, were refused or given up: the player knows, and the game has no fault to report.
/// </summary>
public static class RequestFailure
{
    public static bool Is(Exception error) =>
        error is ChannelException or ResultException or LobbyResultException or HttpResultException or EngineWebRequestException
            or OperationCanceledException;

    /// <summary>The server has answered that it does not do this. After any other failure it may have done it.</summary>
    public static bool IsRefusal(Exception error) => error is ResultException or HttpResultException or ChannelException { IsRefusal: true };

    /// <summary>For the end of a stream that also asks the servers.</summary>
    public static void LogOthers(Exception error)
    {
        if (!Is(error)) Log.Exception(error);
    }
}
