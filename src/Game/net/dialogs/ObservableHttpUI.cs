/*
 * Decides how an HTTP failure is presented and what lights the loading mark. ShowErrorDialog gives
 * the base class two ways to fill the dialog, and the base picks one by whether content can be
 * loaded yet; the mark follows two busy signals.
 */
using ButtonMode = Network.NetworkDialogHelper.ButtonMode;

namespace Network.Http;

/// <summary>The loading mark and the error dialog of the HTTP channels.</summary>
public sealed class ObservableHttpUI : NetworkUI<ObservableHttpUI>
{
    /// <summary>
    /// The early form takes no button mode: it offers Retry whatever the caller asked for.
    /// </summary>
    public void ShowErrorDialog(string clientMsg, httppacket.Result result, httppacket.HttpHeader? header, ButtonMode buttonMode) =>
        Show<ObservableHttpDialogHelper>(
            helper => helper.Ready(clientMsg, result, buttonMode, header), helper => helper.ReadyInitialConnectError(result));

    public void ShowErrorDialog(
        string clientMsg, stagemakerpacket.Result result, stagemakerpacket.StageMakerHeader? header, ButtonMode buttonMode) =>
        Show<ObservableHttpDialogHelper>(
            helper => helper.Ready(clientMsg, result, buttonMode, header), helper => helper.ReadyInitialConnectError(result));

    public void ShowErrorDialog(string clientMsg, httppacket.Result result, ButtonMode buttonMode) =>
        ShowErrorDialog(clientMsg, result, null, buttonMode);
    public void ShowErrorDialog(
        string clientMsg, stagemakerpacket.Result result, ButtonMode buttonMode) => ShowErrorDialog(clientMsg, result, null, buttonMode);

    /// <summary>Whoever else is busy.</summary>
    public void Loading(bool b) => loading.SetActive(b);

    protected override void StartStep()
    {
        base.StartStep();
        Follow(ObservableHttp.Connecting, LoadingFlag.OBSERVABLEHTTP);
        Follow(downloading, LoadingFlag.OBSERVABLEGETTEXTURE);
    }

    public static class LoadingFlag
    {
        /// <summary>
        /// Separate bits, so that one can end without the other: 3 with 1 cleared leaves 2, and the
        /// mark stays.
        /// </summary>
        public const int OBSERVABLEHTTP = 1, OBSERVABLEGETTEXTURE = 2;
    }
}
