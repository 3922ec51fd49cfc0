/*
 * Plays the card and hero draws and the daily exchange through a client, and checks answers,
 * prices and refusals against known ids. A fresh player signs up before each test, gets his goods
 * through Give, and has his account compared with his ledger afterwards. Two tests stop the server
 * in between, to show that a repeated request is not charged twice and that a killed server leaves
 * cards and payments in step. Draws that depend on time are reached by moving the clock with Pass.
 */
using message;
using packet;
using Servers.Game.Draws;
using Servers.Storage;
using static packet.Result;

namespace Servers.Tests;

/// <summary>The gachas and the exchange, with the ids and prices of the game's own tables.</summary>
public sealed class DrawTests : ServerFixture
{
    private const int First = 1, Tide = 10, Market = 20, Tickets = 30, Morning = 50, HeroTicket = 1, CardTicket = 2, ChoiceTicket = 5;

    /// <summary>The rarest cards have only Sundays.</summary>
    private const int DaysUntilAllWereOffered = 100;

    private TestClient _player = null!;

    [SetUp]
    public void SignUp() => _player = Player();

    /// <summary>
    /// Holds for each test of the class: goods must come in through Give, which books them, and a
    /// test that stops the server has to start it again before it ends.
    /// </summary>
    [TearDown]
    public void Audit() => Servers.AssertBalanced(_player.UserId);

    /// <summary>
    /// The cost is the price that the client claims. The server refuses one that differs from its
    /// tables, so a test has to name the right price even where it expects another error.
    /// </summary>
    private static ReqPlayCardGacha Cards(int gacha, int count = 1, int cost = 0, int pattern = 1) =>
        new() { gachaId = gacha, pattern = pattern, playNum = count, cost = cost };

    private static ReqPlayHeroGacha Hero(int gacha, int cost = 0) => new() { gachaId = gacha, pattern = 1, playNum = 1, cost = cost };

    [Test]
    public void A_draw_on_other_terms_than_the_tables_is_refused_and_costs_nothing()
    {
        // With 199 gems the player is one short of the hero draw for 200, yet could pay the wrong
        // price of 199; that one must fail as a bad parameter and not for lack of money. The
        // morning draw costs 30 and is still refused as too dear, because these gems are free ones
        // and it takes paid ones.
        Servers.Give(_player.UserId, static gift => gift.GiveFreeMoney(199));
        var before = Servers.Owned(_player.UserId);
        (Protocol.IMessage<Rpc>, Result)[] cases =
        [
            (Cards(Market, 10, 30), ERROR_BAD_PARAMERTER), (Cards(Market, 1, -30), ERROR_BAD_PARAMERTER),
            (Cards(Tide, 0), ERROR_BAD_PARAMERTER), (Cards(91, 1, 4), ERROR_BAD_PARAMERTER),
            (Cards(Market, 1, 30, pattern: 2), ERROR_OUT_OF_TERM), (Cards(77), ERROR_OUT_OF_TERM),
            (Cards(Market, 10, 270), ERROR_MONEY_INSUFFICIENT), (Cards(Morning, 3, 30), ERROR_MONEY_INSUFFICIENT),
            (Hero(20, 199), ERROR_BAD_PARAMERTER), (Hero(20, 200), ERROR_MONEY_INSUFFICIENT), (Hero(40, 150), ERROR_OUT_OF_TERM),
        ];
        foreach ((Protocol.IMessage<Rpc> request, Result code) in cases) AssertRefused(_player, request, code);
        // Just the failure is checked here, not its code: the player has no tickets to pay with.
        Assert.That(_player.Exchange(Cards(Tickets, 1, 1)).session!.result, Is.Not.EqualTo(SUCCESS));
        Assert.That(Servers.Owned(_player.UserId), Is.EquivalentTo(before));
    }

    [Test]
    public void The_first_draws_are_served_once_and_the_timed_ones_when_their_time_has_come()
    {
        // Enough for two morning draws at 30. After the first round 30 are left, so the refusal in
        // the second round comes from the time and not from the purse.
        Servers.Give(_player.UserId, static gift => gift.GivePaidMoney(60));
        ReqPlayCardGacha[] draws = [Cards(First), Cards(Tide), Cards(Morning, 3, 30)];
        // Sends the three draws in order and writes one sign for each, so "-++" means that the
        // first was refused and the other two were served.
        string Served() => string.Concat(draws.Select(draw => _player.Exchange(draw).session!.result == SUCCESS ? '+' : '-'));
        void Wait(double hours)
        {
            Pass(TimeSpan.FromHours(hours));
            _player.Authenticate();
        }

        _player.Ask(Hero(First));
        Assert.That(_player.Ask(new ReqGetHeroGachaList()).gacha.Single().total_count, Is.EqualTo(1));
        AssertRefused(_player, Hero(First), ERROR_OUT_OF_TERM);
        // The left call runs before the right one, so the same three draws are served and then
        // refused.
        Assert.That((Served(), Served()), Is.EqualTo(("+++", "---")));
        // The waits add up: after 7.9 hours the Tide draw is still closed, and after 16.1 more, 24
        // in all, it and the morning draw are open again. The first draw stays spent.
        Wait(7.9);
        AssertRefused(_player, Cards(Tide), ERROR_OUT_OF_TERM);
        Wait(16.1);
        Assert.That(Served(), Is.EqualTo("-++"));
    }

    [Test]
    public void Ten_cards_hold_a_rare_one_take_free_gems_first_and_count_down_to_tickets()
    {
        // 8100 paid and 300 free gems make 8400; thirty rounds at 270 take 8100 of them. Round 1
        // is paid from the free gems and leaves 30, round 2 takes those 30 and 240 paid ones, and
        // from then on the free gems stay at 0.
        Servers.Give(_player.UserId, static gift => gift.GivePaidMoney(8100));
        Servers.Give(_player.UserId, static gift => gift.GiveFreeMoney(300));
        for (int round = 1; round <= 30; round++)
        {
            ResPlayCardGacha answer = _player.Ask(Cards(Market, 10, 270));
            int best = Servers.Read(call =>
                answer.forEffect.Max(card => call.Tables.Cards.recordList.Find(row => row.id == card.cardId)!.star_max));
            // The counts are summed, not the lines, so a line may stand for several copies of a
            // card.
            Assert.That((answer.forEffect.Sum(static card => card.count), best >= 3), Is.EqualTo((10, true)));
            Assert.That((answer.moneyFree, answer.moneyFree + answer.moneyCharge), Is.EqualTo((round == 1 ? 30 : 0, 8400 - round * 270)));
            // One reward falls due every second round, that is every 20 cards, and another every
            // sixth, every 60. Round 6 therefore brings two.
            Assert.That(answer.getRewardId, Has.Count.EqualTo((round % 2 == 0 ? 1 : 0) + (round % 6 == 0 ? 1 : 0)));
        }
        // Thirty rounds hold fifteen even ones, with one hero ticket for each.
        Assert.That(Servers.Owned(_player.UserId)[(Goods.Ticket, HeroTicket)], Is.EqualTo(15));
    }

    [Test]
    public void A_draw_that_is_sent_again_after_a_restart_of_the_server_gets_its_first_answer()
    {
        // Enough for two draws at 270, so a repeat that was wrongly taken for a new draw would
        // succeed and show up in the goods below.
        Servers.Give(_player.UserId, static gift => gift.GiveFreeMoney(600));
        ResPlayCardGacha first = _player.Ask(Cards(Market, 10, 270));
        var owned = Servers.Owned(_player.UserId);
        Servers.Stop();
        Servers.Start();
        _player.Connect();
        // The old request id marks this as the same request. Without it the call would be a new
        // draw with a price of its own.
        ResPlayCardGacha second = _player.Ask(Cards(Market, 10, 270), _player.LastRequestId);
        Assert.That(Protocol.VdxSerializer.Encode(second), Is.EqualTo(Protocol.VdxSerializer.Encode(first)));
        Assert.That(Servers.Owned(_player.UserId), Is.EquivalentTo(owned));
    }

    [Test]
    public void A_server_that_is_killed_among_draws_has_taken_the_price_of_each_card_that_it_has_given()
    {
        Servers.Give(_player.UserId, static gift => gift.GiveFreeMoney(100_000));
        // The server under test must let go of the data folder before ServerProgram opens it as a
        // process of its own.
        Servers.Stop();
        foreach (int awaited in new[] { 1, 3, 11 })
        {
            using var server = new ServerProgram(Settings.DataFolder);
            TestClient client = server.Connect(_player.Sno);
            client.Authenticate();
            client.LogIn();
            // Sends far more draws than it waits for, so that the process ends at the close of the
            // loop's body while draws may still be under way.
            for (int i = 0; i < 60; i++) client.Send(Rpc.Of(Cards(Market, 10, 270)));
            for (int i = 0; i < awaited; i++) Assert.That(client.Take().session!.result, Is.EqualTo(SUCCESS));
        }
        Servers.Start();
        long cards = Servers.Booked(_player.UserId, Goods.Card, "card draw");
        // The answered draws alone, 1 + 3 + 11 = 15 of ten cards, make 150 cards; draws that were
        // booked but not yet answered may add more. Ten cards for 270 are 27 a card, so the ledger
        // must show exactly that much taken for the number given.
        Assert.That((cards >= 150, Servers.Booked(_player.UserId, Goods.FreeMoney, "card draw")), Is.EqualTo((true, cards * -27)));
    }

    [Test]
    public void What_the_day_offers_is_exchanged_once_and_every_card_and_hero_has_its_day()
    {
        Servers.Give(_player.UserId, static gift => gift.GiveTickets(CardTicket, 8));
        Servers.Give(_player.UserId, static gift => gift.GiveTickets(ChoiceTicket, 2));
        Grant(_player, static account => account.User.mostBattleRank = Enum.GetValues<structure.BattleRank>().Max());
        int cardId = _player.Ask(new ReqGetDailyExchangeCard()).cardId[0];
        // An exchange costs 4 of the 8 tickets. The 4 that are left would pay for another, so the
        // refusal below is due to the day's limit.
        Assert.That(_player.Ask(new ReqExchangeCard { cardId = cardId }).ticketInfo!.count, Is.EqualTo(4));
        Assert.That(_player.Ask(new ReqGetDailyExchangeCard()).exchangedCardId, Is.EqualTo(new[] { cardId }));
        AssertRefused(_player, new ReqExchangeCard { cardId = cardId }, ERROR_ALREADY_RECIEVED);
        AssertRefused(_player, new ReqExchangeCard { cardId = 100001 }, ERROR_OUT_OF_TERM);

        // Both lists of wanted ids are read before the loop moves the clock, since what is offered
        // depends on the time.
        int[] cards = Servers.Read(static call =>
            CardOdds.Offered(call.Tables, call.Now)
                .Where(static card => card.star_max >= KyMasterDataCard.RARITY_SR)
                .Select(static card => card.id)
                .ToArray());
        int[] heroes = Servers.Read(static call =>
            HeroOdds.Offered(call.Tables, call.Now).Select(static row => row.hero_id).Distinct().ToArray());
        HashSet<int> offered = [];
        bool hasTakenHero = false;
        for (int day = 0; day < DaysUntilAllWereOffered; day++)
        {
            ResGetDailyExchangeHero hero = _player.Ask(new ReqGetDailyExchangeHero());
            offered.UnionWith([hero.heroId, .. _player.Ask(new ReqGetDailyExchangeCard()).cardId]);
            // Takes the first hero that the player lacks, and just that one: of two choice tickets
            // one remains, and a second try on the same day is refused although it could be paid.
            if (!hero.isPossessed && !hasTakenHero)
            {
                hasTakenHero = _player.Ask(new ReqExchangeHero { heroId = hero.heroId }).ticketInfo!.count == 1;
                AssertRefused(_player, new ReqExchangeHero { heroId = hero.heroId }, ERROR_ALREADY_RECIEVED);
            }
            Pass(TimeSpan.FromDays(1));
            _player.Authenticate();
        }
        Assert.That(hasTakenHero);
        // Cards and heroes were gathered in one set, so both lists are checked at once.
        Assert.That(offered, Is.SupersetOf(cards.Concat(heroes)));
    }
}
