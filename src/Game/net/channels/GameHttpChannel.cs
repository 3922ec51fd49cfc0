using httppacket;
using Network.WebSocket;
using ButtonMode = Network.NetworkDialogHelper.ButtonMode;

namespace Network.Http;

/// <summary>What lies behind <see cref="ObservableHttp"/>. It borrows the game channel's session.</summary>
internal sealed class GameHttpChannel : HttpChannel<HttpPacket, HttpRpc>
{
    protected override (string Host, int Port) Server => (KyGameStatus.Instance.HostName, KyGameStatus.Instance.HttpPort);

    protected override HttpPacket MakePacket(int id, HttpRpc rpc) =>
        new() { header = new HttpHeader { userId = UserId, ticket = ObservableSocket.Ticket, requestId = id }, rpc = rpc };
    protected override bool HasHeader(HttpPacket packet) => packet.header is not null;
    protected override (int Id, Enum Result, HttpRpc? Rpc) Unpack(HttpPacket packet) =>
        (packet.header!.requestId, packet.header.result, packet.rpc);

    protected override void ShowErrorDialog(string clientMsg, int code, HttpPacket? answer, ButtonMode buttonMode) =>
        ObservableHttpUI.Instance.ShowErrorDialog(clientMsg, (Result)code, answer?.header, buttonMode);

    protected override void Send(Queued request)
    {
        // The ticket may have been renewed while the request waited. There is none while the renewal runs.
        if (ObservableSocket.Ticket.Length > 0) request.Packet.header!.ticket = ObservableSocket.Ticket;
        base.Send(request);
    }

    protected override void Refuse(Queued request, HttpPacket answer, Enum result)
    {
        switch ((Result)result)
        {
            case Result.ERROR_EXPIRED_TICKET when request.HasExpired:
                FailAuth((int)Result.ERROR_EXPIRED_TICKET, answer);
                break;
            case Result.ERROR_EXPIRED_TICKET:
                Reauthenticate(request, answer);
                break;
            case (Result.ERROR_INVALID_TICKET or Result.ERROR_UNDER_MAINTENANCE) and var code:
                LogOut($"{code}", (int)code, answer);
                break;
            case Result.ERROR_STAGE_PUBLISH_CAPACITY_OVER and var code:
                Reject(new HttpResultException(code));
                break;
            default:
                base.Refuse(request, answer, result);
                break;
        }
    }

    private void Reauthenticate(Queued request, HttpPacket answer)
    {
        request.HasExpired = true;
        Running.Disposable = ObservableSocket.Request(GameChannel.MakeReqAuth()).Subscribe(auth =>
        {
            if (auth is { isRegisterd: true }) Send(request);
            else FailAuth((int)Result.ERROR_EXPIRED_TICKET, answer);
        }, error =>
        {
            // The game channel shows its own dialog, but not for the codes that it hands on.
            if (error is ResultException) FailAuth((int)Result.ERROR_EXPIRED_TICKET, answer);
            else ClearRequest("Auth Error!!!");
        });
    }
}
