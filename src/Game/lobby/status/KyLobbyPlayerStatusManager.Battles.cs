/*
 * Follows the game server's pushes about arena rooms, ranked matches and custom rooms, from taking
 * a place behind a gate to changing to the battle scene. Joining leads to TakePlace, which fills
 * m_matchingRoom and tells the lounge; a queued arena room goes through AwaitMatch to the waiting
 * view; a found match or a started custom battle ends in GoIntoBattle. The player's own status,
 * m_matchingRoom and the gate's panel have to stay in step, so the handlers for rooms act on the
 * push first and refresh the panel last.
 */
using System.Reactive;
using System.Reactive.Linq;
using common;
using lobbymessage;
using Main.Battle;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using static common.LobbyAdapterJoinType;
using static common.LobbyAdapterType;
using Player = structure.Player;

namespace Vandrix;

// What the game server tells of the room behind the player's gate, up to the battle.
public sealed partial class KyLobbyPlayerStatusManager
{
    /// <summary>
    /// The groupId that ShowTeams takes for blue; any other counts as red.
    /// </summary>
    private const int Blue = 1;

    /// <summary>
    /// Read anew at each use. Code that needs the gate in a later callback copies it first, as
    /// ShowWaiting does.
    /// </summary>
    private int OwnGate => OwnStatus.adapterId;

    private void _onReceiveUpdateArenaRoom(PshArenaRoom push)
    {
        switch (push.type)
        {
            // The condition covers both kinds of joining. When somebody else joins, the switch
            // does nothing and only the panel below is refreshed.
            case PshArenaRoom.EventType.EVENT_JOIN or PshArenaRoom.EventType.EVENT_JOIN_AUDIENCE when push.userId == OwnUserId:
                TakePlace(push);
                break;
            case PshArenaRoom.EventType.EVENT_LEAVE: RemoveLeaver(push.team1, push.userId); break;
            case PshArenaRoom.EventType.EVENT_DELETE when push.userId != OwnUserId: LeaveDeletedRoom(); break;
            case PshArenaRoom.EventType.EVENT_JOIN_MATCHING: AwaitMatch(push); break;
            case PshArenaRoom.EventType.EVENT_DELETE_FOR_MAINTENANCE: KyLobbyUtility.GoHome(); break;
        }
        KyLobbyGuiAdapterInfoManager.Instance.UpdateBattleArena(push);
    }

    private void _onReceiveUpdateRankMatch(PshRankMatch push)
    {
        // Any event but a completed match ends the waiting: the room is forgotten and the gate
        // left, but the player stays in the chat room.
        if (push.type != PshRankMatch.EventType.EVENT_COMPLETE_MATCHING)
        {
            m_matchingRoom = null;
            LeaveAdapter(OwnGate, aIsLeaveChatRoom: false, aCallback: null);
            return;
        }
        // Read now and not inside the callback, which runs only after the lounge has answered;
        // m_matchingRoom may have changed by then. Without a room the player counts as a fighter,
        // not a watcher.
        bool isWatching = m_matchingRoom?.IsWatching ?? false;
        GoIntoBattle(() => AnnouncedBattle.Prepare(push, isWatching), prepared => AnnouncedBattle.Enter(push, prepared));
    }

    private void _onReceiveUpdateCustomRoom(PshCustomRoom push)
    {
        switch (push.type)
        {
            case PshCustomRoom.EventType.EVENT_JOIN or PshCustomRoom.EventType.EVENT_JOIN_AUDIENCE when push.userId == OwnUserId:
                TakePlace(push);
                break;
            case PshCustomRoom.EventType.EVENT_LEAVE: FollowLeaver(push); break;
            case PshCustomRoom.EventType.EVENT_DELETE when push.userId != OwnUserId: LeaveDeletedRoom(); break;
            // A push with a positive changeTeamId skips the icons and reaches the panel only.
            case PshCustomRoom.EventType.EVENT_CHANGE_USER_STATE when push.changeTeamId <= 0: ShowTeams(push); break;
            case PshCustomRoom.EventType.EVENT_START_BATTLE:
                // Cleared before the battle is entered, so that FollowLeaver no longer closes the
                // gate when players drop out of the list.
                IsWaitCustomBattleStart = false;
                bool isWatching = m_matchingRoom?.IsWatching ?? false;
                GoIntoBattle(() => AnnouncedBattle.Prepare(push, isWatching), prepared => AnnouncedBattle.Enter(push, prepared));
                break;
            case PshCustomRoom.EventType.EVENT_DELETE_FOR_MAINTENANCE: KyLobbyUtility.GoHome(); break;
        }
        KyLobbyGuiAdapterInfoManager.Instance.UpdateBattleCustom(push);
    }

    /// <summary>
    /// Changes the push's own list, which the panel is given afterwards. An entry without a user
    /// matches no id and stays.
    /// </summary>
    private static void RemoveLeaver(List<Player> players, int userId) => players.RemoveAll(player => player.user?.userId == userId);

    /// <summary>The one who has opened the room now fixes the gate to it.</summary>
    private void TakePlace(PshArenaRoom push)
    {
        LobbyPlayerStatusInfo own = OwnStatus;
        LobbyAdapterJoinType side = KyLobbyUtility.GetLobbyAdapterJoinType(push, OwnUserId);
        int gate = own.adapterId;
        if (own.isAdapterHost)
        {
            // The host's choice is written into the status first, because the lines after this
            // branch read the type from there; a guest's status is used as it stands.
            LobbyAdapterType type = own.adapterType = KyLobbyViewManager.Instance.LastSelectedAdapterType;
            // Counts the arena's team and, where arenas admit an audience, its seats: 3 members
            // and 10 seats give 13, or 3 without an audience.
            int capacity = KyMasterDataArenaEnjoyMatch.Instance.GetTeamMembers(push.arenaId);
            if (BattleMenuUtility.ArenasAdmitAudience) capacity += push.maxAudienceNum;
            FixAdapter(gate, type, push.roomId, aServerId: 0, capacity, LOBBY_ADAPTER_JOIN_TYPE_RED, aCreateRoomName: "");
            KyLobbyViewManager.Instance.ShowArenaRoom(
                aIsStack: true, push, () => KyLobbyUtility.StartArenaBattleMatching(push, gate, type));
        }
        else TakeSide(side);
        // Kept for later: AwaitMatch and the start of the battle learn from it whether the player
        // only watches.
        m_matchingRoom = new(push.roomId, own.adapterType, push.arenaId, side == LOBBY_ADAPTER_JOIN_TYPE_AUDIENCE);
        KyLobbyGuiAdapterInfoManager.Instance.ShowBattleArena(push, gate, own.adapterType, own.isAdapterHost);
        KyLobbyGuiPlayerNameManager.ShowAdapterIcon(side, OwnUserId);
    }

    /// <inheritdoc cref="TakePlace(PshArenaRoom)"/>
    private void TakePlace(PshCustomRoom push)
    {
        LobbyPlayerStatusInfo own = OwnStatus;
        LobbyAdapterJoinType side = KyLobbyUtility.GetLobbyAdapterJoinType(push, OwnUserId);
        if (own.isAdapterHost)
        {
            // Both teams and the audience have to fit: a team size of 3 and 4 seats for watchers
            // give 2 * 3 + 4 = 10. A missing rule list is treated as an empty one.
            int capacity = 2 * (push.regulationList ?? new()).TeamSize() + push.maxAudienceNum;
            FixAdapter(own.adapterId, LOBBY_ADAPTER_TYPE_BATTLE_CUSTOM, push.roomId, aServerId: 0, capacity, side, aCreateRoomName: "");
        }
        else TakeSide(side);
        m_matchingRoom = new(push.roomId, LOBBY_ADAPTER_TYPE_BATTLE_CUSTOM, ArenaId: 0, side == LOBBY_ADAPTER_JOIN_TYPE_AUDIENCE);
        KyLobbyGuiAdapterInfoManager.Instance.ShowBattleCustom(push, own.adapterId, own.isAdapterHost);
        // A guest who comes as audience does not get the room view; the host gets it whichever way
        // he joined.
        if (own.isAdapterHost || push.type == PshCustomRoom.EventType.EVENT_JOIN)
            KyLobbyViewManager.Instance.ShowCustomRoom(aIsStack: true, push, () => KyLobbyUtility.StartCustomBattle(push.roomId));
        KyLobbyGuiPlayerNameManager.ShowAdapterIcon(side, OwnUserId);
    }

    /// <summary>Tells the lounge on which side the player is. Nothing depends on the answer.</summary>
    private void TakeSide(LobbyAdapterJoinType side)
    {
        // Set before the lounge answers, so that ShowTeams finds the sides equal at the next push
        // and does not ask again. The empty error handler is needed: without one, a failed request
        // would be thrown as an unhandled error.
        OwnStatus.adapterJoinType = side;
        ObservableLobbySocket.Request(new ReqChangeAdapterJoinType
        {
            roomId = KyGameStatus.Instance.lobbyRoom?.roomId ?? 0,
            adapterId = OwnGate,
            adapterJoinType = side,
        }).Subscribe(static _ => { }, static _ => { }).BindTo(this);
    }

    /// <summary>Somebody else has closed it, or it is gone with its host.</summary>
    private void LeaveDeletedRoom()
    {
        m_matchingRoom = null;
        LeaveAdapterDisplayDialog(OwnGate, aIsLeaveChatRoom: false, aTitle: null, aMsg: null);
    }

    private void FollowLeaver(PshCustomRoom push)
    {
        // The leaver goes first, so that he does not count below. Only a host who waits for the
        // start acts, and only once nobody is left to fight: with one player remaining nothing
        // happens, with none the gate is left with a message.
        RemoveLeaver(push.player, push.userId);
        if (!OwnStatus.isAdapterHost || !IsWaitCustomBattleStart || push.player.Count > 0) return;
        string message = KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_ERROR_BATTLE_PLAYER_EMPTY);
        LeaveAdapterDisplayDialog(OwnGate, aIsLeaveChatRoom: false, aTitle: null, message);
    }

    private void ShowTeams(PshCustomRoom push)
    {
        LobbyAdapterJoinType side = KyLobbyUtility.GetLobbyAdapterJoinType(push, OwnUserId);
        // The lounge is told only of a real change, as this push also comes for other changes of
        // state.
        if (side != OwnStatus.adapterJoinType) TakeSide(side);
        foreach (Player player in push.player)
        {
            LobbyAdapterJoinType team = player.groupId == Blue ? LOBBY_ADAPTER_JOIN_TYPE_BLUE : LOBBY_ADAPTER_JOIN_TYPE_RED;
            KyLobbyGuiPlayerNameManager.ShowAdapterIcon(team, player.user?.userId ?? 0);
        }
    }

    /// <summary>The room has gone into the arena's queue. Its host frees the gate first.</summary>
    private void AwaitMatch(PshArenaRoom push)
    {
        LobbyPlayerStatusInfo own = OwnStatus;
        // A watcher collects the ids of the first team, without duplicates: 5 and 6 joined with 6
        // and 7 give 5, 6 and 7. A set not made yet counts as empty.
        if (m_matchingRoom is { IsWatching: true })
            Args.audienceCanWatchUserSet =
                [.. (Args.audienceCanWatchUserSet ?? []).Union(push.team1.Select(static player => player.user!.userId))];
        // Guests have nothing to ask, so a ready-made value lets them go on to ShowWaiting at
        // once. The host gets there only after the lounge has agreed; a failure shows an error and
        // reloads the main scene instead.
        IObservable<Unit> completed = own.isAdapterHost
            ? ObservableLobbySocket.Request(new ReqCompleteAdapter
            {
                roomId = KyGameStatus.Instance.lobbyRoom?.roomId ?? 0,
                adapterId = own.adapterId,
                serverId = own.serverId,
                createRoomId = own.createRoomId,
            }).AsUnit()
            : Observable.Return(Unit.Default);
        completed.Subscribe(_ => ShowWaiting(push), static _ => KyLobbyUtility.ShowErrorDialogAndReloadMainScene()).BindTo(this);
    }

    private void ShowWaiting(PshArenaRoom push)
    {
        // Kept for the cancel callback below, which may run much later and has to leave the gate
        // that was waited at.
        int gate = OwnGate;
        Args.HeroId = m_ownerLobbyPlayer!.heroId;
        Args.VariationNo = m_ownerLobbyPlayer.costumeNo;
        Args.DeckIndex = ObservableUserData.User!.mainDeckNo;
        // Only a ranked arena gives NORMAL; any other type is played as ENJOY.
        Args.RankMatchMode = push.arenaType == structure.ArenaType.ARENA_TYPE_RANK ? RankMatchMode.NORMAL : RankMatchMode.ENJOY;
        // Open dialogs and windows are closed before the waiting view is shown.
        OutgameDialogManager.Instance.CloseModalDialog();
        if (KyConfigMenueWindow.IsOpen()) KyConfigMenueWindow.Close();
        WindowsManager.Instance.CloseWindow();
        // The view is stacked only when the stack is empty: 0 views give true, 2 give false.
        KyLobbyViewManager.Instance.ShowWaitingRankMatch(
            aIsStack: MainContentViewManager.Instance.ViewStack.Count == 0,
            () => LeaveAdapterDisplayDialog(gate, aIsLeaveChatRoom: false, aTitle: null, aMsg: null));
    }

    /// <summary>The place in the lounge is kept meanwhile.</summary>
    private void GoIntoBattle(Func<ReqPrepareBattle> prepare, Action<ReqPrepareBattle> enter)
    {
        // The order matters: the network is paused, the chat room left, the battle prepared with
        // the game server and entered, then the transfer effect played and the scene changed. A
        // failure at any of these requests skips the rest and ends in the error dialog and a
        // reload.
        KyLobbyNetworkUtility.PauseNetwork();
        ObservableLobbySocket.Request(new ReqLeaveChatRoom
        {
            roomId = KyGameStatus.Instance.lobbyRoom?.roomId ?? 0,
            reason = LobbyPlayerStatusReason.LOBBY_PLAYER_STATUS_REASON_MOVE_BATTLE,
        }).SelectMany(_ =>
        {
            // Built only once the lounge has answered, and the same object goes to the server and
            // then to enter, so that both work from the same data.
            ReqPrepareBattle request = prepare();
            return ObservableSocket.Request(request).Do(_ => enter(request));
        })
            .SelectMany(_ => KyLobbyUtility.PlayEffectTransferAllJoinMember(m_ownerLobbyPlayer!))
            .Subscribe(static _ => KyLobbyUtility.MoveGameScene(), static _ => KyLobbyUtility.ShowErrorDialogAndReloadMainScene())
            .BindTo(this);
    }
}
