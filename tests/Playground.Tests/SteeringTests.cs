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

    [Test]
    public void Probe()
    {
        foreach (Vector3 p in Hold(60, Key.W)) TestContext.Out.WriteLine($"{p} {_runner.IsGrounded}");
        Physics.RayCast(Place + new Vector3(0, 0.3f, 0), Vector3.UnitZ, out RayHit hit, 3);
        TestContext.Out.WriteLine($"{hit.Point} {hit.Normal} {(hit.Collider == null ? "-" : hit.Collider.Name)}");
        for (float z = -37.6f; z < -35; z += 0.1f)
        {
            Physics.RayCast(new Vector3(0, 5, z), -Vector3.UnitY, out hit, 9);
            TestContext.Out.WriteLine($"{z:0.0} {hit.Point.Y:0.00} {(hit.Collider == null ? "-" : hit.Collider.Name)}");
        }
    }
}
