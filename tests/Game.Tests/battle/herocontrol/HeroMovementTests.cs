using System.Numerics;

namespace Game.Tests;

/// <summary>How heroes run, climb, fall and are thrown, by stick and by their agents.</summary>
public sealed class HeroMovementTests : HeroFixture
{
    private float TopSpeed => Own.GetCurrentMove()!.move_max * KyBattleUtility.CalcBuffDebuffParam(
        Own.HeroReal.TotalSpeedRatio, Body.GetBuffDebuffList(), EBuffDebuffPotencyType.Speed);

    [Test]
    public void ARunIsSteadyAndEndsAtOnce()
    {
        StartTrial();
        Down(Key.W);
        Battle.Step(10);
        for (int frame = 0; frame < 40; frame++)
        {
            Vector3 before = Place;
            Battle.Step();
            Assert.That(Vector3.Distance(before, Place) / Stage.Frame, Is.EqualTo(TopSpeed).Within(1).Percent);
        }
        Assert.That(Body.IsMoving());

        Vector3 released = Place;
        Up(Key.W);
        Battle.Step(10);
        Assert.That(Body.IsIdle());
        Assert.That(Vector3.Distance(released, Place), Is.LessThan(0.7f));
    }

    [Test]
    public void TheStickLeadsBackwardsWhileADebuffTurnsItRound()
    {
        StartTrial();
        var turn = new KySkillParamGrowth.Parameter { skillType = (int)MASTER_CARD_ID.SKILL_INVERSE_INPUT, param1 = 1 };
        KyBattleUtility.GiveBuffDebuff(Own, null, turn, Own.UserId, ESkillSourceType.Card);
        Down(Key.W);
        Battle.Step(15);
        Assert.That(Vector3.Dot(Body.Speed, Own.MoveDir), Is.LessThan(-1));
        Battle.Wait(1.5f);
        Assert.That(Vector3.Dot(Body.Speed, Own.MoveDir), Is.GreaterThan(1));
    }

    [TestCase("an00", false, -29, 0, 180, 2.4f)]
    [TestCase("an00", false, -40, 2.4f, 0, 0)]
    [TestCase("sp00", true, -26, 0, 180, 2.4f)]
    [TestCase("sp00", true, -42, 2.4f, 0, 0)]
    public void StairsAreTakenWithTheFeetOnTheGround(string hero, bool dashes, float z, float y, float yaw, float endHeight)
    {
        StartTrial(hero);
        Put(new Vector3(-9, y, z), yaw);
        Down(Key.W);
        if (dashes) Down(Key.Space);
        Battle.Step(15);
        for (int frame = 0; MathF.Abs(Place.Z - z) < 14; frame++)
        {
            Battle.Step();
            Assert.That(frame, Is.LessThan(80));
            Assert.That(dashes ? Body.IsDashing() : Body.IsMoving(), $"it runs at {Place}");
            Assert.That(GroundSpeed, Is.GreaterThan(TopSpeed * 0.7f), $"at {Place}");
            Assert.That(Place.Y - Body.LastGroundPosition.Y, Is.LessThan(0.35f), $"at {Place}");
        }
        Assert.That(Place.Y, Is.EqualTo(endHeight).Within(0.1f));
    }

    [Test]
    public void AWallStopsWhoRunsStraightAtItAndLeadsWhoMeetsItAtAnAngle()
    {
        StartTrial();
        Put(new Vector3(-3, 0, -34), 180);
        Battle.Stage.Hold(Key.W, 45);
        Assert.That(Place.Z, Is.GreaterThan(-37));
        Assert.That(Place.Y, Is.EqualTo(0).Within(0.1f));
        Assert.That(Own.IsCatchWall);

        Put(Place, 125);
        Battle.Stage.Hold(Key.W, 30);
        Assert.That(Place.X, Is.GreaterThan(0.5f));
    }

    [Test]
    public void WhoRunsOffALedgeLeapsAndLands()
    {
        StartTrial();
        Put(new Vector3(0, 2.4f, -40), 0);
        Down(Key.W);
        Battle.Until(Body.IsJump, "it leaps", 2);
        Battle.Until(Body.IsLanding, "it lands", 2);
        Battle.Until(Body.IsMoving, "it runs on", 1);
        Assert.That(Place.Y, Is.EqualTo(0).Within(0.1f));
    }

    [Test]
    public void PushesThrowUnlessGuardedOrRefusedAndAPullEndsAtItsPoint()
    {
        StartTrial();
        float Thrown(bool isGuarded)
        {
            Put(Quay, 90);
            Own.PushFromDamage(Vector3.UnitX * 14, 0, isGuarded, false);
            Battle.Step(20);
            return Place.X - Quay.X;
        }
        float open = Thrown(isGuarded: false);
        Assert.That(open, Is.GreaterThan(1));
        Assert.That(Thrown(isGuarded: true), Is.InRange(0.05f, open / 2));
        Afflict(MASTER_CARD_ID.SKILL_IGNORE_DAMAGE_MOVE);
        Assert.That(Thrown(isGuarded: false), Is.EqualTo(0).Within(0.01f));

        Vector3 goal = Quay + Vector3.UnitX * 6;
        Own.Pull(goal, PULL_PRIORITY.SKILL);
        Battle.Step(40);
        Assert.That(Vector3.Distance(Place, goal), Is.LessThan(0.15f));
    }

    [Test]
    public void APushThatLastsMovesOnlyWhoHasBeenThrownAlready()
    {
        StartTrial();
        float Moved(Vector3 throwing, float lasting)
        {
            Put(Quay, 90);
            Own.PushFromDamage(throwing, 0, false, false);
            Own.PushFromDamage(Vector3.UnitX * lasting, 0.3f, false, false);
            Battle.Step(40);
            return Place.X - Quay.X;
        }
        Assert.That(Moved(Vector3.Zero, lasting: 9), Is.EqualTo(0).Within(0.01f));
        var up = new Vector3(3, 8, 0);
        Assert.That(Moved(up, lasting: 9), Is.GreaterThan(Moved(up, lasting: 0) + 0.5f));
    }

    [Test]
    public void HeroesOnOneSpotPart()
    {
        StartMatch();
        KyBattleHeroControl friend = Battle.Friends[0];
        PutDummy(friend, new Vector3(0.1f, 0, 0));
        Battle.Wait(2);
        Assert.That(Vector3.Distance(Place, friend.Transform.Position), Is.InRange(1.1f, 1.6f));
    }

    [Test]
    public void AgentsFindTheirWayBetweenAnyTwoPlaces()
    {
        StartTrial();
        Own.SceneObject.SetActive(false);
        var random = new Random(7);
        var failures = new List<string>();
        for (int round = 0; round < 30; round++)
        {
            var trips = Battle.Enemies.ConvertAll(hero => SendSomewhere(hero, random));
            for (int frame = 0; trips.Count > 0; frame++)
            {
                Battle.Step();
                foreach (var trip in trips.Where(trip => frame == trip.Frames))
                    failures.Add($"from {trip.From} to {trip.To}: stuck at {trip.Hero.Transform.Position}");
                trips.RemoveAll(trip => frame == trip.Frames || Vector3.Distance(trip.Hero.Transform.Position, trip.To) < 1.5f);
            }
        }
        Assert.That(failures, Is.Empty, string.Join('\n', failures));
    }

    [TestCase(-12, -18.6f, -12, -25)]
    [TestCase(-12, -18.6f, 0, 0)]
    [TestCase(-12, -18.6f, -22, -10)]
    public void AgentsStepDownFromCrates(float x, float z, float goalX, float goalZ)
    {
        StartTrial();
        KyBattleHeroControl hero = Battle.Enemies[0];
        hero.Warp(new Vector3(x, 1.8f, z), true, true);
        Battle.Step(10);
        Assert.That(hero.Transform.Position.Y, Is.EqualTo(1.7f).Within(0.05f));
        hero.GetComponent<KyBattleHeroMoveToPosition>()!.TargetPosition = new Vector3(goalX, 0, goalZ);
        Battle.Until(() => Vector3.Distance(hero.Transform.Position with { Y = 0 }, new Vector3(goalX, 0, goalZ)) < 3, "it has gone on", 10);
    }

    /// <summary>The trip may take half as long again as its way does at a slow hero's speed.</summary>
    private static (KyBattleHeroControl Hero, Vector3 From, Vector3 To, int Frames) SendSomewhere(KyBattleHeroControl hero, Random random)
    {
        var path = new NavPath();
        while (true)
        {
            if (AnyPlace() is not { } from || AnyPlace() is not { } to) continue;
            if (!NavMesh.CalculatePath(from, to, -1, path) || path.Status != PathStatus.Complete) continue;
            hero.Warp(from + Vector3.UnitY * 0.1f, true, true);
            hero.GetComponent<KyBattleHeroMoveToPosition>()!.TargetPosition = to;
            return (hero, from, to, 45 + (int)(path.Length / 5 * 1.5f / Stage.Frame));
        }

        Vector3? AnyPlace() =>
            NavMesh.SamplePosition(new Vector3(random.Next(-45, 46), 1, random.Next(-62, 63)), out Vector3 place, 2.5f) ? place : null;
    }
}
