using Protocol;

namespace Servers.Game;

/// <summary>How one kind of request is served, whichever channel it comes by.</summary>
/// <param name="Serve">refuses with a <see cref="Network.WebSocket.ResultException"/>; nothing that it has written stays then</param>
internal sealed record Handler(Type Request, bool IsForAnybody, Func<Call, Record, Record> Serve, Func<byte[], Record> ReadAnswer)
{
    /// <summary>
    /// Reads what takes long, before the request has its turn and holds the others up. The handler finds it as <see cref="Call.Unpacked"/>.
    /// </summary>
    public Func<Record, object?>? Unpack { get; init; }

    /// <summary>It needs a good ticket. When it is sent again, it gets the same answer and changes nothing.</summary>
    public static Handler ForPlayers<TRequest, TAnswer>(Func<Call, TRequest, TAnswer> serve)
        where TRequest : Record where TAnswer : Record, new() =>
        new(
            typeof(TRequest),
            IsForAnybody: false,
            (call, request) => serve(call, (TRequest)request),
            static bytes => VdxSerializer.Decode<TAnswer>(bytes));

    /// <summary>It can come before a login. Doing it twice must do no harm.</summary>
    public static Handler ForAnybody<TRequest, TAnswer>(Func<Call, TRequest, TAnswer> serve)
        where TRequest : Record where TAnswer : Record, new() =>
        ForPlayers(serve) with { IsForAnybody = true };
}
