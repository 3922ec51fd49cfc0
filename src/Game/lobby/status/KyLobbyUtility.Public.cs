/*
 * Finds a public lounge with a free place and moves the player there. MovePublicLounge fetches the
 * offered rooms and runs requestReservePublicLounge as a routine, which reserves them one by one
 * through Attempt and hands back the first success. MoveLobbyScene then records the room and
 * changes the scene. Errors are not shown here but reach the subscriber.
 */
using System.Collections;
using System.Reactive;
using System.Reactive.Linq;
using common;
using message;
using Network.WebSocket;
using Result = lobbypacket.Result;

namespace Vandrix;

// The search for a public lounge, which prefers those where the player has not been lately.
public static partial class KyLobbyUtility
{
    private const float UsualSearchSeconds = 60;

    /// <param name="joinedServerId">with <paramref name="joinedRoomId"/> the lounge that the player is in; 0 for none</param>
    public static IObservable<Unit> MovePublicLounge(int joinedServerId, long joinedRoomId) => ObservableSocket
        .Request(new ReqGetAvailablePublicRoom())
        .SelectMany(offer => Streams.FromRoutine<ChatRoomInfo>(
            (observer, _) => requestReservePublicLounge(observer, offer, joinedServerId, joinedRoomId)))
        .Do(static room => MoveLobbyScene(room.roomType, room.roomId, room.roomName, room.hostUserId))
        .AsUnit();

    /// <summary>Tries the lounges one after another, and gives the one in which there was a place.</summary>
    public static IEnumerator requestReservePublicLounge(
        IObserver<ChatRoomInfo> observer, ResGetAvailablePublicRoom availablePublicRoom, int joinedServerId, long joinedRoomId)
    {
        // The fallback counts only when the master data has no such row.
        float limit = KyMasterDataAll.GetById(vdx_Param_All_ID.LOBBY_TIMEOUT_TIME)?.param1 ?? UsualSearchSeconds;
        double start = Streams.OutsideTime.Seconds;
        bool isFirst = true;
        // Where the player has been lately comes last.
        foreach (ChatRoomInfo room in availablePublicRoom.chatRoomList.OrderBy(static room => History.Contains(room.roomId)).ToArray())
        {
            // Checked between attempts only, so an attempt that is already running is never cut
            // short by the limit.
            if (Streams.OutsideTime.Seconds - start > limit) break;
            int serverId = room.serverInfo?.serverId ?? 0;
            // The old lounge is left once, ahead of the first reservation; later attempts only
            // reserve.
            IObservable<Unit> leave = isFirst
                ? LeaveChatRoomIfNeeded(joinedServerId, joinedRoomId, serverId, room.roomId)
                : Observable.Return(Unit.Default);
            isFirst = false;
            // The constructor subscribes at once, so the request is under way before the loop
            // below starts to wait.
            var attempt = new Attempt(leave.SelectMany(_ => Reserve(serverId, room.roomId, "")).AsUnit());
            while (!attempt.IsOver) yield return null;
            if (attempt.Error is null)
            {
                observer.OnNext(room);
                yield break;
            }
            if (attempt.Error.Message == ObservableLobbySocket.RETRY_LIMIT_EXCEEDED_ON_CONNECTION_ERROR)
            {
                // An unreachable lounge goes to the back in the next search. The current order
                // stays, since the list was sorted and copied beforehand.
                History.Enqueue(room.roomId);
                // The clock starts anew, so time lost on a dead connection does not count: with a
                // limit of 60, a failure after 55 seconds leaves the next rooms a full 60.
                start = Streams.OutsideTime.Seconds;
            }
            else if (attempt.Error is not LobbyResultException full || full.Result() != Result.ERROR_CHATROOM_PUBLICROOM_CAPACITY_OVER)
            {
                // A full room falls through to the next one; any other error ends the search.
                observer.OnError(attempt.Error);
                yield break;
            }
        }
        // Reached when no room is left, none was offered or time ran out. Forgetting the history
        // lets the next search treat all rooms alike.
        History.Clear();
        observer.OnError(new LobbyResultException(Result.ERROR_CHATROOM_PUBLICROOM_CAPACITY_OVER));
    }

    /// <summary>A request that a routine waits for.</summary>
    private sealed class Attempt
    {
        public Attempt(IObservable<Unit> step) => step.Subscribe(
            static _ => { },
            error =>
            {
                // Error is set before IsOver, so a routine that sees the end also sees the reason.
                Error = error;
                IsOver = true;
            },
            () => IsOver = true);

        public bool IsOver { get; private set; }
        public Exception? Error { get; private set; }
    }
}
