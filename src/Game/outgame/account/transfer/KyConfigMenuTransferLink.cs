namespace Main.Windows;

/// <summary>The config menu's entry that moves the account. The menu closes: it would cover the windows.</summary>
public sealed class KyConfigMenuTransferLink : Component
{
    public void OpenTransferCode()
    {
        KyConfigMenueWindow.Close();
        WindowsManager.Instance.Show<KyConfigMenuTransferNotice, TransferContext>(
            new TransferContext(IsFromSignUp: false, SuccessCallback: null));
    }
}
