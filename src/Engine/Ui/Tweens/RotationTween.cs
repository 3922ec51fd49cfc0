namespace Engine.Ui;

/// <summary>Turns its object: each Euler angle for itself, in degrees, so that whole turns are possible.</summary>
public class RotationTween : ValueTweener<Vector3>
{
    public override Vector3 Value
    {
        get => Transform.LocalEulerAngles;
        set => Transform.LocalEulerAngles = value;
    }

    public static RotationTween Begin(SceneObject target, Vector3 from, Vector3 to, float duration, float delay = 0) =>
        Begin<RotationTween>(target, from, to, duration, delay);

    protected override Vector3 Between(Vector3 from, Vector3 to, float t) => from + (to - from) * t;
}
