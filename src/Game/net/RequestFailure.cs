using Network.Http;
using Network.WebSocket;

namespace Network;

/// <summary>
/// Requests and downloads that failed or were refused: the player has been told in a dialog, and the game has no fault to report.
/// </summary>
public static class RequestFailure
{
    public static bool Is(Exception error) =>
        error is ChannelException or ResultException or LobbyResultException or HttpResultException or EngineWebRequestException;

    /// <summary>For the end of a stream that also asks the servers.</summary>
    public static void LogOthers(Exception error)
    {
        if (!Is(error)) Log.Exception(error);
    }
}
