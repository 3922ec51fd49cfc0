/*
 * Opens the config menu on a ConfigStage and checks the rows that reach beyond the settings: push
 * options, reminders, the slow download, the bundle cache, achievements and the hero option. A
 * test taps rows by name, steps the stage so that dialogs and the channel can move on, and
 * compares the row with the state behind it. Server traffic is scripted: requests gather in the
 * stage's server and Reply answers the latest one, so a request has to have gone out before a test
 * replies.
 */
using common;
using Main;
using Main.Account;
using Main.CacheData;
using Main.Common;
using Main.World;
using message;
using packet;
using Protocol;
using static Game.Tests.ConfigStage;
using Mode = Vandrix.KyGameStatus.EBattleMode;

namespace Game.Tests;

/// <summary>The entries of the config menu that act on other things than the settings.</summary>
public sealed class ServiceEntryTests
{
    private const int HeroWithOption = 730;
    private ConfigStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new ConfigStage(static _ => Application.SetScreen(1080, 2400));

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// Single throws unless the cache holds exactly one option, so read this only after
    /// OpenAtHomeWithReplies has put one there.
    /// </summary>
    private static bool CachedReplies => ObservableUserData.PushOption.List().Single().on;

    /// <summary>
    /// Joins the on flags of the packets received so far, so one request to switch off gives
    /// "False" and none gives an empty string. A packet of another kind, or one with several
    /// options, makes the getter throw, which also rules out stray requests.
    /// </summary>
    private string Sent =>
        string.Join(" ", _stage.Server.Got.Select(static packet => packet.rpc!.reqSetPushOptionInfoList!.pushOptionList.Single().on));

    private void OpenAtHomeWithReplies()
    {
        AddHome();
        ObservableUserData.PushOption.Put(new PushOptionInfo { option = PushOptionInfo.Option.OPTION_TWEETREPLY, on = true });
        _stage.Open();
    }

    /// <summary>Long enough for the channel to open its socket and write to it.</summary>
    private void CloseAndConnect()
    {
        _stage.Close();
        _stage.Stage.Step(45);
    }

    private void Reply(Result result) => Reply(result, new ResSetPushOptionInfoList());

    private void Reply(Result result, IMessage<Rpc> answer)
    {
        var session = new Session { reqestId = _stage.Server.Ids.Last(), result = result };
        _stage.Server.Last.Client.Received(ScriptedSockets.Seal(new GamePacket { session = session, rpc = Rpc.Of(answer) }));
        _stage.Stage.Step(2);
    }

    /// <summary>
    /// Both screens hang below one Interface root, so destroying the root of either takes both
    /// away. Inactive screens are asked for too, or one that is not shown would be missing from the
    /// array.
    /// </summary>
    private static MainContentView[] AddScreens()
    {
        SceneObject made = EngineObject.Copy(Resources.Read("""
            Interface < ui/system/Interface
              + MainContentViewManager rootView=Screens/Home
              + FooterMenu Enabled=false
              Screens
                Home : screen | Account.MenuListView
                Phrases : screen | Account.MenuListView
            """));
        return made.GetComponentsInChildren<MainContentView>(includeInactive: true);
    }

    [TestCase("TimeReward", KyLocalNotification.Type.TimeReward)]
    [TestCase("FreeCardGacha", KyLocalNotification.Type.FreeCardGacha)]
    [TestCase("Competition", KyLocalNotification.Type.Competition)]
    public void A_reminder_is_saved_at_once(string row, KyLocalNotification.Type type)
    {
        _stage.Open();
        _stage.Tap(row);
        Assert.That(LooksOn(row));
        // No Close comes before this restart, so the reminder survives only if the tap itself has
        // saved it.
        _stage.Restart();
        _stage.Open();
        Assert.That(new[] { "TimeReward", "FreeCardGacha", "Competition" }.Where(LooksOn), Is.EqualTo(new[] { row }));
        Assert.That(KyLocalNotification.IsEnable(type));
        _stage.Tap(row);
        Assert.That((LooksOn(row), KyLocalNotification.IsEnable(type)), Is.EqualTo((false, false)));
    }

    /// <summary>
    /// The option starts as on. One tap leaves it off, and closing sends "False"; two taps bring it
    /// back to the cached value, so nothing goes out. The cache stays true in all three cases,
    /// since the server has not answered.
    /// </summary>
    [TestCase(0, "")]
    [TestCase(1, "False")]
    [TestCase(2, "")]
    public void Only_a_changed_push_option_is_sent_when_the_menu_closes(int taps, string sent)
    {
        OpenAtHomeWithReplies();
        _stage.Tap("TweetReply", taps);
        Assert.That((LooksOn("TweetReply"), Sent), Is.EqualTo((taps != 1, "")));
        CloseAndConnect();
        Assert.That((Sent, CachedReplies), Is.EqualTo((sent, true)));
    }

    /// <summary>
    /// SUCCESS moves the cache to off, and the reopened menu shows that. With the other result the
    /// cache remains on and the row goes back to it, although the player had switched it off.
    /// </summary>
    [TestCase(Result.SUCCESS, false)]
    [TestCase((Result)100000001, true)]
    public void The_push_option_is_what_the_server_has_taken(Result result, bool isOn)
    {
        OpenAtHomeWithReplies();
        _stage.Tap("TweetReply");
        CloseAndConnect();
        Reply(result);
        _stage.Open();
        Assert.That((CachedReplies, LooksOn("TweetReply")), Is.EqualTo((isOn, isOn)));
    }

    [Test]
    public void A_menu_that_opens_again_before_the_answer_does_not_take_the_change_back()
    {
        OpenAtHomeWithReplies();
        _stage.Tap("TweetReply");
        CloseAndConnect();
        _stage.Open();
        Reply(Result.SUCCESS);
        Assert.That(LooksOn("TweetReply"), Is.False);
        // This second close must add no request: the row and the cache are both off by now, so
        // Sent remains one "False" and not two.
        CloseAndConnect();
        Assert.That((Sent, CachedReplies), Is.EqualTo(("False", false)));
    }

    /// <summary>
    /// With an empty cache the row still switches, from off to on, yet closing the menu sends no
    /// request for it.
    /// </summary>
    [Test]
    public void Without_a_known_push_option_nothing_is_sent()
    {
        AddHome();
        _stage.Open();
        _stage.Tap("TweetReply");
        Assert.That(LooksOn("TweetReply"));
        CloseAndConnect();
        Assert.That(Sent, Is.Empty);
    }

    [Test]
    public void Achievements_whose_missions_come_after_the_home_has_gone_disturb_nobody()
    {
        KyOrvData.SaveLoginType(EOrvLoginType.Google);
        AddHome();
        SceneObject screens = AddScreens()[0].Transform.Root.SceneObject;
        _stage.Stage.Step();
        _stage.Open();
        Find("Achievements").GetComponent<KyConfigMenuContentAchievement>()!.OnButton();
        _stage.Stage.Step(45);
        // Blocked input shows that the mission request is still waiting, so the two removals below
        // really happen before its answer.
        Assert.That(MainContentViewManager.Instance.BlockInput.IsBlocking());
        EngineObject.DestroyNow(Window.SceneObject);
        EngineObject.DestroyNow(screens);
        Reply(Result.SUCCESS, new ResGetMissionList());
        Assert.That(_stage.Stage.Errors, Is.Empty);
    }

    [Test]
    public void The_slow_download_is_switched_after_a_question()
    {
        _stage.Open();
        _stage.Tap("SlowDownload");
        CommonDialogManager.Instance.InvokeDefaultBackButton();
        _stage.Stage.Step(8);
        Assert.That((Message, KySave.LoadIsSlowDownload()), Is.EqualTo(("", false)));
        _stage.Tap("SlowDownload");
        _stage.Answer("Turn on");
        Assert.That((Message, KySave.LoadIsSlowDownload()), Is.EqualTo(("Data is now downloaded piece by piece.", true)));
        _stage.Answer("OK");
        _stage.Tap("SlowDownload");
        _stage.Answer("Turn off");
        Assert.That((Message, KySave.LoadIsSlowDownload()), Is.EqualTo(("Data is downloaded at full speed again.", false)));
    }

    [Test]
    public void A_slow_download_that_cannot_be_saved_is_not_reported_as_switched()
    {
        BreakTheSave();
        _stage.Open();
        _stage.Tap("SlowDownload");
        _stage.Answer("Turn on");
        Assert.That(Message, Does.StartWith("The setting could not be saved."));
    }

    [Test]
    public void The_downloads_are_deleted_after_a_question_and_come_again_when_they_are_needed()
    {
        _stage.Open();
        _stage.Tap("ClearCache");
        _stage.Answer("Cancel");
        // The cache has to hold something at this point, or the check for an empty cache after the
        // OK would prove nothing.
        Assert.That((Message, BundleCache.Names.Count > 0), Is.EqualTo(("", true)));
        _stage.Tap("ClearCache");
        _stage.Answer("OK");
        Assert.That(Message, Does.StartWith("The downloaded data has been deleted."));
        Assert.That(BundleCache.Names, Is.Empty);
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.CARD);
        _stage.Stage.Until(static () => KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.CARD), "texts are fetched anew");
        Assert.That(BundleCache.Names, Is.Not.Empty);
    }

    [Test]
    public void Deleting_the_downloads_leaves_a_screen_other_than_the_battle_menu_open()
    {
        MainContentView[] screens = AddScreens();
        _stage.Stage.Step();
        screens.Single(screen => screen.Name == "Phrases").Show();
        _stage.Stage.Step(15);
        _stage.Open();
        _stage.Tap("ClearCache");
        _stage.Answer("OK");
        _stage.Stage.Step(15);
        Assert.That(MainContentViewManager.Instance.CurrentView!.Name, Is.EqualTo("Phrases"));
    }

    [Test]
    public void The_hero_option_is_there_while_its_hero_stands_at_home()
    {
        AddHome();
        Hero hero = MainControl.Instance.heroManager.currentHomeHero;
        hero.loadedHeroId = 1010;
        _stage.Open();
        Assert.That(IsShown("HeroOption"), Is.False);
        // The menu stays open while the hero changes, so the row has to follow the hero by itself
        // within two steps.
        hero.loadedHeroId = HeroWithOption;
        _stage.Stage.Step(2);
        _stage.Tap("HeroOption");
        Assert.That((hero.menuContentSpecificHeroOption, LooksOn("HeroOption")), Is.EqualTo((true, true)));
        // Clearing the flag on the hero alone switches the row off, so its look comes from the
        // hero and not from the last tap.
        hero.menuContentSpecificHeroOption = false;
        _stage.Stage.Step();
        Assert.That(LooksOn("HeroOption"), Is.False, "the hero has used it up");
    }

    [TestCase(Mode.Multi, true)]
    [TestCase(Mode.Lobby, true)]
    [TestCase(Mode.Tutorial, false)]
    [TestCase(Mode.Replay, false)]
    public void The_hero_option_is_there_in_battles_with_a_hero_of_ones_own(Mode mode, bool isShown)
    {
        var body = new SceneObject("Hero");
        body.SetActive(false);                          // it needs a battle
        var hero = body.AddComponent<KyBattleHeroControl>();
        hero.BattlePlayer = new KyBattlePlayer(1);
        KyConfigMenueWindow.Instance.GetComponentInChildren<KyConfigMenuContentSpecificHeroOptionControl>(true)!.specificHeroID =
            hero.HeroId;
        AddBattle(mode).m_localPlayer = hero;
        KyGameStatus.Instance.lobbyRoom = new KyGameStatus.LobbyRoom();
        _stage.Open();
        Assert.That(IsShown("HeroOption"), Is.EqualTo(isShown));
        // In Tutorial and Replay there is no row to tap and the flag stays false, which is why
        // isShown is the expected value of both checks.
        if (isShown) _stage.Tap("HeroOption");
        Assert.That(hero.MenuContentSpecificHeroOption, Is.EqualTo(isShown));
    }
}
