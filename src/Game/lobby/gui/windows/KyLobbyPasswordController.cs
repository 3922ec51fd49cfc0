/*
 * Waits for a RequestChangePassword event, asks for the new password in an input window and sends
 * it to the lobby server. The lounge's own copy changes only once the server has agreed.
 */
using lobbymessage;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using Network.WebSocket;

namespace Lobby;

/// <summary>Lets the host change the lounge's password.</summary>
public static class KyLobbyPasswordController
{
    private const int Digits = 4;

    /// <summary>From now on, for as long as this object lives.</summary>
    public static void Subscribe(SceneObject owner) => MessageBroker.Default.Receive<KyLobbyEvents.RequestChangePassword>()
        .Subscribe(static _ => ShowInputPassword())
        .BindTo(owner.Transform);

    public static void ShowInputPassword() => WindowsManager.Instance.Show<InputPassword, InputPassword.Info, string>(
        new InputPassword.Info("", KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_CHANGE_PASSWORD_INFORMATION), "", Digits),
        RequestChangePassword);

    public static void RequestChangePassword(string password)
    {
        // Nothing is sent outside a room or when the password would stay the same.
        if (KyGameStatus.Instance.lobbyRoom is not { } room || password == room.password) return;
        var request = new ReqChangePasswordChatRoom
        {
            hostUserId = ObservableUserData.User!.userId,
            roomId = room.roomId,
            newPassword = password,
        };
        // On an error ChangeRoomPassword is not called, so the client goes on with the old
        // password.
        ObservableLobbySocket.Request(request)
            .Subscribe(_ => KyLobbyMain.Instance.LobbyControllerLink.ChangeRoomPassword(password), static _ => { });
    }
}
