namespace minigame.dizeZiver;

/// <summary>The rhythm game's best runs, one for each song and difficulty, as they are saved.</summary>
public sealed class ScoreDataList
{
    public List<ScoreData> scoreDataList = [];

    /// <summary>An empty record for what was never played.</summary>
    public ScoreData GetScoreData(int musicId, string difficulty) => scoreDataList.Find(data => data.IsMatch(musicId, difficulty));

    public List<ScoreData> GetScoreDataListMusic(int musicId) => scoreDataList.FindAll(data => data.MusicId == musicId);

    /// <summary>A score never sinks, and a song that was cleared once stays so.</summary>
    public void SetScoreData(ScoreData data)
    {
        int at = scoreDataList.FindIndex(known => known.IsMatch(data.MusicId, data.Difficulty));
        if (at < 0)
        {
            scoreDataList.Add(data);
            return;
        }
        ScoreData best = scoreDataList[at];
        best.Score = Math.Max(best.Score, data.Score);
        best.Cleared |= data.Cleared;
        scoreDataList[at] = best;
    }

    public bool CleardChart(int musicId, string difficulty) => GetScoreData(musicId, difficulty).Cleared;
}

/// <summary>The best that the player did with one song at one difficulty.</summary>
public struct ScoreData
{
    public int MusicId;
    public string? Difficulty;
    public int Score;
    public bool Cleared;

    public readonly bool IsMatch(int musicId, string? difficulty) => MusicId == musicId && Difficulty == difficulty;

    /// <summary>For a debugger.</summary>
    public readonly string Plot() =>
        $"MiniGame.DizeZiver.ScoreData {{\n  MusicId : {MusicId}\n  Difficulty : {Difficulty}\n  Score : {Score}\n  Cleared : {Cleared}\n}}\n";
}
