using packet;
using Servers.Game.Requests;
using Servers.Storage;
using structure;

namespace Servers.Game.Social;

/// <summary>Begins and ends follows. The numbers in both players' records stay right.</summary>
internal static class Ties
{
    /// <summary>Refuses the request when the follower may follow nobody more, or one of the two blocks the other.</summary>
    /// <returns>false: it was so already</returns>
    public static bool Follow(Call call, Account follower, Account followed, bool isFavorite)
    {
        Refuse.Unless(follower.Id != followed.Id);
        Refuse.Unless(!call.Store.Blocks.AreApart(follower.Id, followed.Id), Result.ERROR_NOT_PERMISSION);
        if (call.Store.Follows.Has(follower.Id, followed.Id)) return false;
        Refuse.Unless(follower.User.followNum < FollowLimit.Of(call, follower), Result.ERROR_LIMITOVER);
        call.Store.Follows.Add(follower.Id, followed.Id, isFavorite, call.Now);
        follower.User.followNum++;
        followed.User.followerNum++;
        return true;
    }

    public static void Unfollow(Call call, Account follower, Account followed)
    {
        if (!call.Store.Follows.Has(follower.Id, followed.Id)) return;
        FollowLimit.Remember(followed);
        call.Store.Follows.Remove(follower.Id, followed.Id);
        follower.User.followNum--;
        followed.User.followerNum--;
    }

    public static UserFollowProfile RecordOf(Call call, Account followed) => new()
    {
        profile = followed.Profile(),
        favoriteFlg = call.Store.Follows.IsFavorite(call.Player.Id, followed.Id),
    };
}
