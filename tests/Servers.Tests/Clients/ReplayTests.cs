/*
 * Fights one battle in Fight, keeps its outcome and its recording, and then lets the same client
 * watch it in each test. Most input is a script of taps, keys and waits that Walk hands to the
 * party, and the results are read from the client through properties such as Clock and Eye. The
 * tests share the party and the server's replay file, so Mend restores the file and the settings
 * after each of them. Thirty frames make one second, which the checks of the replay's speed rely
 * on.
 */
using System.Numerics;
using Engine.Ui;
using Protocol;
using structure;
using Zt.Orv.Local;
using static Vandrix.KyConfigMenuContentCameraAutoSwitching;

namespace Servers.Tests.Clients;

/// <summary>One battle is fought, and then watched in every way.</summary>
public sealed class ReplayTests
{
    private Party _party = null!;
    private Client _viewer = null!;
    /// <summary>
    /// The outcome is what a replay must end with. The file lies on the servers' side, where some
    /// tests damage or delete it.
    /// </summary>
    private string _battleId = "", _outcome = "", _file = "";
    private byte[] _recording = [];

    /// <summary>
    /// Runs down during the battle, so later moments have smaller values.
    /// </summary>
    private float Clock => _viewer.Ask(static () => KyBattleController.GameTimer);
    /// <summary>
    /// Needs a selected player, so it can be read only while a battle is being watched.
    /// </summary>
    private int Watched => _viewer.Ask(static () => KyBattleGuiBattleWatch.Instance.SelectedPlayer!.m_id);
    private Vector3 Eye => _viewer.Ask(static () => KyBattleController.GetPlayerCamera()!.Transform.Position);
    private string Mode => _viewer.Ask(static () => KyBattleController.GetCameraMode().ToString());

    [OneTimeSetUp]
    public void Fight()
    {
        _party = new Party();
        _viewer = _party.Start("Anna")[0];
        _party.Fight([_viewer], seconds: 40);
        _outcome = _party.PlayToEnd(_viewer)[0];
        _battleId = _viewer.Ask(static () => WatchedGame.BattleId);
        // The recording must be on the disk before the next line looks for it. Single then demands
        // that there is just one file for the battle.
        _party.Servers.Replays.Flush();
        _file = Directory.GetFiles(Path.Combine(_party.Settings.DataFolder, "replays"), _battleId + ".*").Single();
        _recording = File.ReadAllBytes(_file);
    }

    [TearDown]
    public void Mend()
    {
        // Brings the file back whole, also after a test that deleted it, so the order of the tests
        // does not matter.
        File.WriteAllBytes(_file, _recording);
        _viewer.Do(static () =>
        {
            // Without an argument it ends the trouble that a test has set up.
            Trouble.Write();
            KyConfigParam.CameraAutoSwitching = (int)EType.OFF;
        });
    }

    [OneTimeTearDown]
    public void End() => _party.Dispose();

    private void Walk(string lines) => _party.Walk(_viewer, lines);

    /// <summary>
    /// Starts the replay and waits for the fighting, then picks the player's camera so that the
    /// tests begin from the same view.
    /// </summary>
    private void Open()
    {
        _party.Replay(_viewer, _battleId);
        _party.UntilAll([_viewer], static () => WholeGame.IsFighting, "the replay runs", 60);
        Walk("tap PlayerCamera\nwait 20");
    }

    /// <summary>
    /// Gives the battle's seconds, not the viewer's: 30 frames at fourfold speed give about 4. The
    /// earlier reading comes first because the clock runs down.
    /// </summary>
    private float SecondsPlayedIn(int frames)
    {
        float before = Clock;
        _party.Step(frames);
        return before - Clock;
    }

    [Test]
    public void Replay_ends_as_the_match_did_and_plays_once_more_without_a_download()
    {
        Assert.That(_party.WatchReplay(_viewer, _battleId, speedStep: 6), Is.EqualTo(_outcome));
        Assert.That(_party.Fetched, Has.Some.Match($@"/replays/\d{{8}}/vdx_rank_replay_info/{_battleId}\.zip$"));
        // With the file gone from the server, the second run can only use what the client has
        // already.
        File.Delete(_file);
        Walk("tap @BATTLE.TX_BATTLE_UI_REPLAY_AGAIN");
        _party.UntilAll([_viewer], static () => WholeGame.IsFighting, "it runs again", 60);
    }

    [TestCase(false)]
    [TestCase(true)]
    public void Heroes_of_a_replay_are_made_by_its_battles_rule(bool isOnTable)
    {
        const int LowestCardLevel = 50;
        _party.Replay(_viewer, _battleId, isOnTable, static battle =>
        {
            battle.battleType = common.BattleType.BATTLE_TYPE_ENJOY;
            // The rule of the fought battle is replaced by a single value, so the levels below can
            // be traced to it.
            battle.ruleValues.Clear();
            battle.ruleValues.Add(LowestCardLevel);
        });
        _party.UntilAll([_viewer], static () => KyBattlePlayerManager.Players.Count == 6, "the heroes are made", 60);
        // The minimum equals the rule's value only if no hero's first card lies below it and at
        // least one lies exactly on it.
        Assert.That(_viewer.Ask(static () => KyBattlePlayerManager.Players.Min(static player => player.GetCardReal(0)!.Level)),
            Is.EqualTo(LowestCardLevel));
    }

    [Test]
    public void Slider_stops_slows_and_hurries_the_replay()
    {
        Open();
        // The tap brings up the slider in place of the list of heroes. Two steps to the right lead
        // from normal speed to fourfold.
        Walk("tap 270 300\nuntil SpeedSlider\ngone HeroList\nkey Right\nwait 2\nkey Right");
        Assert.That(SecondsPlayedIn(30), Is.EqualTo(4).Within(0.5));
        // Four steps back from fourfold reach a quarter: 120 frames are four seconds, in which the
        // battle moves on by one.
        Walk(string.Concat(Enumerable.Repeat("key Left\nwait 2\n", 4)));
        Assert.That(SecondsPlayedIn(120), Is.EqualTo(1).Within(0.3));
        Walk(string.Concat(Enumerable.Repeat("key Left\nwait 2\n", 3)));
        // The clock alone would not show a hero that still moves, so the places are compared too.
        Dictionary<int, Vector3> places = _viewer.Ask(static () => WholeGame.Places());
        Assert.That(SecondsPlayedIn(60), Is.Zero);
        Assert.That(_viewer.Ask(static () => WholeGame.Places()), Is.EqualTo(places));

        // A hidden slider takes no touches: this one brings it back.
        Walk("key Escape\nuntil HeroList\nwait 10\ntap 420 900\nwait 10");
        // The touch that brings the slider back must not move it as well, so the replay still
        // stands.
        Assert.That(SecondsPlayedIn(30), Is.Zero);
    }

    [Test]
    public void Speed_button_goes_through_the_speeds_and_begins_anew_at_the_end()
    {
        Open();
        _viewer.Do(static () => SpeedButton.Add());
        // The button's routine gets two frames to set itself up.
        _party.Step(2);
        Assert.That(_viewer.Ask(static () => SpeedButton.IsShown), Is.False, "it waits until somebody shows it");
        // Starts at ×1.0, so the first press gives ×2.0. After ×4.0 it goes round to ×0.5, and the
        // fifth press is at ×2.0 again.
        Assert.That(_viewer.Ask(static () => SpeedButton.Press(5)), Is.EqualTo("×2.0 ×4.0 ×0.5 ×1.0 ×2.0"));
        Assert.That(SecondsPlayedIn(30), Is.EqualTo(2).Within(0.3));
        _party.PlayToEnd(_viewer);
        // The end of the battle puts the speed back, although it was left at ×2.0.
        Assert.That(_viewer.Ask(static () => SpeedButton.Text), Is.EqualTo("×1.0"));
    }

    [Test]
    public void Cameras_and_players_are_chosen_by_touch_and_keys()
    {
        Open();
        // At first the camera follows the viewer's own hero.
        Assert.That((Watched, Mode), Is.EqualTo((_viewer.UserId, "Player")));
        Walk("tap RedRow/Red2/Face\nuntil DetailRed\ngone DetailBlue");
        int red = Watched;
        Assert.That(_viewer.Ask(static () =>
            KyBattleController.IsPlayerCameraOwner(KyBattleGuiBattleWatch.Instance.SelectedPlayer!.m_heroControlLink)));
        // The first Tab opens the panel of cards, where a blue player is tapped, and the second
        // closes it to show the details.
        Walk("key Tab\ntap CardsPanel/Blue/Blue1\nkey Tab\nuntil DetailBlue");
        Assert.That(Watched, Is.Not.EqualTo(red));

        // Each V goes one mode further: from Player to Live, Overhead, Free and back to Player.
        Walk("key V");
        // The live view may have to wait for a spot that films the hero, so this waits for the
        // mode instead of checking it at once.
        _party.UntilAll([_viewer], static () => KyBattleController.GetCameraMode() == EBattleCameraMode.Live, "a spot films the hero");
        Walk("key V\nwait 200");
        Assert.That((Mode, Eye.Y > 100), Is.EqualTo(("Overhead", true)), "the live camera cuts in no more");

        // Straight down, until the ground stops it.
        Walk("key V\nkey W 400");
        Assert.That(Mode, Is.EqualTo("Free"));
        Assert.That(Eye.Y, Is.InRange(0, 8));
        Walk("key V\nwait 30");
        Assert.That(Mode, Is.EqualTo("Player"));
    }

    [Test]
    public void Cards_as_high_as_those_of_five_take_the_place_of_the_large_map()
    {
        Open();
        // R opens and closes the large map, Tab the cards. At the panel's usual height both can be
        // seen together.
        Walk("key R\nkey Tab\nwait 10\nuntil ZoomMap\nkey Tab\nwait 10");
        _viewer.Do(static () => ((RectTransform)KyBattleGuiBattleWatchPanel.Instance.Transform).SizeDelta = new Vector2(1080, 1280));
        // With the high panel, opening the cards hides the map. R then brings the map back and
        // closes the cards, and Tab swaps the two once more. When the cards close, the map
        // returns, until R puts it away.
        Walk("key Tab\ngone ZoomMap\nkey R\nuntil ZoomMap\nuntil HeroList\nkey Tab\ngone ZoomMap\nwait 10\nkey Tab\nuntil ZoomMap\nkey R\ngone ZoomMap");
    }

    [Test]
    public void Automatic_switching_keeps_to_the_chosen_team_and_respects_a_choice()
    {
        Open();
        _viewer.Do(static () => KyConfigParam.CameraAutoSwitching = (int)EType.RED);
        for (int scan = 0; scan < 3; scan++)
        {
            // The first look comes right after the setting, the other two five seconds apart, so
            // the team has to hold over several choices.
            _party.Step(scan == 0 ? 2 : 150);
            Assert.That(_viewer.Ask(static () => KyBattleGuiBattleWatch.GetSelectedGroupId()), Is.EqualTo((int)EGroupId.Red));
        }

        // Each is kept against better ones, while the replay stands still so that nobody falls.
        _viewer.Do(static () =>
        {
            KyConfigParam.CameraAutoSwitching = (int)EType.ON;
            // Set to ON, the switching may choose from both teams.
            KyBattleTimeScaleManager.SetReplaySpeedRatio(0);
        });
        List<(int Chosen, int Later)> watched = [];
        foreach (string icon in (string[])["BlueRow/Blue1", "BlueRow/Blue2", "BlueRow/Blue3"])
        {
            Walk($"tap {icon}/Face\nwait 2");
            int chosen = Watched;
            // Nine seconds after the tap the choice must still stand. After seven more, sixteen in
            // all, the switching may have moved on.
            _party.Step(30 * 9);
            Assert.That(Watched, Is.EqualTo(chosen));
            _party.Step(30 * 7);
            watched.Add((chosen, Watched));
        }
        // A chosen hero may also be the one that the points favour and then stays, so one change
        // among the three is enough.
        Assert.That(watched.Count(static pair => pair.Later != pair.Chosen), Is.GreaterThan(0), "then the points decide");
    }

    [Test]
    public void A_watcher_can_tap_all_buttons_wherever_the_settings_put_them()
    {
        // Bit 0 moves the top menu, bit 1 the banners and bit 2 the bottom menu, each between zero
        // and a large offset. For example, 5 is binary 101: top and bottom are moved, the banners
        // are not.
        static void Set(int bits) => (KyConfigParam.TopMenuOffsetLevel, KyConfigParam.BannerNotificationOffset, KyConfigParam.BottomMenuOffsetLevel) =
            ((bits & 1) * KyConfigMenuContentTopUIOffset.MaxOffsetLevel, bits >> 1 & 1, (bits >> 2 & 1) * 3);
        static string[] Pressable() => [.. ShownObjects.Pressable().Select(static button => button.Name).Distinct()];

        Open();
        // A standing replay keeps events of the battle from changing the buttons between two
        // looks.
        _viewer.Do(static () => KyBattleTimeScaleManager.SetReplaySpeedRatio(0));
        _party.Step(10);
        string[] usual = _viewer.Ask(static () => Pressable());
        // Without a fair number of buttons to begin with, the comparison below would prove little.
        Assert.That(usual, Has.Length.GreaterThan(5));
        // Tries all eight combinations. Counting down ends with the three settings at zero, which
        // matters because Mend does not reset them.
        for (int bits = 7; bits >= 0; bits--)
        {
            _viewer.Do(bits, static bits => Set(bits));
            _party.Step(10);
            Assert.That(_viewer.Ask(static () => Pressable()), Is.SupersetOf(usual), $"top, banners, bottom: {bits:b3}");
        }
    }

    [TestCase("missing")]
    [TestCase("cut off")]
    [TestCase("no gzip")]
    [TestCase("no records")]
    [TestCase("no message")]
    [TestCase("endless")]
    [TestCase("without its end")]
    public void Damaged_replay_leads_home_through_its_dialog(string damage)
    {
        BattleReplayDataList records = VdxSerializer.Decode<BattleReplayDataList>(GZipHelper.UncompressBuffer(_recording));
        // Drops the later part of the battle, so that the recording stays readable but breaks off.
        // Only the case without its end uses the result.
        records.list.RemoveAll(static record => record.header!.timeDiff > 17_000);
        // The cases fail at different stages: while unpacking, while decoding, at the limit of
        // size or during the battle itself. The last arm serves both the file that is no gzip and
        // the missing one, which is deleted afterwards.
        File.WriteAllBytes(_file, damage switch
        {
            "cut off" => _recording[..(_recording.Length / 2)],
            "no records" => GZipHelper.CompressBuffer([]),
            "no message" => GZipHelper.CompressBuffer([0x0A, 0x7F, 1]),
            "endless" => GZipHelper.CompressBuffer(new byte[KyBattleManagerReplay.LargestReplay + 1]),
            "without its end" => GZipHelper.CompressBuffer(VdxSerializer.Encode(records)),
            _ => [1, 2, 3],
        });
        if (damage == "missing") File.Delete(_file);
        _party.Replay(_viewer, _battleId);
        Walk("until @NETWORK.TX_ERROR_INVALID_REPLAY_DATA_BODY within 900\ntap @NETWORK.TX_ERROR_INVALID_REPLAY_DATA_RETURN");
        _party.UntilAll([_viewer], static () => Scenes.Active.Name == KySceneNameDefine.Main, "the home opens");
        // Three more seconds at home, in which something left over from the broken replay could
        // still fail.
        _party.Step(90);
    }

    [TestCase("unsupported", "NOT_SUPPORTED")]
    [TestCase("declined", "DEPENDENCY")]
    [TestCase("camera", "CAMERA_NOT_PERMITTED")]
    [TestCase("fatal", "ETC")]
    public void Table_that_cannot_be_had_says_why(string trouble, string text)
    {
        // The trouble has to be set before the replay opens, since the table is asked for on the
        // way in. Mend takes it away again.
        _viewer.Do(trouble, static trouble => Trouble.Write($"ar {trouble}"));
        _party.Replay(_viewer, _battleId, isOnTable: true);
        Walk($"until @BATTLE.TX_BATTLE_UI_AR_ERROR_{text}\ntap @BATTLE.TX_BATTLE_UI_AR_ERROR_DIALOG_OK_BUTTON");
        _party.UntilAll([_viewer], static () => Scenes.Active.Name == KySceneNameDefine.Main, "the home opens");
        _party.Step(90);
    }

    [Test]
    public void Replay_on_the_table_is_placed_scaled_placed_anew_and_ends_as_the_match_did()
    {
        // As long as this trouble lasts no table is found, and the hint about it must appear.
        _viewer.Do(static () => Trouble.Write("ar lost"));
        _party.Replay(_viewer, _battleId, isOnTable: true);
        Walk("until NothingFound");
        _viewer.Do(static () => Trouble.Write());
        Walk("until @BATTLE.TX_BATTLE_UI_AR_CONFIRM_STAGE_MESSAGE\nwait 10");
        // Before any scaling the camera stands 140 from the origin, which the next check starts
        // from.
        Assert.That(Eye.Length(), Is.EqualTo(140).Within(0.5));

        // Half a screen's width apart, about the middle of the screen, which stays where it is.
        Walk("touch 200 400 1\ntouch 300 400 2\nwait 2\nmove 65 400 1\nmove 435 400 2\nwait 2\nlift 1\nlift 2\nwait 5");
        // The fingers go from 100 apart to 370, which is 270 more. The stage then looks larger
        // because the camera is nearer: 140 / √1.8 is about 104.
        Assert.That(Eye.Length(), Is.EqualTo(140 / MathF.Sqrt(1.8f)).Within(1));
        Vector3 before = Eye;
        Walk("touch 270 480\nwait 2\nmove 370 480\nwait 2\nlift\nwait 5");
        // The finger moves 100 to the right. For the stage to follow it, the camera must go to the
        // left, to a smaller X.
        Assert.That(Eye.X, Is.LessThan(before.X - 10), "the stage has followed the finger");

        Walk("tap StartOnTable");
        _party.UntilAll([_viewer], static () => WholeGame.IsFighting, "the replay runs");
        Walk("tap 270 300\ntap Pause\nwait 2");
        Assert.That(SecondsPlayedIn(30), Is.Zero);
        Walk("tap Play\ntap PlaceAnew\nwait 2");
        // Although Play was tapped, placing anew holds the battle until StartOnTable is tapped
        // again.
        Assert.That(SecondsPlayedIn(30), Is.Zero);
        Walk("tap StartOnTable");
        _viewer.Do(static () => KyBattleGuiBattleWatchAr.Instance.ControlPanelSpeedSlider.Value = 7);
        // Neither the pause, the second placing nor the changed speed may alter how the battle
        // ends.
        Assert.That(_party.PlayToEnd(_viewer)[0], Is.EqualTo(_outcome));
    }

    /// <summary>No screen has this button yet.</summary>
    private static class SpeedButton
    {
        /// <summary>
        /// Set by Add, which must come before the other members are used. It lives in the client,
        /// so they have to be called through Ask or Do.
        /// </summary>
        private static KyBattleGuiReplaySpeedButton s_button = null!;

        public static bool IsShown => s_button.SceneObject.ActiveSelf;
        public static string Text => s_button.m_txtSpeedRatio.Text;

        public static void Add()
        {
            SceneObject holder = new("SpeedButton");
            s_button = holder.AddComponent<KyBattleGuiReplaySpeedButton>();
            // The label must be there before the routine below starts, since no screen supplies
            // one.
            s_button.m_txtSpeedRatio = new SceneObject("Text").AddComponent<Engine.Ui.TextLabel>();
            s_button.StartRoutine(s_button.SetupSpeedRatio());
        }

        public static string Press(int times)
        {
            // The button stays hidden after Add until it is shown here. Each press is followed at
            // once by a reading of the text, so the result lists the speeds in order.
            s_button.SceneObject.SetActive(true);
            return string.Join(' ', Enumerable.Range(0, times).Select(static _ =>
            {
                s_button.OnButton();
                return Text;
            }));
        }
    }
}
