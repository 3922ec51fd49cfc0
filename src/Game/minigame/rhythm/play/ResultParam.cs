namespace minigame.dizeZiver;

public enum ClearType
{
    /// <summary>Given by nothing.</summary>
    Perfect,
    FullCombo,
    Clear,
    Fail,
}

/// <summary>How a song went.</summary>
/// <param name="HiScore">the best before it</param>
public readonly record struct ResultParam(
    ClearType ClearType, int Score, int HiScore, int ComboCnt, int PerfectCnt, int GreatCnt, int MissCnt);
