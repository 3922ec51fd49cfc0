/*
 * Applies the lobby server's news about the players of the lounge to the scene and to the own
 * player. FrameStep empties the push queues each frame once the lobby is ready, and answers to the
 * own requests join the same path in _onReceiveUpdatePlayerStatusList. From there each state is
 * sorted by status, then by what happens at the gate, and compared with the player's former state
 * before it replaces it. For the own player this can lead into a battle room, to another lounge,
 * or out of the room after a kick or a time limit. Init has to come first, since status lists are
 * dropped until the own hero is known.
 */
using System.Reactive.Linq;
using common;
using Lobby;
using Lobby.Windows;
using Main.Battle;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using static common.LobbyAdapterStatus;
using static common.LobbyPlayerStatus;
using static common.LobbyPlayerStatusReason;
using static Vandrix.TEXT_ID_LOBBY;

namespace Vandrix;

/// <summary>
/// Keeps what every player of the lounge does and at which gate, as the lobby server tells it, and takes the own player along.
/// </summary>
public sealed partial class KyLobbyPlayerStatusManager : Component
{
    /// <summary>None until <see cref="Init"/>.</summary>
    private KyLobbyHeroControl? m_ownerHero;
    /// <summary>
    /// Stays null if the hero's BattlePlayer is no KyLobbyPlayer; OwnUserId is then 0 and OwnStatus
    /// an empty state.
    /// </summary>
    private LobbyPlayer? m_ownerLobbyPlayer;
    /// <summary>
    /// Holds at most one entry per user, because both ways of adding remove the user's old entry
    /// first.
    /// </summary>
    private readonly List<LobbyPlayer> m_tempLeavePlayerList = [];
    /// <summary>
    /// Lets only the first call of MoveOn through, so that a repeated message starts no second
    /// move.
    /// </summary>
    private bool m_isMovingOn;

    /// <summary>The own player has asked for the start of the custom battle.</summary>
    public bool IsWaitCustomBattleStart { get; set; }

    /// <summary>The gate's room did not let the player in: no further try until he has left the gate.</summary>
    public bool IsFailedEnterAdapter { get; set; }

    private static KyLobbyPushManager Pushes => KyLobbyMain.Instance.LobbyPushManagerLink;
    private int OwnUserId => m_ownerLobbyPlayer?.userId ?? 0;

    /// <summary>What the own player does, as far as is known here.</summary>
    private LobbyPlayerStatusInfo OwnStatus => m_ownerLobbyPlayer?.statusInfo ?? new();

    public void Init(KyLobbyHeroControl aOwnerHero)
    {
        m_ownerHero = aOwnerHero;
        m_ownerLobbyPlayer = (aOwnerHero.BattlePlayer as KyLobbyPlayer)?.LobbyPlayerLink;
    }

    /// <summary>The members of the lounge that the player has just joined.</summary>
    public void SetExistsMemberInfo(List<LobbyPlayer> aLobbyPlayerList)
    {
        // OwnStatus still holds what was known before the connection was lost, so it is compared
        // before the new list is handed on. If the own player is not in the list or has no status
        // there, nothing is followed up.
        LobbyPlayer? own = aLobbyPlayerList.Find(player => player.userId == OwnUserId);
        if (own?.statusInfo?.adapterStatus == LOBBY_ADAPTER_STATUS_NONE) FollowLostPlace(OwnStatus.adapterStatus);
        Pushes.SetExistsMemberInfo(aLobbyPlayerList);
        foreach (LobbyPlayer player in aLobbyPlayerList) UpdateTempLeavePlayerList(player);
    }

    /// <summary>
    /// Removing first makes this fit for both directions: a player who is back loses his entry, and
    /// one who is still away is listed once with the newer data.
    /// </summary>
    public void UpdateTempLeavePlayerList(LobbyPlayer aLobbyPlayer)
    {
        RemoveTempLeavePlayerList(aLobbyPlayer.userId);
        if (aLobbyPlayer.statusInfo?.status == LOBBY_PLAYER_STATUS_TEMP_LEAVE) m_tempLeavePlayerList.Add(aLobbyPlayer);
    }

    /// <summary>Those who have left for a while. Lists of members show them as well.</summary>
    public List<LobbyPlayer> GetTempLeavePlayerList() => m_tempLeavePlayerList;

    /// <summary>To the lounge behind the gate. Its host may hear twice that it is time.</summary>
    public void MoveOn(long loungeId, int serverId, string password)
    {
        if (m_isMovingOn) return;
        m_isMovingOn = true;
        KyLobbyUtility.MoveCustomLounge(loungeId, serverId, password).Subscribe().BindTo(this);
    }

    /// <summary>
    /// A user who is not listed is no error; nothing is removed then.
    /// </summary>
    public void RemoveTempLeavePlayerList(int aUserId) => m_tempLeavePlayerList.RemoveAll(player => player.userId == aUserId);

    protected override void FrameStep()
    {
        // Until the lobby is ready the queues are left untouched, so early messages are handled
        // later instead of being lost.
        if (!KyLobbyMain.Instance.IsReadyLobbySystem) return;
        if (Pushes.UpdatePlayerStatusQueue.Count > 0)
        {
            // Copied and cleared before the handling, so that a state pushed meanwhile waits for
            // the next frame. The copy is also what is published to listeners, who must not see
            // the emptied queue.
            List<LobbyPlayerStatusInfo> states = [.. Pushes.UpdatePlayerStatusQueue];
            Pushes.UpdatePlayerStatusQueue.Clear();
            _onReceiveUpdatePlayerStatusList(states);
        }
        while (Pushes.UpdateArenaRoomQueue.TryDequeue(out PshArenaRoom? arenaRoom)) _onReceiveUpdateArenaRoom(arenaRoom);
        while (Pushes.UpdateRankMatchQueue.TryDequeue(out PshRankMatch? match)) _onReceiveUpdateRankMatch(match);
        while (Pushes.UpdateCustomRoomQueue.TryDequeue(out PshCustomRoom? customRoom)) _onReceiveUpdateCustomRoom(customRoom);
    }

    /// <summary>
    /// The dialog does not hold up the caller; what has to wait for the player's reading goes into
    /// onRead.
    /// </summary>
    private static void Tell(TEXT_ID_LOBBY message, Action? onRead = null) => OutgameDialogManager.Instance.ShowInfomationDialog(
        KyMasterDataText.GetText(TX_LOBBY_TITLE), KyMasterDataText.GetText(message), onRead, okName: null);

    private void _onReceiveUpdatePlayerStatusList(List<LobbyPlayerStatusInfo> states)
    {
        if (m_ownerHero == null) return;
        // A pass of its own, before the states take effect: the second pass can take players out
        // of the lounge, and PlayerOf might then no longer find those who are only away for a
        // while.
        foreach (LobbyPlayerStatusInfo state in states) _updateTempLeavePlayerList(state);
        foreach (LobbyPlayerStatusInfo state in states) _onReceiveUpdatePlayerStatus(state);
        // Published after the whole list has been applied, so listeners find every player in his
        // new state.
        MessageBroker.Default.Publish(KyLobbyEvents.UpdatePlayerStatuses.Get(states));
    }

    /// <summary>Who is neither here nor in the list stays out of it.</summary>
    private void _updateTempLeavePlayerList(LobbyPlayerStatusInfo state)
    {
        // Looked up before the removal, because it is the fallback for a player who is no longer
        // in the scene. If a second TEMP_LEAVE arrives for him, PlayerOf finds nobody and the old
        // entry is put back.
        LobbyPlayer? listed = m_tempLeavePlayerList.Find(player => player.userId == state.userId);
        RemoveTempLeavePlayerList(state.userId);
        if (state.status != LOBBY_PLAYER_STATUS_TEMP_LEAVE) return;
        if ((PlayerOf(state.userId)?.LobbyPlayerLink ?? listed) is { } away) m_tempLeavePlayerList.Add(away);
    }

    private static KyLobbyPlayer? PlayerOf(int userId) => KyBattlePlayerManager.GetBattlePlayerByUserId(userId) as KyLobbyPlayer;

    private void _onReceiveUpdatePlayerStatus(LobbyPlayerStatusInfo state)
    {
        // States of users without a player in the scene are ignored here; the list of those away
        // has already been brought up to date.
        if (PlayerOf(state.userId)?.LobbyPlayerLink is not { } player) return;
        LobbyPlayerStatusInfo before = player.statusInfo ?? new();
        bool isMyself = state.userId == OwnUserId;
        switch (state.status)
        {
            case LOBBY_PLAYER_STATUS_TEMP_LEAVE or LOBBY_PLAYER_STATUS_LEAVE: _updateStatusLeave(state, isMyself); break;
            case LOBBY_PLAYER_STATUS_KICKED: _updateStatusKicked(state, isMyself); break;
            case LOBBY_PLAYER_STATUS_JOIN: UpdateAtGate(state, before, isMyself); break;
        }
        // Replaced last, so the handlers above can compare old and new. Until here OwnStatus gives
        // the former state, and a status without a case above is simply stored.
        player.statusInfo = state;
    }

    /// <summary>
    /// ENTRANT has no case: merely standing at a gate is stored by the caller and changes nothing
    /// on the screen.
    /// </summary>
    private void UpdateAtGate(LobbyPlayerStatusInfo state, LobbyPlayerStatusInfo before, bool isMyself)
    {
        switch (state.adapterStatus)
        {
            case LOBBY_ADAPTER_STATUS_NONE: _updateStatusAdapterNone(state, before, isMyself); break;
            case LOBBY_ADAPTER_STATUS_RESERVE: _updateStatusAdapterReserve(state, isMyself); break;
            case LOBBY_ADAPTER_STATUS_JOIN: _updateStatusAdapterJoin(state, before, isMyself); break;
            case LOBBY_ADAPTER_STATUS_COMPLETE: _updateStatusAdapterComplete(state, isMyself); break;
        }
    }

    private void _updateStatusAdapterNone(LobbyPlayerStatusInfo state, LobbyPlayerStatusInfo before, bool isMyself)
    {
        if (isMyself)
        {
            // Only reasons that the player did not cause himself get a message or a reaction;
            // after his own leaving the gate's info is just hidden.
            switch (state.statusReason)
            {
                case LOBBY_PLAYER_STATUS_REASON_ADAPTER_HOST_LEAVE: FollowLeavingHost(before); break;
                case LOBBY_PLAYER_STATUS_REASON_CAPACITY_OVER: Tell(TX_LOBBY_ADAPTER_CAPACITY_OVER); break;
                case LOBBY_PLAYER_STATUS_REASON_BLOCK: Tell(TX_LOBBY_ADAPTER_BLOCK); break;
                case LOBBY_PLAYER_STATUS_REASON_BLOCKED: Tell(TX_LOBBY_ADAPTER_BLOCKED); break;
            }
            KyLobbyGuiAdapterInfoManager.Instance.Hide();
        }
        KyLobbyGuiPlayerNameManager.HideAdapterIcon(state.userId);
    }

    /// <summary>
    /// Who was with him in a room is out of it, and who was still choosing his side reads why he can't. Who only stood there may now get the gate.
    /// </summary>
    private void FollowLeavingHost(LobbyPlayerStatusInfo before)
    {
        // At a lounge gate a message says that the host cancelled. At a battle gate the error is
        // explained only while the choice of side is open; a player who has already chosen just
        // has the window closed.
        if (before.adapterStatus == LOBBY_ADAPTER_STATUS_JOIN)
        {
            KyLobbyGuiSelectBattleJoinType? choiceOfSide = WindowsManager.Instance.Get<KyLobbyGuiSelectBattleJoinType>();
            if (before.adapterType == LobbyAdapterType.LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM) Tell(TX_LOBBY_ADAPTER_MENU_CANCEL_HOST);
            else if (choiceOfSide != null && choiceOfSide.IsOpen())
                BattleMenuUtility.Explain(new ResultException(packet.Result.ERROR_MATCHING_ROOM_NOT_FOUND));
            // Comes after the check of IsOpen, which would otherwise find the window closed
            // already.
            WindowsManager.Instance.CloseWindow();
        }
        else if (before.adapterStatus == LOBBY_ADAPTER_STATUS_ENTRANT && m_lastRequestAdapterParam.IsValid())
        {
            // Forced, because the stored own status can still be ENTRANT at this point and
            // _canEnterAdapter would refuse the same wish. IsValid has made sure that neither gate
            // nor player is null.
            AdapterRequestParam last = m_lastRequestAdapterParam;
            EnterAdapter(last.Adapter!, last.BattlePlayer!, last.LobbyAdapterStatus, aIsForceRequest: true);
        }
    }

    /// <summary>The connection was lost, and with it the place at the gate. Only the queue for a match goes on without it.</summary>
    private void FollowLostPlace(LobbyAdapterStatus before)
    {
        // From RESERVE the open menus are closed. From JOIN or ENTRANT the gate is left with a
        // message, but only if there is a room to leave; from COMPLETE nothing happens, so the
        // queue goes on.
        if (before == LOBBY_ADAPTER_STATUS_RESERVE) MainContentViewManager.Instance.OnClickCloseAllButton();
        else if (before != LOBBY_ADAPTER_STATUS_COMPLETE && m_matchingRoom is not null)
            LeaveAdapterDisplayDialog(KyGameStatus.Instance.LastEnteredAdapterId, aIsLeaveChatRoom: false, aTitle: null, aMsg: null);
    }

    private void _updateStatusAdapterReserve(LobbyPlayerStatusInfo state, bool isMyself)
    {
        if (!isMyself) return;
        // Reserving makes the player the one who sets up the gate, so only his own state opens the
        // menu. The action passed along tells him of the cancelling and gives the gate back.
        KyLobbyViewManager.Instance.ShowAdapterMenu(aIsStack: true, state.adapterId, () =>
        {
            Tell(TX_LOBBY_ADAPTER_MENU_CANCEL);
            LeaveAdapter(state.adapterId, aIsLeaveChatRoom: false, aCallback: null);
        });
    }

    private void _updateStatusAdapterJoin(LobbyPlayerStatusInfo state, LobbyPlayerStatusInfo before, bool isMyself)
    {
        if (state.adapterType == LobbyAdapterType.LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM)
        {
            if (isMyself)
                KyLobbyGuiAdapterInfoManager.Instance.ShowCustomLounge(state.adapterId, state.createRoomName, state.isAdapterHost);
            KyLobbyGuiPlayerNameManager.ShowAdapterIcon(LobbyAdapterJoinType.LOBBY_ADAPTER_JOIN_TYPE_LOUNGE, state.userId);
        }
        else if (state.adapterType.IsBattle())
        {
            // The server can send JOIN more than once. Coming from type UNKNOWN, a guest enters
            // the room; a later JOIN, whose former type is already the battle's, only renews the
            // icon, so the room is not joined twice. The host never takes this way.
            bool isFirst = before.adapterType == LobbyAdapterType.LOBBY_ADAPTER_TYPE_UNKNOWN;
            if (isMyself && isFirst && !state.isAdapterHost) JoinRoomBehind(state);
            else KyLobbyGuiPlayerNameManager.ShowAdapterIcon(state.adapterJoinType, state.userId);
        }
    }

    private void _updateStatusAdapterComplete(LobbyPlayerStatusInfo state, bool isMyself)
    {
        // Complete sends the own player on to the new lounge. For other players, and at battle
        // gates, only the icon goes away.
        if (isMyself && state.adapterType == LobbyAdapterType.LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM)
            MoveOn(state.createRoomId, (int)state.serverId, state.password);
        else KyLobbyGuiPlayerNameManager.HideAdapterIcon(state.userId);
    }

    private void _updateStatusLeave(LobbyPlayerStatusInfo state, bool isMyself)
    {
        // Others vanish from the scene for a short absence as well as for good. The own player
        // reacts only to the time limit; with another reason his state is just stored.
        if (!isMyself) KyLobbyMain.Instance.LobbyControllerLink.LeavePlayer(state.userId);
        else if (state.statusReason == LOBBY_PLAYER_STATUS_REASON_ADAPTER_TIME_LIMIT)
        {
            // Paused first, so that no waiting entering or leaving is sent while the dialog is
            // open. Room and queue are left only once he has read it, and the lobby is entered
            // again after that.
            KyLobbyNetworkUtility.PauseNetwork();
            Tell(TX_LOBBY_ERROR_ADAPTER_TIME_LIMIT, () => LeaveMatchingRoomAsObservable(aIsLeaveChatRoom: true)
                .SelectMany(static _ => KyLobbyUtility.ReEntrySameLobby())
                .Subscribe()
                .BindTo(this));
        }
    }

    private void _updateStatusKicked(LobbyPlayerStatusInfo state, bool isMyself)
    {
        if (!isMyself)
        {
            KyLobbyMain.Instance.LobbyControllerLink.LeavePlayer(state.userId);
            return;
        }
        // As with the time limit, the pause keeps waiting gate requests back while the room is
        // being left.
        KyLobbyNetworkUtility.PauseNetwork();
        // The message and the reload wait until room and queue are left. If that fails for good,
        // no value comes and only the error dialog of the leaving itself is shown.
        LeaveMatchingRoomAsObservable(aIsLeaveChatRoom: true).Subscribe(static _ => KyLobbyUtility.ShowErrorDialogAndReloadMainScene(
            KyMasterDataText.GetText(TX_LOBBY_TITLE), KyMasterDataText.GetText(TX_LOBBY_FORCE_LEAVE))).BindTo(this);
    }
}
