using lobbymessage;
using lobbypacket;
using Main.CacheData;
using ButtonMode = Network.NetworkDialogHelper.ButtonMode;

namespace Network.WebSocket;

/// <summary>
/// What lies behind <see cref="ObservableLobbySocket"/>: the room that the player is in, and what the lobby server's result codes mean.
/// It joins the room again by itself when it has missed some of the room's updates.
/// </summary>
internal sealed class LobbyChannel : SocketChannel<LobbyPacket, LbyRpc>
{
    private const int LOG_SIZE = 10, RETRY_LIMIT_ON_ERROR_CONNECTING = 3, RetriesOfBusyRoom = 5;
    private const float BusyRoomSeconds = 0.5f;

    private readonly Queue<LobbyPacket> messageLogs = new(LOG_SIZE + 1);
    private readonly LobbyPacket packetHeartbeat = new()
    {
        session = new Session(),
        rpc = new LbyRpc { reqHeartbeat = new ReqHeartbeat() },
    };

    /// <summary>The number of the room's updates up to now, as far as they have come.</summary>
    private long _syncCount;

    /// <summary>The room is being joined again.</summary>
    private bool _auth;
    private int reryCountOnErrorAsyncUpdateStatus;

    /// <summary>The player's room, and how the server has named itself.</summary>
    public Session Session { get; } = new();

    /// <summary>Whether missed updates make the channel join the room again.</summary>
    public bool EnableAutoReJoin { get; set; }

    /// <summary>Answers after which the player is in the room anew, or in no room any more.</summary>
    public Signal<LobbyPacket> Rejoined { get; } = new();

    /// <summary>The last packets, the oldest first.</summary>
    public IEnumerable<LobbyPacket> MessageLogs => messageLogs;

    protected override bool CanShowDialog => ObservableSocketUI.IsValid;
    private static int UserId => ObservableUserData.User?.userId ?? 0;

    /// <summary>Some requests the player cannot give up.</summary>
    private ButtonMode Buttons => _current?.Packet.rpc?.GetMessages()[0].message is ReqAuth or ReqLogin or ReqLeaveChatRoom or ReqLeaveAdapter
        ? ButtonMode.RETRY
        : ButtonMode.CLOSE_RETRY;

    /// <summary>What the server has refused it may refuse for good, and nobody is kept in a lounge by that.</summary>
    private ButtonMode ButtonsAfterRefusal => _current?.Packet.rpc?.GetMessages()[0].message is ReqAuth or ReqLogin
        ? ButtonMode.RETRY
        : ButtonMode.CLOSE_RETRY;

    public override string GetUrl()
    {
        if (!KyGameStatus.IsValid) return "";
        KyGameStatus status = KyGameStatus.Instance;
        return string.Format(status.LobbySocketAddress, InUrl(status.HostName), status.LobbySocketPort, status.LobbyServerId);
    }

    /// <summary>Only for a player in a room.</summary>
    public bool SendHeartbeat()
    {
        if (Session.roomId == 0 || UserId == 0) return false;
        Stamp(packetHeartbeat);
        return SendAside(packetHeartbeat);
    }

    public override void AddMessageLog(LobbyPacket packet)
    {
        if (!ObservableLobbySocket.IsDump(packet)) return;
        messageLogs.Enqueue(packet);
        if (messageLogs.Count > LOG_SIZE) messageLogs.Dequeue();
    }

    public override void Destroy()
    {
        base.Destroy();
        _syncCount = 0;
        Rejoined.OnCompleted();
        messageLogs.Clear();
    }

    protected override LobbyPacket MakePacket(int id, LbyRpc rpc) =>
        new() { session = new Session { reqestId = id, osType = ObservableSocket.OsType() }, rpc = rpc };

    protected override void Stamp(LobbyPacket packet) =>
        (packet.session!.userId, packet.session.ticket, packet.session.roomId) = (UserId, ObservableSocket.Ticket, Session.roomId);
    protected override bool HasHeader(LobbyPacket packet) => packet.session is not null;

    protected override void ShowErrorDialog(string clientMsg, int code, LobbyPacket? answer, ButtonMode buttonMode) =>
        ObservableSocketUI.Instance.ShowErrorDialog(clientMsg, (Result)code, answer?.session, buttonMode);

    protected override void FailToConnect(Exception error) => Stall($"{error.Message}\n  {GetUrl()}", ErrorConnecting);
    protected override void TimeOut() => Stall("Timeout error", ErrorTimeout);

    protected override bool MayReopen(int deadSockets)
    {
        if (deadSockets <= RETRY_LIMIT_ON_ERROR_CONNECTING) return true;
        ClearRequest(ObservableLobbySocket.RETRY_LIMIT_EXCEEDED_ON_CONNECTION_ERROR);
        return false;
    }

    protected override void Forget()
    {
        base.Forget();
        _auth = false;
        reryCountOnErrorAsyncUpdateStatus = 0;
    }

    protected override void Receive(LobbyPacket packet)
    {
        Session header = packet.session!;
        if (header.unixTimeStamp != 0) ServerDateTime.SetServerUnixTime(header.unixTimeStamp);
        if (packet.rpc?.resHeartbeat is not null) return;

        bool hasMissed = HasMissedUpdates(packet);
        if (header.reqestId == 0)
        {
            Publish(packet);
            return;
        }
        StopTimeout();
        (Session.l4Address, Session.serverAddr) = (header.l4Address, header.serverAddr);
        log.Debug("requestId = {0}, result = {1}", header.reqestId, header.result);
        if (CheckRequestId(header.reqestId)) Settle(_current!, packet, header.result, hasMissed);
    }

    /// <summary>A packet tells how many updates the room has had, and how many of them it brings itself.</summary>
    private bool HasMissedUpdates(LobbyPacket packet)
    {
        Session header = packet.session!;
        if (header.syncCount == 0) return false;
        bool bringsRoom = packet.rpc is { resJoinChatRoom: not null } or { resLeaveChatRoom: not null };
        bool isInStep = bringsRoom || packet.rpc?.resReserveChatRoom is not null || _auth || !EnableAutoReJoin
            || _syncCount + header.updateSyncCount == header.syncCount;
        if (!isInStep) return true;
        if (!_auth || bringsRoom) _syncCount = header.syncCount;
        return false;
    }

    private void Settle(Queued request, LobbyPacket answer, Result result, bool hasMissed)
    {
        switch (result)
        {
            case Result.ERROR_DATA_MISMATCH or Result.ERROR_UNDER_MAINTENANCE:
                LogOut($"{result}", (int)result, answer);
                break;
            case var _ when request.IsOwn:
                FinishRejoin(answer, result);
                break;
            case Result.SUCCESS:
                reryCountOnErrorAsyncUpdateStatus = 0;
                if (hasMissed) Rejoin(SendNext);
                Deliver(answer.rpc);
                break;
            default:
                log.Debug("Result is not success.: Result={0}", result);
                Refuse(request, answer, result);
                break;
        }
    }

    private void Refuse(Queued request, LobbyPacket answer, Result result)
    {
        switch (result)
        {
            case >= Result.ERROR_COMMON_MAX:
                reryCountOnErrorAsyncUpdateStatus = 0;
                Reject(new LobbyResultException(result));
                break;
            case Result.ERROR_ASYNC_UPDATE_STATUS when reryCountOnErrorAsyncUpdateStatus < RetriesOfBusyRoom:
                reryCountOnErrorAsyncUpdateStatus++;
                Streams.RealTime.Schedule(BusyRoomSeconds, () =>
                {
                    if (request == _current && !request.IsHeld) Send(request);
                });
                break;
            case Result.ERROR_CHATROOM_NOT_JOIN or Result.ERROR_CHATROOM_NOT_RESERVED or Result.ERROR_CHATROOM_NOT_FOUND
                when request.Packet.rpc!.reqLeaveChatRoom is not null:
                Deliver(new LbyRpc { resLeaveChatRoom = new ResLeaveChatRoom() });      // who is not there has left
                break;
            case Result.ERROR_CHATROOM_NOT_JOIN when EnableAutoReJoin:
                Rejoin(SendFirst);
                break;
            case Result.ERROR_CHATROOM_NOT_RESERVED when EnableAutoReJoin:
            case Result.ERROR_CHATROOM_NOT_FOUND:
                if (result == Result.ERROR_CHATROOM_NOT_RESERVED) EnableAutoReJoin = false;
                ClearRequest($"{result}");
                Rejoined.OnNext(answer);
                break;
            default:
                reryCountOnErrorAsyncUpdateStatus = 0;
                Hold($"{result}", (int)result, answer, ButtonsAfterRefusal);
                break;
        }
    }

    /// <param name="send">where in the queue</param>
    private void Rejoin(Action<LbyRpc> send)
    {
        EnableAutoReJoin = false;
        _auth = true;
        long roomId = KyGameStatus.IsValid ? KyGameStatus.Instance.lobbyRoom?.roomId ?? Session.roomId : Session.roomId;
        send(new LbyRpc { reqJoinChatRoom = new ReqJoinChatRoom { roomId = roomId } });
    }

    private void FinishRejoin(LobbyPacket answer, Result result)
    {
        log.Debug("ResJoinChatRoom.: requestId={0}", answer.session!.reqestId);
        _auth = false;
        EnableAutoReJoin = result == Result.SUCCESS;
        if (result != Result.SUCCESS) ClearRequest("Auth Error!!!");
        Rejoined.OnNext(answer);
        if (result == Result.SUCCESS) Finish(null);
    }

    /// <summary>The server cannot be reached, or keeps silent.</summary>
    private void Stall(string clientMsg, int code)
    {
        Connecting.Value = false;
        Hold(clientMsg, code, null, Buttons);
    }
}
