/*
 * Runs the score label through a loop of three states. In Wait, FrameStep compares the real score
 * with the last one counted and hands a difference to a popup; in Emit it does nothing until the
 * popup calls BeginCountUp; in CountUp it eases the number to the goal and returns to Wait.
 */
namespace Vandrix;

/// <summary>The local player's score: each gain pops up, then the number counts up to it.</summary>
public sealed class KyBattleGuiHeroScore : Singleton<KyBattleGuiHeroScore>
{
    private const int PopupCount = 2, SixDigits = 1_000_000;
    private static readonly Color s_counting = new(1, 0.773f, 0.247f);

    public TextLabel m_txtScore = null!;
    public float m_durationCountUp = 0.5f;
    public Ease m_easeType = Ease.InCirc;
    public SceneObject m_pfbScorePoup = null!;

    private readonly List<KyBattleGuiScorePopup> m_scorePopupList = [];
    private int m_scorePupupIndex;
    private KyBattlePlayer? m_battlePlayerOwnerLink;
    private ECountUpState m_countUpState;
    private int m_lastScore, m_countUpGoalPoint, m_countUpStartPoint;
    private float m_elapsedTime;
    /// <summary>
    /// No score shown yet; -1 differs from 0, so the first Show writes its text.
    /// </summary>
    private int m_shown = -1;

    public enum ECountUpState { Wait, Emit, CountUp }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        Show(0, Color.White);
        for (int i = 0; i < PopupCount; i++) m_scorePopupList.Add(Copy(m_pfbScorePoup, Transform).GetComponent<KyBattleGuiScorePopup>()!);
    }

    protected override void FrameStep()
    {
        if (!KyBattleUtility.IsBattleRunning()) return;
        m_battlePlayerOwnerLink ??= KyBattlePlayerManager.GetBattlePlayerOwner();
        if (m_battlePlayerOwnerLink is null || KyBattleGuiFooter.IsSlideOut()) return;
        // m_lastScore moves only when a count ends, so points won meanwhile are not lost. From 100
        // to 150 emits 50; if the score reaches 180 during the count, the next Wait emits 30.
        if (m_countUpState == ECountUpState.Wait) EmitGain(m_battlePlayerOwnerLink.m_battlePlayerScore.BattleScore() - m_lastScore);
        else if (m_countUpState == ECountUpState.CountUp) CountUp();
    }

    private void EmitGain(int gain)
    {
        if (gain == 0) return;
        m_countUpState = ECountUpState.Emit;
        m_scorePupupIndex = YbUtility.LimitLoopIndex(0, PopupCount - 1, m_scorePupupIndex + 1);
        m_scorePopupList[m_scorePupupIndex].EmitScore(gain, BeginCountUp);
    }

    private void BeginCountUp(int gain)
    {
        m_countUpState = ECountUpState.CountUp;
        m_countUpStartPoint = m_lastScore;
        m_countUpGoalPoint = m_lastScore + gain;
    }

    private void CountUp()
    {
        m_elapsedTime += KyGameTimer.Game.deltaTime;
        if (m_elapsedTime < m_durationCountUp)
        {
            Show((int)Easing.Get(m_easeType, m_countUpStartPoint, m_countUpGoalPoint, m_elapsedTime / m_durationCountUp), s_counting);
            return;
        }
        Show(m_countUpGoalPoint, Color.White);
        m_lastScore = m_countUpGoalPoint;
        m_elapsedTime = 0;
        m_countUpState = ECountUpState.Wait;
    }

    private void Show(int score, Color color)
    {
        // Set before the early return, because the last counting step may already show the goal's
        // number and still has to turn white.
        m_txtScore.Color = color;
        if (score == m_shown) return;
        m_shown = score;
        // Keeps the last six digits and pads with zeros: 1,234,567 shows 234567, and 50 shows
        // 000050.
        m_txtScore.Text = $"{score % SixDigits:000000}";
    }
}
