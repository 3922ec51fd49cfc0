namespace Game.Tests;

public sealed class BalanceTests
{
    [TestCase("an00", "an00", 6, 12)]
    [TestCase("kz00", "an00", 6, 12)]
    [TestCase("gu00", "an00", 6, 12)]
    [TestCase("sp00", "an00", 7, 13)]
    [TestCase("du00", "an00", 9, 15)]
    [TestCase("he00", "an00", 9, 15)]
    [TestCase("an00", "gu00", 4, 9)]
    [TestCase("an00", "du00", 11, 16)]
    public void Normal_attacks_alone_fell_a_hero_within_so_many_seconds(string hero, string foe, float least, float most)
    {
        using var duel = new Duel(hero, foe);
        Duel.AllowNormalAttack(duel.Own, true);
        duel.Battle.Until(() => Duel.Lost(duel.Foe) > 0, "the hero attacks by itself");
        float start = KyGameTimer.Game.time;
        duel.Battle.Until(() => duel.Foe.Hero.Hp < 1, "the foe has fallen", 40);
        Assert.That(KyGameTimer.Game.time - start, Is.InRange(least, most));
    }
}
