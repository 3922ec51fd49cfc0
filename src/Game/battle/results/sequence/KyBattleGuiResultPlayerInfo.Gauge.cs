/*
 * Fills the experience gauge with one entry after another while each entry's text opens and
 * closes. Show sets the start and the goal; Advance lets Fill move the gauge and opens the next
 * text once the last has closed. Two states run side by side: m_fillState for the gauge, and
 * m_descriptionState for the text, which OnDescriptionMoved moves on when its tweens end.
 * ShowLevel sets the thresholds that ShowExp and Fill reckon with, so it goes first when the level
 * changes.
 */
namespace Vandrix;

/// <summary>The gauge, and the words for the entry that fills it.</summary>
public sealed partial class KyBattleGuiResultPlayerInfo
{
    private const int MostEntries = 7;

    /// <summary>What the made-up entries are drawn from; their ids count from 1.</summary>
    private static readonly (EBattleExpType Type, float Value, string Text)[] s_samples =
    [
        (EBattleExpType.Add, 100, "バトルボーナス + 100\n（あと4回, 毎日0時にリセット）"),
        (EBattleExpType.Add, 20, "勝利ボーナス +20\n（あと2回, 毎日0時にリセット）"),
        (EBattleExpType.Add, 20, "XXXXXXXさん初招待ボーナス +20\n （あと9回, 毎日0時にリセット）"),
        (EBattleExpType.Add, 20, "フレンドボーナス +20\n（あと3回, 毎日0時にリセット）"),
        (EBattleExpType.Scale, 3.5f, "イベントボーナス x3.5\n（あと1回, 毎日0時にリセット）"),
    ];

    private List<KyBattleResultExpDetail> m_expDetailList = [];
    private EExpFillState m_fillState;
    private EDescriptionState m_descriptionState;
    private int m_descriptionIndex;
    private float m_elapsedTimeExpFill;
    private int m_heroId;

    /// <summary>Before the battle, as shown now, and after it.</summary>
    private int m_startLevel, m_elapsedLevel, m_goalLevel;
    private long m_startExp, m_getExp, m_goalExp;

    /// <summary>Where the present entry began, and between which thresholds the shown level lies.</summary>
    private long m_processingStartExp, m_currentLevelExp, m_nextLevelupExp;

    public enum EExpFillState { None, Filling, Complete }

    public enum EDescriptionState { None, Opening, Running, Closeing }

    /// <summary>
    /// After the last entry has filled, the index equals the list's count, so Advance checks it
    /// before asking for the text.
    /// </summary>
    private string Description => s_samples[m_expDetailList[m_descriptionIndex].Id - 1].Text;

    private static KyBattleResultExpDetail MakeUpEntry(int _)
    {
        int index = Randoms.Range(0, s_samples.Length);
        return new KyBattleResultExpDetail { Id = index + 1, Type = s_samples[index].Type, BaseValue = s_samples[index].Value };
    }

    private void Show()
    {
        if (KyBattlePlayerManager.GetBattlePlayerOwner() is not { } player) return;
        m_heroId = player.GetHeroId();
        m_processingStartExp = m_startExp = player.m_playerInfoLink?.user?.exp ?? 0;
        m_startLevel = KyBattleResultExp.GetLevelHero(m_heroId, m_startExp);
        ShowLevel(m_startLevel);
        ShowExp(m_startExp);

        // The upper bound is exclusive, so there are 1 to 7 entries. There must be at least one,
        // because Description reads the first just below.
        m_expDetailList =
            [.. Enumerable.Range(0, Randoms.Range(1, MostEntries + 1)).Select(MakeUpEntry).OrderBy(static entry => entry.Type)];
        m_descriptionIndex = 0;
        m_descriptionState = EDescriptionState.None;
        m_txtDescription.Text = Description;
        // The list goes through CalcGetExp before Fill reads the entries' CalcedValue, which
        // MakeUpEntry does not set.
        m_getExp = KyBattleResultExp.CalcGetExp(m_expDetailList);
        m_goalExp = m_startExp + m_getExp;
        m_goalLevel = KyBattleResultExp.GetLevelHero(m_heroId, m_goalExp);
        m_elapsedTimeExpFill = 0;
        m_txtNextButton.Text = SkipText;
        m_fillState = EExpFillState.Filling;

        m_twTarget.SetIsTargetActive(true);
        m_twGroupList.Play(OpeningGroup, true);
        // Without a gain there is nothing to fill, so the end is shown at once. This comes last,
        // because it replaces the skip text and the Filling state set above.
        if (m_getExp <= 0) EndFilling();
    }

    private void Advance(float dt)
    {
        if (m_fillState == EExpFillState.Filling) Fill(dt);
        // A new text waits until the old one has closed and the state is None, so that the words
        // change out of sight.
        if (m_descriptionState != EDescriptionState.None || m_descriptionIndex >= m_expDetailList.Count) return;
        m_txtDescription.Text = Description;
        Play(m_twTargetDescription, m_twDescription);
        m_descriptionState = EDescriptionState.Opening;
    }

    private void Fill(float dt)
    {
        m_elapsedTimeExpFill += dt;
        float gain = m_expDetailList[m_descriptionIndex].CalcedValue;
        // The eased part becomes a double before the sum. A long plus a float would be a float
        // with about 7 digits, and large amounts of experience would move in jumps.
        double exp = m_processingStartExp + (double)Easing.Get(m_easeGaugeUp, 0, gain,
            MathF.Min(m_elapsedTimeExpFill / m_durationGaugeUp, 1));
        // The level is looked up, not raised by one, so passing several thresholds in one frame
        // still lands on the level for that experience.
        if ((long)exp >= m_nextLevelupExp)
        {
            ShowLevel(KyBattleResultExp.GetLevelHero(m_heroId, (long)exp));
            Play(m_twTargetLevelUp, m_twLevelUp);
        }
        ShowExp(exp);
        if (m_elapsedTimeExpFill < m_durationGaugeUp) return;

        if (++m_descriptionIndex == m_expDetailList.Count)
        {
            EndFilling();
            return;
        }
        // The fraction is cut off, so a gain of 70.5 moves the next start by 70; EndFilling shows
        // m_goalExp in the end, whatever was lost on the way.
        m_processingStartExp += (long)gain;
        m_elapsedTimeExpFill = 0;
        // Sends the text away. When its tweens end, OnDescriptionMoved sets None, and Advance can
        // open the next one.
        m_twDescription.Play(false);
        m_descriptionState = EDescriptionState.Closeing;
    }

    /// <summary>
    /// Reached from the last entry, from a skip, or when there is no gain. It shows the goal
    /// outright, so each way ends with the same level and experience.
    /// </summary>
    private void EndFilling()
    {
        ShowLevel(m_goalLevel);
        ShowExp(m_goalExp);
        m_txtNextButton.Text = NextText;
        Play(m_twtgtButtonNav, m_twgrpButtonNavi);
        m_fillState = EExpFillState.Complete;
    }

    private void OnDescriptionMoved()
    {
        if (m_descriptionState == EDescriptionState.Opening) m_descriptionState = EDescriptionState.Running;
        else if (m_descriptionState == EDescriptionState.Closeing)
        {
            m_twTargetDescription.SetIsTargetActive(false);
            m_descriptionState = EDescriptionState.None;
        }
    }

    private void ShowLevel(int level)
    {
        m_elapsedLevel = level;
        m_currentLevelExp = KyBattleResultExp.GetCurrentLevelNeedExpHero(m_heroId, m_elapsedLevel);
        m_nextLevelupExp = KyBattleResultExp.GetCurrentLevelNeedExpHero(m_heroId, m_elapsedLevel + 1);
        m_txtPlayerLevel.Text = $"{m_elapsedLevel}";
    }

    private void ShowExp(double exp)
    {
        // The gauge covers the present level, the text the whole amount: with thresholds of 1000
        // and 1500, 1250 fills half and reads 1250 / 1500.
        m_imgExpGauge.FillAmount = (float)((exp - m_currentLevelExp) / (m_nextLevelupExp - m_currentLevelExp));
        m_txtExp.Text = $"{(long)exp} / {m_nextLevelupExp}";
    }
}
