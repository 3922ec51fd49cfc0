/*
 * Presents failures of the game and lobby sockets and keeps their loading mark. Failures go to the
 * base class with a full and an early way to fill the dialog. The mark is kept by bits in
 * loadingFlag, set by the followed signals and by scene changes.
 */
using ButtonMode = Network.NetworkDialogHelper.ButtonMode;

namespace Network.WebSocket;

/// <summary>The loading mark and the error dialog of the game channel and the lobby channel.</summary>
public sealed class ObservableSocketUI : NetworkUI<ObservableSocketUI>
{
    /// <param name="clientMsg">the channel's own words for the failure</param>
    public void ShowErrorDialog(string clientMsg, packet.Result result, packet.Session? session, ButtonMode buttonMode) =>
        Show<ObservableSocketDialogHelper>(
            helper => helper.Ready(clientMsg, result, buttonMode, session), helper => helper.ReadyInitialConnectError(result, clientMsg));

    public void ShowErrorDialog(string clientMsg, lobbypacket.Result result, lobbypacket.Session? session, ButtonMode buttonMode) =>
        Show<ObservableSocketDialogHelper>(
            helper => helper.Ready(clientMsg, result, buttonMode, session), helper => helper.ReadyInitialConnectError(result));

    /// <summary>
    /// With no session the code is shown without a server address behind it.
    /// </summary>
    public void ShowErrorDialog(string clientMsg, packet.Result result, ButtonMode buttonMode) =>
        ShowErrorDialog(clientMsg, result, null, buttonMode);
    public void ShowErrorDialog(string clientMsg, lobbypacket.Result result, ButtonMode buttonMode) =>
        ShowErrorDialog(clientMsg, result, null, buttonMode);

    /// <summary>Shows the mark, or hides it unless somebody else is busy.</summary>
    public void Loading(bool b) => SetLoading(0, b);
    /// <summary>
    /// Has a bit of its own, so Loading(false) during a scene change leaves 8 set and the mark
    /// visible.
    /// </summary>
    public void LoadingOnSceneChange(bool b) => SetLoading(LoadingFlag.SCENECHANGE, b);

    protected override void StartStep()
    {
        // Hides the mark before the signals are followed; afterwards it would undo what they had
        // shown.
        base.StartStep();
        Follow(ObservableSocket.Connecting, LoadingFlag.OBSERVABLESOCKET);
        Follow(ObservableLobbySocket.Connecting, LoadingFlag.OBSERVABLELOBBYSOCKET);
        Follow(downloading, LoadingFlag.OBSERVABLEGETTEXTURE);
    }

    public static class LoadingFlag
    {
        /// <summary>
        /// Each value must be a single bit: with 5 set, the game socket's end clears 1 and leaves
        /// 4, so the mark stays.
        /// </summary>
        public const int OBSERVABLESOCKET = 1, OBSERVABLELOBBYSOCKET = 2, OBSERVABLEGETTEXTURE = 4, SCENECHANGE = 8;
    }
}
