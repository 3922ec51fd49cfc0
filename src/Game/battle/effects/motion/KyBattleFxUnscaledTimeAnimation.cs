/*
 * Advances the states of the ClipPlayer by hand with the unscaled frame time, but only while
 * Time.Scale is no higher than STOP_TIME_SCALE.
 */
namespace Vandrix;

/// <summary>Keeps an object's clips running while the game's time stands still.</summary>
public sealed class KyBattleFxUnscaledTimeAnimation : Component
{
    private ClipPlayer? animationCache;

    protected override void CreationStep() => animationCache = GetComponent<ClipPlayer>();

    protected override void FrameStep()
    {
        if (animationCache == null || Time.Scale > YbTimerSystem.STOP_TIME_SCALE) return;
        for (int i = 0; i < animationCache.States.Count; i++)
        {
            ClipState state = animationCache.States[i];
            // The clip's length is the limit, so a clip halts at its end here and does not loop.
            state.Time = MathF.Min(state.Length, state.Time + state.Speed * Time.UnscaledDelta);
        }
    }
}
