using Servers.Storage;
using Vandrix;

namespace Servers.Game.Social;

/// <summary>How many others one may follow. It grows with the most followers that one has ever had, and never shrinks.</summary>
internal static class FollowLimit
{
    private const string MostFollowers = "most followers";

    public static int MostFollowersOf(Account account) => Math.Max(account.User.followerNum, (int)account.Counters[MostFollowers]);

    public static int Of(Call call, Account account) => KyMasterDataAll.GetMaxFollowNum(
        MostFollowersOf(account),
        call.Tables.Parameter(vdx_Param_All_ID.ACCOUNT_FOLLOW_LIMIT),
        call.Tables.Parameter(vdx_Param_All_ID.ACCOUNT_FOLLOW_UPGRADE));

    /// <summary>Before the account loses a follower.</summary>
    public static void Remember(Account account)
    {
        if (account.User.followerNum > account.Counters[MostFollowers]) account.Counters[MostFollowers] = account.User.followerNum;
    }
}
