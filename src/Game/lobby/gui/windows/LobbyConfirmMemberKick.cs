/*
 * Shows the member in question and, once the host confirms, asks the lobby server to remove him.
 * BeforeOpen fills the panel and keeps the caller's callback, RequestKick sends the request, and
 * HasGone brings this client up to date after success. An error opens a dialog and leaves the
 * window as it is, so the host can try again.
 */
using common;
using lobbymessage;
using Main.CacheData;
using Main.Windows;
using Network.WebSocket;

namespace Lobby.Windows;

/// <summary>Asks the host whether he means to send a member away.</summary>
public sealed class LobbyConfirmMemberKick : BaseWindow<LobbyConfirmMemberKick.Argument>
{
    public Button submitButton = null!;
    public MemberPanel targetUser = null!;

    private Action? onKick;

    public void RequestKick()
    {
        // Held in a local so that the answer is applied to the member the request was about, even
        // if item has changed by then.
        int userId = item.TargetUser.userId;
        var request = new ReqKickChatRoom
        {
            hostUserId = ObservableUserData.User!.userId,
            kickUserId = userId,
            roomId = KyGameStatus.Instance.lobbyRoom!.roomId,
        };
        ObservableLobbySocket.Request(request)
            .HoldTaps()
            .Subscribe(_ => HasGone(userId), static error => OutgameDialogManager.Instance.ShowInfomationDialog(error, null))
            .BindTo(this);
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        submitButton.OnClickUnique(_ => RequestKick()).BindTo(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Argument item)
    {
        targetUser.Show(item.TargetUser, this);
        onKick = item.OnKick;
    }

    /// <summary>The server tells all others, but not the host.</summary>
    private void HasGone(int userId)
    {
        // The order matters to the callback: when it runs, the player has been taken out of the
        // lounge and his kicked status published.
        KyLobbyMain.Instance.LobbyControllerLink.LeavePlayer(userId);
        MessageBroker.Default.Publish(KyLobbyEvents.UpdatePlayerStatuses.Get([new LobbyPlayerStatusInfo
        {
            userId = userId,
            status = LobbyPlayerStatus.LOBBY_PLAYER_STATUS_KICKED,
            adapterStatus = LobbyAdapterStatus.LOBBY_ADAPTER_STATUS_NONE,
        }]));
        onKick?.Invoke();
        Close();
    }

    /// <param name="onKick">called when the member has gone</param>
    public sealed class Argument(LobbyPlayer targetUser, Action? onKick)
    {
        public LobbyPlayer TargetUser => targetUser;
        public Action? OnKick => onKick;
    }
}
