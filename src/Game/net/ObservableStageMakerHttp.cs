using Protocol;
using stagemakerpacket;

namespace Network.Http;

/// <summary>The channel to the stage maker's own server.</summary>
public static class ObservableStageMakerHttp
{
    static ObservableStageMakerHttp() => Loop.WasReset += static () =>
    {
        Channel.Destroy();
        Channel = new StageMakerChannel();
    };

    public static ReactiveProperty<bool> Connecting => Channel.Connecting;

    /// <summary>Answers that were broken, of another key or replayed.</summary>
    public static long DroppedCount => Channel.DroppedCount;

    internal static StageMakerChannel Channel { get; private set; } = new();

    /// <summary>Gives the answer once, or fails with a <see cref="ChannelException"/>.</summary>
    public static IObservable<TAnswer> Request<TAnswer>(IRequest<StageMakerRpc, TAnswer> request) where TAnswer : Record =>
        Channel.Request<TAnswer>(StageMakerRpc.Of(request));

    public static bool IsWaitResponse() => Channel.IsWaitResponse();
    public static void Retry() => Channel.Retry();
    public static void CancelRetry() => Channel.CancelRetry();
    public static void Destroy() => Channel.Destroy();
}
