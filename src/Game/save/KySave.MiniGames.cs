using minigame.dizeZiver;

namespace Vandrix;

// Scores and progress of the minigames.
public static partial class KySave
{
    private const string DizeZiverKey = nameof(ESaveMiniGameDizeZiver.MiniGameDizeZiverScoreList);

    public static bool SaveLoveVandrixFlagList(List<string> aFlagList) => SaveHomeValues(ESaveId.LoveVandrixFlagList, aFlagList);
    public static List<string> LoadLoveVandrixFlagList() => LoadHomeValues<string>(ESaveId.LoveVandrixFlagList);
    public static void DeleteLoveVandrixFlagList() => DeleteHomeValue(ESaveId.LoveVandrixFlagList);

    public static bool SaveMiniGameDizeZiverScore(ScoreDataList scoreList) => WriteRecord(DizeZiverKey, scoreList);
    public static ScoreDataList LoadMiniGameDizeZiverScore() => ReadRecord(DizeZiverKey, new ScoreDataList(), keepsDamaged: true);

    /// <exception cref="IOException">the disk does not answer</exception>
    public static void DeleteMiniGameDizeZiverScore() => Store.Delete(DizeZiverKey);

    public static bool SaveZaveVuradeRanking(List<KyMiniGameZaveVurade.ScoreWork> aScore) =>
        WriteRanking(ESaveMGZaveVurade.RankingCount, ESaveMGZaveVurade.RankingScore, aScore.ConvertAll(static work => work.score));

    public static List<KyMiniGameZaveVurade.ScoreWork> LoadZaveVuradeRanking() =>
        ReadRanking(ESaveMGZaveVurade.RankingCount, ESaveMGZaveVurade.RankingScore)
            .ConvertAll(static score => new KyMiniGameZaveVurade.ScoreWork { score = score });

    public static bool SaveMiniGameShootingRanking(List<int> aScore) =>
        WriteRanking(ESaveMiniGameShooting.RankingCount, ESaveMiniGameShooting.RankingScore, aScore);
    public static List<int> LoadMiniGameShootingRanking() =>
        ReadRanking(ESaveMiniGameShooting.RankingCount, ESaveMiniGameShooting.RankingScore);

    /// <exception cref="IOException">the disk does not answer</exception>
    public static void DeleteMiniGameShootingRanking() => Store.Delete(nameof(ESaveMiniGameShooting));

    /// <summary>The scores of an earlier, longer ranking stay behind the count, and are never read.</summary>
    private static bool WriteRanking(Enum countTag, Enum scoreTag, List<int> scores)
    {
        bool isSaved = Save(countTag, scores.Count);
        for (int i = 0; i < scores.Count; i++) isSaved &= Save(scoreTag, i, scores[i]);
        return isSaved;
    }

    /// <summary>Ends at the first score that cannot be read.</summary>
    private static List<int> ReadRanking(Enum countTag, Enum scoreTag)
    {
        var scores = new List<int>();
        int count = Peek(TagKeyOf(countTag), 0);
        while (scores.Count < count && Find(TagKeyOf(scoreTag, scores.Count), out int score) == Found.Value) scores.Add(score);
        return scores;
    }
}
