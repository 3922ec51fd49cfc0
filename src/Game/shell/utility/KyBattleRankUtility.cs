/*
 * Looks a rank up by its place in a table, so 0 gives F and 6 gives S1; outside 0 to 14 it warns
 * and gives F.
 */
namespace Vandrix;

/// <summary>The letters of the battle ranks.</summary>
public static class KyBattleRankUtility
{
    private static readonly string[] s_letters = ["F", "E", "D", "C", "B", "A", "S1", "S2", "S3", "S4", "S5", "S6", "S7", "S8", "S9"];

    public static string GetBattleRankAlphabet(int rank)
    {
        if (rank >= 0 && rank < s_letters.Length) return s_letters[rank];
        Log.Warning("invalid randk.");
        return s_letters[0];
    }
}
