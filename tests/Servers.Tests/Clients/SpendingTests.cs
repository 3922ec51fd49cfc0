using System.Numerics;
using Engine.Ui;
using Main.CacheData;
using Servers.Storage;
using Zt.Orv.Local;

namespace Servers.Tests.Clients;

/// <summary>A whole game buys and draws while things go wrong: all is paid once and received once.</summary>
public sealed class SpendingTests
{
    private const string OpenStore = "tap Header/ToShop\ntap ¥120\n", Buy = "tap @PURCHASE.TX_STORE_BUY\n";
    private const string AskForTen = """
        tap ButtonGacha
        until CardGachaList/Play1
        wait 30
        touch 270 700
        move 270 500
        move 270 200
        wait 10
        lift
        tap CardGachaList/270

        """;

    private const string Rename = "tap NameField\ntype a\ntap ProfileView/Save\ntap ButtonOk\n";
    private const string ToLastSettings = "tap Header/Menu\nwait 20\ntouch 270 760\nmove 270 600\nmove 270 60\nlift\nwait 30\n";

    private Party _party = null!;
    private Client _client = null!;
    private int _userId;

    private long Bought => _party.Servers.Booked(_userId, Goods.PaidMoney, "purchase");
    private long CardsDrawn => _party.Servers.Booked(_userId, Goods.Card, "card draw");
    private bool IsOrderOpen => _client.Ask(static () =>
        Path.Combine(LocalPlatform.Folder, "orders.json") is var file && File.Exists(file) && File.ReadAllText(file).Contains("gems60"));

    [SetUp]
    public void SignUp()
    {
        _party = new Party { ReusesCode = true };
        _client = _party.Start("Mira")[0];
        _userId = _client.UserId;
    }

    [TearDown]
    public void Audit()
    {
        using Party party = _party;
        party.Servers.AssertBalanced(_userId);
        _client.Do(static () =>
        {
            // What has been loaded before stays as it is.
            ObservableUserData.GetCard(useCache: true).Subscribe();
            ObservableUserData.GetTicket(useCache: true).Subscribe();
            ObservableUserData.GetUserMedal(useCache: true).Subscribe();
            ObservableUserData.GetHero(useCache: true).Subscribe();
        });
        party.Step(60);
        IEnumerable<string> owned = party.Servers.Owned(_userId)
            .Where(static line => line.Key.Item1 != Goods.SeasonTicket)
            .Select(static line => Line($"{line.Key.Item1}", line.Key.Item2, line.Value));
        Assert.That(_client.Ask(static () => Shown()).Split('\n'), Is.EquivalentTo(owned), "what the game shows");
    }

    private static string Line(string goods, int id, long count) => $"{goods} {id}: {count}";

    /// <summary>What the game takes its player to have.</summary>
    private static string Shown()
    {
        structure.User user = ObservableUserData.User!;
        (string Goods, int Id, int Count)[] all =
        [
            (nameof(Goods.PaidMoney), 0, user.moneyCharge), (nameof(Goods.FreeMoney), 0, user.moneyFree),
            (nameof(Goods.Energy), 0, user.battleExp),
            .. ObservableUserData.Card.List().Select(static card => (nameof(Goods.Card), card.cardId, card.count)),
            .. ObservableUserData.Ticket.List().Select(static tickets => (nameof(Goods.Ticket), tickets.id, tickets.count)),
            .. ObservableUserData.UserMedalInfos.List().Select(static medals => (nameof(Goods.Medal), medals.medalType, medals.count)),
            .. ObservableUserData.Hero.List().Select(static hero => (nameof(Goods.Hero), hero.heroId, 1)),
        ];
        return string.Join('\n', all.Where(static line => line.Count != 0).Select(static line => Line(line.Goods, line.Id, line.Count)));
    }

    /// <summary>What leads to the other tabs and to the menus of the home.</summary>
    private static bool IsBesideDraws(SceneObject target)
    {
        for (Transform? part = target.Transform; part != null; part = part.Parent)
            if (part.SceneObject.Name is "FooterRoot" or "Header" or "SNSMenu") return target.Name is not ("ButtonGacha" or "ToShop");
        return false;
    }

    /// <summary>For a finger that does not ask what lies there.</summary>
    private static string PlaceOf(string button)
    {
        Vector2 middle = ShownObjects.MiddleOf(ShownObjects.Find(button, LabelTexts.TextOf)[0]);
        return $"{(int)middle.X} {Application.Screen.Height - (int)middle.Y}";
    }

    private void Walk(string lines) => _party.Walk(_client, lines);

    private void Restart()
    {
        _party.Quit(_client);
        _party.Servers.Sockets.LosesAnswers = false;
        _client = _party.Add("Mira");
        _client.Do(static () => WholeGame.Open());
        _party.PassPopups(_client);
        _party.Step(60);
        _party.PassPopups(_client);
    }

    [Test]
    public void A_purchase_arrives_once_at_whichever_step_the_game_is_killed()
    {
        Walk($"{OpenStore}tap @PURCHASE.TX_STORE_CANCEL\nwait 30\ntap ¥120\nuntil @PURCHASE.TX_STORE_BUY");
        Restart();
        Assert.That(Bought, Is.Zero, "nothing was confirmed");

        (string Step, Func<long, bool> IsReached, bool LosesAnswers)[] kills =
        [
            ("paid", _ => IsOrderOpen, false),
            ("booked by the server", before => Bought > before, true),
            ("finished", before => Bought > before && !IsOrderOpen, false),
        ];
        foreach ((string step, Func<long, bool> isReached, bool losesAnswers) in kills)
        {
            long before = Bought;
            Walk($"{OpenStore}until @PURCHASE.TX_STORE_BUY");
            _party.Servers.Sockets.LosesAnswers = losesAnswers;
            _client.Do(Buy, static lines => Seat.BeginWalk(lines));
            _party.Until(() => isReached(before), step);
            Assert.That((IsOrderOpen, Bought > before), Is.EqualTo((step != "finished", step != "paid")), step);
            Restart();
            Assert.That((Bought - before, IsOrderOpen), Is.EqualTo((60, false)), step);
        }
    }

    [TestCase("purchase", 0)]
    [TestCase("delivery", 60)]
    [TestCase("finish", 60)]
    public void What_was_paid_arrives_once_when_a_call_of_the_store_fails(string call, int gems)
    {
        Walk("tap Header/ToShop\nuntil ¥120");
        List<string> errors = [];
        _party.OnError = errors.Add;
        _client.Do(call, static call => Trouble.Write($"{call} CONNECTION_FAIL"));
        Walk($"tap ¥120\n{(gems > 0 ? Buy : "")}tap ButtonOk");
        _client.Do(static () => Trouble.Write());
        Restart();
        Assert.That((Bought, IsOrderOpen), Is.EqualTo((gems, false)));
        Assert.That(errors, call == "delivery" ? Has.One.Items.And.All.Contains("onItemDelivery") : Is.Empty);
    }

    [Test]
    public void A_draw_whose_answer_is_lost_is_paid_once_and_shown_after_all()
    {
        _party.Servers.Give(_userId, static gift => gift.GiveFreeMoney(1000));
        Restart();
        Walk(AskForTen);
        _party.Servers.Sockets.LosesAnswers = true;
        Walk("tap ButtonOk");
        _party.Until(() => CardsDrawn > 0, "the server has drawn");
        _party.Servers.Sockets.LosesAnswers = false;
        _party.Servers.Sockets.Cut();
        Walk("tap ButtonRetry\ntap CardButton00\ntap SkipButton\nuntil Board/Again");
        Assert.That((CardsDrawn, _party.Servers.Booked(_userId, Goods.FreeMoney, "card draw")), Is.EqualTo((10, -270)));
    }

    [Test]
    public void A_draw_that_is_never_answered_starts_the_home_anew_with_what_the_server_has()
    {
        _party.Servers.Give(_userId, static gift => gift.GiveFreeMoney(1000));
        Restart();
        Walk(AskForTen);
        _party.Servers.Sockets.LosesAnswers = true;
        Walk("tap ButtonOk\nwait 30\ntap SocketErrorDialog(Clone)/ButtonClose within 3000\nuntil @MAIN.TX_OUTCOME_UNKNOWN");
        _party.Servers.Sockets.LosesAnswers = false;
        Walk("tap ButtonOk\nuntil Header/730 within 1500");
        Assert.That(CardsDrawn, Is.EqualTo(10));
    }

    [TestCase(AskForTen, "ButtonOk", "ButtonCancel")]
    [TestCase(OpenStore, "@PURCHASE.TX_STORE_BUY", "@PURCHASE.TX_STORE_CANCEL")]
    [TestCase("tap SNSMenu/TimeReward\ntap Slot1\n", "OpenNow", "TimeRewardOpen/Close")]
    [TestCase("tap Header/Card\ntap MyProfile/Edit\n" + Rename + "tap ButtonOk\nwait 20\n" + Rename, "Pay", "ConfirmChangeProfile/Close")]
    [TestCase(ToLastSettings + "tap ClearCache\n", "CommonDialog/@MAIN.TX_HOME_COMMON_OK", "@MAIN.TX_MAIN_COMMON_CANCEL_EN")]
    public void Second_press_of_a_double_click_does_not_answer_the_question_that_the_first_one_has_opened(string way, string yes, string no)
    {
        _party.Servers.Give(_userId, static gift => gift.GivePaidMoney(1000));
        _party.Servers.Game.Run(call => call.SlotsOf(call.Accounts.Find(_userId)!).RewardWin());
        Restart();
        Walk($"{way}until {yes}");
        Dictionary<(Goods, int), long> owned = _party.Servers.Owned(_userId);
        string press = $"tap {_client.Ask(yes, static yes => PlaceOf(yes))}\n";
        Walk($"{press}{press}wait 30");
        Assert.That(_client.Ask(no, static no => WholeGame.CanTap(no)), "it still waits for an answer");
        Assert.That(_party.Servers.Owned(_userId), Is.EqualTo(owned));
        Walk($"tap {no}\ngone {no}");
    }

    /// <summary>None of it is missing in the header, or can be taken or paid a second time.</summary>
    [Test]
    public void What_is_received_or_spent_without_an_answer_is_shown_by_a_home_that_begins_anew()
    {
        _party.Servers.Give(_userId, static gift => gift.GiveEnergy(1000));
        _party.Servers.Give(_userId, static gift => gift.GiveSeasonTickets(100));
        Restart();
        foreach ((string way, string deed) in ((string, string)[])
        [
            ("tap SNSMenu/Mission\nuntil MissionRow", "tap MissionRow/Take"),
            ("tap SNSMenu/Present\nuntil TakeAll", "tap TakeAll"),
            ("tap SNSMenu/TimeReward\ntap Slot1\nuntil OpenNow", "tap OpenNow"),
            ("tap ButtonCard\ntap CardList/Cell\ntap CardRow/CardEditButton\nuntil LvUPButton", "hold 40 LvUPButton"),
            ("tap ButtonBattle\ntap Records/SeasonShop\ntap Filter\ntap @MAIN.TX_SEASONSHOP_FILTER_OTHER\ntap Products/Product\n"
                + "tap SeasonShopProductExchangeWindow/Exchange\nuntil ButtonOk", "tap ButtonOk"),
        ])
        {
            Walk($"{way}\nwait 30");
            _party.Servers.Sockets.LosesAnswers = true;
            Walk($"{deed}\nwait 30\ntap SocketErrorDialog(Clone)/ButtonClose within 3000\nuntil @MAIN.TX_OUTCOME_UNKNOWN");
            _party.Servers.Sockets.LosesAnswers = false;
            Walk("tap ButtonOk\ngone ButtonOk");
            _party.PassPopups(_client);
            long energy = _party.Servers.Owned(_userId)[(Goods.Energy, 0)];
            Assert.That(_client.Ask(static () => (long)ObservableUserData.User!.battleExp), Is.EqualTo(energy), deed);
        }
        foreach (string reason in (string[])["present", "time reward", "card level", "season shop"])
            Assert.That(_party.Servers.Booked(_userId, reason == "present" ? Goods.FreeMoney : Goods.Energy, reason), Is.Not.Zero, reason);
    }

    [Test]
    public void A_competition_that_is_never_answered_is_paid_once_and_held_once()
    {
        _party.Servers.Give(_userId, static gift => gift.GivePaidMoney(100));
        _party.Servers.Game.Run(call =>
        {
            Account organiser = call.Accounts.Find(_userId)!;
            organiser.User.battleRank = organiser.User.mostBattleRank = structure.BattleRank.BATTLE_RANK_A;
        });
        Restart();
        Walk("""
            tap ButtonBattle
            tap Contests/Competition
            tap CompeListView/Create
            tap NameInput
            type Evening cup
            tap CompeCreateView/Prizes
            tap @MAIN.TX_COMPE_REWARD_BEST/Check
            tap CompeSelectPrize/Submit
            gone CompeSelectPrize
            tap CompeCreateView/Create
            until @MAIN.TX_COMPE_CREATE_TITLE
            wait 20
            """);
        _party.Servers.Sockets.LosesAnswers = true;
        Walk("tap ButtonOk\nwait 30\ntap SocketErrorDialog(Clone)/ButtonClose within 3000\nuntil @MAIN.TX_OUTCOME_UNKNOWN");
        _party.Servers.Sockets.LosesAnswers = false;
        Walk("tap ButtonOk\nuntil Header/80 within 1500\ntap ButtonBattle\ntap Contests/Competition\nuntil CompeListView/Evening cup");
        Assert.That(_party.Servers.Read(call => call.Store.Competitions.CountOpenOf(_userId)), Is.EqualTo(1));
    }

    [Test]
    public void The_books_balance_after_the_monkey([Values(1, 2)] int seed)
    {
        _party.Servers.Give(_userId, static gift => gift.GivePaidMoney(3000));
        _party.Servers.Give(_userId, static gift => gift.GiveTickets(2, 30));
        Restart();
        Walk("tap ButtonGacha\nwait 30");
        _client.Do(seed, static seed => Seat.LetMonkeyPlay(seed, 400, IsBesideDraws));
        _party.Step(150);
        Assert.That(CardsDrawn, Is.Positive);
    }
}
