using Servers.Tests.Clients;
using Vandrix;

namespace Game.Bench;

/// <summary>
/// Whole matches of six whole clients on auto-play over a bad network, one after another. A seventh watches each, and then its replay.
/// </summary>
internal static class OnlineBench
{
    private const int DeckSize = 4;

    /// <summary>In frames: when all let go of their heroes, and for how long.</summary>
    private const int RestFrom = 20 * 30, RestLength = 8 * 30;

    private static readonly string[] s_names = ["Anna", "Ben", "Cleo", "Dan", "Eve", "Finn", "Gil"];

    public static void Run(Arguments arguments)
    {
        int count = arguments.Number("count", 1), seed = arguments.Number("seed", 1), seconds = arguments.Number("seconds", 180);
        double loss = arguments.Number("loss", 10) / 100.0;
        int stage = int.Parse(arguments.Text("stage")?[2..] ?? "1");
        var verdicts = new Verdicts();
        if (arguments.Number("troubles", 0) != 0)
        {
            for (int number = 0; number < count; number++) PlayWithTroubles(seed + number, stage, seconds, loss, verdicts);
            Console.WriteLine(verdicts);
            return;
        }
        using var party = new Party(seed, stage) { OnError = verdicts.Note };
        Client[] all = party.Start(s_names), players = all[..^1];
        party.SpoilNetwork(loss);
        foreach (Client player in players) player.Do(HeroTunes.Fetch);
        party.UntilAll(players, static () => HeroTunes.AreHere, "the heroes' music is here");
        var chance = new Random(seed);
        var gauges = new OnlineGauges(party, players);
        for (int number = 1; number <= count; number++)
        {
            Equip(party, players, chance);
            (string[] outcomes, string replayed) = Play(party, players, all[^1], seconds, gauges);
            verdicts.Judge(outcomes, replayed);
        }
        Console.WriteLine(gauges);
        Console.WriteLine($"{verdicts} bytes_per_second={gauges.BytesPerSecond:0}");
    }

    /// <summary>Any hero and any four cards for each.</summary>
    public static void Equip(Party party, Client[] clients, Random chance)
    {
        int[] heroes = clients[0].Ask(static () => KyMasterDataHero.GetRecordList().Select(static row => row.id).ToArray());
        int[] cards = clients[0].Ask(static () => KyMasterDataCard.Instance.GetCardIdList().ToArray());
        foreach (Client client in clients)
        {
            chance.Shuffle(cards);
            party.Equip(client, heroes[chance.Next(heroes.Length)], cards[..DeckSize]);
        }
    }

    /// <summary>Whoever is killed stays away, so each match has players of its own.</summary>
    private static void PlayWithTroubles(int seed, int stage, int seconds, double loss, Verdicts verdicts)
    {
        using var party = new Party(seed, stage) { OnError = verdicts.Note, ReusesCode = true };
        Client[] all = party.Start(s_names), players = all[..^1];
        party.SpoilNetwork(loss);
        Equip(party, players, new Random(seed));
        (string[] outcomes, string battleId) = TroubledMatch.Play(party, players, all[^1], seconds);
        party.Frozen.UnionWith(players);
        verdicts.Judge(outcomes, party.WatchReplay(all[^1], battleId));
    }

    private static (string[] Outcomes, string Replayed) Play(
        Party party, Client[] players, Client watcher, int seconds, OnlineGauges gauges)
    {
        party.Seek(players, seconds);
        party.UntilAll(players, static () => KyNetworkController.IsServer(), "all are loading");
        party.Spectate(watcher, players[0]);
        party.Begin(players);
        string battleId = players[0].Ask(static () => WatchedGame.BattleId);
        for (int frame = 0; players[0].Ask(static () => WholeGame.IsFighting); frame++)
        {
            if (frame is RestFrom or RestFrom + RestLength)
                foreach (Client player in players) player.Do(frame > RestFrom, static isOn => WholeGame.AutoPlay(isOn));
            gauges.Step(isFirst: frame == 0);
        }
        string[] outcomes = party.PlayToEnd([.. players, watcher]);
        party.GoHome([.. players, watcher]);

        party.Frozen.UnionWith(players);
        string replayed = party.WatchReplay(watcher, battleId);
        party.GoHome(watcher);
        party.Frozen.Clear();
        return (outcomes, replayed);
    }
}
