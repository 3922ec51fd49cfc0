using lobbymessage;
using lobbypacket;
using Main.CacheData;
using Protocol;
using ButtonMode = Network.NetworkDialogHelper.ButtonMode;

namespace Network.WebSocket;

/// <summary>
/// What lies behind <see cref="ObservableLobbySocket"/>: the room that the player is in, and what the lobby server's result codes mean.
/// It joins the room again by itself when it has missed some of the room's updates.
/// </summary>
internal sealed class LobbyChannel : SocketChannel<LobbyPacket, Session, LbyRpc>
{
    private const int RETRY_LIMIT_ON_ERROR_CONNECTING = 3, RetriesOfBusyRoom = 5;
    private const float BusyRoomSeconds = 0.5f;

    private readonly LobbyPacket packetHeartbeat =
        new() { session = new Session(), rpc = new LbyRpc { reqHeartbeat = new ReqHeartbeat() } };

    /// <summary>The number of the room's updates up to now, as far as they have come.</summary>
    private long _syncCount;

    /// <summary>The packet that has come last shows that others before it have not.</summary>
    private bool m_hasMissedUpdates;

    /// <summary>The room is being joined again.</summary>
    private bool _auth;
    private int reryCountOnErrorAsyncUpdateStatus;

    /// <summary>Whether missed updates make the channel join the room again.</summary>
    public bool EnableAutoReJoin { get; set; }

    /// <summary>Answers after which the player is in the room anew, or in no room any more.</summary>
    public Signal<LobbyPacket> Rejoined { get; } = new();

    private static int UserId => ObservableUserData.User?.userId ?? 0;

    /// <summary>Only for a player in a room.</summary>
    public bool SendHeartbeat()
    {
        if (Session.roomId == 0 || UserId == 0) return false;
        Stamp(packetHeartbeat);
        return SendAside(packetHeartbeat);
    }

    public override void Destroy()
    {
        base.Destroy();
        _syncCount = 0;
        Rejoined.OnCompleted();
    }

    protected override string MakeUrl(KyGameStatus status) =>
        string.Format(status.LobbySocketAddress, InUrl(status.HostName), status.LobbySocketPort, status.LobbyServerId);

    protected override void Stamp(LobbyPacket packet) =>
        (packet.session!.userId, packet.session.ticket, packet.session.roomId) = (UserId, ObservableSocket.Ticket, Session.roomId);
    protected override bool IsDump(LobbyPacket packet) => ObservableLobbySocket.IsDump(packet);
    protected override bool IsLogin(Record request) => request is ReqAuth or ReqLogin;
    protected override bool IsNeeded(Record request) => request is ReqLeaveChatRoom or ReqLeaveAdapter;

    protected override void ShowErrorDialog(string clientMsg, int code, LobbyPacket? answer, ButtonMode buttonMode) =>
        ObservableSocketUI.Instance.ShowErrorDialog(clientMsg, (Result)code, answer?.session, buttonMode);

    protected override bool MayReopen(int deadSockets)
    {
        if (deadSockets <= RETRY_LIMIT_ON_ERROR_CONNECTING) return true;
        ClearRequest(ObservableLobbySocket.RETRY_LIMIT_EXCEEDED_ON_CONNECTION_ERROR);
        return false;
    }

    protected override void Forget()
    {
        base.Forget();
        EnableAutoReJoin |= _auth;                      // a join that was given up is made up for when it next matters
        _auth = false;
        reryCountOnErrorAsyncUpdateStatus = 0;
    }

    protected override bool Take(LobbyPacket packet)
    {
        if (packet.rpc?.resHeartbeat is not null) return true;
        m_hasMissedUpdates = HasMissedUpdates(packet);
        return false;
    }

    protected override void Settle(Queued request, LobbyPacket answer)
    {
        Result result = answer.session!.result;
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
                if (m_hasMissedUpdates) Rejoin(SendNext);
                Deliver(answer.rpc);
                break;
            default:
                log.Debug("Result is not success.: Result={0}", result);
                Refuse(request, answer, result);
                break;
        }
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
                Streams.OutsideTime.Schedule(BusyRoomSeconds, () =>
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
}
