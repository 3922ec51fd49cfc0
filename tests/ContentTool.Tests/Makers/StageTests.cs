using Engine;
using Engine.Testing;

namespace Vandrix.ContentTool.Tests.Makers;

/// <summary>Heroes on the game's own stages.</summary>
public sealed class StageTests
{
    private const float Speed = 6;

    public static string[] Stages => [.. GameContent.Source.Files("stages", ".txt").Select(file => Path.GetFileNameWithoutExtension(file))];

    [TestCaseSource(nameof(Stages))]
    public void A_hero_runs_from_its_start_to_every_land(string name)
    {
        using var content = new GameContent(StageMaker.Jobs(GameContent.Source).Where(job => job.Name == "stage " + name));
        using var stage = new Stage();
        Transform arena = EngineObject.Copy(Resources.Load<SceneObject>("stage/" + name)!).Transform;
        stage.Step(2);
        foreach (string team in new[] { "Blue", "Red" })
            for (int i = 0; i < 5; i++)
            {
                Vector3 start = arena.Find($"{team}/{i % 3 + 1}")!.Position, land = arena.Find("Lands")!.GetChild(i).Position;
                RigidBody hero = Hero(start);
                var path = new NavPath();
                Assert.That(NavMesh.CalculatePath(start, land + new Vector3(0, 0, 1.5f), -1, path), $"{team} to land {i}");
                Assert.That(path.Status, Is.EqualTo(PathStatus.Complete), $"{team} to land {i}");
                int frames = (int)(path.Length / Speed * 30 * 1.3f) + 30, corner = 1;
                for (int f = 0; f < frames && corner < path.Corners.Length; f++)
                {
                    Vector3 way = path.Corners[corner] - hero.Transform.Position;
                    if (new Vector2(way.X, way.Z).Length() < 0.5f) corner++;
                    Drive(hero, way with { Y = 0 });
                    stage.Step();
                }
                Assert.That(corner, Is.EqualTo(path.Corners.Length), $"{team} got stuck at {hero.Transform.Position} on the way to land {i}");
                EngineObject.Destroy(hero.SceneObject);
            }
    }

    [TestCaseSource(nameof(Stages))]
    public void Nobody_runs_off_the_ground(string name)
    {
        using var content = new GameContent(StageMaker.Jobs(GameContent.Source).Where(job => job.Name == "stage " + name));
        using var stage = new Stage();
        Transform arena = EngineObject.Copy(Resources.Load<SceneObject>("stage/" + name)!).Transform;
        stage.Step(2);
        // From every land straight on, in all directions, jumping now and then.
        var heroes = new List<(RigidBody Body, Vector3 Way)>();
        foreach (Transform land in Enumerable.Range(0, 5).Select(i => arena.Find("Lands")!.GetChild(i)))
            for (int i = 0; i < 10; i++)
                heroes.Add((Hero(land.Position + new Vector3(MathF.Sin(i * MathF.Tau / 10), 0, MathF.Cos(i * MathF.Tau / 10)) * 2), new Vector3(MathF.Sin(i * MathF.Tau / 10), 0, MathF.Cos(i * MathF.Tau / 10))));
        for (int f = 0; f < 330; f++)
        {
            foreach ((RigidBody body, Vector3 way) in heroes)
            {
                Drive(body, way);
                if (f % 60 == 30) body.Velocity += new Vector3(0, 7, 0);
            }
            stage.Step();
        }
        Assert.That(heroes.Where(hero => hero.Body.Transform.Position.Y < -0.5f).Select(hero => $"{hero.Body.Transform.Position} with {hero.Way}"), Is.Empty);
    }

    private static RigidBody Hero(Vector3 place)
    {
        var o = new SceneObject("Hero", typeof(RigidBody), typeof(CapsuleCollider)) { Layer = LayerMask.NameToLayer("BattleObj") };
        CapsuleCollider capsule = o.GetComponent<CapsuleCollider>()!;
        (capsule.Radius, capsule.Height, capsule.Center) = (0.4f, 1.6f, new Vector3(0, 0.8f, 0));
        RigidBody body = o.GetComponent<RigidBody>()!;
        (body.Frozen, body.Transform.Position) = (FrozenAxes.Rotation, place + new Vector3(0, 0.05f, 0));
        return body;
    }

    private static void Drive(RigidBody hero, Vector3 way) => hero.Velocity = (way.Normalized() * Speed) with { Y = hero.Velocity.Y };
}
