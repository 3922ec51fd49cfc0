/*
 * Looks for what piles up in a process that plays the same game over and over. After each round
 * Look counts the leftovers, the heap and the threads; the counts after round 2 become the base,
 * and the last line shows how far the final counts lie from it.
 */
using Servers.Tests.Clients;

namespace Game.Bench;

/// <summary>One whole game goes through home, battle, lounge and stage maker again and again: what each round leaves behind.</summary>
internal static class RoundBench
{
    /// <summary>By then everything has been loaded that stays.</summary>
    private const int FirstToCompare = 2;

    /// <summary>
    /// With fewer than two rounds no base is taken, and the last line then shows the full counts as
    /// growth.
    /// </summary>
    public static void Run(Arguments arguments)
    {
        int rounds = arguments.Number("rounds", 50), listed = arguments.Number("grown", 0);
        using var party = new Party(arguments.Number("seed", 1));
        Client client = party.Start("Anna")[0];
        Dictionary<string, long> before = [], now = [];
        for (int round = 1; round <= rounds; round++)
        {
            party.PlayRound(client);
            now = Look(party, client);
            Console.WriteLine($"round {round}: {string.Join(' ', now.Select(static count => $"{count.Key}={count.Value}"))}");
            if (round != FirstToCompare) continue;
            before = now;
            // Remembered at the same round as the base, so that the list from Grown and the
            // differences in counts start from the same moment.
            client.Do(static () => Leftovers.Remember());
        }
        foreach (string way in client.Ask(listed, static most => Leftovers.Grown(most))) Console.WriteLine(way);
        // The format puts a sign before each change: 120 after 117 is "+3", no change is "0". A
        // name that the base lacks counts from 0.
        Console.WriteLine($"rounds={rounds} {string.Join(' ', now.Select(count => $"{count.Key}={count.Value - before.GetValueOrDefault(count.Key):+0;-0;0}"))}");
    }

    private static Dictionary<string, long> Look(Party party, Client client)
    {
        // Replays are flushed and the heap is collected before anything is counted, so that
        // unfinished writing and mere garbage do not pass for growth.
        party.Servers.Replays.Flush();
        long heap = GC.GetTotalMemory(forceFullCollection: true);
        Dictionary<string,
            long> all = client.Ask(static () => Leftovers.Look()).ToDictionary(static count => count.Name,
                static count => (long)count.Count);
        // Shifting by 10 turns bytes into units of 1,024.
        all["heap_kb"] = heap >> 10;
        using var process = System.Diagnostics.Process.GetCurrentProcess();
        all["threads"] = process.Threads.Count;
        return all;
    }
}
