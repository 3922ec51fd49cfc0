namespace minigame.dizeZiver;

/// <summary>The rhythm game's best runs, one for each song and difficulty, as they are saved.</summary>
public sealed class ScoreDataList
{
    public List<ScoreData> scoreDataList = [];
}

/// <summary>The best that the player did with one song at one difficulty.</summary>
public struct ScoreData
{
    public int MusicId;
    public string? Difficulty;
    public int Score;
    public bool Cleared;
}
