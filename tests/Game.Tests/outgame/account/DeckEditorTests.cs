using Main.Account;
using Main.Account.DeckEdit;
using Main.CacheData;
using Main.Common;
using structure;
using CardList = Main.Account.DeckEdit.CardList;
using SortType = Main.Account.DeckEdit.CardList.SortType;

namespace Game.Tests;

/// <summary>Decks and the card list, in the home scene.</summary>
public sealed class DeckEditorTests
{
    private const int Heron = 210001;

    private Collector _player = null!;

    private static EditDeckView2 Editor => Collector.Screen<EditDeckView2>();
    private static CardList List => Editor.cardList;
    private static IEnumerable<CardRowItem> OpenRows => List.DataSource.Where(static row => row.cardEditWindowIsActive);

    [SetUp]
    public void OpenEditor()
    {
        _player = new Collector();
        Collector.Give(new CardInfo { cardId = Heron, count = 1, exp = 2000 });
        _player.Walk("tap ButtonCard\nuntil DeckCard\nwait 20");
    }

    [TearDown]
    public void Leave() => _player.Dispose();

    [Test]
    public void Edits_reach_the_server_when_the_screen_is_left_and_the_trial_fights_with_the_sums_that_were_shown()
    {
        List<int> first = Editor.GetEditedDeckInfo().SlotCards();
        _player.Walk("tap DeckBar/2\nwait 10\ntouch 85 250\nmove 120 250\nmove 210 250\nmove 330 250\nlift\nwait 10");
        Editor.ShowChangeCard(Heron);
        _player.Walk("tap ChangeDeckCard/Slot\ntap ChangeDeckCard/3\ntap ChangeDeckCard/Slot\ntap ButtonSubmit");
        _player.Walk("tap PickIcon\nwait 15\ntap 270 380\nwait 15");
        Assert.That(Collector.Stored<DeckInfo>("decks", 1), Is.Null);

        _player.Walk("tap ButtonHome\nuntil SNSMenu\nwait 20");
        DeckInfo second = Collector.Stored<DeckInfo>("decks", 1)!;
        Assert.That(second.SlotCards(), Is.EqualTo(new[] { Heron, first[1], first[0], first[3] }));
        Assert.That(second.iconNo, Is.Not.Zero);
        Assert.That(Collector.Stored<DeckInfo>("decks", 2)!.SlotCards(), Is.EqualTo(new[] { Heron, first[1], first[2], first[3] }));
        Assert.That(Collector.Stored<DeckInfo>("decks", 0), Is.Null, "an unchanged deck is not sent");
        Assert.That((Collector.StoredUser().mainDeckNo, Collector.StoredUser().friendDeckNo), Is.EqualTo((1, 1)));

        _player.Walk("tap ButtonCard\nuntil DeckCard");
        DeckParamPanel sums = Editor.deckParam;
        float[] shown = [float.Parse(sums.txtAttack.Text), float.Parse(sums.txtGuard.Text), float.Parse(sums.txtLife.Text)];
        KyMasterDataUtility.HeroParam factors = KyMasterDataUtility.GetHeroParam(ObservableUserData.User!.mainHeroId);
        _player.Walk("tap Trial\nuntil Footer/HeroScore within 2000");
        KyBattleHeroReal hero = _player.World.Own.HeroReal;
        float[] fought = [hero.TotalAttack / factors.Attack, hero.TotalDefense / factors.Defence, hero.TotalLife / factors.Life];
        Assert.That(fought, Is.EqualTo(shown).Within(1.5));
    }

    [Test]
    public void The_back_key_closes_the_deck_icons_and_not_the_editor() =>
        _player.Walk("tap PickIcon\nuntil IconList/IconCell\nwait 15\nkey Escape\ngone IconList/IconCell\nwait 30\ntap PickIcon");

    [Test]
    public void The_list_of_all_decks_chooses_the_main_one_and_edits_that_were_never_sent_go_with_the_scene()
    {
        _player.Walk("tap AllDecks\ntap DECK 3/Choose\ntap ButtonClose\ntap ButtonHome\nuntil SNSMenu");
        Assert.That(Collector.StoredUser().mainDeckNo, Is.EqualTo(2));

        _player.Walk("tap ButtonCard\nuntil DeckCard");
        Editor.GetEditedDeckInfo().card1 = Heron;
        Scenes.Load(KySceneNameDefine.Main);
        _player.Walk("wait 5\ntap ButtonCard within 2000\nuntil DeckCard");
        Assert.That(Editor.GetEditedDeckInfo().SlotCards(), Has.No.Member(Heron));
    }

    [Test]
    public void A_save_whose_answer_is_lost_begins_the_home_anew_with_the_decks_of_the_server()
    {
        Editor.GetEditedDeckInfo().card1 = Heron;
        _player.World.Servers.Sockets.LosesAnswers = true;
        _player.Walk("tap ButtonHome\ntap SocketErrorDialog/ButtonClose within 1500");
        _player.World.Servers.Sockets.LosesAnswers = false;
        _player.Walk("wait 90\ntap ButtonCard within 2000\nuntil DeckCard");
        Assert.That(Editor.GetEditedDeckInfo().card1, Is.EqualTo(Heron), "the server had taken it");
    }

    [Test]
    public void One_window_is_open_at_a_time_and_stays_as_it_is_when_its_row_is_scrolled_away_and_back()
    {
        Collector.FillCardTable(200);
        Editor.SetData();
        TapCell(row: 0);
        TapCell(row: 1);
        Assert.That(OpenRows, Is.EqualTo(new[] { List.DataSource[1] }));
        ScrollAwayAndBack();
        CardRow open = List.GetVisibleComponents().Single(static row => row.CardEditWindow.Transform.LocalScale.Y > 0.5f);
        Assert.That((open.Index, open.CardEditWindow.m_CardId), Is.EqualTo((1, List.DataSource[1].items[0].cardId)));

        _player.Walk("tap DeckCard\nwait 15");
        ScrollAwayAndBack();
        Assert.That(OpenRows, Is.Empty);
        Assert.That(Editor.cardEditWindow1.IsOpen());
        Assert.That(List.GetVisibleComponents().Select(static row => ((RectTransform)row.Transform).Rect.Height).Distinct().Count(),
            Is.EqualTo(1));

        TapCell(row: 0);
        Assert.That(Editor.cardEditWindow1.IsOpen(), Is.False);
    }

    [Test]
    public void A_list_that_opens_with_a_heading_shows_it()
    {
        KyMasterDataCard.Instance.GetAllRecords()[^1].get_rank = 3;
        Scenes.Load(KySceneNameDefine.Main);
        _player.Walk("wait 5\ntap ButtonCard within 2000\nuntil DeckCard");
        string heading = List.DataSource.First(static row => row.separaterIsActive).Heading;
        Assert.That(BattleStage.Texts(List), Has.Member(heading));
    }

    [Test]
    public void Cards_are_grouped_filtered_and_sorted_and_the_filter_is_saved_only_when_it_is_submitted()
    {
        List<KyMasterDataCardRecord> cards = KyMasterDataCard.Instance.GetAllRecords();
        foreach (KyMasterDataCardRecord card in cards) (card.get_rank, card.is_event) = (0, 0);
        (cards[4].is_event, cards[5].is_event) = ((int)MASTER_CARD_ID.EVENT_ONLY, (int)MASTER_CARD_ID.EVENT_COLLABO);
        cards[^1].get_rank = 3;
        cards[^2].open_time = DateTime.MaxValue.Ticks;
        cards[^3].display_type = (int)MASTER_CARD_ID.EVENT_DISPLAY_OWNER_ONLY;
        Editor.SetData();
        var headings = List.DataSource.Where(static row => row.separaterIsActive);
        Assert.That(headings.Select(static row => (row.separaterRankValue, (int)row.separatorEventId)),
            Is.EqualTo(new[] { (3, 0), (0, 20), (0, 10) }));
        Assert.That((List.OwnCardCount, List.DisplayCardCount), Is.EqualTo((5, cards.Count - 2)));

        _player.Walk("tap Filter\ntap CardFilter/Fire\nkey Escape\ngone CardFilter");
        Assert.That(ObservableUserData.CardFilter.IsEnable, Is.False);
        _player.Walk("tap Filter\ntap CardFilter/Tree\ntap CardFilter/Water\ntap Order\ntap @MAIN.TX_SEARCH_CARD_SORT_02\ntap Apply");
        Assert.That(KySave.LoadHomeValue(ESaveId.HomeCardFilter, ""),
            Is.EqualTo("""{"Attr":[30,20],"Rare":[],"SkillType":[],"SortType":1}"""));
        Assert.That(Listed().Select(static card => card.attr_type).Distinct(), Is.EquivalentTo(new[] { 20, 30 }));
        Assert.That(Listed().First().id, Is.EqualTo(Heron));
        Assert.That(List.DataSource.SkipLast(1).Select(static row => row.items.Count), Is.All.EqualTo(4));

        ObservableUserData.CardFilter = new() { SortType = SortType.LIFE };
        Editor.SetData();
        Assert.That(Listed().Select(static card => CardValues.Of(card).Life), Is.Ordered.Descending);
    }

    private static IEnumerable<KyMasterDataCardRecord> Listed() =>
        List.DataSource.SelectMany(static row => row.items).Select(static cell => KyMasterDataCard.Instance.GetRecordById(cell.cardId)!);

    private void TapCell(int row)
    {
        List.GetVisibleComponents().First(shown => shown.Index == row).cardListRow.Components[0].btnSelect.Click.Raise();
        _player.World.Step(15);
    }

    private void ScrollAwayAndBack()
    {
        List.ScrollTo(List.DataSource.Count - 1);
        _player.World.Step(3);
        List.ScrollToTop();
        _player.World.Step(3);
    }
}
