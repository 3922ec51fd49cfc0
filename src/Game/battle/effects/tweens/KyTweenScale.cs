/*
 * Play stores the way and starts the clock; FrameStep then sets the scale between From and To, in
 * the order IsForward asks for, and calls back at the end. Its time is unscaled.
 */
namespace Vandrix;

/// <summary>Scales an object and tells when it is done.</summary>
public sealed class KyTweenScale : Component
{
    public Transform? Target;
    public Vector3 From, To;

    /// <summary>In seconds.</summary>
    public float Duration;
    [NotInTemplate] public bool IsForward, IsPlay, IsComplete;
    [NotInTemplate] public Transform? TfCallbackArg;
    public Action<Transform?>? Callback;
    private float m_elapsedTime;

    /// <param name="aTfCallbackArg">what the callback gets; none: the target</param>
    public void Play(
        Transform aTarget,
        Vector3 aFrom,
        Vector3 aTo,
        float aDuration,
        bool aIsForward,
        Action<Transform?>? aCallback,
        Transform? aTfCallbackArg)
    {
        (Target, From, To, Duration) = (aTarget, aFrom, aTo, aDuration);
        Play(aIsForward, aCallback, aTfCallbackArg);
    }

    /// <summary>The same way again, or back.</summary>
    public void Play(bool aIsForward, Action<Transform?>? aCallback, Transform? aTfCallbackArg)
    {
        (IsForward, Callback, TfCallbackArg) = (aIsForward, aCallback, aTfCallbackArg);
        // The run starts from its first scale and not from the present one, so turning back
        // halfway jumps to To first.
        m_elapsedTime = 0;
        IsPlay = true;
        IsComplete = false;
    }

    protected override void FrameStep()
    {
        // While the target is missing, the time stands still too.
        if (!IsPlay || Target == null) return;
        (Vector3 start, Vector3 end) = IsForward ? (From, To) : (To, From);
        m_elapsedTime += KyGameTimer.System.unscaledDeltaTime;
        // With a Duration of zero this is false at once, so the end scale is set without dividing
        // by zero.
        if (m_elapsedTime < Duration)
        {
            Target.LocalScale = Vector3.Lerp(start, end, m_elapsedTime / Duration);
            return;
        }
        // Cleared before the callback, so that a Play called from within it stays in force.
        IsPlay = false;
        Target.LocalScale = end;
        Callback?.Invoke(TfCallbackArg == null ? Target : TfCallbackArg);
        IsComplete = !IsPlay;                           // the callback may have started it anew
    }
}
