using Main;
using Main.Abatar;
using Main.Abatar.CardGacha;
using Main.Account.Hero;
using Main.CacheData;
using Main.Common;
using structure;

namespace Game.Tests;

/// <summary>Levels, limit breaks, spare copies, costumes and medals, in the home scene.</summary>
public sealed class GrowthTests
{
    private const int Spark = KyMasterDataCard.FAIL_SAFE_CARD_ID, Dunna = 1020;

    private Collector _player = null!;

    private static CardInfoView Card => Collector.Screen<CardInfoView>();
    private static HeroProfileView Profile => Collector.Screen<HeroProfileView>();
    private static (int Exp, int Energy) Stored => (Collector.Stored<CardInfo>("cards", Spark)!.exp, Collector.StoredUser().battleExp);

    [SetUp]
    public void ArriveAtHome() => _player = new Collector();

    [TearDown]
    public void Leave() => _player.Dispose();

    [Test]
    public void Only_levels_that_got_full_are_paid_for()
    {
        Collector.SetEnergy(100);
        Open(Spark);
        Assert.That((Card.txtExpForLvelUp.Text, Card.txtExpForLvelMax.Text), Is.EqualTo(("20", "75")));
        _player.Walk("hold 8 LvUPButton\nwait 30");
        Assert.That((Stored, Card.txtCardExpNumerator00.Text, Card.txtBattleExp.Text), Is.EqualTo(((0, 100), "0", "100")));

        _player.Walk("hold 27 LvUPButton\nwait 30");
        Assert.That((Stored, Card.txtCardLevel00.Text), Is.EqualTo(((20, 80), "2")));

        _player.Walk("tap MaxButton\ntap ButtonOk\nuntil Short\nwait 30");
        Assert.That((Stored, Card.txtCardLevel00.Text, Card.txtCardExpNumerator00.Text), Is.EqualTo(((75, 25), "3", "0")));
        Assert.That((MainControl.Instance.PlayerInfo().txtBattleExp.Text, MainControl.Instance.IsBlocking()), Is.EqualTo(("25", false)));
    }

    [Test]
    public void A_hold_ends_at_the_limit_which_copies_break_and_spare_copies_become_tickets()
    {
        int limit = KyMasterDataCardExp.Instance.GetExpByLevel(Spark, 20);
        int rare = KyMasterDataCard.Instance.GetAllRecords().First(static card => card.star_max == KyMasterDataCard.RARITY_UR).id;
        Collector.Give(new CardInfo { cardId = Spark, count = 2, exp = limit - 10 });
        Collector.Give(new CardInfo { cardId = rare, count = 7, limitBreak = 5 });
        Collector.SetEnergy(1000);
        Open(Spark);
        _player.Walk("hold 60 LvUPButton\nuntil LimitBreakButton");
        Assert.That(Stored, Is.EqualTo((limit, 990)));
        _player.Walk("tap LimitBreakButton\nwait 10\nhold 27 LvUPButton\nwait 30");
        Assert.That((Card.txtCardLevel00.Text, Card.txtCardLevelMax00.Text), Is.EqualTo(("21", "30")));

        _player.Walk("tap ButtonClose\nwait 20");
        Open(rare);
        _player.Walk("tap Recycle\ntap ButtonOk\nwait 15\ntap ButtonOk\ntap SimpleRewardGet/ButtonClose\nhold 27 LvUPButton\nwait 30");
        Assert.That((Card.txtAquiredCount.Text, Card.txtCardLevel00.Text, Card.recycleUIRoot.ActiveSelf), Is.EqualTo(("6", "2", false)));
    }

    [Test]
    public void After_a_refusal_the_card_is_as_it_was_and_is_not_paid_for_twice()
    {
        Collector.SetEnergy(10);
        ObservableUserData.User!.battleExp = 100;
        Open(Spark);
        _player.Walk("tap MaxButton\ntap ButtonOk\ntap SocketErrorDialog/ButtonClose\nwait 30");
        Assert.That((Stored, Card.txtCardLevel00.Text), Is.EqualTo(((0, 10), "1")));

        Collector.SetEnergy(100);
        _player.Walk("tap MaxButton\ntap ButtonOk\nuntil Short\nwait 30");
        Assert.That(Stored, Is.EqualTo((75, 25)));
    }

    [Test]
    public void A_hero_is_chosen_dressed_and_given_medals_its_own_first()
    {
        Collector.Give(new HeroInfo { heroId = Dunna, costumeList = { 0, 1 } });
        Collector.Give(new UserMedalInfo { medalType = Dunna, count = 2 });
        Collector.Give(new UserMedalInfo { count = 10 });
        _player.Walk("tap ButtonHero\ntap HeroList/@HERO.TX_HERO_DU00\ntap Customise\nuntil Slot1\nwait 30");
        Profile.m_Variation.Items[1].m_Button.Click.Raise();

        _player.Walk("wait 30\ntap Slot1\ntap Decide\ntap ButtonOk\nwait 15\ntap 270 300\nwait 5\ntap 270 300\nwait 5");
        Assert.That(MainControl.Instance.IsBlocking(), Is.False, "a tap has cut the roulette short");
        Assert.That((Profile.HeroMedalCount, HeroProfileView.FreeMedalCount), Is.EqualTo((1, 10)));

        _player.Walk("tap Slot2\ntap AutoCheck\ntap ButtonOk\ntap Decide\ntap ButtonOk\nwait 10\ntap Return within 1500\nuntil Customise");
        HeroInfo stored = Collector.Stored<HeroInfo>("heroes", Dunna)!;
        int level = KyMasterDataHeroMedal.Instance.GetRecord(stored.medalList.Single(static medal => medal.medalIndex == 1).medalId)!.level;
        Assert.That(level == 5 || Profile.TotalMedalCount == 0, "it goes on until the best level comes or the medals run out");
        Assert.That((Profile.HeroMedalCount, HeroProfileView.FreeMedalCount),
            Is.EqualTo((0, Collector.Stored<UserMedalInfo>("medals", 0)!.count)));
        Assert.That(Profile.CurrentHeroMedalInfos.Select(static medal => medal.medalId),
            Is.EqualTo(stored.medalList.Select(static medal => medal.medalId)));
        Assert.That((Collector.StoredUser().mainHeroId, stored.costumeNo), Is.EqualTo((Dunna, 1)));
    }

    [Test]
    public void The_hero_list_sends_its_choice_when_it_is_left_and_shows_the_page_of_a_hero_that_one_lacks()
    {
        int first = ObservableUserData.User!.mainHeroId;
        Collector.Give(new HeroInfo { heroId = Dunna, costumeList = { 0 } });
        _player.Walk("tap ButtonHero\ntap HeroList/@HERO.TX_HERO_DU00\ntap HeroList/@HERO.TX_HERO_GU00");
        _player.Walk("until SimpleHtmlWindow/@HERO.TX_HERO_GU00\ntap ClosePage");
        Assert.That(Collector.StoredUser().mainHeroId, Is.EqualTo(first));
        _player.Walk("tap ButtonHome\nuntil SNSMenu\nwait 20");
        Assert.That((Collector.StoredUser().mainHeroId, MainControl.Instance.HeroManager.currentHomeHero.LoadedHeroId),
            Is.EqualTo((Dunna, Dunna)));
    }

    [Test]
    public void A_long_list_of_heroes_opens_at_the_main_one()
    {
        _player.Walk("tap ButtonHero\nuntil HeroCell");
        HeroListView list = Collector.Screen<HeroListView>();
        HeroListPanelItem[] others = [.. list.heroListPanel.DataSource.Where(static item => !item.isMain)];
        list.heroListPanel.DataSource.InsertRange(0, Enumerable.Range(0, 60).Select(i => others[i % others.Length]));
        _player.Walk("wait 30\nuntil HeroList/Chosen");
        Assert.That(list.heroListPanel.GetVisibleComponents(), Has.Count.LessThan(30));
    }

    [Test]
    public void The_record_opens_at_the_hero_on_the_board_also_after_a_look_at_one_that_the_player_lacks()
    {
        string shown = KyMasterDataHero.GetById(ObservableUserData.User!.mainHeroId)!.Name;
        _player.Walk("tap ButtonHero\ntap HeroList/@HERO.TX_HERO_GU00\nuntil SimpleHtmlWindow/@HERO.TX_HERO_GU00\ntap ClosePage\nwait 20");
        _player.Walk("tap Record\nuntil BattleRecordView/Totals\nwait 20");
        Assert.That(Collector.Screen<Main.Account.Analyze.BattleRecordView>().drdHero.ShownLabel!.Text, Is.EqualTo(shown));
    }

    [Test]
    public void A_medal_of_each_level_is_heard()
    {
        string[] silent = [.. KyMasterDataHeroMedal.Instance.GetRecord([.. Enum.GetValues<MASTER_HERO_ID>().Select(static id => (int)id)])
            .Select(static medal => $"se_ui_heromedal_result{medal.level - 1:00}")
            .Distinct()
            .Where(static sound => KyAudioManager.GetLength(sound) == 0)];
        Assert.That(silent, Is.Empty);
        Assert.That(KyAudioManager.GetLength("se_ui_heromedal_result00"), Is.Positive);
    }

    private void Open(int cardId)
    {
        MainViewArgs.Instance.CardId = cardId;
        MainViewArgs.Instance.ShowCardImage = MainViewArgs.Instance.HideCardImage = true;
        Card.Show();
        _player.Walk("until InfoPanel\nwait 20");
    }
}
