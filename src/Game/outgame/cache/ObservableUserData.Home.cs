/*
 * Loads what the home screen and its menus show and keeps it, so that the lookups further down
 * answer from memory without a request. Lists go into CacheData tables under their keys, single
 * answers into plain properties. A screen runs the Get method first and reads the table or
 * property afterwards; before that the lookups find nothing. News and banners are asked for with
 * the stamp of the last answer, which each new answer moves on. ClearHome empties the player's
 * part at a logout.
 */
using System.Reactive;
using System.Reactive.Linq;
using message;
using static Network.WebSocket.ObservableSocket;
using ChallengeState = structure.SingleChallenge.State;
using RewardState = structure.TimeReward.State;

namespace Main.CacheData;

// What the home screen and its menus show.
public static partial class ObservableUserData
{
    /// <summary>
    /// The last banner text that was not empty, or null until one has come. GetLoungeBanner hands
    /// it on again when an answer brings no text.
    /// </summary>
    private static string? loungeBannerJson;

    /// <summary>What the home screen was last told.</summary>
    public static ResGetHighlight? Highlight { get; set; }

    /// <summary>The stamp of the news that are in the tables; with 0 the server sends all of them.</summary>
    public static int LastUpdateInfomation { get; set; }

    /// <summary>The same for the lounge's banners.</summary>
    public static int LastUpdateLoungeBanner { get; set; }
    /// <summary>
    /// Null makes GetJoinedChatRoom ask even when the cache is allowed. ForgetFormerPlayer drops
    /// it, not ClearHome, so it outlasts a logout of the same player.
    /// </summary>
    public static ResCheckJoinedChatRoom? JoinedChatRoom { get; set; }

    /// <summary>The rewards that open with time, by their slots.</summary>
    public static CacheData<int, structure.TimeReward> TimeReward { get; } = new(static reward => reward.index);

    /// <summary>The challenges of each hero.</summary>
    public static CacheData<int, structure.SingleBoard> SingleBoard { get; } = new(static board => board.heroId);
    public static CacheData<long, structure.Mission> Mission { get; } = new(static mission => mission.missionSeq);

    /// <summary>When the player last exchanged a mission, and how often on that day, as the last list of missions told.</summary>
    public static (int UnixTime, int Count) LastMissionChange { get; set; }

    /// <summary>
    /// Deferred, so whether there is something to reuse is decided on subscription and not when the
    /// stream is made.
    /// </summary>
    public static IObservable<Unit> GetHighlight(bool useCache) => Observable.Defer(() =>
    {
        if (!useCache || Highlight is null) return LoadHighlight();
        Highlight.infomation = null;                    // its news are in the tables already
        return Observable.Return(Unit.Default);
    });

    public static IObservable<Unit> GetLoungeBanner() => LoadOnDemand
        .Ask(static () => Request(new ReqGetLoungeBanner { lastUpdateDate = LastUpdateLoungeBanner }), static answer =>
        {
            LastUpdateLoungeBanner = answer.lastUpdate;
            // An empty text leaves the one from before, while the stamp above has already moved
            // on.
            if (!string.IsNullOrEmpty(answer.loungeBannerJson)) loungeBannerJson = answer.loungeBannerJson;
        })
        .SelectMany(static _ => ObservableMasterData.LoadLoungeBanner(loungeBannerJson))
        .Unstoppable();

    public static IObservable<Unit> GetJoinedChatRoom(bool useCache) => Observable.Defer(() => useCache && JoinedChatRoom is not null
        ? Observable.Return(Unit.Default)
        : LoadOnDemand.Ask(static () => Request(new ReqCheckJoinedChatRoom()), static answer => JoinedChatRoom = answer));

    public static IObservable<Unit> GetTimeReward(bool useCache) =>
        TimeReward.Load(useCache, static () => Request(new ReqGetTimeReward()), static answer => answer.timeReward);

    public static IObservable<Unit> GetSingleBoard(bool useCache) =>
        SingleBoard.Load(useCache, static () => Request(new ReqGetSingleBoardList()), static answer => answer.singleBoard);

    /// <summary>
    /// The read flag travels in the request, so a call that is served from the cache does not send
    /// it.
    /// </summary>
    public static IObservable<Unit> GetMission(bool isUpdateReadFlg, bool useCache) =>
        Mission.Load(useCache, () => Request(new ReqGetMissionList { updateReadFlg = isUpdateReadFlg }), static answer =>
        {
            // An answer without a positive date keeps the exchange that was noted before.
            if (answer.lastUpdateMissionDate > 0) LastMissionChange = (answer.lastUpdateMissionDate, answer.lastUpdateMissionCnt);
            return answer.mission;
        });

    /// <summary>Below 0 when more are taken than the player has.</summary>
    public static int EmptyTimeRewardSlot() => KyMasterDataAccount.Instance.TimeRewardSlot(User!)
        - TimeReward.List().Count(static reward => reward.state is RewardState.WAITING or RewardState.OPENED);

    /// <summary>
    /// A hero without a board and a challenge that is not listed both give NONE.
    /// </summary>
    public static ChallengeState SingleBattleState(int aHeroId, int aChallengeNo) =>
        SingleBoard.Get(aHeroId)?.challengeList.Find(listed => listed.challengeNo == aChallengeNo)?.state ?? ChallengeState.NONE;

    public static bool IsClearSingleBattle(int aHeroId, int aChallengeNo) => SingleBattleState(aHeroId, aChallengeNo) > ChallengeState.NONE;
    public static bool IsClearAllSingleChalleng(int aHeroId) => HaveAllChallengesReached(aHeroId, ChallengeState.CLEAR);
    public static bool IsCompleteAllSingleChalleng(int aHeroId) => HaveAllChallengesReached(aHeroId, ChallengeState.COMPLETE);

    /// <summary>
    /// Notes a win here without a request. For hero 7 and challenge 3 with no board yet, it makes a
    /// board for 7, adds challenge 3 and sets it to CLEAR, and SingleBattleState(7, 3) then gives
    /// CLEAR.
    /// </summary>
    public static void SetClearedSingleBattle(int aHeroId, int aChallengeNo)
    {
        structure.SingleBoard board = SingleBoard.Get(aHeroId) ?? new structure.SingleBoard { heroId = aHeroId };
        structure.SingleChallenge? challenge = board.challengeList.Find(listed => listed.challengeNo == aChallengeNo);
        if (challenge is null)
        {
            challenge = new structure.SingleChallenge { challengeNo = aChallengeNo };
            board.challengeList.Add(challenge);
        }
        challenge.state = ChallengeState.CLEAR;
        // A board that was made above is found by the lookups only once it has been put into the
        // table.
        SingleBoard.Put(board);
    }

    /// <summary>
    /// States are compared by their numbers, so a challenge beyond the asked state counts too.
    /// Without a board the count is null, which equals no number, and the result is false.
    /// </summary>
    private static bool HaveAllChallengesReached(int heroId, ChallengeState state) =>
        SingleBoard.Get(heroId)?.challengeList.Count(challenge => challenge.state >= state) == KyMasterDataUtility.HERO_CHALLENGE_COUNT;

    private static IObservable<Unit> LoadHighlight()
    {
        // Built once, outside the answer's handler, so the handler sees the values that were
        // really sent.
        var request = new ReqGetHighlight
        {
            lastUpdateDate = LastUpdateInfomation,
            ignoreFollowMission = true,
            isSuspendBattleAndLost = KySave.LoadSuspendBattleAndLost(),
            suspendBattleType = KySave.LoadSuspendBattleType(),
        };
        return LoadOnDemand.Ask(() => Request(request), answer =>
        {
            Highlight = answer;
            if (answer.infomation is { } news) LastUpdateInfomation = news.lastUpdate;
            if (!request.isSuspendBattleAndLost) KySave.ResetSuspendBattleAndLost();
        });
    }

    /// <summary>
    /// The stamps and the banner text stay, as they go with tables that are not emptied here.
    /// </summary>
    private static void ClearHome()
    {
        Highlight = null;
        TimeReward.Clear();
        SingleBoard.Clear();
        Mission.Clear();
        LastMissionChange = default;
    }
}
