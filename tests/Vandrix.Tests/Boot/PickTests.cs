/*
 * Plays the boot scene by mouse, keys and pad, and checks picks, lists, windows and the focus.
 * Steps go through BootStage's Tap and Press, which let the windows settle, while Stage.Press is
 * used where a key must land without that wait. Results are mostly read from the texts on the
 * screen, and a second Start within a test ends the first game, so that only what was saved can
 * come back.
 */
using Boot;
using Engine.Ui;

namespace Vandrix.Tests;

/// <summary>What a player does in the boot scene.</summary>
public sealed class PickTests : BootStage
{
    /// <summary>
    /// Read from the slots' labels, so it shows what the player sees and not what the manager
    /// holds.
    /// </summary>
    private static string[] ShownDeck => [.. Manager.m_cardButton.Select(static button => button.GetComponent<CardSlot>()!.m_name.Text)];
    private static HeroPlate Plate => Manager.m_heroButton.GetComponent<HeroPlate>()!;

    private static string NameOf(int card) => KyMasterDataCard.Instance.GetRecordById(card)!.Name();

    [Test]
    public void A_hero_four_cards_and_a_setting_are_there_again_after_a_restart()
    {
        Start();
        Tap(Manager.m_heroButton);
        // Visible rows are the ones that can be tapped; Single fails if hero 1040 is not among
        // them.
        Tap(Manager.m_heroList.GetVisibleComponents().Single(static row => row.Item.hero.id == 1040).btnHero0);
        var picked = new List<string>();
        foreach (Button slot in Manager.m_cardButton)
        {
            // Opens the list for this slot, and ChosenCard is then the card the slot holds now.
            Tap(slot);
            CardComponent row = Manager.m_cardList.GetVisibleComponents()
                .Skip(2)
                .First(row => !picked.Contains(row.txtName.Text) && row.Item.card.id != Manager.ChosenCard);
            picked.Add(row.txtName.Text);
            Tap(row);
        }
        Tap("Header/Config");
        var volume = Find<TextLabel>("Music/Stepper/Value");
        string before = volume.Text;
        Tap("Music/Stepper/Minus");
        string changed = volume.Text;
        Assert.That(changed, Is.Not.EqualTo(before));
        Press(Key.Escape);

        Start();
        Assert.That(Plate.m_name.Text, Is.EqualTo("飛絮"));
        Assert.That(ShownDeck, Is.EqualTo(picked));
        Assert.That(Manager.m_cardButton.Select(static button => button.GetComponent<CardSlot>()!.m_picture)
            .Append(Plate.m_picture)
            .All(static image => image.Sprite != null));
        // The name plate alone could be right with the wrong model, so the mesh on the stage is
        // checked as well.
        Assert.That(Manager.m_heroStage.m_places[0].GetComponentInChildren<SkinnedMeshRenderer>()!.SharedMesh!.Name, Does.Contain("sp00"));
        Tap("Header/Config");
        Assert.That(Find<TextLabel>("Music/Stepper/Value").Text, Is.EqualTo(changed));
    }

    [Test]
    public void A_kept_pick_that_the_tables_no_longer_have_gives_way_to_the_usual_one()
    {
        // Hero 4711 is unknown, so hero 40 comes in its place, and the kept costume 3 goes with
        // it. Cards are judged slot by slot: card 1 is unknown and becomes 100001, card 2 exists
        // and stays 420001, and cards 3 and 4 were not kept and get their usual 120001 and 120002.
        Preferences.SetInt("boot_hero", 4711);
        Preferences.SetInt("boot_costume", 3);
        Preferences.SetInt("boot_card1", 4711);
        Preferences.SetInt("boot_card2", 420001);
        Start();
        Assert.That(Manager.ChosenHero, Is.EqualTo((40, 0)));
        Assert.That(ShownDeck, Is.EqualTo(new[] { 100001, 420001, 120001, 120002 }.Select(NameOf)));
    }

    [TestCase(Key.D2, Key.Down, Key.Up, Key.Enter)]
    [TestCase(Key.PadLeftShoulder, Key.PadDown, Key.PadUp, Key.PadSouth)]
    public void Without_a_mouse_a_pick_is_made_and_a_trial_runs_its_hero(Key slot, Key down, Key up, Key submit)
    {
        Start();
        List<KyMasterDataCardRecord> cards = KyMasterDataCard.Instance.GetAllRecords();
        // The slot key opens the second card's list at card 100002, so two steps down and a submit
        // take the card two places further in the table. The focus then goes back to the slot.
        Press(slot, down, down, submit);
        Assert.That(ShownDeck[1], Is.EqualTo(cards[cards.FindIndex(static card => card.id == 100002) + 2].Name()),
            "the list opens at the slot's card");
        Assert.That(Focused, Is.EqualTo("Card2"));
        // Up from the card reaches the hero; submit opens the heroes, and four steps up from the
        // usual one lead to the pick.
        Press(up, submit, up, up, up, up, submit);
        Assert.That((Plate.m_name.Text, Focused), Is.EqualTo(("敦娜", "Hero")));
        Press(down, down, Key.Left, Key.Left, Key.Right);
        Assert.That(Focused, Is.EqualTo("Trial"));
        Press(submit);
        Stage.Until(static () => KyBattleController.IsGameStarted, "the trial has begun", 900);
        // 1020 is the hero just picked and not the usual 40, so the trial has taken over the pick.
        Assert.That(KyBattleController.GetManualPlayer()!.HeroId, Is.EqualTo(1020));
        Press(down, submit);
        Assert.That(Focused, Is.Null, "here the keys steer the hero");
    }

    [Test]
    public void The_model_viewer_shows_the_hero_and_leads_back_by_its_button()
    {
        Start();
        Tap("Models");
        Assert.That(KySceneManager.Instance.IsClosing());
        // Pressed straight on the stage while the scene closes; these keys would otherwise open
        // the first card's list and the question about quitting.
        Stage.Press(Key.D1, Key.Escape);
        Assert.That((Manager.m_cardWindow.IsOpen(), OutgameDialogManager.Instance.IsShow()), Is.EqualTo((false, false)),
            "nothing opens on the way out");
        Await("ModelViewer");
        Assert.That(SceneObject.FindFirst<ModelViewer>()!.characterObject!.Name, Does.Contain("kz00"));
        Tap("WayBack/Back");
        Await(KySceneNameDefine.Boot);
    }

    [Test]
    public void Hundreds_of_rows_are_walked_and_each_shows_its_own_costumes()
    {
        Start();
        List<KyMasterDataHeroRecord> heroes = KyMasterDataHero.Instance.m_masterData!.recordList;
        int own = heroes.Count;
        for (int i = 0; i < 300; i++)
        {
            var hero = new KyMasterDataHeroRecord();
            // The new rows repeat the first six heroes under ids from 2000 to 2299. Even ids get
            // five costumes; odd ones get "1,0,1", where the 0 leaves a gap and makes two buttons.
            heroes[i % 6].CopyTo(hero);
            (hero.id, hero.variation_list) = (2000 + i, i % 2 == 0 ? "1,1,1,1,1" : "1,0,1");
            heroes.Add(hero);
        }
        // The list was filled at the start, before these rows were added.
        Manager.m_heroList.Fill();
        Tap(Manager.m_heroButton);
        Press(Key.Down);
        // More steps than there are rows, so the walk must stop at the last one and not go round.
        // Stage.Press leaves out the wait that Press makes after a key.
        for (int i = 0; i < own + 300; i++) Stage.Press(Key.Down);
        Press(Key.Right);
        // Rows are used again as the list scrolls: a handful of components, hidden ones included,
        // serves more than 300 heroes.
        Assert.That(Manager.m_heroList.GetComponentsInChildren<HeroComponent>(includeInactive: true), Has.Length.LessThan(10));
        foreach (HeroComponent row in Manager.m_heroList.GetVisibleComponents())
        {
            Assert.That(row.GetComponentsInChildren<Button>(), Has.Length.EqualTo(row.Item.hero.id % 2 == 0 ? 5 : 2));
            Assert.That(row.imgHero0.Sprite!.Name, Does.Contain(row.Item.hero.file));
        }
        Press(Key.Enter);
        // The last hero is 2299, an odd id. One step right goes from costume 0 to 2, because 1 is
        // the gap, so the pick keeps the costume's own number and not the button's place.
        Assert.That(Manager.ChosenHero, Is.EqualTo((2299, 2)));
    }

    [Test]
    public void A_row_keeps_nothing_of_the_card_before()
    {
        Start();
        Tap(Manager.m_cardButton[2]);
        CardComponent row = Manager.m_cardList.GetVisibleComponents().Single(static row => row.Item.card.id == 120001);
        Assert.That((row.txtID.Text, row.txtAttribute.Text, row.txtType.Text), Is.EqualTo(("120001", "土", "前攻")));
        // The same row is given a card that has no type, and the type of the card before must be
        // cleared.
        row.SetData(new CardItem { card = KyMasterDataCard.Instance.GetRecordById(210001)! });
        Assert.That((row.txtAttribute.Text, row.txtType.Text), Is.EqualTo(("水", "")));
    }

    [Test]
    public void The_back_key_closes_one_thing_at_a_time_and_then_asks()
    {
        Start();
        Tap("Header/Developer");
        var window = Find<BootWindow>("DeveloperWindow");
        Tap(Manager.m_serverListButton);
        // The list lies over the window, so the first Escape closes the list alone.
        Press(Key.Escape);
        Assert.That((Manager.m_serverList.List.IsOpen, window.IsOpen()), Is.EqualTo((false, true)));
        Tap(Manager.m_Sno);
        // Typed while the serial number has the focus. At the end the field has lost it, but the
        // window still stands, and neither the digit nor M has opened the cards or the config menu
        // behind it.
        Press(Key.D1, Key.PadEast, Key.D1, Key.M);
        Assert.That((Manager.m_Sno.IsFocused, window.IsOpen(), Manager.m_cardWindow.IsOpen(), KyConfigMenueWindow.IsOpen()),
            Is.EqualTo((false, true, false, false)));
        Press(Key.Escape);
        Assert.That((window.IsOpen(), OutgameDialogManager.Instance.IsShow()), Is.EqualTo((false, false)));
        // With nothing left to close, the back key asks whether to quit, and pressed once more it
        // takes the question away without quitting.
        Press(Key.Escape);
        Assert.That(ShownTexts(), Does.Contain("要結束遊戲嗎？"));
        Press(Key.Escape);
        Assert.That((OutgameDialogManager.Instance.IsShow(), Application.IsQuitting), Is.EqualTo((false, false)));
    }

    [Test]
    public void The_config_menu_is_walked_to_its_end_by_keys()
    {
        Start();
        Press(Key.PadStart);
        var view = Find<ScrollView>("List/ScrollRect");
        ((RectTransform)view.Transform).LowerLeftOffset = new Vector2(0, 900);      // however few entries it has, they do not fit
        Stage.Hold(Key.Down, 200);
        Settle();
        // 0 is the lower end of the list, so the view has followed the focus all the way down.
        Assert.That(view.VerticalNormalizedPosition, Is.EqualTo(0).Within(0.001));
        Assert.That(Focus.Current!.Transform.IsChildOf(view.Transform));
        Press(Key.Escape);
        // Closing the menu gives the focus to its button, also when the menu was opened by the
        // pad.
        Assert.That((KyConfigMenueWindow.IsOpen(), Focused), Is.EqualTo((false, "Config")));
    }

    [Test]
    public void The_picture_opens_after_three_seconds_without_content_and_fills_when_that_comes()
    {
        Start(withServers: false);
        // Start has already made 2 steps, so the checks fall at steps 87 and 97, on either side of
        // 90, which is three seconds at 30 steps a second.
        Stage.Step(85);
        Assert.That((KySceneManager.Instance.IsClosed(), Manager.m_splash.IsActiveAndEnabled), Is.EqualTo((true, true)));
        Stage.Step(10);
        Assert.That((KySceneManager.Instance.IsClosed(), Manager.m_splash.IsActiveAndEnabled), Is.EqualTo((false, false)));
        // The content comes only now, with the scene already open, and the lists and the plate
        // must fill without a restart.
        UseServers();
        Stage.Until(() => Manager.m_cardList.DataSource.Count > 0, "the lists are filled");
        Assert.That(Plate.m_name.Text, Is.EqualTo("阿棉"));
    }
}
