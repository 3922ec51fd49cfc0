/*
 * Moves the player between lounges as streams of requests to the lobby server: give up the old
 * place, reserve a new one, then load the lobby scene again or join directly. Leave and Reserve
 * first switch to the chat server that holds the room. KyGameStatus.lobbyRoom is the shared record
 * of where the player is, and it is rewritten only after the new place is reserved. Steps that end
 * in OrGoHome handle their own failures; Leave, Reserve and LeaveChatRoomIfNeeded pass theirs on
 * to the caller.
 */
using System.Reactive;
using System.Reactive.Linq;
using common;
using lobbymessage;
using Main.CacheData;
using Network.WebSocket;
using static common.LobbyPlayerStatusReason;

namespace Vandrix;

// The moves between lounges.
public static partial class KyLobbyUtility
{
    private const float TransferSeconds = 0.5f;

    /// <summary>
    /// Must be set before it is read; MoveLobbyScene does that when the player enters a lounge.
    /// </summary>
    private static KyGameStatus.LobbyRoom CurrentRoom => KyGameStatus.Instance.lobbyRoom!;

    /// <summary>Nothing if the player is in no lounge, or in the next one already.</summary>
    public static IObservable<Unit> LeaveChatRoomIfNeeded(int joinedServerId, long joinedRoomId, int nextServerId, long nextRoomId)
    {
        // Server and room count together: from server 3, room 70 to server 4, room 70 is a move,
        // so the old place is given up.
        bool isThere = (joinedServerId, joinedRoomId) == (nextServerId, nextRoomId);
        if (joinedServerId == 0 || joinedRoomId == 0 || isThere) return Observable.Return(Unit.Default);
        return Leave(joinedServerId, joinedRoomId, LOBBY_PLAYER_STATUS_REASON_MOVE_OTHER_LOUNGE).AsUnit()
            .Do(static _ => ObservableUserData.JoinedChatRoom?.joinedChatRoomList.Clear());
    }

    /// <summary>The players at the own gate go on together into their new lounge.</summary>
    public static IObservable<Unit> MoveCustomLounge(long aCreateRoomId, int aServerId, string aPassword) => Observable.Defer(() =>
    {
        KyLobbyGuiController.Instance.SetBlocking(true);
        KyLobbyNetworkUtility.PauseNetwork();
        // The whirl runs to its end before the picture closes, or the players would not be seen to
        // vanish.
        return PlayEffectTransferAllJoinMember(KyLobbyMain.Instance.OwnerLobbyPlayer!)
            .SelectMany(static _ =>
            {
                KySceneManager.Instance.PlayCloseTransition();
                KyLobbyGuiController.Instance.Loading(true);
                // CurrentRoom still names the old lounge here, because ReEntryLobby overwrites it
                // only after its reservation succeeds.
                return ObservableLobbySocket.Request(
                    new ReqLeaveChatRoom { roomId = CurrentRoom.roomId, reason = LOBBY_PLAYER_STATUS_REASON_MOVE_OTHER_LOUNGE });
            })
            .SelectMany(_ => ReEntryLobby(ChatType.CHAT_TYPE_PRIVATE, aCreateRoomId, aServerId, aPassword))
            .OrGoHome();
    });

    /// <summary>Into the lounge as if the player came anew.</summary>
    public static IObservable<Unit> ReEntryLobby(ChatType aChatRoomType, long aCreateRoomId, int aServerId, string aPassword) =>
        Observable.Defer(() =>
        {
            // Inside Defer, so the network pauses when somebody subscribes and not when the stream
            // is merely built.
            KyLobbyNetworkUtility.PauseNetwork();
            return Reserve(aServerId, aCreateRoomId, aPassword).AsUnit();
        })
        .Do(_ =>
        {
            (CurrentRoom.roomId, CurrentRoom.roomType) = (aCreateRoomId, aChatRoomType);
            ChangeSceneWithCloseTransitionBlack(LobbyScene);
        })
        .OrGoHome();

    /// <summary>
    /// Deferred so that room, server and password are read at the moment of subscribing.
    /// </summary>
    public static IObservable<Unit> ReEntrySameLobby() => Observable.Defer(static () =>
        ReEntryLobby(CurrentRoom.roomType, CurrentRoom.roomId, KyGameStatus.Instance.LobbyServerId, CurrentRoom.password ?? ""));

    /// <param name="aIsSkipReserve">there is a place already</param>
    public static IObservable<ResJoinChatRoom> ReserveAndJoinChatRoom(
        long aCreateRoomId, int aServerId, string aPassword, bool aIsSkipReserve) => KyLobbyNetworkUtility
        .ChangeChatServerIfNeeded(aServerId)
        .SelectMany(_ =>
        {
            // Automatic rejoining stays off while the place is reserved and the join is under way,
            // and comes back on with the join's answer.
            ObservableLobbySocket.EnableAutoReJoin = false;
            return aIsSkipReserve ? Observable.Return(Unit.Default) : SendReserve(aCreateRoomId, aPassword).AsUnit();
        })
        .SelectMany(_ => ObservableLobbySocket.Request(new ReqJoinChatRoom { roomId = aCreateRoomId }))
        .Do(static _ => ObservableLobbySocket.EnableAutoReJoin = true)
        .OrGoHome();

    /// <summary>Those who stand with the player at the gate vanish in a whirl. One value when it is over.</summary>
    public static IObservable<long> PlayEffectTransferAllJoinMember(LobbyPlayer aTargetLobbyPlayer)
    {
        foreach (KyBattlePlayer player in KyBattlePlayerManager.Players)
        {
            // Only players with a known status and a lobby hero can vanish. The next test keeps
            // those who have joined the same adapter as the target, so bystanders stay visible.
            if (player is not KyLobbyPlayer { LobbyPlayerLink.statusInfo: { } state }) continue;
            if (player.m_heroControlLink is not KyLobbyHeroControl hero) continue;
            if (state.adapterId != aTargetLobbyPlayer.statusInfo?.adapterId
                || state.adapterStatus != LobbyAdapterStatus.LOBBY_ADAPTER_STATUS_JOIN)
                continue;
            if (KyLobbyEffectManager.IsValid) KyLobbyEffectManager.Instance.PlayEffectTransfer(hero.Transform);
            hero.SetRendererEnable(false, true);
        }
        // The heroes are hidden at once; only the value that lets the caller go on waits half a
        // second.
        return Streams.Timer(TransferSeconds).Select(static _ => 0L);
    }

    /// <summary>Gives up the player's place in a lounge.</summary>
    internal static IObservable<ResLeaveChatRoom> Leave(int serverId, long roomId, LobbyPlayerStatusReason reason) => KyLobbyNetworkUtility
        .ChangeChatServerIfNeeded(serverId)
        .SelectMany(_ =>
        {
            // The session has to name this room before the request goes out; SendReserve keeps the
            // same order.
            ObservableLobbySocket.SetSessionRoomId(roomId);
            return ObservableLobbySocket.Request(new ReqLeaveChatRoom { roomId = roomId, reason = reason });
        });

    /// <summary>Takes a place in a lounge, wherever it is.</summary>
    internal static IObservable<ResReserveChatRoom> Reserve(int serverId, long roomId, string password) =>
        KyLobbyNetworkUtility.ChangeChatServerIfNeeded(serverId).SelectMany(_ => SendReserve(roomId, password));

    private static IObservable<ResReserveChatRoom> SendReserve(long roomId, string password)
    {
        ObservableLobbySocket.SetSessionRoomId(roomId);
        return ObservableLobbySocket.Request(new ReqReserveChatRoom { roomId = roomId, password = password });
    }

    /// <summary>After a failure the player reads why, and is led home, and the stream ends.</summary>
    private static IObservable<T> OrGoHome<T>(this IObservable<T> move) => move.Catch(static (Exception error) =>
    {
        // The empty stream means that later SelectMany and Do steps do not run, so no scene is
        // loaded for a failed move. When ReEntryLobby fails inside MoveCustomLounge, the inner
        // handler has already swallowed the error, and the outer one shows no second dialog.
        ShowErrorDialogAndReloadMainScene(null, OutgameDialogManager.ReasonOf(error));
        return Observable.Empty<T>();
    });
}
