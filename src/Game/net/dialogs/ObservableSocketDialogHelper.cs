/*
 * Ties the shared error dialog to the game and lobby sockets. An entry point records which socket
 * failed and lets the base class fill the dialog; for the game socket a ban then replaces some of
 * those texts.
 */
namespace Network.WebSocket;

/// <summary>The error dialog of the game channel and the lobby channel.</summary>
public sealed class ObservableSocketDialogHelper : NetworkDialogHelper
{
    private SOCKET_TYPE socketType;

    public enum SOCKET_TYPE { GAME, CHAT }

    private IChannel Channel => socketType == SOCKET_TYPE.GAME ? ObservableSocket.Channel : ObservableLobbySocket.Channel;

    /// <param name="clientMsg">shown only to a banned player: then it is the server's explanation</param>
    public void Ready(string clientMsg, packet.Result result, ButtonMode buttonMode, packet.Session? session)
    {
        socketType = SOCKET_TYPE.GAME;
        Ready(Channel, result, buttonMode, session?.serverAddr);
        // Has to follow the base call, which writes the same two labels and would overwrite the
        // ban's texts.
        ExplainBan(result, clientMsg);
    }

    public void Ready(string clientMsg, lobbypacket.Result result, ButtonMode buttonMode, lobbypacket.Session? session)
    {
        socketType = SOCKET_TYPE.CHAT;
        Ready(Channel, result, buttonMode, session?.serverAddr);
    }

    public void ReadyInitialConnectError(packet.Result result, string clientMsg = "")
    {
        socketType = SOCKET_TYPE.GAME;
        ReadyInitialConnectError(Channel, (int)result);
        ExplainBan(result, clientMsg);
    }

    public void ReadyInitialConnectError(lobbypacket.Result result)
    {
        socketType = SOCKET_TYPE.CHAT;
        ReadyInitialConnectError(Channel, (int)result);
    }

    private void ExplainBan(packet.Result result, string explanation)
    {
        if (result != packet.Result.ERROR_BAN_USER_ID) return;
        // Without an explanation the message that the base class chose stays; the code label is
        // replaced either way.
        if (explanation.Length > 0) errorMsgText.Text = explanation;
        // The base call has just set HasTableTexts, so the ban's label comes from the same source
        // as the dialog's other texts.
        errorCodeText.Text = HasTableTexts
            ? Text(TEXT_ID_NETWORK.ERROR_BAN_USER_ID_TEXT)
            : SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_NETWORK_BAN_USER);
    }
}
