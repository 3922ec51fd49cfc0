using System.Text;
using lobbypacket;
using Protocol;

namespace Network.WebSocket;

/// <summary>
/// The channel to the lobby server, where lounges are chat rooms and their gates adapters. It sends one request at a time, each with the
/// room that the player is in, and joins that room again when it has missed some of its updates.
/// </summary>
public static class ObservableLobbySocket
{
    /// <summary>The message of the error for a connection that breaks again and again before anything is sent.</summary>
    public const string RETRY_LIMIT_EXCEEDED_ON_CONNECTION_ERROR = "RETRY_LIMIT_EXCEEDED_ON_CONNECTION_ERROR";

    static ObservableLobbySocket() => Loop.WasReset += static () =>
    {
        Channel.Destroy();
        Channel = new LobbyChannel();
    };

    /// <summary>True once a socket has opened; false when one has closed while nothing was asked.</summary>
    public static ReactiveProperty<bool> OnConnect => Channel.OnConnect;

    /// <summary>Shows that the game is busy with its data.</summary>
    public static ReactiveProperty<bool> Connecting => Channel.Connecting;

    /// <summary>The session is over: closing the dialog leads to the home scene.</summary>
    public static bool forceReloadMainScene { get => Channel.forceReloadMainScene; set => Channel.forceReloadMainScene = value; }

    /// <summary>To be set once a room has been joined, and cleared before another one is reserved.</summary>
    public static bool EnableAutoReJoin { get => Channel.EnableAutoReJoin; set => Channel.EnableAutoReJoin = value; }

    internal static LobbyChannel Channel { get; private set; } = new();

    public static void Init() { }

    /// <summary>
    /// Queues the request, whether or not anybody listens; leaving does not withdraw it. The stream gives the answer once, or fails:
    /// with a <see cref="LobbyResultException"/> when the server refuses, with a <see cref="ChannelException"/> when it is given up.
    /// </summary>
    public static IObservable<TAnswer> Request<TAnswer>(IRequest<LbyRpc, TAnswer> request) where TAnswer : Record =>
        Channel.Request<TAnswer>(LbyRpc.Of(request));

    /// <summary>Each push, and none in between. Screens listen through an <see cref="ObservableLobbySocketTrigger"/>.</summary>
    public static ReactiveProperty<LobbyPacket?> Push() => Channel.Push;

    /// <summary>The answers that put the player into the room anew, or tell that there is none any more.</summary>
    public static IObservable<LobbyPacket> NotifySync() => Channel.Rejoined;

    /// <summary>All requests and heartbeats from now on are about this room. It stays when the room is left.</summary>
    public static void SetSessionRoomId(long roomId) => Channel.Session.roomId = roomId;
    public static long RoomId() => Channel.Session.roomId;

    /// <summary>As the server has named itself.</summary>
    public static string HostName() => Channel.Session.serverAddr;
    public static string Url() => Channel.IsOpen ? Channel.GetUrl() : "";
    public static bool IsWaitResponse() => Channel.IsWaitResponse();

    /// <summary>Tells the server that the player is still in the room. It passes the queue, and opens no socket.</summary>
    /// <returns>false without a socket, a room or a player</returns>
    public static bool SendHeartbeat() => Channel.SendHeartbeat();

    /// <summary>The next request opens a new socket.</summary>
    public static void Close() => Channel.Close();
    public static void Retry() => Channel.Retry();
    public static void CancelRetry() => Channel.CancelRetry();

    /// <summary>Gives all requests up; their callers get an error.</summary>
    public static void ClearRequest() => Channel.ClearRequest();
    public static void RemoveCurrentRequest() => Connecting.Value = false;
    public static void Destroy() => Channel.Destroy();

    /// <summary>There is no request whose failure the player does not see.</summary>
    public static bool IsSilentPacket(LobbyPacket packet) => false;

    public static bool IsOpenedModalDialog() => ObservableSocket.IsOpenedModalDialog();
    public static void CloseModalDialog() => ObservableSocket.CloseModalDialog();

    /// <summary>Requests sent and their bytes, messages received and theirs.</summary>
    public static long[] PacketInfo() => Channel.PacketInfo();

    /// <summary>When the last packets came, the newest first. What they hold is left out: there are passwords among it.</summary>
    public static StringBuilder CopyClipBoard() => Channel.DescribeLog();

    public static bool IsDump(LobbyPacket packet) => packet.rpc is { resHeartbeat: null };

    /// <summary>Logs which messages the packet holds, and nothing of their content.</summary>
    public static void DumpPrpgMessage(LobbyPacket packet) => Channel.Dump(packet);
}
