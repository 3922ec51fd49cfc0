using common;
using Vandrix;
using static Vandrix.MASTER_SINGLE_ID;

namespace Servers.Tests;

/// <summary>What players do in a match, as matches of computer players show it.</summary>
internal static class Deeds
{
    /// <summary>
    /// The most that any of 126 heroes did in matches of the best computer players. The benchmark "matches" tells it as "aims".
    /// </summary>
    private static readonly Dictionary<MASTER_SINGLE_ID, int> s_best = new()
    {
        [RULE_SCOREPOINT] = 1120,
    };

    /// <summary>Whether the best could clear this challenge.</summary>
    public static bool AreEnoughFor(KyMasterDataSingleChallengeRecord challenge) =>
        !s_best.TryGetValue((MASTER_SINGLE_ID)challenge.rule_id, out int best) || challenge.rule_param_2 <= best;

    public static BattleScore Draw(double strength, bool isWon, Random luck)
    {
        int Some(double mean) => (int)Math.Round(mean * strength * (isWon ? 1.15 : 0.85) * (0.5 + luck.NextDouble()));
        var score = new BattleScore
        {
            killCount = Some(2),
            deathCount = 2,
            captureCount = Some(2.8),
            cardSkillCount = Some(10),
            specialSkillCount = Some(1),
            heroActionCount = Some(4.5),
            assistCount = Some(2),
            timeSeconds = 180,
        };
        score.battleScore = score.killCount * 50 + score.captureCount * 100 + score.assistCount * 20 + score.cardSkillCount * 5 + 60;
        return score;
    }
}
