using System.Reactive;
using System.Reactive.Linq;
using common;
using lobbymessage;
using Network.WebSocket;
using static common.MessageType;

namespace Vandrix;

// Talking to the lounge, moving to another lobby server, and holding everything while the lounge changes.
public static partial class KyLobbyNetworkUtility
{
    public static bool IsPauseNetwork { get; set; }

    /// <summary>
    /// Gives one value: whether the server has taken the line. Soon after another one it is not even sent. A player hears of his own
    /// lines that fail, not of notices.
    /// </summary>
    public static IObservable<bool> SendChat(MessageType aMessageType, string aChatMessage, int aStampId) => Observable.Defer(() =>
    {
        if (!TakeTurn(aMessageType)) return Observable.Return(false);
        var request = new ReqSendChat
        {
            roomId = KyGameStatus.Instance.lobbyRoom?.roomId ?? 0,
            messageType = aMessageType,
            chatMessage = aChatMessage,
            stampId = aStampId,
        };
        return ObservableLobbySocket.Request(request).Select(static _ => true).Catch((Exception error) =>
        {
            if (aMessageType != MESTYPE_SYSTEM) OutgameDialogManager.Instance.ShowInfomationDialog(error, null);
            return Observable.Return(false);
        });
    });

    /// <summary>Gives one value when the lobby channel leads to that server.</summary>
    public static IObservable<Unit> ChangeChatServerIfNeeded(int aServerId) => Observable.Defer(() =>
    {
        KyGameStatus status = KyGameStatus.Instance;
        bool isAnother = status.LobbyServerId != 0 && status.LobbyServerId != aServerId;
        status.LobbyServerId = aServerId;
        if (isAnother) ObservableLobbySocket.Close();               // the next request opens one to the new server
        return Observable.Return(Unit.Default);
    });

    /// <summary>
    /// The relay, the pushes and the heartbeat stand still until <see cref="ResumeNetwork"/>, however often it is called.
    /// </summary>
    public static void PauseNetwork()
    {
        IsPauseNetwork = true;
        KyLobbyNetworkController.Pause();
        if (KyLobbyMain.IsValid) KyLobbyMain.Instance.LobbyPushManagerLink.Pause();
        if (KyLobbyHeartbeat.IsValid) KyLobbyHeartbeat.Instance.Pause();
    }

    public static void ResumeNetwork()
    {
        IsPauseNetwork = false;
        KyLobbyNetworkController.Resume();
        if (KyLobbyMain.IsValid) KyLobbyMain.Instance.LobbyPushManagerLink.Resume();
        if (KyLobbyHeartbeat.IsValid) KyLobbyHeartbeat.Instance.Resume();
    }

    /// <returns>false during the pause that follows a line; free texts have another than phrases and stamps</returns>
    private static bool TakeTurn(MessageType type)
    {
        KyLobbyGuiController gui = KyLobbyGuiController.Instance;
        if (type == MESTYPE_FREE)
        {
            if (gui.IsRestrictedSendingChat) return false;
            gui.RestrictSendChat();
        }
        else if (type is MESTYPE_FIXED or MESTYPE_STAMP)
        {
            if (gui.IsRestrictedSendingStampAndFixedPhrese) return false;
            gui.RestrictSendStampAndFixPhrase();
        }
        return true;
    }
}
