using Engine;
using Engine.Testing;

namespace Playground.Tests;

/// <summary>A hero steered by keys over the first arena, as a player does it.</summary>
public sealed class SteeringTests
{
    private Stage _stage = null!;
    private Runner _runner = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        PlaygroundContent.Use();
        Scenes.Load(PlaygroundContent.Scene);
        _stage.Step(20);
        _runner = SceneObject.FindFirst<Runner>()!;
        Assert.That(_stage.Errors, Is.Empty);
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private Vector3 Place => _runner.Transform.Position;

    private List<Vector3> Hold(int frames, params Key[] keys)
    {
        foreach (Key key in keys) Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)key));
        var way = new List<Vector3>();
        for (int i = 0; i < frames; i++)
        {
            _stage.Step();
            way.Add(Place);
        }
        foreach (Key key in keys) Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)key));
        return way;
    }

    private void Warp(float x, float y, float z, float yaw = 0)
    {
        _runner.Warp(new Vector3(x, y, z));
        _runner.Transform.EulerAngles = new Vector3(0, yaw, 0);
        SceneObject.FindFirst<FollowCamera>()!.Behind();
        _stage.Step(10);
    }

    /// <summary>The longest way up or down between two frames.</summary>
    private static float Bump(List<Vector3> way) => way.Zip(way.Skip(1), static (a, b) => MathF.Abs(b.Y - a.Y)).Max();

    [Test]
    public void Running_is_steady_and_starts_and_ends_at_once()
    {
        Warp(0, 0.1f, -22, -90);
        List<Vector3> way = Hold(45, Key.W);
        float[] steps = [.. way.Zip(way.Skip(1), static (a, b) => (b - a).Length())];
        Assert.That(steps[5], Is.EqualTo(0.2f).Within(0.005), "at full speed after six frames");
        Assert.That(steps.Skip(5), Is.All.EqualTo(0.2f).Within(0.005));
        Assert.That(Bump(way), Is.LessThan(0.005f), "no hop over the joints of the ground");
        _stage.Step(6);
        Vector3 rest = Place;
        _stage.Step(30);
        Assert.That((Place - rest).Length(), Is.LessThan(0.002f), "and stands still");
    }

    [Test]
    public void Stairs_are_climbed_and_left_with_the_feet_on_them()
    {
        Warp(9, 0.1f, -27, 180);
        List<Vector3> up = Hold(70, Key.W);
        Assert.That(Place.Y, Is.EqualTo(2.4f).Within(0.1));
        Assert.That(Bump(up), Is.LessThan(0.2f));
        Warp(9, 2.5f, -42);
        List<Vector3> down = Hold(70, Key.W);
        Assert.That(Place.Y, Is.EqualTo(0).Within(0.1));
        Assert.That(Bump(down), Is.LessThan(0.25f));
    }

    [Test]
    public void A_wall_turns_the_way_along_it_and_stops_a_dash()
    {
        // The low wall at (-20, -29) is eight metres long and slightly turned.
        Warp(-20, 0.1f, -26, 180 + 45);
        List<Vector3> way = Hold(40, Key.W);
        Assert.That(MathF.Abs(way[^1].X - way[10].X), Is.GreaterThan(2.5f), "slides");
        Assert.That(way[^1].Z, Is.GreaterThan(-28.9f), "and stays on its side");
        Warp(-20, 0.1f, -26, 180);
        Hold(1, Key.Space);
        float lowest = Hold(15).Min(static p => p.Z);
        Assert.That(lowest, Is.InRange(-28.4f, -27.3f), "in front of the wall");
    }

    [Test]
    public void The_stick_steers_by_touch_and_lets_go()
    {
        Warp(0, 0.1f, -22);
        Vector3 start = Place;
        var thumb = new Vector2(280, 300);
        _stage.Touch(InputKind.TouchDown, thumb);
        _stage.Step();
        _stage.Touch(InputKind.TouchMove, thumb + new Vector2(0, 150));
        _stage.Step(30);
        Assert.That(Place.Z - start.Z, Is.GreaterThan(4.5f));
        _stage.Touch(InputKind.TouchUp, thumb + new Vector2(0, 150));
        _stage.Step(6);
        Vector3 rest = Place;
        _stage.Step(10);
        Assert.That((Place - rest).Length(), Is.LessThan(0.002f));
    }

    [Test]
    public void A_strike_plays_its_animation_and_ends()
    {
        var animator = _runner.GetComponentInChildren<Animator>()!;
        int attack = Animator.StringToHash("Attack");
        Hold(1, Key.J);
        _stage.Step(8);
        Assert.That(animator.GetCurrentState(0).TagHash == attack || animator.GetNextState(0).TagHash == attack);
        _stage.Step(60);
        Assert.That(animator.GetCurrentState(0).TagHash, Is.EqualTo(Animator.StringToHash("Idle")));
    }

    [Test]
    public void The_camera_holds_the_hero_still_in_the_picture()
    {
        Warp(0, 0.1f, -26, -90);
        Camera camera = Camera.Main!;
        _stage.Step(30);
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.W));
        var seen = new List<Vector3>();
        for (int i = 0; i < 35; i++)
        {
            _stage.Step();
            seen.Add(camera.WorldToScreenPoint(Place));
        }
        Assert.That(seen.Skip(8).Select(p => (p - seen[^1]).Length()), Is.All.LessThan(1f), "within a pixel");
    }

    [Test]
    public void A_row_of_the_list_brings_the_hero_to_its_place_after_scrolling()
    {
        var list = new Vector2(900, 1600);
        _stage.Touch(InputKind.TouchDown, list);
        for (int i = 1; i <= 8; i++)
        {
            _stage.Step();
            _stage.Touch(InputKind.TouchMove, list + new Vector2(0, 40 * i));
        }
        _stage.Step();
        Assert.That(Place.Z, Is.EqualTo(-43).Within(0.5), "a drag is no tap");
        _stage.Touch(InputKind.TouchUp, list + new Vector2(0, 320));
        _stage.Step(60);
        _stage.Tap(list);
        _stage.Step(3);
        Assert.That(Place.Z, Is.Not.EqualTo(-43).Within(2));
    }

    [Test]
    public void A_typed_name_stands_over_the_head_and_its_letters_do_not_steer()
    {
        _stage.Tap(new Vector2(200, 1920 - 90));
        Vector3 start = Place;
        Hold(5, Key.D);
        Input.Feed(new InputEvent(InputKind.Text, Text: "阿棉"));
        _stage.Step();
        Hold(1, Key.Enter);
        _stage.Step(2);
        Assert.That((Place - start).Length(), Is.LessThan(0.01f));
        Assert.That(SceneObject.FindFirst<NamePlate>()!.Label.Text, Is.EqualTo("阿棉"));
    }
}
