/*
 * Closes the config menu at a tap and then opens the invitation window, with the invitation text
 * looked up at that moment and passed as its argument.
 */
using Lobby.Windows;
using Main.Windows;

namespace Vandrix;

/// <summary>Calls others into the lounge.</summary>
public sealed class KyConfigMenuLobbyMemberInviteController : Component
{
    public Button btnOpen = null!;

    protected override void CreationStep() => LoungeEntries.OnTap(this, btnOpen, static () =>
    {
        KyConfigMenueWindow.Close();
        WindowsManager.Instance.Show<InviteLobby, InviteLobby.Argument>(
            new InviteLobby.Argument(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_INVITE_CHAT_ROOM_MESSAGE)));
    });
}
