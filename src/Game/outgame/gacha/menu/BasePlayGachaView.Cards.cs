/*
 * Takes a card draw from the pressed button to its reveal. PlayCardGacha chooses the payment check
 * by the gacha's currency and hands it Play, which sends the request once the player agrees; a
 * free draw is sent at once. OnCardsDrawn then puts cards, money, tickets and medals into the
 * caches, mixes the result and lays it into MainViewArgs. The event comes last, so that its
 * listeners find all of this in place.
 */
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using static Vandrix.MASTER_GACHA_ID;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Abatar;

public abstract partial class BasePlayGachaView
{
    public void PlayCardGacha(ReqPlayCardGacha req)
    {
        void Play() => _PlayCardGacha(req);

        // An unknown gacha gives null and fits no case, so nothing is sent. The same holds for
        // card tickets without a price for the player's rank.
        switch ((MASTER_GACHA_ID?)KyMasterDataCardGacha.GetRecordById(req.gachaId)?.currency)
        {
            case GACHA_MB_NORMAL: CheckMoney(GACHA_MB_NORMAL, req.cost, TX_HOME_GACHA_CONFIRM_BITMONEY01, Play); break;
            case GACHA_MB_PAID: CheckMoney(GACHA_MB_PAID, req.cost, TX_HOME_GACHA_CONFIRM_BITMONEY00, Play); break;
            case GACHA_MB_CARDTICKET when KyMasterDataCardGachaPrice.GetRecord(req.gachaId, Rank) is { } price:
                CheckTickets(TicketOf(price, req), req.cost, TX_HOME_GACHA_CONFIRM_TICKET01, TX_HOME_GACHA_NO_CARD_TICKET, Play);
                break;
            case GACHA_MB_FREE: Play(); break;
        }
    }

    /// <summary>Without any check.</summary>
    public void _PlayCardGacha(ReqPlayCardGacha req) =>
        ObservableSocket.Request(req).HoldTaps().Subscribe(res => OnCardsDrawn(req, res), GachaPayment.TellFailure).BindTo(this);

    /// <summary>That of the button which was pressed: two buttons may have one price and different tickets.</summary>
    private static int TicketOf(KyMasterDataCardGachaPriceRecord price, ReqPlayCardGacha req)
    {
        // Cost and number of draws must both fit. If both buttons cost 10 but give 1 and 3 cards,
        // a request for 3 takes the second ticket. A request that fits neither gets ticket id 0.
        if (req.cost == price.button1_price && req.playNum == price.button1_count) return price.button1_ticket;
        return req.cost == price.button2_price && req.playNum == price.button2_count ? price.button2_ticket : 0;
    }

    private static void StoreCards(ResPlayCardGacha res)
    {
        bool hasNew = false;
        // Pairs the two lists by position: the stock after the draw with the card as drawn.
        foreach ((structure.CardInfo owned, structure.CardInfo drawn) in res.forUpdate.Zip(res.forEffect))
        {
            ObservableUserData.Card.Put(owned);
            // Equal counts mean that the whole stock comes from this draw: 1 owned and 1 drawn is
            // new, 4 owned and 1 drawn is not.
            if (owned.count != drawn.count) continue;
            ObservableUserData.DeckNewCardIdList.Add(owned.cardId);
            hasNew = true;
        }
        if (hasNew) KySave.SaveHomeNewCardId(ObservableUserData.DeckNewCardIdList);
    }

    private static void StoreGoods(ResPlayCardGacha res)
    {
        User.battleExp = res.totalBattleExp;
        User.moneyCharge = res.moneyCharge;
        User.moneyFree = res.moneyFree;
        TakeMedals(res.userMedalInfo);
        User.ticketHeroGacha = res.ticketHeroGacha;
        // Used tickets are put after those received, so a ticket in both lists ends with its entry
        // from useTicketInfo.
        foreach (structure.TicketInfo tickets in res.getTicketInfo.Concat(res.useTicketInfo)) ObservableUserData.Ticket.Put(tickets);
        temprewardids.AddRange(res.getRewardId);
        // Sorts the whole shared list, with ids noted before this draw, so equal rewards lie side
        // by side.
        temprewardids.Sort();
    }

    /// <summary>So that the assured card is not always the last. Lists that do not run in step stay as they are.</summary>
    private static void Shuffle(ResPlayCardGacha res)
    {
        // Entries at one index of the four lists belong to the same card. Each swap must therefore
        // be made in all four, or a card would show another card's experience.
        int count = res.forEffect.Count;
        if (res.addBbattleExp.Count != count || res.forUpdate.Count != count || res.addBattleExpPrime.Count != count) return;
        for (int i = 0; i < count; i++)
        {
            // May equal i, in which case the swaps change nothing.
            int other = Randoms.Range(0, count);
            Swap(res.forEffect, i, other);
            Swap(res.addBbattleExp, i, other);
            Swap(res.forUpdate, i, other);
            Swap(res.addBattleExpPrime, i, other);
        }

        static void Swap<T>(List<T> list, int a, int b) => (list[a], list[b]) = (list[b], list[a]);
    }

    private void OnCardsDrawn(ReqPlayCardGacha req, ResPlayCardGacha res)
    {
        StoreCards(res);
        StoreGoods(res);
        if (res.gachaInfo is { } played) ObservableUserData.CardGacha.Put(played);
        ObservableUserData.CalcNextFreeCardGachaPlayableDate();
        FooterMenu.Instance.SetRedrawFlgViewCard();
        Shuffle(res);
        MainViewArgs args = MainViewArgs.Instance;
        args.ReqPlayCardGacha = req;
        args.ResPlayCardGacha = res;
        // Set back to the first card, as the arguments are shared and may hold the index of an
        // earlier draw.
        args.GachaCardIndex = 0;
        (req.playNum == 1 ? onResPlayCardGachaSingle : onResPlayCardGachaMulti).Raise();
    }
}
