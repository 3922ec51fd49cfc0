namespace Servers.Tests.Clients;

/// <summary>Whole games fight each other over a bad network.</summary>
public sealed class OnlineBattleTests
{
    [Test]
    public void Two_players_and_four_computer_players_end_with_the_same_outcome()
    {
        using var party = new Party();
        var watch = System.Diagnostics.Stopwatch.StartNew();
        Client[] clients = party.Start("Anna", "Ben");
        TestContext.Error.WriteLine($"home {watch.Elapsed} {party.Network.Seconds}");
        party.SpoilNetwork();
        party.Fight(clients, seconds: 60);
        TestContext.Error.WriteLine($"fight {watch.Elapsed} {party.Network.Seconds}");
        string[] outcomes = party.PlayToEnd(clients);
        TestContext.Error.WriteLine($"end {watch.Elapsed} {party.Network.Seconds}\n{string.Join('\n', outcomes)}");
        Assert.That(outcomes, Is.All.EqualTo(outcomes[0]));
    }
}
