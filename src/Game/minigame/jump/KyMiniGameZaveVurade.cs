using System.Collections;

namespace Vandrix;

/// <summary>The jump game: the world scrolls by, and the hero jumps over it until it is pushed out of the picture.</summary>
public sealed partial class KyMiniGameZaveVurade : KyMiniGameBase
{
    public enum State { WaitStart, Game, GameOver, Ranking }

    /// <summary>A kind of enemy.</summary>
    [TemplateRecord]
    public sealed class EnemyInfo
    {
        public SceneObject template = null!;
        public float probability;
    }

    /// <summary>The copies of a kind of enemy.</summary>
    public sealed class EnemyWork
    {
        public List<KyMiniGameZaveVuradeEnemy> enemys = [];
        public int useCount, useIndex;
    }

    /// <summary>One place of the ranking.</summary>
    public sealed class ScoreWork
    {
        public int score;
    }

    private const int MAX_RANKING_COUNT = 5, MAX_BLOCK_COUNT = 10, MAX_ENEMY_COUNT = 3;

    /// <summary>In fixed steps: how long "game over" is shown, and the ranking, and the ranking at least.</summary>
    private const int GameOverSteps = 121, RankingSteps = 180, FewestRankingSteps = 30;

    /// <summary>Seconds in which the new entry of the ranking fades out and in.</summary>
    private const float BlinkTime = 1.5f;

    public RectTransform m_floorBlockImageTrans = null!, m_StageRootTrans = null!, m_EnemyRootTrans = null!;
    public KyMiniGameZaveVuradeHero m_hero = null!;
    public int m_addScorePerFrame = 1;
    public ScoreText m_textScore = null!;
    public TextLabel m_textHiScore = null!;
    public List<TextLabel> m_textRankingScore = [];
    public CanvasGroup m_canvasGroupTitle = null!;
    public SceneObject? m_textDemoPlay;
    public SceneObject m_textPressAnyKeyToStart = null!, m_textGameOver = null!, m_textRanking = null!;

    private int m_score, m_hiscore;
    private List<ScoreWork> m_scoreList = [];

    /// <summary>The row of the last game's score; -1 for none.</summary>
    private int m_nameEntryRank = -1;
    private float m_NameEntryTimer;
    private bool m_isNameEntryEnd;
    private Tweener[] m_titleTweeners = [];
    private State m_state;
    private int m_stateCounter;
    private IEnumerator? m_routine;

    public State CurrentState => m_state;
    public int Score => m_score;

    public override void onEnable()
    {
        if (m_routine is not null) StartRoutine(m_routine);
    }

    public override void onFixedUpdate(float dt)
    {
        if (m_state == State.WaitStart)
        {
            if (IsTrigOffAny && m_textPressAnyKeyToStart.ActiveSelf) StartGame();
        }
        else if (m_state == State.Game) UpdateGame(dt);
        else if (m_state == State.GameOver)
        {
            UpdateHero(dt);
            if (++m_stateCounter >= GameOverSteps) ShowRanking();
        }
        else
        {
            UpdateNameEntry(dt);
            m_stateCounter++;
            if (m_stateCounter > (m_isNameEntryEnd ? FewestRankingSteps : RankingSteps)) ResetGame();
        }
    }

    protected override void StartStep()
    {
        m_lastCreateWallPos = m_startCreatePos;
        m_scoreList = KySave.LoadZaveVuradeRanking();
        m_titleTweeners = m_canvasGroupTitle.GetComponents<Tweener>();
        CreatePools();
        if (m_textDemoPlay != null) m_textDemoPlay!.SetActive(false);
        EnableTitle();
        m_textGameOver.SetActive(false);
        m_textRanking.SetActive(false);
    }

    private void StartGame()
    {
        m_state = State.Game;
        m_textPressAnyKeyToStart.SetActive(false);
        m_routine = StateHideTitle();
        StartRoutine(m_routine);
        KyAudioManager.PlaySe("se_ui_game_start00");
    }

    private void UpdateGame(float dt)
    {
        UpdateObj(dt);
        UpdateHero(dt);
        m_score += m_addScorePerFrame;
        m_textScore.Show(m_score);
        if (!m_hero.IsDead) return;
        m_textGameOver.SetActive(true);
        m_state = State.GameOver;
        m_stateCounter = 0;
        UpdateRankingWork();
        KyAudioManager.PlaySe("se_ui_game_over00");
    }

    private void UpdateHero(float dt)
    {
        m_hero.IsPressJump = IsPressA;
        m_hero.onUpdate(dt);
    }

    private void ShowRanking()
    {
        m_stateCounter = 0;
        m_textGameOver.SetActive(false);
        m_textRanking.SetActive(true);
        m_isNameEntryEnd = false;
        m_NameEntryTimer = 0;
        m_state = State.Ranking;
    }

    private void EnableTitle()
    {
        m_routine = null;
        StopAllRoutines();
        m_canvasGroupTitle.SceneObject.SetActive(true);
        foreach (Tweener tweener in m_titleTweeners) tweener.Sample(0, finished: false);
        m_textPressAnyKeyToStart.SetActive(true);
    }

    private IEnumerator StateHideTitle()
    {
        while (m_canvasGroupTitle.Alpha > 0)
        {
            m_canvasGroupTitle.Alpha -= KyGameTimer.System.unscaledDeltaTime;
            yield return null;
        }
        m_canvasGroupTitle.Alpha = 0;
        m_canvasGroupTitle.SceneObject.SetActive(false);
    }

    /// <summary>A score that is as good as another one comes after it.</summary>
    private void UpdateRankingWork()
    {
        int place = m_scoreList.FindIndex(entry => entry.score < m_score);
        if (place < 0) place = m_scoreList.Count;
        bool isEntry = place < MAX_RANKING_COUNT;
        m_nameEntryRank = isEntry ? place : -1;
        if (isEntry)
        {
            m_scoreList.Insert(place, new ScoreWork { score = m_score });
            if (m_scoreList.Count > MAX_RANKING_COUNT) m_scoreList.RemoveRange(MAX_RANKING_COUNT, m_scoreList.Count - MAX_RANKING_COUNT);
        }
        for (int row = 0; row < Math.Min(m_textRankingScore.Count, MAX_RANKING_COUNT); row++)
        {
            m_textRankingScore[row].Text = ScoreLine(row < m_scoreList.Count ? m_scoreList[row].score : 0);
            SetOpacity(m_textRankingScore[row], 1);
        }
        if (isEntry) KySave.SaveZaveVuradeRanking(m_scoreList);
    }

    private void UpdateNameEntry(float dt)
    {
        m_NameEntryTimer += dt;
        if (m_nameEntryRank >= 0 && m_nameEntryRank < m_textRankingScore.Count)
            SetOpacity(m_textRankingScore[m_nameEntryRank], MathF.Abs(MathF.Cos(MathF.PI * (m_NameEntryTimer % BlinkTime) / BlinkTime)));
        if (IsTrigOffAny) m_isNameEntryEnd = true;
    }

    private void ResetGame()
    {
        if (m_score > m_hiscore)
        {
            m_textHiScore.Text = $"{KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MINIGAME_HIGH_SCORE)} {ScoreLine(m_score)}";
            m_hiscore = m_score;
        }
        m_score = 0;
        m_textScore.Show(0);
        ClearStage();
        if (m_textDemoPlay != null) m_textDemoPlay!.SetActive(false);
        EnableTitle();
        KyGameUtility.PlayTweenListBegining(m_titleTweeners, forward: true);
        m_textGameOver.SetActive(false);
        m_textRanking.SetActive(false);
        m_hero.ResetGame();
        m_state = State.WaitStart;
    }

    private static string ScoreLine(int score) => Sbt.ToString(score, 6, allowOverDigit: true);
    private static void SetOpacity(TextLabel label, float alpha) => label.Color = label.Color with { A = alpha };
}
