using message;
using packet;
using ButtonMode = Network.NetworkDialogHelper.ButtonMode;

namespace Network.WebSocket;

/// <summary>What lies behind <see cref="ObservableSocket"/>: the session with the game server, and what its result codes mean.</summary>
internal sealed class GameChannel : SocketChannel<GamePacket, Rpc>
{
    public const int Region = 1;

    /// <summary>Codes from here up are about the game's rules: they are the caller's business.</summary>
    private const int LowestCallersCode = 100000001;
    private const int LOG_SIZE = 10, ProtocolVersion = 2;

    private readonly Queue<GamePacket> messageLogs = new(LOG_SIZE + 1);
    private readonly GamePacket packetHeartbeat = new() { session = new Session(), rpc = new Rpc { reqHeartbeat = new ReqHeartbeat() } };

    /// <summary>Who the player is, and how the server has named itself.</summary>
    public Session Session { get; } = new();
    public ReactiveProperty<int> RcvHeartbeat { get; } = new();

    /// <summary>The last packets, the oldest first.</summary>
    public IEnumerable<GamePacket> MessageLogs => messageLogs;

    /// <summary>Whether the request in flight is one that the game cannot go on without.</summary>
    public bool IsRetryOnly => _current?.Packet.rpc?.GetMessages()[0].message
        is ReqAuth or ReqLogin or ReqPrepareBattle or ReqStartBattle or ReqFinishBattle or ReqFinishSingleBattle or ReqChangeSaveDataConnectStatus;

    protected override bool CanShowDialog => ObservableSocketUI.IsValid;
    private ButtonMode Buttons => IsRetryOnly ? ButtonMode.RETRY : ButtonMode.CLOSE_RETRY;

    /// <summary>What the server has refused it may refuse for good. Only before the login is there nothing to go back to.</summary>
    private ButtonMode ButtonsAfterRefusal =>
        _current?.Packet.rpc?.GetMessages()[0].message is ReqAuth or ReqLogin ? ButtonMode.RETRY : ButtonMode.CLOSE_RETRY;

    /// <summary>What renews the ticket.</summary>
    public static ReqAuth MakeReqAuth()
    {
        KyGameStatus status = KyGameStatus.Instance;
        var request = new ReqAuth
        {
            sno = status.userSno ?? "",
            onetiemPass = KyOrvManager.GetTicket(),
            deviceInfo = SystemInfo.DeviceUniqueIdentifier,
            region = Region,
            protoVer = ProtocolVersion,
        };
        request.version.AddRange(status.GetVersion());
        return request;
    }

    public override string GetUrl()
    {
        if (!KyGameStatus.IsValid) return "";
        KyGameStatus status = KyGameStatus.Instance;
        return string.Format(status.WebSocketAddress, InUrl(status.HostName), status.WebSocketPort);
    }

    public bool SendHeartbeat(int seqNo)
    {
        packetHeartbeat.rpc!.reqHeartbeat!.seqNo = seqNo;
        (packetHeartbeat.session!.userId, packetHeartbeat.session.ios) = (Session.userId, Session.ios);
        return SendAside(packetHeartbeat);
    }

    public override void AddMessageLog(GamePacket packet)
    {
        if (!ObservableSocket.IsDump(packet)) return;
        messageLogs.Enqueue(packet);
        if (messageLogs.Count > LOG_SIZE) messageLogs.Dequeue();
    }

    public override void Destroy()
    {
        base.Destroy();
        messageLogs.Clear();
    }

    protected override GamePacket MakePacket(int id, Rpc rpc) => new()
    {
        session = new Session
        {
            reqestId = id,
            useORV = KyGameStatus.IsValid && KyGameStatus.Instance.UseOrv,
            osType = ObservableSocket.OsType(),
        },
        rpc = rpc,
    };

    protected override void Stamp(GamePacket packet) =>
        (packet.session!.userId, packet.session.ticket, packet.session.ios) = (Session.userId, Session.ticket, Session.ios);
    protected override bool HasHeader(GamePacket packet) => packet.session is not null;

    protected override void ShowErrorDialog(string clientMsg, int code, GamePacket? answer, ButtonMode buttonMode) =>
        ObservableSocketUI.Instance.ShowErrorDialog(clientMsg, (Result)code, answer?.session, buttonMode);

    protected override void FailToConnect(Exception error) => Stall(error, $"{error.Message}\n  {GetUrl()}", ErrorConnecting);

    protected override void TimeOut()
    {
        GamePacket packet = _current!.Packet;
        Stall(new ResultException(Result.ERROR_TIMEOUT), "Timeout error", ErrorTimeout);
        if (!TimeoutSessionLogSender.IsValid) return;
        TimeoutSessionLogSender.Instance.AddTimeoutSession(packet);
        TimeoutSessionLogSender.Instance.SaveTimeoutSessions();
    }

    protected override void Receive(GamePacket packet)
    {
        Session header = packet.session!;
        if (header.unixTimeStamp != 0) ServerDateTime.SetServerUnixTime(header.unixTimeStamp);
        if (packet.rpc?.resHeartbeat is { } heartbeat) RcvHeartbeat.Value = heartbeat.seqNo;
        else if (header.reqestId == 0) Publish(packet);
        else
        {
            StopTimeout();
            (Session.l4Address, Session.serverAddr) = (header.l4Address, header.serverAddr);
            log.Debug("requestId = {0}, result = {1}", header.reqestId, header.result);
            if (CheckRequestId(header.reqestId)) Settle(_current!, packet, header.result);
        }
    }

    private void Settle(Queued request, GamePacket answer, Result result)
    {
        switch (result)
        {
            case Result.ERROR_BAN_USER_ID:
                LogOut(answer.session!.errorText, (int)result, answer);
                break;
            case Result.ERROR_INVALID_TICKET or Result.ERROR_DATA_MISMATCH or Result.ERROR_UNDER_MAINTENANCE or Result.ERROR_DATA_RELOAD or Result.ERROR_FORCE_UPDATE:
                LogOut($"{result}", (int)result, answer);
                break;
            case Result.ERROR_EXPIRED_TICKET when request.IsOwn || request.HasExpired:
                FailAuth((int)result, answer);
                break;
            case Result.ERROR_EXPIRED_TICKET:
                (request.HasExpired, Session.ticket) = (true, "");
                SendFirst(new Rpc { reqAuth = MakeReqAuth() });
                break;
            case Result.ERROR_VERSION_GREATER when answer.rpc?.resAuth?.reviewHost is { } host
                && Uri.CheckHostName(host) != UriHostNameType.Unknown:
                KyGameStatus.SetServerAddress(host);
                Close();
                Hold("Timeout error", ErrorTimeout, null, ButtonMode.RETRY);
                break;
            case var _ when request.IsOwn:
                FinishReauthentication(answer, result);
                break;
            case Result.SUCCESS:
                if (answer.rpc?.resAuth is { isRegisterd: true } auth) (Session.userId, Session.ticket) = (auth.userId, auth.ticket);
                else if (answer.rpc?.resCreateUser is { } created) (Session.userId, Session.ticket) = (created.userId, created.ticket);
                Deliver(answer.rpc);
                break;
            default:
                log.Debug("Result is not success.: Result={0}", result);
                if ((int)result >= LowestCallersCode || ObservableSocket.IsSilentPacket(request.Packet))
                    Reject(new ResultException(result));
                else Hold($"{result}", (int)result, answer, ButtonsAfterRefusal);
                break;
        }
    }

    private void FinishReauthentication(GamePacket answer, Result result)
    {
        log.Debug("ResAuth.: requestId={0}", answer.session!.reqestId);
        if (result != Result.SUCCESS) FailAuth((int)result, answer);
        else if (answer.rpc?.resAuth is { isRegisterd: true } auth)
        {
            (Session.userId, Session.ticket) = (auth.userId, auth.ticket);
            Finish(null);
        }
        else
        {
            log.Error("auth is faild!!");
            GiveUp("Unregistered Error!!!", "auth is faild!!", (int)Result.SUCCESS, null);
        }
    }

    /// <summary>The server cannot be reached, or keeps silent.</summary>
    private void Stall(Exception error, string clientMsg, int code)
    {
        if (ObservableSocket.IsSilentPacket(_current!.Packet))
        {
            Reject(error);
            return;
        }
        Connecting.Value = false;
        Hold(clientMsg, code, null, Buttons);
    }
}
