/*
 * Floods one client of a two-player match with malformed datagrams from the other, then plays the
 * match to its end. Objects and heap are read before and after the flood, the guest's slowest
 * frame during it, and one line sums up.
 */
using Servers.Tests.Clients;

namespace Game.Bench;

/// <summary>A host sends a guest absurd datagrams throughout a match, which must still end and lead home.</summary>
internal static class NonsenseBench
{
    /// <summary>Just below what the relay takes of one sender.</summary>
    private const int PerFrame = 8;
    private const int FramesToSettle = 300;

    private static Nonsense? s_nonsense;

    public static void Run(Arguments arguments)
    {
        int count = arguments.Number("count", 100_000), seed = arguments.Number("seed", 1), errors = 0;
        using var party = new Party(seed);
        party.OnError = error => Console.WriteLine($"  error {++errors}: {error}");
        Client[] clients = party.Start("Anna", "Ben");
        (Client host, Client guest) = (clients[0], clients[1]);
        OnlineBench.Equip(party, clients, new Random(seed));
        // The match must outlast the flood and the settling: 100,000 / 8 + 600 = 13,100 frames,
        // over 30 gives 436 seconds.
        party.Fight(clients, seconds: (count / PerFrame + 2 * FramesToSettle) / 30);
        // The static lambdas capture nothing, so the sender stays in a static field between
        // frames.
        host.Do(seed, static seed => s_nonsense = new Nonsense(seed));
        (int objects, long heap) = (guest.Ask(static () => WholeGame.ObjectCount), GC.GetTotalMemory(forceFullCollection: true));
        double worst = 0;
        for (int sent = 0; sent < count; sent += PerFrame)
        {
            host.Do(static () => s_nonsense!.Send(PerFrame));
            party.Step();
            worst = Math.Max(worst, guest.Ask(static () => Seat.LastFrame.Milliseconds));
        }
        // The second reading waits for these frames but still falls before PlayToEnd, so both are
        // taken within the match.
        party.Step(FramesToSettle);
        (objects, heap) = (guest.Ask(static () => WholeGame.ObjectCount) - objects, GC.GetTotalMemory(forceFullCollection: true) - heap);
        party.PlayToEnd(clients);
        party.GoHome(clients);
        // The shift turns bytes into whole mebibytes, rounded down: a slightly smaller heap prints
        // -1.
        Console.WriteLine($"datagrams={count} refused_by_relay={party.Relay.Refused} errors={errors} worst_ms={worst:0} "
            + $"more_objects={objects} heap_growth_mb={heap >> 20}");
    }
}
