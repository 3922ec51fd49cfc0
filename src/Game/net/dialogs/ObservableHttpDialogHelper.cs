/*
 * Ties the shared error dialog to two HTTP channels: an entry point notes which channel failed,
 * then hands it to the base class, which fills the dialog and later carries the player's answer
 * there.
 */
namespace Network.Http;

/// <summary>The error dialog of the two HTTP channels.</summary>
public sealed class ObservableHttpDialogHelper : NetworkDialogHelper
{
    private HTTP_TYPE httpType;

    public enum HTTP_TYPE { GAME, STAGE_MAKER }

    private IChannel Channel => httpType == HTTP_TYPE.GAME ? ObservableHttp.Channel : ObservableStageMakerHttp.Channel;

    public void Ready(string clientMsg, httppacket.Result result, ButtonMode buttonMode, httppacket.HttpHeader? header)
    {
        // Has to precede the base call, because Channel is worked out from this field and the same
        // dialog may last have served the other channel.
        httpType = HTTP_TYPE.GAME;
        Ready(Channel, result, buttonMode, header?.serverAddr);
    }

    public void Ready(string clientMsg, stagemakerpacket.Result result, ButtonMode buttonMode, stagemakerpacket.StageMakerHeader? header)
    {
        httpType = HTTP_TYPE.STAGE_MAKER;
        Ready(Channel, result, buttonMode, header?.serverAddr);
    }

    public void ReadyInitialConnectError(httppacket.Result result)
    {
        httpType = HTTP_TYPE.GAME;
        ReadyInitialConnectError(Channel, (int)result);
    }

    public void ReadyInitialConnectError(stagemakerpacket.Result result)
    {
        httpType = HTTP_TYPE.STAGE_MAKER;
        ReadyInitialConnectError(Channel, (int)result);
    }
}
