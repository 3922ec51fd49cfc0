namespace Servers.Tests;

/// <summary>How often and how well somebody plays.</summary>
/// <param name="Matches">on each day of a week, from the first day on</param>
/// <param name="Visits">on each day with matches</param>
/// <param name="Challenges">on each day with matches</param>
/// <param name="Wins">the share of won matches against computer players of level 1 to 4</param>
/// <param name="Strength">how much is done in a match, against the usual</param>
internal sealed record Habit(string Name, int[] Matches, int Visits, int Challenges, double[] Wins, double Strength)
{
    public static readonly Habit[] All =
    [
        new("steady", [3, 3, 3, 3, 3, 3, 3], Visits: 2, Challenges: 1, [0.80, 0.65, 0.55, 0.50], 1),
        new("keen", [15, 15, 15, 15, 15, 15, 15], Visits: 3, Challenges: 3, [0.90, 0.75, 0.65, 0.57], 1.3),
        new("seldom", [2, 0, 0, 0, 2, 0, 0], Visits: 1, Challenges: 0, [0.70, 0.55, 0.45, 0.40], 0.8),
    ];
}
