/*
 * Tests the football and the things in the lounge's square through whole clients. The first test
 * checks that score and ball agree on a bad network and after the host is frozen; the second sets
 * one player down beside one thing after another and waits for its answer. Run and ShootUntil
 * steer her frame by frame, while Fairground and LoungeGame read and change the state inside the
 * client.
 */
using System.Numerics;

namespace Servers.Tests.Clients;

/// <summary>What stands about in the lounge's square, with whole clients.</summary>
public sealed class FairgroundTests
{
    [Test]
    public void Ball_and_score_are_the_same_for_all_on_a_bad_network_and_when_the_host_is_killed()
    {
        using var party = new Party();
        Client[] all = party.Start("Anna", "Ben", "Cora");
        party.EnterLounge(all);
        party.SpoilNetwork();
        // Single also checks that exactly one client takes itself for the host.
        Client host = all.Single(static client => client.Ask(static () => Fairground.IsHost));
        Client[] others = [.. all.Where(client => client != host)];

        ShootUntil(party, others[0], blueScore: 1);
        party.UntilAll(all, static () => Fairground.Score == (1, 0), "all have seen the goal");

        party.Frozen.Add(host);
        party.Until(() => others.Any(static client => client.Ask(static () => Fairground.IsHost)), "another client is the host");
        // The score is a total: 2 can only be reached if the first goal has outlived the change of
        // host.
        ShootUntil(party, others[1], blueScore: 2);
        party.UntilAll(others, static () => Fairground.Score == (2, 0), "those who are left have seen the second goal");
        // Lets the datagrams about the goal arrive before the two places are compared; they may
        // differ while the ball still moves.
        party.Step(150);
        Vector3[] places = [.. others.Select(static client => client.Ask(static () => Fairground.BallPlace))];
        Assert.That(Vector3.Distance(places[0], places[1]), Is.LessThan(0.3f));
    }

    [Test]
    public void What_stands_about_answers_those_who_touch_it()
    {
        using var party = new Party();
        Client anna = party.Start("Anna")[0];
        party.EnterLounge(anna);

        anna.Do(static () => Fairground.Put(new Vector3(-11, 0.1f, -15.5f)));
        Run(party, anna, 1, 0, until: static () => Fairground.IsShown("fx_lobby_dash_splash"), "the puddle splashes");

        anna.Do(static () => Fairground.Put(new Vector3(57, 1.6f, 6)));
        Run(party, anna, 0, 1, until: static () => Fairground.Find("Key05").GetComponent<ClipPlayer>()!.IsPlaying
            || Fairground.Find("Key06").GetComponent<ClipPlayer>()!.IsPlaying, "the piano plays");

        anna.Do(static () => Fairground.Put(new Vector3(57, 1.6f, -2.6f)));
        Run(party, anna, 1, 0, until: static () => Fairground.IsShown("SoldierHurt"), "the soldier topples over");
        party.Step(20);
        // She started at 57 and ran toward greater x, so a place below 59 shows that she did not
        // simply run on.
        Assert.That(anna.Ask(static () => Fairground.OwnPlace).X, Is.LessThan(59), "it has shoved her away");

        // A jet shoots at least every 20 seconds, but for the minutes of the great one.
        anna.Do(static () => Fairground.Put(Fairground.Find("Place1").Position));
        party.Until(() => anna.Ask(static () => Fairground.OwnPlace).Y > 3, "a jet lifts her", 60);
    }

    private static void Run(Party party, Client client, int x, int z, Func<bool> until, string what)
    {
        // The stick is set inside the condition because it has to be set anew before each frame.
        party.Until(() =>
        {
            client.Do((x, z), static way => LoungeGame.Steer(way.x, way.z));
            return client.Ask(until);
        }, what, 5);
        client.Do(static () => LoungeGame.Steer(0, 0));
    }

    /// <summary>Runs into the ball toward red's goal, until that counts.</summary>
    private static void ShootUntil(Party party, Client player, int blueScore)
    {
        // Each run pushes for 36 frames and leaves the ball 74 more to roll in. If it misses, the
        // next run aims anew from where the ball lies then.
        for (int run = 0; run < 12; run++)
        {
            Vector3 ahead = player.Ask(static () => Fairground.WayToRedGoal);
            // She starts three behind the ball, on the line to the goal: with the ball at x 0 and
            // z 18, ahead is (-1, 0, 0) and she is put at x 3, z 18.
            player.Do(ahead, static ahead => Fairground.Put(Fairground.BallPlace with { Y = -1.4f } - ahead * 3));
            for (int i = 0; i < 110; i++)
            {
                player.Do(i < 36 ? ahead : Vector3.Zero, static way => LoungeGame.Steer(way.X, way.Z));
                party.Step();
                if (player.Ask(static () => Fairground.Score.Blue) >= blueScore) return;
            }
        }
        Assert.Fail("nobody has scored");
    }
}
