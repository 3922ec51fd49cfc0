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
