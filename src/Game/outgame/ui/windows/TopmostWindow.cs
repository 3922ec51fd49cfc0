using Main.Windows;
using Network.WebSocket;

namespace Main.Common;

/// <summary>For the back key of scenes with a stage: each press closes the one thing that lies on top.</summary>
internal static class TopmostWindow
{
    /// <returns>whether there was one</returns>
    public static bool CloseDialog()
    {
        if (ObservableSocket.IsOpenedModalDialog()) ObservableSocket.CloseModalDialog();
        else if (ObservableLobbySocket.IsOpenedModalDialog()) ObservableLobbySocket.CloseModalDialog();
        else if (OutgameDialogManager.Instance.IsOpenedModalDialog()) OutgameDialogManager.Instance.CloseModalDialog();
        else return false;
        return true;
    }

    /// <returns>whether there was one</returns>
    public static bool Close()
    {
        if (CommonDialogManager.Instance.AnyActiveDialog()) CommonDialogManager.Instance.InvokeDefaultBackButton();
        else if (KyConfigMenueWindow.IsOpen()) KyConfigMenueWindow.Close();
        else if (WindowsManager.Instance.IsActiveWindow()) WindowsManager.Instance.PressBackKey();
        else if (OutOfWindowManagementWindows.IsOpenSomething()) OutOfWindowManagementWindows.CloseSomething();
        else return false;
        return true;
    }
}
