/*
 * Keeps the ids and profiles of those who follow or block, in both directions, and answers
 * questions about one user from these lists. The Get methods fill the lists and the Is methods
 * only search them, so a load has to come first. Lists of ids that other players can change are
 * reused for a short time only. The follow list with its profiles is fetched page by page and
 * stored as a whole.
 */
using System.Reactive;
using System.Reactive.Linq;
using message;
using static Network.WebSocket.ObservableSocket;

namespace Main.CacheData;

// Who follows and who blocks whom. Screens change these in place once the server has agreed.
public static partial class ObservableUserData
{
    /// <summary>
    /// The first is both the limit sent with a request and the mark of a full page, so the two uses
    /// must stay equal.
    /// </summary>
    private const int FollowsInPage = 10000, IdsFreshSeconds = 60;

    /// <summary>Whom the player follows.</summary>
    public static CacheData<int, int> FollowId { get; } = new(static id => id);
    /// <summary>
    /// An entry without a profile goes under key 0.
    /// </summary>
    public static CacheData<int, structure.UserFollowProfile> Follow { get; } = new(static followed => followed.profile?.userId ?? 0);
    public static CacheData<int, int> FollowerId { get; } = new(static id => id);

    /// <summary>Who blocks the player.</summary>
    public static CacheData<int, int> BlockedId { get; } = new(static id => id);

    /// <summary>Whom the player blocks.</summary>
    public static CacheData<int, int> BlockId { get; } = new(static id => id);

    /// <summary>
    /// While this is off, GetBlockedId and GetBlockId finish at once without a request and leave
    /// their lists as they are.
    /// </summary>
    private static bool IsBlockingOn => (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.ACCOUNT_BLOCK_PARAM).param6 != 0;

    public static bool IsFollow(int userId) => FollowId.List().Contains(userId);
    public static bool IsFollower(int userId) => FollowerId.List().Contains(userId);
    public static bool IsBlocked(int userId) => BlockedId.List().Contains(userId);
    public static bool IsBlock(int userId) => BlockId.List().Contains(userId);

    /// <summary>The player's own record goes with it: who enters his friend code is followed without his doing.</summary>
    public static IObservable<Unit> GetFollowId(bool useCache) =>
        FollowId.Load(useCache && IsFresh(FollowId), static () => Request(new ReqGetFollowIdList()), static answer =>
        {
            // The count follows the answer, so the number on the player's record matches the list.
            // Without a record only the list is stored.
            User?.followNum = answer.followUserId.Count;
            return answer.followUserId;
        });

    public static IObservable<Unit> GetFollowerId(bool useCache) => FollowerId.Load(
        useCache && IsFresh(FollowerId), static () => Request(new ReqGetFollowerIdList()), static answer => answer.followerUserId);

    public static IObservable<Unit> GetBlockedId(bool useCache) => !IsBlockingOn ? Observable.Return(Unit.Default) : BlockedId.Load(
        useCache && IsFresh(BlockedId), static () => Request(new ReqGetBlockedIdList()), static answer => answer.blockedUserId);

    /// <summary>
    /// No age is checked here, unlike for the other id lists.
    /// </summary>
    public static IObservable<Unit> GetBlockId(bool useCache) => !IsBlockingOn
        ? Observable.Return(Unit.Default)
        : BlockId.Load(useCache, static () => Request(new ReqGetBlockIdList()), static answer => answer.blockUserId);

    public static IObservable<Unit> GetFollow(bool useCache) => Follow.Load(useCache, RequestFollowListAll, static all => all);

    /// <param name="sec">how old the list may be</param>
    public static IObservable<Unit> GetFollow(double sec) => GetFollow(Follow.Age().TotalSeconds < sec);

    public static IObservable<ResGetFollowList> RequestFollowList(int offset, int limit) =>
        Request(new ReqGetFollowList { offset = offset, limit = limit });

    /// <summary>Page after page, into a list of its own: two screens may load at once.</summary>
    public static IObservable<List<structure.UserFollowProfile>> RequestFollowListAll()
    {
        // Made once for each call and not for each subscription, so a returned stream is meant for
        // one subscriber.
        List<structure.UserFollowProfile> all = [];
        // The entries collected so far are the next offset. With 25000 follows the offsets are 0,
        // 10000 and 20000, and the third page with its 5000 entries ends the chain.
        IObservable<List<structure.UserFollowProfile>> NextPage() => RequestFollowList(all.Count, FollowsInPage).SelectMany(page =>
        {
            all.AddRange(page.userFollowProfile);
            // A full page may be the last one: with exactly 10000 follows a second request brings
            // an empty page, and that ends it.
            return page.userFollowProfile.Count < FollowsInPage ? Observable.Return(all) : NextPage();
        });
        return NextPage();
    }

    private static bool IsFresh(CacheData<int, int> ids) => ids.Age().TotalSeconds < IdsFreshSeconds;

    /// <summary>
    /// FollowId is left out: ForgetFormerPlayer empties it when another player logs in.
    /// </summary>
    private static void ClearSocial()
    {
        Follow.Clear();
        FollowerId.Clear();
        BlockedId.Clear();
        BlockId.Clear();
    }
}
