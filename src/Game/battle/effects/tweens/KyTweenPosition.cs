/*
 * The base class drives OnSample with a factor, and the value property writes the result to the
 * target, locally or in the world. from and to are read in whichever space m_IsLocal names, so
 * switching it changes what they mean.
 */
namespace Vandrix;

/// <summary>Moves another object than its own, or moves in the world and not relative to the parent.</summary>
public sealed class KyTweenPosition : Tweener
{
    public Vector3 from, to;

    /// <summary>None: the own object.</summary>
    public Transform? m_TargetTransform;
    public bool m_IsLocal = true;

    public Vector3 value
    {
        get => m_IsLocal ? Target.LocalPosition : Target.Position;
        set
        {
            if (m_IsLocal) Target.LocalPosition = value;
            else Target.Position = value;
        }
    }

    private Transform Target => m_TargetTransform == null ? Transform : m_TargetTransform;

    /// <summary>
    /// Starts a PositionTween, so m_TargetTransform and m_IsLocal play no part here.
    /// </summary>
    public static PositionTween Begin(SceneObject target, Vector3 from, Vector3 to, float duration, float delay) =>
        PositionTween.Begin(target, from, to, duration, delay);

    public void SetStartToCurrentValue() => from = value;
    public void SetEndToCurrentValue() => to = value;
    public void SetCurrentValueToStart() => value = from;
    public void SetCurrentValueToEnd() => value = to;

    /// <summary>
    /// The factor is not clamped here: from 0 to 10, a factor of 1.1 gives 11.
    /// </summary>
    protected override void OnSample(float factor, bool finished) => value = from + (to - from) * factor;
}
