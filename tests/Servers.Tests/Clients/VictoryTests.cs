using common;
using Servers.Storage;

namespace Servers.Tests.Clients;

/// <summary>
/// The end of a battle runs through host, relay, result, game server and home, each with waits of its own. They agree for each player,
/// whatever befalls him at that moment.
/// </summary>
public sealed class VictoryTests
{
    private const int WinExperience = 40, OtherExperience = 20;

    /// <summary>Nobody fights, so that nothing but a conquest ends the match.</summary>
    private static void Begin(Party party, params Client[] clients)
    {
        party.Fight(clients, seconds: 170, isAutoPlay: false);
        foreach (Client client in clients)
        {
            client.Do(static () =>
            {
                WholeGame.Manager.AllPlayerList.ForEach(static hero => hero.SetIsBattleHeroAiEnable(false));
                Seat.Playing = static () =>
                {
                    bool isInBattle = KyBattleManagerSwitcher.battleManager != null;
                    if (isInBattle && CommonDialogManager.Instance.AnyActiveDialog()) Log.Error($"A dialog has come:\n{Seat.Pressable()}");
                };
            });
        }
    }

    private static void Conquer(Party party, Client host)
    {
        host.Do(static () =>
        {
            foreach (KyStageLand land in KyBattleController.GetAllLandPoint()!) KyBattleController.NotifyCompleteCapture(land, WholeGame.Own);
        });
        party.Step();
    }

    private static void ReadsFinish(Party party, int within, params Client[] clients) => party.UntilAll(
        clients, static () => SceneObject.Find("GameCallFinish(Clone)") != null, "the match is called over", within);

    private static void AreAllPaidOnce(Party party, int matches, params Client[] clients)
    {
        string[] outcomes = party.PlayToEnd(clients);
        Assert.That(outcomes, Is.All.EqualTo(outcomes[0]).And.All.Match("winner=([12]) lands=(\\1,)+ "));
        party.GoHome(clients);
        foreach (Client client in clients)
        {
            (structure.User user, List<BattleSeat> played) = party.Servers.Read(call =>
                (call.Accounts.Find(client.UserId)!.User, call.Store.Battles.SeatsOf(client.UserId, SeatState.Finished).ToList()));
            int won = played.Count(static seat => seat.Result == BattleResult.BATTLE_RESULT_WIN), lost = matches - won;
            Assert.That((played.Count, user.win, user.lose, user.exp),
                Is.EqualTo((matches, won, lost, won * WinExperience + lost * OtherExperience)), client.Name);
        }
    }

    [Test]
    public void A_victory_counts_for_all_however_quickly_it_comes_and_for_one_who_hangs_at_that_moment()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben", "Cleo") is not [var anna, var ben, var cleo]) throw new InvalidOperationException();
        (int After, HashSet<Client> Trouble, int Lasting)[] matches = [(1, party.Frozen, 9), (15, party.CutOff, 2), (90, party.CutOff, 9)];
        foreach ((int i, (int after, HashSet<Client> trouble, int lasting)) in matches.Index())
        {
            Begin(party, anna, ben, cleo);
            party.Step(30 * after);
            trouble.Add(cleo);
            Conquer(party, anna);
            ReadsFinish(party, within: 1, anna, ben);
            party.Step(30 * lasting);
            trouble.Clear();
            // After five seconds the relay has given her up, and she joins anew.
            ReadsFinish(party, within: lasting > 5 ? 2 : 1, cleo);
            AreAllPaidOnce(party, i + 1, anna, ben, cleo);
        }
    }

    [Test]
    public void A_host_who_hangs_when_all_know_of_the_end_has_won_and_who_was_cut_off_before_plays_on()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben", "Cleo") is not [var anna, var ben, var cleo]) throw new InvalidOperationException();
        Begin(party, anna, ben, cleo);
        party.Step(30);
        Conquer(party, anna);
        party.Frozen.Add(anna);
        ReadsFinish(party, within: 1, ben, cleo);
        party.Step(30 * 9);
        party.Frozen.Clear();
        ReadsFinish(party, within: 2, anna);
        AreAllPaidOnce(party, 1, anna, ben, cleo);

        Begin(party, anna, ben, cleo);
        party.Step(30);
        party.CutOff.Add(anna);
        Conquer(party, anna);
        party.Step(30 * 9);
        party.CutOff.Clear();
        party.UntilAll([anna], static () => WholeGame.IsFighting && WholeGame.Own.IsLocalPlayer && WholeGame.CanTap("MenuButton"), "she plays on");
        Conquer(party, new[] { ben, cleo }.First(static client => client.Ask(static () => KyBattleController.IsHost())));
        ReadsFinish(party, within: 1, anna, ben, cleo);
        AreAllPaidOnce(party, 2, anna, ben, cleo);
    }

    /// <summary>Awake again, its game first tells the relay that it was away.</summary>
    /// <param name="offline">in seconds, after waking</param>
    [TestCase(9, 0)]
    [TestCase(400, 0, Description = "until the relay has forgotten the battle")]
    [TestCase(400, 12, Description = "and the network comes back so late that the game asks for patience")]
    public void A_host_whose_machine_sleeps_from_the_end_on_awakes_to_the_result(int seconds, int offline)
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        Begin(party, anna, ben);
        party.Step(30);
        Conquer(party, anna);
        if (offline > 0)
        {
            party.CutOff.Add(anna);
            anna.Do(static () => Seat.Playing = null);                      // a dialog comes
        }
        party.Sleep(anna, seconds);
        party.Step(30 * offline);
        party.CutOff.Clear();
        ReadsFinish(party, within: 2, anna);
        Assert.That(anna.Ask(static () => CommonDialogManager.Instance.AnyActiveDialog()), Is.False);
        AreAllPaidOnce(party, 1, anna, ben);
    }

    [Test]
    public void Whoever_watches_and_hangs_at_the_end_sees_who_has_won()
    {
        using var party = new Party();
        if (party.Start("Anna", "Dora") is not [var anna, var dora]) throw new InvalidOperationException();
        Begin(party, anna);
        party.Spectate(dora, anna);
        party.UntilAll([dora], static () => WholeGame.IsFighting, "she watches", 60);
        party.Frozen.Add(dora);
        Conquer(party, anna);
        party.Step(30 * 9);
        party.Frozen.Clear();
        string[] outcomes = party.PlayToEnd(anna, dora);
        Assert.That(outcomes[1], Is.EqualTo(outcomes[0]));
    }
}
