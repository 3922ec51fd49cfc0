/*
 * Fills in the password at each opening of the menu and shows the row only in private rooms. A tap
 * on the button publishes the request to change it.
 */
using Lobby;

namespace Vandrix;

/// <summary>Tells the lounge's password. The host can change it.</summary>
public sealed class KyConfigMenuLobbyPasswordController : Component
{
    public TextLabel password = null!;
    public Button changeButton = null!;

    protected override void CreationStep()
    {
        LoungeEntries.OnOpen(this, room =>
        {
            // A room without a password gives an empty label.
            password.Text = room.password ?? "";
            changeButton.Interactable = room.IsHostUser();
            SceneObject.SetActive(room.roomType == common.ChatType.CHAT_TYPE_PRIVATE);
        });
        LoungeEntries.OnTap(this, changeButton, Change);
    }

    private static void Change()
    {
        // The host is checked again at the tap, since the button's state dates from the menu's
        // last opening.
        if (KyGameStatus.Instance.lobbyRoom is { } room && room.IsHostUser())
        {
            KyConfigMenueWindow.Close();
            MessageBroker.Default.Publish(KyLobbyEvents.RequestChangePassword.Get());
            return;
        }
        // Reached without a room or as a guest; the menu stays open.
        OutgameDialogManager.Instance.ShowInfomationDialog(
            KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_PASSWORD),
            KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_CHANGE_PASSWORD_NOT_HOST),
            okAction: null,
            okName: null);
    }
}
