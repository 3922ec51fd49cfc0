namespace Vandrix;

/// <summary>Turns another object than its own, or turns in the world and not relative to the parent.</summary>
public sealed class KyTweenRotation : Tweener
{
    /// <summary>Euler angles in degrees; each goes its way for itself, so that whole turns are possible.</summary>
    public Vector3 from, to;

    /// <summary>None: the own object.</summary>
    public Transform? m_TargetTransform;
    public bool m_IsLocal = true;

    public Quaternion value
    {
        get => m_IsLocal ? Target.LocalRotation : Target.Rotation;
        set
        {
            if (m_IsLocal) Target.LocalRotation = value;
            else Target.Rotation = value;
        }
    }

    private Transform Target => m_TargetTransform == null ? Transform : m_TargetTransform;

    public static RotationTween Begin(SceneObject target, Vector3 from, Vector3 to, float duration, float delay) =>
        RotationTween.Begin(target, from, to, duration, delay);

    public void SetStartToCurrentValue() => from = value.ToEuler();
    public void SetEndToCurrentValue() => to = value.ToEuler();
    public void SetCurrentValueToStart() => value = Maths.Euler(from);
    public void SetCurrentValueToEnd() => value = Maths.Euler(to);

    protected override void OnSample(float factor, bool finished) => value = Maths.Euler(from + (to - from) * factor);
}
