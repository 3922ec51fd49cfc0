using System.Reactive.Concurrency;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Protocol;
using Socket = Engine.WebSocket;

namespace Network.WebSocket;

/// <summary>A channel over one socket, which is opened when a request needs it. The server may also send unasked.</summary>
internal abstract partial class SocketChannel<TPacket, TSession, TRpc> : Channel<TPacket, TRpc>
    where TPacket : Record, IPacket<TSession, TRpc>, new()
    where TSession : class, ISession, new()
    where TRpc : Envelope, new()
{
    private const float WaitSeconds = 10, SettleSeconds = 1, TimeoutSeconds = 10;
    private const string ConnectingError = "Connecting Error!!!";

    /// <summary>The request in flight on its way to the socket, and then its wait for the answer.</summary>
    private readonly SerialDisposable m_sending = new(), timeout = new();

    /// <summary>What listens to the present socket. Earlier ones are not heard any more.</summary>
    private readonly CompositeDisposable m_listeners = [];
    private Socket? _ws;

    /// <summary>Tells when the present socket can be written to; none from then on.</summary>
    private Signal<Socket>? m_opening;
    private long sndCnt, sndSize, rcvCnt, rcvSize;

    /// <summary>Sockets in a row that were dead by the time something could be written.</summary>
    private int m_deadSockets;

    /// <summary>
    /// True once a socket has opened; false when one has closed, as soon as nothing is asked or the next one opens. The server has put
    /// the player out of his room or queue by then.
    /// </summary>
    public ReactiveProperty<bool> OnConnect { get; } = new();

    /// <summary>Holds each push for as long as its listeners run, and none in between.</summary>
    public ReactiveProperty<TPacket?> Push { get; } = new();
    public MyLog Logger => log;
    public bool IsOpen => _ws is not null;

    /// <summary>Who the player is, and how the server has named itself.</summary>
    public TSession Session { get; } = new();

    protected override bool GivesIdsBack => true;
    protected override string IdName => "reqestId";

    public string GetUrl() => KyGameStatus.IsValid ? MakeUrl(KyGameStatus.Instance) : "";

    /// <summary>Gives the socket as soon as it can be written to.</summary>
    public IObservable<Socket> Connect() => Observable.Defer(() =>
    {
        if (_ws is null) Open();
        return m_opening ?? Observable.Return(_ws!);
    });

    /// <summary>The queue stays as it is.</summary>
    public void Close()
    {
        if (_ws is null) return;
        log.Debug("Close");
        Signal<Socket>? opening = m_opening;
        m_listeners.Clear();
        _ws.Dispose();
        (_ws, m_opening) = (null, null);
        MainThread.Post(TellClosed);                    // when it is known what becomes of the request in flight
        opening?.OnError(new ChannelException(ConnectingError));
    }

    /// <summary>Packets sent and their bytes, messages received and theirs.</summary>
    public long[] PacketInfo() => [sndCnt, sndSize, rcvCnt, rcvSize];

    public override void Destroy()
    {
        base.Destroy();
        timeout.Disposable = null;
        Push.Dispose();
        Close();
        m_messageLogs.Clear();
    }

    protected abstract string MakeUrl(KyGameStatus status);

    /// <summary>Puts into the packet what may have changed since it was queued.</summary>
    protected abstract void Stamp(TPacket packet);

    /// <summary>The socket was dead before anything could be written.</summary>
    /// <param name="deadSockets">how many there have been in a row</param>
    /// <returns>false: the request has been given up</returns>
    protected virtual bool MayReopen(int deadSockets) => true;

    protected override TPacket MakePacket(int id, TRpc rpc) =>
        new() { session = new TSession { reqestId = id, osType = ObservableSocket.OsType() }, rpc = rpc };
    protected override bool HasHeader(TPacket packet) => packet.session is not null;

    protected override void Send(Queued request)
    {
        var sending = new CompositeDisposable();
        m_sending.Disposable = sending;
        IObservable<Socket> connection = Twice(Connect());
        sending.Add(Streams.MainThread.Schedule(() => sending.Add(connection.Subscribe(socket => Write(request, socket), FailToConnect))));
    }

    protected override void Forget()
    {
        base.Forget();
        m_sending.Disposable = null;
        if (_ws is null) MainThread.Post(TellClosed);
    }

    /// <summary>Past the queue, whatever comes of it.</summary>
    /// <returns>false without a socket</returns>
    protected bool SendAside(TPacket packet)
    {
        _ws?.Send(Encode(packet));
        return _ws is not null;
    }

    private void Open()
    {
        var socket = new Socket(GetUrl()) { WaitTime = WaitSeconds };
        (_ws, m_opening) = (socket, new Signal<Socket>());
        m_listeners.Add(socket.OnOpenAsObservable().Subscribe(_ =>
        {
            m_listeners.Add(Streams.OutsideTime.Schedule(SettleSeconds, () => HandOver(socket)));
            OnConnect.Value = false;                    // the last one may have closed while something was asked
            OnConnect.Value = true;
        }));
        socket.Received += OnMessage;                   // not as a stream, which one exception would end
        m_listeners.Add(socket.OnErrorAsObservable().Subscribe(reason =>
            Lose(
                m_opening is null ? "OnError.: reason={0}" : IsIdle ? "OnError in idling. reason={0}" : "OnError in connecting. reason={0}",
                reason)));
        m_listeners.Add(socket.OnCloseAsObservable().Subscribe(reason => Lose("OnClose.: reason={0}", reason)));
        socket.Connect();
    }

    private void HandOver(Socket socket)
    {
        if (!socket.IsAlive)
        {
            Close();
            return;
        }
        Signal<Socket> opening = m_opening!;
        m_opening = null;
        opening.OnNext(socket);
        opening.OnCompleted();
    }

    /// <summary>A request that has been written is not sent again by itself: it ends by its time-out.</summary>
    private void Lose(string format, string reason)
    {
        log.Debug(format, reason);
        Close();
    }

    private void TellClosed()
    {
        log.Debug(IsIdle ? "no request" : "_current != null");
        if (IsIdle && _ws is null) OnConnect.Value = false;
    }

    private void Write(Queued request, Socket socket)
    {
        if (!socket.IsAlive)
        {
            log.Error("sokcet is invalid juste before send.");
            Close();
            if (MayReopen(++m_deadSockets)) Send(request);
            else m_deadSockets = 0;
            return;
        }
        m_deadSockets = 0;
        Stamp(request.Packet);
        if (EncodeCurrent() is not { } message) return;

        // The time runs from here as well, for a send that fails or is never reported.
        var timer = new SerialDisposable { Disposable = StartTimer(request) };
        timeout.Disposable = new CompositeDisposable(timer, socket.AwaitAnswer());
        socket.Send(message, hasLeft =>
        {
            if (!hasLeft)
            {
                log.Debug("Send error ReqestId={0}", request.Id);
                if (socket == _ws) Close();
                return;
            }
            (sndCnt, sndSize) = (sndCnt + 1, sndSize + message.Length);
            AddMessageLog(request.Packet);
            timer.Disposable = StartTimer(request);     // ends at once if the answer was faster than this report
        });
    }

    private IDisposable StartTimer(Queued request) => Streams.OutsideTime.Schedule(TimeoutSeconds, () =>
    {
        timeout.Disposable = null;
        if (request != _current)
        {
            log.Error("Timeout error with response is null.: ReqestId={0},", request.Id);
            return;
        }
        log.Error("Timeout error ReqestId={0}", request.Id);
        Close();
        TimeOut();
    });

    private void OnMessage(byte[] message)
    {
        (rcvCnt, rcvSize) = (rcvCnt + 1, rcvSize + message.Length);
        if (Decode(message) is not { } packet) return;
        AddMessageLog(packet);
        Receive(packet);
    }
}
