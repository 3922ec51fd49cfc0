namespace Main;

/// <summary>Hands a text to other programs. A desktop does that by its clipboard.</summary>
public static class ShareSheet
{
    public static void Share(string text)
    {
        Application.Machine.Clipboard = text;
        string title = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_INFO);
        OutgameDialogManager.Instance.ShowInfomationDialog(title, KyMasterDataText.GetText(TEXT_ID_MAIN.TX_SHARED), null, null);
    }
}
