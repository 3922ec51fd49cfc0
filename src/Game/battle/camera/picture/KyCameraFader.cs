/*
 * Fades a cover over the picture and away again by playing a tween group forward or backward. The
 * four static requests go through Fade, which remembers the last direction; a null duration skips
 * to the end state. CreationStep has to initialise the tweens first. Once the battle runs, the
 * next frame step switches the whole object off.
 */
namespace Vandrix;

/// <summary>Covers the picture while a battle is set up, and between the cameras of its opening.</summary>
public sealed class KyCameraFader : Singleton<KyCameraFader>
{
    /// <summary>Forward covers.</summary>
    public KyUguiTweenGroup m_twTransition = new();
    public CanvasGroup? m_cover;
    public float m_defaultDuration = 0.6f;

    private EState m_state;

    public enum EState { None, FadeOut, FadeIn }

    /// <summary>How much of the stage is hidden, from 0 to 1.</summary>
    public static float Cover =>
        IsValid && Instance.SceneObject.ActiveInHierarchy && Instance.m_cover != null ? Instance.m_cover.Alpha : 0;

    public static void FadeOut(float aDuration) => Fade(EState.FadeOut, aDuration);
    public static void FadeIn(float aDuration) => Fade(EState.FadeIn, aDuration);

    /// <summary>Covered at once.</summary>
    public static void SetStateOut() => Fade(EState.FadeOut, null);

    /// <summary>Uncovered at once.</summary>
    public static void SetStateIn() => Fade(EState.FadeIn, null);

    public static void Invisible()
    {
        if (IsValid) Instance.SceneObject.SetActive(false);
    }

    /// <summary>
    /// A timed fade leaves its own duration in the tweens; the default is put back here when it
    /// ends.
    /// </summary>
    public void OnTweenEnd() => m_twTransition.SetDuration(m_defaultDuration);

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_twTransition.Initialize();
        m_twTransition.RegistTweenListEndCallback(OnTweenEnd);
    }

    protected override void FrameStep()
    {
        if (KyBattleUtility.IsBattleRunning()) Invisible();
    }

    private static void Fade(EState state, float? seconds)
    {
        // A repeat of the last direction is ignored, even with another duration, so a running fade
        // is not started anew.
        if (!IsValid || Instance.m_state == state) return;
        Instance.m_state = state;
        KyUguiTweenGroup tweens = Instance.m_twTransition;
        if (seconds is not { } duration)
        {
            tweens.PlaySkip(state == EState.FadeOut);
            return;
        }
        tweens.SetDuration(duration);
        tweens.Play(state == EState.FadeOut);
    }
}
