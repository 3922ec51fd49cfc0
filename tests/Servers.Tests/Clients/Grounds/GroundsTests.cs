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

    /// <summary>Of the heroes whose moves pass through enemies, or lose hits, when a long frame stays whole.</summary>
    [Test]
    public void Moves_do_on_a_slow_machine_what_they_do_on_a_quick_one()
    {
        using var stage = new BattleStage();
        stage.Start(new DirectBattle(null));
        var check = new GroundsCheck(stage, new SoloDrill(stage), "st01", TestContext.Out.WriteLine)
        {
            Kinds = ["none"],
            SlowFrames = [0.1f, 0.5f],
        };
        foreach (string hero in new[] { "bm00", "gk00", "iw00", "lv00" }) check.Hero(hero, "action", "special");
        Assert.That(check.Findings, Is.Empty);
    }

    [Test]
    public void What_runs_along_the_ground_passes_through_nobody_however_long_a_picture_takes()
    {
        using var stage = new BattleStage();
        stage.Start(new DirectBattle(null));
        var match = new SoloDrill(stage);
        match.Begin("fs00", RosterCheck.DeckWith(100001));
        (stage.Stage.FrameSeconds, stage.Stage.LivesInParts) = (0.1f, true);
        var missed = new List<float>();
        for (float distance = 3.5f; distance <= 9; distance += 0.5f)
        {
            match.Tell("arrange " + RosterCheck.PlanOf("fs00", "special", FormattableString.Invariant($"distance={distance}")).Text);
            match.Step(30);
            match.Tell("play");
            match.Step(90);
            if (!match.Tell("traces")[0].Contains("foe is hurt")) missed.Add(distance);
            match.Step(90);
        }
        Assert.That(missed, Is.Empty);
    }
}
