using System.Numerics;
using battle;

namespace Game.Tests;

/// <summary>How a hero takes a land, dies and comes back.</summary>
public sealed class HeroLifeTests : HeroFixture
{
    private KyStageLand Middle => Battle.Lands.Find(static land => land.Id == 13)!;

    [Test]
    public void ADeadHeroLiesOnTheGroundAndComesBackAtItsBase()
    {
        StartMatch();
        HitOwn(Body.MaxHp);
        Battle.Until(() => Own.IsDead, "it is dead", 1);
        Battle.Wait(4.8f);
        Assert.That(Own.IsDead);
        Assert.That(Vector3.Distance(Place, Quay), Is.LessThan(0.2f));

        Battle.Until(Body.IsRespawning, "it comes back", 0.5f);
        Vector3 home = KyBattleController.GetRespawnPoint(Body.GroupId, Own.RespawnPointId)!.Position;
        Assert.That(Vector3.Distance(Place, home), Is.LessThan(0.5f));
        Assert.That((Body.Hp, Body.GenerateCount, Own.BattlePlayer.GetDeathCount()), Is.EqualTo((Body.MaxHp, 2, 1)));
        Assert.That(Body.IsMuteki(false));

        Battle.Until(Body.IsIdle, "it stands again");
        Put(Quay, 90);
        Battle.Stage.Hold(Key.W, 30);
        Assert.That(Body.IsMuteki(false), Is.False);
        Assert.That(Place.X, Is.GreaterThan(Quay.X + 4));
    }

    [TestCase(MASTER_CARD_ID.SKILL_UPPER_DAMAGE)]
    [TestCase(MASTER_CARD_ID.SKILL_LARGE_DAMAGE)]
    [TestCase(MASTER_CARD_ID.SKILL_MID_DAMAGE)]
    public void WhoIsKilledByAThrowIsNotThrownAgainWhenItIsBack(MASTER_CARD_ID kind)
    {
        StartMatch();
        var attack = new AttackParam { owner = Foe.Hero, sender = Foe.Hero, power = 1_000_000, attr = ATK_ATTR.SKILL, attr_ratio = 1 };
        attack.AddParam(kind, 1, 9.5f, 3.2f, 0);
        attack.SetSkillRecordId(0);
        KyBattleController.NotifyAttack(Foe, Body, ref attack, null);
        Battle.Until(() => Own.IsDead, "it is dead", 1);
        Battle.Step(10);
        Own.Reactions.LargeDamage();                    // as a late message tells a copy
        Battle.Until(() => !Own.IsDead, "it comes back", 6);
        Assert.That(Own.BattlePlayer.GetDeathCount(), Is.EqualTo(1));
        Battle.Step(3);
        Assert.That(Body.IsRespawning(), $"it is in {Own.State.Row?.state}");
    }

    [Test]
    public void AHeldBackDeathComesAfterThreeSecondsWhoeverElseAsksForIt()
    {
        StartMatch();
        HitOwn(Body.MaxHp, moreFlags: ATK_ATTR_2.DEAD_WAIT);
        Battle.Step(2);
        Own.SetDeadWait(false, Own.UserId);
        Battle.Wait(2.7f);
        Assert.That(Own.IsDeadReserve && !Own.IsDead);
        Battle.Until(() => Own.IsDead, "it dies", 1);
    }

    [Test]
    public void WhoFallsOutOfTheWorldDies()
    {
        StartMatch();
        Own.IsPenetrateWall = true;         // the fence lets nobody else through
        Own.Warp(new Vector3(80, 0, 0), true, true);
        Battle.Until(() => Own.IsDead, "it is dead", 3);
        Assert.That(Own.BattlePlayer.GetLastDeathRecord()!.m_deathReason, Is.EqualTo(DEATH_REASON.FALL_HELL));
        Battle.Until(Body.IsIdle, "it is back");
        Assert.That(Body.IsGround());
    }

    [Test]
    public void ALandIsTakenByStandingAtItNotByRunningPast()
    {
        StartMatch();
        Put(Middle.Transform.Position + new Vector3(1.4f, 0, -4), 0);
        Down(Key.W);
        Battle.Until(() => Own.EnteredCapturingLand == Middle, "it is at the land", 2);
        Battle.Step(3);
        Assert.That(Own.IsInCapturing, Is.False);

        Up(Key.W);
        Battle.Until(() => Own.IsInCapturing, "the capture begins", 1);
        Battle.Until(() => Middle.GroupId == Body.GroupId, "the land is taken", 15);
        Battle.Until(Body.IsIdle, "the hero is free again", 3);
        Assert.That(Own.BattlePlayer.m_battlePlayerScore.CaptureCount, Is.EqualTo(1));
    }

    [Test]
    public void WhoComesToALandWithItsActionBegunDoesNotTakeItAfterwards()
    {
        StartMatch();
        Vector3 place = Middle.Transform.Position;
        Put(place - Vector3.UnitZ * 6, 0);
        Down(Key.W);
        Battle.Until(() => Vector3.Distance(Place, place) < 3.5f, "it is nearly there", 2);
        Down(Key.Space);
        Battle.Until(() => Own.EnteredCapturingLand == Middle, "it is there", 1);
        Battle.Step(3);
        Assert.That(Body.IsHeroActionStart() || Body.IsHeroAction());
        Assert.That(Own.IsPrepareCapturing, Is.False);
    }

    [TestCase("stick")]
    [TestCase("hit")]
    [TestCase("death")]
    public void ACaptureIsBrokenOff(string cause)
    {
        StartMatch();
        Middle.AreaSize = 15;
        Put(Middle.Transform.Position - Vector3.UnitZ * 1.5f, 0);
        Battle.Until(Body.IsLandCaptureLooping, "the capture runs", 2);
        if (cause == "stick") Down(Key.S);
        else HitOwn(cause == "hit" ? 1 : Body.MaxHp, ATK_ATTR.DAMAGE_LARGE);
        Battle.Until(() => !Own.IsInCapturing, "it is over", 0.3f);
        Battle.Step(3);
        Assert.That(Own.TargetObj == null);
        Assert.That(Middle.GroupId, Is.EqualTo((int)EGroupId.Free));
        if (cause == "death") Assert.That(Middle.IsInCaptureArea(Own), Is.False);
    }

    [Test]
    public void TheGrinderComplainsOnceWhenHerPassiveSkillIsSuspended()
    {
        StartMatch("ra00");
        KyBattleObjectBuffDebuff price = Body.GetBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_USING_CARD_SELF_HARM)!;
        bool Complains() => Own.Effect.IsPlayVoice(Own.UserId, (int)MASTER_SOUND_ID.VO_PASSIVE);
        Assert.That(Complains(), Is.False);
        price.IsEnable = false;
        Battle.Step(2);
        Assert.That(Complains());
        Battle.Until(() => !Complains(), "she has said it", 6);
        Battle.Wait(price.Param4 + 1);
        Assert.That(Complains(), Is.False);
    }
}
