/*
 * Shows the present host beside the chosen member and, once confirmed, asks the lobby server to
 * swap the role. After success the room's record is updated, the window closes, the view behind it
 * goes back one step and a system message tells the lounge.
 */
using common;
using lobbymessage;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using Network.WebSocket;

namespace Lobby.Windows;

/// <summary>Asks the host whether he means to make another member the host.</summary>
public sealed class LobbyConfirmTransferHost : BaseWindow<LobbyConfirmTransferHost.Argument>
{
    public Button submitButton = null!;
    public MemberPanel currentHost = null!, targetUser = null!;

    public void RequestTransferHost()
    {
        // Room and member are held in locals, so the answer changes the very room and names the
        // very member that were sent.
        KyGameStatus.LobbyRoom room = KyGameStatus.Instance.lobbyRoom!;
        LobbyPlayer next = item.TargetUser;
        var request = new ReqTransferHostChatRoom
        {
            currentHostUserId = ObservableUserData.User!.userId,
            nextHostUserId = next.userId,
            roomId = room.roomId,
        };
        // Stops a second request while the first is under way. An error unlocks the button again;
        // after success it stays locked until BeforeOpen.
        submitButton.Interactable = false;
        ObservableLobbySocket.Request(request).HoldTaps().Subscribe(_ =>
        {
            room.hostUserId = next.userId;
            Close();
            MainContentViewManager.Instance.OnClickBackButton();
            // The text is a key, a colon and the new host's name. The transfer is done by now, so
            // a failed message is ignored.
            KyLobbyNetworkUtility.SendChat(MessageType.MESTYPE_SYSTEM, $"LOBBY_NOTIFY_TRANSFER_HOST:{next.Name()}", 0)
                .Subscribe(static _ => { }, static _ => { });
        }, error =>
        {
            submitButton.Interactable = true;
            OutgameDialogManager.Instance.ShowInfomationDialog(error, null);
        }).BindTo(this);
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        submitButton.OnClickUnique(_ => RequestTransferHost()).BindTo(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Argument item)
    {
        currentHost.Show(ObservableUserData.User, this);
        targetUser.Show(item.TargetUser, this);
        submitButton.Interactable = true;
    }

    public sealed class Argument(LobbyPlayer targetUser)
    {
        public LobbyPlayer TargetUser => targetUser;
    }
}
