using System.Numerics;
using battle;

namespace Game.Tests;

/// <summary>When a hero may play a card or its special, and in which order they come.</summary>
public sealed class HeroSkillUseTests : HeroFixture
{
    [Test]
    public void CardsThatArePlayedDuringAnotherFollowItInOrder()
    {
        StartTrial();
        Assert.That(Own.SkillAttack(3) && Own.SkillAttack(1) && Own.SkillAttack(2));
        var played = new List<int>();
        for (int frame = 0; frame < 200; frame++)
        {
            Battle.Step();
            if (Own.GetSkillParamGrowth() is { } skill && played.LastOrDefault() != skill.DataId) played.Add(skill.DataId);
        }
        Assert.That(played, Is.EqualTo((int[])[Guard, Sweep, Heal]));
        Assert.That(Body.IsIdle());
        Assert.That(Own.BattlePlayer.GetCooldownTime(1), Is.Positive);
        Assert.That(Own.BattlePlayer.GetCooldownTime(0), Is.Zero);
    }

    [TestCase(0, 3.2f, true)]
    [TestCase(2, 2.5f, true)]
    [TestCase(0, 5, false)]
    [TestCase(3, -1, false)]
    public void AFanMeetsWhatStandsInIt(float aside, float ahead, bool isMet)
    {
        StartTrial();
        PutDummy(Foe, new Vector3(aside, 0, ahead));
        KySkillParamGrowth fan = Own.BattlePlayer.GetSkillParamGrowth(1)!;
        List<KyBattleObject> met = Own.Search.GetSkillAttackRangeObject(fan, Own.Transform.Forward, fan.SkillParamLink!.target);
        Assert.That(met.Contains(Foe.Hero), Is.EqualTo(isMet));
    }

    [Test]
    public void AnAimedCardTurnsTheHeroToItsTarget()
    {
        StartTrial();
        PutDummy(Foe, new Vector3(2.2f, 0, 2.3f));
        Own.PrepareSkill(0);
        Battle.Until(() => Own.SkillTargetObj == Foe.Hero, "the card finds its target", 1);
        Own.SkillAttack(0);
        Battle.Until(Foe.Hero.IsLargeDamage, "the narrow thrust meets it", 2);
    }

    [Test]
    public void ASlotWithoutACardIsRefusedAndBlocksNothing()
    {
        StartTrial();
        foreach (int slot in (int[])[-1, 4, 100]) Assert.That(Own.SkillAttack(slot), Is.False);
        Assert.That(Own.CanSpecialSkillAttack());
    }

    [Test]
    public void WhoIgnoresSilenceIsStillHeldByEverythingElse()
    {
        StartTrial();
        Afflict(MASTER_CARD_ID.SKILL_SILENT);
        Afflict(MASTER_CARD_ID.SKILL_STAN);
        Assert.That(Own.SkillAttack(2, 0, ignoreSilent: true), Is.False);
        Body.RemoveBuffDebuff(MASTER_CARD_ID.SKILL_STAN);
        Assert.That(Own.SkillAttack(2), Is.False);
        Assert.That(Own.SkillAttack(2, 0, ignoreSilent: true));
    }

    [Test]
    public void WhatAStunHasHeldUpBeginsAfterIt()
    {
        StartTrial();
        Own.SetSpecialAttackEndTime(0.5f, 0);
        Afflict(MASTER_CARD_ID.SKILL_STAN);
        Battle.Wait(1);
        Assert.That(Body.IsStan());
        Body.RemoveBuffDebuff(MASTER_CARD_ID.SKILL_STAN);
        Battle.Until(Body.IsSpecialAttackEnding, "the special ends", 1);
        Battle.Until(Body.IsIdle, "the hero is free", 3);
        Battle.Step(2);

        Assert.That(Own.SkillAttack(3));
        Afflict(MASTER_CARD_ID.SKILL_STAN);
        Battle.Wait(1);
        Assert.That(Body.IsStan());
        Body.RemoveBuffDebuff(MASTER_CARD_ID.SKILL_STAN);
        Battle.Until(Body.IsSkillAttacking, "the card is played", 1);
        Battle.Until(Body.IsIdle, "the hero is free again", 3);
    }

    [Test]
    public void AKnockDownDropsTheCardsThatWait()
    {
        StartTrial();
        Own.SkillAttack(0);
        Own.SkillAttack(3);
        Battle.Until(Body.IsSkillAttacking, "the first card is prepared", 1);
        HitOwn(1, ATK_ATTR.DAMAGE_LARGE);
        Battle.Until(Body.IsLargeDamage, "the hero is down", 1);
        Battle.Wait(4);
        Assert.That(Body.IsGuardBuff, Is.False);
        Assert.That(Own.CanSkillAttack());
    }

    [TestCase(false)]
    [TestCase(true)]
    public void ATauntAskedForOnTheRunBeginsWhenTheHeroStopsAtOnceAndElseNever(bool runsOn)
    {
        StartTrial();
        Down(Key.W);
        Battle.Until(Body.IsMoving, "the hero runs", 1);
        Assert.That(Own.Taunt());
        if (!runsOn) Up(Key.W);
        Battle.Wait(0.6f);
        Assert.That((Body.IsTaunting(), Own.CanSkillAttack()), Is.EqualTo((!runsOn, runsOn)));

        Up(Key.W);
        Battle.Until(Body.IsIdle, "the hero stands", 3);
        Battle.Step(5);
        Assert.That(Body.IsIdle(), "the taunt comes late");
    }

    [Test]
    public void ASpecialStartsOnceAndProtectsTheHeroWhileItPlays()
    {
        StartTrial();
        Own.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Assert.That(Own.SpecialAttackLocal());
        Assert.That(Own.SpecialAttackLocal() || Own.SkillAttack(0), Is.False);
        Battle.Step(5);
        Assert.That(Body.IsSpecialAttaking() && Body.IsMuteki(false));
        Assert.That(Own.BattlePlayer.m_battlePlayerSkillGauge.GetFillRatio(), Is.LessThan(0.1f));
        Battle.Until(Body.IsIdle, "the special is over");
        Battle.Step();
        Assert.That(Body.IsMuteki(false), Is.False);
        Assert.That(Own.SpecialSkillCount, Is.EqualTo(1));
    }

    [Test]
    public void ASpecialThatAHitForestallsBlocksNothing()
    {
        StartTrial();
        Own.Reactions.LargeDamage();
        Own.SpecialAttackLocal();
        Battle.Until(Body.IsLargeDamage, "the hit comes first", 1);
        Battle.Until(Body.IsIdle, "the hero is up again");
        Battle.Step(2);
        Assert.That(Own.CanSkillAttack() && Own.CanSpecialSkillAttack());
    }

    [TestCase(false)]
    [TestCase(true)]
    public void AHeldActionStrikesAtItsReleaseUnlessAHitHasBrokenIt(bool isBroken)
    {
        StartTrial();
        Down(Key.Space);
        Battle.Until(() => Own.IsHeroActionCharged, "the action is charged", 4);
        if (isBroken) Own.Reactions.MidDamage();
        Battle.Step(2);
        Up(Key.Space);
        Battle.Step(4);
        Assert.That(Body.IsHeroActionAfter(), Is.EqualTo(!isBroken));
        Assert.That(Own.HeroActions![0].IsStarted, Is.False);
    }
}
