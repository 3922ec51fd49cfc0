/*
 * Reads what is displayed of another player from a profile or a lobby entry, and converts profiles
 * to and from the member type of competitions. Icons, hero pictures and levels are looked up by id
 * or experience in UserEx and the master data, and names go through ApplyNgword.
 * ToCompeMemberProfile and ToProfile copy the same fields in opposite directions, so a field added
 * to one has to be added to the other to survive the round trip.
 */
using Main.CacheData;
using Network.WebSocket;
using structure;

namespace Vandrix;

/// <summary>What screens show of another player. Without a record all of it is empty.</summary>
public static class ProfileExt
{
    /// <summary>
    /// Used when the parameter table has no row for GUILD_ONLINE_MEMBER_MINUTE.
    /// </summary>
    private const float UsualOnlineMinutes = 10;

    public static int Level(this Profile? user) => user is null ? 0 : KyMasterDataAccount.Instance.GetLevelData(user.exp).level;
    public static string IconPath(this Profile? user) => user is null ? "" : UserEx.IconPath(user.iconNo);
    /// <summary>
    /// A null user passes on the enum's zero value, so the image is still updated instead of
    /// keeping the previous player's state.
    /// </summary>
    public static IDisposable SetOfficialIcon(this Profile? user, Image image) => (user?.official ?? default).SetOfficialIcon(image);
    public static string BattleRankPath(this Profile? user) => user?.battleRank.RankPath() ?? "";
    public static string? HeroMenuPath(this Profile? user) => user is null ? "" : UserEx.HeroMenuPath(user.mainHeroId);
    /// <summary>
    /// The userId argument alone is looked up in the player's own follows; the profile is only
    /// tested for null.
    /// </summary>
    public static bool IsFollow(this Profile? user, int userId) => user is not null && ObservableUserData.IsFollow(userId);
    public static string Name(this Profile? user) => (user?.name ?? "").ApplyNgword();

    /// <summary>
    /// The limit is inclusive: with 10 minutes, a login exactly 10 minutes ago is online and one
    /// 10.5 minutes ago is not. Unlike its neighbours it needs a profile that is not null.
    /// </summary>
    public static bool IsOnline(this Profile user) => (ServerDateTime.Now() - ServerDateTime.FromUnixTime(user.lastLogin)).TotalMinutes
        <= (KyMasterDataAll.GetById(vdx_Param_All_ID.GUILD_ONLINE_MEMBER_MINUTE)?.param1 ?? UsualOnlineMinutes);
}

/// <summary>A player as a member of a competition.</summary>
public static class Profile_Extensions
{
    public static common.CompeMemberProfile ToCompeMemberProfile(this Profile? profile) => profile is null ? new() : new()
    {
        userId = profile.userId,
        name = profile.name,
        iconNo = profile.iconNo,
        lastLogin = profile.lastLogin,
        level = profile.level,
        exp = profile.exp,
        followNum = profile.followNum,
        followerNum = profile.followerNum,
        battleRank = (common.BattleRank)profile.battleRank,
        mostBattleRank = (common.BattleRank)profile.mostBattleRank,
        mainHeroId = profile.mainHeroId,
    };
}

/// <summary>A member of a competition as a player.</summary>
public static class CompeMemberProfile_Extensions
{
    /// <summary>
    /// Neither official nor battlePoint is carried over, so both hold their defaults in the result.
    /// </summary>
    public static Profile ToProfile(this common.CompeMemberProfile? compeProfile) => compeProfile is null ? new() : new()
    {
        userId = compeProfile.userId,
        name = compeProfile.name,
        iconNo = compeProfile.iconNo,
        lastLogin = compeProfile.lastLogin,
        level = compeProfile.level,
        exp = compeProfile.exp,
        followNum = compeProfile.followNum,
        followerNum = compeProfile.followerNum,
        battleRank = (BattleRank)compeProfile.battleRank,
        mostBattleRank = (BattleRank)compeProfile.mostBattleRank,
        mainHeroId = compeProfile.mainHeroId,
    };
}

/// <summary>What screens show of somebody in the lobby.</summary>
public static class LobbyPlayer_Extensions
{
    public static string IconPath(this common.LobbyPlayer? player) => player is null ? "" : UserEx.IconPath(player.iconNo);
    public static string? HeroMenuPath(this common.LobbyPlayer? player) => player is null ? "" : UserEx.HeroMenuPath(player.heroId);
    public static string Name(this common.LobbyPlayer? player) => (player?.name ?? "").ApplyNgword();
}
