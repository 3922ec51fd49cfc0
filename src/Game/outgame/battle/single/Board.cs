namespace Main.Battle.Single;

/// <summary>The rules of a hero's board, for the screen and the server alike. Lines 0 to 3 are its rows, 4 to 7 its columns.</summary>
public static class Board
{
    public const int Cells = KyMasterDataUtility.HERO_CHALLENGE_COUNT, Side = 4, Lines = 2 * Side;

    public static IEnumerable<int> CellsOf(int line) =>
        Enumerable.Range(0, Side).Select(step => line < Side ? Side * line + step : line - Side + Side * step);

    /// <param name="isCleared">asked for cells of the board only</param>
    public static bool IsOpen(KyMasterDataSingleChallengeRecord challenge, Func<int, bool> isCleared) =>
        (MASTER_SINGLE_ID)challenge.open_type switch
        {
            MASTER_SINGLE_ID.OPEN_SEQUENCE => challenge.open_param_1 is >= 0 and < Cells && isCleared(challenge.open_param_1),
            MASTER_SINGLE_ID.OPEN_TOUCH =>
                Enumerable.Range(0, Cells).Any(other => AreNeighbours(other, challenge.challenge_no) && isCleared(other)),
            _ => true,
        };

    private static bool AreNeighbours(int a, int b) => Math.Abs(a / Side - b / Side) + Math.Abs(a % Side - b % Side) == 1;
}
