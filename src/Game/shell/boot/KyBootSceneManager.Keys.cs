/*
 * Turns commands from keyboard and gamepad, read by ReadKeys in every frame, into presses of the
 * scene's own buttons. Back is the exception: it closes one open thing, and with nothing open it
 * returns to the home or asks whether to quit.
 */
using Main.Common;
using Main.Windows;
using Network.WebSocket;

namespace Vandrix;

/// <summary>What keyboard and gamepad do beside moving the focus.</summary>
public sealed partial class KyBootSceneManager
{
    private static readonly Command[] s_cardCommands = [Command.Card1, Command.Card2, Command.Card3, Command.Card4];

    public Button m_configButton = null!;

    /// <summary>The picture is covered, the scene is on its way out, or a window moves.</summary>
    private static bool IsBusy => KySceneManager.Instance.IsClosed() || MainContentViewManager.Instance.BlockInput.IsBlocking();

    public void OpenConfigMenu() => KyConfigMenueWindow.Open();

    private void ReadKeys()
    {
        // The order counts: CloseTopmost closes something while it answers, so one press of Back
        // either closes or leaves, not both. With nothing open, a press during a transition is
        // dropped.
        if (Bindings.Take(Command.Back) && !CloseTopmost() && !IsBusy)
        {
            if (Boot.BootLogin.IsPlayerFromHome) ChangeSceneMain();
            else AskToQuit();
        }
        if (Bindings.WasPressed(Command.Menu)) Focus.Press(m_configButton);
        // Slot and command share an index, so there may be no more card buttons than the four
        // commands.
        for (int slot = 0; slot < m_cardButton.Length; slot++)
            if (Bindings.WasPressed(s_cardCommands[slot])) Focus.Press(m_cardButton[slot]);
    }

    /// <returns>whether anything was open</returns>
    private bool CloseTopmost()
    {
        // Only the first match is closed; whatever stands further down this chain waits for
        // another press.
        if (ObservableSocket.IsOpenedModalDialog()) ObservableSocket.CloseModalDialog();
        else if (OutgameDialogManager.Instance.IsOpenedModalDialog()) OutgameDialogManager.Instance.CloseModalDialog();
        else if (CommonDialogManager.Instance.AnyActiveDialog()) CommonDialogManager.Instance.InvokeDefaultBackButton();
        else if (OutOfWindowManagementWindows.IsOpenSomething()) OutOfWindowManagementWindows.CloseSomething();
        else if (m_dialog != null && m_dialog.SceneObject.ActiveSelf) m_dialog.DefaultButton!.Click.Raise();
        else if (WindowsManager.Instance.IsActiveWindow()) WindowsManager.Instance.CloseWindow();
        else if (KyConfigMenueWindow.IsOpen()) KyConfigMenueWindow.Close();
        else return false;
        return true;
    }

    private static void AskToQuit()
    {
        // The question's words come from this table, so Back does nothing here until it is loaded.
        if (!KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.MAIN)) return;
        OutgameDialogManager.Instance.ShowConfirmDialog(
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_CONFIRM),
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_MENU_MSG_01),
            Application.Quit,
            null,
            null);
    }
}
