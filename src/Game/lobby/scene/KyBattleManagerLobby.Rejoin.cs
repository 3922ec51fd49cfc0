using System.Collections;
using System.Reactive.Linq;
using common;
using lobbybattle;
using lobbymessage;
using lobbypacket;
using Network.WebSocket;

namespace Vandrix;

// What becomes of the player's place in the lounge: the relay's notices, and joining the chat room again.
public sealed partial class KyBattleManagerLobby
{
    private const int MostResends = 10;

    /// <summary>The relay has answered that it knows the player.</summary>
    private bool m_isReturnedUdpJoinChatRoom;
    private bool m_isDuringReJoin;

    /// <summary>Tells the relay once a second who is here, until it answers or the player has to give up.</summary>
    private IEnumerator _sendUdpReqJoinChatRoom(int aUserId)
    {
        m_isReturnedUdpJoinChatRoom = false;
        for (int sent = 0; sent <= MostResends; sent++)
        {
            KyLobbyNetworkController.SendUdpReqJoinChatRoom(aUserId);
            yield return RelayWaits.Seconds(1, unless: () => m_isReturnedUdpJoinChatRoom);
            if (m_isReturnedUdpJoinChatRoom) yield break;
        }
        ShowLoadError();
    }

    private void OnUdpResJoinChatRoom(int userId, UdpResJoinChatRoom message) => m_isReturnedUdpJoinChatRoom = true;
    private void OnUdpChangeHost(int userId, UdpChangeHost message) => KyLobbyNetworkController.ChangeHostUser(message.hostId);

    private void OnUdpGameLost(int userId, UdpGameLost message)
    {
        if (KyLobbyNetworkUtility.IsPauseNetwork) return;
        KyLobbyNetworkUtility.PauseNetwork();
        ShowError(TEXT_ID_LOBBY.TX_LOBBY_ERROR_LOUNGE_NOT_FOUND);
    }

    private void OnUdpNotJoined(int userId, UdpNotJoined message) => StartRoutine(_reJoinChatRoom());

    private IEnumerator _reJoinChatRoom()
    {
        if (m_isDuringReJoin || KyLobbyNetworkUtility.IsPauseNetwork || !m_isLoadingCompleted) yield break;
        if (KyGameStatus.Instance.lobbyRoom is not { } room) yield break;
        m_isDuringReJoin = true;
        KyLobbyMain.Instance.IsReadyLobbySystem = false;
        KyLobbyNetworkUtility.PauseNetwork();
        while (ObservableLobbySocket.IsWaitResponse()) yield return null;

        yield return StateJoinRoom(room, isSkipReserve: false, answer =>
        {
            KyLobbyNetworkController.InitSendPacketCount(answer.packetId, answer.guaranteePacketId);
            KyLobbyNetworkUtility.ResumeNetwork();
            StartRoutine(_reJoinChatRoomAfterProc(answer));
        });
    }

    /// <summary>
    /// Brings room and heroes in line with what the server says of them. To be started as soon as it has said so: all that it tells after
    /// that, in the same frame perhaps, is newer and has to count.
    /// </summary>
    private IEnumerator _reJoinChatRoomAfterProc(ResJoinChatRoom answer)
    {
        if (m_myLobbyPlayer is null || KyGameStatus.Instance.lobbyRoom is not { } room) yield break;
        NoteRoom(room, answer);
        KyLobbyMain.Instance.LobbyPlayerStatusManagerLink.SetExistsMemberInfo(answer.memberList);
        KyLobbyNetworkController.ChangeHostUser(answer.udpHostUserId);
        foreach (LobbyPlayer member in answer.memberList)
            KyLobbyNetworkController.SetReceivedPacketIndex(member.userId, member.packetId, member.guaranteePacketId);
        if (KyLobbyGuiController.IsValid) KyLobbyGuiController.Instance.ChatLog.SetChatMessage(answer.recentChatList);
        foreach (int userId in m_listOtherPlayer.ConvertAll(static hero => hero.UserId).Union(m_heroCreatingUserIdList))
            if (!answer.memberList.Exists(member => member.userId == userId)) LeavePlayer(userId);

        yield return _sendUdpReqJoinChatRoom(UserId);
        if (!m_isReturnedUdpJoinChatRoom) yield break;
        yield return StateCreatePlayers(answer.memberList);
        KyLobbyMain.Instance.IsReadyLobbySystem = true;
        m_isDuringReJoin = false;
    }

    /// <summary>The channel has joined the room again by itself, or has found that it cannot.</summary>
    private void _onNotifySync(LobbyPacket? packet)
    {
        if (m_isExitBattle) return;
        switch (packet?.session?.result)
        {
            case Result.SUCCESS when packet.rpc?.resJoinChatRoom is { } answer:
                if (!KyLobbyNetworkUtility.IsPauseNetwork && m_isLoadingCompleted) StartRoutine(_reJoinChatRoomAfterProc(answer));
                break;
            case Result.ERROR_CHATROOM_NOT_FOUND:
                TellThatLoungeIsGone();
                break;
            case Result.ERROR_CHATROOM_NOT_RESERVED when m_myLobbyPlayer is not null:
                if (!IsKicked) LeaveRooms(static () => KyLobbyUtility.ReEntrySameLobby().Subscribe());
                break;
            default:
                KyLobbyUtility.GoHome();
                break;
        }
    }

    private bool IsKicked => KyLobbyMain.Instance.OwnerLobbyPlayer?.statusInfo?.status == LobbyPlayerStatus.LOBBY_PLAYER_STATUS_KICKED;

    private void TellThatLoungeIsGone()
    {
        KyLobbyNetworkUtility.PauseNetwork();
        OutgameDialogManager dialogs = OutgameDialogManager.Instance;
        dialogs.DropModalDialog();                      // the failed request has shown its own
        dialogs.ShowInfomationDialog(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_ERROR),
            KyMasterDataText.GetText(TEXT_ID_NETWORK.ERROR_CHATROOM_NOT_FOUND), () => LeaveRooms(KyLobbyUtility.GoHome), null);
    }

    /// <summary>Whether or not the server hears of it.</summary>
    private void LeaveRooms(Action then) => KyLobbyMain.Instance.LobbyPlayerStatusManagerLink.LeaveMatchingRoomAsObservable(true)
        .Take(1).Subscribe(static _ => { }, _ => then(), then).BindTo(this);
}
