/*
 * Taps the config menu's rows for single settings and checks the shown text, the value in
 * KyConfigParam and what is left after a restart. A test makes its own ConfigStage, opens the menu
 * and taps by path: a bare row name means the row itself, a path under Stepper one of its buttons.
 * The settings are static members of KyConfigParam, so a test can read or set them while the menu
 * is closed.
 */
using static Game.Tests.ConfigStage;

namespace Game.Tests;

/// <summary>The entries of the config menu that change one setting each.</summary>
public sealed class SettingEntryTests
{
    /// <summary>
    /// Builds a new dictionary on each read, so a copy taken before the taps does not follow later
    /// changes. The keys are the row names, which lets a test replace the entry of the row it taps.
    /// </summary>
    private static Dictionary<string, object> Settings => new()
    {
        ["Effects"] = KyConfigParam.Sound.SE.Level,
        ["Music"] = KyConfigParam.Sound.BGM.Level,
        ["Voices"] = KyConfigParam.Sound.Voice.Level,
        ["SystemVoice"] = KyConfigParam.Sound.SystemVoice.Level,
        ["QualityLevel"] = KyConfigParam.QualityLevel,
        ["VibrateOnBattleStart"] = KyConfigParam.IsVibrateOnBattleStart,
        ["CameraAutoReset"] = KyConfigParam.IsCameraAutoReset,
        ["CameraReverseLR"] = KyConfigParam.IsCameraReverseLR,
        ["TurnAroundSpeed"] = KyConfigParam.TurnAroundSpeed,
        ["CameraAutoSwitching"] = KyConfigParam.CameraAutoSwitching,
        ["MinimapRotate"] = KyConfigParam.IsMinimapRotate,
        ["ZoomMapTranslucentBG"] = KyConfigParam.IsZoomMapTranslucentBG,
        ["VisibleFriend"] = KyConfigParam.IsVisibleFriend,
        ["DistributorMode"] = KyConfigParam.DistributorMode,
        ["TopUIOffset"] = KyConfigParam.TopMenuOffsetLevel,
        ["BottomUIOffset"] = KyConfigParam.BottomMenuOffsetLevel,
        ["NotificationOffset"] = KyConfigParam.BannerNotificationOffset,
        ["VandrixPos"] = KyConfigParam.VandrixOffset,
        ["BottomUILayoutLR"] = KyConfigParam.IsBottomMenuLayoutReverse,
        ["ChatLayoutLR"] = KyConfigParam.IsChatWindowLayoutLeft,
    };

    private static string Shown(string row) =>
        Find(row + "/Stepper") == null ? ValueOf(row) : Find(row + "/Stepper/Value").GetComponent<TextLabel>()!.Text;

    private static bool CanTap(string path) => Find(path).GetComponent<Button>()!.Interactable;

    /// <param name="values">before the first tap, and after each</param>
    [TestCase("Effects/Stepper/Minus", "10 9 8", 8)]
    [TestCase("Music/Stepper/Minus", "10 9", 9)]
    [TestCase("Voices/Stepper/Minus", "10 9 8 7 6 5 4 3 2 1 0 0", 0)]
    [TestCase("SystemVoice/Stepper/Minus", "10 9", 9)]
    [TestCase("QualityLevel/Stepper/Plus", "2 3 4 5 5", 5)]
    [TestCase("CameraAutoReset", "ON OFF ON OFF", false)]
    [TestCase("CameraReverseLR", "Normal Reversed", true)]
    [TestCase("TurnAroundSpeed/Stepper/Minus", "5 4 3 2 1 1", 1)]
    [TestCase("TurnAroundSpeed/Stepper/Plus", "5 6 7 8 9 10 10", 10)]
    [TestCase("CameraAutoSwitching", "OFF ON BLUE RED OFF ON", 1)]
    [TestCase("MinimapRotate", "OFF ON", true)]
    [TestCase("ZoomMapTranslucentBG", "OFF ON", true)]
    [TestCase("VisibleFriend", "OFF ON", true)]
    [TestCase("DistributorMode", "OFF ON", true)]
    [TestCase("TopUIOffset", "0 1 2 3 0 1", 1)]
    [TestCase("BottomUIOffset", "0 1 2 3 0 1 2", 2)]
    [TestCase("NotificationOffset", "OFF ON OFF ON", 1)]
    [TestCase("VandrixPos/Stepper/Minus", "0 9 8", 8)]
    [TestCase("VandrixPos/Stepper/Plus", "0 1 2 3 4 5 6 7 8 9 10 1", 1)]
    [TestCase("BottomUILayoutLR", "Normal Mirrored", true)]
    [TestCase("ChatLayoutLR", "Right Left", true)]
    public void Taps_change_one_setting_which_is_there_after_a_restart(string button, string values, object setting)
    {
        string row = button.Split('/')[0];
        using var stage = new ConfigStage();
        Dictionary<string, object> expected = Settings;
        // Only the tapped row's entry is replaced, so the comparison after the restart also fails
        // when a tap has changed some other setting.
        expected[row] = setting;
        stage.Open();
        List<string> seen = [Shown(row)];
        // The first word is the state before any tap, hence the Skip: "2 3 4 5 5" means four taps,
        // the last of them at the end of the range. Some rows go round instead: TopUIOffset passes
        // from 3 to 0, and VandrixPos from 10 to 1 with Plus but from 0 to 9 with Minus.
        foreach (string _ in values.Split(' ').Skip(1))
        {
            stage.Tap(button);
            seen.Add(Shown(row));
            if (Find(row + "/Switch") != null) Assert.That(LooksOn(row), Is.EqualTo(seen[^1] == "ON"));
        }
        Assert.That(string.Join(" ", seen), Is.EqualTo(values));
        stage.Close();

        stage.Restart();
        stage.Open();
        Assert.That(Settings, Is.EqualTo(expected));
        Assert.That(Shown(row), Is.EqualTo(seen[^1]));
    }

    /// <summary>
    /// Music starts at 10, so its Plus is off. While the menu is closed, Music is set to 0 and the
    /// quality to 1, their lower ends, so the next opening has to show both Minus buttons off. One
    /// Plus then lifts Music to 1 and its Minus works again.
    /// </summary>
    [Test]
    public void The_button_at_an_end_of_its_range_is_switched_off_and_an_opening_shows_what_changed_meanwhile()
    {
        using var stage = new ConfigStage();
        stage.Open();
        Assert.That((CanTap("Music/Stepper/Minus"), CanTap("Music/Stepper/Plus"), CanTap("QualityLevel/Stepper/Minus")),
            Is.EqualTo((true, false, true)));
        stage.Close();
        (KyConfigParam.Sound.BGM.Level, KyConfigParam.QualityLevel, KyConfigParam.TopMenuOffsetLevel) = (0, 1, 2);
        stage.Open();
        Assert.That((CanTap("Music/Stepper/Minus"), CanTap("QualityLevel/Stepper/Minus"), Shown("TopUIOffset")),
            Is.EqualTo((false, false, "2")));
        stage.Tap("Music/Stepper/Plus");
        Assert.That((Shown("Music"), CanTap("Music/Stepper/Minus")), Is.EqualTo(("1", true)));
    }

    /// <summary>
    /// The 7 is written straight to the save, past the menu. QualityLevel and TopUIOffset show it
    /// as it is, and a tap brings them to 5 and 0. NotificationOffset reads it as ON and
    /// CameraAutoSwitching as OFF, and both show OFF after the tap.
    /// </summary>
    [TestCase(ESaveId.QuarityLevel, "QualityLevel", "7 5")]
    [TestCase(ESaveId.TopMenuOffset, "TopUIOffset", "7 0")]
    [TestCase(ESaveId.BannerNotificationOffset, "NotificationOffset", "ON OFF")]
    [TestCase(ESaveId.CameraAutoSwitching, "CameraAutoSwitching", "OFF OFF")]
    public void A_saved_value_outside_its_range_holds_until_the_next_tap(ESaveId key, string row, string values)
    {
        using var stage = new ConfigStage();
        KySave.SaveHomeValue(key, 7);
        stage.Restart();
        stage.Open();
        string before = Shown(row);
        stage.Tap(row);
        Assert.That($"{before} {Shown(row)}", Is.EqualTo(values));
    }

    [Test]
    public void Quitting_with_the_menu_open_keeps_what_was_changed()
    {
        using var stage = new ConfigStage();
        stage.Open();
        stage.Tap("QualityLevel/Stepper/Plus", 1);
        // The menu is not closed first, so the quality raised from 2 to 3 has to be saved by the
        // tap or by the quit.
        Application.TellQuit();
        stage.Restart();
        Assert.That(KyConfigParam.QualityLevel, Is.EqualTo(3));
    }

    /// <summary>
    /// The level starts at 2. Minus leads to level 1 with preset 0 and scale 0.25, one Plus to
    /// level 3 with preset 1 and scale 0.5. Two and three taps reach levels 4 and 5, which share
    /// preset 2 and scale 0.75.
    /// </summary>
    [TestCase("Minus", 1, 0, 0.25f)]
    [TestCase("Plus", 1, 1, 0.5f)]
    [TestCase("Plus", 2, 2, 0.75f)]
    [TestCase("Plus", 3, 2, 0.75f)]
    public void The_quality_changes_the_picture_at_once_and_from_the_next_start(string button, int taps, int preset, float scale)
    {
        using var stage = new ConfigStage();
        stage.Open();
        stage.Tap("QualityLevel/Stepper/" + button, taps);
        Assert.That((Application.QualityPreset, Pictures.Scale), Is.EqualTo((preset, scale)));
        stage.Close();
        stage.Restart();
        // The menu stays closed after the restart, so the picture must have been set by the start
        // itself.
        Assert.That((Application.QualityPreset, Pictures.Scale), Is.EqualTo((preset, scale)));
    }

    [Test]
    public void A_device_that_cannot_vibrate_says_so()
    {
        using var stage = new ConfigStage();
        stage.Open();
        stage.Tap("VibrateOnBattleStart");
        Assert.That(Message, Is.EqualTo("This device cannot vibrate."));
        stage.Answer("OK");
        Assert.That((Message, KyConfigParam.IsVibrateOnBattleStart, LooksOn("VibrateOnBattleStart")), Is.EqualTo(("", false, false)));
    }

    [TestCase(true, 0)]
    [TestCase(false, 2)]
    public void Who_may_watch_only_some_players_has_no_automatic_camera(bool isRestricted, int setting)
    {
        using var stage = new ConfigStage();
        AddBattle(KyGameStatus.EBattleMode.Spectate);
        KyGameStatus.Instance.battleRoom =
            new KyGameStatus.BattleRoom("b", 1, 1, 1, 1, 1, [], [], [], default, 0, isRestricted ? [7] : null);
        // Set to 2 before the opening, so that the 0 expected under a restriction is a real change
        // and not a default. Without the list of players the 2 is left alone and the row is shown.
        KyConfigParam.CameraAutoSwitching = 2;
        stage.Open();
        Assert.That((IsShown("CameraAutoSwitching"), KyConfigParam.CameraAutoSwitching), Is.EqualTo((!isRestricted, setting)));
    }

    [Test]
    public void The_menu_closes_and_the_settings_hold_although_nothing_can_be_saved()
    {
        using var stage = new ConfigStage();
        // Broken before the menu opens, so the save fails at whatever point it is tried; Close
        // must still hide the window, and the new value holds in memory.
        BreakTheSave();
        stage.Open();
        stage.Tap("MinimapRotate");
        stage.Close();
        Assert.That((IsShown("Close"), KyConfigParam.IsMinimapRotate), Is.EqualTo((false, true)));
    }
}
