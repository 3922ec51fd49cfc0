using System.Reactive.Linq;
using Main.Common;
using minigame;
using minigame.cassetteSelect;
using minigame.shooting;

namespace Game.Tests;

/// <summary>The console itself: its menu, what it keeps, and how it goes.</summary>
public sealed class ConsoleTests
{
    private ConsoleStage _stage = null!;

    [SetUp] public void Begin() => _stage = new ConsoleStage();
    [TearDown] public void End() => _stage.Dispose();

    private static bool IsShown => ConsoleStage.Console.SceneObject.ActiveInHierarchy;

    private void AwaitMenu() => _stage.Stage.Until(static () => ConsoleStage.Body.RunningGame is CassetteSelectController, "the menu is there", 600);

    [Test]
    public void The_menu_starts_the_chosen_game_and_start_with_select_brings_it_back()
    {
        _stage.Show(KyMiniGameManager.LaunchSetting.ArenaDefault);
        AwaitMenu();
        var menu = (CassetteSelectController)ConsoleStage.Body.RunningGame!;
        for (int i = 0; i < menu.Cassettes.Count; i++) _stage.Press(BTN_FLG.B);
        Assert.That(menu.CurrentIndex, Is.EqualTo(0), "round once");
        _stage.Press(BTN_FLG.SELECT);
        _stage.Press(BTN_FLG.START);
        _stage.Stage.Until(static () => ConsoleStage.Body.RunningGame is ShootingController, "the second game runs", 600);

        ConsoleStage.Body.OnPressButton(0);
        _stage.Hold(BTN_FLG.START, 3);
        ConsoleStage.Body.OnReleaseButton(0);
        AwaitMenu();
    }

    [Test]
    public void A_hidden_game_stays_as_it_was_and_a_story_makes_way_for_the_menu()
    {
        KyMiniGameZaveVurade game = _stage.Play<KyMiniGameZaveVurade>("ZaveVurade");
        _stage.Press(BTN_FLG.A);
        _stage.Stage.Step(30);
        ConsoleStage.Console.SetVisible(FadeType.FOWARD_OUT, fromBanner: false);
        _stage.Stage.Step(10);
        int hiddenAt = game.Score;
        _stage.Stage.Step(60);
        Assert.That((IsShown, game.Score), Is.EqualTo((false, hiddenAt)), "it stands still");
        _stage.Show(KyMiniGameManager.LaunchSetting.EnjoyDefault);
        _stage.Stage.Step(30);
        Assert.That((ConsoleStage.Body.RunningGame == game, game.Score > hiddenAt), Is.EqualTo((true, true)), "and goes on");

        _stage.Show(KyMiniGameManager.LaunchSetting.LoveVandrix);
        _stage.Stage.Until(static () => ConsoleStage.Body.RunningGame is KyMiniGameLoveVandrix, "the story game runs", 900);
        _stage.Show(KyMiniGameManager.LaunchSetting.ArenaDefault);
        AwaitMenu();
    }

    [Test]
    public void Opened_while_it_closes_the_console_stays()
    {
        _stage.Show(KyMiniGameManager.LaunchSetting.ArenaDefault);
        _stage.Stage.Step(20);
        ConsoleStage.Console.SetVisible(FadeType.FOWARD_OUT, fromBanner: false);
        _stage.Stage.Step();
        _stage.Show(KyMiniGameManager.LaunchSetting.ArenaDefault);
        _stage.Stage.Step(60);
        Assert.That((IsShown, ConsoleStage.Console.GetComponent<CanvasGroup>()!.Alpha), Is.EqualTo((true, 1f)));
    }

    /// <summary>As a battle does that is found: in the menu, while a game loads, and at several moments of each game.</summary>
    [Test]
    public void A_battle_closes_it_in_any_state_and_nothing_goes_on_behind()
    {
        (string Game, int Frames)[] moments =
        [
            ("CassetteSelect", 0), ("CassetteSelect", 10), ("CassetteSelect", 90),
            .. new[] { "ZaveVurade", "Shooting", "LoveVandrix" }.SelectMany(static game => new[] { 20, 70, 100, 160, 320, 700 }.Select(frames => (game, frames))),
        ];
        foreach ((string name, int frames) in moments)
        {
            _stage.Show(KyMiniGameManager.LaunchSetting.ArenaDefault);
            ConsoleStage.Body.LoadCassette(name);
            for (int i = 0; i < frames; i += 20)
            {
                _stage.Hold(i % 40 == 0 ? BTN_FLG.A : BTN_FLG.B, 16);
                _stage.Stage.Step(4);
            }
            ConsoleStage.Body.OnPressButton(2);
            ConsoleStage.Console.SetVisible(FadeType.BACKWARD_OUT, fromBanner: false);
            _stage.Stage.Step(6);
            Assert.That(IsShown, Is.False, $"{name} after {frames} frames");
            _stage.Stage.Step(200);
            Assert.That(IsShown, Is.False, $"{name} after {frames} frames");
            Assert.That(_stage.Stage.Errors, Is.Empty, $"{name} after {frames} frames");
        }
        _stage.Show(KyMiniGameManager.LaunchSetting.ArenaDefault);
        _stage.Stage.Until(static () => ConsoleStage.Body.RunningGame != null, "and it can be opened again", 900);
        Assert.That(ConsoleStage.Body.IsKeyRelease(BTN_FLG.A), "with no button held");
    }

    /// <summary>Music as well as effects: the match that closes it has sounds of its own.</summary>
    [TestCase("ZaveVurade")]
    [TestCase("Shooting")]
    [TestCase("LoveVandrix")]
    public void A_closed_game_is_silent(string name)
    {
        _stage.Show(KyMiniGameManager.LaunchSetting.ArenaDefault);
        ConsoleStage.Body.LoadCassette(name);
        _stage.Stage.Until(() => Runs(name), "the game runs", 900);
        for (int i = 0; i < 300 || (i < 900 && Playing().Count == 0); i++) _stage.Press(i % 2 == 0 ? BTN_FLG.A : BTN_FLG.START);
        Assert.That(Playing(), Is.Not.Empty, "the game is heard");
        ConsoleStage.Console.SetVisible(FadeType.BACKWARD_OUT, fromBanner: false);
        _stage.Stage.Step(45);                      // the last effect may end
        for (int i = 0; i < 60; i++)
        {
            Assert.That(Playing(), Is.Empty);
            _stage.Stage.Step();
        }
    }

    [TestCase("ZaveVurade")]
    [TestCase("Shooting")]
    [TestCase("LoveVandrix")]
    [TestCase("DizeZiver")]
    public void Gamepad_presses_the_buttons_of_each_game(string name)
    {
        _stage.Show(KyMiniGameManager.LaunchSetting.ArenaDefault);
        ConsoleStage.Body.LoadCassette(name);
        _stage.Stage.Until(() => Runs(name), "the game runs", 900);
        (Key Key, BTN_FLG Button)[] keys =
        [
            (Key.PadSouth, BTN_FLG.A),
            (Key.PadEast, BTN_FLG.B),
            (Key.PadStart, BTN_FLG.START),
            (Key.PadBack, BTN_FLG.SELECT),
        ];
        foreach ((Key key, BTN_FLG button) in keys)
        {
            Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)key));
            _stage.Stage.Step(2);
            Assert.That(ConsoleStage.Body.IsKeyPress(button), $"{key}");
            Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)key));
            _stage.Stage.Step(2);
            Assert.That(ConsoleStage.Body.IsKeyRelease(button), $"{key}");
        }
    }

    [Test]
    public void A_failed_download_is_told_over_the_console_and_takes_its_keys()
    {
        var messages = EngineObject.Copy(Resources.Load<SceneObject>("ui/system/CommonDialogs")!).GetComponent<CommonDialogManager>()!;
        messages.ShowDownloadDialog("download", static _ => { }).Subscribe();
        _stage.Show(KyMiniGameManager.LaunchSetting.ArenaDefault);
        AwaitMenu();
        PressPad();
        _stage.Stage.Until(static () => ConsoleStage.Body.RunningGame is KyMiniGameZaveVurade, "the game over the download's dialog starts", 600);

        bool? wantsRetry = null;
        messages.ShowAndWaitAssetBundleErrorDialogAsObservable(null, "bundle").Subscribe(answer => wantsRetry = answer);
        _stage.Stage.Step(30);
        PressPad();                                     // the first key shows where the focus is
        PressPad();
        Assert.That((wantsRetry, ((KyMiniGameZaveVurade)ConsoleStage.Body.RunningGame!).CurrentState),
            Is.EqualTo((true, KyMiniGameZaveVurade.State.WaitStart)));
    }

    /// <summary>A machine that draws fewer frames than the game has steps.</summary>
    [Test]
    public void No_press_is_lost_in_a_frame_of_two_steps()
    {
        _stage.Show(KyMiniGameManager.LaunchSetting.ArenaDefault);
        AwaitMenu();
        var menu = (CassetteSelectController)ConsoleStage.Body.RunningGame!;
        int expected = 0;
        foreach (int held in new[] { 0, 1, 2 })
        {
            ConsoleStage.Body.OnPressButton(3);
            for (int i = 0; i < held; i++) StepSlowly();
            ConsoleStage.Body.OnReleaseButton(3);
            StepSlowly();
            StepSlowly();
            Assert.That(menu.CurrentIndex, Is.EqualTo(++expected % menu.Cassettes.Count), $"held for {held} frames");
        }
    }

    [Test]
    public void A_tap_while_a_game_loads_does_not_start_it()
    {
        _stage.Show(KyMiniGameManager.LaunchSetting.ArenaDefault);
        ConsoleStage.Body.LoadCassette("ZaveVurade");
        _stage.Stage.Step(20);
        _stage.Press(BTN_FLG.A);
        _stage.Stage.Until(static () => ConsoleStage.Body.RunningGame is KyMiniGameZaveVurade, "the game is there", 600);
        _stage.Stage.Step(5);
        Assert.That(((KyMiniGameZaveVurade)ConsoleStage.Body.RunningGame!).CurrentState, Is.EqualTo(KyMiniGameZaveVurade.State.WaitStart));
    }

    private static void StepSlowly()
    {
        Loop.Step(2 * Stage.Frame);
        Loop.EndFrame();
    }

    private void PressPad()
    {
        foreach (InputKind kind in (InputKind[])[InputKind.KeyDown, InputKind.KeyUp])
        {
            Input.Feed(new InputEvent(kind, Code: (int)Key.PadSouth));
            _stage.Stage.Step(3);
        }
    }

    private static List<AudioSource> Playing()
    {
        List<AudioSource> sources = SceneObject.FindAll<AudioSource>();
        return sources.FindAll(static source => source.IsPlaying);
    }

    private static bool Runs(string name)
    {
        KyMiniGameBase? game = ConsoleStage.Body.RunningGame;
        return game != null && game.IsMatchName(name);
    }
}
