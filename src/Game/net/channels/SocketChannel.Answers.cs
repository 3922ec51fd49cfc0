using Protocol;
using ButtonMode = Network.NetworkDialogHelper.ButtonMode;

namespace Network.WebSocket;

/// <summary>What the server says, or that it keeps silent.</summary>
internal abstract partial class SocketChannel<TPacket, TSession, TRpc>
{
    /// <summary>Whether the request in flight is one that the game cannot go on without.</summary>
    public bool IsRetryOnly => InFlight is { } request && (IsLogin(request) || IsNeeded(request));

    /// <summary>What the server has refused it may refuse for good. Only before the login is there nothing to go back to.</summary>
    protected ButtonMode ButtonsAfterRefusal => InFlight is { } request && IsLogin(request) ? ButtonMode.RETRY : ButtonMode.CLOSE_RETRY;

    protected override bool CanShowDialog => ObservableSocketUI.IsValid;
    private Record? InFlight => _current?.Packet.rpc?.GetMessages()[0].message;

    protected abstract bool IsLogin(Record request);

    /// <summary>Whether the player cannot give it up while the server is silent.</summary>
    protected abstract bool IsNeeded(Record request);

    /// <summary>Keeps what the channel itself wants to know of a packet, before anybody else hears of it.</summary>
    /// <returns>true when it was meant for the channel alone</returns>
    protected abstract bool Take(TPacket packet);

    /// <summary>The request in flight has been answered.</summary>
    protected abstract void Settle(Queued request, TPacket answer);

    /// <summary>The request in flight has not reached the server. There is no socket any more, as after a time-out.</summary>
    protected virtual void FailToConnect(Exception error) => Stall($"{error.Message}\n  {GetUrl()}", ErrorConnecting);
    protected virtual void TimeOut() => Stall("Timeout error", ErrorTimeout);

    private void Stall(string clientMsg, int code)
    {
        Connecting.Value = false;
        Hold(clientMsg, code, null, IsRetryOnly ? ButtonMode.RETRY : ButtonMode.CLOSE_RETRY);
    }

    private void Receive(TPacket packet)
    {
        TSession header = packet.session!;
        if (header.unixTimeStamp != 0) ServerDateTime.SetServerUnixTime(header.unixTimeStamp);
        if (Take(packet)) return;
        if (header.reqestId == 0)
        {
            Push.Value = packet;                        // what a listener throws does not come back here
            Push.Value = null;
            return;
        }
        (m_sending.Disposable, timeout.Disposable) = (null, null);
        (Session.l4Address, Session.serverAddr) = (header.l4Address, header.serverAddr);
        log.Debug("requestId = {0}, result = {1}", header.reqestId, header.GetResult());
        if (CheckRequestId(header.reqestId)) Settle(_current!, packet);
    }
}
