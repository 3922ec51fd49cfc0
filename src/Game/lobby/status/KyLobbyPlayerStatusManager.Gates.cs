/*
 * Brings the own player to a gate of the lounge and takes him away again by requests to the lobby
 * server. EnterAdapter and LeaveAdapter each restart a routine that first waits until the lobby
 * socket is free; an entering also waits for a running leaving, and a leaving stops an entering
 * that still waits. The game server's room is left before the gate. Answers to entering, leaving
 * and fixing carry status lists, which take the same way through _onReceiveUpdatePlayerStatusList
 * as pushed ones. The last wish is kept so that it can be repeated when a gate's host leaves.
 */
using System.Collections;
using System.Reactive.Linq;
using common;
using lobbymessage;
using Main.CacheData;
using Network.WebSocket;
using static common.LobbyAdapterStatus;
using static Vandrix.TEXT_ID_LOBBY;

namespace Vandrix;

// The own player's way to a gate and away from it. At most one of each is under way.
public sealed partial class KyLobbyPlayerStatusManager
{
    /// <summary>
    /// Filled just before an enter request and cleared by a leaving, so that a player who has
    /// walked away is not sent back when the host leaves.
    /// </summary>
    private readonly AdapterRequestParam m_lastRequestAdapterParam = new();
    private Routine? m_enterAdapterRoutine, m_leaveAdapterRoutine;

    /// <summary>Who waits for a leaving that has not been sent yet.</summary>
    private Action? m_onLeft;

    /// <summary>
    /// A paused network counts as busy too, so after PauseNetwork a waiting entering or leaving
    /// sends nothing until the pause is over.
    /// </summary>
    private static bool IsLobbyBusy => ObservableLobbySocket.IsWaitResponse() || KyLobbyNetworkUtility.IsPauseNetwork;

    /// <param name="aIsForceRequest">although the player stands there already, or was refused</param>
    public void EnterAdapter(
        KyLobbyAdapter aAdapter, KyBattlePlayer aBattlePlayer, LobbyAdapterStatus aLobbyAdapterStatus, bool aIsForceRequest)
    {
        if (KyGameStatus.Instance.lobbyRoom is null) return;
        // Only the newest wish counts, and a routine that still waits is dropped. A request
        // already sent is bound to the component, not to the routine, so its answer is still
        // handled.
        StopRoutine(m_enterAdapterRoutine);
        m_enterAdapterRoutine = StartRoutine(_enterAdapter(aAdapter, aBattlePlayer, aLobbyAdapterStatus, aIsForceRequest));
    }

    /// <param name="aIsLeaveChatRoom">the player leaves the lounge as well</param>
    /// <param name="aCallback">called in every case</param>
    public void LeaveAdapter(int aAdapterId, bool aIsLeaveChatRoom, Action? aCallback)
    {
        // Added, not set: if the routine stopped below was still waiting, its callbacks stay here
        // and the new routine takes them over. Two calls while the socket is busy thus end in one
        // leaving that calls both.
        m_onLeft += aCallback;
        StopRoutine(m_enterAdapterRoutine);
        StopRoutine(m_leaveAdapterRoutine);
        m_leaveAdapterRoutine = StartRoutine(_leaveAdapter(aAdapterId, aIsLeaveChatRoom));
    }

    /// <param name="aTitle">with <paramref name="aMsg"/>: none for the usual words</param>
    public void LeaveAdapterDisplayDialog(int aAdapterId, bool aIsLeaveChatRoom, string? aTitle, string? aMsg)
    {
        string title = string.IsNullOrEmpty(aTitle) ? KyMasterDataText.GetText(TX_LOBBY_TITLE) : aTitle;
        string message = string.IsNullOrEmpty(aMsg) ? KyMasterDataText.GetText(TX_LOBBY_ADAPTER_MENU_CANCEL) : aMsg;
        OutgameDialogManager.Instance.ShowInfomationDialog(title, message, okAction: null, okName: null);
        LeaveAdapter(aAdapterId, aIsLeaveChatRoom, aCallback: null);
    }

    /// <summary>From now on the gate leads to this room.</summary>
    public void FixAdapter(
        int aAdapterId, LobbyAdapterType aAdapterType, long aCreateRoomId, long aServerId, int aCapacity,
        LobbyAdapterJoinType aAdapterJoinType, string aCreateRoomName)
    {
        if (KyGameStatus.Instance.lobbyRoom is not { } lounge) return;
        Block(true);
        KyLobbyGuiController.Instance.Loading(true);
        // A failed request ends in the usual cancel dialog and in leaving the gate, while the
        // player stays in the lounge.
        ObservableLobbySocket.Request(new ReqFixAdapter
        {
            roomId = lounge.roomId,
            adapterId = aAdapterId,
            adapterType = aAdapterType,
            createRoomId = aCreateRoomId,
            serverId = aServerId,
            capacity = aCapacity,
            adapterJoinType = aAdapterJoinType,
            createRoomName = aCreateRoomName,
        }).AtEnd(static () =>
        {
            Block(false);
            if (KyLobbyGuiController.IsValid) KyLobbyGuiController.Instance.Loading(false);
        }).Subscribe(
            answer => _onReceiveUpdatePlayerStatusList(answer.statusInfoList),
            _ => LeaveAdapterDisplayDialog(aAdapterId, aIsLeaveChatRoom: false, aTitle: null, aMsg: null)).BindTo(this);
    }

    /// <summary>Released when a request ends, and that may be with the scene.</summary>
    private static void Block(bool isBlocked)
    {
        if (KyLobbyGuiController.IsValid) KyLobbyGuiController.Instance.SetBlocking(isBlocked);
    }

    private IEnumerator _enterAdapter(KyLobbyAdapter gate, KyBattlePlayer player, LobbyAdapterStatus status, bool isForced)
    {
        while (IsLobbyBusy || m_leaveAdapterRoutine is { IsRunning: true }) yield return null;
        // Checked after the waiting, because a leaving or an answer in the meantime can change the
        // own status.
        if (!isForced && !_canEnterAdapter(status)) yield break;
        m_lastRequestAdapterParam.SetData(gate, player, status);
        Block(true);
        ObservableLobbySocket.Request(new ReqEnterAdapter
        {
            roomId = KyGameStatus.Instance.lobbyRoom!.roomId,
            adapterId = gate.AdapterId,
            lobbyAdapterStatus = status,
            isJoinCompetition = ObservableUserData.CanPlayCompetitionBattleOnly(),
        }).AtEnd(static () => Block(false)).Subscribe(answer =>
        {
            // Noted only once the server has answered; FollowLostPlace leaves this gate after a
            // lost connection.
            KyGameStatus.Instance.LastEnteredAdapterId = gate.AdapterId;
            _onReceiveUpdatePlayerStatusList(answer.statusInfoList);
        }, static _ => { }).BindTo(this);
    }

    /// <summary>
    /// An ENTRANT who asks for RESERVE reaches the last arm and passes unless IsFailedEnterAdapter
    /// is set. One who asks for ENTRANT again is refused, and so is a player in RESERVE or JOIN,
    /// whatever he asks for.
    /// </summary>
    private bool _canEnterAdapter(LobbyAdapterStatus requested) => OwnStatus.adapterStatus switch
    {
        LOBBY_ADAPTER_STATUS_RESERVE or LOBBY_ADAPTER_STATUS_JOIN => false,
        LOBBY_ADAPTER_STATUS_ENTRANT when requested == LOBBY_ADAPTER_STATUS_ENTRANT => false,
        _ => !IsFailedEnterAdapter,
    };

    /// <summary>Runs until the servers know.</summary>
    private IEnumerator _leaveAdapter(int gateId, bool withLounge)
    {
        while (IsLobbyBusy) yield return null;
        KyLobbyViewManager.Instance.LeaveAdapter();
        KyLobbyGuiAdapterInfoManager.Instance.Hide();
        KyLobbyGuiPlayerNameManager.HideAdapterIcon(OwnUserId);
        m_lastRequestAdapterParam.Clear();
        // Taken out before the requests start, so a callback added from now on belongs to the next
        // leaving and none is called twice.
        Action? onLeft = m_onLeft;
        m_onLeft = null;
        // Without a lounge, or with an id of 0 or less, no server is asked: the display is already
        // cleared and only the callbacks remain.
        if (KyGameStatus.Instance.lobbyRoom is not { } lounge || gateId <= 0)
        {
            onLeft?.Invoke();
            yield break;
        }
        bool hasLeft = false;
        Block(true);
        // The gate is given up only after the room has reported its value, so the lobby request
        // depends on the game server's part being done.
        LeaveMatchingRoomAsObservable(withLounge)
            .SelectMany(_ => ObservableLobbySocket.Request(new ReqLeaveAdapter { roomId = lounge.roomId, adapterId = gateId }))
            .AtEnd(() =>
            {
                // Lets the routine finish, after success and failure alike; until then
                // _enterAdapter sees it running and holds its own request back.
                hasLeft = true;
                Block(false);
            })
            .Subscribe(answer =>
            {
                _onReceiveUpdatePlayerStatusList(answer.statusInfoList);
                onLeft?.Invoke();
            }, _ => onLeft?.Invoke())
            .BindTo(this);
        while (!hasLeft) yield return null;
    }

    /// <summary>What the player last wanted at a gate.</summary>
    private sealed class AdapterRequestParam
    {
        public KyLobbyAdapter? Adapter { get; private set; }
        public KyBattlePlayer? BattlePlayer { get; private set; }
        public LobbyAdapterStatus LobbyAdapterStatus { get; private set; }

        public void SetData(KyLobbyAdapter? adapter, KyBattlePlayer? battlePlayer, LobbyAdapterStatus status)
        {
            Adapter = adapter;
            BattlePlayer = battlePlayer;
            LobbyAdapterStatus = status;
        }

        public void Clear() => SetData(null, null, LOBBY_ADAPTER_STATUS_NONE);

        /// <summary>
        /// The two statuses form one pattern, so both null checks apply to either. NONE, which
        /// Clear sets, does not pass.
        /// </summary>
        public bool IsValid() => Adapter != null && BattlePlayer is not null
            && LobbyAdapterStatus is LOBBY_ADAPTER_STATUS_ENTRANT or LOBBY_ADAPTER_STATUS_RESERVE;
    }
}
