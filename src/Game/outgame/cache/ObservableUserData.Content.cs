/*
 * Holds the player's possessions in one CacheData for each kind. The Get methods with a useCache
 * flag return a stream that asks the server when the cache is unfilled, too old or not wanted, and
 * refills it; subscribers then read the cache itself, as the stream carries no records. Favorites
 * differ: they are fetched at each subscription and go into User. BattleDeck and
 * CalcNextFreeCardGachaPlayableDate only combine what is cached, so the caches they read have to
 * be loaded before.
 */
using System.Reactive;
using message;
using Network.WebSocket;
using static Network.WebSocket.ObservableSocket;

namespace Main.CacheData;

// What the player owns.
public static partial class ObservableUserData
{
    /// <summary>What the player has drawn from the gachas.</summary>
    public static CacheData<int, structure.CardGacha> CardGacha { get; } = new(static gacha => gacha.gachaId);
    public static CacheData<int, structure.HeroGacha> HeroGacha { get; } = new(static gacha => gacha.gachaId);

    /// <summary>When the timed card gachas can be played for free again, on the server's clock.</summary>
    public static List<DateTime> NextFreeCardGachaPlayableDates { get; } = [];

    public static CacheData<int, structure.HeroInfo> Hero { get; } = new(static info => info.heroId);
    /// <summary>
    /// The ids are their own keys, so Get gives 0 for one that the player does not own.
    /// </summary>
    public static CacheData<int, int> Icon { get; } = new(static id => id);
    public static CacheData<int, int> ProfileLabel { get; } = new(static id => id);
    public static CacheData<int, int> Phrase { get; } = new(static id => id);

    /// <summary>The phrases by their slots; one may stand in several.</summary>
    public static CacheData<int, int> PhraseList { get; } = new(static id => id);
    public static CacheData<int, structure.CardInfo> Card { get; } = new(static card => card.cardId);
    public static CacheData<int, structure.TicketInfo> Ticket { get; } = new(static ticket => ticket.id);

    /// <summary>A deck may name a card that this client's table does not know yet. It keeps that id: screens show a stand-in.</summary>
    public static CacheData<int, structure.DeckInfo> Deck { get; } = new(static deck => deck.index);

    /// <summary>A new day of the server brings new free draws.</summary>
    public static IObservable<Unit> GetCardGacha(bool useCache) => CardGacha.Load(
        useCache,
        static () => Request(new ReqGetCardGachaList()),
        static answer => answer.gacha,
        static () => CardGacha.LastUpdate.Date != ServerDateTime.Today());

    /// <summary>
    /// No rule for age here: with useCache, a list loaded once serves until it is cleared.
    /// </summary>
    public static IObservable<Unit> GetHeroGacha(bool useCache) =>
        HeroGacha.Load(useCache, static () => Request(new ReqGetHeroGachaList()), static answer => answer.gacha);

    public static IObservable<Unit> GetHero(bool useCache) =>
        Hero.Load(useCache, static () => Request(new ReqGetHeroList()), static answer => answer.hero);

    public static IObservable<Unit> GetIcon(bool useCache) =>
        Icon.Load(useCache, static () => Request(new ReqGetIcon()), static answer => answer.iconIdList);

    public static IObservable<Unit> GetProfileLabel(bool useCache) =>
        ProfileLabel.Load(useCache, static () => Request(new ReqGetProfileLabel()), static answer => answer.profileLabel);

    public static IObservable<Unit> GetPhrase(bool useCache) =>
        Phrase.Load(useCache, static () => Request(new ReqGetPhrase()), static answer => answer.phraseIdList);

    /// <summary>
    /// The list keeps repeats: 7, 3, 7 stays three slots, though the map holds two ids. Put and
    /// Remove rebuild the list from the map and would leave two.
    /// </summary>
    public static IObservable<Unit> GetPhraseList(bool useCache) =>
        PhraseList.Load(useCache, static () => Request(new ReqGetPhraseList()), static answer => answer.phraseIdList);

    public static IObservable<Unit> GetCard(bool useCache) =>
        Card.Load(useCache, static () => Request(new ReqGetCardList()), static answer => answer.card);

    public static IObservable<Unit> GetTicket(bool useCache) =>
        Ticket.Load(useCache, static () => Request(new ReqGetTicket()), static answer => answer.ticketList);

    public static IObservable<Unit> GetDeck(bool useCache) =>
        Deck.Load(useCache, static () => Request(new ReqGetDeckList()), static answer => answer.deck);

    /// <summary>
    /// User must be set before the answer arrives, because the store step writes into it.
    /// </summary>
    public static IObservable<Unit> GetFavoriteIcons() =>
        LoadOnDemand.Ask(static () => Request(new ReqGetFavoriteIcon()), static answer => Replace(User!.favoriteIcon, answer.favoriteIcon));

    public static IObservable<Unit> GetFavoriteProfileLabels() => LoadOnDemand.Ask(
        static () => Request(new ReqGetFavoriteProfileLabel()),
        static answer => Replace(User!.favoriteProfileLabel, answer.favoriteProfileLabel));

    /// <summary>
    /// Builds the list anew from the loaded CardGacha records, so call it again after they change.
    /// </summary>
    public static void CalcNextFreeCardGachaPlayableDate()
    {
        NextFreeCardGachaPlayableDates.Clear();
        // Without the table the list stays empty rather than keeping old dates.
        if (!KyMasterDataCardGacha.IsValid) return;
        foreach (KyMasterDataCardGachaRecord row in KyMasterDataCardGacha.GetEnableRecordList() ?? [])
        {
            // Both must match. Last played at 08:00 with a type_param1 of 24 gives 08:00 the next
            // day; a gacha without a play record adds no date, and a date already past is kept.
            bool isFreeWithTime = row.type == (int)MASTER_GACHA_ID.GACHA_TYPE_TIME && row.currency == (int)MASTER_GACHA_ID.GACHA_MB_FREE;
            if (isFreeWithTime && CardGacha.Get(row.id) is { } played)
                NextFreeCardGachaPlayableDates.Add(ServerDateTime.FromUnixTime(played.last_play_date).AddHours(row.type_param1));
        }
    }

    public static void AddTicket(structure.TicketInfo add)
    {
        // The count is added, not replaced: 3 owned and 2 added make 5. The cached record changes
        // in place, while a new kind goes through Put, which empties the list handed out before.
        if (Ticket.Get(add.id) is { } owned) owned.count += add.count;
        else Ticket.Put(add);
    }

    /// <summary>A deck with the records of its cards; none for a card that the player does not have.</summary>
    public static structure.BattleDeckInfo BattleDeck(int deckNo) => Deck.Get(deckNo) is not { } deck ? new() : new()
    {
        card1 = Card.Get(deck.card1),
        card2 = Card.Get(deck.card2),
        card3 = Card.Get(deck.card3),
        card4 = Card.Get(deck.card4),
    };

    private static void ClearContent()
    {
        // Clear also resets LastUpdate, so the next load asks the server even with useCache.
        CardGacha.Clear();
        HeroGacha.Clear();
        Hero.Clear();
        Icon.Clear();
        ProfileLabel.Clear();
        Phrase.Clear();
        PhraseList.Clear();
        Card.Clear();
        Ticket.Clear();
        Deck.Clear();
    }
}
