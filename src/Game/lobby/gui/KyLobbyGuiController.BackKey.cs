using Main.Common;
using Main.Windows;
using Network.WebSocket;

namespace Vandrix;

// The back key of the lounge: each press closes the one thing that lies on top.
public sealed partial class KyLobbyGuiController
{
    private static MainContentViewManager Screens => MainContentViewManager.Instance;

    protected override void FrameStep()
    {
        if (!Bindings.Take(Command.Back)) return;
        if (CloseDialog() || Screens.BlockInput.IsBlocking() || m_blockInput.IsBlocking()) return;
        if (!CloseWindow()) Screens.OnClickBackButton();
    }

    private static bool CloseDialog()
    {
        if (ObservableSocket.IsOpenedModalDialog()) ObservableSocket.CloseModalDialog();
        else if (ObservableLobbySocket.IsOpenedModalDialog()) ObservableLobbySocket.CloseModalDialog();
        else if (OutgameDialogManager.Instance.IsOpenedModalDialog()) OutgameDialogManager.Instance.CloseModalDialog();
        else return false;
        return true;
    }

    private static bool CloseWindow()
    {
        if (CommonDialogManager.Instance.AnyActiveDialog()) CommonDialogManager.Instance.InvokeDefaultBackButton();
        else if (KyConfigMenueWindow.IsOpen()) KyConfigMenueWindow.Close();
        else if (WindowsManager.Instance.IsActiveWindow()) WindowsManager.Instance.PressBackKey();
        else if (OutOfWindowManagementWindows.IsOpenSomething()) OutOfWindowManagementWindows.CloseSomething();
        else return false;
        return true;
    }
}
