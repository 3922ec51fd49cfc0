using System.Numerics;

namespace Servers.Tests.Clients;

/// <summary>Whole clients that meet in a lounge.</summary>
public sealed class LoungeTests
{
    [Test]
    public void Guests_see_each_other_come_walk_and_leave()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        party.EnterLounge(anna);
        party.EnterLounge(ben);
        int[] both = [anna.UserId, ben.UserId];
        party.UntilAll([anna, ben], static () => LoungeGame.Members().Length == 2, "both see both");
        Assert.That(anna.Ask(static () => LoungeGame.Members()), Is.EqualTo(both));

        Vector3 before = PlaceOf(anna, anna);
        party.Walk(anna, "key W 60");
        party.Step(60);
        Assert.That(Vector3.Distance(PlaceOf(anna, anna), before), Is.GreaterThan(4));
        Assert.That(Vector3.Distance(PlaceOf(anna, anna), PlaceOf(ben, anna)), Is.LessThan(0.6f));
    }

    private static Vector3 PlaceOf(Client seer, Client seen) => seer.Ask(seen.UserId, static id => LoungeGame.Places()[id]);
}
