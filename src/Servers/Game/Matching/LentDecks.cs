using Main.CacheData;
using message;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Matching;

/// <summary>The decks that players lend to each other.</summary>
internal static class LentDecks
{
    /// <summary>Computer players, and players whom one follows.</summary>
    private const int Lenders = 6, Friends = 50;

    /// <summary>
    /// Those of the players that are named. For a challenge nobody is named: those whom the player follows offer theirs, and computer
    /// players too.
    /// </summary>
    public static ResGetFriendDeck Get(Call call, ReqGetFriendDeck request) => new ResGetFriendDeck().With(
        static answer => answer.deckList,
        request.followUserId.Count == 0
            ? OfFriends(call).Concat(OfComputer(call))
            : request.followUserId.Distinct().Select(call.Accounts.Find).OfType<Account>().Select(owner => Of(call, owner)));

    private static IEnumerable<FriendDeckInfo> OfFriends(Call call) => call.Store.Follows.Of(call.Player.Id, 0, Friends)
        .Where(tie => !call.Store.Blocks.AreApart(call.Player.Id, tie.Other))
        .Select(tie => Of(call, call.Accounts.Find(tie.Other)!));

    private static FriendDeckInfo Of(Call call, Account owner) => new()
    {
        isFollowFavorite = call.Store.Follows.IsFavorite(call.Player.Id, owner.Id),
        user = owner.PublicUser(),
        profile = owner.Profile(),
        heroInfo = owner.Heroes.Find(owner.User.mainHeroId),
        deckInfo = Decks.ForBattle([.. CardsOf(call, owner, owner.User.friendDeckNo)]),
    };

    private static IEnumerable<CardInfo> CardsOf(Call call, Account owner, int deckNo) =>
        (owner.Decks.Find(deckNo) is { } deck ? Decks.CardsOf(deck) : Starter.Cards(call.Tables))
            .Select(id => owner.Cards.Find(id) ?? new CardInfo { cardId = id, count = 1 });

    /// <summary>They grow with the player: the level is his, and their cards are as far as his own.</summary>
    private static IEnumerable<FriendDeckInfo> OfComputer(Call call)
    {
        User own = call.Player.User;
        var computer = new ComputerPlayers(call.Tables, new common.BattleRegulationList());
        int cardLevel = (int)CardsOf(call, call.Player, own.mainDeckNo).Average(call.Tables.LevelOf);
        int[] icons = [.. Starter.Icons(call.Tables)];
        foreach (Player lender in computer.Lenders(Lenders, own.mostBattleRank, cardLevel, call.Server.Settings.Chance))
        {
            User user = lender.user!;
            user.name += " (CPU)";
            user.iconNo = icons[user.userId % icons.Length];
            (user.level, user.exp) = (own.level, own.exp);
            yield return new FriendDeckInfo
            {
                user = user,
                profile = user.ToProfile(),
                heroInfo = lender.heroInfo,
                deckInfo = lender.battleDeckInfo,
            };
        }
    }
}
