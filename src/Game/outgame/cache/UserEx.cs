namespace Main.CacheData;

/// <summary>What screens show of a player's record.</summary>
public static class UserEx
{
    /// <summary>With masked words that must not be shown; "" without a player.</summary>
    public static string Name(this structure.User? user) => (user?.name ?? "").ApplyNgword();

    /// <summary>What others may see of the user.</summary>
    public static structure.Profile ToProfile(this structure.User? user) => user is null ? new() : new()
    {
        userId = user.userId,
        name = user.name,
        iconNo = user.iconNo,
        official = user.official,
        lastLogin = user.lastLogin,
        level = user.level,
        exp = user.exp,
        followNum = user.followNum,
        followerNum = user.followerNum,
        battlePoint = user.battlePoint,
        battleRank = user.battleRank,
        mostBattleRank = user.mostBattleRank,
        mainHeroId = user.mainHeroId,
    };

    /// <summary>"" without a player, or for an icon that does not exist.</summary>
    public static string IconPath(this structure.User? user) =>
        user is null ? "" : KyMasterDataExItemIcon.GetRecordById(user.iconNo)?.Path() ?? "";
}
