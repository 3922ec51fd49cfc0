/*
 * Handles the back command once per frame as a chain of attempts, in which the first that finds
 * something to close uses up the press. FrameStep asks CloseDialog, then CloseWindow, and lets
 * LeaveScreen change the screen only when both return false. The order of the branches inside
 * those two methods sets which of several open things goes first.
 */
using Main.Windows;
using Network.WebSocket;

namespace Main;

// The back key of the home scene: each press closes the one thing that lies on top.
public sealed partial class FooterMenu
{
    private static bool IsInTutorial =>
        KyTutorialManager.Instance.IsInHomeSequence && !KyTutorialManager.IsFinished(structure.TutorialId.TUTORIAL_HOME_SEQUENTIAL_ID_END);

    protected override void FrameStep()
    {
        if (!Bindings.Take(Command.Back)) return;
        // Dialogs can be closed even during the tutorial or while MainControl blocks. In either of
        // those states the chain ends there: the press is spent, and neither a window nor the
        // screen changes.
        if (!CloseDialog() && !IsInTutorial && !MainControl.Instance.IsBlocking() && !CloseWindow()) LeaveScreen();
    }

    private static bool CloseDialog()
    {
        if (ObservableSocket.IsOpenedModalDialog()) ObservableSocket.CloseModalDialog();
        else if (OutgameDialogManager.Instance.IsOpenedModalDialog()) OutgameDialogManager.Instance.CloseModalDialog();
        else if (CommonDialogManager.Instance.AnyActiveDialog()) CommonDialogManager.Instance.InvokeDefaultBackButton();
        else return KyIdpMappingGuiConfirmDialog.PressBackKey() || KyldpMappingErrorDialog.PressBackKey();
        return true;
    }

    private static bool CloseWindow()
    {
        MainControl main = MainControl.Instance;
        if (main.SimpleHtmlWindow.SceneObject.ActiveSelf) main.SimpleHtmlWindow.Close();
        else if (main.NoauthWebView.SceneObject.ActiveSelf) main.NoauthWebView.Close();
        else if (WindowsManager.Instance.IsActiveWindow()) WindowsManager.Instance.PressBackKey();
        else if (OutOfWindowManagementWindows.IsOpenSomething()) OutOfWindowManagementWindows.CloseSomething();
        else if (main.SignUpControl.SceneObject.ActiveSelf) main.SignUpControl.OnBackButton();
        else if (KyConfigMenueWindow.IsOpen()) KyConfigMenueWindow.Close();
        else return false;
        return true;
    }

    internal static void AskToQuit() => OutgameDialogManager.Instance.ShowConfirmDialog(
        KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_CONFIRM),
        KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_MENU_MSG_01),
        Application.Quit,
        okName: null,
        cancelName: null);

    private void LeaveScreen()
    {
        // Only the home screen asks to quit. From another top screen, such as battle, the press
        // leads home with the camera, and a stacked screen is left through the view manager.
        if (Screens.CurrentView == topViewHome) AskToQuit();
        else if (IsTopView()) Show(topViewHome, cameraanim: true);
        else Screens.OnClickBackButton();
    }
}
