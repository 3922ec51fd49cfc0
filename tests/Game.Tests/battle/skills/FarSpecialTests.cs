/*
 * Plays the specials of several heroes in a simulated battle and checks whom they hurt, heal or
 * wake. Begin comes first in each test, because the heroes and the battle are taken from the
 * fixture. The test then places or weakens the heroes, lets the special run and compares their
 * losses.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

/// <summary>The skills of Perrow, Lullo and Teppa that reach over the whole stage, and the drawing of Wefta's.</summary>
public sealed class FarSpecialTests : SkillFixture
{
    [Test]
    public void Apples_fall_on_every_land_and_hurt_only_enemies_in_their_own()
    {
        Begin("mg00");
        KyStageLand land = Battle.Lands[^1];
        Battle.Capture(EGroupId.Red, land);
        // The far enemy alone is moved, 1.5 beside the position of the land captured for Red, so
        // the other enemy's zero loss is the counter-check.
        FarEnemy.Warp(land.Transform.Position + Vector3.UnitX * 1.5f, Quaternion.Identity, true);
        Battle.Wait(0.5f);
        UseSpecial();
        Assert.That(LossOf(FarEnemy), Is.Positive);
        Assert.That(LossOf(Enemy), Is.Zero);
        // Counted land by land, so a missing effect fails as well as a doubled one.
        Assert.That(Battle.Lands.Select(static one => one.GetComponentsInChildren<KyDestroyTimer>()
            .Count(static effect => effect.Name.StartsWith("fx_mg00_special_03", StringComparison.Ordinal))), Is.All.EqualTo(1));
    }

    [Test]
    public void Lullo_wakes_the_fallen_and_heals_her_friends_when_she_falls()
    {
        Begin("jn00");
        Battle.KnockOut(Friend, Enemy);
        Battle.Wait(0.5f);
        UseSpecial();
        Battle.Until(() => Friend.Hero.Hp > 0, "the friend is awake long before its time", 2);

        Battle.Until(() => !Own.Hero.IsEnableRebirthBuff && !Friend.Hero.IsMuteki(true), "the special has worn off", 15);
        Halve(Friend);
        // Healing makes the loss shrink, hence before minus after: with a MaxHp of 1000 it must
        // drop by 250, give or take 2.
        int before = LossOf(Friend);
        Battle.KnockOut(Own, Enemy);
        Battle.Wait(1);
        Assert.That(before - LossOf(Friend), Is.EqualTo(Friend.Hero.MaxHp / 4).Within(2));
    }

    [Test]
    public void Who_falls_while_the_lullaby_holds_gets_up_though_it_ends_meanwhile()
    {
        Begin("jn00");
        Give(Own, Friend, SKILL_HERO_REBIRTH, 0.5f, 0.5f);
        Battle.KnockOut(Friend, Enemy);
        Vector3 place = Friend.Transform.Position;
        Battle.Until(() => Friend.Hero.Hp > 0, "the friend is awake long before its time", 3);
        // Waking within 1 of where it fell tells getting up apart from a return elsewhere on the
        // stage.
        Assert.That(Vector3.Distance(Friend.Transform.Position, place), Is.LessThan(1));
        Assert.That(Friend.Hero.IsEnableRebirthBuff, Is.False, "once");
    }

    [Test]
    public void Bitter_tea_hurts_more_where_it_washes_something_off()
    {
        Begin("mk00");
        Give(FarEnemy, FarEnemy, SKILL_UP_ATTACK, 30, 1.3f);
        UseSpecial();
        Assert.That(FarEnemy.Hero.HasBuffDebuffByEffectId(SKILL_UP_ATTACK), Is.False);
        Assert.That(LossOf(Enemy), Is.Positive);
        // The unbuffed enemy sets the measure: if it loses 100, the far one must lose more than
        // 150.
        Assert.That(LossOf(FarEnemy), Is.GreaterThan(LossOf(Enemy) * 1.5f));
    }

    [Test]
    public void The_warp_is_drawn_while_it_is_aimed_and_strikes_where_it_was_drawn()
    {
        Begin("bd00");
        Transform drawing = Own.Transform.GetComponentsInChildren<Canvas>(true)
            .Single(static canvas => canvas.Transform.Parent!.Name.StartsWith("fx_bd00", StringComparison.Ordinal)).Transform;
        Assert.That(drawing.SceneObject.ActiveInHierarchy, Is.False);
        KyBattleGuiUtility.OpenSkillRangeOwner((int)SP_SKILL67, Own.HeroReal.HeroSpecialParamGrowth);
        Assert.That(drawing.SceneObject.ActiveInHierarchy);

        // The height is replaced by Origin's, so the distance is measured on the ground.
        Vector3 outerLane = drawing.GetChild(5).Position with { Y = Origin.Y };
        Assert.That(Vector3.Distance(outerLane, Origin + Ahead * 9.5f), Is.EqualTo(2.25f).Within(0.05f));
        Enemy.Warp(outerLane, Quaternion.Identity, true);
        Put(FarEnemy, -4);
        UseSpecial();
        Assert.That(LossOf(Enemy), Is.Positive);
        Assert.That(LossOf(FarEnemy), Is.Zero);
    }
}
