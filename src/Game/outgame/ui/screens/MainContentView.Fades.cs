/*
 * Builds a screen's fades and runs them. InitTweener copies the template tweens onto the screen,
 * one list for each FadeType, and must run before a fade because the lists are null until then.
 * SetVisible ends the running fade and starts the Fade routine, which plays the copies of the
 * chosen group and waits for them. A screen that comes then raises OnViewComplate; one that goes
 * is hidden by Leave.
 */
using System.Collections;

namespace Main.Common;

public abstract partial class MainContentView
{
    /// <summary>The screen's own copies of the fades' tweens, by <see cref="FadeType"/>.</summary>
    private readonly List<Tweener>[] tweener = new List<Tweener>[Enum.GetValues<FadeType>().Length];
    /// <summary>
    /// Holds for one fade: Fade sets it back to 0 once it has picked its tweens.
    /// </summary>
    private int tweenGroup;

    /// <summary>Chooses which of their tweens the next fade of the screen and of its banner plays.</summary>
    public void SetTweenGroupWithBannar(int group)
    {
        tweenGroup = group;
        if (withBanner != null) withBanner.tweenGroup = group;
    }

    /// <summary>Fades the screen. A fade that still runs ends.</summary>
    public virtual void SetVisible(FadeType fadeType)
    {
        bool isComing = fadeType is FadeType.FOWARD_IN or FadeType.BACKWARD_IN;
        // Activated first, or the next check would return and the routine would have no active
        // object to run on.
        if (isComing) SetVisible(true);
        if (!SceneObject.ActiveSelf) return;
        EndFade();
        // Below something hidden nothing moves, and a screen that goes must be gone all the same.
        if (SceneObject.ActiveInHierarchy) StartRoutine(Fade(fadeType));
        else if (!isComing) Leave();
    }

    protected List<Tweener> TweensOf(FadeType fadeType) => tweener[(int)fadeType];

    protected void InitTweener()
    {
        SceneObject?[] templates = [forFowardIn, forFowardOut, forBackwardIn, forBackwardOut];
        var usual = GetComponent<ScreenFades>();
        for (int i = 0; i < tweener.Length; i++)
        {
            tweener[i] = [];
            // The screen's own template wins over ScreenFades; with neither, the list stays empty
            // and the fade ends without waiting a frame.
            SceneObject? template = templates[i] == null && usual != null ? usual.Get((FadeType)i) : templates[i];
            if (template != null) tweener[i].AddRange(template.GetComponents<Tweener>().Select(CopyOf).OfType<Tweener>());
        }
    }

    private Tweener? CopyOf(Tweener source)
    {
        Tweener? copy = source switch
        {
            AlphaTween => SceneObject.AddComponent<AlphaTween>(),
            AnchoredPositionTween => SceneObject.AddComponent<AnchoredPositionTween>(),
            PositionTween => SceneObject.AddComponent<PositionTween>(),
            RelativeAnchoredPositionTween => SceneObject.AddComponent<RelativeAnchoredPositionTween>(),
            RotationTween => SceneObject.AddComponent<RotationTween>(),
            ScaleTween => SceneObject.AddComponent<ScaleTween>(),
            _ => null,
        };
        if (copy == null) return null;
        // Off until Fade plays it, since Fade and EndFade both take Enabled to mean that a tween
        // still runs.
        copy.Enabled = false;
        source.CopySettingsTo(copy);
        if (copy is AlphaTween alpha) alpha.Group = GetComponent<CanvasGroup>();
        else if (copy is RelativeAnchoredPositionTween place) place.RecordOrigin();
        return copy;
    }

    private IEnumerator Fade(FadeType fadeType)
    {
        Tweener[] playing = [.. tweener[(int)fadeType].Where(t => t.TweenGroup == tweenGroup)];
        tweenGroup = 0;
        // An interrupted or earlier fade may have left the screen shifted, scaled or transparent.
        SetAnchoredPositionXZero();
        SetLocalScaleOne();
        SetCanvasGroupAlpha(1);
        float blockTime = 0;
        foreach (Tweener tween in playing)
        {
            // The longest tween counts: 0.1 delay with 0.3 duration and 0 with 0.2 block for 0.4.
            blockTime = MathF.Max(blockTime, tween.Delay + tween.Duration);
            // Replaces the alpha of 1 set above, so a screen fading in from 0 does not begin
            // opaque.
            if (tween is AlphaTween alpha) SetCanvasGroupAlpha(alpha.From);
        }
        Manager.SetBlockByTween(blockTime);
        foreach (Tweener tween in playing) tween.PlayFromStart();
        foreach (Tweener tween in playing)
            while (tween.Enabled) yield return null;
        if (fadeType is FadeType.FOWARD_IN or FadeType.BACKWARD_IN) OnViewComplate.Raise();
        else Leave();
    }

    private void Leave()
    {
        SetVisible(false);
        OnActive(false);
    }

    /// <summary>Its end would hide a screen that has come back meanwhile, and its tweens would move it.</summary>
    private void EndFade()
    {
        StopRoutine(nameof(Fade));
        foreach (List<Tweener> fade in tweener)
            foreach (Tweener tween in fade)
            {
                if (!tween.Enabled) continue;
                tween.Enabled = false;
                // Takes back the offset of a half-finished move, which the resets at the start of
                // Fade do not cover in full.
                if (tween is RelativeAnchoredPositionTween place) place.Value = Vector2.Zero;
            }
    }
}
