/*
 * Shows the time left and steps through the states of ETimeLimitState, from waiting over the
 * announcements to the end. In a running battle Refresh copies GameTimer into m_elapsedTime and
 * writes the text, PassOverMissed skips marks that lie too far back, and the switch then makes at
 * most one step per frame. While it waits, WaitForStart chooses the state that fits the clock,
 * also after Rematch. After GameEnd nothing more is done until Rematch sets the state back.
 */
namespace Vandrix;

/// <summary>The battle's clock. It announces the last minutes and seconds.</summary>
public sealed class KyBattleGuiGameTimeLimit : Singleton<KyBattleGuiGameTimeLimit>
{
    private const int HurrySeconds = 30;

    /// <summary>In seconds: who was away so long after a mark was passed is not told of it any more.</summary>
    private const float LatestAnnouncement = 3;

    public TextLabel m_txtTimeLimit = null!;
    public Tweener m_twRotate = null!;

    /// <summary>Shown, and pulsing, while time runs faster because one side holds all lands.</summary>
    public SceneObject m_goTimeSpeed = null!;
    public ColorTween m_twColor = null!;

    /// <summary>The clock's colour in its last seconds, and the beat that it gives in each.</summary>
    public Color m_hurryColor;
    public Tweener? m_twHurry;

    private Color m_calmColor;
    /// <summary>
    /// Holds the seconds left, not those gone by: Refresh copies GameTimer into it.
    /// </summary>
    private float m_elapsedTime;
    /// <summary>
    /// The second last written; -1 equals no second that Refresh can compute, so it forces the text
    /// to be written again.
    /// </summary>
    private int m_lastUpdateSec = -1;
    private ETimeLimitState m_timeLimitState;

    /// <summary>
    /// The order counts: PassOverMissed compares the states with &lt; and &gt;, so they must stand
    /// in the order in which time passes.
    /// </summary>
    private enum ETimeLimitState { Initialize, WaitGameStart, Last3Min, Last2Min, Last1Min, Last30Sec, Last10Sec, GameEnd }

    /// <summary>Switched off, it shows no time.</summary>
    public static void SetIsEnable(bool aIsEnable)
    {
        if (!IsValid) return;
        Instance.Enabled = aIsEnable;
        Instance.m_lastUpdateSec = -1;
        if (!aIsEnable) Instance.m_txtTimeLimit.Text = "--:--";
    }

    public static bool Rematch()
    {
        if (!IsValid) return false;
        Instance.m_timeLimitState = ETimeLimitState.WaitGameStart;
        Instance.m_twRotate.Enabled = false;
        return true;
    }

    /// <summary>Minutes and seconds in two digits each.</summary>
    public static string Format(int seconds) => $"{seconds / 60 % 100:00}:{seconds % 60:00}";

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_twRotate.Enabled = false;
        m_calmColor = m_txtTimeLimit.Color;
    }

    protected override void StartStep()
    {
        if (KyBattleController.IsTutorial() && !KyBattleTutorialBase.IsValid) SetIsEnable(false);
    }

    protected override void FrameStep()
    {
        if (m_timeLimitState == ETimeLimitState.GameEnd) return;
        if (m_timeLimitState == ETimeLimitState.WaitGameStart)
        {
            WaitForStart();
            return;
        }
        // Must come before PassOverMissed and the switch, which both read the m_elapsedTime that
        // it sets.
        Refresh();
        PassOverMissed();
        switch (m_timeLimitState)
        {
            case ETimeLimitState.Initialize:
                m_timeLimitState = ETimeLimitState.WaitGameStart;
                break;
            // This mark has only a voice; those at 60, 30 and 10 go through Announce, which also
            // shows a call.
            case ETimeLimitState.Last3Min when m_elapsedTime <= 120:
                m_timeLimitState = ETimeLimitState.Last2Min;
                KyAudioManager.PlaySystemVoice("vo_sys_battle_time_2min", 0, 0);
                break;
            case ETimeLimitState.Last2Min when m_elapsedTime <= 60:
                Announce(ETimeLimitState.Last1Min, "vo_sys_battle_time_1min", KyBattleGuiGameCallManager.CallLast1min);
                break;
            case ETimeLimitState.Last1Min when m_elapsedTime <= 30:
                Announce(ETimeLimitState.Last30Sec, "vo_sys_battle_time_30sec", KyBattleGuiGameCallManager.CallLast30sec);
                break;
            case ETimeLimitState.Last30Sec when m_elapsedTime <= 10:
                Announce(ETimeLimitState.Last10Sec, "vo_sys_battle_time_10sec", KyBattleGuiGameCallManager.CallLast10sec);
                break;
            case ETimeLimitState.Last10Sec when m_elapsedTime <= 0:
                TimeUp();
                break;
        }
    }

    /// <summary>Who joins late hears only the announcements that are still to come.</summary>
    private void WaitForStart()
    {
        if (!KyBattleController.IsSyncedGame) return;
        if (KyBattleController.IsCountdown || KyBattleController.IsGameRunning)
        {
            m_timeLimitState = StateAt(KyBattleController.GameTimer);
        }
        else if (KyBattleController.IsGameEnded) m_timeLimitState = ETimeLimitState.GameEnd;
    }

    /// <summary>
    /// Its limits are those of the switch in FrameStep, so a state found here waits for the next
    /// mark: 45 gives Last1Min, which ends at 30, and exactly 120 gives Last2Min.
    /// </summary>
    private static ETimeLimitState StateAt(float secondsLeft) => secondsLeft switch
    {
        > 120 => ETimeLimitState.Last3Min,
        > 60 => ETimeLimitState.Last2Min,
        > 30 => ETimeLimitState.Last1Min,
        > 10 => ETimeLimitState.Last30Sec,
        _ => ETimeLimitState.Last10Sec,
    };

    /// <summary>The clock of a player who returns jumps. The countdown still begins, with the second that it is.</summary>
    private void PassOverMissed()
    {
        // If the clock jumps from 130 to 50, 53 gives Last1Min and the marks at 120 and 60 are
        // passed in silence. If it jumps to 58, 61 gives Last2Min and the mark at 60 is still
        // announced.
        ETimeLimitState due = StateAt(m_elapsedTime + LatestAnnouncement);
        // Capped so that the step to Last10Sec is left to Announce: a jump to 5 seconds still
        // brings the countdown.
        if (due == ETimeLimitState.Last10Sec) due = ETimeLimitState.Last30Sec;
        if (m_timeLimitState is >= ETimeLimitState.Last3Min and < ETimeLimitState.Last30Sec && due > m_timeLimitState) m_timeLimitState = due;
    }

    private void Announce(ETimeLimitState next, string voice, Func<bool> call)
    {
        m_timeLimitState = next;
        KyAudioManager.PlaySystemVoice(voice, 0, 0);
        KyAudioManager.ScriptOnlyPlayLast60Last30CountDown();
        call();
    }

    private void TimeUp()
    {
        KyAudioManager.ScriptOnlyPlayEndGame();
        m_twRotate.PlayFromStart();
        m_txtTimeLimit.Text = Format(0);
        KyAudioManager.PlaySe("se_game_cutin_gamefinish00", 0, 0, false, false);
        m_timeLimitState = ETimeLimitState.GameEnd;
    }

    private void Refresh()
    {
        m_elapsedTime = KyBattleController.GameTimer;
        // Rounded up, so 29.2 shows as 00:30 and 00:00 appears only when no time is left; below
        // zero it stays at 0.
        int seconds = Math.Max(0, (int)MathF.Ceiling(m_elapsedTime));
        // What follows runs once per whole second, which gives the hurry beat its rhythm.
        if (seconds == m_lastUpdateSec) return;
        m_lastUpdateSec = seconds;
        m_txtTimeLimit.Text = Format(seconds);
        bool isHurry = seconds <= HurrySeconds && KyBattleController.IsGameRunning;
        m_txtTimeLimit.Color = isHurry ? m_hurryColor : m_calmColor;
        if (isHurry) KyGameUtility.PlayTweenBegining(m_twHurry, true);
        ShowTimeSpeed(KyBattleController.IsEnableTimeAfterConquered());
    }

    private void ShowTimeSpeed(bool isFast)
    {
        if (isFast == m_goTimeSpeed.ActiveSelf) return;
        m_goTimeSpeed.SetActive(isFast);
        m_twColor.SetCurrentValueToStart();
        if (isFast) m_twColor.PlayFromStart();
        else m_twColor.Enabled = false;
    }
}
