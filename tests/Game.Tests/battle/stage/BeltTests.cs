using System.Numerics;

namespace Game.Tests;

/// <summary>The water of the mill races carries whoever stands in it.</summary>
public sealed class BeltTests
{
    private const float Left = -14.5f;

    [Test]
    public void A_race_carries_heroes_of_both_teams_its_own_way()
    {
        using var duel = new StageDuel(arena: "st04");
        duel.Put(duel.Own, new Vector3(Left, 0.1f, -10));
        duel.Put(duel.Enemy, new Vector3(-Left, 0.1f, 10));
        float own = duel.Own.Transform.Position.Z, enemy = duel.Enemy.Transform.Position.Z;
        duel.Battle.Wait(2);
        Assert.That(duel.Own.Transform.Position.Z - own, Is.EqualTo(7.2f).Within(1));
        Assert.That(enemy - duel.Enemy.Transform.Position.Z, Is.EqualTo(7.2f).Within(1));
    }

    [TestCase(-10, 10, true)]
    [TestCase(10, -10, false)]
    public void Ways_lead_along_a_race_and_not_against_it(float from, float to, bool isTaken)
    {
        using var duel = new StageDuel(arena: "st04");
        var path = new NavPath();
        var start = new Vector3(Left, 0, from * 1.7f);
        Assert.That(NavMesh.CalculatePath(start, new Vector3(Left, 0, to * 1.7f), -1, path));
        Assert.That(path.Length, isTaken ? Is.LessThan(36) : Is.GreaterThan(38), string.Join(' ', path.Corners.ToArray()));
        Assert.That(path.Length - path.Effort, isTaken ? Is.InRange(8, 14) : Is.EqualTo(0).Within(1), "what the water saves");
    }

    [TestCase(6, true)]
    [TestCase(3.2f, false)]
    public void Who_is_slower_than_a_race_goes_round_even_to_a_near_place_against_it(float speed, bool isStraight)
    {
        using var duel = new StageDuel(arena: "st04");
        NavAgent agent = new SceneObject("walker") { Transform = { Position = new Vector3(Left, 0, -9) } }.AddComponent<NavAgent>();
        agent.Speed = speed;
        agent.SetDestination(new Vector3(Left, 0, -18));
        Assert.That(agent.Path.Length, isStraight ? Is.LessThan(15) : Is.GreaterThan(30));
    }

    [Test]
    public void The_picture_of_a_race_runs_as_fast_as_its_water()
    {
        using var duel = new StageDuel(arena: "st04");
        duel.Put(duel.Own, new Vector3(Left, 0.1f, -14));
        KyBeltConveyorUV strip = Nearest();
        float before = Offset();
        duel.Battle.Wait(1);
        Assert.That((Offset() - before + 1) % 1, Is.EqualTo(0.45f).Within(0.03f));

        float Offset() => strip.GetComponent<MeshRenderer>()!.Material!.MainTextureOffset.Y;

        static KyBeltConveyorUV Nearest()
        {
            List<KyBeltConveyorUV> all = SceneObject.FindAll<KyBeltConveyorUV>();
            return all.MinBy(static strip => strip.Transform.Position.X)!;
        }
    }
}
