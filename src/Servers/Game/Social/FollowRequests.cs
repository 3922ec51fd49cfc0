using message;
using packet;
using Servers.Game.Requests;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Social;

/// <summary>Whom a player follows, by whom a player is followed, and who blocks whom.</summary>
internal static class FollowRequests
{
    /// <summary>Of what one answer lists.</summary>
    private const int LongestPage = 10_000;

    public static ResFollow Follow(Call call, ReqFollow request)
    {
        Account followed = Refuse.UnlessThere(call.Accounts.Find(request.userId));
        Ties.Follow(call, call.Player, followed, request.favoriteFlg);
        return new ResFollow { user = followed.PublicUser(), userFollowProfile = Ties.RecordOf(call, followed) };
    }

    public static ResRemoveFollow Unfollow(Call call, ReqRemoveFollow request)
    {
        Ties.Unfollow(call, call.Player, Refuse.UnlessThere(call.Accounts.Find(request.userId)));
        return new ResRemoveFollow();
    }

    public static ResChangeFavoriteFollow ChangeFavorite(Call call, ReqChangeFavoriteFollow request)
    {
        Refuse.Unless(call.Store.Follows.Has(call.Player.Id, request.userId));
        call.Store.Follows.SetFavorite(call.Player.Id, request.userId, request.favoriteFlg);
        return new ResChangeFavoriteFollow();
    }

    public static ResGetFollowList GetFollows(Call call, ReqGetFollowList request) => new ResGetFollowList().With(
        static answer => answer.userFollowProfile,
        call.Store.Follows.Of(call.Player.Id, From(request.offset), Size(request.limit)).Select(tie => new UserFollowProfile
        {
            profile = call.Accounts.ProfileOf(tie.Other),
            favoriteFlg = tie.IsFavorite,
        }));

    public static ResGetFollowerList GetFollowers(Call call, ReqGetFollowerList request) => new ResGetFollowerList().With(
        static answer => answer.profile,
        call.Store.Follows.FollowersOf(call.Player.Id, From(request.offset), Size(request.limit))
            .Select(tie => call.Accounts.ProfileOf(tie.Other)));

    public static ResGetFollowIdList GetFollowIds(Call call, ReqGetFollowIdList request) => new ResGetFollowIdList().With(
        static answer => answer.followUserId,
        call.Store.Follows.Of(call.Player.Id, 0, LongestPage).Select(static tie => tie.Other));

    public static ResGetFollowerIdList GetFollowerIds(Call call, ReqGetFollowerIdList request) => new ResGetFollowerIdList().With(
        static answer => answer.followerUserId,
        call.Store.Follows.FollowersOf(call.Player.Id, 0, LongestPage).Select(static tie => tie.Other));

    /// <summary>From then on neither follows the other.</summary>
    public static ResBlock Block(Call call, ReqBlock request)
    {
        Account player = call.Player, blocked = Refuse.UnlessThere(call.Accounts.Find(request.userId));
        KyMasterDataAllRecord terms = call.Tables.Parameter(vdx_Param_All_ID.ACCOUNT_BLOCK_PARAM);
        Refuse.Unless(blocked.Id != player.Id && terms.param6 != 0);
        Blocks blocks = call.Store.Blocks;
        if (blocks.Has(player.Id, blocked.Id)) return new ResBlock();
        Refuse.Unless(blocks.Count(player.Id) < (int)terms.param1, Result.ERROR_LIMITOVER);
        blocks.Add(player.Id, blocked.Id, call.Now);
        Ties.Unfollow(call, blocked, player);
        Ties.Unfollow(call, player, blocked);
        call.WhenStored.Add(() =>
        {
            call.Server.Lounges.Part(player.Id, blocked.Id);
            call.Server.Rooms.Part(player.Id, blocked.Id);
        });
        return new ResBlock();
    }

    public static ResRemoveBlock Unblock(Call call, ReqRemoveBlock request)
    {
        call.Store.Blocks.Remove(call.Player.Id, request.userId);
        return new ResRemoveBlock();
    }

    public static ResGetBlockList GetBlocked(Call call, ReqGetBlockList request) => new ResGetBlockList().With(
        static answer => answer.profile,
        call.Store.Blocks.Of(call.Player.Id, From(request.offset), Size(request.limit)).Select(call.Accounts.ProfileOf));

    public static ResGetBlockIdList GetBlockedIds(Call call, ReqGetBlockIdList request) =>
        new ResGetBlockIdList().With(static answer => answer.blockUserId, call.Store.Blocks.Of(call.Player.Id, 0, LongestPage));

    public static ResGetBlockedIdList GetBlockerIds(Call call, ReqGetBlockedIdList request) =>
        new ResGetBlockedIdList().With(static answer => answer.blockedUserId, call.Store.Blocks.BlockersOf(call.Player.Id));

    private static int From(int offset)
    {
        Refuse.Unless(offset >= 0);
        return offset;
    }

    private static int Size(int limit)
    {
        Refuse.Unless(limit is >= 0 and <= LongestPage);
        return limit;
    }
}
