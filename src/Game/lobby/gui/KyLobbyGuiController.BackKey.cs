/*
 * Lets one press of the back key close one layer: a dialog, else a window, else the screen over
 * the lounge, else the lounge's own chat and lists.
 */
using Main.Common;

namespace Vandrix;

// The back key of the lounge.
public sealed partial class KyLobbyGuiController
{
    private static MainContentViewManager Screens => MainContentViewManager.Instance;

    protected override void FrameStep()
    {
        if (!Bindings.Take(Command.Back)) return;
        // Dialogs come before the blocking checks, so they close even during a block.
        if (TopmostWindow.CloseDialog() || Screens.BlockInput.IsBlocking() || m_blockInput.IsBlocking()) return;
        if (TopmostWindow.Close()) return;
        if (!m_keys.IsUncovered)
        {
            Screens.OnClickBackButton();
            return;
        }
        m_chatInput.Close();
        m_tabMenu.CloseList();
        m_keys.LeaveArrowsToHero();
    }
}
