/*
 * Each frame FrameStep looks at the focused player's hero and decides whether the deck is covered.
 * Measure picks the cause and returns the bar's fill together with the seconds that govern the
 * fade; null means no cause, and an open cover is hidden. FrameStep calls Show and Hide only on a
 * change of widget state, while Fade runs on every covered frame and overwrites the alpha that
 * Show has set.
 */
namespace Vandrix;

/// <summary>Covers the deck while the player can use no skill, with a bar of how long that will last.</summary>
public sealed class KyBattleGuiDeckLock : YbComponent
{
    private static readonly int[] SkillDisabledDebuffIds =
    [
        (int)MASTER_CARD_ID.SKILL_SILENT, (int)MASTER_CARD_ID.SKILL_SILENT_SUICIDE, (int)MASTER_CARD_ID.SKILL_FREEZE,
        (int)MASTER_CARD_ID.SKILL_HERO_MODE_CHANGE_ONI, (int)MASTER_CARD_ID.SKILL_HERO_TURRET_MOVE_MYSELF,
        (int)MASTER_CARD_ID.SKILL_DISABLE_ATTACK, (int)MASTER_CARD_ID.SKILL_HERO_AREA_DEAD,
    ];

    public SceneObject m_goRoot = null!;
    public Image m_imgBar = null!;
    public KyUguiTweenGroup m_twgrpRoot = new();
    public CanvasGroup m_canvasGroup = null!;
    public float m_fadeDuration = 0.3f;

    private EWidgetState m_widgetState;
    private EFadeState m_fadeState;
    private float m_elapsedTimeFadeOut;

    private enum EFadeState { None, FadeOut }

    protected override void _onAwake() => Hide();

    protected override void FrameStep()
    {
        KyBattleHero? hero = KyBattlePlayerManager.GetBattlePlayerForcus()?.m_heroLink;
        if (hero == null) return;
        if (!KyBattlePlayerManager.IsForcusPlayerSilent() || Measure(hero) is not var (bar, fadeSeconds))
        {
            if (m_widgetState == EWidgetState.Open) Hide();
            return;
        }
        if (m_widgetState == EWidgetState.Close) Show();
        m_imgBar.FillAmount = bar;
        Fade(fadeSeconds);
    }

    /// <returns>the lock fades while the seconds are few: at the end of a debuff, at the beginning of a penalty or a frozen time</returns>
    private static (float Bar, float FadeSeconds)? Measure(KyBattleHero hero)
    {
        // The first cause found wins: an input penalty goes before a debuff, and a debuff before
        // frozen time.
        if (KyBattleController.InputPenaltyTimer > 0)
            return Measure(KyBattleController.InputPenaltyTimer, KyBattleController.InputPenaltyLength);
        if (hero.GetLongestBuffDebuff(SkillDisabledDebuffIds) is { } debuff)
        {
            float left = debuff.Duration - debuff.LastTime;
            // A debuff of 4 seconds with 3 gone gives a bar of 0.25 and 1 second. One without a
            // positive duration has no end to count to, so its bar stays full and the infinite
            // seconds keep the fade from starting.
            return debuff.Duration > 0 ? (left / debuff.Duration, left) : (1, float.PositiveInfinity);
        }
        if (!KyBattleTimeScaleManager.IsFreezeTime()) return null;
        return Measure(KyBattleTimeScaleManager.Instance.m_freezeTimeTimer, KyBattleTimeScaleManager.Instance.m_freezeTimeDuration);
    }

    /// <summary>
    /// With 2 of 5 seconds left the bar is 0.4 and the fade is given 3.
    /// </summary>
    private static (float Bar, float FadeSeconds) Measure(float left, float length) =>
        length > float.Epsilon ? (left / length, length - left) : (0, 0);

    private void Show()
    {
        m_twgrpRoot.Play(true);
        m_goRoot.SetActive(true);
        m_canvasGroup.Alpha = 1;
        m_widgetState = EWidgetState.Open;
    }

    private void Hide()
    {
        m_goRoot.SetActive(false);
        m_canvasGroup.Alpha = 0;
        m_widgetState = EWidgetState.Close;
        m_fadeState = EFadeState.None;
    }

    private void Fade(float seconds)
    {
        float speed = KyBattleTimeScaleManager.IsValid ? KyBattleTimeScaleManager.Instance.m_currentTimeScale : 1;
        // A faster battle shortens the fade: at time scale 2, 0.3 seconds become 0.15. Slow motion
        // does not lengthen it, as scales below 1 count as 1.
        float length = m_fadeDuration / MathF.Max(1, speed);
        EFadeState state = seconds < length ? EFadeState.FadeOut : EFadeState.None;
        bool goesOn = state == EFadeState.FadeOut && m_fadeState == state;
        // The clock is 0 on the frame a fade begins and outside a fade, which brings the alpha
        // back to 1 once the seconds reach the length.
        m_elapsedTimeFadeOut = goesOn ? m_elapsedTimeFadeOut + KyTimer.GetTimer(TIMER.GAME).deltaTime : 0;
        m_fadeState = state;
        m_canvasGroup.Alpha = MathF.Max(0, 1 - m_elapsedTimeFadeOut / length);
    }
}
