/*
 * Drives the config menu on a ConfigStage through its static calls, taps, drags and keys, and
 * checks what is shown, logged and saved. The stage has to exist first, because Window, Find and
 * the other helpers look at the menu that it made. Tests that need a menu from its very start
 * destroy that one and copy another. Enable makes single groups to ask for their visibility in a
 * given scene, and Entry notes when the menu opens and closes it. Frames are stepped by hand, so a
 * test can also look at the menu halfway through its movement.
 */
using Main.CacheData;
using static Game.Tests.ConfigStage;
using Mode = Vandrix.KyGameStatus.EBattleMode;

namespace Game.Tests;

/// <summary>The config menu as a whole: its ways in and out, what it shows where, and that all of it can be reached.</summary>
public sealed class ConfigWindowTests
{
    /// <summary>
    /// The scene test filters this list, so the expected rows come in this order. HeroOption is in
    /// none of its cases and would fail them by showing up.
    /// </summary>
    private static readonly string[] s_rows =
        ["QualityLevel", "HeroOption", "TimeReward", "TweetReply", "Tutorial", "Phrases", "SlowDownload", "ClearCache"];

    /// <summary>
    /// The object is inactive, so its log shows that hidden entries are told too. The tests add it
    /// before the menu's first step.
    /// </summary>
    private static void AddEntry(List<string> log)
    {
        var hidden = new SceneObject("Entry");
        hidden.SetActive(false);
        hidden.Transform.SetParent(Window.Transform, keepWorldPlacement: false);
        hidden.AddComponent<Entry>().Log = log;
    }

    /// <summary>
    /// Makes a new group from template text, with the given fields set and the children as indented
    /// lines below it.
    /// </summary>
    private static KyConfigMenuContentEnable Enable(string fields, string children = "") =>
        EngineObject.Copy(Resources.Read($"Group | KyConfigMenuContentEnable {fields}\n{children}")).GetComponent<KyConfigMenuContentEnable>()!;

    [Test]
    public void It_opens_and_closes_once_and_turns_round_on_its_way()
    {
        var log = new List<string>();
        using var stage = new ConfigStage();
        EngineObject.DestroyNow(Window.SceneObject);
        // Without a menu the call does nothing and does not throw.
        KyConfigMenueWindow.Open();
        Assert.That(KyConfigMenueWindow.IsOpen(), Is.False, "there is none");

        EngineObject.Copy(Resources.Load<SceneObject>("ui/config/ConfigMenu")!);
        AddEntry(log);
        Window.OnOpenAsObservable().Subscribe(_ => log.Add("told"), () => log.Add("gone"));
        stage.Stage.Step();
        // Closing a closed menu and opening an open one count for nothing: these three calls log
        // only "open told".
        KyConfigMenueWindow.Close();
        KyConfigMenueWindow.Open();
        KyConfigMenueWindow.Open();
        // Two frames are fewer than the eight that stage.Open waits, so the menu is still moving
        // when it is told to turn round.
        stage.Stage.Step(2);
        KyConfigMenueWindow.Close();
        stage.Stage.Step(2);
        Assert.That((KyConfigMenueWindow.IsOpen(), IsShown("Close")), Is.EqualTo((false, true)), "on its way out");
        stage.Open();
        Assert.That((KyConfigMenueWindow.IsOpen(), IsShown("Close"), Find("Frame").LocalScale), Is.EqualTo((true, true, Vector3.One)));
        stage.Close();
        Assert.That((KyConfigMenueWindow.IsOpen(), IsShown("Close"), IsShown("Shade")), Is.EqualTo((false, false, false)));
        EngineObject.DestroyNow(Window.SceneObject);
        Assert.That(string.Join(" ", log), Is.EqualTo("open told close open told close gone"));
    }

    [Test]
    public void Every_exit_calls_back_but_only_the_first_is_told_and_only_an_open_menu_saves()
    {
        var log = new List<string>();
        using var stage = new ConfigStage();
        // The speed is read from the save, so this shows that saving comes before the callbacks.
        KyConfigMenueWindow.RegistOnExitCallback(() => log.Add($"first with {KySave.LoadTurnAroundSpeed()}"));
        KyConfigMenueWindow.RegistOnExitCallback(null);
        KyConfigMenueWindow.RegistOnExitCallback(() => log.Add("second"));
        Window.OnExitAsObservable().Subscribe(_ => log.Add("told"), () => log.Add("over"));
        stage.Open();
        KyConfigParam.TurnAroundSpeed = 8;
        Window.OnExit();
        // The menu has been left, so the second exit does not save the 9 and the callbacks still
        // read 8. They run again, but the observable is already complete.
        KyConfigParam.TurnAroundSpeed = 9;
        Window.OnExit();
        Window.OnExitAsObservable().Subscribe(_ => log.Add("told late"), () => log.Add("over already"));
        Assert.That(string.Join(", ", log), Is.EqualTo("first with 8, second, told, over, first with 8, second, over already"));
    }

    [Test]
    public void A_menu_that_is_open_when_its_scene_ends_keeps_what_was_changed()
    {
        var log = new List<string>();
        using var stage = new ConfigStage();
        EngineObject.DestroyNow(Window.SceneObject);
        // A new copy, so that the entry is there before the menu's first step.
        EngineObject.Copy(Resources.Load<SceneObject>("ui/config/ConfigMenu")!);
        AddEntry(log);
        stage.Stage.Step();
        stage.Open();
        KyConfigParam.TurnAroundSpeed = 8;
        EngineObject.DestroyNow(Window.SceneObject);
        Assert.That((KySave.LoadTurnAroundSpeed(), string.Join(" ", log)), Is.EqualTo((8, "open close")));
    }

    /// <summary>
    /// One of the two parameters has to reach 1; 0.9 still leaves the old layout.
    /// </summary>
    [TestCase(0, 0.9f, "Old")]
    [TestCase(0, 1, "New")]
    [TestCase(1, 0, "New")]
    public void The_parameters_choose_the_layout_of_the_profile(float first, float second, string shown)
    {
        using var stage = new ConfigStage();
        EngineObject.DestroyNow(Window.SceneObject);
        // Changed in the record itself, before the new menu is made.
        KyMasterDataAllRecord row = KyMasterDataAll.GetRequired("PROFILE_VIEW_LAYOUT");
        (row.param1, row.param2) = (first, second);
        SceneObject menu = EngineObject.Copy(Resources.Read("Menu | KyConfigMenueWindow m_menuContentProfileOld=Old m_menuContentProfileNew=New\n  Old\n  New"));
        stage.Stage.Step(3);
        Assert.That(menu.Transform.Children.Where(static child => child.SceneObject.ActiveSelf).Select(static child => child.Name),
            Is.EqualTo(new[] { shown }));
    }

    [TestCase("boot", "QualityLevel TimeReward SlowDownload ClearCache")]
    [TestCase("home", "QualityLevel TimeReward TweetReply Tutorial Phrases SlowDownload ClearCache")]
    [TestCase("Multi", "QualityLevel")]
    [TestCase("StageMaker", "QualityLevel")]
    public void A_scene_gets_the_entries_that_work_there(string scene, string rows)
    {
        using var stage = new ConfigStage();
        // "boot" names no battle mode, so nothing is added and the menu is in neither home nor
        // battle.
        if (scene == "home") AddHome();
        else if (Enum.TryParse(scene, out Mode mode)) AddBattle(mode);
        // Not stage.Open, which waits for the whole movement: the rows must be right after one
        // frame.
        KyConfigMenueWindow.Open();
        stage.Stage.Step();
        Assert.That(string.Join(" ", s_rows.Where(IsShown)), Is.EqualTo(rows), "from the first picture on");
    }

    [Test]
    public void Each_kind_of_battle_goes_by_its_own_flag()
    {
        (Mode Mode, string Flag)[] kinds =
        [
            (Mode.Single, "SingleBattle"), (Mode.Multi, "MultiBattle"), (Mode.Trial, "Trial"), (Mode.Replay, "Replay"), (Mode.Tutorial, "Tutorial"),
            (Mode.Spectate, "Spectate"), (Mode.ARReplay, "ARReplay"), (Mode.StageMaker, "StageMaker"),
        ];
        using var stage = new ConfigStage();
        Assert.That(Enable("").IsVisible(), Is.False, "neither home nor battle");
        AddBattle(Mode.Multi);
        foreach ((Mode mode, string flag) in kinds)
        {
            KyGameStatus.Instance.battleMode = mode;
            // Turns off one flag at a time. Only the flag of the current mode may hide its group,
            // so in Multi that is MultiBattle alone.
            Assert.That(kinds.Where(kind => !Enable($"m_isEnable{kind.Flag}=false").IsVisible()).Select(static kind => kind.Flag),
                Is.EqualTo(new[] { flag }));
        }
        // The battle, in StageMaker by now, is still there, but home comes first: turning that
        // flag off no longer hides the group.
        AddHome();
        Assert.That(Enable("m_isEnableStageMaker=false m_isEnableJapan=false m_isEnableChina=false").IsVisible());
        Assert.That((Enable("m_isEnableMain=false").IsVisible(), Enable("m_isEnableTaiwan=false").IsVisible()), Is.EqualTo((false, false)));
    }

    /// <summary>
    /// The user is 7, so a room of 7 makes them the host and a room of 8 a guest; without a room
    /// they are neither.
    /// </summary>
    [TestCase(7, true, false)]
    [TestCase(8, false, true)]
    [TestCase(null, false, false)]
    public void In_the_lobby_host_and_guests_see_their_own(int? host, bool seesHosts, bool seesGuests)
    {
        using var stage = new ConfigStage();
        AddBattle(Mode.Lobby);
        ObservableUserData.User = new structure.User { userId = 7 };
        KyGameStatus.Instance.lobbyRoom = host is { } id ? new KyGameStatus.LobbyRoom { hostUserId = id } : null;
        KyConfigMenuContentEnable hosts = Enable("m_isEnableLobby=(host=true guest=false)"),
            guests = Enable("m_isEnableLobby=(host=false guest=true)");
        Assert.That((hosts.IsVisible(), guests.IsVisible()), Is.EqualTo((seesHosts, seesGuests)));
        Assert.That((hosts.IsEnableLobbyHostOnly(), Enable("").IsEnableLobbyHostOnly()), Is.EqualTo((true, false)));
    }

    /// <summary>
    /// A child counts even if its object is off. It does not count with its own flag off, with the
    /// tutorial component beside it, or one level deeper.
    /// </summary>
    [TestCase("  A off | KyConfigMenuContentEnable", true)]
    [TestCase("  A | KyConfigMenuContentEnable m_isEnableMain=false", false)]
    [TestCase("  A | KyConfigMenuContentEnable | KyConfigMenuContentBattleTutorial", false)]
    [TestCase("  A\n    B | KyConfigMenuContentEnable", false)]
    public void A_group_is_shown_for_a_child_that_counts(string children, bool isShown)
    {
        using var stage = new ConfigStage();
        AddHome();
        // The group's own flag is off here, so only a child can show it.
        Assert.That(Enable("m_checkChildContentEnable=true m_isEnableMain=false", children).IsVisible(), Is.EqualTo(isShown));
        Assert.That(Enable("m_checkChildContentEnable=true", children).IsVisible(), "by its own flags");
    }

    [TestCase(360, 640, KyLanguageDefine.LanguageId.US)]
    [TestCase(540, 960, KyLanguageDefine.LanguageId.CN_T)]
    [TestCase(1280, 720, KyLanguageDefine.LanguageId.US)]
    [TestCase(1080, 2400, KyLanguageDefine.LanguageId.CN_T)]
    public void Every_button_can_be_reached_and_every_name_fits(int width, int height, KyLanguageDefine.LanguageId language)
    {
        using var stage = new ConfigStage(_ =>
        {
            // Runs after the stage has chosen US and before the menu is made, so the menu starts
            // with this language and screen.
            KyLanguageDefine.languageId = language;
            Application.SetScreen(width, height);
            AddHome();
        });
        stage.Open();
        // The lower bound of 1 catches a text that is missing; the half unit above allows for
        // rounding.
        foreach (TextLabel label in Window.GetComponentsInChildren<TextLabel>().Where(static label => label.Name != "Caption"))
            Assert.That(label.PreferredWidth, Is.InRange(1, label.RectTransform.Rect.Width + 0.5f),
                $"{label.Transform.Parent!.Name}: {label.Text}");

        var hits = new List<SceneObject>();
        // The topmost hit must belong to the button itself, which fails when it is covered or
        // cannot be hit at all.
        bool IsReached(Button button)
        {
            hits.Clear();
            EventSystem.RaycastAll(MiddleOf(button), hits);
            return hits.Count > 0 && hits[0].GetComponentInParent<Button>() == button;
        }

        // These need the scrolling. Only they are checked afterwards, as it may move others out of
        // reach.
        List<Button> left = [.. Window.GetComponentsInChildren<Button>().Where(button => !IsReached(button))];
        Vector2 start = MiddleOf(Find("MinimapRotate/Switch"));
        stage.Stage.Touch(InputKind.TouchDown, start);
        // Ten moves of a fortieth of the height each: at 640 that is 16 per frame and 160 in all,
        // where the finger is lifted.
        for (int i = 1; i <= 10; i++)
        {
            stage.Stage.Step();
            stage.Stage.Touch(InputKind.TouchMove, start + new Vector2(0, height * i / 40f));
        }
        stage.Stage.Step();
        stage.Stage.Touch(InputKind.TouchUp, start + new Vector2(0, height / 4f));
        stage.Stage.Step(60);
        Assert.That(left.Where(button => !IsReached(button)).Select(static button => button.Name), Is.Empty);
        Assert.That(KyConfigParam.IsMinimapRotate, Is.False, "a drag is no tap");
        Assert.That(stage.Stage.Errors, Is.Empty);
    }

    [Test]
    public void Keys_reach_the_entries()
    {
        using var stage = new ConfigStage();
        stage.Open();
        // The first Enter lowers SE from 10 to 9; three steps further down the second turns the
        // camera's auto reset off.
        stage.Stage.Press(Key.Down, Key.Enter, Key.Down, Key.Down, Key.Down, Key.Enter);
        Assert.That((KyConfigParam.Sound.SE.Level, KyConfigParam.IsCameraAutoReset), Is.EqualTo((9, false)));
    }

    [Test]
    public void A_menu_that_opens_before_its_texts_have_come_gets_them_later()
    {
        // Holds back every download before the menu is made; the stage then does not wait for the
        // texts.
        using var stage = new ConfigStage(static stage => stage.Content.Web.Holds = static _ => true);
        stage.Open();
        Assert.That((ValueOf("ChatLayoutLR"), LooksOn("CameraAutoReset")), Is.EqualTo(("", true)));
        stage.Content.Web.Release();
        stage.UntilTextsAreThere();
        stage.Stage.Step(2);
        // The value is "Right" because IsChatWindowLayoutLeft is false by default.
        Assert.That((ValueOf("ChatLayoutLR"), Find("ChatLayoutLR/Name").GetComponent<TextLabel>()!.Text),
            Is.EqualTo(("Right", "Chat window")));
    }

    private sealed class Entry : KyConfigMenuContentBase
    {
        [NotInTemplate] public List<string> Log = [];

        public override void Open() => Log.Add("open");
        public override void Close() => Log.Add("close");
    }
}
