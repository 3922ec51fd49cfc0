using static Vandrix.MASTER_DIZEZIVER_ID;

namespace minigame.dizeZiver;

// Score, combo and gauge.
public sealed partial class KyMiniGameDizeZiverChartManager
{
    private int highScore, totalNotes, maxComboCnt, currentComboCnt, perfectCnt, greatCnt, missCnt;
    private float maxScore, currentScore, perfectScorePerNote, greatScorePerNote;
    private float currentGauageRate, targetGaugeRate, perfectGaugeRate, greatGaugeRate, missGaugeRate;

    /// <summary>0 to 1.</summary>
    public float CurrentGauageRate
    {
        get => currentGauageRate;
        private set => currentGauageRate = Math.Clamp(value, 0, 1);
    }

    public void OnNotesJudge(Judge judge)
    {
        float gauge = 0;
        switch (judge)
        {
            case Judge.Perfect:
                currentComboCnt++;
                perfectCnt++;
                currentScore += perfectScorePerNote;
                gauge = perfectGaugeRate;
                break;
            case Judge.Great:
                currentComboCnt++;
                greatCnt++;
                currentScore += greatScorePerNote;
                gauge = greatGaugeRate;
                break;
            case Judge.Miss:
                currentComboCnt = 0;
                missCnt++;
                gauge = missGaugeRate;
                break;
        }
        CurrentGauageRate += gauge;
        maxComboCnt = Math.Max(maxComboCnt, currentComboCnt);
        // The sum of the notes' parts may lie beside it.
        if (perfectCnt == totalNotes) currentScore = maxScore;
        uiController.SetCombo(currentComboCnt);
        uiController.SetScore(currentScore);
        uiController.SetGauge(CurrentGauageRate);
        characterController.AddFeverRate(gauge);
    }

    public void SetScoreParams(MASTER_DIZEZIVER_ID difficulty, int totalNotes)
    {
        KyMasterDataAllRecord scores = KyMasterDataAll.GetById(vdx_Param_All_ID.MINIGAME_DIZEZIVER_MAX_SCORE)!;
        KyMasterDataAllRecord goals = KyMasterDataAll.GetById(vdx_Param_All_ID.MINIGAME_DIZEZIVER_CLEAR_GAUGE_RATE)!;
        KyMasterDataAllRecord settings = KyMasterDataAll.GetById(vdx_Param_All_ID.MINIGAME_DIZEZIVER_SETTINGS)!;
        (maxScore, targetGaugeRate) = difficulty switch
        {
            LEVEL_YWI_AS_EASY => (scores.param1, goals.param1),
            LEVEL_NMN_AS_NORMAL => (scores.param2, goals.param2),
            LEVEL_TYI_AS_HARD => (scores.param3, goals.param3),
            _ => (maxScore, targetGaugeRate),
        };
        perfectScorePerNote = maxScore / totalNotes;
        greatScorePerNote = maxScore / totalNotes * 0.5f;
        greatGaugeRate = settings.param4 / totalNotes;
        perfectGaugeRate = settings.param4 / totalNotes * settings.param5;
        missGaugeRate = settings.param6;
    }

    public ClearType GetClearType() =>
        missCnt == 0 ? ClearType.FullCombo : CurrentGauageRate >= targetGaugeRate ? ClearType.Clear : ClearType.Fail;

    public ResultParam GetResult() =>
        new(GetClearType(), (int)currentScore, highScore, maxComboCnt, perfectCnt, greatCnt, missCnt);

    /// <summary>Only the gauge decides whether the next difficulty opens.</summary>
    public void SetScoreData(int musicId, string difficulty, int score, float gauge)
    {
        ScoreDataList list = KySave.LoadMiniGameDizeZiverScore();
        list.SetScoreData(new ScoreData
        {
            MusicId = musicId,
            Difficulty = difficulty,
            Score = score,
            Cleared = MathF.Ceiling(gauge * 100) / 100 >= targetGaugeRate,
        });
        KySave.SaveMiniGameDizeZiverScore(list);
    }

    private void ResetScore()
    {
        highScore = totalNotes = maxComboCnt = currentComboCnt = perfectCnt = greatCnt = missCnt = 0;
        maxScore = currentScore = perfectScorePerNote = greatScorePerNote = 0;
        CurrentGauageRate = 0;
    }
}
