/*
 * Spends what the player has gathered, at the end of each visit: first tickets and gems on draws
 * and exchanges, then energy on cards. Loops run until the server's own numbers say that nothing
 * more can be paid, so each request in them has to lower what its condition reads. Try is used
 * where a refusal is expected, Ask elsewhere.
 */
using message;
using structure;
using CardInfo = structure.CardInfo;

namespace Servers.Tests;

/// <summary>Draws, the exchange, and how cards grow.</summary>
internal sealed partial class PlayerLife
{
    private const int HeroTicket = 1, CardTicket = 2, GoldTicket = 3, HeroPrice = 200, TenCards = 10, TenCardsPrice = 270;

    /// <summary>How many levels a card can gain before and with each limit break.</summary>
    private const int FirstLimit = 20, LimitStep = 10, LimitBreaks = 5;

    private int TicketsOf(int id) => Read(call => Mine(call).Tickets.Find(id)?.count ?? 0);

    private void Spend()
    {
        Try(new ReqPlayCardGacha { gachaId = 10, pattern = 1, playNum = 1 });
        while (TicketsOf(GoldTicket) > 0) _me.Ask(new ReqPlayCardGacha { gachaId = 40, pattern = 1, playNum = 1, cost = 1 });
        foreach (int card in _me.Ask(new ReqGetDailyExchangeCard()).cardId)
            if (Try(new ReqExchangeCard { cardId = card }) is not null) _events.Add($"took {card}");
        while (TicketsOf(CardTicket) >= TenCards)
            _me.Ask(new ReqPlayCardGacha { gachaId = 30, pattern = 1, playNum = TenCards, cost = TenCards });
        // Hero and cards are bought as a pair for 200 + 270 = 470 gems: 1000 gems pay for two
        // pairs and leave 60.
        while (_me.User().moneyFree >= HeroPrice + TenCardsPrice)
        {
            _me.Ask(new ReqPlayHeroGacha { gachaId = 20, pattern = 1, playNum = 1, cost = HeroPrice });
            _me.Ask(new ReqPlayCardGacha { gachaId = 20, pattern = 1, playNum = TenCards, cost = TenCardsPrice });
        }
        while (TicketsOf(HeroTicket) > 0) _me.Ask(new ReqPlayHeroGacha { gachaId = 10, pattern = 1, playNum = 1, cost = 1 });
        // Each call reads cards and energy anew and makes one change at most, so the choice of the
        // weakest card is always up to date.
        while (Grow()) { }
    }

    /// <summary>Gives a level, or breaks a limit, to the weakest of the four cards that are worth most.</summary>
    private bool Grow()
    {
        (List<CardInfo> cards, int energy) = Read(call => (Mine(call).Cards.All(), Mine(call).User.battleExp));
        IEnumerable<CardInfo> deck = cards.OrderByDescending(RarityOf).ThenByDescending(static card => card.count).Take(Game.Decks.Size);
        foreach (CardInfo card in deck.OrderBy(static card => card.exp))
        {
            int level = _tables.LevelOf(card);
            // A copy, because the request needs the card both as it is and as it shall become.
            var grown = new CardInfo { cardId = card.cardId, exp = card.exp, limitBreak = card.limitBreak, count = card.count };
            // Two limit breaks allow level 20 + 10 * 2 = 40. A card at its limit needs a break
            // before more levels; after five breaks, or when refused, the next card gets its turn.
            if (level >= FirstLimit + LimitStep * card.limitBreak)
            {
                grown.limitBreak++;
                if (card.limitBreak < LimitBreaks && Try(new ReqReinforceCard { from = card, to = grown }) is not null) return true;
                continue;
            }
            // The table holds total experience, so the price of a level is the difference to what
            // the card has. First throws if the next level has no row.
            grown.exp = _tables.CardLevels.recordList.First(row => row.level == level + 1).Exp(RarityOf(card));
            if (energy >= grown.exp - card.exp && Try(new ReqReinforceCard { from = card, to = grown }) is not null) return true;
        }
        return false;
    }

    private int RarityOf(CardInfo card) => _tables.Cards.GetRecordById(card.cardId)!.star_max;
}
