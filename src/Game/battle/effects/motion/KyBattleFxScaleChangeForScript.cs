/*
 * Forward and Backward only set the direction and, if asked, the starting time; FrameStep moves
 * currentTime towards Time or 0 and lets SetCurrentTime turn it into a scale. Called without a
 * restart, either one turns the motion round from where it stands. originalScale is the full size
 * that the curve's value multiplies.
 */
namespace Vandrix;

/// <summary>Grows its object along a curve, or shrinks it back and hides it.</summary>
public sealed class KyBattleFxScaleChangeForScript : Component
{
    public AnimationCurve Curve = AnimationCurve.Linear(0, 0, 1, 1);

    /// <summary>The seconds of the whole curve.</summary>
    public float Time;
    public bool ScaleX = true, ScaleY = true, ScaleZ = true;

    private float currentTime = 1;
    private Vector3 originalScale = Vector3.One;
    private bool isPlaying, isForward;

    public bool IsPlaying => isPlaying;

    public void Forward(bool fromStart)
    {
        SceneObject.SetActive(true);
        if (fromStart) currentTime = 0;
        isPlaying = isForward = true;
    }

    /// <param name="fromEnd">it begins at one second, however long the curve is</param>
    public void Backward(bool fromEnd)
    {
        if (fromEnd) currentTime = 1;
        isPlaying = true;
        isForward = false;
    }

    public void Stop() => isPlaying = false;

    /// <summary>
    /// The curve is read at the share of Time that has passed: 0.5 of 2 seconds reads it at 0.25. A
    /// Time of 0 or less reads it at 1. An axis that is switched off gets the factor 1 and keeps
    /// its original scale.
    /// </summary>
    public void SetCurrentTime(float currentTime)
    {
        this.currentTime = currentTime;
        float factor = Curve.Evaluate(Time > 0 ? currentTime / Time : 1);
        Transform.LocalScale = originalScale * new Vector3(ScaleX ? factor : 1, ScaleY ? factor : 1, ScaleZ ? factor : 1);
    }

    public void SetOriginalScale(float x, float y, float z) => Transform.LocalScale = originalScale = new Vector3(x, y, z);

    protected override void CreationStep() => originalScale = Transform.LocalScale;

    protected override void FrameStep()
    {
        if (!isPlaying) return;
        float dt = KyGameTimer.Obj.deltaTime;
        // The clamp lands exactly on Time or 0, which is what the comparison below needs to end
        // the run.
        SetCurrentTime(isForward ? MathF.Min(Time, currentTime + dt) : MathF.Max(0, currentTime - dt));
        isPlaying = isForward ? currentTime < Time : currentTime > 0;
        if (!isPlaying && !isForward) SceneObject.SetActive(false);
    }
}
