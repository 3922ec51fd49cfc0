using System.Diagnostics;
using Boot;
using Engine.Testing;
using Game.Tests;
using Vandrix;

namespace Game.Bench;

/// <summary>Whole matches of computer players without a window, one after another in one world.</summary>
internal static class MatchBench
{
    private const int UsualLevel = 3, Players = 6;

    /// <summary>The most that the first player has done in any match of what each challenge counts.</summary>
    private static readonly int[] s_best = new int[KyMasterDataUtility.HERO_CHALLENGE_COUNT];

    public static void Run(Arguments arguments)
    {
        int count = arguments.Number("count", 10), seed = arguments.Number("seed", 1);
        string? rows = arguments.Text("rows"), traces = arguments.Text("traces");
        bool isTwice = arguments.Number("twice", 0) != 0;
        if (traces is not null) Directory.CreateDirectory(traces);
        int errors = 0, stuck = 0, falls = 0, blueWins = 0, redWins = 0, parted = 0;
        long frames = 0, secondHeap = 0, lastHeap = 0;
        using var stage = new BattleStage();
        stage.Start(new DirectBattle(null));
        long start = Stopwatch.GetTimestamp();
        for (int number = 0; number < count; number++)
        {
            try
            {
                ComputerMatch match = Begin(stage, seed + number, arguments);
                if (isTwice) parted += PlayTwice(match, stage, seed + number, arguments) ? 0 : 1;
                else if (traces is not null)
                    parted += PlayAsBefore(match, stage, seed + number, TraceOf(traces, seed + number, arguments)) ? 0 : 1;
                else frames += Play(match, stage, seed + number, rows);
                stuck += match.Stuck.Count;
                NoteDeeds(stage);
                falls += match.Falls.Count;
                if (match.BlueLands > match.RedLands) blueWins++;
                if (match.RedLands > match.BlueLands) redWins++;
            }
            catch (Exception e) when (e is InvalidOperationException or TimeoutException) { Engine.Log.Exception(e); }
            foreach (LoggedErrors.Entry error in LoggedErrors.Take(static _ => true))
            {
                errors++;
                Console.WriteLine($"  seed {seed + number}: {error}");
            }
            lastHeap = GC.GetTotalMemory(forceFullCollection: true);
            if (number <= 1) secondHeap = lastHeap;
        }
        if (rows is not null) MatchTally.List(rows);
        IEnumerable<string> aims = Challenges()
            .Select(static aim => $"{(MASTER_SINGLE_ID)aim.rule_id} {s_best[aim.challenge_no]} of {aim.rule_param_2}");
        Console.WriteLine($"aims: {string.Join(", ", aims)}");
        double timesReal = frames * Stage.Frame / Stopwatch.GetElapsedTime(start).TotalSeconds;
        Console.WriteLine($"matches={count} errors={errors} stuck={stuck} falls={falls} blue_wins={blueWins} red_wins={redWins} "
            + $"parted={parted} times_real={timesReal:0.0} heap_growth_percent={100.0 * lastHeap / secondHeap - 100:0.0}");
    }

    private static ComputerMatch Begin(BattleStage stage, int seed, Arguments arguments) => new(
        stage, seed, arguments.Number("blue", UsualLevel), arguments.Number("red", UsualLevel), isMixed: arguments.Number("mixed", 0) != 0,
        heroes: WithHeroes(arguments.List("hero"), seed), arena: arguments.Text("stage") ?? "st01",
        ownCards: arguments.Number("own", 1), otherCards: arguments.Number("others", 0),
        cards: arguments.List("cards") is { } names ? Array.ConvertAll(RosterBench.CardsOf(names), static card => card.id) : null);

    /// <summary>Those of a board that ask for more than a victory. Distances are measured only while one of them is played.</summary>
    private static IEnumerable<KyMasterDataSingleChallengeRecord> Challenges()
    {
        int hero = KyMasterDataHero.GetRecordByShortName("an00")!.id;
        return Enumerable.Range(0, s_best.Length)
            .Select(number => KyMasterDataSingleChallenge.Instance.GetRecordByKey(hero, number)!)
            .Where(static row => (MASTER_SINGLE_ID)row.rule_id is not (MASTER_SINGLE_ID.RULE_NORMAL or MASTER_SINGLE_ID.RULE_DISTANCE_MOVE));
    }

    private static void NoteDeeds(BattleStage stage)
    {
        var manager = (KyBattleManagerSingle)stage.Manager;
        foreach (KyMasterDataSingleChallengeRecord row in Challenges())
            s_best[row.challenge_no] = Math.Max(s_best[row.challenge_no], manager.ProgressOf(row));
    }

    /// <summary>Those heroes among others, in either team.</summary>
    private static string[]? WithHeroes(string[]? chosen, int seed)
    {
        if (chosen is null) return null;
        var random = new Random(seed);
        string[] others = [.. KyMasterDataHero.GetRecordList().Select(static row => row.file).Distinct().Except(chosen)];
        random.Shuffle(others);
        string[] players = [.. chosen, .. others[..(Players - chosen.Length)]];
        random.Shuffle(players);
        return players;
    }

    /// <param name="rows">the file that gets the deeds of heroes and cards</param>
    private static int Play(ComputerMatch match, BattleStage stage, int seed, string? rows)
    {
        MatchTally? tally = rows is null ? null : new MatchTally(rows, match, stage);
        int frames = match.PlayToEnd(tally is null ? null : tally.Watch);
        Tell(seed, match, stage);
        tally?.Write(seed);
        return frames;
    }

    /// <returns>whether it went the same way again, frame by frame</returns>
    private static bool PlayTwice(ComputerMatch match, BattleStage stage, int seed, Arguments arguments)
    {
        var once = new MatchTrace(stage);
        match.PlayToEnd(once.Watch);
        Tell(seed, match, stage);
        var again = new MatchTrace(stage, once);
        Begin(stage, seed, arguments).PlayToEnd(again.Watch);
        return IsSame(again, seed);
    }

    private static string TraceOf(string folder, int seed, Arguments arguments) =>
        Path.Combine(folder, $"{arguments.Text("stage") ?? "st01"}-{arguments.Text("hero") ?? "all"}-{seed}.gz");

    /// <summary>Keeps the course of a match, or holds it against the one that is kept.</summary>
    private static bool PlayAsBefore(ComputerMatch match, BattleStage stage, int seed, string file)
    {
        bool isKept = File.Exists(file);
        MatchTrace trace = isKept ? new(stage, file) : new(stage);
        match.PlayToEnd(trace.Watch);
        Tell(seed, match, stage);
        if (!isKept) trace.Save(file);
        return IsSame(trace, seed);
    }

    private static bool IsSame(MatchTrace trace, int seed)
    {
        trace.End();
        if (trace.FirstDifference is not null) Console.WriteLine($"  seed {seed} went another way from {trace.FirstDifference}");
        return trace.FirstDifference is null;
    }

    private static string NamesOf(Bot[] team) => string.Join(' ', team.Select(static bot => bot.Hero));

    private static void Tell(int seed, ComputerMatch match, BattleStage stage)
    {
        IEnumerable<string> scores = stage.Heroes.Select(static hero => hero.BattlePlayer.m_battlePlayerScore)
            .Select(static score => $"{score.KillCount}/{score.DeathCount}/{score.CaptureCount}");
        string opponents = match.Opponents == match.Team ? "" : $" against {NamesOf(match.Opponents)}";
        Console.WriteLine($"seed {seed}: {NamesOf(match.Team)}{opponents}, lands {match.BlueLands}:{match.RedLands} "
            + $"after {KyBattleController.RuleTime - KyBattleController.GameTimer:0} s, ahead for {match.LeadSeconds:0} s, "
            + $"kills/deaths/captures {string.Join(' ', scores)}");
        foreach (string who in match.Stuck) Console.WriteLine($"  stuck: {who}");
        foreach (string who in match.Falls) Console.WriteLine($"  fall: {who}");
    }
}
