using System.Reactive.Linq;
using System.Text;
using Network.Http;
using packet;
using Protocol;

namespace Network.WebSocket;

/// <summary>
/// The channel to the game server. It sends one request at a time, renews an expired ticket, and asks the player when the server cannot
/// be reached; callers see only the answer or the final error.
/// </summary>
public static class ObservableSocket
{
    private static Signal<Exception> s_failures = new();

    static ObservableSocket() => Loop.WasReset += static () =>
    {
        Channel.Destroy();
        Channel = new GameChannel();
        s_failures = new Signal<Exception>();
    };

    /// <summary>The error of each request that fails while somebody waits for it.</summary>
    public static IObservable<Exception> Failures => s_failures;

    /// <summary>True once a socket has opened; false when one has closed while nothing was asked.</summary>
    public static ReactiveProperty<bool> OnConnect => Channel.OnConnect;

    /// <summary>Shows that the game is busy with its data.</summary>
    public static ReactiveProperty<bool> Connecting => Channel.Connecting;

    /// <summary>The number of the last heartbeat that was answered.</summary>
    public static ReactiveProperty<int> RcvHeartbeat => Channel.RcvHeartbeat;

    /// <summary>The session is over: closing the dialog leads to the home scene.</summary>
    public static bool forceReloadMainScene { get => Channel.forceReloadMainScene; set => Channel.forceReloadMainScene = value; }

    /// <summary>Proves the session. It belongs in no log.</summary>
    public static string Ticket => Channel.Session.ticket;

    /// <summary>Where the server says that it can be reached.</summary>
    public static string ServerAddress => Channel.Session.l4Address;

    /// <summary>Messages that were broken, of another key or replayed.</summary>
    public static long DroppedCount => Channel.DroppedCount;

    internal static GameChannel Channel { get; private set; } = new();

    private static bool IsSocketDialogOpen => ObservableSocketUI.IsValid && ObservableSocketUI.Instance.IsOpenedModalDialog();
    private static bool IsHttpDialogOpen => ObservableHttpUI.IsValid && ObservableHttpUI.Instance.IsOpenedModalDialog();

    public static void Init() => Channel.Session.ios = false;

    /// <summary>
    /// Queues the request, whether or not anybody listens; leaving does not withdraw it. The stream gives the answer once, or fails:
    /// with a <see cref="ResultException"/> when the server refuses, with a <see cref="ChannelException"/> when the request is given up.
    /// </summary>
    public static IObservable<TAnswer> Request<TAnswer>(IRequest<Rpc, TAnswer> request) where TAnswer : Record =>
        Channel.Request<TAnswer>(Rpc.Of(request)).Do(static _ => { }, s_failures.OnNext);

    /// <summary>Each push, and none in between. Screens listen through an <see cref="ObservableSocketTrigger"/>.</summary>
    public static ReactiveProperty<GamePacket?> Push() => Channel.Push;

    /// <summary>Gives the socket, which is opened if there is none.</summary>
    public static IObservable<Engine.WebSocket> Connect() => Channel.Connect();

    /// <summary>The next request opens a new socket.</summary>
    public static void Close() => Channel.Close();
    public static void Retry() => Channel.Retry();
    public static void CancelRetry() => Channel.CancelRetry();

    /// <summary>Gives all requests up; their callers get an error.</summary>
    public static void ClearRequest() => Channel.ClearRequest();
    public static void RemoveCurrentRequest() => Connecting.Value = false;
    public static void Destroy() => Channel.Destroy();

    /// <summary>Requests whose failure goes to the caller and never to the player.</summary>
    public static bool IsSilentPacket(GamePacket packet) =>
        packet.rpc is { reqSendErrorReport: not null } or { reqRecordResourceStatus: not null } or { reqGetManifestCrc: not null } or { reqSendTimeoutLog: not null };

    /// <summary>Whether the player cannot give up the request in flight, whichever one is passed.</summary>
    public static bool IsRetryOnlyRequest(Rpc request) => Channel.IsRetryOnly;

    /// <summary>As the server has named itself.</summary>
    public static string HostName() => Channel.Session.serverAddr;
    public static common.OsType OsType() => KyGameStatus.GetOsType();
    public static string GetUrl() => Channel.GetUrl();

    /// <summary>Whether the player is told that a channel has failed, whichever one it is.</summary>
    public static bool IsOpenedModalDialog() => IsSocketDialogOpen || IsHttpDialogOpen;

    /// <summary>For the back key: closes such a dialog as if the player had answered it.</summary>
    public static void CloseModalDialog()
    {
        if (IsSocketDialogOpen) ObservableSocketUI.Instance.CloseModalDialog();
        else if (IsHttpDialogOpen) ObservableHttpUI.Instance.CloseModalDialog();
    }

    /// <summary>Without encryption: for what is kept on this machine.</summary>
    public static byte[] Serialize<T>(T source) where T : Record => VdxSerializer.Encode(source);

    /// <exception cref="WireException">the bytes are no such record</exception>
    public static T Deserialize<T>(byte[] source) where T : Record, new() => VdxSerializer.Decode<T>(source);

    /// <summary>Tells the server that the player is still there. It passes the queue, and opens no socket.</summary>
    /// <returns>false without a socket</returns>
    public static bool SendHeartbeat(int seqNo) => Channel.SendHeartbeat(seqNo);

    /// <summary>Requests sent and their bytes, messages received and theirs.</summary>
    public static long[] PacketInfo() => Channel.PacketInfo();
    public static void AddMessageLog(GamePacket packet) => Channel.AddMessageLog(packet);

    /// <summary>When the last packets came, the newest first. What they hold is left out: there are tickets among it.</summary>
    public static StringBuilder CopyClipBoard() => Channel.DescribeLog();

    public static bool IsDump(GamePacket packet) => packet.rpc is { resHeartbeat: null, resGetReplayData: null };

    /// <summary>Logs which messages the packet holds, and nothing of their content.</summary>
    public static void DumpPrpgMessage(GamePacket packet) => Channel.Dump(packet);

    public static List<string> LogMessage() => Channel.Logger.GetLogStr();
    public static void ClearLogMessage() => Channel.Logger.ClearLogStr();
}
