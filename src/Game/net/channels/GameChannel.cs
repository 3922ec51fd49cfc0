using message;
using packet;
using Protocol;
using ButtonMode = Network.NetworkDialogHelper.ButtonMode;

namespace Network.WebSocket;

/// <summary>What lies behind <see cref="ObservableSocket"/>: the session with the game server, and what its result codes mean.</summary>
internal sealed class GameChannel : SocketChannel<GamePacket, Session, Rpc>
{
    public const int Region = 1;

    /// <summary>Codes from here up are about the game's rules: they are the caller's business.</summary>
    private const int LowestCallersCode = 100000001;
    private const int ProtocolVersion = 2;

    private readonly GamePacket packetHeartbeat = new() { session = new Session(), rpc = new Rpc { reqHeartbeat = new ReqHeartbeat() } };

    public ReactiveProperty<int> RcvHeartbeat { get; } = new();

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

    public bool SendHeartbeat(int seqNo)
    {
        packetHeartbeat.rpc!.reqHeartbeat!.seqNo = seqNo;
        (packetHeartbeat.session!.userId, packetHeartbeat.session.ios) = (Session.userId, Session.ios);
        return SendAside(packetHeartbeat);
    }

    protected override string MakeUrl(KyGameStatus status) =>
        string.Format(status.WebSocketAddress, InUrl(status.HostName), status.WebSocketPort);

    protected override GamePacket MakePacket(int id, Rpc rpc)
    {
        GamePacket packet = base.MakePacket(id, rpc);
        packet.session!.useORV = KyGameStatus.IsValid && KyGameStatus.Instance.UseOrv;
        return packet;
    }

    protected override void Stamp(GamePacket packet) =>
        (packet.session!.userId, packet.session.ticket, packet.session.ios) = (Session.userId, Session.ticket, Session.ios);
    protected override bool IsDump(GamePacket packet) => ObservableSocket.IsDump(packet);
    protected override bool IsLogin(Record request) => request is ReqAuth or ReqLogin;
    protected override bool IsNeeded(Record request) =>
        request is ReqPrepareBattle or ReqStartBattle or ReqFinishBattle or ReqFinishSingleBattle or ReqChangeSaveDataConnectStatus;

    protected override void ShowErrorDialog(string clientMsg, int code, GamePacket? answer, ButtonMode buttonMode) =>
        ObservableSocketUI.Instance.ShowErrorDialog(clientMsg, (Result)code, answer?.session, buttonMode);

    protected override void FailToConnect(Exception error)
    {
        if (ObservableSocket.IsSilentPacket(_current!.Packet)) Reject(error);
        else base.FailToConnect(error);
    }

    protected override void TimeOut()
    {
        GamePacket packet = _current!.Packet;
        if (ObservableSocket.IsSilentPacket(packet)) Reject(new ResultException(Result.ERROR_TIMEOUT));
        else base.TimeOut();
        if (!TimeoutSessionLogSender.IsValid) return;
        TimeoutSessionLogSender.Instance.AddTimeoutSession(packet);
        TimeoutSessionLogSender.Instance.SaveTimeoutSessions();
    }

    protected override bool Take(GamePacket packet)
    {
        if (packet.rpc?.resHeartbeat is not { } heartbeat) return false;
        RcvHeartbeat.Value = heartbeat.seqNo;
        return true;
    }

    protected override void Settle(Queued request, GamePacket answer)
    {
        Result result = answer.session!.result;
        switch (result)
        {
            case Result.ERROR_BAN_USER_ID:
                LogOut(answer.session.errorText, (int)result, answer);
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
}
