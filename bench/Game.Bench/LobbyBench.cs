/*
 * Measures what a lounge full of guests costs one client, or tries heroes one by one between two
 * clients. Run fills the lounge once for the caches, empties it, fills it again for the figures of
 * arrivals, lets it settle and then measures the fun. Each frame goes through Step, which moves
 * the crowd, steps the party and takes the cost from the own client. Frames collects these costs,
 * and a new one that nobody keeps serves where they don't matter.
 */
using System.Numerics;
using Servers.Tests.Clients;

namespace Game.Bench;

/// <summary>A full lounge, seen from one whole game: everybody runs about, plays motions and talks.</summary>
internal static class LobbyBench
{
    private const int FramesBetweenArrivals = 90, FramesToSettle = 300;

    public static void Run(Arguments arguments)
    {
        if (arguments.Number("heroes", 0) != 0 || arguments.Text("hero") is not null)
        {
            TryHeroes(arguments);
            return;
        }
        int players = arguments.Number("players", 30), seconds = arguments.Number("seconds", 60);
        using var party = new Party(arguments.Number("seed", 1));
        // What is given to Ask and Do here are static lambdas, which capture nothing of this
        // method.
        Client own = party.Start("Anna")[0];
        party.EnterLounge(own);
        Vector3 centre = own.Ask(static () => LoungeGame.Own.Transform.Position);
        int[] heroes = own.Ask(static () => KyMasterDataHero.GetRecordList().Select(static row => row.id).Distinct().ToArray());
        using var crowd = new Crowd(party, own.UserId) { Centre = centre };
        own.Do(static () => Seat.Playing = LoungeGame.RunInCircles);

        Frames arrivals = new(), fun = new();
        Fill(new Frames());                 // with the heroes' bundles on the disk, as for anybody who has met them before
        while (crowd.Guests.Count > 0) crowd.Leave(crowd.Guests[^1]);
        while (own.Ask(static () => LoungeGame.Members().Length) > 1) Step(party, own, crowd, 1, new Frames());
        Fill(arrivals);
        Console.WriteLine($"arrivals: median_ms={arrivals.At(0.5):0.00} p99_ms={arrivals.At(0.99):0.00} worst_ms={arrivals.At(1):0.00}");

        // Lets the last arrivals pass, so that their cost does not fall into the figures of the
        // fun.
        Step(party, own, crowd, FramesToSettle, new Frames());
        Step(party, own, crowd, seconds * 30, fun);
        Console.WriteLine($"players={own.Ask(static () => LoungeGame.Members().Length)} median_ms={fun.At(0.5):0.00} p99_ms={fun.At(0.99):0.00} "
            + $"bytes_per_frame={fun.Bytes}");

        void Fill(Frames frames)
        {
            // Starts at 1 because the own player is one of the members: 30 players need 29 guests.
            for (int number = 1; number < players; number++)
            {
                // Steps through the roster by twos and wraps round: with 5 ids, guests 1 to 5 get
                // the places 2, 4, 1, 3 and 0.
                crowd.Add(heroes[number * 2 % heroes.Length]);
                Step(party, own, crowd, FramesBetweenArrivals, frames);
            }
            while (own.Ask(static () => LoungeGame.Members().Length) < players) Step(party, own, crowd, 1, frames);
        }
    }

    /// <summary>Every hero of the roster, or the one that is named.</summary>
    private static void TryHeroes(Arguments arguments)
    {
        List<string> errors = [];
        using var party = new Party(arguments.Number("seed", 1)) { OnError = errors.Add };
        Client[] both = party.Start("Anna", "Ben");
        party.EnterLounge(both);
        var drill = new LoungeDrill(party, both[0], both[1]);
        (int Id, string File)[] heroes =
            both[0].Ask(static () => KyMasterDataHero.GetRecordList().Select(static row => (row.id, row.file)).ToArray());
        int failed = 0, tried = 0;
        // Without the option hero the pattern does not match and each row passes; with it, only
        // rows whose file has that name do.
        foreach ((int id, string file) in heroes.Where(hero => arguments.Text("hero") is not { } only || only == hero.File))
        {
            // The party adds to this one list, so it is emptied first for the errors to belong to
            // the hero at hand.
            errors.Clear();
            string? fault;
            try { fault = drill.Try(id); }
            catch (TimeoutException late) { fault = late.Message.Split('\n')[0]; }
            int left = both[1].Ask(static () => WholeGame.ObjectCount);
            tried++;
            // A hero fails by a fault, by a timeout, whose first line becomes the fault, or by
            // logged errors alone.
            if (fault is not null || errors.Count > 0) failed++;
            Console.WriteLine($"{file} {fault ?? "is well"}, {errors.Count} errors, {left} objects {errors.FirstOrDefault()}");
        }
        Console.WriteLine($"heroes={tried} failed={failed}");
    }

    private static void Step(Party party, Client own, Crowd crowd, int count, Frames frames)
    {
        for (int i = 0; i < count; i++)
        {
            crowd.Act();
            party.Step();
            (_, double work, long bytes) = own.Ask(static () => Seat.LastFrame);
            frames.Add(work, bytes);
        }
    }

    /// <summary>What frames have cost the main thread.</summary>
    private sealed class Frames
    {
        /// <summary>
        /// Kept in the order of the frames; At sorts them at each call and takes place (count - 1)
        /// * share, cut to a whole number. Of 100 frames, 0.99 gives place 98 and 1 gives place 99,
        /// the worst.
        /// </summary>
        private readonly List<double> _work = [];
        private long _garbage;

        /// <summary>
        /// The mean in whole bytes; at least one frame must have been added.
        /// </summary>
        public long Bytes => _garbage / _work.Count;

        public void Add(double work, long bytes)
        {
            _work.Add(work);
            _garbage += bytes;
        }

        /// <param name="share">0.5 for the median, 1 for the worst</param>
        public double At(double share) => _work.Order().ElementAt((int)((_work.Count - 1) * share));
    }
}
