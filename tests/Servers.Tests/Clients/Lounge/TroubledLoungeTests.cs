using System.Numerics;

namespace Servers.Tests.Clients;

/// <summary>A lounge over a bad network, whose guests come, go and vanish.</summary>
public sealed class TroubledLoungeTests
{
    private const string ToGate = "lead sp00_00(Clone) to Gates/Gate1 within 1500\nwait 60";

    [Test]
    public void All_agree_on_guests_gates_ball_and_score_although_the_host_is_killed_at_a_gate()
    {
        using var party = new Party(seed: 3);
        if (party.Start("Anna", "Ben", "Cleo", "Dan") is not [var anna, var ben, var cleo, var dan]) throw new InvalidOperationException();
        Client[] rest = [ben, cleo, dan];
        party.SpoilNetwork();
        party.EnterLounge(anna);
        party.EnterLounge(rest);
        foreach (Client client in rest) client.Do(static () => Seat.Playing = LoungeGame.RunInCircles);
        UntilAgreed(party, [anna, .. rest], $"host={anna.UserId} score=0:0");

        anna.Do(static () => LoungeGame.Score());
        party.Walk(anna, ToGate);
        UntilAgreed(party, [anna, .. rest], $"{anna.UserId}@1 {ben.UserId}@0 {cleo.UserId}@0 {dan.UserId}@0 host={anna.UserId} score=1:0");

        dan.Do(static () => LoungeGame.EnterAgain());
        party.Step(20);
        party.Quit(anna);
        party.UntilAll([dan], static () => !LoungeGame.IsThere, "one has left");
        party.UntilAll([dan], static () => LoungeGame.IsThere, "he is back", 60);
        UntilAgreed(party, rest, $"{ben.UserId}@0 {cleo.UserId}@0 {dan.UserId}@0 host={ben.UserId} score=1:0");

        ben.Do(static () => LoungeGame.Score());
        UntilAgreed(party, rest, "score=2:0");
        foreach (Client client in rest) client.Do(static () => Seat.Playing = null);
        party.Step(300);
        Vector3[] balls = [.. rest.Select(static client => client.Ask(static () => LoungeGame.Ball.Transform.Position))];
        Assert.That(balls.Select(ball => Vector3.Distance(ball, balls[0])), Is.All.LessThan(0.3f));
    }

    [Test]
    public void All_see_each_other_again_after_all_have_lost_the_connection_at_once()
    {
        using var party = new Party { AreServersFar = true };
        Client[] all = party.Start("Anna", "Ben", "Cleo");
        party.EnterLounge(all);
        party.UntilAll(all, static () => LoungeGame.Members().Length == 3, "all see all");
        party.Servers.Sockets.Cut();
        party.UntilAll(all, static () => !LoungeGame.IsThere, "all join anew");
        party.UntilAll(all, static () => LoungeGame.IsThere, "all are back", 30);
        party.Step(30 * 3);
        Assert.That(all.Select(static client => client.Ask(static () => LoungeGame.Members().Length)), Is.All.EqualTo(3));
    }

    [Test]
    public void Nonsense_and_floods_of_one_guest_harm_no_other()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben", "Mal") is not [var anna, var ben, var mal]) throw new InvalidOperationException();
        party.EnterLounge(anna);
        party.EnterLounge(ben, mal);
        party.UntilAll([anna, ben], static () => LoungeGame.Members().Length == 3, "all see all");
        Vector3[] before = [Party.PlaceOf(anna, anna), Party.PlaceOf(ben, ben)];

        // Two a frame are passed on, and a thousand at once are not. An error of anybody but Mal's own game ends the test.
        mal.Do(static () => Seat.Playing = Talk(new LoungeNonsense(seed: 5)));
        party.OnError = static error =>
        {
            if (!error.StartsWith("Mal:", StringComparison.Ordinal)) throw new InvalidOperationException(error);
        };
        party.Step(900);
        mal.Do(static () => new LoungeNonsense(seed: 6).Send(1000, isHonest: true));
        party.Step(60);
        mal.Do(static () => Seat.Playing = null);
        Assert.That(party.Lounges.Refused, Is.InRange(1000, 3000), "in others' names, of the relay's own kind, and above the limit");

        Assert.That(Vector3.Distance(Party.PlaceOf(anna, anna), before[0]) + Vector3.Distance(Party.PlaceOf(ben, ben), before[1]),
            Is.LessThan(1));
        party.Walk(anna, "key W 45");
        party.Step(60);
        Assert.That(Vector3.Distance(Party.PlaceOf(anna, anna), Party.PlaceOf(ben, anna)), Is.LessThan(0.6f));
    }

    private static Action Talk(LoungeNonsense nonsense) => () =>
    {
        nonsense.Send(1, isHonest: true);
        nonsense.Send(1, isHonest: false);
    };

    private static void UntilAgreed(Party party, Client[] clients, string ending)
    {
        string[] outlooks = [];
        try
        {
            party.Until(() =>
            {
                outlooks = [.. clients.Select(static client => client.Ask(static () => LoungeGame.Outlook()))];
                return outlooks.Distinct().Count() == 1 && outlooks[0].EndsWith(ending, StringComparison.Ordinal);
            }, "all agree", 30);
        }
        catch (TimeoutException)
        {
            Assert.Fail($"Expected ... {ending}, but they see:\n{string.Join('\n', outlooks)}");
        }
    }
}
