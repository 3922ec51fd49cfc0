/*
 * Checks two small pieces of hero event data that need no stage: the comparison of a hero's level
 * with a set value, and the copying of an event's parameters.
 */
namespace Game.Tests;

public sealed class HeroEventTests
{
    /// <summary>
    /// The set value is 2 and the levels tried are 1, 2 and 3. The number 4 matches no named
    /// condition and must be false for all three.
    /// </summary>
    [TestCase(KyBattleHeroCustomLevel.Conditions.GreaterEquals, false, true, true)]
    [TestCase(KyBattleHeroCustomLevel.Conditions.LessEquals, true, true, false)]
    [TestCase(KyBattleHeroCustomLevel.Conditions.Equals, false, true, false)]
    [TestCase(KyBattleHeroCustomLevel.Conditions.NotEqual, true, false, true)]
    [TestCase((KyBattleHeroCustomLevel.Conditions)4, false, false, false)]
    public void Events_can_depend_on_the_heros_level(KyBattleHeroCustomLevel.Conditions condition, bool below, bool at, bool above) =>
        Assert.That(new[] { 1, 2, 3 }.Select(now => KyBattleHeroCustomLevel.CheckCondition(2, condition, now)),
            Is.EqualTo(new[] { below, at, above }));

    [Test]
    public void A_copy_keeps_its_own_parameters()
    {
        var original = new HeroParamEvent { anim = "run", f_param = [1, 2, 3], s_param = ["weapon1"] };
        HeroParamEvent copy = original.Clone();
        // Changing the copy's arrays shows whether Clone made new ones; a shared array would
        // change the original as well.
        copy.f_param[0] = 9;
        copy.s_param[0] = "weapon2";
        Assert.That((copy.anim, original.f_param[0], original.s_param[0]), Is.EqualTo(("run", 1f, "weapon1")));
    }
}
