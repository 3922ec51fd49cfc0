using Main;
using Main.Abatar.CardGacha;
using Main.CacheData;

namespace Game.Tests;

/// <summary>The cards of the day, in the home scene.</summary>
public sealed class ExchangeScreenTests
{
    private const int ForAllRanks = 2, CardTickets = 2;

    [Test]
    public void A_day_that_ends_on_the_screen_brings_its_offers_and_costs_nothing()
    {
        using var visit = new HomeVisit();
        visit.Walk(HomeVisit.SignUp);
        visit.Walk(HomeVisit.FirstPages);
        visit.Walk("""
            tap Header/ToShop
            tap ¥1,500
            tap @PURCHASE.TX_STORE_BUY
            tap ButtonOk
            tap SimpleRewardGet/ButtonClose
            tap ButtonClose
            tap ButtonGacha
            until CardGachaList
            wait 60
            """);
        int[] former = Offers(out int tickets);
        for (List<int> next = [former[ForAllRanks]]; next.Contains(former[ForAllRanks]);)
        {
            visit.World.Calendar.Ahead += TimeSpan.FromDays(1);
            next.Clear();
            Network.WebSocket.ObservableSocket.Request(new message.ReqGetDailyExchangeCard()).Subscribe(offer => next.AddRange(offer.cardId));
            visit.World.Until(() => next.Count > 0, "that day's offers are known");
        }
        Exchange();
        Assert.That(BattleStage.Texts(), Has.Member(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_GACHA_NEW_DAY)));
        visit.Walk("tap ButtonOk\nwait 60");
        int[] present = Offers(out int left);
        Assert.That((present.Except(former).Any(), left), Is.EqualTo((true, tickets)));

        int copies = ObservableUserData.Card.Get(present[ForAllRanks])?.count ?? 0;
        Exchange();
        Offers(out left);
        Assert.That((left, ObservableUserData.Card.Get(present[ForAllRanks])!.count), Is.EqualTo((tickets - 4, copies + 1)));

        void Exchange()
        {
            BattleStage.Find<CardSelectionList>()!.Components[ForAllRanks].exchangeButton.button.Click.Raise();
            visit.Walk("tap ButtonOk\nwait 20");
        }
    }

    [Test]
    public void Tickets_that_were_spent_in_another_window_of_the_game_are_gone_here_too()
    {
        using var visit = new HomeVisit();
        visit.Walk(HomeVisit.SignUp);
        visit.Walk(HomeVisit.FirstPages);
        visit.Walk("tap ButtonGacha\nuntil CardGachaList\nwait 60");
        ObservableUserData.Ticket.Put(new structure.TicketInfo { id = CardTickets, count = 1 });
        FooterMenu.Instance.GachaMenuView!.PlayCardGacha(gachaId: 30, pattern: 1, isType1: true);
        visit.Walk("tap ButtonOk\nuntil @NETWORK.ERROR_MONEY_INSUFFICIENT\nwait 15\ntap ButtonOk\nuntil SNSMenu/Mission within 1500\nwait 60");
        Assert.That(ObservableUserData.Ticket.Get(CardTickets)?.count ?? 0, Is.Zero);
    }

    private static int[] Offers(out int tickets)
    {
        tickets = ObservableUserData.Ticket.Get(CardTickets)!.count;
        return [.. FooterMenu.Instance.GachaMenuView!.LineUpItems.Select(static offer => offer.CardId)];
    }
}
