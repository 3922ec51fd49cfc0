namespace Servers.Tests.Clients;

/// <summary>The game as one that is played for hours. `bench/Game.Bench` has the long forms.</summary>
public sealed class LongLifeTests
{
    [Test]
    public void A_round_through_battle_lounge_and_stage_maker_leaves_nothing_behind()
    {
        using var party = new Party();
        Client client = party.Start("Anna")[0];
        party.PlayRound(client);
        Dictionary<string, int> before = Look();
        client.Do(static () => Leftovers.Remember());
        party.PlayRound(client);
        Dictionary<string, int> now = Look();

        string[] steady = ["objects", "subscriptions", "routines"];
        Assert.That(steady.Select(name => now[name] - before[name]), Is.All.Zero,
            () => string.Join('\n', client.Ask(static () => Leftovers.Grown(20))));
        Assert.That(now["dead"], Is.LessThan(300), "a few lie in buffers that are used again");

        Dictionary<string, int> Look() =>
            client.Ask(static () => Leftovers.Look()).ToDictionary(static held => held.Name, static held => held.Count);
    }

    [Test]
    public void A_monkey_finds_no_fault_while_connections_break_and_the_servers_restart()
    {
        using var life = new MonkeyLife(seed: 1, Assert.Fail);
        life.Play(seconds: 240);
        Assert.That(life.Places, Is.GreaterThan(1));
    }
}
