using static Vandrix.MASTER_CARD_ID;
using Outcome = Vandrix.KyHeroActionMoveToWallSmokePullAttack.TargetingStatus;

namespace Game.Tests;

/// <summary>The heroes who pull and push, and those who pay a blow back.</summary>
public sealed class PullAndCounterTests : SkillFixture
{
    private static float PlaceOf(KyBattleHeroControl hero) => Vector3.Dot(hero.Transform.Position - Origin, Ahead);

    private T Action<T>() where T : KyHeroAction => (T)Own.HeroActions![0];

    private void Throw(float hold)
    {
        Hold(hold);
        Release();
        Battle.Until(() => Own.Hero.IsIdle() && Enemy.Hero.IsIdle(), "both are at rest");
    }

    [TestCase("gs00", true)]
    [TestCase("sl00", false)]
    public void AHookNeedsItsChargeAndThenMovesOnlyOneOfTheTwo(string hero, bool isOwnMoved)
    {
        Begin(hero);
        Put(Enemy, 8);
        Throw(0.2f);
        Assert.That((LossOf(Enemy), PlaceOf(Own) < 1), Is.EqualTo((0, true)), "let go too early");

        Throw(1);
        Assert.That(LossOf(Enemy), Is.Positive);
        Assert.That(PlaceOf(Enemy) - PlaceOf(Own), Is.InRange(0.3f, 3));
        Assert.That(isOwnMoved ? PlaceOf(Enemy) - 8 : PlaceOf(Own), Is.Zero.Within(1.5f));
    }

    [Test]
    public void ACardPullsAHeavyHeroPartOfTheWayAndAFirmOneNowhere()
    {
        Begin("an00");
        float DistancePulledAt(float rate)
        {
            Put(Enemy, 9);
            Battle.Wait(0.5f);
            Enemy.Hero.m_receivePullRate = rate;
            Strike(Own, Enemy, 0, EffectList.Of(SKILL_PULL, PlainRow));
            Battle.Wait(2);
            return 9 - PlaceOf(Enemy);
        }
        float whole = DistancePulledAt(1);
        Assert.That(whole, Is.InRange(6, 8));
        Assert.That(DistancePulledAt(0.5f), Is.EqualTo(whole / 2).Within(0.2f));
        Assert.That(DistancePulledAt(0), Is.Zero.Within(0.1f));
    }

    [Test]
    public void TheKnobPullsBothTogetherOrHerToAWallOrComesBack()
    {
        Begin("iw00");
        var knob = Action<KyHeroActionMoveToWallSmokePullAttack>();
        Put(Enemy, -6);
        Assert.That(OutcomeOfThrow(), Is.EqualTo(Outcome.NO_HIT));
        Assert.That(PlaceOf(Own), Is.Zero.Within(1));

        Put(Enemy, 9);
        Assert.That(OutcomeOfThrow(), Is.EqualTo(Outcome.HIT_ENEMY));
        Assert.That(PlaceOf(Own), Is.EqualTo(4).Within(1.5f));
        Assert.That(KyBattleSkillSmokeTracking.HasMarked(Own.Hero, Enemy.Hero));

        Put(Own, 0);
        Put(Enemy, 10);
        var wall = new SceneObject("Wall");
        wall.Transform.Position = Origin + Ahead * 7.5f;
        wall.AddComponent<BoxCollider>().Size = new Vector3(1, 8, 6);
        int loss = LossOf(Enemy);
        Assert.That(OutcomeOfThrow(), Is.EqualTo(Outcome.HIT_WALL));
        Assert.That(PlaceOf(Own), Is.InRange(4.5f, 7));
        Assert.That(LossOf(Enemy), Is.LessThanOrEqualTo(loss), "the wall shields it");

        Outcome OutcomeOfThrow()
        {
            Hold(0.8f);
            Release();
            Outcome outcome = knob.Outcome;
            Battle.Until(() => Own.Hero.IsIdle() && Enemy.Hero.IsIdle(), "both are at rest");
            return outcome;
        }
    }

    [Test]
    public void SneezesReachOnlyThePepperedHoweverFar()
    {
        Begin("iw00");
        Put(Enemy, 16);
        Put(FarEnemy, -12);
        Give(Own, Enemy, SKILL_SMOKE_DEBUF, 20);
        int before = LossOf(Enemy);
        UseSpecial();
        Battle.Wait(3);
        Assert.That(LossOf(Enemy), Is.GreaterThan(before));
        Assert.That((LossOf(FarEnemy), LossOf(Friend)), Is.EqualTo((0, 0)));
    }

    [TestCase(-1)]
    [TestCase(45, Description = "a slow frame while the tickle creeps")]
    public void AChainOfSneezesIsNoThickerAtItsEndThanOnItsWay(int slowFrame)
    {
        Begin("iw00");
        Put(Enemy, 5);
        Give(Own, Enemy, SKILL_SMOKE_DEBUF, 20);
        Give(Own, FarEnemy, SKILL_SMOKE_DEBUF, 20);
        Own.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Assert.That(Own.SpecialAttackLocal());
        (int near, int far) = (0, 0);
        for (int frame = 0; frame < 150; frame++)
        {
            (int nearLoss, int farLoss) = (LossOf(Enemy), LossOf(FarEnemy));
            Battle.Stage.FrameSeconds = frame == slowFrame ? 0.45f : Stage.Frame;
            Battle.Step();
            near += LossOf(Enemy) > nearLoss ? 1 : 0;
            far += LossOf(FarEnemy) > farLoss ? 1 : 0;
        }
        Assert.That((near, far), Is.EqualTo((1, 1)));
    }

    [TestCase("sl00", 7, 0, 3)]
    [TestCase("ln00", 2, 4.5f, 12)]
    public void AFieldMovesEnemiesAndNoFriend(string hero, float start, float least, float most)
    {
        Begin(hero);
        Put(Enemy, start);
        Put(Friend, -4);
        UseSpecial();
        Battle.Wait(3);
        Assert.That(PlaceOf(Enemy), Is.InRange(least, most));
        Assert.That(PlaceOf(Friend), Is.EqualTo(-4).Within(0.1f));
    }

    [Test]
    public void EachCoatStrikesHarderAndOnlyTheThirdSlows()
    {
        Begin("fs00");
        List<(int Loss, bool IsSlowed)> coats = [];
        foreach (float hold in (float[])[0.15f, 0.6f, 1.3f, 2.1f])
        {
            Put(Own, 0);
            Put(Enemy, 2.5f);
            Enemy.Hero.SetHp(Enemy.Hero.MaxHp);
            Hold(hold);
            Release(1.2f);
            coats.Add((LossOf(Enemy), Enemy.Hero.HasBuffDebuffByEffectId(SKILL_DOWN_SPEED)));
            Battle.Until(() => Own.Hero.IsIdle() && Enemy.Hero.IsIdle() && !Enemy.Hero.IsMuteki(true), "both are at rest");
        }
        Assert.That(coats[0].Loss, Is.Zero);
        Assert.That(coats.Select(static coat => coat.Loss), Is.Ordered.And.Unique);
        Assert.That(coats.Select(static coat => coat.IsSlowed), Is.EqualTo((bool[])[false, false, false, true]));
    }

    [Test]
    public void TheScalesPayBackWhatTheyHaveWeighedAndReachFarther()
    {
        Begin("sd00");
        var scales = Action<KyHeroActionRevengeCounter>();
        Put(Friend, -12);
        Throw(0.5f);
        int plain = LossOf(Enemy);
        Assert.That(plain, Is.Positive);

        Enemy.Hero.SetHp(Enemy.Hero.MaxHp);
        Put(Enemy, 2);
        Hold(0.3f);
        int taken = Strike(Enemy, Own) + Strike(Enemy, Own);
        Assert.That((scales.IsStarted, scales.getCurrentCumulatedDamage()), Is.EqualTo((true, taken)));
        Assert.That(scales.AttackRangeRatio, Is.EqualTo(1 + 4f * taken / Own.Hero.MaxHp / 3.2f).Within(0.01f));
        scales.SyncCumulatedDamage(int.MaxValue, int.MaxValue);
        Assert.That(scales.getCurrentCumulatedDamage(), Is.EqualTo(taken), "nobody else sets the owner's sum");
        Release(1);
        Assert.That(LossOf(Enemy), Is.EqualTo(plain * (1 + 2f * taken / Own.HeroReal.TotalAttack)).Within(10).Percent);
    }

    [Test]
    public void HeIsHealedOnlyWhileAFriendIsNear()
    {
        Begin("sd00");
        Put(Friend, -12);
        Battle.Wait(0.5f);
        Halve(Own);
        int loss = LossOf(Own);
        Battle.Wait(2.5f);
        Assert.That(LossOf(Own), Is.EqualTo(loss));
        Put(Friend, -3);
        Battle.Wait(2.5f);
        Assert.That(LossOf(Own), Is.LessThan(loss));
    }

    [TestCase(5, 0.5f, true, TestName = "TheGlintTurnsABlowFromAhead")]
    [TestCase(-5, 0.5f, false, TestName = "TheGlintMissesABlowFromBehind")]
    [TestCase(11, 0.5f, false, TestName = "TheGlintMissesABlowFromAfar")]
    [TestCase(5, 2.1f, false, TestName = "TheGlintFadesThoughItIsHeld")]
    public void Glint(float enemyPlace, float heldFor, bool isTurned)
    {
        Begin("fm00");
        Put(Enemy, enemyPlace);
        Hold(heldFor);
        Assert.That(Strike(Enemy, Own), isTurned ? Is.Zero : Is.Positive);
        Release(1.5f);
        Assert.That(LossOf(Enemy), isTurned ? Is.Positive : Is.Zero);
        Assert.That(Own.Hero.HasBuffDebuffByEffectId(SKILL_UP_ATTACK_MULTI_RATE), Is.EqualTo(isTurned));
    }

    [Test]
    public void TheGlintLetsAFriendsHelpThrough()
    {
        Begin("fm00");
        Put(Friend, 3);
        Put(Enemy, -8);
        Hold(0.5f);
        Give(Friend, Own, SKILL_UP_DEFENCE, 5, 1.5f);
        Assert.That((Own.Hero.HasBuffDebuffByEffectId(SKILL_UP_DEFENCE), Own.Hero.IsHeroAction()), Is.EqualTo((true, true)));
        Release();
    }

    [Test]
    public void TheDyersDaughterIsHiddenOnlyInHerDash()
    {
        Begin("ng00");
        Put(Enemy, -8);
        Assert.That(Own.Hero.IsInvisible(), Is.False);
        PressButton();
        Battle.Until(() => Own.Hero.IsInvisible(), "she has taken the colour of the ground", 3);
        Release(1);
        Assert.That(Own.Hero.IsInvisible(), Is.False);
    }

    [Test]
    public void ADoubleShiftEndsWithAThirdOfHerLife()
    {
        Begin("gs00");
        UseSpecial();
        Battle.Wait(5);
        Assert.That(LossOf(Own), Is.Zero);
        Battle.Until(() => LossOf(Own) > 0, "she is spent", 8);
        Assert.That((float)Own.Hero.Hp / Own.Hero.MaxHp, Is.EqualTo(0.35f).Within(0.01f));
    }
}
