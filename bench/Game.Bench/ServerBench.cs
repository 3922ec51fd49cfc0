/*
 * Measures the servers inside this process: their first and repeated starts, single requests from
 * one client, a load of many players, and very large requests. Run keeps one set of servers for
 * all but the starts, and its client must sign up before the rest, since the later requests use
 * the session filled from that answer.
 */
using System.Diagnostics;
using Engine.Bench;
using message;
using packet;
using Protocol;
using Servers;

namespace Game.Bench;

/// <summary>How long the program's own servers take to start, and to answer.</summary>
internal static class ServerBench
{
    /// <summary>Before anything else has used the network.</summary>
    private static void FirstStart()
    {
        // A method of its own, so that these servers are disposed before the repeated starts
        // begin. It must run first, or the cost of first use would be hidden.
        long start = Stopwatch.GetTimestamp();
        using var servers = new LocalServers();
        Console.WriteLine($"servers started for the first time in {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.0} ms");
    }

    public static void Run(Arguments arguments)
    {
        FirstStart();
        Measure.Step("servers started and ended", static () =>
        {
            using var servers = new LocalServers();
        }, times: 50, warmUps: 10);

        // Declared before the client, so they are disposed after it.
        using var servers = new LocalServers();
        using var client = new DirectClient(servers.Game);
        long start = Stopwatch.GetTimestamp();
        ResCreateUser user = client.Ask(new ReqCreateUser { sno = $"{Guid.NewGuid():N}", name = "Bench", iconNo = 1 }).resCreateUser!;
        Console.WriteLine(
            $"first sign-up, which makes the file and reads the tables, in {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.0} ms");
        (client.Session.userId, client.Session.ticket) = (user.userId, user.ticket);
        Measure.Step("a request that reads (the decks)", () => client.Ask(new ReqGetDeckList()));
        Measure.Step(
            "a request that writes (the main deck)",
            () => client.Ask(new ReqSetDeckList { mainDeckNo = client.Session.reqestId % 2 }),
            times: 300,
            warmUps: 50);
        // The load runs to its end before LongestRequest starts, because the parts of the text are
        // evaluated from left to right; the two do not disturb each other.
        var load = new ServerLoad(servers, arguments.Number("players", 200), arguments.Number("seconds", 8));
        Console.WriteLine(
            $"{Task.Run(load.Run).GetAwaiter().GetResult()} longest_request_ms={LongestRequest(client):0.0}");
    }

    /// <summary>The largest requests that fit a message, within the limits and beyond them: how long each is on its way.</summary>
    private static double LongestRequest(DirectClient client)
    {
        static ReqSetHeroList Heroes(int count)
        {
            // The list holds the same variation count times, so even 150,000 entries take little
            // memory before they are written out.
            var request = new ReqSetHeroList { mainHeroId = 1010 };
            request.variationlist.AddRange(Enumerable.Repeat(new ReqSetHeroList.Variation { heroId = 1010 }, count));
            return request;
        }

        var tutorials = new ReqSetTutorial();
        tutorials.tutorialId.AddRange(Enumerable.Range(1, 1000));
        var report = new ReqSendErrorReport { errorReport = new() { text = new string('x', 1_000_000) } };
        client.Send(new ReqSendErrorReport());          // the first report builds the writer of their texts
        // All four requests are built before the clock starts, so only the sending is timed, and
        // the slowest of them is returned.
        return new IMessage<Rpc>[] { Heroes(200), Heroes(150_000), tutorials, report }.Max(request =>
        {
            long start = Stopwatch.GetTimestamp();
            client.Send(request);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
    }
}
