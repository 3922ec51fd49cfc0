namespace Servers.Tests.Clients;

/// <summary>A sample of what the verb "roster" does with all heroes and cards.</summary>
public sealed class RosterTests
{
    [Test]
    public void A_heros_moves_work_alike_on_two_clients_and_leave_nothing_behind()
    {
        using var match = new PairDrill();
        var check = new RosterCheck(match, TestContext.Out.WriteLine) { Troubles = ["death"] };
        check.Hero("an00", RosterCheck.Moves);
        Assert.That(check.Findings, Is.Empty);
    }

    [Test]
    public void Cards_and_passive_skills_do_what_their_texts_say()
    {
        using var match = new PairDrill();
        var check = new RosterCheck(match, TestContext.Out.WriteLine) { Troubles = [] };
        check.Cards("an00", (220016, "cd_burr"), (210011, "cd_pillow"));
        check.Hero("gs00", "passive");
        Assert.That(check.Findings, Is.Empty);
        Assert.That(check.Claims, Is.GreaterThan(3));
    }
}
