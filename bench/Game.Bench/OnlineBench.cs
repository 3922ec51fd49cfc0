/*
 * Plays online matches in one of two ways and has verdicts judge each by its players' outcomes and
 * its replay. Usually one meeting serves all matches: each is equipped, played frame by frame
 * under the gauges, then replayed by the watcher. With troubles, each match gets a meeting of its
 * own and no gauges. Equip also serves other benchmarks.
 */
using Servers.Tests.Clients;
using Vandrix;

namespace Game.Bench;

/// <summary>
/// Whole matches of six or ten whole clients on auto-play over a bad network, one after another. One more watches each, and then its replay.
/// </summary>
internal static class OnlineBench
{
    private const int DeckSize = 4;

    /// <summary>In frames: when all let go of their heroes, and for how long.</summary>
    private const int RestFrom = 20 * 30, RestLength = 8 * 30;

    public static void Run(Arguments arguments)
    {
        int count = arguments.Number("count", 1), seed = arguments.Number("seed", 1), seconds = arguments.Number("seconds", 180);
        var verdicts = new Verdicts();
        if (arguments.Number("troubles", 0) != 0)
        {
            // Each match has its own seed, so the third of a run with seed 1 can be repeated alone
            // with seed 3.
            for (int number = 0; number < count; number++) PlayWithTroubles(arguments, seed + number, seconds, verdicts);
            Console.WriteLine(verdicts);
            return;
        }
        using var meeting = new OnlineMeeting(arguments, seed, verdicts);
        (Party party, Client[] players) = (meeting.Party, meeting.Players);
        foreach (Client player in players) player.Do(HeroTunes.Fetch);
        party.UntilAll(players, static () => HeroTunes.AreHere, "the heroes' music is here");
        // One generator and one set of gauges last for all matches: heroes and cards differ from
        // match to match, and the printed figures cover the whole run.
        var chance = new Random(seed);
        var gauges = new OnlineGauges(party, players);
        for (int number = 1; number <= count; number++)
        {
            Equip(party, players, chance);
            (string[] outcomes, string replayed) = Play(meeting, seconds, gauges);
            verdicts.Judge(outcomes, replayed);
        }
        Console.WriteLine(gauges);
        Console.WriteLine($"{verdicts} bytes_per_second={gauges.BytesPerSecond:0}");
    }

    /// <summary>Any hero and any four cards for each.</summary>
    public static void Equip(Party party, Client[] clients, Random chance)
    {
        // Ids are read from the first client only and handed to all, so every client must know the
        // same heroes and cards.
        int[] heroes = clients[0].Ask(static () => KyMasterDataHero.GetRecordList().Select(static row => row.id).ToArray());
        int[] cards = clients[0].Ask(static () => KyMasterDataCard.Instance.GetCardIdList().ToArray());
        foreach (Client client in clients)
        {
            // The shared array is shuffled again for each client, and its first four entries are
            // the deck. Ids are thus not drawn twice for one deck, though two players may hold the
            // same card.
            chance.Shuffle(cards);
            party.Equip(client, heroes[chance.Next(heroes.Length)], cards[..DeckSize]);
        }
    }

    /// <summary>Whoever is killed stays away, so each match has players of its own.</summary>
    private static void PlayWithTroubles(Arguments arguments, int seed, int seconds, Verdicts verdicts)
    {
        using var meeting = new OnlineMeeting(arguments, seed, verdicts, reusesCode: true);
        Equip(meeting.Party, meeting.Players, new Random(seed));
        (string[] outcomes, string battleId) = TroubledMatch.Play(meeting, seconds);
        // Unlike in Play, the players stay in Frozen, since this meeting ends with the method.
        meeting.Party.Frozen.UnionWith(meeting.Players);
        verdicts.Judge(outcomes, meeting.Party.WatchReplay(meeting.Watcher, battleId));
    }

    private static (string[] Outcomes, string Replayed) Play(OnlineMeeting meeting, int seconds, OnlineGauges gauges)
    {
        (Party party, Client[] players, Client watcher) = (meeting.Party, meeting.Players, meeting.Watcher);
        meeting.Gather(seconds);
        party.Begin(players);
        // Asked for while the match is on, as the replay needs it after everybody has gone home.
        string battleId = players[0].Ask(static () => WatchedGame.BattleId);
        for (int frame = 0; players[0].Ask(static () => WholeGame.IsFighting); frame++)
        {
            // Auto-play goes off at frame 600, where frame > RestFrom is false, and on again at
            // 840. In between the gauges can find copies at rest.
            if (frame is RestFrom or RestFrom + RestLength)
                foreach (Client player in players) player.Do(frame > RestFrom, static isOn => WholeGame.AutoPlay(isOn));
            gauges.Step(isFirst: frame == 0);
        }
        string[] outcomes = party.PlayToEnd([.. players, watcher]);
        party.GoHome([.. players, watcher]);

        party.Frozen.UnionWith(players);
        string replayed = party.WatchReplay(watcher, battleId);
        party.GoHome(watcher);
        // The same players fight the next match, so they must be out of Frozen before it is
        // gathered.
        party.Frozen.Clear();
        return (outcomes, replayed);
    }
}
