/*
 * Shows the heart as a plain hint or as a small timing game. BeginTapGame shows the bar and runs
 * PlayHeart, which slides the heart and checks the flag set by Tap; a hit goes on to ShowHit,
 * which hides the bar and ends the game, while a miss waits until ResetTapFailed is called. Run
 * keeps longer steps in one field per kind, and ResumeHeart starts the kept ones again. A field
 * set back to null also tells the other steps that its routine is over. TakeHeartTweens has to run
 * before tweens are played.
 */
using System.Collections;

namespace Vandrix;

// The heart below the text: it asks for a tap, or slides along its bar and wants to be met at the end.
public sealed partial class KyMiniGameLoveVandrixMessageWindow
{
    private const int HEARTFRAME_TWEENID_SHOW = 0, HEARTFRAME_TWEENID_TAP = 1;

    /// <summary>Tweens of the hint: it appears, and then beats.</summary>
    private const int HintShow = 0, HintIdle = 9;

    public CanvasGroup? m_canvasHeart, m_canvasTap;
    public Image m_imageHeartBar = null!;

    /// <summary>Its right side is where the heart has to be met.</summary>
    public Image m_imageHeartFrame = null!;
    public Image? m_imageHeartGauge;
    public Image m_imageHeart = null!;

    /// <summary>Shown when the heart was met.</summary>
    public ClipPlayer m_animTapSuccess = null!;

    /// <summary>Units a second.</summary>
    public float m_heartSpeed = 8;

    /// <summary>From the goal, for a hit.</summary>
    public float m_safeDistance = 10;

    /// <summary>Half a heart beyond it, the heart starts again.</summary>
    public float m_heartResetX = 90;

    /// <summary>Seconds after a lock in which a miss does not count.</summary>
    public float m_waitRespawnMuteki = 1;

    private Tweener? m_tweenHeartBar;
    private Tweener[] m_tweenHeartFrame = [], m_tweenHeartTap = [];
    private IEnumerator? m_heartShowBarRoutine, m_heartHideBarRoutine, m_gameRoutine;
    /// <summary>
    /// Lets End find the routine that drives a kept enumerator.
    /// </summary>
    private readonly Dictionary<IEnumerator, Routine> m_running = [];
    private bool m_isHeartShow, m_isGaming, m_isTapFailed, m_trgTap;
    private float m_mutekiTimer, m_heartSpeedRate = 1;

    public bool IsGaming => m_isGaming;

    /// <summary>It waits until the lock after a miss is over.</summary>
    public bool IsTapFailed => m_isTapFailed;

    private float HeartX
    {
        get => m_imageHeart.RectTransform.AnchoredPosition.X;
        set => m_imageHeart.RectTransform.AnchoredPosition = m_imageHeart.RectTransform.AnchoredPosition with { X = value };
    }

    /// <summary>
    /// Only leaves a mark; PlayHeart reads it at its next step, so several taps before that count
    /// as one.
    /// </summary>
    public void Tap() => m_trgTap = true;
    public void ResetTapFailed() => m_isTapFailed = false;
    public void SetHeartSpeed(float aSpeed) => m_heartSpeed = aSpeed;
    public void SetSafeDistance(float aDist) => m_safeDistance = aDist;

    /// <summary>Only the hint that a tap leads on.</summary>
    public void ShowHeartOnly()
    {
        // The flag stands for hint and bar alike, so HideHeartBar must come before one replaces
        // the other.
        if (m_isHeartShow) return;
        m_isHeartShow = true;
        SetAlpha(m_canvasHeart, 0);
        ResetBar();
        Run(ref m_heartShowBarRoutine, ShowHint());
    }

    public void ShowHeartBar(bool aIsShow)
    {
        if (m_isHeartShow == aIsShow) return;
        m_isHeartShow = aIsShow;
        if (aIsShow)
        {
            KyGameUtility.StopTweenListGroup(m_tweenHeartTap, HintShow);
            SetAlpha(m_canvasTap, 0);
            // A hide still under way would lower the alpha again and, at its end, stop the new
            // show routine.
            End(ref m_heartHideBarRoutine);
            Run(ref m_heartShowBarRoutine, ShowBar());
        }
        else
        {
            KyGameUtility.StopTweenListGroup(m_tweenHeartFrame, HEARTFRAME_TWEENID_TAP);
            Run(ref m_heartHideBarRoutine, HideBar());
        }
    }

    public void HideHeartBar() => ShowHeartBar(false);

    public void BeginTapGame(float aSpeedRate)
    {
        ShowHeartBar(true);
        m_isGaming = true;
        m_isTapFailed = false;
        // No grace time at the start, so the first miss counts.
        m_mutekiTimer = 0;
        m_heartSpeedRate = aSpeedRate;
        Run(ref m_gameRoutine, PlayHeart());
    }

    private static void SetAlpha(CanvasGroup? group, float alpha)
    {
        if (group != null) group!.Alpha = alpha;
    }

    private void TakeHeartTweens()
    {
        m_tweenHeartBar = m_imageHeartBar.GetComponent<Tweener>();
        m_tweenHeartFrame = m_imageHeartFrame.GetComponents<Tweener>();
        m_tweenHeartTap = m_canvasTap == null ? [] : m_canvasTap!.GetComponentsInChildren<Tweener>(includeInactive: true);
    }

    private void ResetHeart()
    {
        if (m_imageHeartGauge != null) m_imageHeartGauge!.FillAmount = 0;
        SetAlpha(m_canvasHeart, 0);
        SetAlpha(m_canvasTap, 0);
        KyGameUtility.SampleTweenList(m_tweenHeartFrame, 0, isFinished: false, HEARTFRAME_TWEENID_SHOW);
        KyGameUtility.SampleTweenList(m_tweenHeartTap, 0, isFinished: false, HintShow);
        m_isHeartShow = m_isGaming = m_isTapFailed = m_trgTap = false;
        End(ref m_heartShowBarRoutine);
        End(ref m_heartHideBarRoutine);
        End(ref m_gameRoutine);
    }

    private void ResumeHeart()
    {
        // The new handle replaces the old one, so End stops the routine that runs now.
        foreach (IEnumerator? steps in (IEnumerator?[])[m_heartShowBarRoutine, m_heartHideBarRoutine, m_gameRoutine])
            if (steps is not null) m_running[steps] = StartRoutine(steps);
    }

    /// <summary>Starts what is kept until it ends, so that it can go on after the console was hidden.</summary>
    private void Run(ref IEnumerator? kept, IEnumerator steps)
    {
        // One routine per field: the earlier one is stopped. The field is set before the start, so
        // steps that end at once can clear it.
        End(ref kept);
        kept = steps;
        m_running[steps] = StartRoutine(steps);
    }

    private void End(ref IEnumerator? kept)
    {
        if (kept is not null && m_running.Remove(kept, out Routine? routine)) routine.Stop();
        kept = null;
    }

    private void ResetBar()
    {
        if (m_tweenHeartBar != null) m_tweenHeartBar!.Sample(0, finished: false);
        KyGameUtility.SampleTweenList(m_tweenHeartFrame, 0, isFinished: false, HEARTFRAME_TWEENID_SHOW);
    }

    private IEnumerator ShowHint()
    {
        KyGameUtility.SampleTweenList(m_tweenHeartTap, 0, isFinished: false, HintShow);
        KyGameUtility.StopTweenListGroup(m_tweenHeartTap, HintIdle);
        KyGameUtility.SampleTweenList(m_tweenHeartTap, 0, isFinished: false, HintIdle);
        KyGameUtility.PlayTweenListGroupBegining(m_tweenHeartTap, forward: true, HintShow);
        while (KyGameUtility.IsPlayingTweenListGroup(m_tweenHeartTap, HintShow)) yield return null;
        KyGameUtility.PlayTweenListGroupBegining(m_tweenHeartTap, forward: true, HintIdle);
        m_heartShowBarRoutine = null;
    }

    private IEnumerator ShowBar()
    {
        ResetBar();
        SetAlpha(m_canvasHeart, 1);
        if (m_imageHeartGauge != null) m_imageHeartGauge!.FillAmount = 0;
        KyGameUtility.PlayTweenBegining(m_tweenHeartBar, forward: true);
        KyGameUtility.PlayTweenListGroupBegining(m_tweenHeartFrame, forward: true, HEARTFRAME_TWEENID_SHOW);
        while (m_tweenHeartBar != null && m_tweenHeartBar!.Enabled) yield return null;
        while (KyGameUtility.IsPlayingTweenListGroup(m_tweenHeartFrame, HEARTFRAME_TWEENID_SHOW)) yield return null;
        m_heartShowBarRoutine = null;
    }

    private IEnumerator HideBar()
    {
        while (true)
        {
            // From full alpha the bar takes half a second and the hint a quarter; a missing canvas
            // counts as 0 and holds nothing up.
            float bar = m_canvasHeart == null ? 0 : MathF.Max(0, m_canvasHeart!.Alpha - 2 * FrameTime);
            float hint = m_canvasTap == null ? 0 : MathF.Max(0, m_canvasTap!.Alpha - 4 * FrameTime);
            SetAlpha(m_canvasHeart, bar);
            SetAlpha(m_canvasTap, hint);
            if (bar <= 0 && hint <= 0) break;
            yield return null;
        }
        End(ref m_heartShowBarRoutine);
        m_heartHideBarRoutine = null;
    }

    private IEnumerator PlayHeart()
    {
        while (m_heartShowBarRoutine is not null) yield return null;
        // Taps made while the bar was appearing do not count.
        m_trgTap = false;
        // Read once, so SetHeartSpeed does not change a heart already sliding: 8 units with a rate
        // of 1.5 give 12 a second.
        float start = HeartX, before = start, speed = m_heartSpeed * m_heartSpeedRate;
        // For a frame at 60 that is 20 wide, the goal is 70.
        float goal = m_imageHeartFrame.RectTransform.AnchoredPosition.X + m_imageHeartFrame.RectTransform.Rect.Width / 2;
        float end = m_heartResetX + m_imageHeart.RectTransform.Rect.Width / 2;
        bool startsAgain = false;
        while (true)
        {
            float x = HeartX;
            m_mutekiTimer = MathF.Max(0, m_mutekiTimer - FrameTime);
            if (m_trgTap)
            {
                // A hit is near the goal on either side, or a last step that jumped over it. With
                // the goal at 70 and a distance of 10, 62 hits and 58 misses; a step from 55 to 85
                // ends 15 away but passed the goal, so it hits.
                if (MathF.Abs(goal - x) <= m_safeDistance || (before < goal && goal < x))
                {
                    // Run stops this routine and puts ShowHit in its field, so nothing may follow
                    // but the break.
                    Run(ref m_gameRoutine, ShowHit(start));
                    yield break;
                }
                // Within the grace time a miss only clears the mark, and the heart slides on.
                if (m_mutekiTimer <= 0)
                {
                    // Back to the start, where the heart stands until ResetTapFailed; only then
                    // does the grace time begin.
                    HeartX = x = start;
                    startsAgain = false;
                    m_isTapFailed = true;
                    while (m_isTapFailed) yield return null;
                    m_mutekiTimer = m_waitRespawnMuteki;
                }
                // Also drops taps made during the lock.
                m_trgTap = false;
            }
            before = x;
            // The heart is shown beyond the end for one frame before it goes back: with the end at
            // 100, 99 plus 2 gives 101, and the next frame is at the start.
            x = startsAgain ? start : x + speed * FrameTime;
            startsAgain = x >= end;
            HeartX = x;
            yield return null;
        }
    }

    private IEnumerator ShowHit(float start)
    {
        HeartX = start;
        if (m_imageHeartGauge != null) m_imageHeartGauge!.FillAmount = 1;
        KyAudioManager.PlaySe("se_ui_game_heart00");
        m_animTapSuccess.SceneObject.SetActive(true);
        m_animTapSuccess.Rewind();
        m_animTapSuccess.Play();
        while (m_animTapSuccess.IsPlaying) yield return null;
        m_animTapSuccess.SceneObject.SetActive(false);
        ShowHeartBar(false);
        while (m_heartHideBarRoutine is not null) yield return null;
        // Comes last, so IsGaming stays true until the bar has faded.
        m_isGaming = m_isTapFailed = false;
        m_gameRoutine = null;
    }
}
