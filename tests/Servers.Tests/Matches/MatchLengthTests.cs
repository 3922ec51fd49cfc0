using Boot;
using Game.Tests;
using Servers.Content;
using static structure.BattleRank;

namespace Servers.Tests;

/// <summary>A sample of what the benchmark "matches" plays in all arenas and on all grounds.</summary>
public sealed class MatchLengthTests
{
    /// <summary>So soon nobody can have fought for the lands.</summary>
    private const int TooSoon = 45;

    private readonly BattleStage _stage = new();

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>With three lands, two a side or in a row, or with every home open, these were over after 11 to 31 seconds.</summary>
    [Test]
    public void No_match_is_over_before_both_teams_have_fought()
    {
        _stage.Start(new DirectBattle(null));           // brings the tables
        var tables = new Tables(new ContentServer());
        Play(ServedMatches.InArena(tables, BATTLE_RANK_A, "2001"), 2, 8);
        Play(ServedMatches.InArena(tables, BATTLE_RANK_F, ServedMatches.Ranked, "st05"), 90014);
        Play(ServedMatches.InArena(tables, BATTLE_RANK_F, ServedMatches.Ranked, "st08"), 90008);
        Play(ServedMatches.InRoom(tables, BATTLE_RANK_F, "terraces", rules: []), 4);
        Play(ServedMatches.InRoom(tables, BATTLE_RANK_F, "pond", rules: []), 5, 6);
    }

    private void Play(ServedMatches kind, params int[] seeds)
    {
        foreach (int seed in seeds)
        {
            var match = new ComputerMatch(_stage, seed, kind.Draw(seed));
            match.PlayToEnd(mostSeconds: TooSoon);
            Assert.That(match.IsOver, Is.False, $"{kind.Name}, seed {seed}, after {match.Seconds:0} s");
        }
    }
}
