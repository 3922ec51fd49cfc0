/*
 * Lists what a player owns and stores which heroes and decks are chosen, all on the account that
 * the call carries. IsOpen decides from the player's experience which deck places may be used, and
 * SetDecks, BattleDeck and DeckAt rely on it. Dressed and BattleDeck turn a bare choice into the
 * hero or the cards themselves and refuse what is not owned.
 */
using message;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Requests;

/// <summary>Heroes, cards and decks. Players choose only among what they own.</summary>
internal static class CollectionRequests
{
    public static ResGetHeroList GetHeroes(Call call, ReqGetHeroList request) =>
        new ResGetHeroList().With(static answer => answer.hero, call.Player.Heroes.All());

    public static ResSetHeroList SetHeroes(Call call, ReqSetHeroList request)
    {
        Account player = call.Player;
        player.User.mainHeroId = Refuse.UnlessThere(player.Heroes.Find(request.mainHeroId)).heroId;
        // Dressed only changes the hero in memory; the Put stores the costume.
        foreach (ReqSetHeroList.Variation wish in request.variationlist) player.Heroes.Put(Dressed(player, wish.heroId, wish.variationNo));
        return new ResSetHeroList();
    }

    public static ResGetCardList GetCards(Call call, ReqGetCardList request) =>
        new ResGetCardList().With(static answer => answer.card, call.Player.Cards.All());

    public static ResGetUserMedal GetMedals(Call call, ReqGetUserMedal request) =>
        new ResGetUserMedal().With(static answer => answer.userMedalList, call.Player.Medals.All());

    /// <summary>Also the places that higher levels will open.</summary>
    public static ResGetDeckList GetDecks(Call call, ReqGetDeckList request)
    {
        // With 3 first places and 7 as the largest deck_slot, the answer holds indexes 0 to 9, and
        // DeckAt marks the ones still closed.
        int all = FirstDeckSlots(call) + call.Tables.Levels.recordList.Max(static level => level.deck_slot);
        return new ResGetDeckList().With(static answer => answer.deck, Enumerable.Range(0, all).Select(index => DeckAt(call, index)));
    }

    public static ResSetDeckList SetDecks(Call call, ReqSetDeckList request)
    {
        Account player = call.Player;
        var answer = new ResSetDeckList();
        foreach (DeckInfo wish in request.deck)
        {
            // Distinct drops a repeated card and Count skips one that is not owned, so either
            // leaves fewer than Decks.Size and the deck is refused.
            Refuse.Unless(
                IsOpen(call, wish.index) && Decks.CardsOf(wish).Distinct().Count(id => player.Cards.Find(id) is not null) == Decks.Size);
            Refuse.Unless(wish.iconNo is >= 0 and < Decks.IconCount);
            // The deck is built anew from index and cards, and only the checked icon is copied, so
            // other fields of the request are not stored.
            DeckInfo deck = Decks.Of(wish.index, Decks.CardsOf(wish));
            deck.iconNo = wish.iconNo;
            player.Decks.Put(deck);
            answer.deck.Add(deck);
        }
        // These places need to be open but not written, because DeckAt fills an unwritten one.
        Refuse.Unless(IsOpen(call, request.mainDeckNo) && IsOpen(call, request.friendDeckNo));
        (player.User.mainDeckNo, player.User.friendDeckNo) = (request.mainDeckNo, request.friendDeckNo);
        return answer;
    }

    /// <summary>One of the player's heroes in one of its costumes.</summary>
    public static HeroInfo Dressed(Account player, int heroId, int costume)
    {
        HeroInfo hero = Refuse.UnlessThere(player.Heroes.Find(heroId));
        Refuse.Unless(hero.costumeList.Contains(costume));
        hero.costumeNo = costume;
        return hero;
    }

    /// <summary>One of the player's decks, with the cards as they have grown.</summary>
    public static BattleDeckInfo BattleDeck(Call call, int index)
    {
        Refuse.Unless(IsOpen(call, index));
        return Decks.ForBattle([.. Decks.CardsOf(DeckAt(call, index)).Select(id => Refuse.UnlessThere(call.Player.Cards.Find(id)))]);
    }

    /// <summary>A place that was never written holds the first cards.</summary>
    private static DeckInfo DeckAt(Call call, int index)
    {
        DeckInfo deck = call.Player.Decks.Find(index) ?? Decks.Of(index, Starter.Cards(call.Tables));
        // Worked out at each read, so a place opens as soon as the level allows it, whatever was
        // stored.
        deck.isLock = !IsOpen(call, index);
        return deck;
    }

    private static bool IsOpen(Call call, int index)
    {
        KyMasterDataAccountList levels = call.Tables.Levels;
        // deck_slot is the total for a level and not an increase, as only the current level's row
        // is read. With 3 first places and a deck_slot of 2, indexes 0 to 4 are open.
        return index >= 0 && index < FirstDeckSlots(call) + levels.recordList[levels.IndexOf(call.Player.User.exp)].deck_slot;
    }

    private static int FirstDeckSlots(Call call) => (int)call.Tables.Parameter(vdx_Param_All_ID.ACCOUNT_INIT_PARAM00).param6;
}
