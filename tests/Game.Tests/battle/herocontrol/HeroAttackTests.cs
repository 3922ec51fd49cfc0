using System.Numerics;

namespace Game.Tests;

/// <summary>Whom a hero takes as its target, and how it strikes by itself and out of a dash.</summary>
public sealed class HeroAttackTests : HeroFixture
{
    private int Damage => Foe.Hero.MaxHp - Foe.Hero.Hp;

    [TestCase("an00", 2, true)]
    [TestCase("an00", 4.5f, false)]
    [TestCase("an00", -3, false)]
    [TestCase("gu00", 7, true)]
    public void AStandingHeroStrikesWhatIsInItsRing(string hero, float ahead, bool isStruck)
    {
        StartTrial(hero);
        PutDummy(Foe, new Vector3(0, 0, ahead));
        Vector3 before = Place;
        Battle.Wait(2);
        Assert.That(Own.TargetObj == Foe.Hero, Is.EqualTo(isStruck));
        Assert.That(Damage > 0, Is.EqualTo(isStruck));
        Assert.That(Vector3.Distance(before, Place), Is.LessThan(0.05f), "its feet stay where they are");
    }

    [Test]
    public void AHitStopsTheStrikerForAMomentAndTheStickEndsTheAttack()
    {
        StartTrial();
        PutDummy(Foe, new Vector3(0, 0, 2));
        Battle.Until(Body.IsInHitStop, "the hit stops the hero", 2);
        Battle.Until(() => !Body.IsInHitStop(), "it goes on", 0.3f);

        Down(Key.S);
        Battle.Until(Body.IsMoving, "it walks off", 0.4f);
        int damage = Damage;
        Battle.Wait(1);
        Assert.That(Own.TargetObj == null);
        Assert.That(Damage, Is.EqualTo(damage));
    }

    [Test]
    public void OfTwoEnemiesTheOneAheadIsTakenAndTheNextWhenThatVanishes()
    {
        StartTrial("gu00");
        KyBattleHeroControl aside = Battle.Enemies[1];
        PutDummy(aside, new Vector3(3, 0, 1));
        PutDummy(Foe, new Vector3(0, 0, 5));
        Battle.Until(() => Own.TargetObj != null, "it has a target", 1);
        Assert.That(Own.TargetObj, Is.SameAs(Foe.Hero));

        Foe.Hero.SetHide(true);
        Battle.Until(() => Own.TargetObj == aside.Hero, "it turns to the other", 1);
    }

    [Test]
    public void NobodyIsStruckThroughAWall()
    {
        StartTrial("gu00");
        PutDummy(Foe, new Vector3(0, 0, 5));
        var wall = new SceneObject("Wall");
        wall.Transform.Position = Place + new Vector3(2.5f, 1.5f, 0);
        wall.AddComponent<BoxCollider>().Size = new Vector3(0.5f, 3, 4);
        Battle.Wait(2);
        Assert.That(Damage, Is.Zero);

        wall.SetActive(false);
        Battle.Until(() => Damage > 0, "the way is free", 2);
    }

    [Test]
    public void ADashThatIsLetGoNearAnEnemyEndsInAStrikeBeforeIt()
    {
        StartTrial("sp00");
        PutDummy(Foe, new Vector3(0, 0, 16));
        Down(Key.Space);
        Battle.Until(() => Vector3.Distance(Place, Foe.Transform.Position) < 3.5f, "it has dashed up", 3);
        Assert.That(Body.IsDashing());
        Vector3 foePlace = Foe.Transform.Position;
        Up(Key.Space);
        Battle.Until(() => Damage > 0, "it strikes", 1);
        Assert.That(Body.IsDashAttacking());
        Assert.That(Own.DashAttackCount, Is.EqualTo(1));
        Battle.Until(() => !Body.IsDashAttacking(), "the strike ends", 2);
        Assert.That(Place.X, Is.InRange(foePlace.X - 2.5f, foePlace.X + 0.5f));
    }
}
