/*
 * Interpolates the local scale, with each sample of the base class replacing the whole vector.
 */
namespace Engine.Ui;

/// <summary>Scales its object.</summary>
public class ScaleTween : ValueTweener<Vector3>
{
    /// <summary>
    /// Without this both ends would be zero, and a tween with unset ends would shrink the object to
    /// nothing.
    /// </summary>
    public ScaleTween() => From = To = Vector3.One;

    public override Vector3 Value
    {
        get => Transform.LocalScale;
        set => Transform.LocalScale = value;
    }

    public static ScaleTween Begin(SceneObject target, Vector3 from, Vector3 to, float duration, float delay = 0) =>
        Begin<ScaleTween>(target, from, to, duration, delay);

    protected override Vector3 Between(Vector3 from, Vector3 to, float t) => from + (to - from) * t;
}
