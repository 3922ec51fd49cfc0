using Boot;
using Game.Tests;

namespace Servers.Tests.Clients;

/// <summary>A sample of what the verb "grounds" does with all heroes and cards.</summary>
public sealed class GroundsTests
{
    [TestCase("st04", "gs00", "action", "race")]
    [TestCase("st04", "lr00", "special", "race")]
    [TestCase("st05", "bg00", "action", "ice")]
    [TestCase("st06", "bg00", "special", "kiln")]
    [TestCase("st01", "gk00", "special", "fence")]
    [TestCase("st01", "fg00", "special", "fence", TestName = "A turret is not set down beyond the fence")]
    [TestCase("st04", "fg00", "action", "race", TestName = "A thrown pod flies over the fences of a gorge")]
    [TestCase("st04", "re00", "special", "race", TestName = "A turret overhead sees who stands lower")]
    [TestCase("st02", "sa00", "special", "fence", TestName = "A roller that was used up before strikes again")]
    public void A_move_does_on_special_ground_what_it_does_elsewhere(string arena, string hero, string move, string ground)
    {
        using var stage = new BattleStage();
        stage.Start(new DirectBattle(null));
        var check = new GroundsCheck(stage, new SoloDrill(stage, arena: arena), arena, TestContext.Out.WriteLine) { Kinds = [ground] };
        check.Hero(hero, move);
        Assert.That(check.Findings, Is.Empty);
        Assert.That(check.Tries, Is.GreaterThan(2));
    }
}
