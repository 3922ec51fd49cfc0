using System.Reactive;
using message;
using Network.WebSocket;
using static Network.WebSocket.ObservableSocket;

namespace Main.CacheData;

// The player's scores and medals, and the small things that screens hand to each other.
public static partial class ObservableUserData
{
    private const int ScoredDays = 56;

    private static List<int>? deckNewCardIdList;

    /// <summary>Of each battle of the last eight weeks.</summary>
    public static CacheData<int, common.BattleScore> BattleScore { get; } = new(null);
    public static CacheData<int, structure.BattleScoreSystem> BattleScoreSystem { get; } = new(null);
    public static CacheData<int, structure.BattleScoreTotal> BattleScoreTotal { get; } = new(static score => score.heroId);
    public static CacheData<int, structure.BattleScoreTotal> BattleScoreRecent { get; } = new(static score => score.heroId);
    public static CacheData<int, structure.UserMedalInfo> UserMedalInfos { get; } = new(static medal => medal.medalType);
    public static CacheData<int, structure.HeroMedalInfo> HeroMedalInfos { get; } = new(static medal => medal.medalId);
    public static CacheData<int, common.PushOptionInfo> PushOption { get; } = new(static info => (int)info.option);

    /// <summary>What the gacha's result has yet to mark as new: each a hero's id and a costume's number.</summary>
    public static List<int[]> HeroNewList { get; } = [];

    /// <summary>The cards that the player has not looked at yet.</summary>
    public static List<int> DeckNewCardIdList => deckNewCardIdList ??= KySave.LoadHomeNewCardId();

    /// <summary>Rooms hide their id.</summary>
    public static bool CoverRoomIdText { get; set; }
    public static List<structure.LimitedPurchase> LimitedPurchaseList { get; } = [];
    public static List<StoreProductInfo> IosProductInfoList { get; } = [];
    public static List<GoogleProductInfo> AosProductInfoList { get; } = [];

    /// <summary>As the last login told.</summary>
    public static common.InnerAccountType InnerAccountType { get; set; }
    public static string? TwitterScreenName { get; set; }

    /// <summary>The muted players of each of the lobby's chat rooms.</summary>
    public static Dictionary<long, List<int>> LobbyMuteChat { get; } = [];

    /// <summary>The player belongs to the staff.</summary>
    public static bool IsOperationAccount() => InnerAccountType == common.InnerAccountType.INNER_ACCOUNT_TYPE_OPERATION;

    public static IObservable<Unit> GetBattleScore(bool useCache) => BattleScore.Load(useCache, RequestBattleScore, static answer =>
    {
        BattleScoreSystem.Refill(answer.systemScores);
        return answer.battleScores;
    });

    public static IObservable<Unit> GetBattleScoreTotal(bool useCache) =>
        BattleScoreTotal.Load(useCache, static () => Request(new ReqGetBattleScoreTotal()), static answer =>
        {
            BattleScoreRecent.Refill(answer.battleScoreRecent);
            return answer.battleScoreTotals;
        });

    public static IObservable<Unit> GetUserMedal(bool useCache) =>
        UserMedalInfos.Load(useCache, static () => Request(new ReqGetUserMedal()), static answer => answer.userMedalList);

    public static IObservable<Unit> GetHeroMedal(bool useCache) =>
        HeroMedalInfos.Load(useCache, static () => Request(new ReqGetHeroMedal()), static answer => answer.heroMedalList);

    public static IObservable<Unit> GetPushOption(bool useCache) =>
        PushOption.Load(useCache, static () => Request(new ReqGetPushOptionInfoList()), static answer => answer.pushOptionList);

    /// <summary>A battle that counts is about to begin.</summary>
    public static void ClearBattleScores()
    {
        BattleScoreSystem.Clear();
        BattleScore.Clear();
        BattleScoreTotal.Clear();
        BattleScoreRecent.Clear();
    }

    /// <param name="add">with the count that the player has now</param>
    public static void AddUserMedal(structure.UserMedalInfo add)
    {
        if (UserMedalInfos.Get(add.medalType) is { } owned) owned.count = add.count;
        else UserMedalInfos.Put(add);
    }

    /// <summary>The player was asked for a review of this version.</summary>
    public static IObservable<Unit> SetReviewFlg()
    {
        int version = MainUtility.BundleVersionToNumber();
        return LoadOnDemand.Ask(() => Request(new ReqSetReviewFlg { version = version }), _ => User!.reviewFlg = version);
    }

    public static void SetLimitedPurchaseList(List<structure.LimitedPurchase> list) => Replace(LimitedPurchaseList, list);
    public static void SetIosProductInfoList(List<StoreProductInfo> list) => Replace(IosProductInfoList, list);
    public static void SetAosProductInfoList(List<GoogleProductInfo> list) => Replace(AosProductInfoList, list);

    private static IObservable<ResGetBattleScore> RequestBattleScore()
    {
        DateTime now = ServerDateTime.Now();
        return Request(new ReqGetBattleScore
        {
            requestByTimeStartSeconds = now.AddDays(-ScoredDays).ToUnixTime(),
            requestByTimeEndSeconds = now.ToUnixTime(),
        });
    }

    private static void ClearAccount()
    {
        ClearBattleScores();
        HeroNewList.Clear();
        Abatar.BasePlayGachaView.temprewardids.Clear();
        deckNewCardIdList?.Clear();
        UserMedalInfos.Clear();
        HeroMedalInfos.Clear();
        LobbyMuteChat.Clear();
        InnerAccountType = common.InnerAccountType.INNER_ACCOUNT_TYPE_NONE;
        TwitterScreenName = "";
    }
}
