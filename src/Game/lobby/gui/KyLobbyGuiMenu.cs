/*
 * Opens the menu from its button and gives the menu window the lounge's exit. The exit runs in
 * steps: AskToLeave has the player confirm, Leave steps away from the gate, then asks the server
 * to leave the room, and only its answer changes the scene.
 */
using System.Reactive.Linq;
using common;
using lobbymessage;
using Main.Common;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The lounge's menu button, and the way out of the lounge that the menu offers.</summary>
public sealed class KyLobbyGuiMenu : Component
{
    public Button m_btnMenu = null!;

    protected override void StartStep()
    {
        m_btnMenu.Click.Add(KyConfigMenueWindow.Open);
        KyConfigMenueWindow.RegistOnExitCallback(AskToLeave);
    }

    private static void AskToLeave() => OutgameDialogManager.Instance.ShowConfirmDialog(
        KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_TITLE),
        KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_CONFIRM_LEAVE),
        Leave,
        okName: null,
        cancelName: null);

    /// <summary>First away from the gate, which others may be waiting at.</summary>
    private static void Leave()
    {
        MainContentViewManager screens = MainContentViewManager.Instance;
        // Blocks input across both steps; the release hangs on the end of the room request.
        screens.SetBlocking(true);
        KyLobbyMain lobby = KyLobbyMain.Instance;
        // The request sits in the callback so that it goes out only after LeaveAdapter calls back.
        // A player without a status passes 0 as the gate's id.
        lobby.LobbyPlayerStatusManagerLink.LeaveAdapter(
            lobby.OwnerLobbyPlayer?.statusInfo?.adapterId ?? 0,
            aIsLeaveChatRoom: true,
            () => ObservableLobbySocket
                .Request(new ReqLeaveChatRoom
                {
                    roomId = KyGameStatus.Instance.lobbyRoom?.roomId ?? 0,
                    reason = LobbyPlayerStatusReason.LOBBY_PLAYER_STATUS_REASON_NONE,
                })
                .AtEnd(() => screens.SetBlocking(false))
                .Subscribe(static _ => KyLobbyUtility.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main), static _ => { }));
    }
}
