using packet;
using Servers.Game.Requests;
using Servers.Storage;
using structure;

namespace Servers.Game.Social;

/// <summary>Begins and ends follows. The numbers in both players' records stay right.</summary>
internal static class Ties
{
    /// <summary>Refuses the request when the follower may follow nobody more, or one of the two blocks the other.</summary>
    public static void Follow(Call call, Account follower, Account followed, bool isFavorite)
    {
        Result obstacle = Obstacle(call, follower, followed);
        Refuse.Unless(obstacle == Result.SUCCESS, obstacle);
        Add(call, follower, followed, isFavorite);
    }

    /// <summary>Follows those whom the player may follow, in their order, and passes over the others.</summary>
    public static void FollowAllowed(Call call, IEnumerable<int> userIds)
    {
        foreach (int userId in userIds)
            if (call.Accounts.Find(userId) is { } followed && Obstacle(call, call.Player, followed) == Result.SUCCESS)
                Add(call, call.Player, followed, isFavorite: false);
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

    /// <summary>Who follows the other already may go on.</summary>
    private static Result Obstacle(Call call, Account follower, Account followed)
    {
        if (follower.Id == followed.Id) return Result.ERROR_BAD_PARAMERTER;
        if (call.Store.Blocks.AreApart(follower.Id, followed.Id)) return Result.ERROR_NOT_PERMISSION;
        bool hasRoom = call.Store.Follows.Has(follower.Id, followed.Id) || follower.User.followNum < FollowLimit.Of(call, follower);
        return hasRoom ? Result.SUCCESS : Result.ERROR_LIMITOVER;
    }

    private static void Add(Call call, Account follower, Account followed, bool isFavorite)
    {
        if (call.Store.Follows.Has(follower.Id, followed.Id)) return;
        call.Store.Follows.Add(follower.Id, followed.Id, isFavorite, call.Now);
        follower.User.followNum++;
        followed.User.followerNum++;
    }
}
