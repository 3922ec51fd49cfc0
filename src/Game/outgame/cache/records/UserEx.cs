/*
 * Derives what screens need from the player's own record: money, open challenges, level, pictures
 * and a profile as others see it. The overloads of IconPath and HeroMenuPath that take an id do
 * the lookup in the master data, and profiles and lobby entries share them. FailSafeFriendDeck
 * stands apart: it changes the deck it is given, so that later lookups find records.
 */
using Network.WebSocket;

namespace Main.CacheData;

/// <summary>What screens show of a player's record.</summary>
public static class UserEx
{
    /// <summary>
    /// Free money below zero counts as 0: 100 charged and -30 free make 100, not 70. With 50 free
    /// the sum is 150, or 100 if chargedOnly.
    /// </summary>
    public static int Money(this structure.User? user, bool chargedOnly) =>
        user is null ? 0 : user.moneyCharge + (chargedOnly ? 0 : Math.Max(user.moneyFree, 0));

    /// <summary>The panels of the challenges that are still open today.</summary>
    public static int ChallengeCount(this structure.User? user)
    {
        if (user is null) return 0;
        // Days counts whole days in the span: 23 hours after the last play it is 0 and the plays
        // still count, after 25 hours it is 1 and they no longer do. A challengeLastTime of 0
        // means no play at all.
        bool hasPlayed = user.challengeLastTime != 0
            && (ServerDateTime.Now() - ServerDateTime.FromUnixTime(user.challengeLastTime)).Days == 0;
        return KyMasterDataAccount.Instance.ChallengePanel(user.exp) - (hasPlayed ? user.challengeCurrentCount : 0);
    }

    /// <summary>
    /// Worked out from exp through the account table; the record's own level field is not read.
    /// </summary>
    public static int Level(this structure.User? user) => user is null ? 0 : KyMasterDataAccount.Instance.GetLevelData(user.exp).level;
    public static string OfficialIconPath(this structure.User? user) => user?.official.ImagePath() ?? "";
    public static IDisposable SetOfficialIcon(this structure.User? user, Image image) => (user?.official ?? default).SetOfficialIcon(image);
    public static string? HeroMenuPath(this structure.User? user) => user is null ? "" : HeroMenuPath(user.mainHeroId);
    public static bool IsFollow(this structure.User? user, int userId) => user is not null && ObservableUserData.IsFollow(userId);
    /// <summary>
    /// False without a user, even for the id 0, because null equals no number.
    /// </summary>
    public static bool IsMyself(this structure.User? user, int userId) => user?.userId == userId;

    /// <summary>
    /// Compares ids, so a different copy of the same guild matches too.
    /// </summary>
    public static bool IsJoinTo(this structure.User? user, structure.Guild guild) =>
        user?.guildList.Exists(own => own.guildId == guild.guildId) ?? false;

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
    public static string IconPath(this structure.User? user) => user is null ? "" : IconPath(user.iconNo);

    /// <summary>Puts stand-ins for the hero and the cards that this client's tables do not know.</summary>
    public static void FailSafeFriendDeck(this structure.FriendDeckInfo info)
    {
        // The IsReady test keeps a table that is not loaded from being mistaken for one that lacks
        // the hero. The costume returns to 0 because the old number belonged to the replaced hero.
        if (KyMasterDataHero.Instance.IsReady() && info.heroInfo is { } hero && KyMasterDataHero.GetById(hero.heroId) is null)
            (hero.heroId, hero.costumeNo) = (KyMasterDataHero.FAIL_SAFE_HERO_ID, 0);
        if (!KyMasterDataCard.Instance.IsReady()) return;
        foreach (structure.CardInfo? card in info.deckInfo?.ToArrayCards() ?? [])
        {
            // Empty slots stay empty; only a card with an unknown id is replaced, in the caller's
            // own record.
            if (card is not null && KyMasterDataCard.Instance.GetRecordById(card.cardId) is null)
                card.cardId = KyMasterDataCard.FAIL_SAFE_CARD_ID;
        }
    }

    internal static string IconPath(int iconNo) => KyMasterDataExItemIcon.GetRecordById(iconNo)?.Path() ?? "";
    internal static string? HeroMenuPath(int heroId) => KyMasterDataHero.Instance.GetMenuListImageFileById(heroId);
}
