/*
 * Runs several clients in one Party and checks what they know of each other after logging in,
 * playing, freezing and returning. A client's state is reached by static lambdas through Ask and
 * Do, because the same static members hold different values in each client. Time passes only when
 * a test calls Step or Until, at thirty frames to the second. Clients in Frozen stand still
 * meanwhile, and the settings of Network make the connection worse.
 */
using static Main.CacheData.ObservableUserData;

namespace Servers.Tests.Clients;

/// <summary>Real clients against the real servers.</summary>
public sealed class PartyTests
{
    private static int IdOf(Client client) => client.Ask(static () => Seat.UserId);

    /// <summary>
    /// Copies the actions heard so far and empties the list in the same call, so that each is
    /// handed out once. A match must be running.
    /// </summary>
    private static (int Sender, int Number)[] TakeActions(Client client) => client.Ask(static () =>
    {
        (int, int)[] actions = [.. BareClient.Match!.Actions];
        BareClient.Match.Actions.Clear();
        return actions;
    });

    /// <summary>
    /// The number travels as an argument because a static lambda cannot capture it.
    /// </summary>
    private static void Act(Client client, int number) => client.Do(number, static number => BareClient.Match!.Act(number));

    [Test]
    public void A_game_knows_nothing_of_the_one_whose_code_it_takes_over()
    {
        // The first party is disposed of before the second begins, so whatever outlives it would
        // show up in Ben's client.
        using (var former = new Party())
        {
            former.Add("Anna").Do(static () =>
            {
                BattleRegulationHolderCurrent.SelectedIndex = BattleRegulationHolder.OFFICIAL_INDEX;
                BattleRegulationSwitchHolder(EBattleRegulationEditType.Compe);
                // Ben gets the same id below, so a difference between the two cannot come from
                // their ids.
                User = new structure.User { userId = 100001 };
                FollowId.Put(100002);
                KySave.SaveSuspendBattleAndLost(false);
            });
        }
        using var party = new Party();
        Client ben = party.Add("Ben");
        ben.Do(static () => User = new structure.User { userId = 100001 });
        // Each value differs from what Anna left behind: she chose the official index, followed
        // somebody and saved false.
        Assert.That(ben.Ask(static () => (BattleRegulationHolderCurrent.SelectedIndex, FollowId.Count(), KySave.LoadSuspendBattleAndLost())),
            Is.EqualTo((0, 0, true)));
        // The index must stay at zero after a change of the edit type too, not just at the start.
        ben.Do(static () => BattleRegulationSwitchHolder(EBattleRegulationEditType.Custom));
        Assert.That(ben.Ask(static () => BattleRegulationHolderCurrent.SelectedIndex), Is.Zero);
    }

    [Test]
    public void Two_clients_log_in_download_meet_and_play_and_one_takes_over_when_the_host_is_killed()
    {
        using var party = new Party();
        // The pattern names the clients and at the same time insists that there are exactly two.
        if (party.StartBare("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        (int annaId, int benId) = (IdOf(anna), IdOf(ben));
        Assert.That(new[] { annaId, benId }, Is.EqualTo(new[] { 100001, 100002 }));

        party.MatchBare(anna, ben);
        Assert.That(anna.Ask(static () => KyNetworkController.IsHostUser()), Is.True);
        Act(anna, 1);
        Act(ben, 2);
        // One second is enough for the actions to cross. Neither client finds its own action in
        // its list.
        party.Step(30);
        Assert.That(TakeActions(ben), Is.EqualTo(new[] { (annaId, 1) }));
        Assert.That(TakeActions(anna), Is.EqualTo(new[] { (benId, 2) }));
        Assert.That(ben.Ask(static () => BareClient.Match!.SyncsHeard), Is.GreaterThan(8));

        // A frozen client says no goodbye, so Ben can learn of the loss only from the silence, and
        // must take over after about five seconds of it.
        party.Frozen.Add(anna);
        double seconds = party.Until(() => ben.Ask(static () => KyNetworkController.IsHostUser()), "the other one is the host");
        Assert.That(seconds, Is.InRange(4.5, 5.5));
        // Two of the six heroes belong to the players. Ben takes over the other four, 10 to 13,
        // and then Anna's.
        Assert.That(ben.Ask(static () => BareClient.Match!.TakenOver.ToArray()), Is.EqualTo(new[] { 10, 11, 12, 13, annaId }));
        Act(ben, 3);
        // Ben's action goes out while Anna no longer answers. Fifteen seconds later this must not
        // have ended his battle.
        party.Step(30 * 15);
        Assert.That(ben.Ask(static () => KyNetworkController.IsHeartbeatOver() || KyNetworkController.IsResendOver() || !BareClient.Match!.IsPlaying), Is.False, "the battle goes on");
    }

    [Test]
    public void Account_and_bundles_are_still_there_after_a_restart()
    {
        using var party = new Party();
        Client first = party.StartBare("Anna")[0];
        int id = IdOf(first);
        Assert.That(party.Fetched.Distinct().Count(), Is.GreaterThan(10));
        party.Quit(first);
        // Forgets the downloads of the first start, so that the check below sees those of the
        // second alone. Only the manifest may be fetched again.
        party.Fetched.Clear();

        Client second = party.StartBare("Anna")[0];
        Assert.That(IdOf(second), Is.EqualTo(id));
        Assert.That(party.Fetched, Has.All.Contains("manifest_crc.txt"));
    }

    [Test]
    public void Host_whose_machine_slept_comes_back_as_a_guest()
    {
        using var party = new Party();
        if (party.StartBare("Anna", "Ben", "Cleo") is not [var anna, var ben, var cleo]) throw new InvalidOperationException();
        party.MatchBare(anna, ben, cleo);
        (party.Network.Loss, party.Network.Doubling, party.Network.Reordering, party.Network.Delay) = (0.1, 0.05, 0.05, 0.08);

        // She is told of the pause and gets one frame to act on it before she stops altogether.
        anna.Do(static () => Application.SetPaused(true));
        party.Step();
        party.Frozen.Add(anna);
        party.Until(() => IsHost(ben) || IsHost(cleo), "there is a new host");
        // Either guest may become the host. After the swap ben is the new host and cleo the
        // remaining guest, whoever they were.
        if (IsHost(cleo)) (ben, cleo) = (cleo, ben);
        // The sleeper cannot confirm this action. Eight seconds later Cleo must still not have
        // given up on resending.
        Act(cleo, 1);
        party.Step(30 * 8);
        Assert.That(cleo.Ask(static () => KyNetworkController.IsResendOver()), Is.False, "nobody waits for the sleeper");

        party.Frozen.Clear();
        anna.Do(static () => Application.SetPaused(false));
        party.Until(() => anna.Ask(static () => BareClient.Match is { TimesReturned: > 0, IsPlaying: true }),
            "the sleeper has her hero again");
        party.Step(30 * 2);
        Act(anna, 2);
        party.Step(30 * 3);
        Assert.That(new[] { anna, ben, cleo }.Select(static client => client.Ask(static () => BareClient.Match!.HostId)),
            Is.All.EqualTo(IdOf(ben)));
        // Three players leave 10 to 12 of the six heroes. Anna's id, which ends the list when a
        // host is killed for good, is missing because she is back.
        Assert.That(ben.Ask(static () => BareClient.Match!.TakenOver.ToArray()), Is.EqualTo(new[] { 10, 11, 12 }));
        Assert.That(TakeActions(cleo), Is.EqualTo(new[] { (IdOf(anna), 2) }));

        static bool IsHost(Client client) => client.Ask(static () => KyNetworkController.IsHostUser());
    }

    [Test]
    public void Among_six_clients_on_a_bad_network_every_guaranteed_message_arrives_once_and_soon()
    {
        const int Seconds = 60, ActionEvery = 10;
        using var party = new Party();
        Client[] clients = party.StartBare("Anna", "Ben", "Cleo", "Dan", "Eve", "Finn");
        int[] ids = [.. clients.Select(IdOf)];
        // On each of the two ways, to the relay and from it.
        (party.Network.Loss, party.Network.Doubling, party.Network.Reordering, party.Network.Delay) = (0.1, 0.05, 0.05, 0.08);
        party.MatchBare(clients);

        // Deliveries still to come, with the time at which each was sent. An entry is removed on
        // arrival, so what is left at the end was lost.
        var due = new Dictionary<(int Receiver, int Sender, int Number), double>();
        var delays = new List<double>();
        // No new actions are made in the last six seconds, which leaves time for the late ones.
        for (int frame = 0; frame < 30 * (Seconds + 6); frame++)
        {
            foreach ((int index, Client client) in clients.Index())
            {
                foreach ((int sender, int number) in TakeActions(client))
                {
                    // Remove fails for a second copy as well as for a message that nobody sent, so
                    // one check covers both.
                    Assert.That(due.Remove((ids[index], sender, number), out double sent), "it comes once");
                    delays.Add(party.Network.Seconds - sent);
                }
                // The clients take turns within every ten frames: the one with index 2 acts in
                // frames 2, 12, 22 and so on.
                if (frame >= 30 * Seconds || frame % ActionEvery != index) continue;
                Act(client, frame);
                foreach (int receiver in ids.Where(id => id != ids[index])) due[(receiver, ids[index], frame)] = party.Network.Seconds;
            }
            party.Step();
        }

        delays.Sort();
        long[] traffic = clients[1].Ask(static () => BareClient.Match!.Traffic);
        // Written before the checks, so that the figures are there when one of them fails.
        TestContext.Error.WriteLine($"{delays.Count} guaranteed deliveries, {due.Count} missing. Median {delays[delays.Count / 2]:F2} s, 99th percentile " +
            $"{delays[delays.Count * 99 / 100]:F2} s, longest {delays[^1]:F2} s. One client sent {traffic[0]} datagrams and received {traffic[2]}.");
        Assert.That(due, Is.Empty);
        // Each client acts 60 * 30 / 10 = 180 times, and each action goes to five others: 6 * 5 *
        // 180 = 5400 deliveries.
        Assert.That(delays, Has.Count.EqualTo(6 * 5 * Seconds * 30 / ActionEvery));
        Assert.That(delays[^1], Is.LessThan(4));
        Assert.That(clients.Select(static client => client.Ask(static () => BareClient.Match!.TimesReturned)), Is.All.Zero,
            "nobody was timed out");
    }
}
