/*
 * Answers what a player asks about card gachas: the draws noted so far, the tickets held, and a
 * new draw. Play checks the gacha, its pattern, its time and its price, and then takes the
 * payment, gives the cards and counts the draws towards rewards. One answer object passes through
 * these steps, and each adds its part. The balances are filled in last, when nothing changes them
 * any more.
 */
using message;
using packet;
using Servers.Game.Requests;
using Servers.Game.Rewards;
using Servers.Game.Social;
using Servers.Storage;
using structure;
using Vandrix;
using static Vandrix.MASTER_GACHA_ID;

namespace Servers.Game.Draws;

/// <summary>The gachas of cards. A draw is made only on the very terms that the player was shown.</summary>
internal static class CardDrawRequests
{
    private const string Reason = "card draw";

    /// <summary>
    /// Lists the player's stored counters, not the gachas on offer. A gacha gets its entry when
    /// Count stores the first draw.
    /// </summary>
    public static ResGetCardGachaList GetList(Call call, ReqGetCardGachaList request) =>
        new ResGetCardGachaList().With(static answer => answer.gacha, call.Player.CardDraws.All());

    public static ResGetTicket GetTickets(Call call, ReqGetTicket request) =>
        new ResGetTicket().With(static answer => answer.ticketList, call.Player.Tickets.All());

    /// <summary>
    /// The checks of the request stand before Pay, so a wrong gacha, pattern or price is refused
    /// before anything is charged.
    /// </summary>
    public static ResPlayCardGacha Play(Call call, ReqPlayCardGacha request)
    {
        Account player = call.Player;
        var terms = new GachaTerms(call);
        KyMasterDataCardGachaRecord gacha = terms.CardGacha(row => row.id == request.gachaId);
        Refuse.Unless((MASTER_GACHA_ID)gacha.type is not (GACHA_TYPE_SELECTION or GACHA_TYPE_SEPARATOR));
        KyMasterDataCardGachaTableRecord pattern = terms.PatternOf(gacha);
        CardGacha? played = player.CardDraws.Find(gacha.id);
        // The pattern may have changed since the player saw the list; the request then names the
        // old one and is refused as out of term. The earlier draws, none at first, count for the
        // window too.
        Refuse.Unless(request.pattern == pattern.pattern && PlayWindow.Of(gacha, played, terms.Now).IsOpen, Result.ERROR_OUT_OF_TERM);

        // A first draw starts with fresh counters. Count later raises and stores this same object.
        var answer = new ResPlayCardGacha { gachaInfo = played ?? new CardGacha { gachaId = gacha.id } };
        Treasury treasury = call.TreasuryOf(player, Reason);
        // Must precede Pay, which takes the cost from the request: this is where that cost is
        // compared with the table.
        int ticketId = TicketOf(terms.PriceOf(gacha), request);
        if (GachaTerms.Pay(treasury, gacha.currency, request.cost, ticketId) is { } left) answer.useTicketInfo.Add(left);
        GiveCards(call, treasury, pattern, request.playNum, answer);
        Count(call, gacha, request.playNum, answer);
        call.MissionsOf(player).Advance(MASTER_MISSION_ID.TYPE_GACHA, request.playNum);

        answer.totalBattleExp = player.User.battleExp;
        answer.moneyCharge = player.User.moneyCharge;
        answer.moneyFree = player.User.moneyFree;
        answer.ticketHeroGacha = player.User.ticketHeroGacha;
        return answer;
    }

    /// <summary>That of the button which makes so many draws for this price. There must be one.</summary>
    private static int TicketOf(KyMasterDataCardGachaPriceRecord price, ReqPlayCardGacha request)
    {
        (int, int) wish = (request.playNum, request.cost);
        // Count and cost must fit the same button. With 1 for 300 and 10 for 3000, a wish of 10
        // for 300 matches neither. A count of 0 is refused even if an unused button has zeros.
        bool isFirst = wish == (price.button1_count, price.button1_price);
        Refuse.Unless(request.playNum > 0 && (isFirst || wish == (price.button2_count, price.button2_price)));
        return isFirst ? price.button1_ticket : price.button2_ticket;
    }

    /// <summary>The copies of one card are one entry of the answer.</summary>
    private static void GiveCards(
        Call call, Treasury treasury, KyMasterDataCardGachaTableRecord pattern, int count, ResPlayCardGacha answer)
    {
        CardOdds odds = CardOdds.Of(call.Tables, pattern, (int)call.Player.User.mostBattleRank, call.Now);
        Refuse.Unless(odds.Tiers.Length > 0, Result.ERROR_OUT_OF_TERM);
        // For 10 cards, draws 1 to 9 use the plain odds and the tenth the assured ones. For 9 or
        // fewer the last draw is like the rest.
        CardOdds lastOdds = count >= CardOdds.AssuringCount ? odds.Assured : odds;
        answer.fixedResult = lastOdds.Promise;
        // Drawn lazily, while CountBy reads it. Go through it once only, for a second pass would
        // draw other cards.
        IEnumerable<KyMasterDataCardRecord> drawn =
            Enumerable.Range(1, count).Select(number => (number == count ? lastOdds : odds).Draw(call.Server.Settings.Chance));
        foreach ((KyMasterDataCardRecord card, int copies) in drawn.CountBy(static card => card))
        {
            CardPrize prize = CardPrize.Give(treasury, card, copies, pattern.energy_rate);
            // If the player now owns just as many as were given, there were none before, so the
            // card is new: 2 of 2 is new, 2 of 3 is not.
            if (prize.Owned.count == copies) Achievements.NoteNewCard(call, card, prize.Owned);
            // Shows the copies from this draw, while forUpdate has the card as it is now owned.
            // The four lists get one entry each per card, so their positions match.
            answer.forEffect.Add(new CardInfo { cardId = card.id, count = copies, limitBreak = prize.Owned.limitBreak });
            answer.forUpdate.Add(prize.Owned);
            answer.addBbattleExp.Add(prize.Energy);
            answer.addBattleExpPrime.Add(prize.Bonus);
        }
    }

    /// <summary>Notes the draws, and gives the rewards that they have counted down to.</summary>
    private static void Count(Call call, KyMasterDataCardGachaRecord gacha, int draws, ResPlayCardGacha answer)
    {
        Grants grants = call.GrantsFor(call.Player, Reason);
        // Returns what is left towards the next reward. With 8 counted, 10 needed and 10 draws, 18
        // gives one reward and leaves 8. Below 1 there is no reward, and the loop would not end. A
        // reward that cannot be given still uses up its draws, but is not listed.
        int CountOn(int counted, int needed, int rewardId)
        {
            if (needed < 1) return 0;
            for (counted += draws; counted >= needed; counted -= needed)
                if (grants.TryGive(rewardId)) answer.getRewardId.Add(rewardId);
            return counted;
        }

        CardGacha played = answer.gachaInfo!;
        played.total_count += draws;
        played.last_play_date = call.Now;
        played.current_count = CountOn(played.current_count, gacha.ticket_reward_num, gacha.ticket_reward_id);
        played.current_count2 = CountOn(played.current_count2, gacha.ticket_reward_num2, gacha.ticket_reward_id2);
        call.Player.CardDraws.Put(played);
        // After both counters, so that the tickets from either reward are included.
        answer.getTicketInfo.AddRange(grants.Overwrite().heroGachaTicketInfo);
        // The client stores the tickets that were used last, and they may be of a kind that has just been given.
        foreach (TicketInfo used in answer.useTicketInfo) used.count = call.Player.Tickets.Find(used.id)!.count;
    }
}
