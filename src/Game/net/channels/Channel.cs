using System.Reactive;
using System.Reactive.Linq;
using Network.WebSocket;
using Protocol;

namespace Network;

/// <summary>
/// What all channels to the servers share: a queue of requests of which one is in flight, and their callers. Everything runs on the
/// main thread and on real time.
/// </summary>
internal abstract partial class Channel<TPacket, TRpc> : IChannel where TPacket : Record, new() where TRpc : Envelope, new()
{
    private const int Attempts = 2;
    private const float SecondsBetweenAttempts = 1;

    protected readonly MyLog log = MyLogManager.Logger(typeof(TPacket));
    private readonly PacketCodec m_codec = new();
    private readonly RecentMessages m_received = new();

    /// <summary>Its head is the request in flight.</summary>
    private readonly LinkedList<Queued> _requests = new();

    /// <summary>The callers, by request id; the oldest first.</summary>
    private readonly OrderedDictionary<int, Signal<TRpc>> _responses = [];

    /// <summary>The last id that was given out, and the highest one that has been in flight.</summary>
    private int _requestId, m_highestUsedId;

    /// <summary>Requests are queued or in flight.</summary>
    public ReactiveProperty<bool> Connecting { get; } = new();
    public bool forceReloadMainScene { get; set; }
    public object? Held => _current is { IsHeld: true } ? _current : null;

    /// <summary>Messages that could not be read, or had come before.</summary>
    public long DroppedCount { get; private set; }

    protected Queued? _current { get; private set; }
    protected bool IsIdle => _requests.Count == 0;

    /// <summary>Ids that no server has seen are given out again when the queue is cleared.</summary>
    protected abstract bool GivesIdsBack { get; }

    /// <summary>Queues it at once, whether or not anybody listens.</summary>
    /// <returns>the message that answers it, which is null when the server has left it out</returns>
    public IObservable<TAnswer> Request<TAnswer>(TRpc request) where TAnswer : Record
    {
        int answerId = request.GetMessages()[0].id + 1;
        Connecting.Value = true;
        Queued queued = Number(request);
        var response = new Signal<TRpc>();
        _responses[queued.Id] = response;
        _requests.AddLast(queued);
        CheckNextMessage();
        return response.Select(rpc => (TAnswer)rpc.Get(answerId)!);
    }

    public bool IsWaitResponse() => _responses.Count > 0;

    /// <summary>Sends the request that has failed again. One that is on its way is left alone, or it would be answered twice.</summary>
    public void Retry()
    {
        if (_current is not { IsHeld: true } request) return;
        log.Debug("Retry current Message");
        (request.IsHeld, request.HasExpired) = (false, false);
        Connecting.Value = true;
        Send(request);
    }

    public void CancelRetry()
    {
        bool leadsHome = forceReloadMainScene;
        forceReloadMainScene = false;
        if (leadsHome && KySceneManager.IsValid)
            KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
        ClearRequest();
    }

    /// <summary>Gives all requests up. Every caller gets the error.</summary>
    public void ClearRequest(string error = "Timeout Error!!!")
    {
        Signal<TRpc>[] callers = [.. _responses.Values];
        bool isRefusal = _current is { IsRefused: true };
        if (GivesIdsBack) _requestId = m_highestUsedId;
        Forget();
        Connecting.Value = false;
        foreach (Signal<TRpc> caller in callers) caller.OnError(new ChannelException(error) { IsRefusal = isRefusal });
    }

    /// <summary>When the program ends. The callers hear nothing more.</summary>
    public virtual void Destroy() => Forget();

    protected abstract TPacket MakePacket(int id, TRpc rpc);

    /// <summary>Starts the request in flight on its way. What comes of it is told later, never from within this call.</summary>
    protected abstract void Send(Queued request);

    /// <summary>The queue is empty, and nothing that was in flight is wanted any more.</summary>
    protected virtual void Forget()
    {
        _current = null;
        _requests.Clear();
        _responses.Clear();
    }

    /// <summary>Sends a request of the channel's own before the one in flight, which is sent again after it.</summary>
    protected void SendFirst(TRpc rpc)
    {
        Queued own = Number(rpc);
        own.IsOwn = true;
        _requests.AddFirst(own);
        _current = null;
        CheckNextMessage();
    }

    /// <summary>Sends a request of the channel's own as soon as the one in flight has ended.</summary>
    protected void SendNext(TRpc rpc)
    {
        Queued own = Number(rpc);
        own.IsOwn = true;
        _requests.AddAfter(_requests.First!, own);
    }

    /// <summary>Ends the request in flight and goes on with the next one.</summary>
    /// <param name="tell">what its caller hears; the caller may use the channel meanwhile</param>
    protected void Finish(Action<Signal<TRpc>>? tell)
    {
        _responses.Remove(_current!.Id, out Signal<TRpc>? caller);
        _requests.RemoveFirst();
        _current = null;
        if (caller is not null) tell?.Invoke(caller);
        CheckNextMessage();
    }

    protected void Reject(Exception error) => Finish(caller => caller.OnError(error));

    /// <returns>none when the request in flight holds what the protocol cannot say; then it has been rejected</returns>
    protected byte[]? EncodeCurrent()
    {
        try { return Encode(_current!.Packet); }
        catch (WireException e)
        {
            Reject(e);
            return null;
        }
    }

    protected byte[] Encode(TPacket packet) => m_codec.Encode(packet).ToArray();

    /// <returns>none for a message that is dropped</returns>
    protected TPacket? Decode(byte[] message)
    {
        if (m_codec.Decode<TPacket>(message) is { } packet && HasHeader(packet) && m_received.Add(message)) return packet;
        if (++DroppedCount == 1)
            Log.Warning(
                $"A {typeof(TPacket).Name} of {message.Length} bytes is broken, of another key or replayed. Such messages are dropped.");
        return null;
    }

    protected abstract bool HasHeader(TPacket packet);

    /// <summary>An IPv6 address stands in brackets there.</summary>
    protected static string InUrl(string host) => Uri.CheckHostName(host) == UriHostNameType.IPv6 ? $"[{host.Trim('[', ']')}]" : host;

    /// <summary>Tries once more, a second after the first failure.</summary>
    protected IObservable<T> Twice<T>(IObservable<T> attempt)
    {
        int failures = 0;
        return attempt.RetryWhen((Exception e) =>
        {
            log.Error("{0}", e.Message);
            return ++failures < Attempts ? Streams.Timer(SecondsBetweenAttempts, Streams.RealTime) : Observable.Throw<Unit>(e);
        });
    }

    private Queued Number(TRpc rpc) => new(++_requestId, MakePacket(_requestId, rpc));

    private void CheckNextMessage()
    {
        if (IsIdle) Connecting.Value = false;
        else if (_current is null)
        {
            _current = _requests.First!.Value;
            _current.IsHeld = false;
            m_highestUsedId = Math.Max(m_highestUsedId, _current.Id);
            Send(_current);
        }
    }

    /// <summary>A request, from its queueing to its end. Each repeat sends the same packet.</summary>
    protected sealed class Queued(int id, TPacket packet)
    {
        public int Id => id;
        public TPacket Packet => packet;

        /// <summary>The channel has made it, and no caller waits for it.</summary>
        public bool IsOwn { get; set; }

        /// <summary>It has failed, and waits for the player's answer.</summary>
        public bool IsHeld { get; set; }

        /// <summary>The server has answered that it does not do this.</summary>
        public bool IsRefused { get; set; }

        /// <summary>The ticket has been renewed for it once; a second time would not help.</summary>
        public bool HasExpired { get; set; }
    }
}
