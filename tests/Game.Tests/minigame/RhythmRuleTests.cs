using minigame.dizeZiver;
using static Vandrix.MASTER_DIZEZIVER_ID;

namespace Game.Tests;

public sealed class RhythmRuleTests
{
    [Test]
    public void Notes_and_rests_share_their_bar()
    {
        List<KyMasterDataDizeZiverChartDataRecord> records =
        [
            Record(SET_BPM, 120), Record(SET_BEAT, 4, 4),
            Record(SET_BAR), Note(0, NOTE_TYPE_SHORT), Note(0, 0), Note(NOTE_TYPE_SHORT, 0), Note(NOTE_TYPE_SHORT, NOTE_TYPE_SHORT),
            Record(SET_BAR), Record(SET_BPM, 60), Note(0, NOTE_TYPE_LONG_START), Note(0, NOTE_TYPE_LONG_END),
            Record(SET_BAR), Note(0, NOTE_TYPE_SHORT),
        ];
        var chart = new KyMiniGameDizeZiverChartData();
        chart.CreateChartData(ref records);

        Assert.That(chart.Notes.ConvertAll(static note => (note.BarIdx, MathF.Round(note.SpawnTime + 1 / 60f, 3), note.Button)), Is.EqualTo(new[]
        {
            (1, 0f, NOTE_BTN_A), (1, 1f, NOTE_BTN_B), (1, 1.5f, NOTE_BTN_AB), (2, 2f, NOTE_BTN_A), (2, 4f, NOTE_BTN_A),
        }));
        Assert.That((chart.TotalBars, chart.TotalTime, chart.TotalNotes, chart.Bpm), Is.EqualTo((3, 6f, 4, 60)),
            "the last mark only ends the chart");
    }

    [Test]
    public void A_best_score_never_sinks_and_a_cleared_song_stays_so()
    {
        var list = new ScoreDataList();
        list.SetScoreData(new ScoreData { MusicId = 1, Difficulty = "EASY", Score = 800, Cleared = true });
        list.SetScoreData(new ScoreData { MusicId = 1, Difficulty = "EASY", Score = 500 });
        list.SetScoreData(new ScoreData { MusicId = 1, Difficulty = "HARD", Score = 70 });

        Assert.That(list.GetScoreDataListMusic(1).ConvertAll(static data => (data.Difficulty, data.Score, data.Cleared)), Is.EqualTo(new[]
        {
            ("EASY", 800, true), ("HARD", 70, false),
        }));
        Assert.That((list.CleardChart(1, "EASY"), list.CleardChart(1, "HARD"), list.CleardChart(2, "EASY")),
            Is.EqualTo((true, false, false)));
    }

    private static KyMasterDataDizeZiverChartDataRecord Record(MASTER_DIZEZIVER_ID command, int first = 0, int second = 0) =>
        new() { command = (int)command, param1 = first, param2 = second };

    /// <summary>Lane B stands first.</summary>
    private static KyMasterDataDizeZiverChartDataRecord Note(MASTER_DIZEZIVER_ID b, MASTER_DIZEZIVER_ID a) =>
        Record(SET_NOTE, (int)b, (int)a);
}
