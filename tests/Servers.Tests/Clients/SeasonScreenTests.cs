using common;
using Engine.Ui;
using Main.Account.Analyze;
using Main.Battle.GuildPersonalRanking;
using Main.Battle.GuildRanking;
using Main.Battle.Ranking;
using Main.Battle.RankingSeason;
using Main.Battle.SeasonShop;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using Main.World;
using Servers.Game.Seasons;
using Servers.Storage;

namespace Servers.Tests.Clients;

/// <summary>A whole game walks through the screens of rankings, seasons and records, which the servers have rows for.</summary>
public sealed class SeasonScreenTests
{
    private Party _party = null!;
    private Client _client = null!;

    [OneTimeSetUp]
    public void SignUp()
    {
        _party = new Party();
        _client = _party.Start("Mira")[0];
        int own = _client.UserId;
        _party.Servers.Game.Run(call =>
        {
            int[] others = [.. Enumerable.Range(0, 300).Select(i => call.AddRanked(3000 + i * 10))];
            call.Rank(own, 4005);
            for (int id = 1; id <= 12; id++)
                GuildRankings.Report(call, new RankedGuild(id, $"Guild {id}", id), others.Take(14 - id).Append(own));
            call.TreasuryOf(call.Accounts.Find(own)!, "gift").GiveSeasonTickets(235);
        });
    }

    [OneTimeTearDown]
    public void End() => _party.Dispose();

    [SetUp]
    public void OpenBattleMenu() => Walk("tap ButtonBattle\nuntil Records/Ranking\nwait 30");

    [TearDown]
    public void GoHome()
    {
        _client.Do(static () => MainContentViewManager.Instance.BackToTopView());
        Walk("tap ButtonHome\nwait 45");
    }

    private static T Screen<T>() where T : MainContentView => (T)MainContentViewManager.Instance.CurrentView!;

    private static void Show<T>() where T : MainContentView =>
        MainContentViewManager.Instance.GetComponentsInChildren<T>(includeInactive: true)[0].Show();

    private void Walk(string lines) => _party.Walk(_client, lines);

    [Test]
    public void The_tab_around_the_player_shows_the_own_row_with_two_below_and_the_place_can_be_shared()
    {
        Walk("tap Records/Ranking\nuntil P5990\ntap RankingView/Around\nuntil Players/Mira\nwait 10");
        string seen = _client.Ask(static () =>
        {
            var list = Screen<RankingView>().rankingList;
            int own = list.DataSource.FindIndex(static item => item.isOwn);
            return $"{list.DataSource.Count} {own} {list.GetLastVisibleIndex(true) - own}";
        });
        Assert.That(seen, Is.EqualTo("100 49 2"));
        Walk("tap RankingView/Share\ntap ButtonOk\nwait 15");
        Assert.That(_client.Ask(static () => Application.Machine.Clipboard), Does.Contain("200"));
        Walk("tap RankingView/Post\nuntil InviteBattleRoom/Your place: 200\nwait 15\nkey Escape\nwait 15");
    }

    [Test]
    public void Tab_and_span_tell_whose_points_are_listed_also_when_no_answer_has_come()
    {
        string Chosen() => _client.Ask(static () =>
        {
            var ranking = Screen<RankingSeasonView>();
            int tab = Array.FindIndex(ranking.btnTab, static tab => tab.selected.ActiveSelf);
            return $"{tab} {ranking.dropDownRankingParamType.Value} {ranking.dropDownRankingParamType.ShownLabel!.Text}";
        });
        Walk("tap Records/SeasonRanking\nuntil RankingSeasonView/Players\nwait 45");
        string shown = Chosen();
        foreach (string choice in (string[])["tap Span\ntap @MAIN.TX_MAIN_RANKING_SEASON_LAST3", "tap RankingSeasonView/Follows"])
        {
            _party.Servers.Sockets.LosesAnswers = true;
            Walk($"{choice}\ntap SocketErrorDialog(Clone)/ButtonClose within 3000");
            _party.Servers.Sockets.LosesAnswers = false;
            Walk("gone SocketErrorDialog(Clone)\nwait 15");
            Assert.That(Chosen(), Is.EqualTo(shown), choice);
        }
        Walk("tap Span\ntap @MAIN.TX_MAIN_RANKING_SEASON_LAST3\nwait 30");
        Assert.That(Chosen(), Does.StartWith("0 1 "));
    }

    [TestCase("RankingView", "Top", "P5990")]
    [TestCase("RankingSeasonView", "Top", "P5990")]
    [TestCase("GuildRankingView", "All", "Guild 1")]
    public void A_ranking_that_opens_without_an_answer_can_be_asked_for_by_its_own_tab(string screen, string tab, string first)
    {
        void Open() => _client.Do(screen, static name => MainContentViewManager.Instance
            .GetComponentsInChildren<MainContentView>(includeInactive: true).First(view => view.Name == name).Show());
        Open();
        Walk($"until {screen}/{first}\nwait 30\nkey Escape\nuntil Records/Ranking\nwait 30");
        _party.AreServersFar = true;
        Open();
        _party.Step();              // what the screen needs to be shown at all is on its way
        _party.Servers.Sockets.LosesAnswers = true;
        Walk("tap SocketErrorDialog(Clone)/ButtonClose within 3000");
        _party.Servers.Sockets.LosesAnswers = _party.AreServersFar = false;
        Walk($"gone SocketErrorDialog(Clone)\nwait 15\ntap {screen}/{tab}\nuntil {screen}/{first}\nwait 15");
        Assert.That(_client.Ask((screen, tab), static at => WholeGame.CanTap($"{at.screen}/{at.tab}")), Is.False, "it is shown");
    }

    [Test]
    public void Guilds_stand_under_their_grades_and_lead_to_their_members_under_the_rates()
    {
        Walk("tap Records/GuildRanking\nuntil Guild 1");
        string guilds = _client.Ask(static () =>
            string.Concat(Screen<GuildRankingView>().rankingList.DataSource
                .Select(static row => row.IsSeparator ? $"{row.SeparatorRank}" : "g")));
        Assert.That(guilds, Is.EqualTo("1ggg2ggggggg3gg"));
        Walk("tap Guilds/Guild\ntap GuildSeason\nuntil Members/Mira");
        string members = _client.Ask(static () =>
            string.Concat(Screen<GuildPersonalRankingView>().rankingList.DataSource.Select(static row => row.IsSeparator ? "|" : "m")));
        Assert.That(members, Is.EqualTo("|mmm|mmmmmmm|mmmm"));
    }

    [Test]
    public void The_shop_books_each_exchange_and_gives_the_own_hero_back_after_a_costume()
    {
        const string Confirm = "wait 15\ntap ButtonOk\nuntil @MAIN.TX_SEASONSHOP_EXCHANGE_COMPLETE\nwait 15\ntap ButtonOk";
        int hero = _client.Ask(static () => HeroManager.Instance.currentHomeHero.LoadedHeroId);
        Walk($"tap Records/SeasonShop\ntap Products/Product\ntap SeasonShopProductExchangeWindow/Exchange\n{Confirm}\ngone Anchor icon");
        Walk("tap Filter\ntap @MAIN.TX_SEASONSHOP_FILTER_COSTUME\ntap Products/Product\nuntil SeasonShopExchangeHeroView/Return");
        Assert.That(_client.Ask(static () => HeroManager.Instance.currentHomeHero.GetHeroObject() != null), "the costume is on the stage");
        Walk($"tap SeasonShopExchangeHeroView/Exchange\n{Confirm}\nuntil SeasonShopView/35");
        Assert.That(_client.Ask(static () => HeroManager.Instance.currentHomeHero.LoadedHeroId), Is.EqualTo(hero));

        Walk("tap Filter\ntap @MAIN.TX_SEASONSHOP_FILTER_OTHER\ntap Products/Product\ntap Times/Plus\ntap Times/Plus\nuntil 1,500");
        Assert.That(_client.Ask(static () => WindowsManager.Instance.Get<SeasonShopProductExchangeWindow>()!.btnUp.Interactable), Is.False);
        Walk($"tap SeasonShopProductExchangeWindow/Exchange\n{Confirm}\nuntil SeasonShopView/5\nuntil Header/1,500\nwait 15");
    }

    /// <summary>Also on the way back, when the screen has begun to bring him.</summary>
    [TestCase("until SeasonShopExchangeHeroView/Return\nwait 30")]
    [TestCase("tap SeasonShopExchangeHeroView/Return\nwait 8")]
    public void The_own_hero_is_back_when_all_screens_are_left_at_once(string moment)
    {
        Walk("tap Records/SeasonShop\ntap Filter\ntap @MAIN.TX_SEASONSHOP_FILTER_COSTUME\ntap Products/Product\n" + moment);
        _client.Do(static () =>
        {
            MainContentViewManager screens = MainContentViewManager.Instance;
            screens.SetBlocking(true);
            screens.LeaveAll(() =>
            {
                screens.SetBlocking(false);
                Main.FooterMenu.Instance.topViewBattle!.ShowNoStack();
            });
        });
        Walk("gone SeasonShopExchangeHeroView\nuntil Records/SeasonShop\nwait 60");
        Assert.That(
            _client.Ask(static () => HeroManager.Instance.currentHomeHero.LoadedHeroId),
            Is.EqualTo(_client.Ask(static () => ObservableUserData.User!.mainHeroId)));
    }

    [Test]
    public void The_hero_report_ranks_by_each_ratio_and_the_record_adds_up()
    {
        int own = _client.UserId;
        _party.Servers.Game.Run(call =>
        {
            foreach ((int hero, int deaths) in new[] { (1020, 3), (1020, 5), (1030, 1) })
            {
                var seat = new BattleSeat("", own, call.Now, BattleType.BATTLE_TYPE_RANKING, 1, hero)
                {
                    Result = BattleResult.BATTLE_RESULT_WIN,
                    Score = new() { deathCount = deaths, movingDistance = 411.48f },
                };
                BattleTotals.Count(call.Accounts.Find(own)!, seat);
            }
        });
        _client.Do(static () => Show<BattleRecordView>());
        Walk("until Totals/Total");
        _client.Do(static () => Screen<BattleRecordView>().drdHero.Value = int.MaxValue);
        Assert.That(_client.Ask(static () => Screen<BattleRecordView>().battleRecordPanel.DataSource[11].value), Is.EqualTo("1,234"));

        Walk("tap BattleRecordView/Heroes\nuntil 66.67");
        string FirstThree() => _client.Ask(static () => string.Join(' ', Screen<HeroReportView>().heroReportPanel.DataSource.Take(3)
            .Select(static row => row.Shown.values[0] is null ? "-" : $"{row.hero.id}:{row.Shown.bestFlags.Count(static best => best)}")));
        Assert.That(FirstThree(), Is.EqualTo("1020:4 1030:4 -"), "ties are best together");
        Walk("tap HeroReportView/Kind\ntap @MAIN.TX_MAIN_HERO_REPORT_VIEW_ITEM04_02\nwait 5");
        Assert.That(FirstThree(), Is.EqualTo("1030:4 1020:4 -"));
    }

    [Test]
    public void A_season_whose_picture_cannot_be_had_is_asked_for_with_pauses_and_opens_all_the_same()
    {
        int Tries() => _party.Fetched.Count(static url => url.Contains("nowhere", StringComparison.Ordinal));
        _client.Do(static () =>
        {
            WindowsManager.Instance.Get<StartSeasonRankReset>()!.SetData("{WEBVIEW_URL}/web/nowhere.png", 3000, 7000, playRankReset: true);
            WindowsManager.Instance.Show<StartSeasonRankReset>();
        });
        Walk("tap StartSeasonRankReset/Next\nuntil Step3/Light\ntap StartSeasonRankReset/Done\nwait 15");
        int tries = Tries();
        _party.Step(150);
        Assert.That((tries is >= 2 and <= 20, Tries()), Is.EqualTo((true, tries)));
    }
}
