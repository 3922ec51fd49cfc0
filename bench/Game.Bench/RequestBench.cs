/*
 * Measures the work each kind of request causes on a server full of accounts, posts and followers.
 * One server is populated and disposed of, and a second opens on the same data folder with the
 * player's session from the first. Each request is made and asked for several rounds, its
 * unpacking is deducted, and its median and longest work are noted. The slowest are listed,
 * followed by one line of totals.
 */
using message;
using packet;
using Protocol;
using Servers;
using Servers.Game;
using Servers.Game.Requests;
using Servers.Relay;
using Servers.Storage;
using Servers.Tests;
using Servers.Tests.Clients;

namespace Game.Bench;

/// <summary>
/// Every kind of request, from a player who owns everything and whom everybody knows: how long each keeps all others waiting, since the game
/// server does one thing at a time.
/// </summary>
internal static class RequestBench
{
    private const string Served = nameof(Result.SUCCESS);
    private const int Listed = 10;

    public static void Run(Arguments arguments)
    {
        int accounts = arguments.Number("accounts", 20_000), posts = arguments.Number("posts", 100_000),
            rounds = arguments.Number("times", 5);
        // Both servers share these settings except IsCrowded. Tickets last a day because the
        // session from the first must still hold at the second, while the clock moves on with each
        // round.
        var settings = new GameServerSettings(new ServerAddresses("127.0.0.1", 1443), Application.DataFolder)
        {
            IsCrowded = true,
            TicketLife = TimeSpan.FromDays(1),
            Chance = new Random(arguments.Number("seed", 1)),
        };
        var clock = new SteppedTime();
        using var relay = new BattleRelay(new MemoryNetwork(), new System.Net.IPEndPoint(System.Net.IPAddress.Loopback, 1443));
        var servers = new MemoryServers(settings, relay, clock);
        // Signs up before the crowd arrives, as the follows below need the player's id.
        packet.Session player = SignUp(servers.Game);
        int first = TimeLineBench.Populate(servers.Game, accounts, posts, follows: 100, settings.Chance);
        servers.Game.Run(call =>
        {
            // Populate's accounts are taken to have consecutive ids from first on; each of them
            // follows the player.
            for (int i = 0; i < accounts; i++) call.Store.Follows.Add(first + i, player.userId, isFavorite: false, call.Now);
        });
        // Must come before the second server opens the same data folder, hence no using
        // declaration above.
        servers.Dispose();

        using var grown = new MemoryServers(settings with { IsCrowded = false }, relay, clock);
        using var client = new ManyChannelsClient(grown.Game, player);

        var requests = new SampleRequests(client);
        List<(string Name, double Usual, double Longest, string Result)> measured = [];
        foreach (Func<Record> make in requests.All(arguments.Text("only") ?? ""))
        {
            List<(double Work, string Result)> all = [];
            string name = "";
            for (int i = 0; i < rounds; i++)
            {
                // Each round is a second later for the server, without any waiting.
                clock.Now += TimeSpan.FromSeconds(1);
                Record request = make();
                name = request.GetType().FullName!;

                // Reading a file is done before the request has its turn, and holds nobody up.
                void Unpack() => AllRequests.Find(request)!.Unpack?.Invoke(request);
                // Unpacked once untimed, so that the cost of a first run stays out of the timed
                // call after it. That time is then deducted from Ask's: 5 ms with 2 ms of
                // unpacking count as 3.
                Unpack();
                double unpacking = Work(Unpack), start = ThreadWork.Milliseconds;
                string result = client.Ask(request);
                all.Add((ThreadWork.Milliseconds - start - unpacking, result));
            }

            // Much can be done only once. Then the refusals are no measure.
            if (all.Exists(static one => one.Result == Served)) all.RemoveAll(static one => one.Result != Served);
            // Only served rounds are left here if there were any, else all the refusals. Of five,
            // the third smallest is the usual one; at least one round is needed.
            IOrderedEnumerable<double> work = all.Select(static one => one.Work).Order();
            measured.Add((name, work.ElementAt(all.Count / 2), work.Last(), all[0].Result));
        }

        // Slowest median first, which the list and measured[0] in the totals rely on. The longest
        // single round may belong to another request, so it is sought among all.
        measured.Sort(static (one, other) => other.Usual.CompareTo(one.Usual));
        foreach ((string name, double usual, double longest, string result) in measured.Take(arguments.Number("listed", Listed)))
            Console.WriteLine($"{name,-50} {usual,7:0.0} ms   at most {longest,7:0.0} ms   {result}");
        Console.WriteLine(
            $"accounts={accounts} requests={measured.Count} refused={measured.Count(static one => one.Result != Served)} " +
            $"slowest={measured[0].Name} slowest_ms={measured[0].Usual:0.0} longest_ms={measured.Max(static one => one.Longest):0.0}");
    }

    private static packet.Session SignUp(GameServer server)
    {
        using var client = new DirectClient(server);
        ResCreateUser user = client.Ask(new ReqCreateUser { sno = $"{Guid.NewGuid():N}", name = "Bench", iconNo = 1 }).resCreateUser!;
        return new packet.Session { userId = user.userId, ticket = user.ticket };
    }

    /// <summary>
    /// Takes the difference of two readings of ThreadWork around the step, the same measure as for
    /// Ask, so the two can be subtracted.
    /// </summary>
    private static double Work(Action step)
    {
        double start = ThreadWork.Milliseconds;
        step();
        return ThreadWork.Milliseconds - start;
    }
}
