using System.Diagnostics;
using Boot;
using Engine.Testing;
using Game.Tests;

namespace Game.Bench;

/// <summary>Whole matches of computer players without a window, one after another in one world.</summary>
internal static class MatchBench
{
    private const int UsualLevel = 3;

    public static void Run(Arguments arguments)
    {
        int count = arguments.Number("count", 10), seed = arguments.Number("seed", 1);
        int errors = 0, stuck = 0, blueWins = 0, redWins = 0;
        long frames = 0, secondHeap = 0, lastHeap = 0;
        using var stage = new BattleStage();
        stage.Start(new DirectBattle(null));
        long start = Stopwatch.GetTimestamp();
        for (int number = 0; number < count; number++)
        {
            try
            {
                var match = new ComputerMatch(
                    stage, seed + number, arguments.Number("blue", UsualLevel), arguments.Number("red", UsualLevel),
                    arena: arguments.Text("stage") ?? "st01");
                frames += match.PlayToEnd();
                Tell(seed + number, match, stage);
                stuck += match.Stuck.Count;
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
        double timesReal = frames * Stage.Frame / Stopwatch.GetElapsedTime(start).TotalSeconds;
        Console.WriteLine($"matches={count} errors={errors} stuck={stuck} blue_wins={blueWins} red_wins={redWins} "
            + $"times_real={timesReal:0.0} heap_growth_percent={100.0 * lastHeap / secondHeap - 100:0.0}");
    }

    private static void Tell(int seed, ComputerMatch match, BattleStage stage)
    {
        IEnumerable<string> scores = stage.Heroes.Select(static hero => hero.BattlePlayer.m_battlePlayerScore)
            .Select(static score => $"{score.KillCount}/{score.DeathCount}/{score.CaptureCount}");
        Console.WriteLine(
            $"seed {seed}: {string.Join(' ', match.Team.Select(static bot => bot.Hero))}, lands {match.BlueLands}:{match.RedLands}, "
                + $"kills/deaths/captures {string.Join(' ', scores)}");
        foreach (string who in match.Stuck) Console.WriteLine($"  stuck: {who}");
    }
}
