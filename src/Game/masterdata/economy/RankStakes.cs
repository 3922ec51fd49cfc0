using structure;
using static structure.BattleRank;

namespace Vandrix;

/// <summary>What a rank match is worth to a player of each rank. The servers count by it, and the result warns by it.</summary>
public static class RankStakes
{
    /// <summary>Nobody falls out of this rank.</summary>
    public const BattleRank SafeRank = BATTLE_RANK_S1;

    /// <summary>
    /// Battle points, before the difference in strength is counted. The low ranks are left by playing, the high ones by winning more
    /// often than not.
    /// </summary>
    public static (int Win, int Draw, int Loss) Of(BattleRank rank) => rank switch
    {
        BATTLE_RANK_F => (140, 120, 100),
        BATTLE_RANK_E => (100, 50, 25),
        BATTLE_RANK_D => (90, 40, 10),
        BATTLE_RANK_C => (80, 30, 0),
        BATTLE_RANK_B => (70, 20, -10),
        BATTLE_RANK_A => (60, 10, -20),
        < BATTLE_RANK_S5 => (55, 0, -30),
        < BATTLE_RANK_S8 => (50, 0, -35),
        _ => (45, 0, -40),
    };

    /// <summary>Whether a defeat takes the rank from a player who has no more points than it begins with.</summary>
    public static bool IsLostByDefeat(BattleRank rank) => rank != SafeRank && Of(rank).Loss < 0;
}
