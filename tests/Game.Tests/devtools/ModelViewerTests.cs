/*
 * Works the model viewer through its own controls: choosing models and clips, toggles, dragging,
 * zoom, field of view and picture capture. SetUp publishes the content, places a tagged camera and
 * copies the viewer's prefab, then waits until the heroes are listed. Show picks a model from the
 * lists and returns once it stands in the scene, and Drag sends a complete touch gesture. Tests
 * then compare the viewer's fields with what the controls should have done.
 */
namespace Game.Tests;

/// <summary>The controls with which models are looked at.</summary>
public sealed class ModelViewerTests
{
    private ContentStage _content = null!;
    private Stage _stage = null!;
    private ModelViewer _viewer = null!;

    [SetUp]
    public void SetUp()
    {
        _content = new ContentStage(_stage = new Stage(540, 960));
        _content.PublishBuilt();
        // The camera stands 3 away from the origin, the distance that the zoom checks start from.
        new SceneObject("MainCamera", typeof(Camera)) { Tag = "MainCamera" }.Transform.Position = new Vector3(0, 1, -3);
        _viewer = EngineObject.Copy(Resources.Load<SceneObject>("ui/devtools/ModelViewer")!).GetComponent<ModelViewer>()!;
        (_viewer.characterRootPath, _viewer.turnTable) = ("Models/", new SceneObject("TurnTable").Transform);
        // The first entry of the list is blank, so heroes are there once it holds more than one.
        _stage.Until(() => _viewer.characterDropdown!.Options.Count > 1, "the heroes are listed");
    }

    [TearDown] public void TearDown() => _content.Dispose();

    /// <summary>
    /// Gives -1 for a missing label, so a misspelt name selects nothing.
    /// </summary>
    private static int IndexOf(DropDown list, string text) => list.Options.FindIndex(option => option.Label == text);

    private void Show(string character, string model)
    {
        // The character comes first because the list of variations is looked up for the chosen
        // one.
        _viewer.characterDropdown!.Value = IndexOf(_viewer.characterDropdown, character);
        _viewer.variationDropdown!.Value = IndexOf(_viewer.variationDropdown, model);
        _viewer.createModelButton!.Click.Raise();
        // Waiting for the name and not just for an object matters when a model is replaced, since
        // the old one may still be there for a while.
        _stage.Until(() => _viewer.characterObject != null && _viewer.characterObject.Name.StartsWith(model, StringComparison.Ordinal),
            $"{model} is shown");
        _stage.Step();
    }

    [Test]
    public void Chosen_model_replaces_the_one_before_and_plays_its_clips()
    {
        Assert.That(_viewer.characterDropdown!.Options[0].Label, Is.Empty);
        // Pressed with the blank entry chosen; this must do no harm to the models shown
        // afterwards.
        _viewer.createModelButton!.Click.Raise();
        Show("an00", "an00_00_battle");
        SceneObject first = _viewer.characterObject!;
        Show("du00", "du00_01_battle");
        // The variable still holds its reference; the comparison is true because the engine's
        // equality treats a destroyed object as null.
        Assert.That(first == null, Is.True);
        int run = IndexOf(_viewer.animationDropdown!, "run");
        _viewer.animationDropdown!.Value = run;
        _viewer.animationPlayButton!.Click.Raise();
        Transform foot = _viewer.characterAnimator!.GetBone(HumanBone.LeftFoot)!;
        _stage.Step(3);
        Vector3 before = foot.Position;
        _stage.Step(4);
        Assert.That(_viewer.animationPlayer!.CurState!.name, Is.EqualTo("run"));
        // The state's name alone would not prove movement, so the foot must also have travelled.
        Assert.That(Vector3.Distance(before, foot.Position), Is.GreaterThan(0.02f));
        _viewer.animationStopButton!.Click.Raise();
        before = foot.Position;
        _stage.Step(4);
        Assert.That(foot.Position, Is.EqualTo(before));
    }

    [Test]
    public void Every_hero_is_shown_and_plays_every_clip()
    {
        string[] heroes = [.. _viewer.characterDropdown!.Options.Skip(1).Select(static option => option.Label)];
        Assert.That(heroes, Is.SupersetOf(new[] { "an00", "du00", "gu00", "he00", "kz00", "sp00" }));
        foreach (string hero in heroes)
        {
            Show(hero, $"{hero}_00_battle");
            Transform head = _viewer.characterAnimator!.GetBone(HumanBone.Head)!;
            Assert.That(_viewer.animationDropdown!.Options, Has.Count.GreaterThan(40), hero);
            foreach ((int index, string clip) in _viewer.animationDropdown.Options.Select(static option => option.Label).Index())
            {
                _viewer.animationDropdown.Value = index;
                _viewer.animationPlayButton!.Click.Raise();
                _stage.Step(5);
                Assert.That(_viewer.animationPlayer!.CurState!.name, Is.EqualTo(clip));
                // A loose range that catches figures which sink, fly off or collapse when a clip
                // does not fit the skeleton.
                Assert.That(head.Position.Y, Is.InRange(0, 3), $"the head of {hero} in {clip}");
            }
        }
        Assert.That(_stage.Errors, Is.Empty);
    }

    [Test]
    public void Weapons_and_skinning_follow_their_switches_on_every_model()
    {
        // Both switches are set before a model exists, so the new model has to take them over;
        // further down they are changed while it is shown and must act at once.
        _viewer.weaponVisibleToggle!.IsOn = false;
        _viewer.forceWeightToggle!.IsOn = true;
        Show("an00", "an00_00_battle");
        Transform weapon = _viewer.characterObject!.GetComponentsInChildren<Transform>(true).First(static t => t.Name == "weapon1");
        Assert.That((weapon.LocalScale, _viewer.renderers![0].BonesPerCorner), Is.EqualTo((Vector3.Zero, 2)));
        _viewer.weaponVisibleToggle.IsOn = true;
        _viewer.forceWeightToggle.IsOn = false;
        Assert.That((weapon.LocalScale, _viewer.renderers![0].BonesPerCorner), Is.EqualTo((Vector3.One, 4)));
    }

    [Test]
    public void Drag_turns_the_table_and_tilts_the_camera_unless_it_is_locked_or_begins_on_a_control()
    {
        Drag(new Vector2(270, 480));
        Assert.That((_viewer.actorAngle, _viewer.cameraAngle), Is.EqualTo((-190f, -5f)));
        // This touch begins on a control, so the same movement leaves the camera's angle alone.
        Drag(new Vector2(270, 60));
        Assert.That(_viewer.cameraAngle, Is.EqualTo(-5f));
        _viewer.cameraLockToggle!.IsOn = true;
        Assert.That(_viewer.mainCamera!.Transform.Position, Is.EqualTo(_viewer.cameraInitPosition));
        Drag(new Vector2(270, 480));
        // While locked, neither the drag nor the zoom has an effect: the angle stays at -5 and the
        // distance at 3.
        _viewer.ControllCameraByZoom(-10);
        Assert.That((_viewer.actorAngle, _viewer.cameraAngle, _viewer.cameraDistance), Is.EqualTo((180f, -5f, 3f)));
        _viewer.cameraLockToggle.IsOn = false;
        // From 3, a zoom of -10 would go far below zero; it stops at the nearest distance, 0.5.
        _viewer.ControllCameraByZoom(-10);
        Assert.That(_viewer.cameraDistance, Is.EqualTo(0.5f));
    }

    private void Drag(Vector2 from)
    {
        _stage.Touch(InputKind.TouchDown, from);
        // A step after each touch event gives the viewer separate frames for press, move and
        // release.
        _stage.Step();
        _stage.Touch(InputKind.TouchMove, from + new Vector2(100, 100));
        _stage.Step();
        _stage.Touch(InputKind.TouchUp, from + new Vector2(100, 100));
        _stage.Step();
    }

    /// <summary>
    /// The camera comes nearer as the angle widens, which keeps the figure about the same size: 6
    /// times tan 12 is roughly 1.28, and 3 times tan 22.5 roughly 1.24. A value between steps, such
    /// as 2.5, still yields a whole step.
    /// </summary>
    [TestCase(4, 90, -1.4f, "90")]
    [TestCase(0, 24, -6, "24")]
    [TestCase(2.5f, 45, -3, "45")]
    public void Field_of_view_has_five_steps(float value, float fieldOfView, float z, string label)
    {
        _viewer.OnChangeCameraFov(value);
        Assert.That((_viewer.mainCamera!.FieldOfView, _viewer.mainCamera.Transform.Position.Z, _viewer.cameraFovText!.Text),
            Is.EqualTo((fieldOfView, z, label)));
    }

    /// <summary>
    /// At thirty frames a second, 3 frames are a tenth of a second and count as a tap; 12 frames
    /// are 0.4 seconds and do not.
    /// </summary>
    [TestCase(3, 1)]
    [TestCase(12, 0)]
    public void Tap_is_short(int frames, int expected)
    {
        int taps = 0;
        // The handler's callbacks are static: dropping the one for drags and replacing the one for
        // taps leaves just the counter listening.
        ModelViewer.TouchHandler.SetDragCallback(null);
        ModelViewer.TouchHandler.SetTapCallback(_ => taps++);
        _stage.Touch(InputKind.TouchDown, new Vector2(270, 480));
        _stage.Step(frames);
        _stage.Touch(InputKind.TouchUp, new Vector2(270, 480));
        _stage.Step();
        Assert.That(taps, Is.EqualTo(expected));
    }

    /// <summary>
    /// The sheet is the smallest square grid that fits the pictures: 26 do not fit into 5 by 5, so
    /// it has 6 cells a side.
    /// </summary>
    [TestCase(1, 1)]
    [TestCase(4, 2)]
    [TestCase(9, 3)]
    [TestCase(26, 6)]
    public void Capture_makes_one_sheet(int count, int cells)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            (_viewer.picSize, _viewer.picSizeSingle, _viewer.charaPicFileName, _viewer.saveDirectoryPath) = (8, 8, "an00", folder);
            Camera[] cameras = [.. Enumerable.Range(0, count).Select(static i => new SceneObject($"Camera_{i}").AddComponent<Camera>())];
            Assert.That(_viewer.RenderCamera(cameras, "all").Single().Width, Is.EqualTo(8 * cells));
            Assert.That(Directory.GetFiles(folder).Select(Path.GetFileName), Is.EqualTo(new[] { "an00_all.png" }));
            // Now one picture for each camera is returned and saved, with the camera's index in
            // the file name.
            _viewer.isOutputSeparately = true;
            Assert.That(_viewer.RenderCamera(cameras, "one"), Has.Count.EqualTo(count));
            Assert.That(File.Exists(Path.Combine(folder, "an00_one_0.png")), Is.True);
            // The folder does not exist; the call must neither throw nor add a picture to the
            // existing folder.
            _viewer.saveDirectoryPath = Path.Combine(folder, "missing");
            _viewer.RenderCamera(cameras[0], "none");
            // One sheet from the first call and one file for each camera from the second.
            Assert.That(Directory.GetFiles(folder), Has.Length.EqualTo(count + 1));
        }
        finally { Directory.Delete(folder, recursive: true); }
    }
}
