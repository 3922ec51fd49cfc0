/*
 * Joins the game server's room behind a battle gate when somebody else hosts it, and leaves it
 * again. JoinRoomBehind picks the arena or the custom path; both check whether the player may
 * join, let him choose between playing and watching where that is offered, and send the request
 * through Enter, which blocks the screen meanwhile. A refusal, an error or broken rules end in
 * LeaveAdapter, which in turn uses LeaveMatchingRoomAsObservable before it gives up the gate. That
 * method works on m_matchingRoom and forgets the room once the server has let the player go.
 */
using System.Reactive;
using System.Reactive.Linq;
using common;
using Lobby.Windows;
using Main;
using Main.Battle;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using static common.BattleRegulation;
using static common.LobbyAdapterType;

namespace Vandrix;

// Into the game server's room behind a gate as a guest, and out of it.
public sealed partial class KyLobbyPlayerStatusManager
{
    /// <summary>
    /// Counts the first try as well: failures 1 and 2 each wait one second and try again, failure 3
    /// is passed on as an error.
    /// </summary>
    private const int MostTriesToLeave = 3;
    private const float SecondsBetweenTries = 1;

    /// <summary>None while the player is in no room, as far as the server has told.</summary>
    private MatchingRoom? m_matchingRoom;

    private static MainViewArgs Args => MainViewArgs.Instance;

    /// <summary>One value when the player is out of the room, or was in none.</summary>
    /// <param name="aIsLeaveChatRoom">also out of the queue into which the room has gone</param>
    public IObservable<Unit> LeaveMatchingRoomAsObservable(bool aIsLeaveChatRoom) => Observable.Defer(() =>
    {
        // Read on subscription because of the Defer, so a sequence built early still leaves the
        // room that is current when it starts, and each subscription counts its own failures.
        if (m_matchingRoom is not { } room) return Observable.Return(Unit.Default);
        int failures = 0;
        return Leave(room, aIsLeaveChatRoom)
            .RetryWhen(error => ++failures < MostTriesToLeave ? Streams.Timer(SecondsBetweenTries) : Observable.Throw<Unit>(error))
            .Do(_ =>
            {
                // Another room may have taken its place while the request ran, and that one must
                // stay. Records compare by value, so equal number, gate, arena and role count as
                // the same room.
                if (m_matchingRoom == room) m_matchingRoom = null;
            })
            .Catch(static (Exception _) =>
            {
                // After the last failure the scene is loaded anew. Never gives neither value nor
                // end, so what callers have chained behind the leaving, such as the request to
                // leave the gate, does not run.
                KyLobbyUtility.ShowErrorDialogAndReloadLobbyScene();
                return Observable.Never<Unit>();
            });
    });

    private static IObservable<Unit> Leave(MatchingRoom room, bool withQueue)
    {
        bool isStageMaker = KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage;
        // Custom rooms have no queue to leave, so withQueue matters only for the arena requests
        // further down.
        if (!room.Gate.IsArena())
        {
            return room.IsWatching
                ? ObservableSocket.Request(new ReqLeaveCustomRoomAsAudience { roomId = room.Number, isStageMaker = isStageMaker }).OrIsGone()
                : ObservableSocket.Request(new ReqLeaveCustomRoom { roomId = room.Number, isStageMaker = isStageMaker }).OrIsGone();
        }
        structure.ArenaType arena = room.Gate.ArenaType();
        IObservable<Unit> leaving = room.IsWatching
            ? ObservableSocket.Request(new ReqLeaveArenaRoomAsAudience { roomId = room.Number }).OrIsGone()
            : ObservableSocket.Request(new ReqLeaveArenaRoom { arenaType = arena, arenaId = room.ArenaId, roomId = room.Number }).OrIsGone();
        // The queue is left only after the room. A failure there fails the whole sequence, so the
        // retry starts again with the room.
        return withQueue
            ? leaving.SelectMany(_ => ObservableSocket.Request(new ReqLeaveRankMatching { arenaType = arena }).AsUnit())
            : leaving;
    }

    /// <summary>The gate leads to a room that somebody else has opened.</summary>
    private void JoinRoomBehind(LobbyPlayerStatusInfo gate)
    {
        if (gate.adapterType == LOBBY_ADAPTER_TYPE_BATTLE_CUSTOM) JoinCustom(gate);
        else JoinArena(gate);
    }

    private void JoinArena(LobbyPlayerStatusInfo gate)
    {
        structure.ArenaType arena = gate.adapterType.ArenaType();
        bool isTwoOnTwo = gate.adapterType == LOBBY_ADAPTER_TYPE_BATTLE_2ON2;
        // Has to be set before either side is chosen: the checks below and the requests in
        // PlayInArena and WatchArena read it from here.
        Args.ArenaId = KyLobbyUtility.GetArenaId(arena, isTwoOnTwo);
        if (BattleMenuUtility.ArenasAdmitAudience) AskForSide(gate, Play, Watch);
        else Play();

        // The check comes after the choice of side, because players and audience are admitted by
        // different rules. Where arenas admit no audience, playing is checked at once.
        void Play() => KyLobbyUtility.CanJoinBattle(arena, Args.ArenaId, isTwoOnTwo, canJoin =>
        {
            if (canJoin) PlayInArena(gate);
            else TurnAway(gate);
        });
        void Watch() => KyLobbyUtility.CanJoinBattleAsAudience(arena, Args.ArenaId, isTwoOnTwo, canJoin =>
        {
            if (canJoin) WatchArena(gate);
            else TurnAway(gate);
        });
    }

    private void JoinCustom(LobbyPlayerStatusInfo gate)
    {
        // One check covers both sides here, so it comes before the question, unlike in JoinArena.
        if (KyLobbyUtility.CanJoinCustomBattle()) AskForSide(gate, () => PlayInCustomRoom(gate), () => WatchCustomRoom(gate));
        else TurnAway(gate);
    }

    /// <summary>
    /// The third action is the way out without a side: it tells the player that the gate is
    /// cancelled and leaves it.
    /// </summary>
    private void AskForSide(LobbyPlayerStatusInfo gate, Action play, Action watch) =>
        WindowsManager.Instance.Show<KyLobbyGuiSelectBattleJoinType, (Action, Action, Action, LobbyAdapterType)>(
            (play, watch, () => LeaveAdapterDisplayDialog(gate.adapterId, false, null, null), gate.adapterType));

    private void PlayInArena(LobbyPlayerStatusInfo gate) => Enter(
        gate,
        Entrance.EnterRoom<ResJoinArenaRoom>(() => new ReqJoinArenaRoom
        {
            arenaType = gate.adapterType.ArenaType(),
            arenaId = Args.ArenaId,
            roomId = (int)gate.createRoomId,
            heroId = m_ownerLobbyPlayer!.heroId,
            costumeId = m_ownerLobbyPlayer.costumeNo,
            deckNo = Main.CacheData.ObservableUserData.User!.mainDeckNo,
        }),
        answer =>
        {
            // A list of broken rules turns the player away at every arena gate type but
            // BATTLE_ARENA. With one entry, a 2ON2 gate shows the rules and is left, while a
            // BATTLE_ARENA gate still shows the red icon.
            bool isCasual = gate.adapterType != LOBBY_ADAPTER_TYPE_BATTLE_ARENA;
            if (isCasual && answer.ngList.Count > 0) TellBrokenRules(gate, MainUtility.RegulationsOfArena(answer.arenaId), answer.ngList);
            else KyLobbyGuiPlayerNameManager.ShowAdapterIcon(LobbyAdapterJoinType.LOBBY_ADAPTER_JOIN_TYPE_RED, OwnUserId);
        });

    private void WatchArena(LobbyPlayerStatusInfo gate) => Enter(
        gate,
        ObservableSocket.Request(new ReqJoinArenaRoomAsAudience
        {
            roomId = (int)gate.createRoomId,
            arenaType = gate.adapterType.ArenaType(),
            arenaId = Args.ArenaId,
        }),
        static _ => Args.audienceCanWatchUserSet = []);

    private void PlayInCustomRoom(LobbyPlayerStatusInfo gate) => Enter(
        gate,
        Entrance.EnterRoom<ResJoinCustomRoom>(() => new ReqJoinCustomRoom
        {
            roomId = (int)gate.createRoomId,
            heroId = m_ownerLobbyPlayer!.heroId,
            costumeId = m_ownerLobbyPlayer.costumeNo,
            deckNo = Main.CacheData.ObservableUserData.User!.mainDeckNo,
            isStageMaker = KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage,
        }),
        answer =>
        {
            // The flag is shared through Args, so a value left from watching an earlier room would
            // otherwise stay with a player.
            Args.JoinRoomAsAudience = false;
            // The request can succeed and still name broken rules; then the gate is left although
            // the answer was no error.
            if (answer.ngList.Count > 0) TellBrokenRules(gate, answer.regulationList, answer.ngList);
        });

    private void WatchCustomRoom(LobbyPlayerStatusInfo gate) => Enter(
        gate,
        ObservableSocket.Request(new ReqJoinCustomRoomAsAudience
        {
            roomId = (int)gate.createRoomId,
            isStageMaker = KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage,
        }),
        static _ => { });

    private void Enter<TAnswer>(LobbyPlayerStatusInfo gate, IObservable<TAnswer> joining, Action<TAnswer> onJoined)
    {
        // Both are held in locals, so that the end of the request releases the same objects that
        // were blocked here.
        MainContentViewManager screens = MainContentViewManager.Instance;
        ObservableSocketUI busy = ObservableSocketUI.Instance;
        screens.SetBlocking(true);
        busy.Loading(true);
        joining.AtEnd(() =>
        {
            screens.SetBlocking(false);
            busy.Loading(false);
        }).Subscribe(onJoined, error =>
        {
            // The reason is shown first, then the gate is left without a second dialog. The lounge
            // is kept.
            BattleMenuUtility.Explain(error);
            LeaveAdapter(gate.adapterId, aIsLeaveChatRoom: false, aCallback: null);
        }).BindTo(this);
    }

    /// <summary>
    /// Does not set IsFailedEnterAdapter, so unlike after TurnAway the player may try the gate
    /// again, for example with another deck.
    /// </summary>
    private void TellBrokenRules(LobbyPlayerStatusInfo gate, BattleRegulationList? rules, List<RegulationType> broken)
    {
        BattleRegulationConfirm.Show(rules, broken, isCompe: false);
        LeaveAdapter(gate.adapterId, aIsLeaveChatRoom: false, aCallback: null);
    }

    /// <summary>The player knows why, and is not asked again while he stands there.</summary>
    private void TurnAway(LobbyPlayerStatusInfo gate)
    {
        // Set before leaving, so that _canEnterAdapter already refuses an unforced wish that comes
        // while the leaving is under way.
        IsFailedEnterAdapter = true;
        LeaveAdapter(gate.adapterId, aIsLeaveChatRoom: false, aCallback: null);
    }

    /// <summary>
    /// ArenaId is read only when a player leaves an arena room; custom rooms and the audience are
    /// left by Number.
    /// </summary>
    private sealed record MatchingRoom(int Number, LobbyAdapterType Gate, int ArenaId, bool IsWatching);
}
