/*
 * Show activates the object and plays clip 0. Hide plays clip 1 and leaves it to FrameStep to
 * count the time down and deactivate the object. A Show in between clears isHiding and so cancels
 * the pending deactivation.
 */
namespace Vandrix;

/// <summary>The outline of the stage in augmented reality, which comes with its first clip and goes with its second.</summary>
public sealed class KyBattleFxStageSilhouette : Component
{
    private ClipPlayer? animationCache;
    private bool isHiding;
    private float remainTime;

    public void Show()
    {
        isHiding = false;
        SceneObject.SetActive(true);
        PlayAnimation(0);
    }

    /// <param name="duration">in real seconds</param>
    public void Hide(float duration)
    {
        // Without a duration the object goes at once, and the second clip is not played.
        if (duration <= 0)
        {
            SceneObject.SetActive(false);
            return;
        }
        isHiding = true;
        remainTime = duration;
        PlayAnimation(1);
    }

    public void PlayAnimation(int index)
    {
        if (animationCache == null) return;
        animationCache.Stop();
        // An index without a clip leaves the player stopped, since Stop has already run.
        if (index < 0 || index >= animationCache.States.Count) return;
        ClipState state = animationCache.States[index];
        animationCache.Play(state.Name);
        state.Time = 0;
    }

    protected override void CreationStep() => animationCache = GetComponent<ClipPlayer>();

    protected override void FrameStep()
    {
        if (!isHiding) return;
        remainTime = MathF.Max(0, remainTime - Time.UnscaledDelta);
        if (remainTime > 0) return;
        isHiding = false;
        SceneObject.SetActive(false);
    }
}
