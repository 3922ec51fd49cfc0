using Protocol;
using structure;

namespace Servers.Storage;

/// <summary>One player and what the player owns, for the time of one request.</summary>
internal sealed class Account(Database database, User user, Func<int, int?>? lastHere = null)
{
    public const int InquiryCodeLength = 10;

    public int Id => user.userId;

    /// <summary>As it is stored, without the serial number. An answer takes one of the two copies below.</summary>
    public User User => user;

    /// <summary>The serial number of the device that plays with it.</summary>
    public string? Serial
    {
        get => database.Text($"SELECT sno FROM accounts WHERE id = {Id}");
        set => database.Run($"UPDATE accounts SET sno = {value} WHERE id = {Id}");
    }

    /// <summary>When the name was last changed; 0 for never.</summary>
    public long Renamed
    {
        get => database.Number($"SELECT renamed FROM accounts WHERE id = {Id}") ?? 0;
        set => database.Run($"UPDATE accounts SET renamed = {value} WHERE id = {Id}");
    }

    /// <summary>What others see in the place of the last login, which may have been hours before.</summary>
    private int LastHere => Math.Max(user.lastLogin, lastHere?.Invoke(Id) ?? 0);

    // The names of shelves are stored.
    public Shelf<HeroInfo> Heroes => new(database, Id, "heroes", static hero => hero.heroId);
    public Shelf<CardInfo> Cards => new(database, Id, "cards", static card => card.cardId);
    public Shelf<DeckInfo> Decks => new(database, Id, "decks", static deck => deck.index);
    public Shelf<common.PushOptionInfo> PushOptions => new(database, Id, "push options", static option => (int)option.option);
    public Shelf<SingleBoard> Boards => new(database, Id, "challenge boards", static board => board.heroId);
    public Shelf<TicketInfo> Tickets => new(database, Id, "draw tickets", static tickets => tickets.id);
    public Shelf<CardGacha> CardDraws => new(database, Id, "card draws", static played => played.gachaId);
    public Shelf<HeroGacha> HeroDraws => new(database, Id, "hero draws", static played => played.gachaId);
    public Shelf<UserMedalInfo> Medals => new(database, Id, "medals", static medals => medals.medalType);
    public Shelf<RewardBox> Presents => new(database, Id, "presents", static present => (int)present.id);
    public Shelf<Mission> Missions => new(database, Id, "missions", static mission => (int)mission.missionSeq);
    public Shelf<TimeReward> TimeRewards => new(database, Id, "time rewards", static box => box.index);
    public Shelf<message.ResGetHighlight.RewardLoginSerial> Campaigns =>
        new(database, Id, "login campaigns", static campaign => campaign.id);

    /// <summary>One record at most: the next day of the login streak, and the reward that is reserved for it.</summary>
    public Shelf<RewardLoginStraight> Streak => new(database, Id, "login streak", static _ => 0);
    public NumberShelf Tutorials => new(database, Id, "tutorials");

    // Beside those that everybody has.
    public NumberShelf Icons => new(database, Id, "icons");
    public NumberShelf Phrases => new(database, Id, "phrases");
    public NumberShelf Labels => new(database, Id, "labels");

    public Counters Counters => new(database, Id);

    public Shelf<SeasonShopProduct> SeasonProducts => new(database, Id, "season products", static product => product.productId);
    public Shelf<BattleScoreTotal> BattleTotals => new(database, Id, "battle totals", static total => total.heroId);

    /// <param name="place">in their ring, for the one that is put there</param>
    public Shelf<BattleScoreTotal> LatestBattles(int place = 0) => new(database, Id, "latest battles", _ => place);

    /// <summary>A copy for the player's own eyes.</summary>
    public User OwnUser()
    {
        User own = VdxSerializer.Copy(user);
        own.sno = Serial ?? "";
        return own;
    }

    /// <summary>A copy for others: no money, purchases, codes or restrictions.</summary>
    public User PublicUser()
    {
        var shown = new User
        {
            userId = user.userId,
            name = user.name,
            iconNo = user.iconNo,
            official = user.official,
            region = user.region,
            lastLogin = LastHere,
            level = user.level,
            exp = user.exp,
            mainHeroId = user.mainHeroId,
            mainDeckNo = user.mainDeckNo,
            friendDeckNo = user.friendDeckNo,
            followNum = user.followNum,
            followerNum = user.followerNum,
            win = user.win,
            lose = user.lose,
            draw = user.draw,
            battlePoint = user.battlePoint,
            battleExp = user.battleExp,
            battleRank = user.battleRank,
            mostBattleRank = user.mostBattleRank,
        };
        shown.phrase.AddRange(user.phrase);
        shown.favoriteIcon.AddRange(user.favoriteIcon);
        shown.favoriteProfileLabel.AddRange(user.favoriteProfileLabel);
        return shown;
    }

    /// <summary>What lists show of the player.</summary>
    public Profile Profile() => new()
    {
        userId = user.userId,
        name = user.name,
        iconNo = user.iconNo,
        lastLogin = LastHere,
        level = user.level,
        exp = user.exp,
        official = user.official,
        followNum = user.followNum,
        followerNum = user.followerNum,
        battlePoint = user.battlePoint,
        battleRank = user.battleRank,
        mostBattleRank = user.mostBattleRank,
        mainHeroId = user.mainHeroId,
    };

    /// <summary>Notes which outside account the player's login is linked to.</summary>
    public void LinkSave(common.SaveConnectAccountType type) =>
        database.Run($"UPDATE accounts SET save_link = {(int)type} WHERE id = {Id}");
}
