using httppacket;
using Protocol;

namespace Network.Http;

/// <summary>The game server's channel for what is too large for its socket: stages that are saved or published.</summary>
public static class ObservableHttp
{
    static ObservableHttp() => Loop.WasReset += static () =>
    {
        Channel.Destroy();
        Channel = new GameHttpChannel();
    };

    public static ReactiveProperty<bool> Connecting => Channel.Connecting;

    /// <summary>Answers that were broken, of another key or replayed.</summary>
    public static long DroppedCount => Channel.DroppedCount;

    internal static GameHttpChannel Channel { get; private set; } = new();

    /// <summary>The channel is ready as it is.</summary>
    public static void Init() { }

    /// <summary>Gives the answer once, or fails: with an <see cref="HttpResultException"/> or a <see cref="ChannelException"/>.</summary>
    public static IObservable<TAnswer> Request<TAnswer>(IRequest<HttpRpc, TAnswer> request) where TAnswer : Record =>
        Channel.Request<TAnswer>(HttpRpc.Of(request));

    public static bool IsWaitResponse() => Channel.IsWaitResponse();
    public static void Retry() => Channel.Retry();
    public static void CancelRetry() => Channel.CancelRetry();
    public static void Destroy() => Channel.Destroy();
}
