/*
 * Checks KyConfigParam with no menu around it: saving and loading, the separate values for the
 * StageMaker scene, the notice to receivers about a new quality level, and values derived from
 * levels. Start adds the component that the settings need, and Begin runs it once the stage
 * exists. A restart of the stage drops that component, so a test calls Start again before it reads
 * loaded values; without it, reads give the defaults.
 */
using System.Reflection;

namespace Game.Tests;

/// <summary>The player's settings without their menu.</summary>
public sealed class SettingsTests
{
    private ContentStage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new ContentStage();
        Start();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private static void Start() => new SceneObject("Config").AddComponent<KyConfigParam>().SceneObject.KeepAcrossScenes();

    /// <summary>
    /// The same properties give the StageMaker copies while that scene is loaded, so the string
    /// depends on the last Enter.
    /// </summary>
    private static string OfTheScene =>
        $"{KyConfigParam.TurnAroundSpeed} {KyConfigParam.IsCameraReverseLR} {KyConfigParam.IsCameraAutoReset} {KyConfigParam.IsMinimapRotate} {KyConfigParam.BottomMenuOffsetLevel}";

    private void Enter(string scene)
    {
        var source = new EmptyScenes();
        Scenes.Sources.Insert(0, source);
        Scenes.Load(scene);
        _stage.Step();
        Scenes.Sources.Remove(source);
    }

    [Test]
    public void The_stage_maker_has_copies_of_its_own_which_are_kept_as_well()
    {
        (KyConfigParam.TurnAroundSpeed, KyConfigParam.BottomMenuOffsetLevel) = (7, 1);
        Enter("StageMaker");
        Assert.That(OfTheScene, Is.EqualTo("5 False True False 0"));
        (KyConfigParam.TurnAroundSpeed, KyConfigParam.BottomMenuOffsetLevel) = (2, 3);
        (KyConfigParam.IsCameraReverseLR, KyConfigParam.IsCameraAutoReset, KyConfigParam.IsMinimapRotate) = (true, false, true);
        KyConfigParam.StageMakerIsShowStagePreviewInList = false;
        // One Save writes both sets: after the restart the speed and offset outside the scene are
        // 7 and 1 again, and those of the StageMaker are 2 and 3.
        KyConfigParam.Save();

        _stage.Restart();
        Start();
        Assert.That((OfTheScene, KyConfigParam.StageMakerBottomMenuOffsetLevel, KyConfigParam.StageMakerIsShowStagePreviewInList),
            Is.EqualTo(("7 False True False 1", 3, false)));
        Enter("StageMaker");
        Assert.That(OfTheScene, Is.EqualTo("2 True False True 3"));
    }

    /// <summary>Finds the line that was forgotten in loading or saving a setting. A new setting needs nothing here.</summary>
    [Test]
    public void Every_setting_outlasts_a_restart()
    {
        Dictionary<string, object> fresh = ValuesOf(Held(), change: false);
        Dictionary<string, object> changed = ValuesOf(Held(), change: true);
        // A value equal to its default would look right after a restart even if it had not been
        // saved, so all of them have to differ first.
        Assert.That(changed.Where(entry => entry.Value.Equals(fresh[entry.Key])), Is.Empty);
        KyConfigParam.Save();
        _stage.Restart();
        Start();
        Assert.That(ValuesOf(Held(), change: false), Is.EqualTo(changed));

        // Fetches the holder anew through the current Instance, since a restart puts another in
        // its place. The field is found by its name, so renaming m_values means changing it here
        // too.
        static object Held() =>
            typeof(KyConfigParam).GetField("m_values", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(KyConfigParam.Instance)!;
    }

    /// <summary>All numbers and switches in an object and in those that it holds, by their places.</summary>
    /// <param name="change">each gets another value first</param>
    private static Dictionary<string, object> ValuesOf(object holder, bool change)
    {
        Dictionary<string, object> values = [];
        foreach (FieldInfo field in holder.GetType().GetFields())
        {
            if (field.IsLiteral) continue;
            object value = field.GetValue(holder)!;
            // An int becomes 1, or 2 if it was 1, and a switch is turned over, so the new value
            // differs from the old one whatever that was.
            if (change && value is int number) field.SetValue(holder, number == 1 ? 2 : 1);
            else if (change && value is bool isOn) field.SetValue(holder, !isOn);
            // Anything else is searched in turn, and its entries get the field's name in front, as
            // in "outer.inner". Such a field must not be null and must hold a class, since a
            // change made in a boxed struct would not reach the holder.
            if (value is int or bool) values[field.Name] = field.GetValue(holder)!;
            else foreach ((string name, object inner) in ValuesOf(value, change)) values[$"{field.Name}.{name}"] = inner;
        }
        return values;
    }

    [Test]
    public void A_new_quality_level_reaches_the_receivers_below_active_roots_once()
    {
        var heard = new List<string>();
        SceneObject Add(string name, SceneObject? parent, bool isActive)
        {
            var made = new SceneObject(name);
            if (parent != null) made.Transform.SetParent(parent.Transform, keepWorldPlacement: false);
            made.AddComponent<Receiver>().Heard = heard;
            made.SetActive(isActive);
            return made;
        }

        Add("hidden", Add("root", null, true), false);
        Add("below a hidden root", Add("hidden root", null, false), true);
        Add("kept", null, true).KeepAcrossScenes();
        KyConfigParam.QualityLevel = 2;
        Assert.That(heard, Is.Empty);
        KyConfigParam.QualityLevel = 7;
        // An inactive object below an active root hears the change, but an active one below a
        // hidden root does not. Setting 2 before told nobody, because that level was in force
        // already.
        Assert.That(heard, Is.EqualTo(new[] { "kept 7", "root 7", "hidden 7" }));
        Assert.That((KyConfigParam.IsEnableQualityLevel(7), KyConfigParam.IsEnableQualityLevel(8)), Is.EqualTo((true, false)));
    }

    [Test]
    public void A_second_copy_leaves_unsaved_changes_alone_and_without_any_the_defaults_hold()
    {
        KyConfigParam.QualityLevel = 4;
        Start();
        _stage.Step();
        Assert.That(KyConfigParam.QualityLevel, Is.EqualTo(4));
        KyConfigParam.Save();

        _stage.Restart();
        // Start is left out after this restart, so there is no component to take the 5: reads give
        // the defaults, and Save leaves the stored 4 as it was.
        KyConfigParam.QualityLevel = 5;
        KyConfigParam.Save();
        Assert.That((KyConfigParam.QualityLevel, OfTheScene, KyConfigParam.Sound.SE.Volume, KyConfigParam.BottomMenuOffsetValue),
            Is.EqualTo((2, "5 False True False 0", 1f, 0f)));
        Assert.That(KySave.LoadGraphicLevel(), Is.EqualTo(4));
    }

    /// <summary>
    /// Level 0 gives the 11 and level 3 the 44 in param4. Level 4 gives 0 and not the 55 in param5,
    /// so the range ends at 3.
    /// </summary>
    [TestCase(-1, 0)]
    [TestCase(0, 11)]
    [TestCase(3, 44)]
    [TestCase(4, 0)]
    public void The_bottom_offset_is_the_parameter_of_its_level(int level, float offset)
    {
        TableStage.Parameter("BATTLE_BOTTOMUI_OFFSET", 11);
        KyMasterDataAllRecord row = KyMasterDataAll.GetRequired("BATTLE_BOTTOMUI_OFFSET");
        (row.param4, row.param5) = (44, 55);
        KyConfigParam.BottomMenuOffsetLevel = level;
        Assert.That(KyConfigParam.BottomMenuOffsetValue, Is.EqualTo(offset));
    }

    /// <summary>
    /// The volume is the level divided by ten, held between 0 and 1: 5 gives 0.5, -3 gives 0 and 25
    /// gives 1. During a fade only BaseVolume takes it, and the source keeps its 0.1.
    /// </summary>
    [TestCase(5, false, 0.5f, 0.5f)]
    [TestCase(5, true, 0.5f, 0.1f)]
    [TestCase(-3, false, 0, 0)]
    [TestCase(25, false, 1, 1)]
    public void A_player_of_music_takes_the_volume_but_goes_on_fading(int level, bool isFading, float goal, float now)
    {
        KyAudioPlayer player = new SceneObject("Music").AddComponent<KyAudioPlayer>();
        (player.Source, player.IsFadePlaying) = (player.SceneObject.AddComponent<AudioSource>(), isFading);
        player.Source.Volume = 0.1f;
        KyConfigParam.Sound.BGM.Level = level;
        KyConfigParam.Sound.BGM.ApplyTo(player);
        Assert.That((player.BaseVolume, player.Source.Volume), Is.EqualTo((goal, now)));
    }

    private sealed class Receiver : Component, KyConfigParam.IEventReceiver
    {
        [NotInTemplate] public List<string> Heard = [];

        public void OnQualityLevelChanged(int aLevel) => Heard.Add($"{Name} {aLevel}");
    }

    /// <summary>
    /// Has accepts any name and Build returns no objects, so Enter can change the scene by name
    /// alone.
    /// </summary>
    private sealed class EmptyScenes : ISceneSource
    {
        public IReadOnlyList<SceneObject>? Build(string name) => [];
        public bool Has(string name) => true;
        public int BuildIndexOf(string name) => 0;
    }
}
