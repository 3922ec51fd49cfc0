using StringBufferTemporary;
using static Vandrix.MASTER_DIZEZIVER_ID;

namespace minigame.dizeZiver;

/// <summary>What is told while a song is played: its title, the score, the combo and the gauge.</summary>
public sealed class KyMiniGameDizeZiverUIController : Component
{
    private const int ScoreDigits = 6, ComboDigits = 3;

    /// <summary>The sign of a difficulty.</summary>
    [TemplateRecord]
    public sealed class Difficulty
    {
        public SceneObject Root = null!;
        public Image? Icon;
        public TextLabel Text = null!;

        public void SetActive(bool isActive) => Root.SetActive(isActive);
    }

    public TextLabel musicTitle = null!;

    /// <summary>Easy, normal and hard.</summary>
    public Difficulty[] difficultyList = [];
    public TextLabel currentScore = null!, maxScore = null!, comboCount = null!;

    /// <summary>The whole gauge, and what hides its empty part.</summary>
    public RectTransform gaugeMain = null!, gaugeCover = null!;
    public SceneObject[] bgObjects = [];
    private float gaugeWidth;

    public void Initialize()
    {
        gaugeWidth = gaugeMain.Rect.Width;
        musicTitle.Text = "";
        TEXT_ID_DIZEZIVER[] names =
            [TEXT_ID_DIZEZIVER.TX_DIZEZIVER_EASY, TEXT_ID_DIZEZIVER.TX_DIZEZIVER_NORMAL, TEXT_ID_DIZEZIVER.TX_DIZEZIVER_HARD];
        for (int i = 0; i < difficultyList.Length; i++)
        {
            difficultyList[i].SetActive(false);
            difficultyList[i].Text.Text = KyMasterDataText.GetText(names[i]);
        }
        foreach (SceneObject background in bgObjects) background.SetActive(false);
        SetCombo(0);
        SetGauge(0);
        SetScore(0);
    }

    public void SetFixedText(string name, MASTER_DIZEZIVER_ID difficulty)
    {
        musicTitle.Text = name;
        if (IndexOf(difficulty) is not (>= 0 and var index)) return;
        for (int i = 0; i < difficultyList.Length; i++) difficultyList[i].SetActive(i == index);
        KyMasterDataAllRecord scores = KyMasterDataAll.GetById(vdx_Param_All_ID.MINIGAME_DIZEZIVER_MAX_SCORE)!;
        float most = index switch { 0 => scores.param1, 1 => scores.param2, _ => scores.param3 };
        maxScore.Text = "/" + ((int)most).ToStringBySbt(ScoreDigits);
    }

    public void SetBg(MASTER_DIZEZIVER_ID difficulty)
    {
        if (IndexOf(difficulty) is not (>= 0 and var index)) return;
        for (int i = 0; i < bgObjects.Length; i++) bgObjects[i].SetActive(i == index);
    }

    public void SetCombo(int combo) => comboCount.Text = combo.ToStringBySbt(ComboDigits);
    public void SetScore(float score) => currentScore.Text = ((int)score).ToStringBySbt(ScoreDigits);

    public void SetGauge(float percent) =>
        gaugeCover.SizeDelta = gaugeCover.SizeDelta with { X = gaugeWidth * (1 - Math.Clamp(percent, 0, 1)) };

    public void OnFinish() { }

    private static int IndexOf(MASTER_DIZEZIVER_ID difficulty) => difficulty switch
    {
        LEVEL_YWI_AS_EASY => 0,
        LEVEL_NMN_AS_NORMAL => 1,
        LEVEL_TYI_AS_HARD => 2,
        _ => -1,
    };
}
