using System.Reactive.Linq;
using packet;
using Protocol;

namespace Network.WebSocket;

/// <summary>The channel to the game server.</summary>
public static class ObservableSocket
{
    private static readonly Session session = new();

    public static ReactiveProperty<bool> OnConnect { get; } = new();

    /// <summary>Shows that the game is busy with its data.</summary>
    public static ReactiveProperty<bool> Connecting { get; } = new();

    /// <summary>Gives the answer once, in the order in which requests were made.</summary>
    public static IObservable<TAnswer> Request<TAnswer>(IRequest<Rpc, TAnswer> request) where TAnswer : Record => Observable.Throw<TAnswer>(new NotSupportedException("There is no game channel yet."));

    /// <summary>As the server has named itself.</summary>
    public static string HostName() => session.serverAddr;
}
