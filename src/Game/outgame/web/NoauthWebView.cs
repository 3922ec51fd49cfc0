/*
 * Opens the linking page on the socket server's host, and then takes the page's messages either as
 * links for the browser or as lists of actions, which Perform carries out in order.
 */
using Main.CacheData;
using Network.WebSocket;

namespace Main.Windows;

/// <summary>The page on which a player links a broadcasting account.</summary>
public sealed class NoauthWebView : HtmlWindow
{
    private const int LinkagePort = 8088;

    public TextLabel txtTitle = null!;
    public Image imgHeader = null!;

    public void Open()
    {
        txtTitle.Text = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_PELUPELU_ID_LINKAGE);
        // The socket's own port is cut off; LinkagePort takes its place.
        string host = ObservableSocket.ServerAddress.Split(':')[0];
        string code = Uri.EscapeDataString(ObservableUserData.User!.inquiryCode), ticket = Uri.EscapeDataString(ObservableSocket.Ticket);
        Open($"https://{host}:{LinkagePort}/pelupeluAuthorization?inquiry_code={code}&ticket={ticket}", isClickToActivateBrowser: false);
    }

    protected override void FromJavaScript(string aMsg)
    {
        switch (aMsg.Split(':'))
        {
            case ["http", ..]: WebView.OpenInBrowser(aMsg); break;
            // "action:dialog=Hello&close" first shows a dialog with "Hello" and then closes the
            // window.
            case ["action", var actions, ..]: Array.ForEach(actions.Split('&'), Perform); break;
        }
    }

    private void Perform(string action)
    {
        if (action.StartsWith("close", StringComparison.Ordinal)) Close();
        if (!action.StartsWith("dialog", StringComparison.Ordinal)) return;
        // Cut at the first "=" only, so "dialog=a=b" shows "a=b"; without one the message is
        // empty.
        string message = action.Split('=', 2) is [_, var text] ? text : "";
        OutgameDialogManager.Instance.ShowInfomationDialog(txtTitle.Text, message, okAction: null, okName: null);
    }
}
