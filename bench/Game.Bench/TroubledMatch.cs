using Servers.Tests.Clients;
using Vandrix;

namespace Game.Bench;

/// <summary>
/// A match in which one client loads 20 s late, another is gone for 8 s, and two hosts are killed. Those who are left, a spectator
/// and the replay are to end alike.
/// </summary>
internal static class TroubledMatch
{
    private const int Second = 30, Lateness = 20 * Second;

    /// <summary>In frames of the fight.</summary>
    private const int GuestGoes = 8 * Second, GuestReturns = 16 * Second, FirstHostDies = 25 * Second, SecondHostDies = 40 * Second;

    public static (string[] Outcomes, string BattleId) Play(OnlineMeeting meeting, int seconds)
    {
        (Party party, Client[] players, Client watcher) = (meeting.Party, meeting.Players, meeting.Watcher);
        meeting.Gather(seconds);
        party.Frozen.Add(players[^1]);
        party.Step(Lateness);
        party.Frozen.Clear();
        party.Begin(players);
        string battleId = players[0].Ask(static () => WatchedGame.BattleId);

        List<Client> living = [.. players];
        Client guest = players[^2];
        for (int frame = 0; living[^1].Ask(static () => WholeGame.IsFighting); frame++)
        {
            if (frame == GuestGoes) party.Frozen.Add(guest);
            if (frame == GuestReturns) party.Frozen.Remove(guest);
            if (frame is FirstHostDies or SecondHostDies) KillHost(party, living);
            party.Step();
        }
        string[] outcomes = party.PlayToEnd([.. living, watcher]);
        party.GoHome(watcher);
        return (outcomes, battleId);
    }

    private static void KillHost(Party party, List<Client> living)
    {
        Client host = living.Find(static client => client.Ask(static () => KyBattleController.IsHost()))!;
        living.Remove(host);
        party.Quit(host);
    }
}
