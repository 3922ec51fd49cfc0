using Main.Common;
using message;
using Network.WebSocket;

namespace Main.Windows;

/// <summary>Shows the password for the web pages with the player's history, and leads there.</summary>
public sealed class HistoryLoginPasswordWindow : BaseWindow<VoidItem>
{
    public TextLabel txtPassword = null!;
    public Button btnReissuePassword = null!, btnWebLink = null!;

    private DateTime lastPasswordReissuedTime;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnReissuePassword.Click.Add(Reissue);
        btnWebLink.Click.Add(OpenHistory);
        lastPasswordReissuedTime = ServerDateTime.Now();
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(VoidItem item)
    {
        txtPassword.SceneObject.SetActive(false);
        Ask(isNew: false);
    }

    private void Reissue()
    {
        if ((ServerDateTime.Now() - lastPasswordReissuedTime).TotalSeconds < 1) return;
        lastPasswordReissuedTime = ServerDateTime.Now();
        Ask(isNew: true);
    }

    private void Ask(bool isNew)
    {
        txtPassword.Text = "";
        ObservableSocket.Request(new ReqGetHistoryLoginPassword { reflesh = isNew }).HoldTaps().Subscribe(
            answer =>
            {
                txtPassword.Text = answer.password;
                txtPassword.SceneObject.SetActive(true);
            },
            error =>
            {
                OutgameDialogManager.Instance.ShowInfomationDialog(error, null);
                Close();
            }).BindTo(this);
    }

    private void OpenHistory()
    {
        string address = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_VANDRIXHISTORY_LINK_URL);
        if (address.StartsWith("https://", StringComparison.Ordinal))
            WebView.OpenInBrowser(address.Replace("{0}", Uri.EscapeDataString(txtPassword.Text)));
    }
}
