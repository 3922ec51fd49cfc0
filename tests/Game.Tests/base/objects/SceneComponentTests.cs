/*
 * Checks components that wait for others, hold data, react to keys or steer cameras. Input is fed
 * as events and takes effect at the next step of the stage, so the tests feed first, step, and
 * then read the state. Source and OtherSource stand for loaders whose readiness a test switches by
 * hand. The camera tests build their objects from nothing and read the pose or the chosen camera.
 */
namespace Game.Tests;

/// <summary>Components that scenes and templates use for themselves.</summary>
public sealed class SceneComponentTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new Stage();

    [TearDown]
    public void End() => _stage.Dispose();

    private class Source : Component, XeIsReady
    {
        public bool Ready;
        public bool IsReady() => Ready;
    }

    /// <summary>
    /// Adds nothing of its own, but gives the waiting component a second class to find through the
    /// inherited interface.
    /// </summary>
    private sealed class OtherSource : Source;

    [Test]
    public void Waits_for_all_that_take_time()
    {
        var o = new SceneObject("Loaders", typeof(YbWaitReady), typeof(Source), typeof(OtherSource));
        YbWaitReady wait = o.GetComponent<YbWaitReady>()!;
        Source[] sources = o.GetComponents<Source>();
        Assert.That(wait.IsReady(), Is.False);
        // One source of two is not enough, whichever comes first in the list.
        sources[1].Ready = true;
        _stage.Step(2);
        Assert.That(wait.IsReady(), Is.False);
        sources[0].Ready = true;
        _stage.Step();
        Assert.That(wait.IsReady());
        sources[1].Ready = false;
        // A new wait drops the earlier result, so a source that is no longer ready counts again.
        wait.BeginWait();
        Assert.That(wait.IsReady(), Is.False);
    }

    [Test]
    public void Waits_for_nothing_no_longer_than_its_start()
    {
        var wait = new SceneObject("Loaders").AddComponent<YbWaitReady>();
        _stage.Step();
        Assert.That(wait.IsReady());
    }

    [Test]
    public void Template_brings_named_numbers()
    {
        var data = Resources.Read("""
            Data
              + KyCustomDataStorage
                  floatValues[0].Name = speed
                  floatValues[0].Value = 2.5
                  floatValues[1].Name = speed
                  floatValues[1].Value = 3
            """).GetComponent<KyCustomDataStorage>()!;
        // Both entries are called speed and the first wins with 2.5. Names are case-sensitive, so
        // Speed is not found and the given default 1 comes back.
        Assert.That((data.Get("speed", 1), data.Get("Speed", 1)), Is.EqualTo((2.5f, 1f)));
    }

    [Test]
    public void Flags_are_set_all_together()
    {
        var e = new TimelineEvent { flag = 1 };
        e.EventFlagOn(EventFlag.Once);
        // Flag 1 is OnlyManual and Once adds 2, which makes 3. A query for several flags needs all
        // their bits, and None, having no bits, is met by any value.
        Assert.That(e.flag, Is.EqualTo(3));
        Assert.That(e.IsEventFlag(EventFlag.Once | EventFlag.OnlyManual)
            && e.IsEventFlag(EventFlag.None)
            && !e.IsEventFlag(EventFlag.Once | EventFlag.OnlyRemote));
        e.EventFlagOff(EventFlag.OnlyManual);
        Assert.That(e.flag, Is.EqualTo(2));
    }

    [Test]
    public void Held_key_repeats()
    {
        // No key-up follows, so the key stays held through the whole loop.
        Press(Key.A);
        var hits = new List<int>();
        for (int frame = 0; frame < 24; frame++)
        {
            _stage.Step();
            if (App.Input.GetKeyRepeat(Key.A)) hits.Add(frame);
            if (frame == 2) Press(Key.B);
            Assert.That(App.Input.GetKeyRepeat(Key.B), Is.False, "another key repeats");
        }
        // At 30 steps a second the key repeats after half a second (15 frames) and then every
        // tenth (3 frames). The second series allows for rounding that moves the repeats by one
        // frame.
        Assert.That(hits, Is.EqualTo(new[] { 0, 15, 18, 21 }).Or.EqualTo(new[] { 0, 16, 19, 22 }));
    }

    private static void Press(Key key) => Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)key));

    [Test]
    public void Battle_camera_goes_before_that_of_the_home_scene_and_any_other()
    {
        Camera plain = NewCamera("Plain"), home = NewCamera("Home"), battle = NewCamera("Battle");
        plain.SceneObject.Tag = "MainCamera";
        Assert.That(App.MainCamera == plain);
        new SceneObject("Main").AddComponent<Main.MainControl>().mainCamera = home;
        Assert.That(App.MainCamera == home);
        var controller = new SceneObject("Controller").AddComponent<KyBattleController>();
        // A controller without a camera manager does not count yet, so the choice falls through to
        // the home camera.
        Assert.That(App.MainCamera == home);
        var cameras = new SceneObject("Cameras");
        cameras.SetActive(false);                       // they need a battle
        controller.m_CameraManager = cameras.AddComponent<KyCameraManager>();
        controller.m_CameraManager.m_PlayerCamera = cameras.AddComponent<KyPlayerCamera>();
        controller.m_CameraManager.m_PlayerCamera.m_Camera = battle;
        Assert.That(App.MainCamera == battle);
    }

    private static Camera NewCamera(string name) => new SceneObject(name).AddComponent<Camera>();

    [Test]
    public void Camera_keeps_its_pose_when_the_mouse_takes_over()
    {
        var rig = new SceneObject("Rig", typeof(Camera));
        (rig.Transform.Position, rig.Transform.EulerAngles) = (new Vector3(1, 2, 3), new Vector3(-10, 30, 0));
        var pivot = rig.AddComponent<YbPivotCamera>();
        // The pivot's x is the turn about the vertical axis (30) and its y the tilt (-10), so they
        // are crossed against the Euler angles. Both are taken over as the component is added,
        // before any step.
        Assert.That(pivot.x, Is.EqualTo(30).Within(1e-3f));
        Assert.That(pivot.y, Is.EqualTo(-10).Within(1e-3f));
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.MouseRight));
        Input.Feed(new InputEvent(InputKind.TouchMove, X: 0, Y: 1920));
        _stage.Step();
        // The first move only gives the pointer a known place. The tilt is read after it, so just
        // the next move of 10 units counts, at 0.35 degrees a unit.
        float before = pivot.y;
        Input.Feed(new InputEvent(InputKind.TouchMove, X: 0, Y: 1910));
        _stage.Step();
        Assert.That(pivot.y, Is.EqualTo(before - 3.5f).Within(1e-3f));
    }

    [Test]
    public void Wheel_zooms_within_the_limits()
    {
        var pivot = new SceneObject("Rig", typeof(Camera)).AddComponent<YbPivotCamera>();
        pivot.distanceTarget = pivot.distance = 5;
        for (int i = 0; i < 3; i++)
        {
            Input.Feed(new InputEvent(InputKind.Wheel, Y: 1));
            _stage.Step();
        }
        Assert.That(pivot.distanceTarget, Is.EqualTo(4));
        // The real distance follows the target distance and may still be on its way.
        Assert.That(pivot.distance, Is.InRange(4, 5));
        // The angle is brought within one turn before the limits apply: -400 becomes -40. Limiting
        // first would give -90.
        Assert.That(YbPivotCamera.ClampAngle(-400, -90, 90), Is.EqualTo(-40));
    }

    [Test]
    public void Camera_looks_at_its_target()
    {
        Camera camera = NewCamera("Main");
        // The looking component sits on another object and is given no camera, so it has to find
        // this one by its tag.
        camera.SceneObject.Tag = "MainCamera";
        var target = new SceneObject("Target").Transform;
        target.Position = new Vector3(5, 0, 0);
        new SceneObject("Look").AddComponent<YbCameraLookAtInEditor>().m_target = target;
        _stage.Step();
        Assert.That(Vector3.Distance(camera.Transform.Forward, Vector3.UnitX), Is.LessThan(1e-4f));
    }
}
