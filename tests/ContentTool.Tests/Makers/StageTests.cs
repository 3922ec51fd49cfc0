/*
 * Checks the stages in three ways. Two tests build them with StageMaker, copy one into a Stage and
 * drive capsule heroes through it frame by frame: along navigation paths to the lands, and
 * straight outwards from the lands to see whether anyone falls. Hero makes the bodies, and Drive
 * sets the speed of the running ones anew before each Step. The third test runs no stage: it reads
 * the recipes as Arena data and looks for vertices between a hero who has just appeared and the
 * camera.
 */
using Engine;
using Engine.Testing;

namespace Vandrix.ContentTool.Tests.Makers;

/// <summary>Heroes on the game's own stages.</summary>
public sealed class StageTests
{
    private const float Speed = 6;

    /// <summary>All but the surroundings of built stages (sm_), which have no lands.</summary>
    public static string[] Stages =>
    [
        .. GameContent.Source.Files("stages", ".txt").Select(static file => Path.GetFileNameWithoutExtension(file))
            .Where(static name => !name.StartsWith("sm_", StringComparison.Ordinal)),
    ];

    [TestCaseSource(nameof(Stages))]
    public void A_hero_runs_from_its_start_to_every_land(string name)
    {
        using var content = new GameContent(StageMaker.Jobs(GameContent.Source));
        using var stage = new Stage();
        Transform arena = EngineObject.Copy(Resources.Load<SceneObject>("stage/" + name)!).Transform;
        stage.Step(2);
        var runs = new List<(string Name, RigidBody Hero, Vector3[] Corners)>();
        foreach (string team in new[] { "Blue", "Red" })
            for (int i = 0; i < arena.Find("Lands")!.ChildCount; i++)
            {
                // Lands and starting places may differ in number, so the index wraps round: with 3
                // starts, land 4 is reached from start 1.
                Vector3 start = arena.Find(team)!.GetChild(i % arena.Find(team)!.ChildCount).Position,
                    land = arena.Find("Lands")!.GetChild(i).Position;
                var path = new NavPath();
                Assert.That(NavMesh.CalculatePath(start, land + new Vector3(0, 0, 1.5f), -1, path) && path.Status == PathStatus.Complete,
                    $"there is a way for {team} to land {i}");
                runs.Add(($"{team} to land {i}", Hero(start), path.Corners.ToArray()));
            }
        int[] next = new int[runs.Count];
        for (int f = 0; f < 900; f++)
        {
            for (int i = 0; i < runs.Count; i++)
            {
                // A hero past its last corner is left alone; without this its index would run
                // beyond the array.
                if (next[i] == runs[i].Corners.Length) continue;
                // Height is left out, so a corner on a slope counts as reached by the distance on
                // the ground alone.
                Vector3 way = (runs[i].Corners[next[i]] - runs[i].Hero.Transform.Position) with { Y = 0 };
                if (way.Length() < 0.5f) next[i]++;
                Drive(runs[i].Hero, way);
            }
            // Success ends the test here. After 900 frames without it, the failure names those
            // still on their way and where they are.
            if (runs.Select((run, i) => next[i] == run.Corners.Length).All(isThere => isThere)) return;
            stage.Step();
        }
        Assert.Fail("Stuck: " + string.Join("; ", runs.Where((run, i) => next[i] < run.Corners.Length).Select(run => $"{run.Name} at {run.Hero.Transform.Position}")));
    }

    [TestCaseSource(nameof(Stages))]
    public void Nobody_runs_off_the_ground(string name)
    {
        using var content = new GameContent(StageMaker.Jobs(GameContent.Source));
        using var stage = new Stage();
        Transform arena = EngineObject.Copy(Resources.Load<SceneObject>("stage/" + name)!).Transform;
        arena.GetComponentInChildren<NavSurface>()!.Enabled = false;        // nobody asks for the way
        stage.Step(2);
        // From every land straight on, in all directions, jumping now and then.
        var heroes = new List<(RigidBody Body, Vector3 Way)>();
        // Ten heroes a land, 36 degrees apart, begin 2 metres out in the direction in which they
        // run: i = 0 stands towards +Z and runs to +Z.
        foreach (Transform land in Enumerable.Range(0, arena.Find("Lands")!.ChildCount).Select(i => arena.Find("Lands")!.GetChild(i)))
            for (int i = 0; i < 10; i++)
                heroes.Add((Hero(land.Position + new Vector3(MathF.Sin(i * MathF.Tau / 10), 0, MathF.Cos(i * MathF.Tau / 10)) * 2),
                    new Vector3(MathF.Sin(i * MathF.Tau / 10), 0, MathF.Cos(i * MathF.Tau / 10))));
        for (int f = 0; f < 330; f++)
        {
            foreach ((RigidBody body, Vector3 way) in heroes)
            {
                Drive(body, way);
                // The jumps come at frames 30, 90, 150, 210 and 270. Drive keeps the vertical
                // speed, so the push is not wiped out in the next frame.
                if (f % 60 == 30) body.Velocity += new Vector3(0, 7, 0);
            }
            stage.Step();
        }
        Assert.That(heroes.Where(hero => hero.Body.Transform.Position.Y < -0.5f).Select(hero => $"{hero.Body.Transform.Position} with {hero.Way}"), Is.Empty);
    }

    /// <summary>A lantern there would fill the picture with which a player begins.</summary>
    [Test]
    public void Nothing_stands_between_a_hero_who_appears_and_the_camera()
    {
        foreach (string file in GameContent.Source.Files("stages", ".txt"))
        {
            var arena = new Arena(new Recipe(file, GameContent.Source.Text(file), new Mistakes()));
            Vector3[] points = [.. arena.Pieces.Values.SelectMany(static piece => piece.Vertices).Select(static vertex => vertex.Position)];
            // Starts are points: their size is zero, and the nine steps aside fall on one spot. A
            // pop area 8 wide is tried from -4 to 4, a metre apart.
            IEnumerable<(Vector3 Place, float Yaw, Vector3 Size)> areas =
                arena.Pops.Concat(arena.StartsOf(1).Concat(arena.StartsOf(2)).Select(static start => (start.Place, start.Yaw, Vector3.Zero)));
            foreach ((Vector3 place, float yaw, Vector3 size) in areas)
                for (float aside = -0.5f; aside <= 0.5f; aside += 0.125f)
                {
                    // The last row is the one with the least room behind it.
                    Matrix4x4 turn = Matrix4x4.CreateRotationY(yaw * MathF.PI / 180);
                    Vector3 hero = place + Vector3.Transform(new Vector3(aside, 0, -0.5f) * size, turn);
                    Vector3 head = hero + Vector3.UnitY * 1.6f, camera = hero + Vector3.Transform(new Vector3(0, 3.5f, -7), turn);
                    Assert.That(points.Where(point => IsBetween(point, camera, head)), Is.Empty, $"{file}: before the camera of a hero at {hero}");
                }
        }

        static bool IsBetween(Vector3 point, Vector3 camera, Vector3 head)
        {
            // The point is projected onto the line of sight: share is 0 at the camera and 1 at the
            // head. What lies behind the camera or beyond the head does not count, nor what is
            // half a metre or more from the line.
            Vector3 way = head - camera;
            float share = Vector3.Dot(point - camera, way) / way.LengthSquared();
            return share is > 0 and < 1 && Vector3.Distance(point, camera + way * share) < 0.5f;
        }
    }

    /// <summary>
    /// The capsule's centre is half its height up, so the position of a hero is that of its feet.
    /// It begins 5 centimetres above the place, clear of the ground, and frozen rotation keeps it
    /// from tipping over.
    /// </summary>
    private static RigidBody Hero(Vector3 place)
    {
        var o = new SceneObject("Hero", typeof(RigidBody), typeof(CapsuleCollider)) { Layer = LayerMask.NameToLayer("BattleObj") };
        CapsuleCollider capsule = o.GetComponent<CapsuleCollider>()!;
        (capsule.Radius, capsule.Height, capsule.Center) = (0.4f, 1.6f, new Vector3(0, 0.8f, 0));
        RigidBody body = o.GetComponent<RigidBody>()!;
        (body.Frozen, body.Transform.Position) = (FrozenAxes.Rotation, place + new Vector3(0, 0.05f, 0));
        return body;
    }

    /// <summary>
    /// Only the horizontal speed is replaced. The vertical one stays, or falling and jumping would
    /// end with each call.
    /// </summary>
    private static void Drive(RigidBody hero, Vector3 way) => hero.Velocity = (way.Normalized() * Speed) with { Y = hero.Velocity.Y };
}
