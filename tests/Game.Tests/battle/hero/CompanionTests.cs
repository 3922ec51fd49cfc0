/*
 * Plays whole scenes with heroes that have a companion and checks when the companion shows, where
 * it stands and what it does to its hero. Begin picks the hero and has to come first, since the
 * companion is reached through the hero's control. The tests then press buttons or call the
 * companion directly and wait for a state with a time limit. Hidden bones are recognised by a
 * scale of zero.
 */
namespace Game.Tests;

/// <summary>The figures that come with a hero: the goat, the snail, Great-Gran and the hen.</summary>
public sealed class CompanionTests : SkillFixture
{
    private KyBattleHeroVarideControl Goat => Own.VarideControl!;
    private float GoatsGap => Vector3.Distance(Goat.Transform.Position, Own.Transform.Position);

    private static bool IsShown(Component carrier) => carrier.GetComponentInChildren<SkinnedMeshRenderer>() != null;

    [TestCase(7, false, TestName = "The goat walks after its hero")]
    [TestCase(0, true, TestName = "The goat that is left far behind drops out of the air")]
    public void GoatCatchesUp(float ahead, bool jumps)
    {
        Begin("si00");
        Put(Enemy, -8);
        Put(Friend, -10);
        // The near start is 7 ahead of the hero's own place; the far one is 3 ahead of the point
        // mirrored through the world's centre.
        Vector3 before = jumps ? -Origin + Ahead * 3 : Origin + Ahead * ahead;
        Goat.Warp(before, false, false);
        float longestStep = 0;
        Battle.Step(1);

        // The condition also measures: it keeps the longest way covered between two checks, which
        // tells walking (under 1) from a jump through the air (over 15). Being near is not enough
        // to end the wait, as the goat must have landed too.
        Battle.Until(() =>
        {
            longestStep = MathF.Max(longestStep, Vector3.Distance(before, Goat.Transform.Position));
            before = Goat.Transform.Position;
            return GoatsGap < 3 && Goat.HeroVaride.IsGround();
        }, "the goat is back", 6);

        Assert.That(longestStep, jumps ? Is.GreaterThan(15) : Is.LessThan(1));
    }

    [Test]
    public void GoatHealsItsHeroOnlyAndByHerPassiveShare()
    {
        Begin("si00");
        Goat.WarpBackOwner(false);
        // Both heroes are wounded so that healing the friend would show. The losses are read after
        // that and serve as the baseline.
        Halve(Own);
        Halve(Friend);
        int loss = LossOf(Own), friendsLoss = LossOf(Friend);

        Battle.Until(() => LossOf(Own) < loss, "the goat has licked her", 6);

        Assert.That((loss - LossOf(Own)) / (float)Own.Hero.MaxHp, Is.InRange(0.029f, 0.041f));
        Assert.That(LossOf(Friend), Is.EqualTo(friendsLoss));
    }

    [Test]
    public void SnailTakesItsRidersPlaceForADashOnly()
    {
        Begin("bn00");
        Put(Enemy, -8);
        KyBattleHeroTigerControl snail = Own.TigerControl!;
        Transform hips = Own.Hero.animator!.Transform.FindDeepChild("Character1_Hips")!;
        Assert.That(snail.IsShowingTiger, Is.False);

        PressButton();
        Battle.Until(() => Own.Hero.IsDashingAll(), "she dashes", 3);
        Battle.Step(2);
        // The rider is hidden by scaling her hips to zero, which shrinks the bones below them as
        // well.
        Assert.That((snail.IsShowingTiger, hips.LocalScale.X), Is.EqualTo((true, 0f)));

        Release();
        Battle.Until(() => Own.Hero.IsIdle(), "she stands", 3);
        Battle.Step(2);
        Assert.That((snail.IsShowingTiger, hips.LocalScale.X), Is.EqualTo((false, 1f)));
        Assert.That(Own.HeroSubstituteControl!.IsUsingSubModel, Is.False, "the crate of her entrance is gone");
    }

    [Test]
    public void GreatGranComesForEachSpecialAndForTheSecondWayToWin()
    {
        Begin("bg00");
        KyBattleHeroGbControl gran = Own.GbControl!;
        for (int use = 1; use <= 2; use++)
        {
            // Full health and the same place give the second use the same conditions as the first;
            // without them the enemy could be dead or out of reach.
            Enemy.Hero.SetHp(Enemy.Hero.MaxHp);
            Put(Enemy, 5);
            Assert.That(gran.IsShowing(), Is.False);
            UseSpecial();
            Assert.That(LossOf(Enemy), Is.Positive, $"sneeze {use}");
            Battle.Until(() => Enemy.Hero.IsIdle() || Enemy.Hero.IsDeading(), "the enemy has come down", 8);
        }

        // Neither the first way to win without isOther nor the second with it may show her. These
        // calls come before the valid one, which would leave her on stage.
        gran.GameWin(1, isOther: false);
        gran.GameWin(2, isOther: true);
        Assert.That(gran.IsShowing(), Is.False);
        gran.GameWin(1, isOther: true);
        Battle.Wait(2);
        Assert.That(gran.IsStateName(KyBattleHeroBase.GameWin1stOther_loopHash));
    }

    private Transform Head => Own.Hero.HeroAnimation.FindTransform("Character1_Head")!;

    [Test]
    public void HenBurnsDownInThreeStagesAndGoes()
    {
        Begin("pj00");
        KyBattleHeroZereviControl hen = Own.ZereviControl!;
        Assert.That(IsShown(hen), Is.False);

        UseSpecial();
        // Each round takes 4.2 seconds and looks 2 seconds in, so the flames are checked about 2,
        // 6.2 and 10.4 seconds after UseSpecial returns.
        foreach (string flame in new[] { hen.hiFireEffect.name, hen.middleFireEffect.name, hen.lowFireEffect.name })
        {
            Battle.Wait(2);
            Assert.That(Shows(flame), flame);
            Assert.That((IsShown(hen), Own.Hero.int_hero_custom_level), Is.EqualTo((true, 1)));
            Assert.That(Head.LocalScale, Is.EqualTo(Vector3.Zero), "it would come out of her back");
            Battle.Wait(2.2f);
        }

        Battle.Until(() => !IsShown(hen), "the hen is gone", 3);
        Assert.That((hen.IsAlive, Own.Hero.int_hero_custom_level), Is.EqualTo((false, 0)));
        // The head gets its size back with a small delay after the hen has gone.
        Battle.Step(2);
        Assert.That(Head.LocalScale, Is.EqualTo(Vector3.One));
    }

    [Test]
    public void HenThatIsCalledButNeverRisesLeavesItsHeroAsHeWas()
    {
        Begin("pj00");
        // The hen is called directly, without the hero doing his special, so nothing makes her
        // rise. Within three steps she must be given up and the hero's level be back at 0.
        Own.ZereviControl!.SpecialAttack();
        Battle.Step(3);
        Assert.That((Own.ZereviControl.IsAlive, Own.Hero.int_hero_custom_level), Is.EqualTo((false, 0)));
    }
}
