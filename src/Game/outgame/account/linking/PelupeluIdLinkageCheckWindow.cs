using System.Reactive.Linq;
using Main.CacheData;
using message;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Tells with which broadcasting account the player is linked; from here the link is made, in the browser, and removed.</summary>
public sealed class PelupeluIdLinkageCheckWindow : BaseWindow<PelupeluIdLinkageCheckWindow.Context>
{
    public TextLabel txtHeader = null!, txtDescription = null!, txtOpenLinkage = null!, txtCancel = null!, txtRevokeAccess = null!;
    public Button btnOpenLinkage = null!, btnCancel = null!, btnRevokeAccess = null!;

    /// <summary>The address has the player's ticket in it: it goes into no log, and over TLS only.</summary>
    public void OpenNoauthBrowser()
    {
        string address = string.Format(
            Text(TX_MAIN_PELUPELU_ID_LINKAGE_REQUEST_URI),
            Uri.EscapeDataString(ObservableSocket.ServerAddress),
            Uri.EscapeDataString(ObservableUserData.User!.inquiryCode),
            Uri.EscapeDataString(ObservableSocket.Ticket));
        if (address.StartsWith("https://", StringComparison.Ordinal)) WebView.OpenInBrowser(address);
        Close();
    }

    public void OpenNoauthWebView()
    {
        MainControl.Instance.NoauthWebView.Open();
        Close();
    }

    public void RevokeAccess() => OutgameDialogManager.Instance
        .ShowConfirmCancelDialogAsObservable(
            Text(TX_MAIN_PELUPELU_ID_LINKAGE),
            Text(TX_MAIN_PELUPELU_ID_LINKAGE_REVOKE),
            Text(TX_MAIN_PELUPELU_ID_LINKAGE_REVOKE_ACCESS),
            null,
            handleBackButtonOnBlocking: false)
        .Where(static isConfirmed => isConfirmed)
        .SelectMany(static _ => ObservableSocket.Request(new ReqRemovePelupeluInfo()).HoldTaps())
        .Subscribe(
            answer =>
            {
                Close();
                OutgameDialogManager.Instance.ShowInfomationDialog(
                    Text(TX_MAIN_PELUPELU_ID_LINKAGE),
                    Text(answer.result ? TX_MAIN_PELUPELU_ID_LINKAGE_REVOKE_SUCCEEDED : TX_MAIN_PELUPELU_ID_LINKAGE_ERROR_REVOKE_FAILED),
                    null,
                    null);
            },
            static _ => { })
        .BindTo(this);

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnOpenLinkage.OnClickUnique(_ => OpenNoauthBrowser()).BindTo(this);
        btnRevokeAccess.OnClickUnique(_ => RevokeAccess()).BindTo(this);
        btnCancel.Click.Add(Close);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Context item)
    {
        txtHeader.Text = Text(TX_MAIN_PELUPELU_ID_LINKAGE);
        txtOpenLinkage.Text = Text(TX_MAIN_PELUPELU_ID_LINKAGE_APPLY_WITH_BROWSER);
        txtRevokeAccess.Text = Text(TX_MAIN_PELUPELU_ID_LINKAGE_REVOKE_ACCESS);
        btnRevokeAccess.SceneObject.SetActive(item.isLinked);
        btnOpenLinkage.SceneObject.SetActive(!item.isLinked);
        txtDescription.Text = item.isLinked
            ? string.Format(Text(TX_MAIN_PELUPELU_ID_LINKAGE_ALREADY_LINKED), item.nickName, item.pelupeluUserId)
            : Text(TX_MAIN_PELUPELU_ID_LINKAGE_CONFIRM_TEXT);
        txtCancel.Text = Text(item.isLinked ? TX_HOME_COMMON_CLOSE : TX_HOME_COMMON_CANCEL);
    }

    private static string Text(TEXT_ID_MAIN id) => KyMasterDataText.GetText(id);

    /// <param name="pelupeluUserId">the service's id of the player</param>
    /// <param name="nickName">the player's name there</param>
    public readonly record struct Context(bool isLinked, string pelupeluUserId, string nickName)
    {
        public static Context NotLinked { get; } = new(false, "", "");
    }
}
