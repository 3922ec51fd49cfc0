/*
 * Plays series of computer matches on one shared stage and prints each match, the totals, the
 * speed and the growth of the heap. The instance's Run takes its matches from BeginTeams if an
 * option for teams is given, and otherwise from MatchKinds. PlayAll begins a match for each seed
 * and hands it to Play, which picks one of four ways: twice, against a kept trace, with a tally,
 * or plain. Each way gets the match going through PlayOnce, which counts frames and tells the
 * outcome. Matches share the stage, so one must end before the next begins.
 */
using System.Diagnostics;
using Boot;
using Engine.Testing;
using Game.Tests;
using Servers.Tests;
using Vandrix;

namespace Game.Bench;

/// <summary>
/// Whole matches of computer players without a window, one after another in one world: those that the servers' matching makes, or teams
/// that the command line puts together.
/// </summary>
internal sealed class MatchBench(Arguments arguments, BattleStage stage)
{
    private const int UsualLevel = 3, Players = 6;

    /// <summary>Each of these options puts the teams together.</summary>
    private static readonly string[] s_teamOptions = ["blue", "red", "mixed", "hero", "own", "others", "cards"];

    /// <summary>The most that the first player has done in any match of what each challenge counts.</summary>
    private readonly int[] _best = new int[KyMasterDataUtility.HERO_CHALLENGE_COUNT];

    /// <summary>
    /// The seeds run from _seed to _seed + _count - 1, and each kind of match gets the same ones.
    /// </summary>
    private readonly int _count = arguments.Number("count", 10), _seed = arguments.Number("seed", 1);
    private readonly int _mostSeconds = arguments.Number("seconds", int.MaxValue);
    private readonly MatchTotals _totals = new();
    /// <summary>
    /// Matches that did not go the same way as their second run or their kept trace.
    /// </summary>
    private int _parted;
    /// <summary>
    /// Frames of each run, also the second ones of PlayTwice; the heaps are bytes still in use
    /// after a full collection.
    /// </summary>
    private long _frames, _secondHeap, _lastHeap;

    public static void Run(Arguments arguments)
    {
        using var stage = new BattleStage();
        stage.Start(new DirectBattle(null));
        new MatchBench(arguments, stage).Run();
    }

    private void Run()
    {
        if (arguments.Text("traces") is { } traces) Directory.CreateDirectory(traces);
        long start = Stopwatch.GetTimestamp();
        // The option stage is not among these: alone it leads to MatchKinds, and with one of them
        // it names the arena.
        if (s_teamOptions.Any(option => arguments.Text(option) is not null)) PlayAll(NameOfTeams(), BeginTeams);
        else
        {
            foreach (ServedMatches kind in MatchKinds.Of(arguments))
                Console.WriteLine($"{kind.Name}: {PlayAll(kind.Name, seed => new ComputerMatch(stage, seed, kind.Draw(seed)))}");
        }
        // Lists the whole file, with the rows that earlier runs have left in it.
        if (arguments.Text("rows") is { } rows) MatchTally.List(rows);
        if (_best.Any(static most => most > 0)) TellBest();
        // Time played through against time passed: 54,000 frames of 1/30 s are 1,800 s, and if
        // they took 60 s the figure is 30.0.
        double timesReal = _frames * Stage.Frame / Stopwatch.GetElapsedTime(start).TotalSeconds;
        Console.WriteLine($"{_totals} parted={_parted} times_real={timesReal:0.0} "
            + $"heap_growth_percent={100.0 * _lastHeap / _secondHeap - 100:0.0}");
    }

    private MatchTotals PlayAll(string kind, Func<int, ComputerMatch> begin)
    {
        var totals = new MatchTotals();
        for (int seed = _seed; seed < _seed + _count; seed++)
        {
            // An InvalidOperationException or a TimeoutException costs only this match: it is
            // logged, the match stays out of the totals, and the next seed follows.
            try
            {
                ComputerMatch match = begin(seed);
                Play(match, kind, seed, begin);
                totals.Add(match);
                NoteDeeds();
            }
            catch (Exception e) when (e is InvalidOperationException or TimeoutException) { Engine.Log.Exception(e); }
            // Emptied after each seed, so that an error is printed under the match in which it was
            // logged.
            foreach (LoggedErrors.Entry error in LoggedErrors.Take(static _ => true))
            {
                totals.Errors++;
                Console.WriteLine($"  seed {seed}: {error}");
            }
            _lastHeap = GC.GetTotalMemory(forceFullCollection: true);
            // The first match sets the base and the second overwrites it, so that what is loaded
            // once does not count as growth. _totals is filled only after the loop, which keeps
            // later kinds from setting the base again. With a single match both heaps are equal
            // and the growth is 0.0.
            if (seed <= _seed + 1 && _totals.IsEmpty) _secondHeap = _lastHeap;
        }
        _totals.Add(totals);
        return totals;
    }

    /// <summary>
    /// Also part of a trace's file name, as in st01-all-1.gz. Levels and cards are not in it, so
    /// traces of other settings need another folder.
    /// </summary>
    private string NameOfTeams() => $"{arguments.Text("stage") ?? "st01"}-{arguments.Text("hero") ?? "all"}";

    private ComputerMatch BeginTeams(int seed) => new(
        stage, seed, arguments.Number("blue", UsualLevel), arguments.Number("red", UsualLevel), isMixed: arguments.Number("mixed", 0) != 0,
        heroes: WithHeroes(arguments.List("hero"), seed), arena: arguments.Text("stage") ?? "st01",
        ownCards: arguments.Number("own", 1), otherCards: arguments.Number("others", 0),
        cards: arguments.List("cards") is { } names ? Array.ConvertAll(RosterBench.CardsOf(names), static card => card.id) : null);

    /// <summary>Those of a board that ask for more than a victory. Distances are measured only while one of them is played.</summary>
    private static IEnumerable<KyMasterDataSingleChallengeRecord> Challenges()
    {
        // The board of this one hero stands for all; its rows also give the places in _best.
        int hero = KyMasterDataHero.GetRecordByShortName("an00")!.id;
        return Enumerable.Range(0, KyMasterDataUtility.HERO_CHALLENGE_COUNT)
            .Select(number => KyMasterDataSingleChallenge.Instance.GetRecordByKey(hero, number)!)
            .Where(static row =>
                (MASTER_SINGLE_ID)row.rule_id is not (MASTER_SINGLE_ID.RULE_NORMAL or MASTER_SINGLE_ID.RULE_DISTANCE_MOVE));
    }

    private void NoteDeeds()
    {
        // Only this kind of manager can tell progress; after other matches _best stays as it was.
        if (stage.Manager is not KyBattleManagerSingle manager) return;
        foreach (KyMasterDataSingleChallengeRecord row in Challenges())
            _best[row.challenge_no] = Math.Max(_best[row.challenge_no], manager.ProgressOf(row));
    }

    private void TellBest()
    {
        IEnumerable<string> aims = Challenges()
            .Select(aim => $"{(MASTER_SINGLE_ID)aim.rule_id} {_best[aim.challenge_no]} of {aim.rule_param_2}");
        Console.WriteLine($"aims: {string.Join(", ", aims)}");
    }

    /// <summary>Those heroes among others, in either team.</summary>
    private static string[]? WithHeroes(string[]? chosen, int seed)
    {
        if (chosen is null) return null;
        // Drawn from the match's seed alone, so that the same seed gives the same players in the
        // same order, as PlayTwice needs.
        var random = new Random(seed);
        string[] others = [.. KyMasterDataHero.GetRecordList().Select(static row => row.file).Distinct().Except(chosen)];
        random.Shuffle(others);
        // Fills up to six: two chosen heroes get four others. More than six chosen names make the
        // range negative, which throws.
        string[] players = [.. chosen, .. others[..(Players - chosen.Length)]];
        // Without this second shuffle the chosen heroes would stand first and not be spread over
        // the teams.
        random.Shuffle(players);
        return players;
    }

    private void Play(ComputerMatch match, string kind, int seed, Func<int, ComputerMatch> begin)
    {
        bool isSame = true;
        // The first option that is given wins: with twice, neither traces nor rows are written.
        if (arguments.Number("twice", 0) != 0) isSame = PlayTwice(match, seed, begin);
        else if (arguments.Text("traces") is { } folder) isSame = PlayAsBefore(match, seed, Path.Combine(folder, $"{kind}-{seed}.gz"));
        else if (arguments.Text("rows") is { } rows) PlayWithTally(match, seed, rows);
        else PlayOnce(match, seed, watch: null);
        if (!isSame) _parted++;
    }

    private void PlayOnce(ComputerMatch match, int seed, Action? watch)
    {
        _frames += match.PlayToEnd(watch, _mostSeconds);
        Tell(seed, match);
    }

    /// <param name="rows">the file that gets the deeds of heroes and cards</param>
    private void PlayWithTally(ComputerMatch match, int seed, string rows)
    {
        // Made after the match has begun, because it takes its seats from the heroes on the stage,
        // and before the first frame is played.
        var tally = new MatchTally(rows, match, stage);
        PlayOnce(match, seed, tally.Watch);
        tally.Write(seed);
    }

    /// <returns>whether it went the same way again, frame by frame</returns>
    private bool PlayTwice(ComputerMatch match, int seed, Func<int, ComputerMatch> begin)
    {
        var once = new MatchTrace(stage);
        PlayOnce(match, seed, once.Watch);
        // Begun only now, since it takes over the stage on which the first one was played.
        ComputerMatch second = begin(seed);
        var again = new MatchTrace(stage, once);
        // Not through PlayOnce, so that the outcome is printed once; its frames still count for
        // the speed.
        _frames += second.PlayToEnd(again.Watch, _mostSeconds);
        return IsSame(again, seed);
    }

    /// <summary>Keeps the course of a match, or holds it against the one that is kept.</summary>
    private bool PlayAsBefore(ComputerMatch match, int seed, string file)
    {
        // Asked before the match, because Save creates the file: the first run keeps the trace and
        // later ones are compared with it.
        bool isKept = File.Exists(file);
        MatchTrace trace = isKept ? new(stage, file) : new(stage);
        PlayOnce(match, seed, trace.Watch);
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

    private void Tell(int seed, ComputerMatch match)
    {
        IEnumerable<string> scores = stage.Heroes.Select(static hero => hero.BattlePlayer.m_battlePlayerScore)
            .Select(static score => $"{score.KillCount}/{score.DeathCount}/{score.CaptureCount}");
        // The same array for both sides means that there is one list of names, which is then
        // printed once.
        string opponents = match.Opponents == match.Team ? "" : $" against {NamesOf(match.Opponents)}";
        Console.WriteLine($"seed {seed}: {NamesOf(match.Team)}{opponents}, lands {match.BlueLands}:{match.RedLands} "
            + $"after {match.Seconds:0} s, ahead for {match.LeadSeconds:0} s, "
            + $"kills/deaths/captures {string.Join(' ', scores)}");
        foreach (string who in match.Stuck) Console.WriteLine($"  stuck: {who}");
        foreach (string who in match.Falls) Console.WriteLine($"  fall: {who}");
        foreach (string who in match.Idle) Console.WriteLine($"  idle: {who}");
    }
}
