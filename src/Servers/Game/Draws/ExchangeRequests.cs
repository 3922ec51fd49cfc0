/*
 * Answers the requests that show the day's cards and hero and those that exchange tickets for
 * them. The offer itself is not stored: CardsOfTheDay and HeroOfTheDay work it out anew on each
 * call from the server day and the tables, so the list and the check on taking agree within one
 * day. TakeCard and TakeHero go through all their refusals before the treasury takes tickets, so a
 * refused request costs nothing. A card is held to once a day by a counter of the player, a hero
 * by being owned already.
 */
using message;
using packet;
using Servers.Game.Requests;
using Servers.Storage;
using structure;
using Vandrix;
using static Vandrix.KyMasterDataCard;

namespace Servers.Game.Draws;

/// <summary>The cards and the hero of the day, the same for all players. They come round in turn, so that each has its day.</summary>
internal static class ExchangeRequests
{
    private const string Reason = "exchange";

    /// <summary>
    /// Of a day's cards, the place of the one that asks for no rank, so that a newcomer always finds one to take, and that of Sunday's UR.
    /// </summary>
    private const int Places = 4, PlaceForAll = 2, PlaceOfRarest = 0, DaysOfWeek = 7;

    public static ResGetDailyExchangeCard GetCards(Call call, ReqGetDailyExchangeCard request)
    {
        int[] ids = [.. CardsOfTheDay(call).Select(static card => card.id)];
        return new ResGetDailyExchangeCard()
            .With(static answer => answer.cardId, ids)
            .With(static answer => answer.exchangedCardId, ids.Where(id => IsTakenToday(call, id)));
    }

    public static ResExchangeCard TakeCard(Call call, ReqExchangeCard request)
    {
        Account player = call.Player;
        var terms = new GachaTerms(call);
        KyMasterDataCardGachaRecord gacha = terms.CardGacha(static row => row.type == (int)MASTER_GACHA_ID.GACHA_TYPE_SELECTION);
        KyMasterDataCardGachaPriceRecord price = terms.PriceOf(gacha);
        // The offer is worked out again here, so a card from a list fetched before the day changed
        // is refused.
        KyMasterDataCardRecord card =
            Refuse.UnlessThere(CardsOfTheDay(call).Find(offered => offered.id == request.cardId), Result.ERROR_OUT_OF_TERM);
        Refuse.Unless(card.get_rank <= (int)player.User.mostBattleRank, Result.ERROR_NOT_PERMISSION);
        Refuse.Unless(!IsTakenToday(call, card.id), Result.ERROR_ALREADY_RECIEVED);

        Treasury treasury = call.TreasuryOf(player, Reason);
        var answer = new ResExchangeCard { ticketInfo = treasury.TakeTickets(price.button1_ticket, price.button1_price) };
        (answer.forUpdate, answer.addBattleExp, answer.addBattleExpPrime) =
            CardPrize.Give(treasury, card, copies: 1, terms.PatternOf(gacha).energy_rate);
        answer.totalBattleExp = player.User.battleExp;
        // The counter holds the day and not a number of times, so nothing has to reset it:
        // tomorrow's day no longer equals it.
        player.Counters[DayTaken(card.id)] = ServerDay.Of(call.Now);
        return answer;
    }

    public static ResGetDailyExchangeHero GetHero(Call call, ReqGetDailyExchangeHero request)
    {
        int heroId = HeroOfTheDay(call);
        return new ResGetDailyExchangeHero { heroId = heroId, isPossessed = call.Player.Heroes.Find(heroId) is not null };
    }

    public static ResExchangeHero TakeHero(Call call, ReqExchangeHero request)
    {
        var terms = new GachaTerms(call);
        KyMasterDataHeroGachaRecord gacha = terms.HeroGacha(static row => row.IsSelection());
        KyMasterDataHeroGachaPriceRecord price = terms.PriceOf(gacha);
        Refuse.Unless(request.heroId == HeroOfTheDay(call), Result.ERROR_OUT_OF_TERM);
        Refuse.Unless(call.Player.Heroes.Find(request.heroId) is null, Result.ERROR_ALREADY_RECIEVED);

        Treasury treasury = call.TreasuryOf(call.Player, Reason);
        var answer = new ResExchangeHero { ticketInfo = treasury.TakeTickets(price.ticket_id, price.price) };
        treasury.GiveHero(request.heroId);
        answer.userMedalInfo = treasury.GiveMedals(request.heroId, 1);
        return answer;
    }

    private static string DayTaken(int cardId) => $"day of exchanging card {cardId}";
    private static bool IsTakenToday(Call call, int cardId) => call.Player.Counters[DayTaken(cardId)] == ServerDay.Of(call.Now);

    /// <summary>
    /// The price draws an SR every other time: nothing more common is worth it, and a UR each day would leave none to be drawn.
    /// </summary>
    private static List<KyMasterDataCardRecord> CardsOfTheDay(Call call)
    {
        // One value for all places. It serves as a running number, and the remainder by the length
        // of a selection turns it into an index.
        int day = ServerDay.Of(call.Now);
        bool isSunday = ServerDay.WallClock(call.Now).DayOfWeek == DayOfWeek.Sunday;
        List<KyMasterDataCardRecord> offer = [];
        for (int place = 0; place < Places; place++)
        {
            bool isRarest = isSunday && place == PlaceOfRarest;
            // Except leaves out what earlier places took, so no card comes twice, and later places
            // count in a shorter array. With 7 SR cards, day 10 takes index 3 of 7 for the first
            // place and index 4 of the remaining 6 for the second.
            KyMasterDataCardRecord[] cards = [.. CardOdds.Offered(call.Tables, call.Now).Except(offer)
                .Where(card => card.star_max == (isRarest ? RARITY_UR : RARITY_SR))
                .Where(card => place != PlaceForAll || card.get_rank == (int)BattleRank.BATTLE_RANK_F)];
            // A place without candidates is skipped, so the offer can be shorter than Places. The
            // UR goes by the week, since the day moves by 7 between Sundays and with 7 URs would
            // pick the same one each time. Day 700 with 3 URs gives 100 % 3 = 1, and a week later
            // 101 % 3 = 2.
            if (cards.Length > 0) offer.Add(cards[(isRarest ? day / DaysOfWeek : day) % cards.Length]);
        }
        return offer;
    }

    private static int HeroOfTheDay(Call call)
    {
        // Distinct counts a hero once however many costumes are offered, so that none gets more
        // days than another.
        int[] heroes = [.. HeroOdds.Offered(call.Tables, call.Now).Select(static costume => costume.hero_id).Distinct()];
        return heroes[ServerDay.Of(call.Now) % heroes.Length];
    }
}
