using message;
using packet;
using Servers.Game.Requests;
using Servers.Storage;
using Vandrix;

namespace Servers.Game.Social;

/// <summary>The ways to find other players: by name, by friend code and on recommendation.</summary>
internal static class PeopleRequests
{
    private const int MostFound = 100, MostRecommended = 20;

    /// <summary>Who blocks the player is not found.</summary>
    public static ResSearchUser Search(Call call, ReqSearchUser request)
    {
        Refuse.Unless(!string.IsNullOrWhiteSpace(request.words) && request.offset >= 0 && request.limit is >= 0 and <= MostFound);
        int limit = request.limit == 0 ? MostFound : request.limit;
        return new ResSearchUser().With(
            static answer => answer.profile,
            call.Store.PlayerNames.Search(request.words, request.offset, limit)
                .Where(id => id != call.Player.Id && !call.Store.Blocks.Has(id, call.Player.Id))
                .Select(call.Accounts.ProfileOf));
    }

    public static ResGetRecommendUser Recommend(Call call, ReqGetRecommendUser request)
    {
        Refuse.Unless(request.limit is >= 0 and <= MostRecommended);
        return new ResGetRecommendUser().With(
            static answer => answer.recommendUser,
            Recommendations.For(call).Take(request.limit).Select(found => new ResGetRecommendUser.RecommendUser
            {
                recommendType = (int)found.Reason,
                profile = call.Accounts.ProfileOf(found.Account),
            }));
    }

    /// <summary>
    /// For who has just proved to the platform that this member's account is theirs, and chooses between it and the device's own: also
    /// before the device has an account.
    /// </summary>
    public static ResGetSimpleUserFromSno GetOwnerOf(Call call, ReqGetSimpleUserFromSno request) =>
        LoginRequests.FindByDevice(call, request.sno) is { } account
            ? new()
            {
                isExist = true,
                userName = account.User.name,
                lastLogin = (int)account.User.lastLogin,
                battleRank = account.User.battleRank,
            }
            : new();

    /// <summary>The player and the one whose code it is follow each other.</summary>
    public static ResFriendInvite EnterCode(Call call, ReqFriendInvite request)
    {
        int id = call.Store.FriendCodes.Find(request.friendCode) ?? 0;
        Account friend = Refuse.UnlessThere(call.Accounts.Find(id), Result.ERROR_FRIEND_INVITE_NOT_FOUND);
        Refuse.Unless(
            friend.Id != call.Player.Id && !call.Store.Blocks.AreApart(friend.Id, call.Player.Id), Result.ERROR_FRIEND_INVITE_INVLID_CODE);
        Ties.Follow(call, call.Player, friend, request.favoriteFlg);
        Ties.Follow(call, friend, call.Player, isFavorite: false);
        return new ResFriendInvite { followUserProfile = Ties.RecordOf(call, friend) };
    }

    public static ResChangeFriendCode ChangeCode(Call call, ReqChangeFriendCode request)
    {
        FriendCodes codes = call.Store.FriendCodes;
        long changed = codes.ChangedAt(call.Player.Id);
        int restHours = (int)call.Tables.Parameter(vdx_Param_All_ID.FRIEND_CODE_PARAM).param1;
        if (changed > 0 && call.Now < changed + restHours * 3600L) return new ResChangeFriendCode { lasteUpdateDate = changed };
        string code = call.Player.User.friendCode = codes.Issue(call.Player.Id, call.Now);
        return new ResChangeFriendCode { friendCode = code, lasteUpdateDate = call.Now };
    }

    /// <summary>At a login: the player can be found from now on.</summary>
    public static void Register(Call call, Account player)
    {
        player.User.friendCode = call.Store.FriendCodes.Of(player.Id) ?? call.Store.FriendCodes.Issue(player.Id, changed: 0);
        call.Store.PlayerNames.Put(player.Id, player.User.name);
    }
}
