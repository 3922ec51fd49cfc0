/*
 * Keeps the joined competitions in one list sorted by result time, next to dictionaries that hold
 * what each room's screens need. GetJoinCompeList fetches the rooms, adds the new ones through
 * UpdateJoinCompe and cuts four of the dictionaries down to the rooms in the answer. The footer's
 * choice, GetJoinCompeInfo, also writes the clock's state into the chosen room, and the checks on
 * what the player may do reach it by way of BindingCompe. Spectator data is fetched separately,
 * with a cache for each room.
 */
using System.Reactive;
using System.Reactive.Linq;
using common;
using Main.Competition;
using message;
using Network.WebSocket;

namespace Main.CacheData;

// The competitions that the player has joined, and what their screens keep for each room, by its id.
public static partial class ObservableUserData
{
    /// <summary>In the order in which their results come out.</summary>
    public static List<CompeJoinInfo> joinCompeList { get; } = [];

    /// <summary>How many battles the player was matched into.</summary>
    public static Dictionary<int, int> CompeMatchingCount { get; private set; } = [];
    public static Dictionary<int, ListIntWrapper> CompeMuteChat { get; private set; } = [];
    public static Dictionary<int, CompeGuildInfoSet> CompeGuildInfoSet { get; private set; } = [];
    public static Dictionary<int, CompeWatchInfo> CompeWatchInfo { get; } = [];
    public static Dictionary<int, CacheData<int, ResGetCompeBattleAudience>> CompeAudienceInfo { get; private set; } = [];

    public static IObservable<Unit> GetJoinCompeList() => LoadOnDemand.Ask(
        static () =>
        {
            // The saved values must be in place before the answer comes, because the answer only
            // filters them.
            CompeMatchingCount = KySave.LoadHomeCompeMatchingCount();
            CompeMuteChat = KySave.LoadHomeCompeMuteChat();
            return ObservableSocket.Request(new ReqGetJoinCompetition());
        },
        static answer =>
        {
            answer.joinRoomList.ForEach(UpdateJoinCompe);
            // Keep builds a new dictionary, so a reference taken earlier goes stale: read the
            // property anew.
            CompeMatchingCount = Keep(CompeMatchingCount, answer.joinRoomList);
            CompeMuteChat = Keep(CompeMuteChat, answer.joinRoomList);
            CompeGuildInfoSet = Keep(CompeGuildInfoSet, answer.joinRoomList);
            CompeAudienceInfo = Keep(CompeAudienceInfo, answer.joinRoomList);
        });

    /// <summary>A room that is listed already keeps its record.</summary>
    public static void UpdateJoinCompe(CompetitionRoom? aCompeRoom)
    {
        if (aCompeRoom is not { isJoined: true } || IsJoinCompe(aCompeRoom.roomId)) return;
        // Start 1000 with a term of 10 minutes ends at 1600; a counting time of 10 minutes puts
        // the results at 2200.
        int end = aCompeRoom.competitionStartTime + aCompeRoom.competitionTermMinutes * 60;
        int counting = (int)(KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_AGGREGATE_TIME).param1 * 60);
        joinCompeList.Add(new CompeJoinInfo { CompeRoom = aCompeRoom, EndTime = end, ResultTime = end + counting });
        // The order decides which of the player's own competitions GetJoinCompeInfo finds first.
        joinCompeList.Sort(static (a, b) => a.ResultTime.CompareTo(b.ResultTime));
    }

    public static void RemoveJoinCompe(int aCompeRoomId) => joinCompeList.RemoveAll(info => info.CompeRoom.roomId == aCompeRoomId);
    public static bool IsJoinCompe(int aRoomId) => joinCompeList.Exists(info => info.CompeRoom.roomId == aRoomId);

    /// <summary>Those that count against the player's limit.</summary>
    public static int GetNumJoinedCompe() =>
        joinCompeList.Count(static info => IsUnfinished(info.CompeRoom) && !info.CompeRoom.IsOwnerAndDontBattle());

    /// <summary>Of those that are not called off, the one that starts next.</summary>
    public static CompetitionRoom? GetNextJoinedCompe()
    {
        int now = ServerDateTime.Now().ToUnixTime();
        return joinCompeList.Select(static info => info.CompeRoom)
            .Where(room => room.isJoined && room.competitionStartTime > now && CompeUtility.IsValidCompeState(room.competitionState))
            .MinBy(static room => room.competitionStartTime);
    }

    /// <summary>The one that the footer shows, with its state set by the clock.</summary>
    public static CompeJoinInfo? GetJoinCompeInfo()
    {
        // Goes on only if the row exists and its param1 is 0 or less; a missing row hides the
        // competition just as a positive value does.
        if (joinCompeList.Count == 0 || KyMasterDataAll.GetById(vdx_Param_All_ID.COMPE_DISABLE_SWITCH) is not { param1: <= 0 }) return null;
        List<CompeJoinInfo> open =
            joinCompeList.FindAll(
                static info => IsUnfinished(info.CompeRoom) && CompeUtility.IsValidCompeState(info.CompeRoom.competitionState));
        // One that the player fights in comes first, the earliest to end. Only without one does
        // the player's own competition count, the first by result time.
        CompeJoinInfo? chosen = open.Where(static info => !info.CompeRoom.IsOwnerAndDontBattle()).MinBy(static info => info.EndTime)
            ?? open.Find(static info => info.CompeRoom.IsOwner());
        // The record is shared with joinCompeList, so the new state is seen there too. The filter
        // above still judged the old state.
        chosen?.SetStateAt(ServerDateTime.Now().ToUnixTime());
        return chosen;
    }

    public static bool IsMoveDirectlyToCompe() => BindingCompe() is not null;
    public static bool CanPlayCompetitionBattleOnly() => BindingCompe() is { } room && !room.IsOwnerAndDontBattle();

    /// <summary>An answer without spectators is never used twice.</summary>
    public static IObservable<ResGetCompeBattleAudience> GetCompeAudienceInfo(int compeRoomId, bool useCache) => Observable.Defer(() =>
    {
        CompeAudienceInfo.TryAdd(compeRoomId, new(null));
        CacheData<int, ResGetCompeBattleAudience> cache = CompeAudienceInfo[compeRoomId];
        int freshMinutes = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_WATCH_PARAM).param1;
        // A cache never filled has a huge age, since its time is DateTime.MinValue, so its empty
        // list is not indexed. With 5 minutes allowed, exactly 5 still counts as fresh.
        if (useCache && cache.Age().TotalMinutes <= freshMinutes) return Observable.Return(cache.List()[0]);
        return ObservableSocket.Request(new ReqGetCompeBattleAudience { compeRoomId = compeRoomId }).Do(answer =>
        {
            cache.Refill([answer]);
            // The caller still gets this answer, but the reset time makes the next call ask again.
            if (answer.entryInfoList.Count == 0) cache.LastUpdate = DateTime.MinValue;
        }).Unstoppable();
    });

    private static bool IsUnfinished(CompetitionRoom room) => room.isJoined && room.userStatus != CompeUserStatus.STATUS_REWARD_RECEIVED;

    /// <summary>The one that is being fought, or whose reward waits.</summary>
    private static CompetitionRoom? BindingCompe()
    {
        // GetJoinCompeInfo has to run first, as it sets the state that is tested below.
        // STATE_AGGREGATE does not bind, so the player is free while results are counted.
        CompetitionRoom? room = IsOperationAccount() ? null : GetJoinCompeInfo()?.CompeRoom;
        return room?.competitionState is CompetitionState.STATE_BATTLE or CompetitionState.STATE_FINISH ? room : null;
    }

    private static Dictionary<int, T> Keep<T>(Dictionary<int, T> byRoom, List<CompetitionRoom> rooms) =>
        byRoom.Where(pair => rooms.Exists(room => room.roomId == pair.Key)).ToDictionary();

    private static void ClearCompetitions()
    {
        joinCompeList.Clear();
        CompeMuteChat.Clear();
        CompeMatchingCount.Clear();
        CompeGuildInfoSet.Clear();
        CompeWatchInfo.Clear();
    }

    /// <summary>One joined competition.</summary>
    public sealed class CompeJoinInfo
    {
        public required CompetitionRoom CompeRoom;

        /// <summary>When its battles end and when its results are out, in unix seconds.</summary>
        public int EndTime, ResultTime;

        internal void SetStateAt(int now)
        {
            // Tested from the latest time back, since a late now passes the earlier limits too.
            // With start 1000, end 1600 and results 2200, 1600 is still STATE_BATTLE, 1601
            // STATE_AGGREGATE and 2201 STATE_FINISH.
            if (ResultTime < now) CompeRoom.competitionState = CompetitionState.STATE_FINISH;
            else if (EndTime < now) CompeRoom.competitionState = CompetitionState.STATE_AGGREGATE;
            else if (CompeRoom.competitionStartTime < now) CompeRoom.competitionState = CompetitionState.STATE_BATTLE;
            else CompeRoom.competitionState = CompetitionState.STATE_RECRUIT;
        }
    }
}
